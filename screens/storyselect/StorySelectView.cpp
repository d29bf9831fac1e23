#include "screens/storyselect/StorySelectView.h"

DESCRIBE(Ovra::Lumeth::StorySelectView)

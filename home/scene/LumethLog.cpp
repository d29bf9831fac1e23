#include "home/scene/LumethLog.h"

DESCRIBE(Ovra::Lumeth::Home::LumethLog)

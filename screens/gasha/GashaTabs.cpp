/*
 * Registers the four tab classes with the engine; Tab alone lists a field and a handler.
 */
#include "screens/gasha/GashaTabs.h"

DESCRIBE(Ovra::Lumeth::Gasha::Tab, FIELDS(contents), HANDLERS(OnClickTab))
DESCRIBE(Ovra::Lumeth::Gasha::LimitAndRatioTab)
DESCRIBE(Ovra::Lumeth::Gasha::RatioInnerTab)
DESCRIBE(Ovra::Lumeth::Gasha::AwakeningTab)

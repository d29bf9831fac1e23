#include "live/stage/BGBake.h"

DESCRIBE(Ovra::Live::BGBake)

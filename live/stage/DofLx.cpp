#include "live/stage/DofLx.h"

DESCRIBE(Ovra::Live::DofLx)
DESCRIBE(Ovra::Live::BloomStencilWithDof)

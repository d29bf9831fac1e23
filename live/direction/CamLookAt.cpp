#include "live/direction/CamLookAt.h"

DESCRIBE(Ovra::Live::CamLookAt, FIELDS(focalLength, camCut))

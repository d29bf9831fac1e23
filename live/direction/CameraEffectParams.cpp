/*
 * Names the fields of the lens effects for the engine's DESCRIBE macro.
 */
#include "live/direction/CameraEffectParams.h"

DESCRIBE(Ovra::Live::CameraEffectParam, FIELDS(label, dof_on, softDof, depth, flare_on, flare_angle, flare_width, flare_col))
DESCRIBE(Ovra::Live::CameraEffectParams, FIELDS(param))

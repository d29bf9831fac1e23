/*
 * Registers the list of colours as the component's field.
 */
#include "live/stage/LightColors.h"

DESCRIBE(Ovra::Live::LightColors, FIELDS(idleColors))

/*
 * Registers the list of shaders as the component's field.
 */
#include "live/stage/ShaderHolder.h"

DESCRIBE(Ovra::Live::ShaderHolder, FIELDS(shaders))

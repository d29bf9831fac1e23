/*
 * Describes an element type that adds no fields of its own.
 */
#include "engine/toolkit/TouchArea.h"

DESCRIBE(TouchArea)

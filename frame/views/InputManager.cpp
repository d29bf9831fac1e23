/*
 * Describes InputManager by its type alone, without fields or handlers.
 */
#include "frame/views/InputManager.h"

DESCRIBE(Ovra::InputManager)

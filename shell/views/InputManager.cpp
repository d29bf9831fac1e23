/*
 * Describes InputManager to the engine; its methods forward to Touches.
 */
#include "shell/views/InputManager.h"

DESCRIBE(Ovra::InputManager)

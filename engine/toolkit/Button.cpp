/*
 * Passes a click on to onClick only while takesInput is set.
 */
#include "engine/toolkit/Button.h"

DESCRIBE(Button, FIELDS(onClick))

void Button::OnPointerClick(const PointerEvent&) {
    if (takesInput) onClick();
}

/*
 * On a press of Tab, moves the selection on to the control that Next gives.
 */
#include "shell/views/InputNavigator.h"

#include "engine/core/SceneObject.h"
#include "engine/toolkit/Control.h"
#include "engine/toolkit/Keys.h"
#include "engine/toolkit/Pointer.h"

void InputNavigator::OnStep() {
    SceneObject* selected = Keys::IsDown(Key::Tab) ? Pointer::Selected() : nullptr;
    if (!selected) return;
    const Control* control = selected->Get<Control>();
    // The selection stays if the object has no Control or no next one.
    if (const Control* next = control ? control->Next() : nullptr) Pointer::Select(next->Host());
}

DESCRIBE(InputNavigator)

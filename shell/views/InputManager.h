// Touches and buttons of this frame, as scenes read them.
#pragma once
#include "engine/toolkit/Touches.h"
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra {

class InputManager : public Vyxo::SceneBehaviourSingleton<InputManager> {
    COMPONENT(InputManager, SceneBehaviour)
public:
    // Button 0 is the primary one, which the first touch drives too.
    static bool GetMouseButton(int button) { return Touches::IsHeld(button); }
    static bool GetMouseButtonDown(int button) { return Touches::IsDown(button); }
    static bool GetMouseButtonUp(int button) { return Touches::IsUp(button); }
    static Vector2 mousePosition() { return Touches::Position(); }

    static int touchCount() { return int(touches().size()); }
    static std::span<const Touch> touches() { return Touches::All(); }
};

}  // namespace Ovra

// The touches and mouse buttons of this frame.
#pragma once
#include "engine/toolkit/Touches.h"
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra {

class InputManager : public Vyxo::SceneBehaviourSingleton<InputManager> {
    COMPONENT(InputManager, SceneBehaviour)
public:
    // Button 0 is the left mouse button or the first touch.
    static bool GetMouseButton(int button) { return Touches::IsHeld(button); }
    static bool GetMouseButtonDown(int button) { return Touches::IsDown(button); }
    static bool GetMouseButtonUp(int button) { return Touches::IsUp(button); }
    static Vector2 mousePosition() { return Touches::Position(); }

    static int touchCount() { return int(touches().size()); }
    static std::span<const Touch> touches() { return Touches::All(); }
};

}  // namespace Ovra

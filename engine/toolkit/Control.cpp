/*
 * Tints a control's target with the colour of its state. The pointer handlers and setters change
 * the state and then call ShowState, which either writes the colour at once or starts a fade.
 * ControlFades advances the running fades in the tweens phase and drops those that have ended or
 * whose control is gone. Next stands apart from this and searches the scene for another control to
 * select.
 */
#include "engine/toolkit/Control.h"

#include "engine/core/FrameLoop.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"
#include "engine/core/Scenes.h"
#include "engine/toolkit/Element.h"
#include "engine/toolkit/Group.h"

DESCRIBE(ControlColors, FIELDS(normal, over, pressed, disabled, fade))
DESCRIBE(Control, FIELDS(target, takesInput, colors))

// Fades of all controls. They run on unscaled time, since dialogs are used while a song is paused.
struct ControlFades {
    std::vector<Ref<Control>> running;

    static ControlFades& Get() {
        static ControlFades fades;
        return fades;
    }
    ControlFades() {
        FrameLoop::Add(FrameLoop::Phase::Tweens,
                       [this] { std::erase_if(running, [](const Ref<Control>& control) { return !control || !Step(*control); }); });
    }
    // The goal is looked up anew in each step, so a fade follows the current state. False takes
    // the control off the list.
    static bool Step(Control& control) {
        if (!control.isFading_) return false;
        control.passed_ += FrameTime::UnscaledDelta();
        const float part = control.passed_ / control.colors.fade;
        if (control.target) control.target->tint = Maths::Lerp(control.from_, control.StateColor(), part);
        return control.isFading_ = part < 1;
    }
};

const Color& Control::StateColor() const {
    return !takesInput ? colors.disabled : isPressed_ ? colors.pressed : isOver_ ? colors.over : colors.normal;
}

void Control::ShowState(bool atOnce) {
    if (!target) return;
    // Step divides by the fade time, so a time of zero or less must not start a fade.
    if (atOnce || colors.fade <= 0) {
        isFading_ = false;
        target->tint = StateColor();
        return;
    }
    if (target->tint == StateColor() && !isFading_) return;
    // Starting from the tint now shown avoids a jump when the state changes in the middle of a
    // fade.
    from_ = target->tint;
    passed_ = 0;
    // A control that is still fading is already in the list and only starts its time again.
    if (!std::exchange(isFading_, true)) ControlFades::Get().running.push_back(this);
}

void Control::SetTakesInput(bool takes) {
    if (takesInput == takes) return;
    takesInput = takes;
    ShowState(!IsRunning());
}

void Control::SetColors(const ControlColors& value) {
    colors = value;
    ShowState(true);
}

Control* Control::Next() const {
    const auto centre = [](const Control& control) {
        const Rectangle* rect = control.Place().Rect();
        return control.Place().PointToWorld(rect ? Vector3(rect->Local().Centre()) : Vector3());
    };
    const Vector3 down = -Place().Up(), from = centre(*this);
    Control *best = nullptr, *highest = nullptr;
    float bestScore = 0, least = 0;
    for (Control* other : Scenes::FindAll<Control>()) {
        if (other == this || !other->takesInput || !Group::LetsTouch(*other->Host())) continue;
        const Vector3 way = centre(*other) - from;
        const float along = Maths::Dot(down, way);
        // 10 units straight below scores 10 / 100 = 0.1; 20 units below, or 10 down and 10 aside,
        // scores 0.05. The limit of 0.5 leaves out controls at the same height and prevents a
        // division by zero.
        const float score = along > 0.5f ? along / Maths::Dot(way, way) : 0;  // prefers near controls and those straight below
        if (score > bestScore) bestScore = score, best = other;
        if (along < least) least = along, highest = other;
    }
    return best ? best : highest;
}

void Control::OnPointerEnter(const PointerEvent&) {
    isOver_ = true;
    ShowState(false);
}
void Control::OnPointerExit(const PointerEvent&) {
    isOver_ = false;
    ShowState(false);
}
void Control::OnPointerDown(const PointerEvent&) {
    isPressed_ = true;
    ShowState(false);
}
void Control::OnPointerUp(const PointerEvent&) {
    isPressed_ = false;
    ShowState(false);
}

void Control::OnEnabled() { ShowState(true); }
void Control::OnDisabled() {
    // Forgets the pointer, so that the control doesn't look touched when it is enabled again.
    isOver_ = isPressed_ = false;
    ShowState(true);
}

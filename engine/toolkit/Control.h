// The base of Button, Toggle, Slider, ScrollBar, Dropdown and InputField.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "engine/toolkit/PointerEvents.h"

class Element;

struct ControlColors {
    RECORD(ControlColors)
    Color normal{1, 1, 1, 1}, over{0.96f, 0.96f, 0.96f, 1}, pressed{0.78f, 0.78f, 0.78f, 1}, disabled{0.78f, 0.78f, 0.78f, 0.5f};
    float fade = 0.1f;  // how long a change of colour takes, in seconds of real time
};

class Control : public SceneBehaviour, public IPointerEnter, public IPointerExit, public IPointerDown, public IPointerUp {
    COMPONENT(Control, SceneBehaviour)
public:
    Ref<Element> target;  // drawn in the colour of the control's state

    // A control that takes no input still catches touches. If the component is disabled instead, its ancestors get them.
    virtual void SetTakesInput(bool takes);

    const ControlColors& Colors() const { return colors; }
    void SetColors(const ControlColors& colors);

    // What the Tab key selects after this control: one further down, preferably near and straight below, or the highest if this one is the
    // lowest. Leaves out controls that can't be touched. Null if no other stands higher or lower.
    Control* Next() const;

    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;

    void OnEnabled() override;
    void OnDisabled() override;

protected:
    Control() = default;
    bool IsPressed() const { return isPressed_; }

    bool takesInput = true;
    ControlColors colors;

private:
    friend struct ControlFades;
    void ShowState(bool atOnce);
    const Color& StateColor() const;

    bool isOver_ = false, isPressed_ = false, isFading_ = false;
    Color from_, shown_;
    float passed_ = 0;
};

// Is on or off; a click switches it.
#pragma once
#include "engine/core/Event.h"
#include "engine/toolkit/Control.h"

class ToggleGroup;

class Toggle : public Control, public IPointerClick {
    COMPONENT(Toggle, Control)
public:
    Ref<Element> checkMark;  // shown while on
    Event<bool> onChanged;   // only for changes by the player

    bool IsOn() const { return isOn; }
    void SetOn(bool on);  // raises no event; in a group, switching one on switches the others off

    ToggleGroup* Group() const { return group.Get(); }
    void SetGroup(ToggleGroup* group);

    void OnPointerClick(const PointerEvent& event) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class ToggleGroup;
    void Show();

    bool isOn = false;
    Ref<ToggleGroup> group;
};

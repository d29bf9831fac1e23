/*
 * Keeps the state, the check mark and the group's list of enabled toggles in step. SetOn changes
 * states silently; OnPointerClick calls it first and raises the events afterwards, so handlers see
 * the final states.
 */
#include "engine/toolkit/Toggle.h"

#include "engine/toolkit/Element.h"
#include "engine/toolkit/ToggleGroup.h"

DESCRIBE(Toggle, FIELDS(isOn, checkMark, group, onChanged))

void Toggle::SetOn(bool on) {
    isOn = on;
    if (on && group)
        for (const auto& other : group->toggles_)
            if (other && other != this) other->isOn = false, other->Show();
    Show();
}

void Toggle::SetGroup(ToggleGroup* next) {
    if (group) std::erase(group->toggles_, this);
    group = next;
    // Until the toggle runs, only the group is remembered; OnEnabled calls this again to join its
    // list.
    if (!group || !IsRunning()) return;
    group->toggles_.push_back(this);
    if (isOn) SetOn(true);
}

void Toggle::Show() {
    if (checkMark) checkMark->SetEnabled(isOn);
}

void Toggle::OnPointerClick(const PointerEvent&) {
    if (!takesInput || (isOn && group && !group->allowsNone)) return;
    // Looked up before SetOn, which switches that toggle off.
    const Ref<Toggle> last = group && !isOn ? group->On() : nullptr;
    SetOn(!isOn);
    if (last) last->onChanged(false);
    onChanged(isOn);
}

void Toggle::OnEnabled() {
    Control::OnEnabled();
    SetGroup(group);
    Show();
}
void Toggle::OnDisabled() {
    Control::OnDisabled();
    if (group) std::erase(group->toggles_, this);
}

#include "ui/controls/VyxoToggleGroup.h"

#include "ui/controls/VyxoToggle.h"

namespace Vyxo::CustomGUI {

void VyxoToggleGroup::Bind(VyxoToggle& toggle) {
    toggle.IsOn = toggle.ToggleID == SelectToggleID;
    toggle.IgnoreClick = toggle.IsOn && !EnableUnselected;
    toggle.OnChangeToggle.Clear();
    toggle.OnChangeToggle.Add(this, [this](int id, bool isOn) { OnToggle(id, isOn); });
}

void VyxoToggleGroup::OnInitialize() {
    for (const Ref<VyxoToggle>& toggle : ToggleList) {
        if (!toggle) continue;
        if (!toggle->IsInitialized) toggle->Initialize();
        Bind(*toggle);
    }
}

void VyxoToggleGroup::Refresh() {
    for (const Ref<VyxoToggle>& toggle : ToggleList) {
        if (!toggle) continue;
        Bind(*toggle);
        toggle->Refresh();
    }
}

void VyxoToggleGroup::OnToggle(int id, bool isOn) {
    const int previous = SelectToggleID;
    if (isOn) SelectToggleID = id;
    else if (EnableUnselected) SelectToggleID = -1;
    OnChangeToggle(SelectToggleID, previous);
    Refresh();
}

}  // namespace Vyxo::CustomGUI

DESCRIBE(Vyxo::CustomGUI::VyxoToggleGroup, FIELDS(SelectToggleID, EnableUnselected, ToggleList, OnChangeToggle))

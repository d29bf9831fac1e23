// Toggles of which one is on: tabs, filters, orders.
#pragma once
#include "engine/core/Event.h"
#include "ui/controls/VyxoCustomGUIBase.h"

namespace Vyxo::CustomGUI {

class VyxoToggle;

class VyxoToggleGroup : public VyxoCustomGUIBase {
    COMPONENT(VyxoToggleGroup, VyxoCustomGUIBase)
public:
    int SelectToggleID = -1;        // -1 for none; shown with the next Refresh
    bool EnableUnselected = false;  // the selected one can be clicked off
    std::vector<Ref<VyxoToggle>> ToggleList;
    Event<int, int> OnChangeToggle;  // the selected id and the one before

    void Refresh();
    void Select(int id) {
        SelectToggleID = id;
        Refresh();
    }

protected:
    void OnInitialize() override;

private:
    void Bind(VyxoToggle& toggle);
    void OnToggle(int id, bool isOn);
};

}  // namespace Vyxo::CustomGUI

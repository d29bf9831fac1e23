// Toggles of which only one can be on: tabs, filters, orders.
#pragma once
#include "engine/core/Event.h"
#include "ui/controls/VyxoCustomGUIBase.h"

namespace Vyxo::CustomGUI {

class VyxoToggle;

class VyxoToggleGroup : public VyxoCustomGUIBase {
    COMPONENT(VyxoToggleGroup, VyxoCustomGUIBase)
public:
    int SelectToggleID = -1;        // -1 for none; shown with the next Refresh
    bool EnableUnselected = false;  // a click on the selected toggle switches it off
    std::vector<Ref<VyxoToggle>> ToggleList;
    Event<int, int> OnChangeToggle;  // the selected id and the previous one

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

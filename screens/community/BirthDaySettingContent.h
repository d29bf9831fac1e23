// Asks for the month and day of the player's birthday, and whether others may see it.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

class Dropdown;

namespace Vyxo::CustomGUI {
class VyxoToggle;
}

namespace Ovra::Lumeth {

class BirthDaySettingContent : public ViewPopupContentBase {
    COMPONENT(BirthDaySettingContent, ViewPopupContentBase)
public:
    Ref<Dropdown> dropdownMonth, dropdownDay;
    Ref<Vyxo::CustomGUI::VyxoToggle> toggleBirthday;
    int nowMonth = 0, nowDay = 0;  // at first the present one, 0 for none; then what was chosen
    bool onChange = false;         // it has closed with a birthday

    static int DaysOf(int month);  // February has its leap day

    void Initialize() override;
    void onChangeMonth(int index);
    void OnClickButton(int iButtonID) override;
};

}  // namespace Ovra::Lumeth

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
    int nowMonth = 0, nowDay = 0;  // the present birthday (0: none); after the player's confirmation, the chosen one
    bool onChange = false;         // the player has confirmed the birthday

    static int DaysOf(int month);  // 29 for February

    void Initialize() override;
    void onChangeMonth(int index);
    void OnClickButton(PopupAnswer answer) override;
    void OnClickBackKey() override;  // closes only the list of months or days, if one is open
};

}  // namespace Ovra::Lumeth

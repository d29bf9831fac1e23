/*
 * Lets the player choose a month and a day from two dropdowns, whose positions count from 0, while
 * nowMonth and nowDay count from 1. The day list is rebuilt for each chosen month, and the choice
 * is written back only on Ok.
 */
#include "screens/community/BirthDaySettingContent.h"

#include <algorithm>

#include "engine/toolkit/Dropdown.h"
#include "frame/data/TextManager.h"
#include "ui/controls/VyxoToggle.h"

namespace Ovra::Lumeth {
namespace {

std::vector<std::string> Numbered(std::string_view textKey, int count) {
    std::vector<std::string> options;
    for (int i = 1; i <= count; ++i) options.push_back(TextOf(textKey, i));
    return options;
}

}  // namespace

int BirthDaySettingContent::DaysOf(int month) {
    constexpr int days[] = {31, 29, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
    // Clamping keeps the index inside the table: month 0 counts as January, 13 as December.
    return days[std::clamp(month, 1, 12) - 1];
}

void BirthDaySettingContent::Initialize() {
    ViewPopupContentBase::Initialize();
    toggleBirthday->Refresh();
    dropdownMonth->ReplaceOptions(Numbered("profile_popup_birthday_03", 12));
    // Month 5 is at position 4; without a birthday, -1 is raised to 0.
    dropdownMonth->SetIndex(std::max(nowMonth - 1, 0));
    dropdownDay->SetIndex(nowMonth == 0 ? 0 : std::max(nowDay - 1, 0));
    onChangeMonth(dropdownMonth->Index());
}

void BirthDaySettingContent::onChangeMonth(int) {
    const int days = DaysOf(dropdownMonth->Index() + 1);
    dropdownDay->ReplaceOptions(Numbered("profile_popup_birthday_04", days));
    // With position 30 and February's 29 days, this gives 28, which is the 29th.
    dropdownDay->SetIndex(std::min(dropdownDay->Index(), days - 1));
    dropdownMonth->Refresh();
    dropdownDay->Refresh();
}

void BirthDaySettingContent::OnClickButton(PopupAnswer answer) {
    onChange = answer == PopupAnswer::Ok;
    if (onChange) {
        nowMonth = dropdownMonth->Index() + 1;
        nowDay = dropdownDay->Index() + 1;
    }
    Hidden(answer);
}

void BirthDaySettingContent::OnClickBackKey() {
    // Read before the calls below close both lists.
    const bool isListOpen = dropdownMonth->IsOpen() || dropdownDay->IsOpen();
    dropdownMonth->Close();
    dropdownDay->Close();
    if (!isListOpen) ViewPopupContentBase::OnClickBackKey();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::BirthDaySettingContent, FIELDS(dropdownMonth, dropdownDay, toggleBirthday), HANDLERS(onChangeMonth))

/*
 * Lets the player pick a multiplier and shows the price it leads to, with the last pick kept in
 * Preferences. The fields must be set before Initialize, which hides or disables toggles by them;
 * Magnification gives the result. OK goes on to the base class unless stamina is short: then
 * stamina recovery runs and the popup waits for another OK.
 */
#include "screens/events/tour/EventDMagnificationSelectContent.h"

#include <algorithm>

#include "catalog/purse/RecoverStamina.h"
#include "engine/data/Preferences.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "net/UserData.h"
#include "ui/controls/OvraToggle.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"

namespace Ovra {

static constexpr const char* ChoiceKey = "EventDSelectMagnification";

template <class... Values>
static std::string MagnificationText(int label, const Values&... values) {
    return TextOf(Format("eventview_event_d_tour_pop_label_{0}", label), values...);
}

void EventDMagnificationSelectContent::Initialize() {
    Texts[0]->text = MagnificationText(IsEventCourse ? 2 : 0);
    Texts[1]->text = MagnificationText(IsEventCourse ? 3 : 1);
    ShowPossession();
    int highest = 0;
    for (const auto& toggle : BoostMagnificationsToggleGroup->ToggleList) {
        const int id = toggle->ToggleID;
        // A toggle's ID is its index in BoostMagnifications. A negative ID turns into a huge
        // size_t and is hidden too.
        const bool isOffered = size_t(id) < BoostMagnifications.size();
        toggle->Host()->SetActive(isOffered);
        if (!isOffered) continue;
        const int times = BoostMagnifications[size_t(id)];
        Vyxo::GetGUI(toggle.Get(), "Text").SetText(MagnificationText(5, times));
        // At a base price of 10 and a MaxPossesion of 35, multipliers 1, 2 and 3 can be chosen but
        // 5 can't. As the check uses MaxPossesion, not Possesion, a choice may cost more stamina
        // than the player has now.
        const bool isPayable = MaxPossesion >= BaseUsed * times;
        toggle->SetEnable(isPayable);
        if (isPayable) highest = std::max(highest, id);
    }
    // If the stored choice is too dear now, the highest payable one is taken instead. A result of
    // 0 leaves the group's own selection.
    if (const int choice = std::min(Preferences::GetInt(ChoiceKey, 0), highest); choice > 0) BoostMagnificationsToggleGroup->SelectToggleID = choice;
    BoostMagnificationsToggleGroup->Refresh();
    _RefreshBoost();
    ViewPopupContentBase::Initialize();
}

int EventDMagnificationSelectContent::Magnification() const {
    const int id = BoostMagnificationsToggleGroup->SelectToggleID;
    return id >= 0 && size_t(id) < BoostMagnifications.size() ? BoostMagnifications[size_t(id)] : 1;
}

void EventDMagnificationSelectContent::ShowPossession() {
    Texts[2]->text = IsEventCourse ? MagnificationText(4, Possesion) : Vyxo::NumberFormat(Possesion);
}

void EventDMagnificationSelectContent::_RefreshBoost() {
    const int use = BaseUsed * Magnification();
    Texts[3]->text = IsEventCourse ? MagnificationText(4, use) : Vyxo::NumberFormat(use);
}

void EventDMagnificationSelectContent::OnChangeBoost(int, int) {
    Preferences::SetInt(ChoiceKey, BoostMagnificationsToggleGroup->SelectToggleID);
    _RefreshBoost();
}

void EventDMagnificationSelectContent::OnClickButton(PopupAnswer answer) {
    if (answer == PopupAnswer::Ok && !IsEventCourse && Possesion < BaseUsed * Magnification()) StartRoutine(_RecoverStamina());
    else ViewPopupContentBase::OnClickButton(answer);
}

Routine EventDMagnificationSelectContent::_RecoverStamina() {
    const WindowLock lock(Window);
    co_await RecoverStamina::Run();
    // Read again whatever the outcome, since OnClickButton compares the price with Possesion at
    // the next OK.
    Possesion = UserData::Instance()->Vitality();
    ShowPossession();
}

}  // namespace Ovra

DESCRIBE(Ovra::EventDMagnificationSelectContent, FIELDS(Texts, BoostMagnificationsToggleGroup), HANDLERS(OnChangeBoost))

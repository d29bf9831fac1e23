/*
 * Switches the header between its three forms and keeps the player's numbers in it up to date.
 * OnStep calls RefreshHeader again and again, but the numbers are written only when the date of
 * the user data differs from refreshDate_. The global and the event form are filled together from
 * one array of values, so SetType can switch between them without a refresh. The click handlers
 * start a routine or open a popup and change no numbers themselves.
 */
#include "shell/views/UIHeader.h"

#include <algorithm>

#include "catalog/GashaStatusDisplayCategory.h"
#include "catalog/ItemUtility.h"
#include "catalog/ProfileUtility.h"
#include "catalog/purse/BuyJewel.h"
#include "catalog/purse/RecoverStamina.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/PopupManager.h"
#include "net/Connection.h"
#include "net/UserData.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/VyxoText.h"
#include "wire/Account.h"
#include "wire/Items.h"

namespace Ovra {
namespace {

using Vyxo::GetGUI;

constexpr float TitleAlone = 32, TitleAfterBack = 96;  // the title's distance from the left edge

// Returns the index of the icon in GlobalHeaderGashaTicketImageList, judged by the ticket that
// expires first. With 20 hours left, days is 0 and the result 2; with 3 days and 20 hours it is 1;
// from 4 days on it is 0. No tickets also give 0.
int TicketUrgency(const std::vector<std::string>& expireDates) {
    if (expireDates.empty()) return 0;
    DateTime earliest = DateTime::Max();
    for (const std::string& date : expireDates) earliest = std::min(earliest, TimeUtility::GetEndTime(date));
    const int days = (earliest - TimeUtility::GetNowTime()).Days();
    return days < 1 ? 2 : days < 4 ? 1 : 0;
}

// The order of the array is the order of the text objects in both text lists, so a new value in
// the middle would shift those after it.
std::array<std::string, 7> Values(const UserData& user, const Connection::GetSelfReply& self, int maxTickets) {
    auto& texts = *TextManager::Instance();
    // The wait is split for display by 60: 125 becomes 2 and 5.
    const int tickets = int(user.GashaTicket().size()), wait = user.RecoverVitalityNextTime();
    const std::string ticketText = std::to_string(tickets);
    const auto exp = ProfileUtility::GetExp(self);
    return {std::to_string(exp.level),
            exp.isHighest ? texts.GetText("common_header_01_02") : texts.GetText("common_header_00_01", exp.exp, exp.need),
            user.IsMaxVitality() ? texts.GetText("common_header_01_02") : texts.GetText("common_header_01_01", wait / 60, wait % 60),
            texts.GetText("common_header_01_03", user.Vitality(), self.max_vitality),
            Vyxo::NumberFormat(ItemUtility::GetQuilvarJewelAmount()),
            Vyxo::NumberFormat(self.money),
            tickets >= maxTickets ? Vyxo::Red(ticketText) : ticketText};
}

}  // namespace

// ---- forms ----

void UIHeader::SetType(GroupType type) {
    // At most one form is active. GroupType::None hides all three.
    type_ = type;
    GlobalHeaderObject->SetActive(type == GroupType::Global);
    TitleHeaderObject->SetActive(type == GroupType::Title);
    EventHeaderObject->SetActive(type == GroupType::Event);
}

void UIHeader::SetTitleText(std::string_view text) { TitleTextTarget->text = text; }
void UIHeader::SetTitleExplanationText(std::string_view text) { TitleExplanationTextTarget->text = text; }

void UIHeader::SetEnableBackButton(bool enable) {
    BackButtonObject->SetActive(enable);
    Rectangle& title = *TitleTextTarget->Host()->place.Rect();
    // Only the left edge moves, to 96 beside the back button or to 32 without it; the y offset is
    // written back as it was.
    title.SetOffsetMin({enable ? TitleAfterBack : TitleAlone, title.OffsetMin().y});
}

void UIHeader::SetGlobalHeaderButtonEnable(bool iEnableFlg) {
    for (const auto& button : GlobalHeaderButtonList) {
        button->SetEnable(iEnableFlg);
        button->Refresh();
    }
}

void UIHeader::Reset() {
    SetType(GroupType::None);
    SetTitleText("");
    SetTitleExplanationText("");
    SetEnableBackButton(false);
    VyxoText::ShowKeysBelow(*UIObject);
    const auto gui = GetGUI(this);
    gui.DestroyAllAnimationController();
    gui.SetAlpha(1);
    gui.SetEnableCollision(true);
    UIObject->SetActive(false);
    // Does nothing if the user data isn't there yet. OnStep then fills in the numbers later.
    RefreshHeader();
}

// ---- numbers ----

void UIHeader::RefreshHeader() {
    const auto user = UserData::Instance();
    // This runs on every step, so unchanged data has to end it early.
    if (!user->IsInitailized() || refreshDate_ == user->LastUpdateDateTime()) return;
    const auto connection = Connection::Connection::Instance();
    const auto self = connection->GetSelfFromCache();
    const auto medals = connection->GetGashaMedalFromCache();
    // refreshDate_ stays as it was here, so the next step tries again until both replies are in
    // the cache.
    if (!self || !medals) return;
    user->Refresh();

    const auto values = Values(*user, *self, medals->gasha_medal_max);
    // The shorter length counts: a form may have fewer than seven texts, and then shows the first
    // values only.
    for (const auto* list : {&GlobalHeaderTextList, &EventHeaderTextList})
        for (size_t i = 0; i < std::min(list->size(), values.size()); ++i) (*list)[i]->text = values[i];
    const float level = ProfileUtility::GetExp(*self).Share();
    // A maximum of 0 gives an empty bar instead of a division by zero. 30 of 120 points give 0.25.
    const float stamina = self->max_vitality > 0 ? float(user->Vitality()) / float(self->max_vitality) : 0;
    for (const auto& bar : {GlobalHeaderLvBar, EventHeaderLvBar}) GetGUI(bar).SetShare(level);
    for (const auto& bar : {GlobalHeaderVitalityBar, EventHeaderVitalityBar}) GetGUI(bar).SetShare(stamina);
    const int urgency = TicketUrgency(user->GashaTicket());
    for (int i = 0; i < int(GlobalHeaderGashaTicketImageList.size()); ++i) GlobalHeaderGashaTicketImageList[i]->SetActive(i == urgency);
    // Stored last and read anew, so that a date changed by user->Refresh() above doesn't cause a
    // second round.
    refreshDate_ = user->LastUpdateDateTime();
}

// ---- buttons ----

void UIHeader::OnClickRecoverStamina() { StartRoutine(RecoverStamina::Run()); }
void UIHeader::OnClickBuyJuwel() { StartRoutine(BuyJewel::Run()); }

void UIHeader::OnClickGashaTicketInfo() {
    PopupManager::Instance()->ShowCommonPopup("Common/GashaTicketPoint/GashaTicketPointContent", nullptr, [](PopupAnswer answer) {
        // Any answer other than Ok leaves the player on the current screen.
        if (answer == PopupAnswer::Ok) ViewManager::Instance()->JumpView(ViewType::Gasha, Lumeth::GashaType::Medal);
    });
}

}  // namespace Ovra

DESCRIBE(Ovra::UIHeader,
         FIELDS(GlobalHeaderObject, TitleHeaderObject, EventHeaderObject, BackButtonObject, TitleTextTarget, TitleExplanationTextTarget,
                GlobalHeaderTextList, GlobalHeaderLvBar, GlobalHeaderVitalityBar, GlobalHeaderGashaTicketImageList, GlobalHeaderButtonList,
                EventHeaderTextList, EventHeaderLvBar, EventHeaderVitalityBar),
         HANDLERS(OnClickRecoverStamina, OnClickBuyJuwel, OnClickGashaTicketInfo))

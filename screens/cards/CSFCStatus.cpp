/*
 * Shows the idol type, sort type and direction from a StatusInfo as toggles and writes the
 * player's selection back. SetStatusInfo loads the toggles, Apply stores them, and StatusInfo
 * passes the result on to the card list's parameters. In between, each change of the sort toggle
 * updates the direction toggle's labels through ShowOrder.
 */
#include "screens/cards/CSFCStatus.h"

#include "screens/cards/ListOrder.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"

namespace Ovra::CardSortFilterContentDef {

void StatusInfo::SetToCardParamList(CardIconParamList& list) const {
    list.FilterType = FilterType;
    list.SortType = SortType;
    list.DescFlg = DescFlg;
}

bool CSFCStatus::SetStatusInfo(StatusInfo* info) {
    Host()->SetActive(info && info->SortType != SortType::None);
    if (!Host()->IsActive()) return false;
    statusInfo_ = info;
    if (info->FilterType != FilterType::None) TypeToggleGroup->SelectToggleID = int(info->FilterType) + 1;
    DefaultSort->SetActive(info->EnableDefault);
    if (info->SortType != SortType::Default) SortToggleGroup->SelectToggleID = int(info->SortType);
    else if (!info->EnableDefault) SortToggleGroup->SelectToggleID = int(SortType::TotalAppeal);
    TypeToggleGroup->Refresh();
    SortToggleGroup->Refresh();
    AskDescToggle->Host()->SetActive(info->EnableAskDesc);
    AskDescToggle->IsOn = info->DescFlg;
    ShowOrder();
    SortToggleGroup->OnChangeToggle.Add(this, [this](int, int) { ShowOrder(); });
    return true;
}

// Sorting by Get is the one case in which the direction toggle is switched to dates.
void CSFCStatus::ShowOrder() { AskDescToggle->Host()->Get<ListOrder>()->SetDates(SortType(SortToggleGroup->SelectToggleID) == SortType::Get); }

void CSFCStatus::Apply() {
    // A part that was hidden from the start has no info to write to.
    if (!statusInfo_) return;
    // Reverses the offset of one from SetStatusInfo, so toggle 0 becomes -1 and toggle 1 becomes
    // 0.
    statusInfo_->FilterType = FilterType(TypeToggleGroup->SelectToggleID - 1);
    statusInfo_->SortType = SortType(SortToggleGroup->SelectToggleID);
    statusInfo_->DescFlg = AskDescToggle->IsOn;
}

}  // namespace Ovra::CardSortFilterContentDef

DESCRIBE(Ovra::CardSortFilterContentDef::CSFCStatus, FIELDS(TypeToggleGroup, SortToggleGroup, AskDescToggle, DefaultSort))

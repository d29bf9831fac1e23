/*
 * Lets the player edit a SortFilterInfo that the popup shares with its caller. Show attaches the
 * info, Initialize gives each section its part and drops the tabs that have none, and an Ok writes
 * the choices back. The caller then applies them to its list with SetToCardParamList.
 */
#include "screens/cards/CardSortFilterContent.h"

#include <algorithm>

#include "frame/popups/PopupManager.h"
#include "ui/controls/VyxoButton.h"

namespace Ovra {

// How far down the visible parts of a section reach.
static float ReachOf(const SceneObject& section) {
    // The y of a part lower down is smaller, so subtracting it adds the distance: a part 40 high
    // at y = -100 reaches 140. Hidden parts don't count.
    float reach = 0;
    for (const SceneObject* part : section.Children())
        if (part->IsActive()) reach = std::max(reach, part->place.Rect()->Height() - part->place.Rect()->AnchoredPosition().y);
    return reach;
}

CardSortFilterContent::SortFilterInfo::SortFilterInfo(bool iStatus, bool iProfile, bool iIdol) {
    if (iStatus) Status.emplace();
    if (iProfile) Profile.emplace();
    if (iIdol) Idol.emplace();
}

void CardSortFilterContent::SortFilterInfo::SetToCardParamList(CardIconParamList& list) const {
    // If the selected tab's section isn't set, the list stays unchanged; no other section steps
    // in.
    if (SelectTabIndex == StatusTab && Status) Status->SetToCardParamList(list);
    else if (SelectTabIndex == ProfileTab && Profile) Profile->SetToCardParamList(list);
    else if (SelectTabIndex == IdolTab && Idol) Idol->SetToCardParamList(list);
}

Ref<CardSortFilterContent> CardSortFilterContent::Show(std::shared_ptr<SortFilterInfo> iSortFilterInfo, std::function<void(bool)> iFinishCallback) {
    // With no section to offer, nothing opens and iFinishCallback is not called.
    if (!iSortFilterInfo->Status && !iSortFilterInfo->Profile && !iSortFilterInfo->Idol) return nullptr;
    const auto content = PopupManager::Instance()->ShowContent<CardSortFilterContent>(
        "Idol/Common/CardSortFilterContent", {}, [finish = std::move(iFinishCallback)](PopupAnswer answer) { finish(answer == PopupAnswer::Ok); });
    // Initialize dereferences sortFilter_, so it must not run before this assignment.
    if (content) content->sortFilter_ = std::move(iSortFilterInfo);
    return content;
}

void CardSortFilterContent::Initialize() {
    // Erases by position, so the tabs must be dropped from the last to the first. Dropping IdolTab
    // (0) first would move the status tab from 2 to 1, and the later calls would hit the wrong
    // entries.
    const auto drop = [this](Tab tab) { TabContentInfoList.erase(TabContentInfoList.begin() + tab); };
    if (!Status->SetStatusInfo(sortFilter_->Status ? &*sortFilter_->Status : nullptr)) drop(StatusTab);
    if (!Profile->SetProfile(sortFilter_->Profile ? &*sortFilter_->Profile : nullptr)) drop(ProfileTab);
    if (Idol->SetIdolInfo(sortFilter_->Idol ? &*sortFilter_->Idol : nullptr))
        Idol->OnClickElementCallback = [this] { OnClickButton(PopupAnswer::Ok); };
    else drop(IdolTab);
    SelectTabIndex = sortFilter_->SelectTabIndex;
    if (!sortFilter_->Profile && !sortFilter_->Idol) {
        TitleTextKey = "idol_pop_card_sf_title_1";
        TabContentInfoList.clear();
        constexpr float Margin = 24;
        // The popup shrinks to what the status section shows: if its lowest visible part reaches
        // 140, the height becomes 164.
        Place().Rect()->SetHeight(ReachOf(*Status->Host()) + Margin);
        Rectangle& section = *Status->Place().Rect();
        section.SetOffsetMax({section.OffsetMax().x, 0});  // there are no tabs
    }
    ViewPopupContentBase::Initialize();
}

void CardSortFilterContent::OnClickButton(PopupAnswer answer) {
    if (answer == PopupAnswer::Ok) {
        // The choices are written before the base handles the answer, so that they are in the
        // shared info when the popup finishes. Other answers skip this block.
        sortFilter_->SelectTabIndex = Window->GetSelectTabIndex();
        Status->Apply();
        Profile->Apply();
    }
    ViewPopupContentBase::OnClickButton(answer);
}

// The tab of idols has no confirm button: a tap on an idol confirms.
void CardSortFilterContent::OnChangeContentTab(int iTabIndex) {
    ViewPopupContentBase::OnChangeContentTab(iTabIndex);
    // Index 0 stands for the idols only if Idol is set; without it, the confirm button stays
    // visible on whichever tab.
    Window->GetButton(PopupAnswer::Ok)->Host()->SetActive(iTabIndex != IdolTab || !sortFilter_->Idol);
}

}  // namespace Ovra

DESCRIBE(Ovra::CardSortFilterContent, FIELDS(Idol, Profile, Status))

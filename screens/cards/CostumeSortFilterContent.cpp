/*
 * Lets the player edit a costume list's order and filter in a popup and writes the result into a
 * FilterInfo that the caller shares with it. Show opens the popup and hands over the FilterInfo;
 * Initialize then loads the toggles from it and removes the tabs it has no data for. On Ok the
 * toggles are written back, and the caller later copies the stored choices to its list with
 * SetToCostumeParamList.
 */
#include "screens/cards/CostumeSortFilterContent.h"

#include "frame/popups/PopupManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/controls/VyxoToggleGroup.h"

namespace Ovra {

namespace CostumeFilterContentDef {

void TypeInfo::SetToCostumeParamList(CostumeIconParamList& list) const {
    list.FilterType = FilterType;
    list.FilterCategory = CategoryType;
    list.IsSortDefault = IsSortDefault;
    list.IsDesc = IsDesc;
}

// Keeps the pointer for Apply, so the TypeInfo must outlive this part's use of it. With null
// nothing is stored, which makes a later Apply do nothing.
bool CSFCType::SetTypeInfo(TypeInfo* info) {
    Host()->SetActive(info);
    if (!info) return false;
    typeInfo_ = info;
    // Toggle ids are one above the FilterType values, since toggle 0 means all: value 0 selects
    // toggle 1, and Apply turns toggle 1 back into 0.
    if (info->FilterType != FilterType::None) TypeToggleGroup->SelectToggleID = int(info->FilterType) + 1;
    if (info->CategoryType != 0) CategoryToggleGroup->SelectToggleID = info->CategoryType;
    if (!info->IsSortDefault) SortToggleGroup->SelectToggleID = 0;
    for (const auto& group : {TypeToggleGroup, CategoryToggleGroup, SortToggleGroup}) group->Refresh();
    AskDescToggle->SetOn(info->IsDesc);
    return true;
}

void CSFCType::Apply() {
    if (!typeInfo_) return;
    typeInfo_->FilterType = FilterType(TypeToggleGroup->SelectToggleID - 1);
    typeInfo_->CategoryType = CategoryToggleGroup->SelectToggleID;
    typeInfo_->IsSortDefault = SortToggleGroup->SelectToggleID == 1;
    typeInfo_->IsDesc = AskDescToggle->IsOn;
}

}  // namespace CostumeFilterContentDef

CostumeSortFilterContent::FilterInfo::FilterInfo(bool iType, bool iIdol) {
    if (iType) Type.emplace();
    if (iIdol) Idol.emplace();
}

// Applies the settings of one tab. The other tab's settings stay stored but leave the list
// untouched, so callers reset the list first.
void CostumeSortFilterContent::FilterInfo::SetToCostumeParamList(CostumeIconParamList& list) const {
    if (SelectTabIndex == TypeTab && Type) Type->SetToCostumeParamList(list);
    else if (SelectTabIndex == IdolTab && Idol) Idol->SetToCostumeParamList(list);
}

Ref<CostumeSortFilterContent> CostumeSortFilterContent::Show(std::shared_ptr<FilterInfo> iFilterInfo, std::function<void(bool)> iFinishCallback) {
    // With neither part there would be no tab left to show; the caller gets null and its callback
    // isn't called.
    if (!iFilterInfo->Type && !iFilterInfo->Idol) return nullptr;
    const auto content = PopupManager::Instance()->ShowContent<CostumeSortFilterContent>(
        "Idol/Common/CostumeSortFilterContent", {}, [finish = std::move(iFinishCallback)](PopupAnswer answer) { finish(answer == PopupAnswer::Ok); });
    // Initialize dereferences filterInfo_, so it has to be set here before Initialize runs.
    if (content) content->filterInfo_ = std::move(iFilterInfo);
    return content;
}

void CostumeSortFilterContent::Initialize() {
    const auto drop = [this](Tab tab) { TabContentInfoList.erase(TabContentInfoList.begin() + tab); };
    // The type tab goes first because it has the higher index: erasing index 0 first would move it
    // from 1 to 0, and drop(TypeTab) would miss it.
    if (!Type->SetTypeInfo(filterInfo_->Type ? &*filterInfo_->Type : nullptr)) drop(TypeTab);
    if (Idol->SetIdolInfo(filterInfo_->Idol ? &*filterInfo_->Idol : nullptr))
        Idol->OnClickElementCallback = [this] { OnClickButton(PopupAnswer::Ok); };
    else drop(IdolTab);
    SelectTabIndex = filterInfo_->SelectTabIndex;
    ViewPopupContentBase::Initialize();
}

void CostumeSortFilterContent::OnClickButton(PopupAnswer answer) {
    if (answer == PopupAnswer::Ok) {
        // The choices are stored before the base class handles the answer, so that whatever it
        // triggers reads the new values. Other answers leave the FilterInfo as it was.
        filterInfo_->SelectTabIndex = Window->GetSelectTabIndex();
        Type->Apply();
    }
    ViewPopupContentBase::OnClickButton(answer);
}

// The tab of idols has no confirm button: a tap on an idol confirms.
void CostumeSortFilterContent::OnChangeContentTab(int iTabIndex) {
    ViewPopupContentBase::OnChangeContentTab(iTabIndex);
    Window->GetButton(PopupAnswer::Ok)->Host()->SetActive(iTabIndex != IdolTab);
}

}  // namespace Ovra

DESCRIBE(Ovra::CostumeFilterContentDef::CSFCType, FIELDS(TypeToggleGroup, CategoryToggleGroup, SortToggleGroup, AskDescToggle))
DESCRIBE(Ovra::CostumeSortFilterContent, FIELDS(Idol, Type))

/*
 * Copies the settings of a SelectionCardSortFilterInfo to the toggles when the popup opens, and
 * copies the toggles back when it closes with Ok. The popup and its caller share one object
 * through a shared_ptr, so the caller finds the new settings in its own object, and another answer
 * leaves them as they were.
 */
#include "screens/gasha/SelectionCardSortFilterContent.h"

#include "frame/popups/PopupManager.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/controls/VyxoToggleGroup.h"

namespace Ovra {

Ref<SelectionCardSortFilterContent> SelectionCardSortFilterContent::ShowPopup(std::shared_ptr<SelectionCardSortFilterInfo> iInfo,
                                                                              HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    const auto content = PopupManager::Instance()->ShowContent<SelectionCardSortFilterContent>(BlueprintPath, std::move(iOnHiddenCallback),
                                                                                               std::move(iOnDestroyCallback));
    // Initialize dereferences this pointer, so iInfo must not be null and has to be in place
    // before Initialize runs.
    if (content) content->selectionCardSortFilterInfo_ = std::move(iInfo);
    return content;
}

void SelectionCardSortFilterContent::Initialize() {
    const SelectionCardSortFilterInfo& info = *selectionCardSortFilterInfo_;
    irIdolTypeGroup_->SelectToggleID = int(info.IdolType);
    irIdolStatusGroup_->SelectToggleID = int(info.IdolStatus);
    irExclusionToggle_->IsOn = info.Exclusion;
    irIdolTypeGroup_->Refresh();
    irIdolStatusGroup_->Refresh();
    irExclusionToggle_->Refresh();
    ViewPopupContentBase::Initialize();
}

void SelectionCardSortFilterContent::OnClickButton(PopupAnswer answer) {
    // The settings are written before Hidden, so a callback that runs on closing reads the new
    // values.
    if (answer == PopupAnswer::Ok)
        *selectionCardSortFilterInfo_ = {Connection::IdolType(irIdolTypeGroup_->SelectToggleID),
                                         SelectionCardSortFilterInfo::Status(irIdolStatusGroup_->SelectToggleID), irExclusionToggle_->IsOn};
    Hidden(answer);
}

}  // namespace Ovra

DESCRIBE(Ovra::SelectionCardSortFilterContent, FIELDS(irIdolTypeGroup_, irIdolStatusGroup_, irExclusionToggle_))

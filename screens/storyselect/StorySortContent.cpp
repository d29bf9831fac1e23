/*
 * Keeps two copies of the caller's choice, one that follows the three toggle groups and one that
 * stays as it was, so that the caller can compare them afterwards.
 */
#include "screens/storyselect/StorySortContent.h"

#include "frame/popups/PopupManager.h"
#include "ui/controls/VyxoToggleGroup.h"

namespace Ovra::Lumeth {

Ref<StorySortContent> StorySortContent::ShowPopup(const Choice& choice, HiddenCallback iOnHidden, DestroyCallback iOnDestroyed) {
    const auto content =
        PopupManager::Instance()->ShowContent<StorySortContent>("Story/StorySortContent", std::move(iOnHidden), std::move(iOnDestroyed));
    // Initialize reads choice_, so it must run after this. Both copies start equal, and IsChanged
    // turns false again if the player goes back to the first choice.
    if (content) content->choice_ = content->before_ = choice;
    return content;
}

void StorySortContent::Initialize() {
    ViewPopupContentBase::Initialize();
    // The enum values serve as toggle ids, here and in the handlers, so both must keep the same
    // numbering.
    irTgTypeFilter_->Select(int(choice_.type));
    irTgNameFilter_->Select(int(choice_.name));
    irTgSort_->Select(int(choice_.sort));
}

void StorySortContent::OnChangeTypeFilterToggle(int iSelectToggleID, int) {
    choice_.type = StoryIdolSelect::IdolTypeFilter(iSelectToggleID);
    PlayDecideSE();
}
void StorySortContent::OnChangeNameFilterToggle(int iSelectToggleID, int) {
    choice_.name = StoryIdolSelect::IdolNameFilter(iSelectToggleID);
    PlayDecideSE();
}
void StorySortContent::OnChangeSortToggle(int iSelectToggleID, int) {
    choice_.sort = StoryIdolSelect::IdolSort(iSelectToggleID);
    PlayDecideSE();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::StorySortContent, FIELDS(irTgTypeFilter_, irTgNameFilter_, irTgSort_),
         HANDLERS(OnChangeTypeFilterToggle, OnChangeNameFilterToggle, OnChangeSortToggle))

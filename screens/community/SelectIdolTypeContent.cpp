/*
 * Opens a popup with a toggle for each sort, starts from the present one and passes the choice to
 * the caller when the popup is destroyed after Ok.
 */
#include "screens/community/SelectIdolTypeContent.h"

#include "frame/popups/PopupManager.h"
#include "ui/controls/VyxoToggleGroup.h"

namespace Ovra {

void SelectIdolTypeContent::ShowPopup(Sort present, std::function<void(Sort)> onChosen) {
    const auto content = PopupManager::Instance()->ShowContent<SelectIdolTypeContent>("Friend/SelectIdolTypeContent");
    if (!content) return;
    content->SetSortType(present);
    content->Window->OnDestroyCallback = [content, onChosen = std::move(onChosen)](PopupAnswer answer) {
        if (answer == PopupAnswer::Ok) onChosen(content->resultType);
    };
}

void SelectIdolTypeContent::Initialize() {
    // Needs SetSortType to have run, or the default sort would be selected.
    goToggle->Select(int(sortType));
    ViewPopupContentBase::Initialize();
}

void SelectIdolTypeContent::OnClickButton(PopupAnswer answer) {
    // Without Ok the toggle is ignored and the sort from opening is kept.
    resultType = answer == PopupAnswer::Ok ? Sort(goToggle->SelectToggleID) : sortType;
    Hidden(answer);
}

}  // namespace Ovra

DESCRIBE(Ovra::SelectIdolTypeContent, FIELDS(goToggle))

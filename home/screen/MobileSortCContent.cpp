/*
 * Opens the popup for filter and order with the current settings already selected. The overloads
 * for mails and blog entries go through Open, which turns the state into a toggle ID and gives the
 * third filter toggle its own text; the caller reads the choice from the toggle groups when the
 * popup closes.
 */
#include "home/screen/MobileSortCContent.h"

#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/controls/VyxoToggleGroup.h"

namespace Ovra {

namespace {

// States 1 and 2 are their own toggle IDs; any other selects toggle 0. The bool becomes ID 0 or 1.
// Returns null if no popup could be shown.
Ref<CommonPopupWindow> Open(int state, bool isAscending, const char* readKey) {
    const auto window = MobileSortCContent::Show(state == 1 || state == 2 ? state : 0, isAscending);
    if (!window) return nullptr;
    auto& read = *static_cast<MobileSortCContent&>(*window->Content).filterToggleGroup->ToggleList[2];
    read.SetText(readKey);
    read.Refresh();
    return window;
}

}  // namespace

Ref<CommonPopupWindow> MobileSortCContent::Show(int iFilterToggleID, int iSelectToggleID) {
    const auto window = PopupManager::Instance()->ShowCommonPopup(CONTENT_PATH);
    if (!window) return nullptr;
    auto& content = static_cast<MobileSortCContent&>(*window->Content);
    content.filterToggleGroup->Select(iFilterToggleID);
    content.sequenceSortToggleGroup->Select(iSelectToggleID);
    return window;
}

Ref<CommonPopupWindow> MobileSortCContent::Show(Connection::MailState iFilterState, bool iSortIsAscendingSequence) {
    return Open(int(iFilterState), iSortIsAscendingSequence, "mobile_sort_03");
}
Ref<CommonPopupWindow> MobileSortCContent::Show(Connection::BlogState iFilterState, bool iSortIsAscendingSequence) {
    return Open(int(iFilterState), iSortIsAscendingSequence, "mobile_sort_04");
}

}  // namespace Ovra

DESCRIBE(Ovra::MobileSortCContent, FIELDS(filterToggleGroup, sequenceSortToggleGroup))

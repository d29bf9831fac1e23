/*
 * Passes the content's title, buttons and tabs to its window, first in Initialize and again
 * whenever Refresh is called.
 */
#include "frame/popups/ViewPopupContentBase.h"

#include "frame/data/TextManager.h"
#include "ui/core/VyxoText.h"

namespace Ovra {

void ViewPopupContentBase::Initialize() {
    VyxoText::ShowKeysBelow(*Host());
    Refresh();
}

// The window is refreshed last, after it has been given all the values.
void ViewPopupContentBase::Refresh() {
    Window->SetTitle(TextOf(TitleTextKey), HeaderType);
    Window->SetButtonInfoList(ButtonInfoList);
    Window->SetTabContentInfoList(TabContentInfoList, SelectTabIndex);
    Window->Refresh();
}

}  // namespace Ovra

DESCRIBE(Ovra::ViewPopupContentBase, FIELDS(HeaderType, TitleTextKey, ButtonInfoList, SelectTabIndex, TabContentInfoList))

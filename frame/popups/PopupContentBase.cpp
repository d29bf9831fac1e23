#include "frame/popups/PopupContentBase.h"

#include "frame/popups/CommonPopupWindow.h"

namespace Ovra {

void PopupContentBase::OnClickButton(int iButtonID) {
    ClickButtonID = iButtonID;
    if (Window->IsInFront()) Hidden(iButtonID);
}

void PopupContentBase::OnClickBackKey() { Window->ClickDefaultBackKey(); }
void PopupContentBase::Hidden(int iID) { Window->Hidden(iID); }

}  // namespace Ovra

DESCRIBE(Ovra::PopupContentBase)

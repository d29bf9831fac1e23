#include "frame/popups/PopupContentBase.h"

#include "frame/popups/CommonPopupWindow.h"

namespace Ovra {

void PopupContentBase::OnClickButton(int iButtonID) {
    ClickButtonID = iButtonID;
    if (Window->IsInFront()) Hidden(iButtonID);
}

void PopupContentBase::OnClickBackKey() { Window->ClickDefaultBackKey(); }
void PopupContentBase::Hidden(int iID) { Window->Hidden(iID); }

void PopupContentBase::FillOrClose(Routine filling) {
    StartRoutine([](PopupContentBase& self, Routine awaited) -> Routine {
        try {
            co_await std::move(awaited);
        } catch (const GiveUp&) {
            self.Hidden(0);
        }
    }(*this, std::move(filling)));
}

}  // namespace Ovra

DESCRIBE(Ovra::PopupContentBase)

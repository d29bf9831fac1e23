/*
 * Passes the clicks and the closing of a content on to its Window, which must be set before.
 */
#include "frame/popups/PopupContentBase.h"

#include "frame/popups/CommonPopupWindow.h"

namespace Ovra {

void PopupContentBase::OnClickButton(PopupAnswer answer) {
    // Recorded even if the window isn't in front and the click closes nothing.
    ClickButtonID = answer;
    if (Window->IsInFront()) Hidden(answer);
}

void PopupContentBase::OnClickBackKey() { Window->ClickDefaultBackKey(); }
void PopupContentBase::Hidden(PopupAnswer answer) { Window->Hidden(answer); }

// The lambda takes its data as parameters, since these live on in the coroutine, while captures
// would be gone after this statement. Exceptions other than GiveUp are not caught here.
void PopupContentBase::FillOrClose(Routine filling) {
    StartRoutine([](PopupContentBase& self, Routine awaited) -> Routine {
        try {
            co_await std::move(awaited);
        } catch (const GiveUp&) {
            self.Hidden(PopupAnswer::Cancel);
        }
    }(*this, std::move(filling)));
}

}  // namespace Ovra

DESCRIBE(Ovra::PopupContentBase)

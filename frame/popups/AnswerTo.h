// Waits until a popup has closed, and returns the answer:
//
//   if (co_await AnswerTo(KeyPopup::Show("title", "message", MessagePopupButtonType::YesNo)) == PopupAnswer::Ok) ...
#pragma once
#include "frame/popups/CommonPopupWindow.h"
#include "frame/popups/PopupContentBase.h"
#include "ui/controls/VyxoDialogSystem.h"

namespace Ovra {

// None if the popup didn't open or closed without an answer. Its destroy callback is called, too, unless a change of screens closes it.
inline RoutineOf<PopupAnswer> AnswerTo(Ref<PopupBase> popup) {
    const auto answer = std::make_shared<PopupAnswer>(PopupAnswer::None);  // shared, as the popup may outlive this routine
    if (!popup) co_return *answer;
    popup->OnDestroyCallback = [answer, others = std::move(popup->OnDestroyCallback)](PopupAnswer given) {
        *answer = given;
        if (others) others(given);
    };
    // A change of scenes destroys both the popup and the dialog system.
    while (popup && Vyxo::Dialog::VyxoDialogSystem::Instance()->IsShowDialog(popup->DialogID)) co_await EndOfFrame();
    co_return *answer;
}
inline RoutineOf<PopupAnswer> AnswerTo(Ref<PopupContentBase> content) { return AnswerTo(content ? Ref<PopupBase>(content->Window) : nullptr); }

}  // namespace Ovra

// Waits for the answer to a popup:
//
//   if (co_await AnswerTo(KeyPopup::Show("title", "message", MessagePopupButtonType::YesNo)) == PopupAnswer::Ok) ...
#pragma once
#include "frame/popups/CommonPopupWindow.h"
#include "frame/popups/PopupContentBase.h"
#include "ui/controls/VyxoDialogSystem.h"

namespace Ovra {

// Replaces the popup's destroy callback. None if the popup didn't open, or closed without an answer.
inline RoutineOf<PopupAnswer> AnswerTo(Ref<CommonPopupWindow> popup) {
    const auto answer = std::make_shared<PopupAnswer>(PopupAnswer::None);  // shared, as the popup may outlive this routine
    if (!popup) co_return *answer;
    popup->OnDestroyCallback = [answer](PopupAnswer given) { *answer = given; };
    co_await Vyxo::Dialog::VyxoDialogSystem::Instance()->WaitHiddenDialog(popup->DialogID);
    co_return *answer;
}
inline RoutineOf<PopupAnswer> AnswerTo(Ref<PopupContentBase> content) { return AnswerTo(content ? content->Window : nullptr); }

}  // namespace Ovra

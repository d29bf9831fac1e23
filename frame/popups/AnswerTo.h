// Waits for the player's answer to a popup:
//
//   if (co_await AnswerTo(KeyPopup::Show("title", "message", MessagePopupButtonType::YesNo)) == PopupAnswer::Ok) ...
#pragma once
#include "frame/popups/CommonPopupWindow.h"
#include "frame/popups/PopupContentBase.h"
#include "ui/controls/VyxoDialogSystem.h"

namespace Ovra {

// Waits until the popup has closed. None if it didn't open or closed without an answer. Its destroy callback is called, too, unless a change
// of screens closes it.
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

// Waits until the player clicks a button. The popup stays open until Close is called, and further clicks do nothing. None if it closed
// without a click.
inline RoutineOf<PopupAnswer> ClickOn(Ref<PopupBase> popup) {
    const auto clicked = std::make_shared<PopupAnswer>(PopupAnswer::None);
    if (popup) {
        popup->OnHiddenCallback = [clicked](PopupAnswer answer) {
            *clicked = answer;
            return false;
        };
    }
    co_await Until([=] { return !popup || *clicked != PopupAnswer::None; });
    co_return *clicked;
}

// Closes the popup and waits until it has gone. False if a change of screens has closed it before.
inline RoutineOf<bool> Close(Ref<PopupBase> popup, PopupAnswer answer) {
    if (popup) {
        popup->OnHiddenCallback = {};
        popup->Hidden(answer);
    }
    co_return co_await AnswerTo(popup) != PopupAnswer::None;
}

// ---- the same for a popup's content ----

inline Ref<PopupBase> WindowOf(const Ref<PopupContentBase>& content) { return content ? Ref<PopupBase>(content->Window) : nullptr; }
inline RoutineOf<PopupAnswer> AnswerTo(Ref<PopupContentBase> content) { return AnswerTo(WindowOf(content)); }
inline RoutineOf<PopupAnswer> ClickOn(Ref<PopupContentBase> content) { return ClickOn(WindowOf(content)); }
inline RoutineOf<bool> Close(Ref<PopupContentBase> content, PopupAnswer answer) { return Close(WindowOf(content), answer); }

}  // namespace Ovra

// The answers to popups, and a way to wait for one in a routine:
//
//   const PopupAnswer answer(KeyPopup::Show("title", "message", MessagePopupButtonType::YesNo));
//   co_await answer.Given();
//   if (answer.ID() == MessageAnswer::Yes) ...  // the ID is -1 if the popup didn't open, or closed without an answer
#pragma once
#include <memory>

#include "frame/popups/PopupContentBase.h"
#include "frame/popups/CommonPopupWindow.h"
#include "ui/controls/VyxoDialogSystem.h"

namespace Ovra {

// -1 is no answer: a change of screens has closed the popup.
namespace MessageAnswer {  // of messages whose buttons a MessagePopupButtonType names
constexpr int Yes = 0, No = 1;  // also OK and Cancel
}
namespace ContentAnswer {  // of most other popups
constexpr int Cancel = 0, Ok = 1;
}

class PopupAnswer {
public:
    // Replaces the popup's destroy callback.
    explicit PopupAnswer(Ref<CommonPopupWindow> popup) {
        if (!popup) return;
        dialog_ = popup->DialogID;
        popup->OnDestroyCallback = [id = id_](int pressed) { *id = pressed; };
    }
    explicit PopupAnswer(Ref<PopupContentBase> content) : PopupAnswer(content ? content->Window : nullptr) {}

    Routine Given() const { return Wait(dialog_); }
    int ID() const { return *id_; }

private:
    static Routine Wait(std::optional<uint32_t> dialog) {
        if (dialog) co_await Vyxo::Dialog::VyxoDialogSystem::Instance()->WaitHiddenDialog(*dialog);
    }

    std::shared_ptr<int> id_ = std::make_shared<int>(-1);
    std::optional<uint32_t> dialog_;
};

}  // namespace Ovra

// Base of every popup. Its child "Window" fades in and out. A popup takes touches only after it has been visible for a moment.
#pragma once
#include <functional>
#include <optional>

#include "ui/controls/VyxoDialogBase.h"

namespace Ovra {

// The button that closed a popup. Cancel also means No and Close, Ok also Yes. A popup with more buttons gives them names of its own:
//   constexpr PopupAnswer Retry{2};
enum class PopupAnswer { None = -1, Cancel, Ok };  // None: it closed without an answer, as when the screen changes
ENUM_NAMES(PopupAnswer)

using HiddenCallback = std::function<bool(PopupAnswer)>;   // called by Hidden; false keeps the popup open
using DestroyCallback = std::function<void(PopupAnswer)>;  // called after closing, with what Hidden was given

class PopupBase : public Vyxo::Dialog::VyxoDialogBase {
    COMPONENT(PopupBase, VyxoDialogBase)
public:
    HiddenCallback OnHiddenCallback;
    DestroyCallback OnDestroyCallback;

    // Closes the popup, unless OnHiddenCallback returns false. Further calls do nothing. So a routine that still runs can't change the answer
    // after a change of screens has closed the popup.
    void Hidden(PopupAnswer answer = PopupAnswer::None);
    Routine Appear() override;
    Routine BeSeen() override;
    Routine Disappear() override;
    void Terminate() override;
    void OnStep() override;

private:
    std::optional<PopupAnswer> answer_;  // none until it closes
    bool isTappedOn_ = false;            // the player has touched the screen or pressed the back key while it opened
};

}  // namespace Ovra

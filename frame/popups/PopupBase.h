// Base of every popup. Its child "Window" fades in and out. A popup takes touches only after it has been visible for a moment.
#pragma once
#include <functional>

#include "ui/controls/VyxoDialogBase.h"

namespace Ovra {

using HiddenCallback = std::function<bool(int id)>;   // called by Hidden; false keeps the popup open
using DestroyCallback = std::function<void(int id)>;  // called after closing, with the id given to Hidden; -1 if Hidden wasn't called

class PopupBase : public Vyxo::Dialog::VyxoDialogBase {
    COMPONENT(PopupBase, VyxoDialogBase)
public:
    HiddenCallback OnHiddenCallback;
    DestroyCallback OnDestroyCallback;

    void Hidden(int iSelectID);  // closes it, unless OnHiddenCallback returns false
    Routine Appear() override;
    Routine BeSeen() override;
    Routine Disappear() override;
    void Terminate() override;
    void OnStep() override;

private:
    int selectID_ = -1;
    bool isTappedOn_ = false;  // the player has touched the screen or pressed the back key while it opened
};

}  // namespace Ovra

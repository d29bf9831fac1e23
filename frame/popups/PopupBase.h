// Base of every popup. Its child "Window" fades in and out. It takes touches only after it has been visible for a moment.
#pragma once
#include <functional>

#include "ui/controls/VyxoDialogBase.h"

namespace Ovra {

using HiddenCallback = std::function<bool(int id)>;   // asked before a popup closes; false keeps it open
using DestroyCallback = std::function<void(int id)>;  // told once it has gone: the button's id, or -1

class PopupBase : public Vyxo::Dialog::VyxoDialogBase {
    COMPONENT(PopupBase, VyxoDialogBase)
public:
    HiddenCallback OnHiddenCallback;
    DestroyCallback OnDestroyCallback;

    void Hidden(int iSelectID);  // asks to close it
    Routine Appear() override;
    Routine BeSeen() override;
    Routine Disappear() override;
    void Terminate() override;
    void OnStep() override;

private:
    int selectID_ = -1;
    bool isTappedOn_ = false;  // while it comes
};

}  // namespace Ovra

// Base of every popup.
#pragma once
#include <functional>

#include "ui/controls/VyxoDialogBase.h"

namespace Ovra {

using HiddenCallback = std::function<bool(int id)>;   // asked before a popup closes; false keeps it open
using DestroyCallback = std::function<void(int id)>;  // told once it has gone: the button's id, or -1

class PopupBase : public Vyxo::Dialog::VyxoDialogBase {
    COMPONENT(PopupBase, VyxoDialogBase)
public:
    static constexpr float SecondsToBeSeen = 1;  // what opens by itself may come under a finger that taps on

    HiddenCallback OnHiddenCallback;
    DestroyCallback OnDestroyCallback;

    void Hidden(int iSelectID);  // asks to close it
    void Terminate() override;

private:
    int mSelectID = -1;
};

}  // namespace Ovra

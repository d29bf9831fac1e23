// Base of every popup. Who taps on while it appears hasn't seen it yet: then it takes touches a second later.
#pragma once
#include <functional>

#include "ui/controls/VyxoDialogBase.h"

namespace Ovra {

using HiddenCallback = std::function<bool(int id)>;   // asked before a popup closes; false keeps it open
using DestroyCallback = std::function<void(int id)>;  // told once it has gone: the button's id, or -1

class PopupBase : public Vyxo::Dialog::VyxoDialogBase {
    COMPONENT(PopupBase, VyxoDialogBase)
public:
    static constexpr float SecondsToBeSeen = 1;

    HiddenCallback OnHiddenCallback;
    DestroyCallback OnDestroyCallback;
    bool MustBeSeen = false;  // before it takes touches: nobody has asked for it, or it pays

    void Hidden(int iSelectID);  // asks to close it
    void Terminate() override;
    void OnStep() override;

private:
    int mSelectID = -1;
};

// Around the call that shows a popup, or its content, for which the player hasn't asked.
template <class Shown>
Ref<Shown> OpensByItself(Ref<Shown> shown) {
    if (!shown) return shown;
    if constexpr (requires { shown->MustBeSeen; }) shown->MustBeSeen = true;
    else shown->Window->MustBeSeen = true;
    return shown;
}

}  // namespace Ovra

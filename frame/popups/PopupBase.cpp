#include "frame/popups/PopupBase.h"

#include "ui/controls/VyxoDialogSystem.h"
#include "ui/core/Extensions.h"

namespace Ovra {

void PopupBase::Hidden(int iSelectID) {
    if (OnHiddenCallback && !OnHiddenCallback(iSelectID)) return;
    mSelectID = iSelectID;
    Vyxo::GetGUI(this).SetEnableCollision(false);
    Vyxo::Dialog::VyxoDialogSystem::Instance()->HiddenDialog(this);
}

void PopupBase::Terminate() {
    if (OnDestroyCallback) OnDestroyCallback(mSelectID);
}

}  // namespace Ovra

DESCRIBE(Ovra::PopupBase)

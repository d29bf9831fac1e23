#include "frame/popups/PopupBase.h"

#include "ui/controls/VyxoDialogSystem.h"
#include "ui/core/Extensions.h"

namespace Ovra {

void PopupBase::Hidden(int iSelectID) {
    // What it calls may take the callbacks off every open popup.
    if (const HiddenCallback callback = OnHiddenCallback; callback && !callback(iSelectID)) return;
    mSelectID = iSelectID;
    Vyxo::GetGUI(this).SetEnableCollision(false);
    Vyxo::Dialog::VyxoDialogSystem::Instance()->HiddenDialog(this);
}

void PopupBase::Terminate() {
    if (const DestroyCallback callback = std::exchange(OnDestroyCallback, nullptr)) callback(mSelectID);
}

}  // namespace Ovra

DESCRIBE(Ovra::PopupBase)

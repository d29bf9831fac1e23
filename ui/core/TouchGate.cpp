#include "ui/core/TouchGate.h"

#include "ui/core/Extensions.h"

namespace Ovra {

void TouchGate::SetEnableCollisionUIDisplay(bool iEnable) {
    if (!iEnable) ++mEnableCollisionUIDisplayCount;
    else if (mEnableCollisionUIDisplayCount > 0) --mEnableCollisionUIDisplayCount;
    Vyxo::GetGUI(UIDisplayGroupObject).SetEnableCollision(IsEnableCollisionUIDisplay());
}

void TouchGate::ResetEnableCollisionUIDisplay() {
    mEnableCollisionUIDisplayCount = 0;
    Vyxo::GetGUI(UIDisplayGroupObject).SetEnableCollision(true);
}

}  // namespace Ovra

DESCRIBE(Ovra::TouchGate, FIELDS(UIDisplayGroupObject))

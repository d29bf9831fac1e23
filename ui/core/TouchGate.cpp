#include "ui/core/TouchGate.h"

#include "ui/core/Extensions.h"

namespace Ovra {

void TouchGate::SetEnableCollisionUIDisplay(bool iEnable) {
    if (!iEnable) ++enableCollisionUIDisplayCount_;
    else if (enableCollisionUIDisplayCount_ > 0) --enableCollisionUIDisplayCount_;
    Vyxo::GetGUI(UIDisplayGroupObject).SetEnableCollision(IsEnableCollisionUIDisplay());
}

void TouchGate::ResetEnableCollisionUIDisplay() {
    enableCollisionUIDisplayCount_ = 0;
    Vyxo::GetGUI(UIDisplayGroupObject).SetEnableCollision(true);
}

}  // namespace Ovra

DESCRIBE(Ovra::TouchGate, FIELDS(UIDisplayGroupObject))

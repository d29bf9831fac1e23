#include "ui/core/VyxoLayoutController.h"

namespace Vyxo::Components {

void VyxoLayoutController::OnStep() {
    if (std::exchange(mRefreshFlg, false)) ChangeLayoutEvent();
}

}  // namespace Vyxo::Components

DESCRIBE(Vyxo::Components::VyxoLayoutController, FIELDS(ChangeLayoutEvent))

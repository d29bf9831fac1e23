/*
 * Merges repeated measurements into one event per step, clearing the flag before handlers run.
 */
#include "ui/core/VyxoLayoutController.h"

namespace Vyxo::Components {

void VyxoLayoutController::OnStep() {
    if (std::exchange(refreshFlg_, false)) ChangeLayoutEvent();
}

}  // namespace Vyxo::Components

DESCRIBE(Vyxo::Components::VyxoLayoutController, FIELDS(ChangeLayoutEvent))

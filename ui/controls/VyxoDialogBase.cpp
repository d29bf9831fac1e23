/*
 * Gives dialogs a default course: Appear and Disappear only wait for EndOfFrame, and BeSeen ends
 * at once.
 */
#include "ui/controls/VyxoDialogBase.h"

namespace Vyxo::Dialog {

Routine VyxoDialogBase::Appear() { co_await EndOfFrame(); }
Routine VyxoDialogBase::BeSeen() { co_return; }
Routine VyxoDialogBase::Disappear() { co_await EndOfFrame(); }

DESCRIBE_ENUM(DialogStatus, Init, Appear, Active, Dissapear, Term)

}  // namespace Vyxo::Dialog

DESCRIBE(Vyxo::Dialog::VyxoDialogBase)

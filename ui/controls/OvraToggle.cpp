/*
 * Plays ClickSEType when a click is accepted, and describes that field.
 */
#include "ui/controls/OvraToggle.h"

namespace Ovra {
void OvraToggle::OnAcceptedClick() { SystemSounds::Play(ClickSEType); }
}  // namespace Ovra

DESCRIBE(Ovra::OvraToggle, FIELDS(ClickSEType))

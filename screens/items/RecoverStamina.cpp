/*
 * Answers both ways of asking for stamina with one and the same placeholder notice.
 */
#include "screens/items/RecoverStamina.h"

#include "frame/views/PlaceholderView.h"

namespace Ovra::RecoverStamina {

Routine Run() { return PlaceholderView::ShowNotice("placeholder_stamina"); }
Routine _UseStaminaItem(Connection::ItemStatus) { return Run(); }

}  // namespace Ovra::RecoverStamina

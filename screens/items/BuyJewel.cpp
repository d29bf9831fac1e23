/*
 * Answers every wish to buy jewels with a notice only.
 */
#include "screens/items/BuyJewel.h"

#include "frame/views/PlaceholderView.h"

namespace Ovra::BuyJewel {

Routine Run() { return PlaceholderView::ShowNotice("placeholder_shop"); }

}  // namespace Ovra::BuyJewel

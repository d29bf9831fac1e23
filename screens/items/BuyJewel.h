// The shop's two ways that start at the header. They open with the shop.
#pragma once
#include "frame/views/PlaceholderView.h"

namespace Ovra {

namespace BuyJewel {
inline Routine Run() { return PlaceholderView::ShowNotice("placeholder_shop"); }
}
namespace RecoverStamina {
inline Routine Run() { return PlaceholderView::ShowNotice("placeholder_stamina"); }
}

}  // namespace Ovra

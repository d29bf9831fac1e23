// The names of a list's two orders, on a toggle such as UI/Common/OrderHighest.
#pragma once
#include "ui/controls/VyxoToggle.h"

namespace Ovra {

// Dates: "Newest first" and "Oldest first"; all else: "Highest first" and "Lowest first".
inline void NameOrders(Vyxo::CustomGUI::VyxoToggle& order, bool areDates, bool isHighestFirstWhenOn) {
    const std::string_view highest = areDates ? "mobile_sort_06" : "idol_pop_card_sf_desc";
    const std::string_view lowest = areDates ? "mobile_sort_07" : "idol_pop_card_sf_asc";
    order.SetText(0, isHighestFirstWhenOn, highest);
    order.SetText(0, !isHighestFirstWhenOn, lowest);
    order.Refresh();
}

}  // namespace Ovra

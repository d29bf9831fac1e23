/*
 * Gives each state of the switch the name of its order, with text keys chosen by areDates.
 */
#include "screens/cards/ListOrder.h"

#include "engine/core/SceneObject.h"
#include "ui/controls/VyxoToggle.h"

namespace Ovra {

void ListOrder::SetDates(bool isByDate) {
    areDates = isByDate;
    const auto toggle = Host()->Get<Vyxo::CustomGUI::VyxoToggle>();
    const std::string_view highest = areDates ? "mobile_sort_06" : "idol_pop_card_sf_desc";
    const std::string_view lowest = areDates ? "mobile_sort_07" : "idol_pop_card_sf_asc";
    // With isAscending false, the on state gets the highest-first name and the off state the
    // other.
    toggle->SetText(0, !isAscending, highest);
    toggle->SetText(0, isAscending, lowest);
    toggle->Refresh();
}

}  // namespace Ovra

DESCRIBE(Ovra::ListOrder, FIELDS(areDates, isAscending))

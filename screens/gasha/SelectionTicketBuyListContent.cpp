/*
 * Shows items as popup rows with name, amount, icon and expiry date. ShowPopup hands over the data
 * and opens the popup, while Count and ShowRow supply the rows to the base class.
 */
#include "screens/gasha/SelectionTicketBuyListContent.h"

#include "catalog/ItemUtility.h"
#include "frame/data/TextManager.h"
#include "frame/data/TextOfTime.h"
#include "frame/data/TimeUtility.h"
#include "ui/core/Extensions.h"

namespace Ovra {

Ref<SelectionTicketBuyListContent> SelectionTicketBuyListContent::ShowPopup(std::string_view iTitleKey, std::vector<Connection::ItemStatus> iList,
                                                                            std::string_view iWarning, HiddenCallback iOnHiddenCallback,
                                                                            DestroyCallback iOnDestroyCallback) {
    const auto content = PopupManager::Instance()->ShowContent<SelectionTicketBuyListContent>(BlueprintPath, std::move(iOnHiddenCallback),
                                                                                              std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    // The list is stored before Open because Count and ShowRow read it; until then Count returns
    // 0.
    content->list_ = std::move(iList);
    content->Open(iTitleKey, iWarning);
    return content;
}

// index must be below Count(), as list_ is indexed without a bounds check.
void SelectionTicketBuyListContent::ShowRow(size_t index, const Vyxo::VyxoGUI& row) const {
    const Connection::ItemStatus& item = list_[index];
    row.GetGUI("Name").SetText(
        TextOf("selection_301", ItemUtility::GetName(item.mst_item_id), item.amount, ItemUtility::GetUnitByTypeId(item.item_type)));
    ItemUtility::AttachIconSprite(item.mst_item_id, row.GetGUI("Icon").Image);
    const std::string& end = item.expire_date;
    // An empty expire_date has no time to convert, so the row gets a fixed text instead.
    row.GetGUI("Expired").SetText(end.empty() ? TextOf("selection_303") : TextOfTime("selection_302", TimeUtility::LocalTime(end)));
}

}  // namespace Ovra

DESCRIBE(Ovra::SelectionTicketBuyListContent)

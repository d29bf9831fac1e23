/*
 * Opens a popup that lists presents and fills its rows on request. ShowPopup creates the content,
 * gives it the list and opens it; ShowRow then writes one entry into a row.
 */
#include "screens/gasha/GashaBonusContent.h"

#include "catalog/ItemUtility.h"
#include "ui/core/Extensions.h"

namespace Ovra {

Ref<GashaBonusContent> GashaBonusContent::ShowPopup(std::string_view iTitleKey, std::vector<Connection::PresentStatus> iList,
                                                    std::string_view iWarning, HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    const auto content =
        PopupManager::Instance()->ShowContent<GashaBonusContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    // The list is set before Open because Count and ShowRow read it.
    content->list_ = std::move(iList);
    content->Open(iTitleKey, iWarning);
    return content;
}

void GashaBonusContent::ShowRow(size_t index, const Vyxo::VyxoGUI& row) const {
    const auto& [amount, item] = std::pair(list_[index].amount, list_[index].item);
    const auto text = row.GetGUI("Text"), icon = row.GetGUI("Icon");
    // An entry with item id 0 leaves its row blank; alpha 0 hides the icon that the row would
    // otherwise show.
    if (item.mst_item_id == 0) {
        text.ClearText();
        icon.SetImageColor({1, 1, 1, 0});
        return;
    }
    // The amount is coloured and its thousands are grouped, so 12000 reads 12,000.
    text.SetText("{0}  <color=#FF0098>{1:#,0}{2}</color>", ItemUtility::GetName(item.mst_item_id), amount,
                 ItemUtility::GetUnitByTypeId(item.item_type));
    ItemUtility::AttachIconSprite(item.mst_item_id, icon.Image);
}

}  // namespace Ovra

DESCRIBE(Ovra::GashaBonusContent)

#include "screens/gasha/SelectionTicketBuyListContent.h"

#include "catalog/ItemUtility.h"
#include "catalog/LumethSoundManager.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/PopupManager.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

Ref<SelectionTicketBuyListContent> SelectionTicketBuyListContent::ShowPopup(std::string_view iTitleKey, std::vector<Connection::ItemStatus> iList,
                                                                            std::string_view iWarning, HiddenCallback iOnHiddenCallback,
                                                                            DestroyCallback iOnDestroyCallback) {
    if (const auto sounds = LumethSoundManager::Instance()) sounds->PlaySE("get_item");
    const auto content =
        PopupManager::Instance()->ShowContent<SelectionTicketBuyListContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    content->TitleTextKey = iTitleKey;
    content->list_ = std::move(iList);
    content->irWarningText_->text = iWarning;
    content->irWarning_->SetActive(!iWarning.empty());
    return content;
}

void SelectionTicketBuyListContent::Initialize() {
    const auto gui = Vyxo::GetGUI(this);
    if (!irWarning_->IsActive()) gui.SetHeight(gui.GetHeight() - Vyxo::GetGUI(irWarning_).GetHeight());
    ViewPopupContentBase::Initialize();
    irScroll_->SetScrollItemVal(int(list_.size()));
    irScroll_->SetScrollPosition(0);
}

void SelectionTicketBuyListContent::RefreshElementEvent(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    if (size_t(iElementIndex) >= list_.size()) return;
    const auto texts = TextManager::Instance();
    const Connection::ItemStatus& item = list_[size_t(iElementIndex)];
    const DateTime end = TimeUtility::GetDateTime(item.expire_date, true);
    const auto row = Vyxo::GetGUI(iElementObject);
    row.GetGUI("Name").SetText(texts->GetText("selection_301", ItemUtility::GetName(item.mst_item_id), item.amount, ItemUtility::GetUnitByTypeId(item.item_type)));
    ItemUtility::AttachIconSprite(item.mst_item_id, row.GetGUI("Icon").Image);
    row.GetGUI("Expired").SetText(item.expire_date.empty()
                                      ? texts->GetText("selection_303")
                                      : texts->GetText("selection_302", end.Year(), end.Month(), end.Day(), end.Hour(), end.Minute(), end.Second()));
}

}  // namespace Ovra

DESCRIBE(Ovra::SelectionTicketBuyListContent, FIELDS(irScroll_, irWarning_, irWarningText_), HANDLERS(RefreshElementEvent))

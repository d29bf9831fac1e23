#include "screens/gasha/GashaBonusContent.h"

#include "catalog/ItemUtility.h"
#include "catalog/LumethSoundManager.h"
#include "engine/toolkit/Text.h"
#include "frame/popups/PopupManager.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

Ref<GashaBonusContent> GashaBonusContent::ShowPopup(std::string_view iTitleKey, std::vector<Connection::PresentStatus> iList, std::string_view iWarning,
                                                    HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    if (const auto sounds = LumethSoundManager::Instance()) sounds->PlaySE("get_item");
    const auto content = PopupManager::Instance()->ShowContent<GashaBonusContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    content->TitleTextKey = iTitleKey;
    content->list_ = std::move(iList);
    content->irWarningText_->text = iWarning;
    content->irWarning_->SetActive(!iWarning.empty());
    return content;
}

void GashaBonusContent::Initialize() {
    const auto gui = Vyxo::GetGUI(this);
    if (!irWarning_->IsActive()) gui.SetHeight(gui.GetHeight() - Vyxo::GetGUI(irWarning_).GetHeight());
    ViewPopupContentBase::Initialize();
    irScroll_->SetScrollItemVal(int(list_.size()));
    irScroll_->SetScrollPosition(0);
}

void GashaBonusContent::RefreshElementEvent(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    if (size_t(iElementIndex) >= list_.size()) return;
    const auto& [amount, item] = std::pair(list_[size_t(iElementIndex)].amount, list_[size_t(iElementIndex)].item);
    const auto text = Vyxo::GetGUI(iElementObject.Get(), "Text"), icon = Vyxo::GetGUI(iElementObject.Get(), "Icon");
    if (item.mst_item_id == 0) {
        text.ClearText();
        icon.SetImageColor({1, 1, 1, 0});
        return;
    }
    text.SetText("{0}  <color=#FF0098>{1:#,0}{2}</color>", ItemUtility::GetName(item.mst_item_id), amount, ItemUtility::GetUnitByTypeId(item.item_type));
    ItemUtility::AttachIconSprite(item.mst_item_id, icon.Image);
}

}  // namespace Ovra

DESCRIBE(Ovra::GashaBonusContent, FIELDS(irScroll_, irWarning_, irWarningText_), HANDLERS(RefreshElementEvent))

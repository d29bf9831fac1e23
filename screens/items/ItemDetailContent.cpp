/*
 * Shows an item by its id, which ShowPopup stores in the new content and Initialize turns into
 * title, description and picture.
 */
#include "screens/items/ItemDetailContent.h"

#include "catalog/ItemUtility.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/popups/PopupManager.h"

namespace Ovra {

Ref<ItemDetailContent> ItemDetailContent::ShowPopup(int iItemId) {
    const auto content = PopupManager::Instance()->ShowContent<ItemDetailContent>(BlueprintPath);
    // Initialize reads this id, so it has to be set before that runs.
    if (content) content->ItemId = iItemId;
    return content;
}

void ItemDetailContent::Initialize() {
    TitleTextKey = ItemUtility::GetNameKey(ItemId);
    ItemText->text = ItemUtility::GetDesc(ItemId);
    ItemUtility::AttachIconSprite(ItemId, ItemImage->Get<Image>());
    // Called last, when the title key of this item is already set.
    ViewPopupContentBase::Initialize();
}

// Only Cancel closes the popup, and other answers are ignored.
void ItemDetailContent::OnClickButton(PopupAnswer answer) {
    if (answer == PopupAnswer::Cancel) Hidden(answer);
}

}  // namespace Ovra

DESCRIBE(Ovra::ItemDetailContent, FIELDS(ItemImage, ItemText))

/*
 * Opens the reward popup and, for each icon listed in the template, has ItemUtility attach the
 * picture of that item ID to the icon's image.
 */
#include "screens/events/EventARewardContent.h"

#include "catalog/ItemUtility.h"
#include "engine/toolkit/Image.h"
#include "frame/popups/PopupManager.h"

namespace Ovra {

void EventARewardContent::ShowPopup() { PopupManager::Instance()->ShowCommonPopup(BlueprintPath); }

void EventARewardContent::Initialize() {
    ViewPopupContentBase::Initialize();
    for (const ItemIcon& icon : icons) ItemUtility::AttachIconSprite(icon.mst_item_id, icon.image);
}

}  // namespace Ovra

DESCRIBE(Ovra::EventARewardContent::ItemIcon, FIELDS(image, mst_item_id))
DESCRIBE(Ovra::EventARewardContent, FIELDS(icons))

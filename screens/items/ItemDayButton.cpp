/*
 * Marks a button with the picture and name of today's idol type, and opens the explaining popup on
 * a click. The type is read once, in OnStart, so the mark stays as it is while the object lives.
 */
#include "screens/items/ItemDayButton.h"

#include "assets/SpritePack.h"
#include "catalog/ItemUtility.h"
#include "engine/toolkit/Image.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "ui/controls/OvraButton.h"
#include "ui/core/Extensions.h"

namespace Ovra {

void ItemDayContent::ShowPopup() { PopupManager::Instance()->ShowCommonPopup("Common/ItemDayContent"); }

namespace Lumeth {

void ItemDayButton::OnStart() {
    const Connection::IdolType today = ItemUtility::GetItemDay();
    const auto picture = SpritePack::Load("ItemDayIconSpritePack")->Get(int(today));
    // All states of the button get the same picture, or it would change under a press. A state
    // without images is left alone.
    for (auto* looks : {&button->ImageSet.Base, &button->ImageSet.MouseEnter, &button->ImageSet.Press, &button->ImageSet.Invalid})
        if (!looks->empty()) looks->front().Sprite = picture;
    button->Refresh();
    // Indexed by the value of the idol type, so the order has to follow that enum. A value of 2
    // takes common_type_01.
    static constexpr const char* names[] = {"", "common_type_00", "common_type_01", "common_type_02", "common_type_05"};
    if (size_t(today) < std::size(names)) Vyxo::GetGUI(this, "Group").SetText(TextOf(names[size_t(today)]));
}

void ItemDayButton::OnClick() {
    SystemSounds::Play(SEType::Decide);
    ItemDayContent::ShowPopup();
}

}  // namespace Lumeth
}  // namespace Ovra

DESCRIBE(Ovra::ItemDayContent)
DESCRIBE(Ovra::Lumeth::ItemDayButton, FIELDS(button), HANDLERS(OnClick))

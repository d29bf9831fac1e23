/*
 * Connects card and costume data with the icon components on scene objects. The four SetIcon
 * functions for cards and costumes share one template, which finds the icon, prepares it and then
 * calls a lambda that converts the status and shows it. SetDefaultCard takes the same path with a
 * status that it makes up itself.
 */
#include "screens/cards/CardIcons.h"

#include "catalog/IdolUtility.h"
#include "engine/core/Format.h"
#include "engine/core/SceneObject.h"
#include "engine/data/Resources.h"
#include "screens/cards/CardIconL.h"
#include "screens/cards/CardIconM.h"
#include "screens/cards/CostumeIconL.h"
#include "screens/cards/CostumeIconM.h"

namespace Ovra {

using Connection::CardStatus;
using Connection::CostumeStatus;

// The icon is initialized before show runs, since the object's OnStart may not have run yet. A
// null object and an object without this icon are both ignored.
template <class Icon, class Show>
static void SetIcon(SceneObject* object, bool isValidLongPress, Show show) {
    Icon* icon = object ? object->Get<Icon>() : nullptr;
    if (!icon) return;
    icon->Initialize();
    icon->ValidLongPress = isValidLongPress;
    show(*icon);
}

namespace CardUtility {

// The false means that the CardParam keeps no copy of the status, so a later FindStatus searches
// the player's cards by resource id.
void SetIconM(SceneObject* iCardIconObject, const CardStatus& iCardStatus, bool iIsValidLongPress) {
    SetIcon<CardIconM>(iCardIconObject, iIsValidLongPress, [&](auto& icon) { icon.SetCardParam(CardParam(iCardStatus, false)); });
}
void SetIconL(SceneObject* iCardIconObject, const CardStatus& iCardStatus, bool iIsValidLongPress) {
    SetIcon<CardIconL>(iCardIconObject, iIsValidLongPress, [&](auto& icon) { icon.SetCardParam(CardParam(iCardStatus, false)); });
}

void SetDefaultCard(SceneObject* iCardIconObject, int iMstId) {
    CardStatus card;
    // The number is padded to three digits, so an idol with the resource id X gets the card id
    // X0011.
    card.resource_id = Format("{0}{1:D3}{2}", IdolUtility::GetResourceId(iMstId), 1, 1);
    card.mst_idol_id = iMstId;
    card.rarity = Connection::Rarity::N;
    card.idol_type = Connection::IdolType::Princess;
    SetIconM(iCardIconObject, card, false);
}

SceneObject* CreateIconObject() { return Clone(Resources::Get<SceneObject>("UI/CardIcon").Get()); }

}  // namespace CardUtility

namespace CostumeUtility {

void SetIconM(SceneObject* iCardIconObject, const CostumeStatus& iCostumeStatus, bool iIsValidLongPress) {
    SetIcon<CostumeIconM>(iCardIconObject, iIsValidLongPress, [&](auto& icon) { icon.SetCostumeParam(CostumeParam(iCostumeStatus)); });
}
void SetIconL(SceneObject* iCardIconObject, const CostumeStatus& iCostumeStatus, bool iIsValidLongPress) {
    SetIcon<CostumeIconL>(iCardIconObject, iIsValidLongPress, [&](auto& icon) { icon.SetCostumeParam(CostumeParam(iCostumeStatus)); });
}

}  // namespace CostumeUtility
}  // namespace Ovra

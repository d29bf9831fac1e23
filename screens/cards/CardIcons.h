// Functions that show a card or costume on an icon.
#pragma once
#include "wire/Common.h"

class SceneObject;

namespace Ovra::CardUtility {

// SetIconM shows the card on the object's CardIconM, SetIconL on its CardIconL. If the object has no such icon, they do nothing.
void SetIconM(SceneObject* iCardIconObject, const Connection::CardStatus& iCardStatus, bool iIsValidLongPress);
void SetIconL(SceneObject* iCardIconObject, const Connection::CardStatus& iCardStatus, bool iIsValidLongPress);
void SetDefaultCard(SceneObject* iCardIconObject, int iMstId);  // shows the idol's first card on the object's CardIconM
SceneObject* CreateIconObject();                                // creates a medium icon

}  // namespace Ovra::CardUtility

namespace Ovra::CostumeUtility {

// SetIconM shows the costume on the object's CostumeIconM, SetIconL on its CostumeIconL. If the object has no such icon, they do nothing.
void SetIconM(SceneObject* iCardIconObject, const Connection::CostumeStatus& iCostumeStatus, bool iIsValidLongPress);
void SetIconL(SceneObject* iCardIconObject, const Connection::CostumeStatus& iCostumeStatus, bool iIsValidLongPress);

}  // namespace Ovra::CostumeUtility

// Puts cards and costumes on the icons of a screen.
#pragma once
#include "wire/Common.h"

class SceneObject;

namespace Ovra::CardUtility {

// On the object's CardIconM or CardIconL; without one nothing happens.
void SetIconM(SceneObject* iCardIconObject, const Connection::CardStatus& iCardStatus, bool iIsValidLongPress);
void SetIconL(SceneObject* iCardIconObject, const Connection::CardStatus& iCardStatus, bool iIsValidLongPress);
void SetDefaultCard(SceneObject* iCardIconObject, int iMstId);  // shows an idol's first card
SceneObject* CreateIconObject();                                // a medium icon

}  // namespace Ovra::CardUtility

namespace Ovra::CostumeUtility {

// On the object's CostumeIconM or CostumeIconL; without one nothing happens.
void SetIconM(SceneObject* iCardIconObject, const Connection::CostumeStatus& iCostumeStatus, bool iIsValidLongPress);
void SetIconL(SceneObject* iCardIconObject, const Connection::CostumeStatus& iCostumeStatus, bool iIsValidLongPress);

}  // namespace Ovra::CostumeUtility

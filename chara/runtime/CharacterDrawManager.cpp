/*
 * Forwards each camera's call before drawing to the character manager, and does nothing while none
 * exists.
 */
#include "chara/runtime/CharacterDrawManager.h"

#include "chara/runtime/CharacterManager.h"

namespace Ovra {

void CharacterDrawManager::BeforeCamera(Camera& camera) {
    if (const auto manager = CharacterManager::Instance()) manager->DrawManagerUpdate(camera);
}

}  // namespace Ovra

DESCRIBE(Ovra::CharacterDrawManager)

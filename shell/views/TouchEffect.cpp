/*
 * Plays the touch effect at the position of the first touch.
 */
#include "shell/views/TouchEffect.h"

#include "shell/views/Effect2dGenerator.h"
#include "shell/views/InputManager.h"

namespace Ovra::Lumeth {

void TouchEffect::OnStep() {
    // The count is checked because touches()[0] needs an entry.
    if (InputManager::GetMouseButtonDown(0) && InputManager::touchCount() > 0)
        Effect2dGenerator::Instance()->Play(irEffectBlueprint_, InputManager::touches()[0].position);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::TouchEffect, FIELDS(irEffectBlueprint_))

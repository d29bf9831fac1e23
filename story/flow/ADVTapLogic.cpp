#include "story/flow/ADVTapLogic.h"

#include "engine/core/SceneObject.h"
#include "engine/toolkit/Pointer.h"
#include "engine/toolkit/PointerEvents.h"
#include "shell/views/InputManager.h"
#include "story/flow/ADVMenuManager.h"

namespace Ovra::ADVTapLogic {

bool IsTapped() {
    if (!InputManager::GetMouseButtonDown(0)) return false;
    std::vector<SceneObject*> hits;
    Pointer::Find(InputManager::mousePosition(), hits);
    for (SceneObject* hit : hits)
        if (hit->GetAbove<IPointerClick>() || hit->IsBelow(ADVMenuManager::Instance()->menu)) return false;
    return true;
}

}  // namespace Ovra::ADVTapLogic

/*
 * Tells a tap on the story itself from one on a control, by checking what lies under the pointer
 * in the frame in which the button goes down.
 */
#include "story/flow/ADVTapLogic.h"

#include <algorithm>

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
    // If nothing at all lies under the pointer, none_of is true and the tap counts for the story.
    return std::ranges::none_of(hits, [](SceneObject* hit) {  // objects of developers' tools have names that begin with "SR_"
        return hit->GetAbove<IPointerClick>() || hit->IsBelow(ADVMenuManager::Instance()->menu) || hit->Name().starts_with("SR_");
    });
}

}  // namespace Ovra::ADVTapLogic

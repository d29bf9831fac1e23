/*
 * Opens a popup from a built-in blueprint and gives the caller the AdvTouchPopup on its object, or
 * null if no popup was opened.
 */
#include "story/flow/AdvTouchPopup.h"

#include "engine/data/Resources.h"

namespace Ovra {

Ref<AdvTouchPopup> AdvTouchPopup::ShowPopup(HiddenCallback onHidden, DestroyCallback onDestroyed) {
    const auto blueprint = Resources::Get<SceneObject>("Popup/Adv/AdvTouchPopup");
    const auto popup = PopupManager::Instance()->ShowPopup(blueprint, std::move(onHidden), std::move(onDestroyed));
    return popup ? popup->Host()->Get<AdvTouchPopup>() : nullptr;
}

}  // namespace Ovra

DESCRIBE(Ovra::AdvTouchPopup, HANDLERS(OnClick))

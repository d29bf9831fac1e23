/*
 * Opens the question about measuring the delay through the shared PopupManager and hands it both
 * callbacks, which receive the popup's outcome.
 */
#include "live/hud/TimingAdjustContent.h"

#include "frame/popups/PopupManager.h"

namespace Ovra {

Ref<TimingAdjustContent> TimingAdjustContent::ShowPopup(HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    return PopupManager::Instance()->ShowContent<TimingAdjustContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
}

}  // namespace Ovra

DESCRIBE(Ovra::TimingAdjustContent)

/*
 * Toggles the panel through the shared flag CyaGen::isOnTrial, pausing the live on opening and
 * restoring the earlier pause and touch state on closing.
 */
#include "debug/CLightDebug.h"

#include "debug/PauseBtn.h"
#include "debug/TouchCtrl.h"
#include "engine/core/SceneObject.h"
#include "live/stage/BGBake.h"

DESCRIBE(Ovra::Live::CLightDebug, HANDLERS(on_click))

namespace Ovra::Live {

void CLightDebug::on_click() {
    if (!std::exchange(ready_, true) && BGBake::bgbake) BGBake::bgbake->TestInit();
    // Saved only on opening; on closing, these would already hold the panel's own values.
    if (!CyaGen::isOnTrial) {
        wasPausing_ = PauseBtn::pausing;
        couldTouch_ = TouchCtrl::touchEnable;
    }
    set_actives(!CyaGen::isOnTrial);
    // Read after set_actives has flipped the flag, so it is the new state.
    const bool active = CyaGen::isOnTrial;
    if (PauseBtn::pauseBtn) PauseBtn::pauseBtn->onPause(active || (wasPausing_ && PauseBtn::pausing), !active);
    TouchCtrl::touchEnable = active || couldTouch_;
}

void CLightDebug::set_actives(bool active) {
    CyaGen::isOnTrial = active;
    Host()->SetActive(active);
    if (SceneObject* toggles = !active && CyaGen::cyagen ? CyaGen::cyagen->AnimToggles.Get() : nullptr) toggles->SetActive(false);
}

}  // namespace Ovra::Live

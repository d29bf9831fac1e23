/*
 * Opens and closes the debug panel: opening pauses and enables touch, closing goes back to the
 * states saved on opening.
 */
#include "live/stage/CLightDebug.h"

#include "debug/PauseBtn.h"
#include "debug/TouchCtrl.h"
#include "engine/core/SceneObject.h"
#include "live/stage/BGBake.h"
#include "live/stage/CyaGen.h"

DESCRIBE(Ovra::Live::CLightDebug, HANDLERS(on_click))

namespace Ovra::Live {

void CLightDebug::on_click() {
    if (!std::exchange(ready, true) && BGBake::bgbake) BGBake::bgbake->TestInit();
    if (!active) {
        wasPausing = PauseBtn::pausing;
        couldTouch = TouchCtrl::touchEnable;
    }
    set_actives(!active);
    // set_actives has already changed `active`. On closing, the pause stays only if it was on
    // before opening and is still on.
    if (PauseBtn::pauseBtn) PauseBtn::pauseBtn->onPause(active || (wasPausing && PauseBtn::pausing), !active);
    TouchCtrl::touchEnable = active || couldTouch;
}

void CLightDebug::set_actives(bool active_) {
    active = active_;
    Host()->SetActive(active);
    if (SceneObject* toggles = !active && CyaGen::cyagen ? CyaGen::cyagen->AnimToggles.Get() : nullptr) toggles->SetActive(false);
}

}  // namespace Ovra::Live

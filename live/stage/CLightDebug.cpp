#include "live/stage/CLightDebug.h"

#include "engine/core/SceneObject.h"
#include "live/core/MainLoop.h"
#include "live/core/SequencePlayer.h"
#include "live/stage/BGBake.h"
#include "live/stage/CyaGen.h"

DESCRIBE(Ovra::Live::CLightDebug, HANDLERS(on_click))

namespace Ovra::Live {

void CLightDebug::on_click() {
    if (!std::exchange(ready, true) && BGBake::bgbake) BGBake::bgbake->TestInit();
    set_actives(!active);
    if (SequencePlayer* player = MainLoop::player) active ? player->Pause() : player->Resume();
}

void CLightDebug::set_actives(bool active_) {
    active = active_;
    Host()->SetActive(active);
    if (SceneObject* toggles = !active && CyaGen::cyagen ? CyaGen::cyagen->AnimToggles.Get() : nullptr) toggles->SetActive(false);
}

}  // namespace Ovra::Live

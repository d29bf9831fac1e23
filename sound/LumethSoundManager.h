// The sounds of the screens: clicks, gauges, things gained.
#pragma once
#include "ui/core/SceneBehaviourSingleton.h"
#include "ui/core/SystemSounds.h"

namespace Ovra {

class LumethSoundManager : public Vyxo::SceneBehaviourSingleton<LumethSoundManager>, public SystemSounds {
    COMPONENT(LumethSoundManager, SceneBehaviour)
public:
    void PlaySE(SEType iSEType, bool iOneShotFlg) override;
    void Reset() {}  // at each change of screen: voices that the last one has loaded

    void OnWake() override { SystemSounds::current = this; }
};

}  // namespace Ovra

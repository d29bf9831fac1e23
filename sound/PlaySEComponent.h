// Lets buttons in templates play the usual sounds of buttons (SEType).
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "ui/core/SystemSounds.h"

namespace Ovra::Lumeth {

class PlaySEComponent : public SceneBehaviour {
    COMPONENT(PlaySEComponent, SceneBehaviour)
public:
    void PlaySE_Decide() { PlaySE(SEType::Decide); }
    void PlaySE_Cancel() { PlaySE(SEType::Cancel); }
    void PlaySE(SEType iSEType) { SystemSounds::Play(iSEType); }
};

}  // namespace Ovra::Lumeth

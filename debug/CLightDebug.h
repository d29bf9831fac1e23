// The developers' panel for glow sticks. While it is open, the live is paused, and the song's events don't move the sticks.
#pragma once
#include "live/stage/CyaGen.h"

namespace Ovra::Live {

class CLightDebug : public SceneBehaviour {
    COMPONENT(CLightDebug, SceneBehaviour)
public:
    void on_click();  // opens or closes the panel
    void OnDestroyed() override { CyaGen::isOnTrial = false; }

private:
    void set_actives(bool active);

    bool ready_ = false;
    bool wasPausing_ = false, couldTouch_ = false;  // PauseBtn::pausing and TouchCtrl::touchEnable before the panel was opened
};

}  // namespace Ovra::Live

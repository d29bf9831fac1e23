// The developers' panel for glow sticks. While it is open the song's direction doesn't move them, and the live stands still.
#pragma once
#include "live/stage/CyaGen.h"

namespace Ovra::Live {

class CLightDebug : public SceneBehaviour {
    COMPONENT(CLightDebug, SceneBehaviour)
public:
    void on_click();  // opens and closes it
    void OnDestroyed() override { CyaGen::isOnTrial = false; }

private:
    void set_actives(bool active);

    bool ready_ = false;
    bool wasPausing_ = false, couldTouch_ = false;  // before it was opened
};

}  // namespace Ovra::Live

// A message at the end of a live's result that it has completed a mission, if the layout has one.
#pragma once
#include "engine/core/SceneBehaviour.h"

namespace Ovra::Lumeth::LiveResult {

class MissionCheck : public SceneBehaviour {
    COMPONENT(MissionCheck, SceneBehaviour)
public:
    bool isClearMission_ = false;

    Routine Initialize() { co_await NextFrame(); }
    Routine Play();  // until the player has read it
};

}  // namespace Ovra::Lumeth::LiveResult

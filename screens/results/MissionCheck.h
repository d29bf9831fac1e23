// If isClearMission_ is set, tells the player at the end of a live's result that a mission is complete.
#pragma once
#include "engine/core/SceneBehaviour.h"

namespace Ovra::Lumeth::LiveResult {

class MissionCheck : public SceneBehaviour {
    COMPONENT(MissionCheck, SceneBehaviour)
public:
    bool isClearMission_ = false;

    Routine Initialize() { co_await NextFrame(); }
    Routine Play();  // ends when the player has closed the message
};

}  // namespace Ovra::Lumeth::LiveResult

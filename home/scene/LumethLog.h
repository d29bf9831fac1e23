// Counts the player's touches on idols of the home. Nothing is counted yet.
#pragma once
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra::Lumeth::Home {

class LumethLog : public Vyxo::SceneBehaviourSingleton<LumethLog> {
    COMPONENT(LumethLog, SceneBehaviour)
public:
    Routine SendToServer() { co_return; }
};

}  // namespace Ovra::Lumeth::Home

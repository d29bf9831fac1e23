// Shows the displays of a live over a row of targets: ./play --FirstScene=Trials/Hud/Hud
#pragma once
#include "live/hud/GameHud.h"

namespace Ovra::Live {

class HudTrial : public SceneBehaviour {
    COMPONENT(HudTrial, SceneBehaviour)
public:
    void OnStart() override;
    void OnStep() override;

private:
    void Hit(int number);

    GameHud hud_;
    int step_ = 0, combo_ = 0, score_ = 0;
    float life_ = 100, time_ = 0;
};

}  // namespace Ovra::Live

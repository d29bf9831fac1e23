// A stage without a song: its lamps change every few seconds, and the camera goes from place to place.
//   ./play --FirstScene=Trials/Stages/Stages --Stage=stage002 --Light=2 --Place=3
// Lights and places are numbered from 0. Without these options, all are shown in turn.
#pragma once
#include "engine/core/SceneObject.h"

class Camera;

namespace Ovra::Live {

class StageTrial : public SceneBehaviour {
    COMPONENT(StageTrial, SceneBehaviour)
public:
    Ref<Camera> eye;

    void OnStart() override { StartRoutine(Play()); }
    void OnStep() override;

private:
    Routine Play();
    void Light(size_t light);

    int light_ = -1, motion_ = 0;
    float time_ = 0;
    bool isReady_ = false;
};

}  // namespace Ovra::Live

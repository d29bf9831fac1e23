// A wall of mirror behind a room shows the idols who stand before it. Their picture is small and soft, and most frames keep the last one.
#pragma once
#include "engine/core/SceneObject.h"
#include "engine/draw/Target.h"

class Camera;

namespace Ovra {

class Mirror : public SceneBehaviour {
    COMPONENT(Mirror, SceneBehaviour)
public:
    float wall = 0;  // its z; it faces -z

    void OnStart() override;
    void OnStep() override;

private:
    Ref<Camera> room_, behind_;  // behind_: sees the idols from behind the mirror
    Asset<Target> picture_;
    int frame_ = 0;
};

}  // namespace Ovra

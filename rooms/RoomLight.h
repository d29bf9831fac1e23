// The light of a room as idols in it receive it. Rooms bring their own, baked; idols walk from one into the next.
#pragma once
#include "engine/core/SceneObject.h"
#include "engine/core/Vector.h"

class Camera;

namespace Ovra {

class RoomLight : public SceneBehaviour {
    COMPONENT(RoomLight, SceneBehaviour)
public:
    Color idols{0.5f, 0.5f, 0.5f};  // grey changes nothing

    void OnStart() override;
    void OnStep() override;
    void OnDestroyed() override;

private:
    Ref<Camera> camera_;
    bool shines_ = false;  // of several rooms the one that is looked at does
};

}  // namespace Ovra

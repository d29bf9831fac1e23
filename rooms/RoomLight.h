// Tints idols with the light of their room. A room's own light is baked into it, but idols walk from one room to another.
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
    bool shines_ = false;  // of several rooms, only the one that is shown
};

}  // namespace Ovra

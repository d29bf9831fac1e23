// Tints all idols with the light of the room that is shown. The light on the room itself is baked into its meshes and textures.
#pragma once
#include "engine/core/SceneObject.h"
#include "engine/core/Vector.h"

class Camera;

namespace Ovra {

class RoomLight : public SceneBehaviour {
    COMPONENT(RoomLight, SceneBehaviour)
public:
    Color idols{0.5f, 0.5f, 0.5f};  // the colour of the light; the default, a middle grey, changes nothing

    void OnStart() override;
    void OnStep() override;
    void OnDestroyed() override;

private:
    Ref<Camera> camera_;
    bool shines_ = false;  // true only for the room that is shown
};

}  // namespace Ovra

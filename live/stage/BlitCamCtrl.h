// Shows the texture screenRT instead of its camera's picture. If screenRT isn't set, it shows neither.
#pragma once
#include "engine/core/SceneObject.h"
#include "engine/draw/Camera.h"

namespace Ovra::Live {

class BlitCamCtrl : public SceneBehaviour, public CameraHooks {
    COMPONENT(BlitCamCtrl, SceneBehaviour)
public:
    static inline Ref<Texture> screenRT;
    static inline Ref<Camera> cam;

    void OnWake() override { cam = Host()->Get<Camera>(); }
    bool TakesPicture() const override { return true; }
    void OnPicture(Camera& camera, Target& source, Target* destination) override;
    void OnDestroyed() override;
};

}  // namespace Ovra::Live

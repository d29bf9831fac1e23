// Shows the picture that the cameras with effects have drawn, as it came from them, in their place.
#pragma once
#include "engine/draw/Camera.h"

namespace Ovra::Live {

class ResolveOnly : public SceneBehaviour, public CameraHooks {
    COMPONENT(ResolveOnly, SceneBehaviour)
public:
    void OnEnabled() override;
    void OnDisabled() override;  // also before it ends
    void AfterCamera(Camera& camera) override;
};

}  // namespace Ovra::Live

// Shows the cameras' picture without the effects of DofLx.
#pragma once
#include "engine/draw/Camera.h"

namespace Ovra::Live {

class ResolveOnly : public SceneBehaviour, public CameraHooks {
    COMPONENT(ResolveOnly, SceneBehaviour)
public:
    void OnEnabled() override;
    void OnDisabled() override;
    void AfterCamera(Camera& camera) override;
};

}  // namespace Ovra::Live

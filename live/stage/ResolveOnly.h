// Shows the unprocessed picture of the cameras with effects in place of theirs.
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

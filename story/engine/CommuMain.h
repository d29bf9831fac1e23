// The story scene's beginning: calls in the handler for the way by which the player came.
#pragma once
#include "engine/core/SceneObject.h"

namespace Ovra {

class CommuMain : public SceneBehaviour {
    COMPONENT(CommuMain, SceneBehaviour)
public:
    void OnWake() override;
};

}  // namespace Ovra

// Starts the story scene: creates the handler for the CommuType, that is, where the story was started.
#pragma once
#include "engine/core/SceneObject.h"

namespace Ovra {

class CommuMain : public SceneBehaviour {
    COMPONENT(CommuMain, SceneBehaviour)
public:
    void OnWake() override;
};

}  // namespace Ovra

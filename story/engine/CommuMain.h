// Starts the story scene: creates the handler for CommuSettings::commuType, which tells from where the story was started.
#pragma once
#include "engine/core/SceneObject.h"

namespace Ovra {

class CommuMain : public SceneBehaviour {
    COMPONENT(CommuMain, SceneBehaviour)
public:
    void OnWake() override;
};

}  // namespace Ovra

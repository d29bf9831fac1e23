// On each camera that shows characters: has the character manager prepare what is drawn.
#pragma once
#include "engine/draw/Camera.h"

namespace Ovra {

class CharacterDrawManager : public SceneBehaviour, public CameraHooks {
    COMPONENT(CharacterDrawManager, SceneBehaviour)
public:
    void BeforeCamera(Camera& camera) override;
};

}  // namespace Ovra

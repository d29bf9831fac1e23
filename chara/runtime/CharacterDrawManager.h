// A component for cameras that show characters: before the camera draws, it lets the character manager prepare its lists.
#pragma once
#include "engine/draw/Camera.h"

namespace Ovra {

class CharacterDrawManager : public SceneBehaviour, public CameraHooks {
    COMPONENT(CharacterDrawManager, SceneBehaviour)
public:
    void BeforeCamera(Camera& camera) override;
};

}  // namespace Ovra

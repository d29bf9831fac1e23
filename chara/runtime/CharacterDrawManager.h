// Added to each camera that shows characters: calls CharacterManager::DrawManagerUpdate before the camera draws.
#pragma once
#include "engine/draw/Camera.h"

namespace Ovra {

class CharacterDrawManager : public SceneBehaviour, public CameraHooks {
    COMPONENT(CharacterDrawManager, SceneBehaviour)
public:
    void BeforeCamera(Camera& camera) override;
};

}  // namespace Ovra

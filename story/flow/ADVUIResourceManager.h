// The pictures of the story's screen, from their bundle.
#pragma once
#include <vector>

#include "engine/draw/Sprite.h"
#include "story/engine/ADVSingletonSceneBehaviour.h"

class Bundle;

namespace Ovra {

class ADVUIResourceManager : public ADVSingletonSceneBehaviour<ADVUIResourceManager> {
    COMPONENT(ADVUIResourceManager, SceneBehaviour)
public:
    std::string Error;  // set when Download fails; Init resets it
    std::vector<Asset<Sprite>> List;

    void Init();
    Routine Download();
    void LoadLocal();  // the built-in pictures
    void ExtractAssetbundle(Bundle* bundle);
    Asset<Sprite> GetADVUISprite(std::string_view SpriteName) const;  // null for an unknown name
};

}  // namespace Ovra

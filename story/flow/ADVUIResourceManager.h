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
    std::string Error;  // empty: all is well
    std::vector<Asset<Sprite>> List;

    void Init();
    Routine Download();
    void LoadLocal();  // those that ship with the program
    void ExtractAssetbundle(Bundle* bundle);
    Asset<Sprite> GetADVUISprite(std::string_view SpriteName) const;  // none for an unknown one
};

}  // namespace Ovra

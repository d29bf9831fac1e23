// The character that runs across the loading screen.
#pragma once
#include "engine/core/OrderedMap.h"
#include "engine/core/SceneBehaviour.h"

class Image;
class Sprite;

namespace Ovra {

class LoadingCharacter : public SceneBehaviour {
    COMPONENT(LoadingCharacter, SceneBehaviour)
public:
    Ref<Image> IconImage;
    OrderedMap<std::string, Asset<Sprite>> LoadingSpriteList;

    void Initialize();
    void ChangeIcon(int iIconIndex);  // to a random one of those in the local data; ignores the index
};

}  // namespace Ovra

// The character that is shown while the player waits.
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
    void ChangeIcon(int iIconIndex);  // shows a random one of the sprites that the local data names; ignores the index
};

}  // namespace Ovra

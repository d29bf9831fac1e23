// Who runs across the loading screen.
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
    void ChangeIcon(int iIconIndex);  // to one of those that the local data lists, whatever the index
};

}  // namespace Ovra

// A holder for objects, texts and pictures of a screen's template.
#pragma once
#include "engine/core/SceneObject.h"

class Sprite;

namespace Ovra {

class VyxoText;

class ViewExtension : public SceneBehaviour {
    COMPONENT(ViewExtension, SceneBehaviour)
public:
    std::vector<Ref<SceneObject>> GOList;
    std::vector<Ref<VyxoText>> TextList;
    std::vector<Asset<Sprite>> ImageList;
};

}  // namespace Ovra

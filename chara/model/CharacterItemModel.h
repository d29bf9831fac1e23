// Makes an item in an idol's hand follow the colours of the scene.
#pragma once
#include <vector>

#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Material.h"

namespace Ovra::ModelLib {

class CharacterItemModel : public SceneBehaviour {
    COMPONENT(CharacterItemModel, SceneBehaviour)
public:
    std::vector<Asset<Material>> ia_materials;  // the original materials, in the order of the shapes and their parts

    void OnWake() override;
};

}  // namespace Ovra::ModelLib

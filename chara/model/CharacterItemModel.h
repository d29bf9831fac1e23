// Makes a prop in an idol's hand lit and coloured as she is.
#pragma once
#include <vector>

#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Material.h"

namespace Ovra::ModelLib {

class CharacterItemModel : public SceneBehaviour {
    COMPONENT(CharacterItemModel, SceneBehaviour)
public:
    std::vector<Asset<Material>> ia_materials;  // as loaded, in the order of the shapes and their parts

    void OnWake() override;
};

}  // namespace Ovra::ModelLib

// Keeps shaders loaded, so that its scene can look them up by name.
#pragma once
#include <vector>

#include "engine/core/SceneBehaviour.h"
#include "engine/draw/Shader.h"

namespace Ovra::Live {

class ShaderHolder : public SceneBehaviour {
    COMPONENT(ShaderHolder, SceneBehaviour)
public:
    std::vector<Asset<Shader>> shaders;
};

}  // namespace Ovra::Live

// Shaders that come with a scene because something in it will ask for them.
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

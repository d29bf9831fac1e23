// Replaces the shaders of materials from bundles by the program's own, and switches shader keywords.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Routine.h"
#include "engine/draw/Material.h"

class SceneObject;

namespace Ovra {

class CustomShaderUtility {
public:
    static Shader* Find(std::string_view shName);  // one of the program's own

    // For all materials below an object. The first works at once and returns their number; the second spreads over several frames
    // and also replaces shaders by a list of pairs: from, to.
    static int attachLocalShaders(SceneObject* topobj);
    static Routine attachLocalShadersAsync(Ref<SceneObject> topobj, std::vector<std::string> chgList = {});
    // Sets the shader of that name; a built-in shader of the same name comes first. True if it has changed.
    static bool attachLocalShader(Material& mat, std::string_view newName = {});

    static void ModifyKeywords(Material& mat);  // sets the keywords of a figure's material by its properties
    static void SetMaterialToggle(Material& mat, std::string_view prop, bool flag);
    static void SetMaterialToggle(Material& mat, NameId prop, NameId keyword, bool flag);
};

}  // namespace Ovra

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
    static Shader* Find(std::string_view shName);  // finds one of the program's own shaders

    // Replace shaders named "Custom/..." below an object by the program's own. The first function returns the number of such materials.
    // The second spreads the work over several frames. For "Custom/Bg_Eff_A..." and other shaders, chgList holds old and new names in turn.
    static int attachLocalShaders(SceneObject* topobj);
    static Routine attachLocalShadersAsync(Ref<SceneObject> topobj, std::vector<std::string> chgList = {});
    // Sets the program's own shader newName, or if that is empty, the one with the present shader's name. True if the shader has changed.
    static bool attachLocalShader(Material& mat, std::string_view newName = {});

    static void ModifyKeywords(Material& mat);  // sets the shader keywords of a figure's material according to the material's properties
    static void SetMaterialToggle(Material& mat, std::string_view prop, bool flag);
    static void SetMaterialToggle(Material& mat, NameId prop, NameId keyword, bool flag);
};

}  // namespace Ovra

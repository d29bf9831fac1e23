// Puts the program's own shaders on materials that come from bundles, and switches the toggles of shaders.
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

    // All materials below an object. The first does it at once and tells how many there were; the second takes its time,
    // and exchanges further shaders by a list of pairs: from, to.
    static int attachLocalShaders(SceneObject* topobj);
    static Routine attachLocalShadersAsync(Ref<SceneObject> topobj, std::vector<std::string> chgList = {});
    // The shader of that name, or the own one of the same name. True when it has changed.
    static bool attachLocalShader(Material& mat, std::string_view newName = {});

    static void ModifyKeywords(Material& mat);  // a figure's: as its toggles stand
    static void SetMaterialToggle(Material& mat, std::string_view prop, bool flag);
    static void SetMaterialToggle(Material& mat, NameId prop, NameId keyword, bool flag);
};

}  // namespace Ovra

// Converts a stored act script into a Script. Unknown or missing parts are left out.
#pragma once
#include <string_view>

#include "chara/acts/Script.h"

namespace Ovra::CharaLumethActScript::Internal {

struct Data;

struct Importer {
    static ScriptPtr Import(const Data& data);
    static ScriptPtr Import(std::string_view json);  // none when it is no JSON
};

}  // namespace Ovra::CharaLumethActScript::Internal

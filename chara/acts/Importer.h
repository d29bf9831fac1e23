// Converts a stored act script into a Script. Unknown commands and names cause no error.
#pragma once
#include <string_view>

#include "chara/acts/Script.h"

namespace Ovra::CharaLumethActScript::Internal {

struct Data;

struct Importer {
    static ScriptPtr Import(const Data& data);
    static ScriptPtr Import(std::string_view json);  // null if it can't be read
};

}  // namespace Ovra::CharaLumethActScript::Internal

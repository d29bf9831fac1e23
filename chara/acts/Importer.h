// Makes an act script of its stored form. Whatever it doesn't know or find it leaves out.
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

// Builds costumes from the pieces listed in content/figures/costumes.json. A piece is cut from the body's surface and enlarged a
// little, or it hangs around the body.
#pragma once
#include <string>

#include "engine/data/JsonValue.h"
#include "tools/figures/form/Model.h"

namespace tools::figures {

struct Idol;

// Builds the body with this asset name, such as "cb_ex002_a" or "cb_pr001_001mir". Pieces whose colour is "own" get the wearer's colour
// in the program.
Model MakeBodyModel(const JsonValue& costumes, const std::vector<Idol>& idols, const std::string& name);
// The names of all bodies that the texts define.
std::vector<std::string> BodyNames(const JsonValue& costumes, const std::vector<Idol>& idols);
// Writes which body and which head each idol has in each costume, and placeholders for heads that are shared.
void WriteRelease(const JsonValue& costumes, const std::vector<Idol>& idols, const std::string& folder);
// Whether an idol can get a costume. Both are records from the game server's texts.
bool IsFor(const JsonValue& costume, const JsonValue& idol);
// An idol's body in a costume. Each body is built only once, even if several idols share it.
const Model& BodyOf(const Idol& idol, const std::string& costume, const JsonValue& costumes, const std::vector<Idol>& idols);

}  // namespace tools::figures

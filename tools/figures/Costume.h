// Builds costumes from the pieces listed in content/figures/costumes.json: cut from the body's surface and enlarged a little, or
// hung around it.
#pragma once
#include <string>

#include "engine/data/JsonValue.h"
#include "tools/figures/Hair.h"
#include "tools/figures/Model.h"

namespace Figures {

struct Idol;

// A body by its asset's name, "cb_ex002_a" or "cb_pr001_001mir". Pieces that name "own" take the wearer's colour when the
// program dresses her.
Model MakeBodyModel(const JsonValue& costumes, const std::vector<Idol>& idols, const std::string& name);
// All bodies in the texts.
std::vector<std::string> BodyNames(const JsonValue& costumes, const std::vector<Idol>& idols);
// "chara_costume_release": which of them each idol wears, by costume, and with which head.
JsonPart ReleaseTable(const JsonValue& costumes, const std::vector<Idol>& idols);
// Whether an idol can get a costume. Both are records from the game server's texts.
bool IsFor(const JsonValue& costume, const JsonValue& idol);
// Her body in a costume. It is built once, as many idols share theirs.
const Model& BodyOf(const Idol& idol, const std::string& costume, const JsonValue& costumes, const std::vector<Idol>& idols);

}  // namespace Figures

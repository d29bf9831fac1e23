// Clothes out of pieces, as content/figures/costumes.json lists them: cut from the body's own surface and blown up a little,
// or hung around it.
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
// All that the texts tell.
std::vector<std::string> BodyNames(const JsonValue& costumes, const std::vector<Idol>& idols);
// "chara_costume_release": which of them each idol wears, by costume, and with which head.
JsonPart ReleaseTable(const JsonValue& costumes, const std::vector<Idol>& idols);
// Whether an idol can get a costume, each as the game server's texts tell of them.
bool IsFor(const JsonValue& costume, const JsonValue& idol);
// What she wears in one. It is made once, as many idols share theirs.
const Model& BodyOf(const Idol& idol, const std::string& costume, const JsonValue& costumes, const std::vector<Idol>& idols);

}  // namespace Figures

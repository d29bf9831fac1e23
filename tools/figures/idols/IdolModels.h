// Makes the models of idols, and the files that these share.
#pragma once
#include <map>

#include "tools/figures/form/Model.h"
#include "tools/figures/idols/Idol.h"

namespace tools::figures {

// Whether a costume, or its category, belongs to SR or SSR cards: heads then have a festive ornament.
inline bool IsFestive(std::string_view costume) { return costume.starts_with("sr") || costume.starts_with("ss"); }

// ---- Heads.cpp ----

// Her head for a costume, with a neutral face. Each head is built only once.
const Model& HeadOf(const Idol& idol, std::string_view costume);
// The offset of each vertex of her face for one of the FaceMoves.
const std::vector<Vector3>& FaceShift(const Idol& idol, std::string_view move);
const std::vector<Color>& BareFace(const Idol& idol);          // the colours of her face's vertices, without the fringe's shadow
void WriteHeads(const Idol& idol, const std::string& folder);  // with a blend shape for each of the FaceMoves

// ---- FaceTable.cpp: the faces of stories, lives and the home ----

using FaceWeights = std::map<std::string, float>;  // names of FaceMoves, and their weights in percent

FaceWeights Felt(const Temper& temper, const FaceWeights& face);  // how an idol of this temper shows it
// How she shows one of the FaceNames. isOpen: with open eyes and mouth
FaceWeights ShownBy(const Idol& idol, std::string_view face, bool isOpen);
// Writes the table from which the program reads how each idol shows them.
void WriteFaceTable(const std::vector<Idol>& idols, const std::string& folder);

// ---- Costume.cpp: bodies in the clothes that content/figures/costumes.json lists ----

JsonValue ReadCostumes(const std::string& file);        // raises an error if a costume, cut or outfit has an unknown setting
JsonValue ReadCostumeEntries(const std::string& file);  // the same for steps of the build that run again only when a body that they make has changed
// Builds the body with this asset name, such as "cb_ex002_a" or "cb_pr001_001mir". Pieces whose colour is "own" get the wearer's colour
// in the program.
Model MakeBodyModel(const JsonValue& costumes, const std::vector<Idol>& idols, const std::string& name, bool isForPictures = false);
std::string BodyEntry(const JsonValue& costumes, const std::vector<Idol>& idols, const std::string& name);  // all that the texts say of a body
// The names of all bodies that the texts define.
std::vector<std::string> BodyNames(const JsonValue& costumes, const std::vector<Idol>& idols);
// Writes which body and which head each idol has in each costume, and placeholders for heads that are shared.
void WriteRelease(const JsonValue& costumes, const std::vector<Idol>& idols, const std::string& folder);
// Whether an idol can get a costume. Both are records from the game server's texts.
bool IsFor(const JsonValue& costume, const JsonValue& idol);
// An idol's body in a costume. Each body is built only once, even if several idols share it.
const Model& BodyOf(const Idol& idol, const std::string& costume, const JsonValue& costumes, const std::vector<Idol>& idols);

// ---- SharedFiles.cpp: shadows on the floor, and pictures that many models use ----

void WriteSharedFiles(const std::string& folder);

}  // namespace tools::figures

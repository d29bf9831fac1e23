// Reads from content/figures/idols.json what idols look like, and builds their heads and facial expressions.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/data/JsonValue.h"
#include "tools/figures/body/Face.h"
#include "tools/figures/form/Model.h"
#include "tools/figures/hair/Hair.h"

namespace tools::figures {

// How strongly her face shows feelings; 1 is usual.
struct Temper {
    float mouth = 1, brows = 1, lids = 1;
    float lopsided = 0;      // 0: she smiles with the whole mouth .. 1: with one corner
};

// What an idol of this temper makes of a movement of the face. Weights are in percent.
struct Felt {
    float weight = 0;
    float smirk = 0;         // this part of a smile is shown on one side only
};
Felt FeltWith(const Temper& temper, std::string_view move, float weight);

struct Idol {
    std::string id;          // the idol code, such as "001mir"
    float scale = 1;         // factor for the size of the whole figure
    float size = 0.5f;       // how full her body is: 0 slight .. 1 full
    FaceCut face;
    IrisLook iris;
    HairStyle hair;
    Color skin, color;       // color: her personal colour
    std::string manner;      // cute, cool or passion: how she moves, and which cut of a shared costume she wears
    std::string habit;       // her private pose in stories, unless there is a pose "own_ID" for her
    Temper temper;
    std::string wear, gown;  // her outfits in costumes.json: everyday clothes (pr) and gown (ss)

    bool IsOnStage() const { return id[0] != '9'; }  // codes that begin with 9 belong to the theatre's staff
};

std::vector<Idol> ReadIdols(const std::string& file);  // raises an error that names the line
const Idol& FigureOf(const JsonValue& told, const std::vector<Idol>& idols);  // told: a record in content/server/idols.json

// Her head for a costume, with a neutral face. Heads for "sr" and "ss" costumes have a festive ornament. Each head is built only once.
const Model& HeadOf(const Idol& idol, std::string_view costume = "pr001");
// The offset of each vertex of her face for one of the FaceMoves.
const std::vector<Vector3>& FaceShift(const Idol& idol, std::string_view move);
const std::vector<Color>& BareFace(const Idol& idol);  // the colours of her face's vertices, without the fringe's shadow
void WriteHeads(const Idol& idol, const std::string& folder);  // with a blend shape for each of the FaceMoves

// One of the 28 expressions, numbered from 0: the weights of FaceMoves in percent. isOpen: with open eyes and mouth
std::map<std::string, float> Shown(size_t number, bool isOpen);
size_t CountFaces();
// The faces of all idols: how each shows the expressions.
JsonPart FaceTable(const std::vector<Idol>& idols);

}  // namespace tools::figures

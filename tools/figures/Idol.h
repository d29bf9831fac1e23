// Who the idols are to look at, as content/figures/idols.json tells.
#pragma once
#include <string>
#include <vector>

#include "engine/data/JsonValue.h"
#include "tools/figures/Face.h"
#include "tools/figures/Hair.h"
#include "tools/figures/Model.h"

namespace Figures {

// How far her face goes with what she feels, as shares of the usual.
struct Temper {
    float mouth = 1, brows = 1, lids = 1;
    float lopsided = 0;      // 0..1: smiles with one corner of the mouth
};

struct Idol {
    std::string id;          // the idol code
    float scale = 1;         // of the whole figure
    float size = 0.5f;       // 0 slight .. 1 full
    FaceCut face;
    IrisLook iris;
    HairStyle hair;
    Color skin, color;       // her own colour shows on shared costumes
    std::string manner;      // cute, cool or passion: how she moves
    std::string habit;       // a pose that nobody else takes as often
    Temper temper;
    std::string wear, gown;  // outfits for every day, and for her great night
    Color cloth[3];          // her everyday clothes; clear: after her own colour

    bool IsOnStage() const { return id[0] != '9'; }  // the theatre's own people never are
};

std::vector<Idol> ReadIdols(const std::string& file);  // raises an error that names the line
const Idol& FigureOf(const JsonValue& told, const std::vector<Idol>& idols);  // of whom the game server's texts tell

// The head that goes with a costume: great ones ("sr", "ss") bring something in the hair. It is made once, and its face keeps still.
const Model& HeadOf(const Idol& idol, std::string_view costume = "pr001");
// How her face's corners go with one of the FaceMoves.
const std::vector<Vector3>& FaceShift(const Idol& idol, std::string_view move);
void WriteHead(const Idol& idol, const std::string& costume, const std::string& folder);  // with all that her face can do

// The faces of all idols: how each shows the 28 expressions.
JsonPart FaceTable(const std::vector<Idol>& idols);

}  // namespace Figures

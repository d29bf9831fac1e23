// What the idols look like, from content/figures/idols.json.
#pragma once
#include <string>
#include <vector>

#include "engine/data/JsonValue.h"
#include "tools/figures/Face.h"
#include "tools/figures/Hair.h"
#include "tools/figures/Model.h"

namespace Figures {

// How strongly her face shows feelings, relative to the usual.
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
    Color skin, color;       // color: her personal colour, on shared costumes
    std::string manner;      // cute, cool or passion: how she moves
    std::string habit;       // a pose that she takes more often than others
    Temper temper;
    std::string wear, gown;  // everyday outfit, and the dress for her great night
    Color cloth[3];          // colours of her everyday clothes; transparent: chosen to suit her personal colour

    bool IsOnStage() const { return id[0] != '9'; }  // the theatre's staff never are
};

std::vector<Idol> ReadIdols(const std::string& file);  // raises an error that names the line
const Idol& FigureOf(const JsonValue& told, const std::vector<Idol>& idols);  // the idol of a record in the game server's texts

// Her head for a costume: great ones ("sr", "ss") add an ornament in the hair. It is built once, with a neutral face.
const Model& HeadOf(const Idol& idol, std::string_view costume = "pr001");
// How the vertices of her face move for one of the FaceMoves.
const std::vector<Vector3>& FaceShift(const Idol& idol, std::string_view move);
void WriteHead(const Idol& idol, const std::string& costume, const std::string& folder);  // with all blend shapes

// The faces of all idols: how each shows the 28 expressions.
JsonPart FaceTable(const std::vector<Idol>& idols);

}  // namespace Figures

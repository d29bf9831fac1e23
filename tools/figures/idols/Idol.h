// Reads from content/figures/idols.json what idols look like.
#pragma once
#include <string>
#include <vector>

#include "engine/data/JsonValue.h"
#include "sound/IdolCodes.h"
#include "tools/figures/body/Face.h"
#include "tools/figures/hair/Hair.h"

namespace tools::figures {

// How strongly her face shows feelings; 1 is usual.
struct Temper {
    float mouth = 1, brows = 1, lids = 1;
    float lopsided = 0;      // 0: she smiles with the whole mouth .. 1: with one corner
    bool restsOpen = false;  // her mouth is open when she feels nothing special
};

struct Idol {
    std::string id;     // the idol code, such as "001mir"
    float scale = 1;    // factor for the size of the whole figure
    float size = 0.5f;  // how full her body is: 0 slight .. 1 full
    FaceCut face;
    IrisLook iris;
    HairStyle hair;
    Color skin, color;   // color: her personal colour
    std::string manner;  // cute, cool or passion: how she moves, and which cut of a shared costume she wears
    Temper temper;
    std::string wear, gown;  // her outfits in costumes.json: everyday clothes (pr) and gown (ss)
    std::string entry;       // all that the texts say of her looks

    bool IsOnStage() const { return !Ovra::IsOfStaff(id); }
};

std::vector<Idol> ReadIdols(const std::string& file);  // raises an error that names the line
// The same for steps of the build that run again only when an idol whom they use looks different. Heads.cpp records whom they use.
std::vector<Idol> ReadIdolEntries(const std::string& file);
const Idol& FigureOf(const JsonValue& record, const std::vector<Idol>& idols);  // record: in content/server/idols.json

}  // namespace tools::figures

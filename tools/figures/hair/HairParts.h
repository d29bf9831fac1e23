// The parts of hair, each in a file of its own. For a new hat, tail or haircut, add a function there, and a line to the table in that file: then
// idols.json can name it. For a new fringe, the line is enough. content/figures/README.md lists all names.
#pragma once
#include "tools/figures/form/Ornaments.h"
#include "tools/figures/hair/Locks.h"

namespace tools::figures {

// ---- Hair.cpp: how light lies on it ----

struct Shine {
    std::string_view name;
    Gloss gloss;
    float up = 34, half = 9, arch = 6;  // in degrees: the height of the band of light, half its width, and how much lower it is at the sides
};
extern const std::vector<Shine> Shines;

// ---- Fringes.cpp: the hair around the face ----

// A lock of the fringe as seen from the front, in millimetres: x to her right, height above the chin.
struct Strand {
    float from;              // x at the hairline
    float x, height, width;  // x, height: of the tip
    float late = 1.8f;       // above 1, it falls straight and then turns aside; below 1, it is combed aside from the start
};
struct Fringe {
    std::string_view name;
    std::optional<float> parting;                       // its direction, in degrees to her right
    std::vector<Strand> strands;                        // later ones lie on top
    enum Ends { Pointed, Wild, Blunt } ends = Pointed;  // blunt: cut off straight
};
extern const std::vector<Fringe> Fringes;
void AddFringe(HairMaker& hair);
void AddSides(HairMaker& hair);  // the locks before the ears

// ---- BackHair.cpp: the hair of the back and the sides, which is loose or drawn to its ties ----

struct BackChains {  // three chains sway the back: one in the middle, and one on each side
    std::vector<int> left, middle, right;
};
struct HairCut {
    std::string_view name;
    bool isEven = false;      // all ends are at about one height
    bool isStraight = false;  // and cut off straight; side locks only reach the cheeks
    bool isWild = false;
    float slant = 0;  // 1: it is short at the nape, and long beside the face
    float wound = 0;  // the share of its length that is wound up
    // Adds what lies on the other locks.
    void (*addOver)(HairMaker& hair, const BackChains& chains) = nullptr;
};
extern const std::vector<HairCut> HairCuts;
void AddBack(HairMaker& hair);
bool IsLoose(const HairShape& shape);  // whether it hangs over the ears; some of it may be tied

// ---- Tails.cpp: tails, braids, buns and ringlets ----

struct TailKind {
    std::string_view name;
    int ties = 0;              // 2: one on each side; 0: it isn't tied, or holds only some hair
    float around = 0, up = 0;  // where it is tied: see DirectionAt()
    // bones: the name of its chain
    void (*add)(HairMaker& hair, Vector3 tie, const std::string& bones) = nullptr;
};
extern const std::vector<TailKind> TailKinds;
void AddTails(HairMaker& hair);
std::vector<Vector3> TiesOf(const HairShape& shape);  // as directions from the middle of the head
// Adds hair that is wound around a path, from the share `from` of its length on.
void AddRinglet(HairMaker& hair, const std::vector<Vector3>& path, float from, float radius, const std::vector<int>& chain, float swingFrom);
// Returns the path of hair that hangs over a shoulder to the front.
std::vector<Vector3> OverShoulder(const HairShape& shape, Vector3 tie, float length);

// ---- Headwear.cpp: what lies on the hair or before the eyes; Crowns.cpp: a crown for each of the rarest gowns ----

struct HeadwearKind {
    std::string_view name;
    // sign: 1 puts it on her right, -1 on her left
    void (*add)(HairMaker& hair, const Color& color, float sign) = nullptr;
    bool isOnTop = false;      // the rose of SR costumes and the crown of SSR costumes replace it
    bool pressesHair = false;  // the fringe lies flatter; else its locks may cover a hat's edge
};
extern const std::vector<HeadwearKind> HeadwearKinds;
void AddHeadwear(HairMaker& hair);
const Crown& CrownOf(std::string_view gown);
void AddCrown(HairMaker& hair);
constexpr float OverLooseHair = 0.0215f;  // above the surface of all hair: what lies there isn't hidden by the locks that hang over the ears
// Lets the ends of a bow lie on the hair. lift: above that surface, except over the ears
Hanging OnHair(const HairShape& shape, float length, float lift = OverLooseHair);

}  // namespace tools::figures

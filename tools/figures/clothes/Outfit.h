// The clothes that a figure wears so far. Pieces.cpp tells where each piece is made that content/figures/costumes.json can list.
#pragma once
#include <functional>
#include <map>
#include <optional>
#include <set>

#include "tools/figures/body/Body.h"
#include "tools/figures/clothes/SkirtShape.h"
#include "tools/figures/form/Folds.h"
#include "tools/figures/form/Model.h"
#include "tools/figures/form/Ornaments.h"
#include "tools/shared/Details.h"

namespace tools::figures {

// The kinds of cloth: the words that follow a colour in costumes.json, and the names of the materials.
enum class Cloth { Skin, Fabric, OwnColor, Gloss, Plaid, Spangles, Glow, Dots, Stripes, Knit, Blossoms };
constexpr struct ClothKind {
    Cloth cloth;
    std::string_view word, material;
    bool hasFolds = false;  // else it has a pattern
} Cloths[] = {{Cloth::Skin, "", "skin_body"},
              {Cloth::Fabric, "", "cloth", true},
              {Cloth::OwnColor, "", "own", true},
              {Cloth::Gloss, "gloss", "cloth_gloss", true},
              {Cloth::Plaid, "plaid", "cloth_plaid"},
              {Cloth::Spangles, "spangles", "cloth_span"},
              {Cloth::Glow, "glow", "cloth_glow"},
              {Cloth::Dots, "dots", "cloth_dots"},
              {Cloth::Stripes, "stripes", "cloth_stripes"},
              {Cloth::Knit, "knit", "cloth_knit"},
              {Cloth::Blossoms, "blossoms", "cloth_blossoms"}};
static_assert(std::ranges::all_of(Cloths, [](const ClothKind& kind) { return &Cloths[int(kind.cloth)] == &kind; }));

constexpr float PrintsPerMetre = 14;  // how often the patterns of cloth repeat
// The uv of a printed sleeve. The pattern repeats after 134 degrees, so that its halves meet on the side of the body.
inline Vector2 SleevePatternUv(float degrees, float down) { return {degrees / 134, down * PrintsPerMetre}; }

struct Dye {
    Color color;
    int material = int(Cloth::Fabric);  // its number in Cloths

    bool HasFolds() const { return Cloths[material].hasFolds; }
    Vector2 PatternUv(float across, float down) const { return HasFolds() ? Vector2() : Vector2(across, down); }
};

// A number for each point on the body, such as the distance from a neckline.
using Field = std::function<float(const Vertex&)>;
constexpr float FarOutside = -0.1f;  // what a distance from an edge is on other parts of the body

struct Trim {  // a band of another colour along the edge
    float width = 0;
    Dye dye;
    Field edge{};            // the distance from the edge that it follows; if empty, it follows all
    float raised = 0.0016f;  // how much higher it lies than the cloth
};

// Cloth that is cut from the body's surface and enlarged a little.
struct Covering {
    Field inside;  // the distance from its edge; below 0 where there is no cloth
    Field above;   // the distance from the skin; it is larger where earlier clothes are below
    Dye dye;
    Trim trim{};
    Panel panel = Panel::Plain;  // the folds that are painted on its trunk and legs
    bool hidesSkin = true;
    Field mitre{};  // the cloth is divided along the line where this is 0: into a corner, which makes it sharp, or between two trims
};

enum class Limb { Trunk, Arm, Leg };

class Outfit {
public:
    // How far below the edge of cloth the skin is kept. One sees more of it where the cloth is loose; close to the skin, it would come through.
    static float SkinKept(float above) { return std::max(0.002f, 0.6f * above); }  // above: the distance of the cloth from the skin

    // palette: colours by the names that pieces use.
    Outfit(const std::map<std::string, Color>& palette, Skeleton& skeleton) : skeleton(skeleton), palette_(palette) {}

    Dye DyeOf(const JsonValue& name, const char* usual = "main") const;  // usual: a word of the palette
    Dye DyeOf(const JsonValue& name, const Dye& usual) const { return name ? DyeOf(name) : usual; }
    Trim TrimOf(const Details& piece, float usual) const;  // usual: its width

    // Adds cloth above all that is there, and removes what it hides.
    void Cover(const Covering& covering);
    void AddSocks(const Covering& covering);  // above earlier socks, but below all other clothes, also earlier ones
    // Adds what isn't cut from the body's surface. Lay removes what such a piece hides, and makes later ones lie above it.
    void Add(Solid solid);
    void Lay(const Field& inside, const Field& above, const Field& hiddenSkin);
    void LaySkirt(const SkirtShape& shape);
    // Presses the clothes around the trunk toward the body, between two heights. So they don't come through a belt there when she bends.
    void Press(float low, float high);
    // What is added from now on lies over all earlier clothes around the trunk. In pictures, it hides them also where they bend and come through.
    void BeginLayer() { ++layer_; }

    // The outermost point of a limb and its clothes, with the surface's normal. angle: degrees from the front; where: the height; on an arm, the
    // share of its length
    std::optional<Vertex> Find(Limb limb, int side, float angle, float where) const;
    std::optional<Vertex> FindEnd(Limb limb, Vector3 from, Vector3 direction) const;  // the last point where a ray leaves them
    std::function<float(float angle, float height)> RadiusWithoutSkirts() const;      // that of the trunk and its clothes; angle: in radians

    float ThicknessAt(const Vertex& skin) const { return Thickness(layers_, skin); }  // of the clothes at a vertex of the body

    // The piece that lies outermost on the trunk, counted from 0, and without what is sewn on; -1 on skin. angle: radians from the front
    int PieceAt(float angle, float height) const;

    Solid Finish() const;  // all clothes, and the skin that can be seen

    Skeleton& skeleton;
    int pieces = 0;              // how many were added
    bool isForPictures = false;  // skirts and the ribbons on them have more corners, so that they bend softly
    SkirtLayers skirts;
    std::vector<SwayChain> ribbons, drops;
    std::optional<Bump> bow;    // the bow at her back, on which long hair lies
    std::optional<float> puff;  // how far its sleeves puff out, if some are sewn on or begin lower

private:
    struct Layer {
        Field inside, above;  // as those of a Covering
        int piece;            // its number
        bool isSkirt = false;
    };
    static float Thickness(const std::vector<Layer>& layers, const Vertex& v);  // from the skin to the outermost piece
    void RemoveBelow(const Field& inside, const Field& above);                  // removes what a new piece hides of earlier ones
    void HideSkinBelow(const Covering& covering);

    // A polygon in a form that is quick to search.
    struct IndexedPolygon {
        Vector3 first;              // its first corner
        float size;                 // the distance from there to the farthest corner
        int number;                 // in its Solid
        std::array<bool, 3> isFor;  // whether a search on each Limb looks at it

        bool IsNear(Vector3 from, Vector3 direction) const;  // whether this ray may hit it
    };
    using PolygonIndex = std::vector<IndexedPolygon>;
    static void AddNew(PolygonIndex& index, const Solid& solid);                // adds the polygons that the solid got since the last call
    static std::span<const IndexedPolygon> BodyBetween(float low, float high);  // those of the body near these heights

    std::map<std::string, Color> palette_;
    Solid socks_, clothes_;  // socks lie below all other clothes
    int layer_ = 0;          // that of the clothes that are added
    mutable PolygonIndex sockIndex_, clothesIndex_;
    std::vector<Field> hidden_;
    std::vector<Layer> layers_;
};

void AddPiece(Outfit& outfit, const JsonValue& piece);  // raises an error for an unknown piece or setting

Vertex Found(const std::optional<Vertex>& point);  // raises an error if there is none
const Solid& FineBody();                           // the body with all its details, to find points on it
const Vertex& SkinNear(Vector3 at);                // its nearest vertex; `at` must be within 8 cm

// ---- Contrast.cpp ----

bool LookAlike(const Color& cloth, const Color& other);  // whether one can be taken for the other, also in warm light
std::set<int> PiecesInFront(const Outfit& outfit);       // the numbers of those that are most of what one sees on chest or belly

}  // namespace tools::figures

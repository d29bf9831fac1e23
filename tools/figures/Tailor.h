// Builds the pieces of a costume.
#pragma once
#include <functional>
#include <map>
#include <optional>

#include "engine/data/JsonValue.h"
#include "tools/figures/Body.h"
#include "tools/figures/Details.h"
#include "tools/figures/Hair.h"
#include "tools/figures/Model.h"
#include "tools/figures/Ornaments.h"

namespace Figures {

enum Cloth { Skin, Fabric, OwnColor, Gloss, Plaid, Spangles, Glowing, Lace, ClothCount };

struct Dye {
    Color color;
    int material = Fabric;
};

struct Trim {  // a rim of another colour
    float width = 0;
    Dye dye;
};

class Tailor {
public:
    // Colours by the names that pieces use.
    Tailor(const std::map<std::string, Color>& palette, Skeleton& skeleton);

    void Put(const JsonValue& told);  // raises an error for what it doesn't know
    Solid Finish();
    std::vector<SwayChain> skirt, ribbons;
    std::optional<Bump> bow;  // behind, for long hair to lie on

private:
    using Field = std::function<float(const Vertex&)>;
    Dye DyeOf(const JsonValue& name, const char* usual = "main") const;
    Trim TrimOf(const Details& piece, float usual) const;
    // Covers the body where `field` is above 0, at the given height above the skin and above other pieces; removes what is hidden below.
    void Cover(const Field& field, const Field& told, Dye dye, const Trim& trim = {}, bool hides = true, bool isFine = false);

    void Top(const Details& piece);
    void Sleeves(const Details& piece);
    void Skirt(const Details& piece);
    void HangChains(const std::function<Vector3(float angle, float t)>& place);
    void FrillHem(const std::vector<Vector3>& hem, float flare, float length, Dye dye);
    void Legs(const Details& piece);     // trousers, shorts
    void Socks(const Details& piece);
    void Shoes(const Details& piece);
    void Gloves(const Details& piece);
    void Collar(const Details& piece);
    void Belt(const Details& piece);
    void Tie(const Details& piece);      // bows, ties, buttons and the like at a place
    void Frill(const Details& piece);
    void Cape(const Details& piece);

    float Neckline(const Vertex& v, std::string_view kind) const;
    // A ruffled strip along a closed line around the trunk, a sleeve or a leg.
    void Ruffle(const std::vector<Vertex>& line, const std::vector<Vector3>& out, float length, float depth, int waves, Dye dye);
    Spot OnTrunk(float angle, float height, float lift) const;

    struct Tier {  // a skirt; later ones lie over it
        float high;
        std::function<float(float angle)> length;
        std::function<float(float angle, float t)> radius;
    };
    std::vector<Tier> tiers_;
    float SkirtRadius(float angle, float y, float gap = 0) const;  // of the outermost there; 0 without one
    static constexpr int Panels = 8;
    Tier hung_{};  // the skirt that contains the swaying bones
    Weights Swinging(Vector3 at) const;  // of the skirts there, so that what lies on them moves along

    std::map<std::string, Color> palette_;
    Skeleton& skeleton_;
    Solid body_, socks_, clothes_;  // shoes cover socks
    std::vector<Field> hidden_;
    struct Worn {
        Field field, above;   // where it lies, and how far above the skin it was told to
        bool isHung = false;  // a skirt
    };
    std::vector<Worn> worn_;
    static float Height(const std::vector<Worn>& worn, const Vertex& v);  // of all of it above the skin
};

}  // namespace Figures

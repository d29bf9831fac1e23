// Cuts and hangs the pieces of a costume.
#pragma once
#include <functional>
#include <map>
#include <optional>
#include <set>

#include "engine/data/JsonValue.h"
#include "tools/figures/Body.h"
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

// What is told of a piece. Whatever nobody asks for is a slip.
class Piece {
public:
    explicit Piece(const JsonValue& text) : text_(text) {}
    JsonValue operator[](const char* name) const { return asked_.insert(name), text_[name]; }
    float Number(const char* name, float usual) const { return float((*this)[name].Number(usual)); }
    std::string_view Choice(const char* name, std::initializer_list<std::string_view> choices) const;  // the first is the usual one
    void CheckAsked() const;

private:
    JsonValue text_;
    mutable std::set<std::string_view> asked_;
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
    Trim TrimOf(const Piece& piece, float usual) const;
    // What lies where the field is above 0, so far above the skin as told and above all that is on already; what lies below goes.
    void Cover(const Field& field, const Field& told, Dye dye, const Trim& trim = {}, bool hides = true, bool isFine = false);

    void Top(const Piece& piece);
    void Sleeves(const Piece& piece);
    void Skirt(const Piece& piece);
    void Legs(const Piece& piece);     // trousers, shorts
    void Socks(const Piece& piece);
    void Shoes(const Piece& piece);
    void Gloves(const Piece& piece);
    void Collar(const Piece& piece);
    void Belt(const Piece& piece);
    void Tie(const Piece& piece);      // bows, ties, buttons and the like at a place
    void Frill(const Piece& piece);
    void Cape(const Piece& piece);

    float Neckline(const Vertex& v, std::string_view kind) const;
    // A ruffled strip along a closed line around the trunk, a sleeve or a leg.
    void Ruffle(const std::vector<Vertex>& line, const std::vector<Vector3>& out, float length, float depth, int waves, Dye dye);
    Spot OnTrunk(float angle, float height, float lift) const;

    struct Tier {  // a skirt that is on already; later ones lie over it
        float high;
        std::function<float(float angle)> length;
        std::function<float(float angle, float t)> radius;
    };
    std::vector<Tier> tiers_;
    float SkirtRadius(float angle, float y, float gap = 0) const;  // of the outermost there; 0 without one
    static constexpr int Panels = 8;
    Tier hung_{};  // the one that the swaying bones lie in
    Weights Swinging(Vector3 at) const;  // as the skirts do there: all that lies on them goes along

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

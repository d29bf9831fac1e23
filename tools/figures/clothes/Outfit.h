// Builds the pieces of a costume.
#pragma once
#include <functional>
#include <map>
#include <optional>

#include "engine/data/JsonValue.h"
#include "tools/figures/body/Body.h"
#include "tools/figures/clothes/SkirtShape.h"
#include "tools/figures/form/Folds.h"
#include "tools/figures/form/Model.h"
#include "tools/figures/form/Ornaments.h"
#include "tools/figures/form/Sway.h"
#include "tools/shared/Details.h"

namespace tools::figures {

enum Cloth { Skin, Fabric, OwnColor, Gloss, Plaid, Spangles, Glowing, Dots, Stripes, Knit, Blossoms };

constexpr bool HasFolds(int cloth) { return cloth == Fabric || cloth == OwnColor || cloth == Gloss; }  // the others have patterns

struct Dye {
    Color color;
    int material = Fabric;
};

struct Trim {  // a band of another colour along the edge
    float width = 0;
    Dye dye;
    std::function<float(const Vertex&)> edge{};  // the distance from the edge that it follows; if empty, it follows all
};

class Tailor {
public:
    // palette: colours by the names that pieces use.
    Tailor(const std::map<std::string, Color>& palette, Skeleton& skeleton);

    void Put(const JsonValue& told);  // adds a piece; raises an error for unknown settings
    Solid Finish();
    std::vector<SwayChain> skirt, ribbons, drops;
    std::optional<Bump> bow;  // the bow at her back, on which long hair lies

private:
    using Field = std::function<float(const Vertex&)>;
    static const Solid& FineBody();          // used to find places on the body
    static const Solid& ClothBody();         // cloth is cut from it
    static const Vertex& SkinNear(Vector3 at);
    static float ChestRadius(float angle);   // how far the chest reaches, at each angle from the front
    static constexpr float Below = 0.011f;   // covered skin is kept up to this distance from the edge of the cloth
    static constexpr float Apart = 0.002f;   // smallest distance between pieces of cloth, in metres

    Dye DyeOf(const JsonValue& name, const char* usual = "main") const;
    Trim TrimOf(const Details& piece, float usual) const;
    // Adds cloth where `field` is above 0: `told` metres above the skin, or higher to lie above earlier cloth, whose hidden parts it removes.
    // panel: the folds that are painted on its trunk and legs; hides: also removes the skin below; mitre: is 0 on a line that ends at a corner of the
    // field's border, and makes that corner sharp.
    void Cover(const Field& field, const Field& told, Dye dye, const Trim& trim = {}, Panel panel = Panel::Plain, bool hides = true,
               const Field& mitre = {});
    // Where the folds of a panel, or the pattern of a printed cloth, lie on a vertex.
    Vector2 PlaceOn(Panel panel, const Vertex& v, int material) const;

    // Removes covered parts of other pieces. The higher the new piece lies above the skin, the more is kept: one can see under its edge.
    void RemoveBelow(const Field& field, const Field& above);

    void Top(const Details& piece);
    void Sleeves(const Details& piece);
    void Skirt(const Details& piece);
    SkirtShape ShapeOf(const Details& piece) const;
    Vector3 OverSkirts(const SkirtShape& shape, float angle, float y, float radius) const;
    Solid SkirtCloth(const SkirtShape& shape, const Details& piece, std::vector<int>& hem) const;
    void HangChains(const std::function<Vector3(float angle, float t)>& place);
    void FrillHem(const std::vector<Vector3>& hem, float flare, float length, Dye dye);
    void Legs(const Details& piece);     // trousers, shorts
    void Socks(const Details& piece);
    void Shoes(const Details& piece);
    void Gloves(const Details& piece);
    void Collar(const Details& piece);
    void ShirtCollar(float length, float open, bool isRound, const Dye& dye, const Trim& trim);
    void Hood(float open, const Dye& dye, const Dye& lining);
    void Lapels(float open, float low, float length, const Dye& dye, const Trim& trim);
    void Patch(const Details& piece);
    void Sew(const std::vector<Vector3>& rows, bool isMirrored, float lift, const Dye& dye, const Trim& trim);
    void Belt(const Details& piece);
    void Tie(const Details& piece);      // bows, ties, buttons and the like, on the trunk
    Hanging LetHang(const Spot& spot, float angle, float high, float length, bool isOnSkirt);
    void Frill(const Details& piece);
    void Cape(const Details& piece);
    void Drop(const Details& piece);     // the lower part of a kimono's sleeves
    void Line(const Details& piece);     // stripes, lacing, straps

    float Neckline(const Vertex& v, std::string_view kind) const;
    // A neckline that lies around the neck and falls to `front` ahead of it; positive outside. bend: 1 is a V, more is rounder.
    static float AroundNeck(const Vertex& v, float front, float bend);
    static float Gap(const Vertex& v, float half);  // the front of an open jacket, which runs up to the neck; positive beside it
    static float Armhole(const Vertex& v);  // positive on the trunk's side of the seam around the arm
    // A ruffled strip along a closed line, such as a hem. `out`: in which direction it extends from each vertex of the line.
    void Ruffle(const std::vector<Vertex>& line, const std::vector<Vector3>& out, float length, float depth, int waves, Dye dye);
    Spot SpotOnTrunk(float angle, float height, bool isFlat) const;  // isFlat: it faces as the cloth does there, not straight outward

    enum class Limb { Trunk, Arm, Leg };
    struct Found {
        Vertex at;  // its normal is the surface's
        int material;
    };
    struct Corner {
        Vector3 at;
        float reach;               // the square of how far the polygon reaches from here
        int polygon;
        bool isOfArm, touchesArm;  // the polygon: wholly, or with a corner at least
    };
    struct Corners {
        std::vector<Corner> all;
        void Follow(const Solid& solid);  // adds those of new polygons
    };
    // The last place where a ray leaves the limb or its clothes.
    std::optional<Found> Outermost(Limb limb, Vector3 from, Vector3 way) const;
    // The outermost place so many degrees from the front of a limb. along: the height; on an arm, the share of its length.
    std::optional<Found> At(Limb limb, int side, float angle, float along) const;
    void DrawLine(Limb limb, int side, const std::vector<Vector2>& path, float width, const Dye& dye);

    std::vector<SkirtShape> skirts_;  // those added later lie over the others
    float SkirtRadius(float angle, float y, float gap = 0) const;  // the radius of the outermost skirt at that place; 0: there is none
    static constexpr int Panels = 8;
    SkirtShape hung_{};  // the first skirt, whose surface has the swaying bones
    Weights Swinging(Vector3 at) const;  // bone weights of a skirt at that place, also for what lies on it

    std::map<std::string, Color> palette_;
    Skeleton& skeleton_;
    Solid socks_, clothes_;  // socks lie below all other clothes
    mutable Corners ofSocks_, ofClothes_;
    std::vector<Field> hidden_;
    bool hasSleeves_ = false;  // they begin below what is put on later
    struct Worn {
        Field field, above;   // field: positive where the piece is; above: its distance from the skin
        bool isHung = false;  // a skirt
    };
    std::vector<Worn> worn_;
    static float Height(const std::vector<Worn>& worn, const Vertex& v);  // height of the outermost piece above the skin
};

}  // namespace tools::figures

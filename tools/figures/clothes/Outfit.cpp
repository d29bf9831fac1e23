#include "tools/figures/clothes/Outfit.h"

#include <stdexcept>

#include "tools/shared/Curve.h"
#include "tools/shared/Picture.h"

namespace tools::figures {

namespace {

// Metres; the arguments `seen` of MakeBody. Cloth hides more than skin.
constexpr float SeenOnSkin = 0.0016f, SeenOnCloth = 0.0028f;
constexpr float Apart = 0.003f;  // smallest distance between pieces of cloth

// Cloth is shaded toward the sides of the waist.
Color Shading(const Vertex& v) {
    if (!IsTrunk(v)) return {1, 1, 1};
    const float atWaist =
        SmoothStep(Heights::Armpit, Heights::Waist + 0.04f, v.at.y) * SmoothStep(Heights::Waist - 0.08f, Heights::Waist - 0.02f, v.at.y);
    return Maths::Lerp(Color(1, 1, 1), Color(0.74f, 0.68f, 0.80f), 0.6f * SmoothStep(0.025f, 0.095f, std::abs(v.at.x)) * atWaist);
}

// The angle of a position on the trunk: 0 at her right side, 90 in front, 270 behind.
float AroundTrunk(Vector3 at) {
    const float degrees = std::atan2(at.z, at.x) * Maths::ToDegrees;
    return degrees < 0 ? degrees + 360 : degrees;
}

// On tops, uv jumps along two lines. Polygons beyond them have vertices of their own; these are the numbers of the first ones.
struct UvSeams {
    size_t rightSide;  // where the picture of the trunk's folds ends, and begins again
    size_t sleeves;    // other folds are painted on these
};

// Separates some polygons from the others: they get copies of the vertices that both use. isBeyond(corners): whether it is one of these polygons;
// isShared(vertex): whether the others use this vertex, too. Returns the number of the first copy.
template <class IsBeyond, class IsShared>
size_t Separate(Solid& cloth, const IsBeyond& isBeyond, const IsShared& isShared) {
    const size_t count = cloth.vertices.size();
    std::vector<int> copies(count, -1);
    for (Polygon& polygon : cloth.polygons) {
        if (!isBeyond(polygon.corners)) continue;
        for (int& corner : polygon.corners) {
            if (!isShared(cloth.vertices[corner])) continue;
            if (copies[corner] < 0) copies[corner] = cloth.Add(cloth.vertices[corner]);
            corner = copies[corner];
        }
    }
    return count;
}

UvSeams SeparateAtSeams(Solid& cloth) {
    const auto any = [&](const auto& corners, const auto& is) {
        return std::ranges::any_of(corners, [&](int corner) { return is(cloth.vertices[corner]); });
    };
    const auto isAtEnd = [](const Vertex& v) { return AroundTrunk(v.at) > 270; };
    const auto isAtBeginning = [](const Vertex& v) { return AroundTrunk(v.at) < 90; };
    const auto isOfTrunk = [](const Vertex& v) { return DownArm(v) < -0.3f; };  // between trunk and arm, it goes from -1 to 0
    const auto isOfArm = [](const Vertex& v) { return DownArm(v) > 0.012f; };
    const size_t rightSide = Separate(cloth, [&](const auto& corners) { return any(corners, isAtEnd); }, isAtBeginning);
    const auto isSleeve = [&](const auto& corners) { return any(corners, isOfArm) && !any(corners, isOfTrunk); };
    return {rightSide, Separate(cloth, isSleeve, [](const Vertex&) { return true; })};
}

Vector2 UvOnSleeve(const Vertex& v, const Dye& dye) {
    const Bone& arm = Skeleton::Standard().bones[v.at.x > 0 ? Bones::UpperArmR : Bones::UpperArmL];
    const Vector3 fromShoulder = v.at - arm.at, down = arm.turn * Vector3(1, 0, 0), across = fromShoulder - down * Maths::Dot(fromShoulder, down);
    const float outward = Maths::Dot(across, Maths::Cross({0, 0, v.at.x > 0 ? 1.0f : -1.0f}, down));
    if (!dye.HasFolds()) return SleevePatternUv(std::atan2(across.z, outward) * Maths::ToDegrees, DownArm(v));
    // The arm's inner and outer side have the same folds.
    return OnPanel(Panel::Sleeve, std::atan2(std::abs(outward), across.z) * Maths::ToDegrees, DownArm(v));
}

// In the picture of folds, or in the pattern of a printed cloth
Vector2 UvOf(const Vertex& v, const Dye& dye, Panel panel) {
    constexpr float legMiddle = 0.0735f;
    if (panel == Panel::Sleeve) return UvOnSleeve(v, dye);
    if (!dye.HasFolds()) return {v.at.x * PrintsPerMetre, v.at.y * PrintsPerMetre};
    if (panel != Panel::Leg) return OnPanel(panel, AroundTrunk(v.bare), v.at.y);
    return OnPanel(panel, std::abs(std::atan2(v.at.z, legMiddle - std::abs(v.at.x))) * Maths::ToDegrees, v.at.y);
}

// Turns normals between the legs to the front or the back. They point down, which would look dark.
void TurnNormalsBetweenLegs(Solid& cloth) {
    const std::vector<Vector3> normals = cloth.Normals();
    for (size_t i = 0; i < normals.size(); ++i) {
        Vertex& v = cloth.vertices[i];
        const float belowHips = SmoothStep(Heights::Hip + 0.038f, Heights::Hip - 0.002f, v.at.y);
        const float aboveKnees = SmoothStep(Heights::Knee + 0.15f, Heights::Knee + 0.25f, v.at.y);
        const float turned = SmoothStep(0.070f, 0.035f, std::abs(v.at.x)) * belowHips * aboveKnees;
        if (turned > 0) v.normal = UnitVector(Maths::Lerp(normals[i], {0, 0, v.at.z < -0.02f ? -1.0f : 1.0f}, turned));
    }
}

// Moves a vertex of cloth away from the body, from which it was cut.
void Lift(Vertex& v, Vector3 normal, float distance) {
    const float onTrunk = IsArm(v) ? 0 : SmoothStep(Heights::Hip - 0.022f, Heights::Hip + 0.038f, v.at.y);
    normal.y *= Maths::Lerp(1, SmoothStep(0.018f, 0.008f, distance), onTrunk);  // loose cloth hangs straight down from the bust
    v.bare = v.at;
    v.at += Maths::Normalize(normal) * distance;
    if (distance > 0.010f) v.normal = {};  // the body's own normals suit only cloth that lies close to it
}

// distance: from the skin
void Paint(Vertex& v, float distance, const Dye& dye, Panel panel) {
    v.color = dye.color * Maths::Lerp(Shading(v), Color(1, 1, 1), SmoothStep(0.006f, 0.022f, distance) * 0.6f);
    // There is hardly any outline where sleeves are sewn on.
    v.color.a =
        0.9f - 0.75f * SmoothStep(0.030f, 0.008f, std::abs(DownArm(v))) * SmoothStep(Heights::Armpit - 0.01f, Heights::Armpit + 0.02f, v.at.y);
    // Nor around the neck, where skin would come through between line and cloth.
    if (IsTrunk(v)) v.color.a *= 1 - 0.8f * SmoothStep(0.008f, 0.002f, v.inside) * SmoothStep(Heights::Armpit, Heights::Armpit + 0.03f, v.at.y);
    v.uv = UvOf(v, dye, panel);
}

// A vertex of cloth where it was cut from the body
Vertex OnSkin(Vertex v) {
    v.at = v.bare;
    return v;
}

// One part of a Covering: its cloth, or the trim along its edge, which lies a little higher and covers the step with a rim.
struct Strip {
    Solid solid;  // as it was cut from the body
    Dye dye;
    float raised = 0;  // how much higher it lies
    float seam = 1;    // how far from the edge both parts meet, if there are two
};

bool IsTop(Panel panel) { return panel == Panel::Shirt || panel == Panel::Bodice; }

// Turns a part of the body's surface into cloth. above: the distance from the skin; edge: the distance from the edge
Solid MakeCloth(Strip strip, const Covering& covering, const Field& above, const Field& edge) {
    Solid& cloth = strip.solid;
    const bool isTop = IsTop(covering.panel);
    const UvSeams seams = isTop ? SeparateAtSeams(cloth) : UvSeams{cloth.vertices.size(), cloth.vertices.size()};
    const std::vector<Vector3> normals = cloth.Normals();
    for (size_t i = 0; i < normals.size(); ++i) {
        Vertex& v = cloth.vertices[i];
        const float distance = above(v) + strip.raised;
        const bool isSleeve = i >= seams.sleeves, isAtEnd = i >= seams.rightSide && !isSleeve;
        v.inside = covering.inside(v);
        Lift(v, normals[i], distance);
        Paint(v, distance, strip.dye, isSleeve ? Panel::Sleeve : covering.panel);
        if (isAtEnd && strip.dye.HasFolds()) v.uv = OnPanel(covering.panel, 360, v.at.y);
    }
    cloth.SetMaterial(strip.dye.material);
    const auto isAtSeam = [&](const Vertex& v) { return std::abs(edge(OnSkin(v)) - strip.seam) < 0.0006f; };
    cloth.AddRims(0.0035f + strip.raised, [&](int corner) { return strip.raised > 0 || !isAtSeam(cloth.vertices[corner]); });
    if (covering.panel == Panel::Leg) TurnNormalsBetweenLegs(cloth);
    if (isTop) cloth.DropUnused();
    return cloth;
}

// The body's surface. With a mitre, it has an edge along that line.
Solid BodyToCut(const Field& mitre) {
    static const Solid body = [] {
        Solid whole = MakeBody(SeenOnCloth);
        const std::vector<Vector3> normals = whole.Normals();  // those of the narrow polygons along a cut would be useless
        for (size_t i = 0; i < normals.size(); ++i) whole.vertices[i].normal = normals[i];
        return whole;
    }();
    if (!mitre) return body;
    Solid divided = body.Cut(mitre);
    divided.Append(body.Cut([&](const Vertex& v) { return -mitre(v); }));
    return divided;
}

// A whole piece with its trim. above: the distance from the skin
Solid MakePiece(const Covering& covering, const Field& above) {
    const Field& edge = covering.trim.edge ? covering.trim.edge : covering.inside;
    const Solid whole = BodyToCut(covering.mitre).Cut(covering.inside);
    const float trim = covering.trim.width;
    if (trim <= 0) return MakeCloth({whole, covering.dye}, covering, above, edge);
    Solid piece = MakeCloth({whole.Cut([&](const Vertex& v) { return edge(v) - trim; }), covering.dye, 0, trim}, covering, above, edge);
    piece.Append(MakeCloth({whole.Cut([&](const Vertex& v) { return trim - edge(v); }), covering.trim.dye, covering.trim.raised, trim}, covering,
                           above, edge));
    return piece;
}

// The part of a top that hangs over a skirt swings with it: else the skirt would come through when her hips move.
void HangOver(const SkirtLayers& skirts, Solid& top) {
    constexpr Vector3 lower{0, -0.035f, 0};  // the skirt swings less at its own top, but the cloth over it is loose
    for (Vertex& v : top.vertices) {
        const float hangs = IsArm(v) ? 0 : SmoothStep(0.985f, 0.955f, v.at.y);
        if (hangs > 0) v.weights = {{v.weights, 1 - hangs}, {skirts.Swinging(v.at + lower), hangs}};
    }
}

// Returns what is left of earlier clothes when a new piece covers them. If the new piece is loose, more of them is kept, because one sees it
// from below. inside, above: as those of a Covering
Solid WithoutCovered(const Solid& earlier, const Field& inside, const Field& above) {
    constexpr float close = 0.004f;   // from the skin: cloth that is farther away is loose
    constexpr float narrow = 0.004f;  // strips of earlier cloth that are narrower than this aren't kept beside the new piece
    return earlier.Cut([&](const Vertex& v) {
        if (v.bare == Vector3()) return 1.0f;
        const Vertex onSkin = OnSkin(v);
        const float seen = 2.5f * std::max(0.0f, above(onSkin) - close);  // how far one sees under the edge
        // Hems are kept as far. In armholes, earlier cloth would show beside a sleeve.
        const float atHem = seen * SmoothStep(Heights::Waist + 0.08f, Heights::Waist + 0.04f, v.at.y);
        const float kept = std::min(0.002f + seen, v.inside - narrow + atHem);  // how far from the new piece's edge
        return kept - inside(onSkin);
    });
}

}  // namespace

Dye Outfit::DyeOf(const JsonValue& name, const char* usual) const {
    if (name && !name.IsText()) throw std::runtime_error("a colour is a text");
    const std::string text(name.Text(usual)), color = text.substr(0, text.find(' '));
    Dye dye;
    if (color.size() < text.size()) {
        const std::string word = text.substr(color.size() + 1);
        const auto* const cloth = std::ranges::find(Cloths, word, &ClothKind::word);
        if (word.empty() || cloth == std::end(Cloths))
            throw std::runtime_error(NoSuch("cloth", word, Cloths, [](const auto& each) { return each.word; }));
        if (color == "own") throw std::runtime_error("\"own\" has only one cloth: no word can follow it");
        dye.material = int(cloth - Cloths);
    }
    if (color.starts_with('#')) dye.color = FromHex(color);
    else if (color == "own") dye = {{0.95f, 0.95f, 0.95f}, int(Cloth::OwnColor)};
    else if (const auto known = palette_.find(color); known != palette_.end()) dye.color = known->second;
    else throw std::runtime_error(NoSuch("colour", color, palette_));
    return dye;
}

Trim Outfit::TrimOf(const Details& piece, float usual) const {
    const float width = piece.Number("trimWidth", usual, 0, 0.1f);
    return piece["trim"] ? Trim{width, DyeOf(piece["trim"])} : Trim{};
}

float Outfit::Thickness(const std::vector<Layer>& layers, const Vertex& v) {
    constexpr float slope = 0.012f;  // cloth above a piece goes down beside its edge on so many metres, not at once
    float thickness = 0;
    for (const Layer& each : layers)
        if (const float share = SmoothStep(-slope, 0, each.inside(v)); share > 0)
            thickness = std::max(thickness, share * std::max(each.above(v), thickness + Apart));
    return thickness;
}

void Outfit::RemoveBelow(const Field& inside, const Field& above) {
    socks_ = WithoutCovered(socks_, inside, above);
    clothes_ = WithoutCovered(clothes_, inside, above);
    sockIndex_.clear();
    clothesIndex_.clear();
}

void Outfit::HideSkinBelow(const Covering& covering) {
    if (covering.hidesSkin)
        hidden_.push_back([inside = covering.inside, above = covering.above](const Vertex& v) { return inside(v) - SkinKept(above(v)); });
}

void Outfit::Add(Solid solid) {
    for (Vertex& v : solid.vertices) v.layer = layer_;
    clothes_.Append(solid);
}

void Outfit::Cover(const Covering& covering) {
    const Field above = [&](const Vertex& v) {  // the distance from the skin, outside of earlier clothes
        const float below = Thickness(layers_, v);
        return below > 0 ? std::max(covering.above(v), below + Apart) : covering.above(v);
    };
    RemoveBelow(covering.inside, above);
    Solid piece = MakePiece(covering, above);
    if (IsTop(covering.panel) && !skirts.shapes.empty()) HangOver(skirts, piece);
    if (std::ranges::any_of(piece.vertices, [](const Vertex& v) { return IsTrunk(v) && v.bare.y < Heights::Waist + 0.02f; })) BeginLayer();
    Add(piece);
    HideSkinBelow(covering);
    layers_.push_back({covering.inside, covering.above, pieces - 1});
}

void Outfit::AddSocks(const Covering& covering) {
    socks_ = WithoutCovered(socks_, covering.inside, covering.above);
    sockIndex_.clear();
    socks_.Append(MakePiece(covering, covering.above));
    HideSkinBelow(covering);
}

void Outfit::Lay(const Field& inside, const Field& above, const Field& hiddenSkin) {
    RemoveBelow(inside, above);
    hidden_.push_back(hiddenSkin);
    layers_.push_back({inside, above, pieces - 1});
}

// When she dances, her hips move below the skirt. Behind, the clothes that lie on them are pressed inward, or they would come through it.
static void PressBelow(const SkirtShape& shape, Solid& clothes) {
    constexpr float deep = 0.012f;
    for (Vertex& v : clothes.vertices) {
        if (v.bare == Vector3() || IsArm(v)) continue;  // it belongs to another skirt, or to a sleeve
        const float angle = std::atan2(v.at.x, v.at.z), onHips = SmoothStep(Heights::Hip - 0.07f, Heights::Hip - 0.02f, v.at.y);
        const float isCovered = SmoothStep(0, 0.03f, shape.high - v.at.y) * SmoothStep(0.02f, 0.06f, v.at.y - shape.HemAt(angle));
        v.at -= OutwardAt(angle) * (deep * onHips * isCovered * SmoothStep(0, -0.04f, v.at.z));
    }
}

void Outfit::LaySkirt(const SkirtShape& shape) {
    if (skirts.shapes.empty()) PressBelow(shape, clothes_);
    clothesIndex_.clear();
    skirts.shapes.push_back(shape);
    const Field inside = [=](const Vertex& v) { return IsTrunk(v) ? shape.high - v.at.y : FarOutside; };
    const Field above = [=](const Vertex& v) {
        const float angle = std::atan2(v.at.x, v.at.z), y = std::min(v.at.y, shape.high);
        float distance = 0;  // the skirt's largest one from the body near this angle
        for (const float offset : {-0.28f, -0.14f, 0.0f, 0.14f, 0.28f})
            distance = std::max(distance, shape.RadiusAt(angle + offset, y) - TrunkRadius(angle + offset, v.at.y));
        return distance + TrunkRadius(angle, v.at.y) - Maths::Length(Vector2(v.at.x, v.at.z)) + 0.0035f;
    };
    layers_.push_back({inside, above, pieces - 1, true});
}

void Outfit::Press(float low, float high) {
    constexpr float deep = 0.005f;
    for (Vertex& v : clothes_.vertices) {
        const bool isCut = v.bare != Vector3();  // from the body's surface; skirts hang from the belt
        if (isCut && IsTrunk(v) && v.at.y > low && v.at.y < high) v.at -= UnitVector(v.at * Vector3(1, 0, 1)) * deep;
    }
    clothesIndex_.clear();
}

// A point on the trunk's skin
static Vertex SkinAt(float angle, float height) {
    Vertex v(OutwardAt(angle) * TrunkRadius(angle, height) + Vector3(0, height, 0));
    v.onBody = OnTrunk;
    return v;
}

int Outfit::PieceAt(float angle, float height) const {
    const Vertex skin = SkinAt(angle, height);
    int piece = -1;
    for (const Layer& layer : layers_)
        if (layer.inside(skin) > 0) piece = layer.piece;
    return piece;
}

std::function<float(float angle, float height)> Outfit::RadiusWithoutSkirts() const {
    std::vector<Layer> layers;
    std::ranges::copy_if(layers_, std::back_inserter(layers), [](const Layer& layer) { return !layer.isSkirt; });
    return [layers](float angle, float height) { return TrunkRadius(angle, height) + Thickness(layers, SkinAt(angle, height)) + Apart; };
}

Solid Outfit::Finish() const {
    static const Solid skin = PaintedSkin(MakeBody(SeenOnSkin));
    Solid all = skin.Cut([&](const Vertex& v) {
        float shown = 1;
        for (const Field& field : hidden_) shown = std::min(shown, -field(v));
        return shown;
    });
    all.Append(socks_);
    all.Append(clothes_);
    return all;
}

}  // namespace tools::figures

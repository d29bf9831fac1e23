#include "tools/figures/clothes/Outfit.h"

#include <stdexcept>

#include "tools/shared/Curve.h"
#include "tools/shared/Picture.h"

namespace tools::figures {

namespace {

// Metres; the arguments `seen` of MakeBody. Cloth hides more than skin.
constexpr float SeenOnSkin = 0.0016f, SeenOnCloth = 0.0028f;
constexpr float Apart = 0.002f;  // smallest distance between pieces of cloth

// Cloth is shaded toward the sides of the waist.
Color Shading(const Vertex& v) {
    if (!IsTrunk(v)) return {1, 1, 1};
    const float side = SmoothStep(0.025f, 0.095f, std::abs(v.at.x)) * SmoothStep(1.13f, 1.04f, v.at.y) * SmoothStep(0.92f, 0.98f, v.at.y);
    return Maths::Lerp(Color(1, 1, 1), Color(0.74f, 0.68f, 0.80f), 0.6f * side);
}

// Gives the polygons of the arms corners of their own, since other folds are painted on them. Returns which these are.
std::vector<bool> CutOffSleeves(Solid& cloth) {
    std::vector<int> copies(cloth.vertices.size(), -1);
    const auto isOfTrunk = [&](int corner) { return DownArm(cloth.vertices[corner]) < -0.3f; };
    const auto isOfArm = [&](int corner) { return DownArm(cloth.vertices[corner]) > 0.012f; };
    const auto isSleeve = [&](const Polygon& polygon) {
        return std::ranges::none_of(polygon.corners, isOfTrunk) && std::ranges::any_of(polygon.corners, isOfArm);
    };
    for (Polygon& polygon : cloth.polygons)
        if (isSleeve(polygon))
            for (int& corner : polygon.corners) {
                if (copies[corner] < 0) copies[corner] = cloth.Add(cloth.vertices[corner]);
                corner = copies[corner];
            }
    cloth.DropUnused();
    std::vector<bool> isOfSleeve(cloth.vertices.size());
    for (const Polygon& polygon : cloth.polygons)
        if (isSleeve(polygon))
            for (const int corner : polygon.corners) isOfSleeve[corner] = true;
    return isOfSleeve;
}

// Where the folds of a panel, or the pattern of a printed cloth, lie on a vertex.
Vector2 PlaceOnPanel(Panel panel, const Vertex& v, const Dye& dye) {
    if (!dye.HasFolds() && panel != Panel::Sleeve) return {v.at.x * 14, v.at.y * 14};
    const auto turned = [](float x, float z) { return std::abs(std::atan2(x, z)) * Maths::ToDegrees; };
    if (panel == Panel::Leg) return OnPanel(panel, turned(v.at.z, 0.0735f - std::abs(v.at.x)), v.at.y);
    if (panel != Panel::Sleeve) return OnPanel(panel, turned(v.at.z, v.at.x), v.at.y);
    const Bone& arm = Skeleton::Standard().bones[v.at.x > 0 ? Bones::UpperArmR : Bones::UpperArmL];
    const Vector3 off = v.at - arm.at, way = arm.turn * Vector3(1, 0, 0), across = off - way * Maths::Dot(off, way);
    const float outward = Maths::Dot(across, Maths::Cross({0, 0, v.at.x > 0 ? 1.0f : -1.0f}, way));
    if (dye.HasFolds()) return OnPanel(panel, turned(std::abs(outward), across.z), DownArm(v));
    return {std::atan2(across.z, outward) * Maths::ToDegrees / 134, DownArm(v) * 14};  // the pattern meets itself on the side of the body
}

// Normals between the legs point down, which would look dark, so they are turned to the front or the back.
void TurnNormalsBetweenLegs(Solid& cloth) {
    const std::vector<Vector3> normals = cloth.Normals();
    for (size_t i = 0; i < normals.size(); ++i) {
        Vertex& v = cloth.vertices[i];
        const float turned = SmoothStep(0.070f, 0.035f, std::abs(v.at.x)) * SmoothStep(0.90f, 0.86f, v.at.y) * SmoothStep(0.62f, 0.72f, v.at.y);
        if (turned > 0) v.normal = Maths::Normalize(Maths::Lerp(normals[i], {0, 0, v.at.z < -0.02f ? -1.0f : 1.0f}, turned) * 10);
    }
}

// Moves cloth that was cut from the body away from it. lifts: how far, for each vertex
void Lift(Solid& cloth, const std::vector<float>& lifts, const Field& inside) {
    const std::vector<Vector3> normals = cloth.Normals();
    for (size_t i = 0; i < normals.size(); ++i) {
        Vertex& v = cloth.vertices[i];
        Vector3 out = normals[i];
        if (IsTrunk(v)) out.y *= SmoothStep(0.018f, 0.008f, lifts[i]);  // loose cloth hangs straight down from the bust
        v.bare = v.at, v.inside = inside(v);
        v.at += Maths::Normalize(out) * lifts[i];
        if (lifts[i] > 0.010f) v.normal = {};  // the body's own normals suit only cloth that lies close to it
    }
}

void Paint(Vertex& v, float lift, const Dye& dye, Panel panel) {
    v.color = dye.color * Maths::Lerp(Shading(v), Color(1, 1, 1), SmoothStep(0.006f, 0.022f, lift) * 0.6f);
    // There is hardly any outline where sleeves are sewn on.
    v.color.a = 0.9f - 0.75f * SmoothStep(0.030f, 0.008f, std::abs(DownArm(v))) * SmoothStep(1.12f, 1.15f, v.at.y);
    // Nor around the neck, where skin would come through between line and cloth.
    if (IsTrunk(v)) v.color.a *= 1 - 0.8f * SmoothStep(0.008f, 0.002f, v.inside) * SmoothStep(1.13f, 1.16f, v.at.y);
    v.place = PlaceOnPanel(panel, v, dye);
}

}  // namespace

const Solid& FineBody() {
    static const Solid body = MakeBody(0);
    return body;
}

Vertex Found(const std::optional<Vertex>& place) {
    if (!place) throw std::runtime_error("there is no body here");
    return *place;
}

Dye Outfit::DyeOf(const JsonValue& name, const char* usual) const {
    if (name && !name.IsText()) throw std::runtime_error("a colour is a text");
    const std::string text(name.Text(usual)), color = text.substr(0, text.find(' '));
    Dye dye;
    if (color.size() < text.size()) {
        const std::string word = text.substr(color.size() + 1);
        const auto* const cloth = std::find_if(&Cloths[Dye::Others], std::end(Cloths), [&](const auto& each) { return each.word == word; });
        if (cloth == std::end(Cloths)) throw std::runtime_error("there is no cloth \"" + word + "\"");
        dye.material = int(cloth - Cloths);
    }
    if (color.starts_with('#')) dye.color = FromHex(color);
    else if (color == "own") dye = {{0.95f, 0.95f, 0.95f}, Dye::OwnColor};
    else if (const auto known = palette_.find(color); known != palette_.end()) dye.color = known->second;
    else throw std::runtime_error("there is no colour \"" + color + "\"");
    return dye;
}

Trim Outfit::TrimOf(const Details& piece, float usual) const {
    const float width = piece.Number("trimWidth", usual, 0, 0.1f);
    return piece["trim"] ? Trim{width, DyeOf(piece["trim"])} : Trim{};
}

float Outfit::HeightOf(const std::vector<Layer>& layers, const Vertex& v) {
    float high = 0;
    for (const Layer& each : layers)
        if (const float share = SmoothStep(-0.012f, 0, each.inside(v)); share > 0)
            high = std::max(high, share * std::max(each.above(v), high + Apart));
    return high;
}

// Removes covered parts of earlier pieces. The higher the new piece lies above the skin, the more is kept: one can see under its edge.
void Outfit::RemoveBelow(const Field& inside, const Field& above) {
    ofSocks_.clear(), ofClothes_.clear();
    constexpr float least = 0.004f;  // what would look out by less ends below the new piece
    for (Solid* below : {&socks_, &clothes_})
        *below = below->Cut([&](const Vertex& v) {
            if (v.bare == Vector3()) return 1.0f;
            Vertex bare = v;
            bare.at = v.bare;
            const float covered = inside(bare);
            return std::min(0.002f + 2.5f * std::max(0.0f, above(bare) - 0.004f), v.inside - least) - covered;
        });
}

void Outfit::Cover(const Covering& cloth) {
    static const Solid body = MakeBody(SeenOnCloth);
    const Field above = [&](const Vertex& v) {
        const float high = HeightOf(layers_, v);
        return high > 0 ? std::max(cloth.above(v), high + Apart) : cloth.above(v);
    };
    RemoveBelow(cloth.inside, above);
    const Field& edge = cloth.trim.edge ? cloth.trim.edge : cloth.inside;
    const auto add = [&](Solid part, const Dye& dye, float more, float seam) {  // seam: how far from the edge cloth and trim meet
        if (part.polygons.empty()) return;
        const bool isTop = cloth.panel == Panel::Shirt || cloth.panel == Panel::Bodice;
        const std::vector<bool> isSleeve = isTop ? CutOffSleeves(part) : std::vector<bool>(part.vertices.size());
        std::vector<float> lifts;
        std::vector<bool> isSeam;
        for (const Vertex& v : part.vertices) lifts.push_back(above(v) + more), isSeam.push_back(std::abs(edge(v) - seam) < 0.0006f);
        Lift(part, lifts, cloth.inside);
        for (size_t i = 0; i < lifts.size(); ++i) Paint(part.vertices[i], lifts[i], dye, isSleeve[i] ? Panel::Sleeve : cloth.panel);
        part.SetMaterial(dye.material);
        part.AddRims(0.0035f + more, [&](int corner) { return !isSeam[corner]; });
        if (cloth.panel == Panel::Leg) TurnNormalsBetweenLegs(part);
        clothes_.Append(part);
    };
    Solid divided;
    if (cloth.mitre) {
        divided = body.Cut(cloth.mitre);
        divided.Append(body.Cut([&](const Vertex& v) { return -cloth.mitre(v); }));
    }
    const Solid& whole = cloth.mitre ? divided : body;
    if (const float trim = cloth.trim.width; trim > 0) {
        constexpr float lap = 0.002f;  // how far the cloth continues under the trim
        add(whole.Cut([&](const Vertex& v) { return std::min(cloth.inside(v), edge(v) - trim + lap); }), cloth.dye, 0, trim - lap);
        // Cuts in two steps, because a trim may be narrower than the body's polygons.
        add(whole.Cut(cloth.inside).Cut([&](const Vertex& v) { return trim - edge(v); }), cloth.trim.dye, 0.0009f, trim);
    } else add(whole.Cut(cloth.inside), cloth.dye, 0, 1);
    if (cloth.hidesSkin) hidden_.push_back([inside = cloth.inside](const Vertex& v) { return inside(v) - SkinKept; });
    layers_.push_back({cloth.inside, cloth.above});
}

void Outfit::CoverBelowAll(const Covering& cloth) {
    Solid clothes = std::exchange(clothes_, {});
    std::vector<Layer> layers = std::exchange(layers_, {});
    Cover(cloth);
    socks_.Append(std::exchange(clothes_, std::move(clothes)));
    layers_ = std::move(layers);
}

void Outfit::Lay(const Field& inside, const Field& above, const Field& hiddenSkin) {
    RemoveBelow(inside, above);
    hidden_.push_back(hiddenSkin);
    layers_.push_back({inside, above});
}

void Outfit::LaySkirt(const SkirtShape& shape) {
    skirts.shapes.push_back(shape);
    layers_.push_back({[=](const Vertex& v) { return IsTrunk(v) ? shape.high - v.at.y : -0.1f; }, [=](const Vertex& v) {
        const float angle = std::atan2(v.at.x, v.at.z), y = std::min(v.at.y, shape.high);
        float off = 0;  // the skirt's largest distance from the body near this angle
        for (const float aside : {-0.28f, -0.14f, 0.0f, 0.14f, 0.28f})
            off = std::max(off, shape.RadiusAt(angle + aside, y) - TrunkRadius(angle + aside, v.at.y));
        return off + TrunkRadius(angle, v.at.y) - Maths::Length(Vector2(v.at.x, v.at.z)) + 0.0035f;
    }, true});
}

std::function<float(float angle, float height)> Outfit::RadiusWithoutSkirts() const {
    std::vector<Layer> layers;
    std::ranges::copy_if(layers_, std::back_inserter(layers), [](const Layer& layer) { return !layer.isSkirt; });
    return [layers](float angle, float height) {
        const float bare = TrunkRadius(angle, height);
        Vertex v(Vector3(std::sin(angle) * bare, height, std::cos(angle) * bare));
        v.along = OnTrunk;
        return bare + HeightOf(layers, v) + Apart;
    };
}

void Outfit::Follow(Corners& corners, const Solid& solid) {
    for (size_t i = corners.size(); i < solid.polygons.size(); ++i) {
        const auto& c = solid.polygons[i].corners;
        const auto isOfArm = [&](int corner) { return DownArm(solid.vertices[corner]) > -0.3f && DownLeg(solid.vertices[corner]) < 0; };
        const Vector3 at = solid.vertices[c[0]].at;
        float reach = 0;
        for (const int corner : c) reach = std::max(reach, Maths::Dot(solid.vertices[corner].at - at, solid.vertices[corner].at - at));
        corners.push_back({at, reach * 1.01f, int(i), std::ranges::all_of(c, isOfArm), std::ranges::any_of(c, isOfArm)});
    }
}

std::optional<Vertex> Outfit::FindEnd(Limb limb, Vector3 from, Vector3 way) const {
    static const Corners ofBody = [] {
        Corners corners;
        Follow(corners, FineBody());
        std::ranges::sort(corners, {}, [](const Corner& corner) { return corner.at.y; });
        return corners;
    }();
    Follow(ofSocks_, socks_), Follow(ofClothes_, clothes_);
    std::optional<Vertex> found;
    float far = 0;
    const float reach = limb == Limb::Trunk ? 0.8f : 0.095f;
    constexpr float small = 0.03f;  // the size of the body's polygons, which are sorted by height
    const auto above = [](float height) { return std::ranges::lower_bound(ofBody, height, {}, [](const Corner& corner) { return corner.at.y; }); };
    const auto [low, high] = std::minmax({from.y, from.y + way.y * reach});
    const std::span<const Corner> near{above(low - small), above(high + small)};
    const std::pair<const Solid*, std::span<const Corner>> worn[] = {{&FineBody(), near}, {&socks_, ofSocks_}, {&clothes_, ofClothes_}};
    for (const auto& [solid, corners] : worn)
        for (const Corner& first : corners) {
            if (const float up = first.at.y - from.y; way.y == 0 && up * up > first.reach) continue;
            const Vector3 to = first.at - from, aside = to - way * Maths::Dot(to, way);
            if (Maths::Dot(aside, aside) > first.reach || (limb == Limb::Trunk ? first.isOfArm : limb == Limb::Arm && !first.touchesArm)) continue;
            const Polygon& polygon = solid->polygons[first.polygon];
            const auto& c = polygon.corners;
            const Vertex& a = solid->vertices[c[0]];
            for (const int second : {1, 2}) {
                const Vertex &b = solid->vertices[c[second]], &d = solid->vertices[c[second + 1]];
                const Vector3 one = b.at - a.at, other = d.at - a.at, across = Maths::Cross(way, other);
                const float area = Maths::Dot(one, across);
                if (std::abs(area) < 1e-12f) continue;
                const Vector3 off = from - a.at, turned = Maths::Cross(off, one);
                const float u = Maths::Dot(off, across) / area, v = Maths::Dot(way, turned) / area, t = Maths::Dot(other, turned) / area;
                constexpr float rim = 1e-3f;  // a ray that hits an edge must not slip between two triangles
                if (u < -rim || v < -rim || u + v > 1 + rim || t < far || t > reach) continue;
                far = t;
                found = Vertex::None();
                found->Add(a, 1 - u - v), found->Add(b, u), found->Add(d, v);
                const Vector3 normal = Maths::Normalize(Maths::Cross(one, other) * 1e4f);
                found->normal = Maths::Dot(normal, way) < 0 ? -normal : normal;
                found->bare = {}, found->place = {};
            }
        }
    return found;
}

std::optional<Vertex> Outfit::Find(Limb limb, int side, float angle, float along) const {
    const float a = angle * Maths::ToRadians, out = side ? 1.0f : -1.0f;
    const float middle = -0.022f * SmoothStep(1.17f, 1.26f, along);  // the neck lies farther back than the trunk
    if (limb == Limb::Trunk) return FindEnd(limb, {0, along, middle}, {std::sin(a) * out, 0, std::cos(a)});
    if (limb == Limb::Leg) return FindEnd(limb, {out * 0.065f, along, 0}, {out * std::sin(a), 0, std::cos(a)});
    const Bone &arm = Skeleton::Standard().bones[Bones::Side(Bones::UpperArmL, side)], &hand = Skeleton::Standard().bones[Bones::Side(Bones::HandL, side)];
    const Vector3 palm = hand.turn * Vector3(0, 1, 0), ahead{0, 0, 1};
    return FindEnd(limb, arm.at + arm.turn * Vector3(along * Wrist, 0, 0), Maths::Normalize(ahead * std::cos(a) - palm * std::sin(a)));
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

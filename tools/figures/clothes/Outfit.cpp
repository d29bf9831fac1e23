#include "tools/figures/clothes/Outfit.h"

#include <stdexcept>

#include "tools/shared/Curve.h"
#include "tools/shared/Picture.h"

namespace tools::figures {

namespace {

// Metres; the arguments `seen` of MakeBody. Cloth hides more than skin.
constexpr float SeenOnSkin = 0.0016f, SeenOnCloth = 0.0028f;

// Cloth is shaded toward the sides of the waist.
Color Shading(const Vertex& v) {
    if (!IsTrunk(v)) return {1, 1, 1};
    const float side = SmoothStep(0.025f, 0.095f, std::abs(v.at.x)) * SmoothStep(1.13f, 1.04f, v.at.y) * SmoothStep(0.92f, 0.98f, v.at.y);
    return Maths::Lerp(Color(1, 1, 1), Color(0.74f, 0.68f, 0.80f), 0.6f * side);
}

}  // namespace

const Solid& Tailor::FineBody() {
    static const Solid body = MakeBody(0);
    return body;
}

const Solid& Tailor::ClothBody() {
    static const Solid body = MakeBody(SeenOnCloth);
    return body;
}

Tailor::Tailor(const std::map<std::string, Color>& palette, Skeleton& skeleton) : palette_(palette), skeleton_(skeleton) {}

Dye Tailor::DyeOf(const JsonValue& name, const char* usual) const {
    std::string text(name.IsText() ? name.Text() : usual);
    Dye dye;
    if (const size_t kind = text.find(' '); kind != text.npos) {
        const std::string cloth = text.substr(kind + 1);
        text.resize(kind);
        constexpr std::pair<std::string_view, Cloth> cloths[] = {{"gloss", Gloss}, {"plaid", Plaid}, {"spangles", Spangles}, {"glow", Glowing}, {"dots", Dots},
                                                                 {"stripes", Stripes}, {"knit", Knit}, {"blossoms", Blossoms}};
        const auto* const known = std::ranges::find(cloths, cloth, [](const auto& each) { return each.first; });
        if (known == std::end(cloths)) throw std::runtime_error("there is no cloth \"" + cloth + "\"");
        dye.material = known->second;
    }
    if (text.starts_with('#')) dye.color = FromHex(text);
    else if (text == "own") dye = {{0.95f, 0.95f, 0.95f}, OwnColor};
    else if (const auto known = palette_.find(text); known != palette_.end()) dye.color = known->second;
    else throw std::runtime_error("there is no colour \"" + text + "\"");
    return dye;
}

Trim Tailor::TrimOf(const Details& piece, float usual) const {
    const float width = piece.Number("trimWidth", usual);
    return piece["trim"].IsText() ? Trim{width, DyeOf(piece["trim"])} : Trim{};
}

float Tailor::Height(const std::vector<Worn>& worn, const Vertex& v) {
    float high = 0;
    for (const Worn& each : worn)
        if (const float share = SmoothStep(-0.012f, 0, each.field(v)); share > 0) high = std::max(high, share * std::max(each.above(v), high + Apart));
    return high;
}

void Tailor::RemoveBelow(const Field& field, const Field& above) {
    ofSocks_.all.clear(), ofClothes_.all.clear();
    constexpr float least = 0.004f;  // what would look out by less ends below the new piece
    for (Solid* below : {&socks_, &clothes_})
        *below = below->Cut([&](const Vertex& v) {
            if (v.bare == Vector3()) return 1.0f;
            Vertex bare = v;
            bare.at = v.bare;
            const float inside = field(bare);
            return std::min(0.002f + 2.5f * std::max(0.0f, above(bare) - 0.004f), v.inside - least) - inside;
        });
}

// Gives the polygons of the arms corners of their own, since other folds are painted on them. Returns which these are.
static std::vector<bool> CutOffSleeves(Solid& cloth) {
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

Vector2 Tailor::PlaceOn(Panel panel, const Vertex& v, int material) const {
    if (!HasFolds(material) && panel != Panel::Sleeve) return {v.at.x * 14, v.at.y * 14};
    const auto turned = [](float x, float z) { return std::abs(std::atan2(x, z)) * Maths::ToDegrees; };
    if (panel == Panel::Leg) return OnPanel(panel, turned(v.at.z, 0.0735f - std::abs(v.at.x)), v.at.y);
    if (panel != Panel::Sleeve) return OnPanel(panel, turned(v.at.z, v.at.x), v.at.y);
    const Bone& arm = Skeleton::Standard().bones[v.at.x > 0 ? Bones::KataR : Bones::KataL];
    const Vector3 off = v.at - arm.at, way = arm.turn * Vector3(1, 0, 0), across = off - way * Maths::Dot(off, way);
    const float outward = Maths::Dot(across, Maths::Cross({0, 0, v.at.x > 0 ? 1.0f : -1.0f}, way));
    if (HasFolds(material)) return OnPanel(panel, turned(std::abs(outward), across.z), DownArm(v));
    return {std::atan2(across.z, outward) * Maths::ToDegrees / 134, DownArm(v) * 14};  // the pattern meets itself on the side of the body
}

void Tailor::Cover(const Field& field, const Field& told, Dye dye, const Trim& trim, Panel panel, bool hides, const Field& mitre) {
    const Field above = [&](const Vertex& v) {
        const float high = Height(worn_, v);
        return high > 0 ? std::max(told(v), high + Apart) : told(v);
    };
    RemoveBelow(field, above);
    const Field& edge = trim.edge ? trim.edge : field;
    const auto cut = [&](Solid cloth, const Dye& colored, float more, float seam) {  // seam: how far from the edge cloth and trim meet
        if (cloth.polygons.empty()) return;
        const std::vector<bool> isSleeve = panel == Panel::Shirt || panel == Panel::Bodice ? CutOffSleeves(cloth) : std::vector<bool>(cloth.vertices.size());
        std::vector<float> lifts;
        std::vector<bool> isSeam;
        for (const Vertex& v : cloth.vertices) lifts.push_back(above(v) + more), isSeam.push_back(std::abs(edge(v) - seam) < 0.0006f);
        const std::vector<Vector3> normals = cloth.Normals();
        size_t i = 0;
        cloth.Each([&](Vertex& v) {
            Vector3 out = normals[i];
            if (IsTrunk(v)) out.y *= SmoothStep(0.018f, 0.008f, lifts[i]);  // loose cloth hangs straight down from the bust
            v.bare = v.at, v.inside = field(v);
            v.at += Maths::Normalize(out) * lifts[i++];
        });
        i = 0;
        cloth.Each([&](Vertex& v) {
            if (lifts[i++] > 0.010f) v.normal = {};  // the body's own normals suit only cloth that lies close to it
            v.color = colored.color * Maths::Lerp(Shading(v), Color(1, 1, 1), SmoothStep(0.006f, 0.022f, lifts[i - 1]) * 0.6f);
            // There is hardly any outline where sleeves are sewn on.
            v.color.a = 0.9f - 0.75f * SmoothStep(0.030f, 0.008f, std::abs(DownArm(v))) * SmoothStep(1.12f, 1.15f, v.at.y);
            // Nor around the neck, where skin would come through between line and cloth.
            if (IsTrunk(v)) v.color.a *= 1 - 0.8f * SmoothStep(0.008f, 0.002f, v.inside) * SmoothStep(1.13f, 1.16f, v.at.y);
            v.place = PlaceOn(isSleeve[i - 1] ? Panel::Sleeve : panel, v, colored.material);
        });
        cloth.SetMaterial(colored.material);
        cloth.AddRims(0.0035f + more, [&](int corner) { return !isSeam[corner]; });
        clothes_.Append(cloth);
    };
    Solid divided;
    if (mitre) {
        divided = ClothBody().Cut(mitre);
        divided.Append(ClothBody().Cut([&](const Vertex& v) { return -mitre(v); }));
    }
    const Solid& whole = mitre ? divided : ClothBody();
    if (trim.width > 0) {
        constexpr float lap = 0.002f;  // how far the cloth continues under the trim
        cut(whole.Cut([&](const Vertex& v) { return std::min(field(v), edge(v) - trim.width + lap); }), dye, 0, trim.width - lap);
        // Cuts in two steps, because a trim may be narrower than the body's polygons.
        cut(whole.Cut(field).Cut([&](const Vertex& v) { return trim.width - edge(v); }), trim.dye, 0.0009f, trim.width);
    } else cut(whole.Cut(field), dye, 0, 1);
    if (hides) hidden_.push_back([field](const Vertex& v) { return field(v) - Below; });
    worn_.push_back({field, told});
}

Solid Tailor::Finish() {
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

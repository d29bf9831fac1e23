/*
 * Builds a figure's clothes as meshes by cutting them out of the body's own surface and lifting
 * them off it. A piece is described by two functions of a vertex: a field in metres, positive
 * inside the outline and zero at its edge, and a distance from the skin. Put reads the options,
 * and functions such as Top or Legs hand both to Cover, which trims the cloth below, cuts, lifts
 * and colours the new cloth and adds it to clothes_. Pieces must come from the inside out, since
 * Cover stacks each on those in worn_. Finish joins the skin that hidden_ leaves visible with
 * socks_ and clothes_.
 */
#include "tools/figures/clothes/Tailor.h"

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
    // Steps with their limits reversed fall instead of rise: the second factor is 1 up to a height
    // of 1.04 and 0 from 1.13 on. The product is therefore full only at the sides, between 0.98
    // and 1.04.
    const float side = SmoothStep(0.025f, 0.095f, std::abs(v.at.x)) * SmoothStep(1.13f, 1.04f, v.at.y) * SmoothStep(0.92f, 0.98f, v.at.y);
    return Maths::Lerp(Color(1, 1, 1), Color(0.74f, 0.68f, 0.80f), 0.6f * side);
}

}  // namespace

// Made once, on the first call, and kept until the program ends. SkinNear stores pointers to its
// vertices, so it must stay unchanged.
const Solid& Tailor::FineBody() {
    static const Solid body = MakeBody(0);
    return body;
}

const Solid& Tailor::ClothBody() {
    static const Solid body = MakeBody(SeenOnCloth);
    return body;
}

// Finds how far the chest reaches in a direction, in radians from the front, so that Top can let
// cloth fall straight down from there. The largest radius in each sector of 10 degrees is found
// once, smoothed, and then interpolated.
float Tailor::ChestRadius(float angle) {
    constexpr int sectors = 36;
    static const std::vector<float> reaches = [] {
        std::vector<float> far(sectors);
        for (const Vertex& v : FineBody().vertices) {
            if (!IsTrunk(v) || v.at.y < 1.08f || v.at.y > 1.15f) continue;
            // atan2 gives -0.5 to 0.5 turns. Adding a whole turn keeps the index positive, and the
            // remainder takes it back: straight ahead is 1 * 36, which becomes sector 0.
            const float turn = std::atan2(v.at.x, v.at.z) / (2 * Maths::Pi) + 1;
            float& most = far[size_t(turn * sectors) % sectors];
            most = std::max(most, Maths::Length(Vector2(v.at.x, v.at.z)));
        }
        for (int round = 0; round < 3; ++round) {  // cloth is smooth
            const std::vector<float> last = far;
            // Reads from the copy, so that a sector already smoothed in this round doesn't affect
            // its neighbour. The weights add up to 1: a lone peak of 0.04 becomes 0.02, with 0.01
            // on both sides.
            for (int i = 0; i < sectors; ++i) far[i] = (last[(i + sectors - 1) % sectors] + 2 * last[i] + last[(i + 1) % sectors]) / 4;
        }
        return far;
    }();
    // A sector's value belongs to its middle, hence the half. Angle 0 gives 35.5, which is the
    // mean of sectors 35 and 0. The angle must be more than about -2 pi, or the position would be
    // negative; results of atan2 are.
    const float turn = (angle / (2 * Maths::Pi) + 1) * sectors - 0.5f, share = turn - std::floor(turn);
    return reaches[size_t(turn) % sectors] * (1 - share) + reaches[(size_t(turn) + 1) % sectors] * share;
}

Tailor::Tailor(const std::map<std::string, Color>& palette, Skeleton& skeleton) : palette_(palette), skeleton_(skeleton) {}

// Reads a colour, optionally followed by a space and a cloth: "red plaid" is the palette's red
// with the material Plaid. If the value is no text, `usual` is read the same way. Unknown colours
// and cloths throw, so a misspelt name can't go unnoticed.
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
    // The palette is searched last, so an entry called "own" or one beginning with # would not be
    // found.
    if (text.starts_with('#')) dye.color = FromHex(text);
    else if (text == "own") dye = {{0.95f, 0.95f, 0.95f}, OwnColor};
    else if (const auto known = palette_.find(text); known != palette_.end()) dye.color = known->second;
    else throw std::runtime_error("there is no colour \"" + text + "\"");
    return dye;
}

// The width counts only together with a trim colour; without one, a default Trim is returned
// whatever the width says.
Trim Tailor::TrimOf(const Details& piece, float usual) const {
    const float width = piece.Number("trimWidth", usual);
    return piece["trim"].IsText() ? Trim{width, DyeOf(piece["trim"])} : Trim{};
}

// Finds how high the clothes already worn reach above the skin at this vertex, 0 where there are
// none. The list must be in the order of dressing, because each layer is raised to at least Apart
// above the ones before it. A layer's influence fades out over 12 mm beyond its edge, so cloth on
// top slopes down instead of dropping in a step.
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
            // Cover notes for its vertices where they were on the body. Parts built without that,
            // such as the soles of shoes, are not cut.
            if (v.bare == Vector3()) return 1.0f;
            Vertex bare = v;
            bare.at = v.bare;
            // Fields describe places on the body, so the new piece is measured where the old cloth
            // was before it was lifted.
            const float inside = field(bare);
            // The old cloth stays where this is positive. It continues 2 mm under the new piece,
            // and farther if that lies high and one can look under it: at 0.010 it is 0.002 + 2.5
            // * 0.006 = 0.017. The second limit removes old cloth whose edge is nearly the same:
            // if it reaches 3 mm farther than the new piece, 0.003 - 0.004 is negative and it goes
            // entirely.
            return std::min(0.002f + 2.5f * std::max(0.0f, above(bare) - 0.004f), v.inside - least) - inside;
        });
}

// Gives the polygons of the arms corners of their own, since other folds are painted on them. Returns which these are.
static std::vector<bool> CutOffSleeves(Solid& cloth) {
    // The index of each corner's copy, or -1. Neighbouring sleeve polygons find the same copy
    // here, so the sleeve stays in one piece and comes apart only from the trunk.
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
    // Corners that only sleeves used are left over now. Dropping them can change the indices, so
    // the sleeves are looked up anew afterwards instead of being marked in the loop above.
    cloth.DropUnused();
    std::vector<bool> isOfSleeve(cloth.vertices.size());
    for (const Polygon& polygon : cloth.polygons)
        if (isSleeve(polygon))
            for (const int corner : polygon.corners) isOfSleeve[corner] = true;
    return isOfSleeve;
}

// Finds the place of a vertex in the pattern or the painted folds. Cloth without folds, except on
// sleeves, is projected from the front, with 14 units per metre; cloth with folds is unrolled by
// angle and height.
Vector2 Tailor::PlaceOn(Panel panel, const Vertex& v, int material) const {
    if (!HasFolds(material) && panel != Panel::Sleeve) return {v.at.x * 14, v.at.y * 14};
    // Without its sign the angle runs from 0 to 180 degrees, so two halves share the same folds.
    // On the trunk it is 0 at one side, 90 in the middle of both front and back, and 180 at the
    // other side.
    const auto turned = [](float x, float z) { return std::abs(std::atan2(x, z)) * Maths::ToDegrees; };
    // Measured around an axis 0.0735 from the middle, so that both legs are mirror images: 0 is
    // the inside of the leg, 180 its outside.
    if (panel == Panel::Leg) return OnPanel(panel, turned(v.at.z, 0.0735f - std::abs(v.at.x)), v.at.y);
    if (panel != Panel::Sleeve) return OnPanel(panel, turned(v.at.z, v.at.x), v.at.y);
    const Bone& arm = Skeleton::Standard().bones[v.at.x > 0 ? Bones::KataR : Bones::KataL];
    // Splits the way from the shoulder bone into a part along the arm and the part across it,
    // which gives the direction around the arm however the arm is turned.
    const Vector3 off = v.at - arm.at, way = arm.turn * Vector3(1, 0, 0), across = off - way * Maths::Dot(off, way);
    const float outward = Maths::Dot(across, Maths::Cross({0, 0, v.at.x > 0 ? 1.0f : -1.0f}, way));
    if (HasFolds(material)) return OnPanel(panel, turned(std::abs(outward), across.z), DownArm(v));
    return {std::atan2(across.z, outward) * Maths::ToDegrees / 134, DownArm(v) * 14};  // the pattern meets itself on the side of the body
}

// Dresses the body in one piece. `field` is its outline, `told` its distance from the skin if
// nothing lies below, and `hides` whether skin under it may be left out. An empty `mitre` means
// that the body need not be divided first. The order matters: the cloth below is trimmed first,
// and the piece joins worn_ last.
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
        // Measured before a vertex is moved, since the fields expect places on the body. The same
        // holds for the normals below, which also need the corners that the sleeves have just been
        // given.
        for (const Vertex& v : cloth.vertices) lifts.push_back(above(v) + more), isSeam.push_back(std::abs(edge(v) - seam) < 0.0006f);
        const std::vector<Vector3> normals = cloth.Normals();
        size_t i = 0;
        cloth.Each([&](Vertex& v) {
            Vector3 out = normals[i];
            // Cloth lifted by 18 mm or more moves only sideways, and at 13 mm the vertical part is
            // halved.
            if (IsTrunk(v)) out.y *= SmoothStep(0.018f, 0.008f, lifts[i]);  // loose cloth hangs straight down from the bust
            // RemoveBelow needs both values when a later piece is put on, and they can't be found
            // again once the vertex has moved.
            v.bare = v.at, v.inside = field(v);
            v.at += Maths::Normalize(out) * lifts[i++];
        });
        i = 0;
        cloth.Each([&](Vertex& v) {
            // The index moves on here, hence i - 1 in the rest of this function.
            if (lifts[i++] > 0.010f) v.normal = {};  // the body's own normals suit only cloth that lies close to it
            v.color = colored.color * Maths::Lerp(Shading(v), Color(1, 1, 1), SmoothStep(0.006f, 0.022f, lifts[i - 1]) * 0.6f);
            // There is hardly any outline where sleeves are sewn on.
            v.color.a = 0.9f - 0.75f * SmoothStep(0.030f, 0.008f, std::abs(DownArm(v))) * SmoothStep(1.12f, 1.15f, v.at.y);
            // Nor around the neck, where skin would come through between line and cloth.
            if (IsTrunk(v)) v.color.a *= 1 - 0.8f * SmoothStep(0.008f, 0.002f, v.inside) * SmoothStep(1.13f, 1.16f, v.at.y);
            v.place = PlaceOn(isSleeve[i - 1] ? Panel::Sleeve : panel, v, colored.material);
        });
        cloth.SetMaterial(colored.material);
        // Rims come after the loops above because the lists are indexed by the cloth's own
        // corners. Where cloth and trim meet there is no rim, which would show as a ridge between
        // them.
        cloth.AddRims(0.0035f + more, [&](int corner) { return !isSeam[corner]; });
        clothes_.Append(cloth);
    };
    Solid divided;
    // Cuts the body along the line where `mitre` is zero and keeps both halves. Nothing is lost,
    // but polygon edges now follow that line, so a trim can turn a sharp corner there instead of
    // having it cut off by a polygon that spans it.
    if (mitre) {
        divided = ClothBody().Cut(mitre);
        divided.Append(ClothBody().Cut([&](const Vertex& v) { return -mitre(v); }));
    }
    const Solid& whole = mitre ? divided : ClothBody();
    if (trim.width > 0) {
        constexpr float lap = 0.002f;  // how far the cloth continues under the trim
        // With a trim of 0.008, the cloth begins 0.006 from the edge and the trim ends at 0.008.
        // The trim is lifted 0.9 mm more, so it covers the 2 mm they share.
        cut(whole.Cut([&](const Vertex& v) { return std::min(field(v), edge(v) - trim.width + lap); }), dye, 0, trim.width - lap);
        // Cuts in two steps, because a trim may be narrower than the body's polygons.
        cut(whole.Cut(field).Cut([&](const Vertex& v) { return trim.width - edge(v); }), trim.dye, 0.0009f, trim.width);
    } else cut(whole.Cut(field), dye, 0, 1);
    // Kept until Finish, so the field is copied: the reference ends with this call. Subtracting
    // Below lets the skin continue a little under the cloth's edge, so that no gap opens there.
    if (hides) hidden_.push_back([field](const Vertex& v) { return field(v) - Below; });
    // Not earlier, because `above` reads worn_ and would raise the piece over itself. The plain
    // distance is stored, as Height does the stacking again.
    worn_.push_back({field, told});
}

// Measures how far a vertex is outside a neckline that lies close around the neck. Behind, that is
// a circle around the neck; ahead, a curve that rises from `front` in the middle to `high` at the
// neck's side. `bend` shapes it: near 1 it is a V, above 2 a round bow. It must not be below 1, or
// the power would be infinite in the middle.
float Tailor::AroundNeck(const Vertex& v, float front, float bend) {
    constexpr float wide = 0.041f, high = 1.262f;  // where the neck begins
    const float behind = std::max(std::hypot(v.at.x, v.at.z + 0.024f) - wide, 1.225f - v.at.y);
    const float aside = std::pow(std::abs(v.at.x) / wide, bend - 1) * (high - front) / wide, steep = bend * aside;
    // Dividing by the slope's length turns a vertical distance into one roughly at right angles to
    // the curve, so a trim keeps its width on steep parts. For "round" at the neck's side the
    // slope is about 2.1, and 10 mm of height count as about 4 mm.
    const float ahead = (front + aside * std::abs(v.at.x) - v.at.y) / std::sqrt(1 + steep * steep);
    return std::min(Maths::Lerp(behind, ahead, SmoothStep(-0.018f, 0.012f, v.at.z)), 0.2f);
}

float Tailor::Neckline(const Vertex& v, std::string_view kind) const {
    if (kind == "v") return AroundNeck(v, Heights::Chest, 1.05f);
    if (kind == "collar") return AroundNeck(v, Heights::Shoulders, 1.3f);
    if (kind == "round") return AroundNeck(v, 1.222f, 2.2f);
    struct Cut {
        float front, back, side, bend;
    };
    // The last line serves "wide" and whatever else has not been handled.
    const Cut cut = kind == "high"     ? Cut{1.285f, 1.29f, 0.06f, 2}
                    : kind == "square" ? Cut{1.178f, 1.215f, 0.065f, 7}
                    : kind == "sweet"  ? Cut{1.150f, Heights::Chest, 0.5f, 2}
                    : kind == "bare"   ? Cut{Heights::Chest, 1.170f, 0.5f, 2}
                                       : Cut{1.205f, 1.225f, 0.088f, 3};
    const float x = std::abs(v.at.x), t = SmoothStep(-0.035f, 0.005f, v.at.z);
    const float middle = cut.back + (cut.front - cut.back) * t;
    // Rises from `middle` to 1.295 at a distance of `side`. A large `bend` keeps the bottom flat:
    // halfway to the side, "square" with its 7 has risen by only 1/128 of the way.
    float edge = middle + (1.295f - middle) * std::pow(x / cut.side, cut.bend);
    // Replaces the curve by an arch on each side, highest at about 0.056 from the middle: 1.170 in
    // front. The arches fade out toward the back, where the edge is level at 1.168.
    if (kind == "sweet") edge = 1.150f + (1.168f - 1.150f) * (1 - t) + 0.020f * std::sin(std::min(x / 0.10f, 1.0f) * Maths::Pi * 0.9f) * t;
    if (kind == "bare") edge = middle;
    return std::min(edge - v.at.y, 0.2f);
}

// Measures how far a vertex is beside the gap in front, negative within it. Without a gap, and at
// the back, it returns 0.2, the same limit as for necklines, so that it doesn't decide the minimum
// it is used in.
float Tailor::Gap(const Vertex& v, float half) {
    if (half <= 0 || v.at.z < -0.012f) return 0.2f;
    // A gap with a half of 0.04 widens to 0.05 at the height of 1.12 and then narrows to 0.033 at
    // the neck, which doesn't depend on `half`.
    const float wide = Maths::Lerp(half * (1 + 0.25f * SmoothStep(1.04f, 1.12f, v.at.y)), 0.033f, SmoothStep(1.15f, 1.23f, v.at.y));
    return std::abs(v.at.x) - wide + 0.2f * SmoothStep(0.004f, -0.012f, v.at.z);
}

// Finds the vertex of the fine body nearest to a place. The vertices are sorted by height once;
// the search starts at the height asked for and goes up, then down, until the difference in height
// alone exceeds the best distance.
const Vertex& Tailor::SkinNear(Vector3 at) {
    static const std::vector<std::pair<Vector3, const Vertex*>> places = [] {
        std::vector<std::pair<Vector3, const Vertex*>> all;
        for (const Vertex& v : FineBody().vertices) all.emplace_back(v.at, &v);
        std::ranges::stable_sort(all, {}, [](const auto& place) { return place.first.y; });
        return all;
    }();
    const auto middle = std::ranges::lower_bound(places, at.y, {}, [](const auto& place) { return place.first.y; });
    const Vertex* nearest = nullptr;
    float least = 1e9f;
    // Also notes the vertex if it is the nearest so far, so both loops below do their work in
    // their conditions.
    const auto isTooFar = [&](const auto& place) {
        const Vector3 way = place.first - at;
        if (const float far = Maths::Dot(way, way); far < least) least = far, nearest = place.second;
        return way.y * way.y > least;
    };
    for (auto above = middle; above != places.end() && !isTooFar(*above);) ++above;
    for (auto below = middle; below != places.begin() && !isTooFar(*--below);) {}
    return *nearest;
}

// Positive on the trunk's side of the seam where sleeves are sewn on. The pairs are a height and
// the seam's distance from the middle there.
float Tailor::Armhole(const Vertex& v) {
    static const Curve seam{{1.00f, 0.170f}, {1.09f, 0.130f}, {1.125f, 0.118f}, {1.15f, 0.105f}, {1.175f, 0.0925f}, {1.20f, 0.0870f}, {1.225f, 0.0900f}};
    return seam(v.at.y) - std::abs(v.at.x);
}

// Puts on one piece, above those put on before. A kind that isn't listed is taken for a tie.
// Sleeves have to come before a vest, since Top looks at hasSleeves_.
void Tailor::Put(const JsonValue& told) {
    const Details piece(told);
    const std::string_view kind = piece["piece"].Text();
    if (kind == "top") Top(piece);
    else if (kind == "sleeves") Sleeves(piece), hasSleeves_ = true;
    else if (kind == "skirt") Skirt(piece);
    else if (kind == "legs") Legs(piece);
    else if (kind == "socks") Socks(piece);
    else if (kind == "shoes") Shoes(piece);
    else if (kind == "gloves") Gloves(piece);
    else if (kind == "collar") Collar(piece);
    else if (kind == "belt") Belt(piece);
    else if (kind == "patch") Patch(piece);
    else if (kind == "frill") Frill(piece);
    else if (kind == "cape") Cape(piece);
    else if (kind == "drop") Drop(piece);
    else if (kind == "line") Line(piece);
    else Tie(piece);
    piece.CheckAsked();
}

// Above each function: its piece's options in content/figures/costumes.json. All pieces have a color. trim: a band's color; trimWidth: its width

// neck (round high v square sweet bare wide collar), low (height of its lower end), thick, trim, trimAt (all, hem, neck, front: all but the armholes, gap),
// hangs (1: below the chest it falls straight down), blouse (how far it bulges above its hem), open (half the width of a gap in front); sleeves (their
// length: 0..1 of the arm), cuff (how much they widen)
void Tailor::Top(const Details& piece) {
    const float low = piece.Number("low", 0.985f), thick = piece.Number("thick", 0.0035f), open = piece.Number("open", 0);
    const float hangs = piece.Number("hangs", 0), blouse = piece.Number("blouse", 0), hem = piece.Number("trimWidth", 0.008f);
    // Turned from a share into metres, to be compared with DownArm.
    const float sleeves = piece.Number("sleeves", 0) * Wrist, wide = piece.Number("cuff", 0);
    const bool hasSleeves = sleeves > 0;
    const std::string_view neck = piece.Choice("neck", {"round", "high", "v", "square", "sweet", "bare", "wide", "collar"});
    const bool isBare = neck == "sweet" || neck == "bare";
    Trim trim = TrimOf(piece, 0.008f);
    const std::string_view trimmed = piece.Choice("trimAt", {"all", "hem", "neck", "front", "gap"});
    const float inward = hasSleeves_ && !hasSleeves ? 0.013f : 0;  // a vest ends where the sleeves below it are sewn on, and outside of the collar
    const float wider = neck == "v" || neck == "round" ? 0.8f * inward : 0;
    // The field is kept in worn_ and hidden_ after this function ends, so it copies its options.
    // It also holds `this`, so the Tailor must stay where it is.
    const Field opening = [=, this](const Vertex& v) { return std::min(Neckline(v, neck) - wider, Gap(v, open)); };
    const Field front = [=](const Vertex& v) { return std::min(opening(v), v.at.y - low); };
    // For "all" no edge is set, and Cover measures the trim from the whole outline, armholes
    // included.
    if (trimmed == "hem") trim.edge = [=](const Vertex& v) { return v.at.y - low; };
    if (trimmed == "neck") trim.edge = opening;
    if (trimmed == "front") trim.edge = front;
    if (trimmed == "gap") trim.edge = [=](const Vertex& v) { return std::min(Gap(v, open), v.at.y - low); };
    Cover([=](const Vertex& v) {
        return IsLeg(v) ? front(v) : std::min(front(v), hasSleeves && !isBare ? sleeves - DownArm(v) : Armhole(v) - inward);
    }, [=](const Vertex& v) {
        if (!IsArm(v)) {
            // How far the body recedes from the chest's radius in this direction: with 0.11 at the
            // chest and 0.08 at the waist, fully hanging cloth gets 0.03 of extra distance.
            const float inside = hangs > 0 ? ChestRadius(std::atan2(v.at.x, v.at.z)) - Maths::Length(Vector2(v.at.x, v.at.z)) : 0;
            // At the waist, it hangs closer to her sides.
            const float drawn = 1 - 0.8f * SmoothStep(0.02f, 0.07f, std::abs(v.at.x)) * SmoothStep(1.09f, 1.03f, v.at.y);
            const float above = v.at.y - low, waves = 1 + 0.45f * std::sin(4 * std::atan2(v.at.x, v.at.z) + 1) * SmoothStep(0.12f, 0.04f, above);
            // With a hem of 0.008, the bulge begins 8 mm above the lower end, is full from 38 to
            // 50 mm and is gone at 130 mm.
            const float full = blouse * waves * SmoothStep(hem, hem + 0.030f, above) * SmoothStep(0.13f, 0.05f, above);
            const float gathered = blouse > 0 ? Maths::Lerp(0.25f, 1.0f, SmoothStep(0.5f * hem, hem + 0.040f, above)) : 1;  // its hem is tight
            const float free = SmoothStep(0, 0.025f, opening(v));  // around the neck, it lies on what is below
            return Maths::Lerp(std::min(thick, 0.003f), thick, free) + full + hangs * std::max(inside, 0.0f) * SmoothStep(1.12f, 1.07f, v.at.y) * drawn * gathered;
        }
        // Squared below, so a sleeve widens mostly near its end: halfway down it has a quarter of
        // `cuff`.
        const float t = sleeves > 0 ? Maths::Clamp01(DownArm(v) / sleeves) : 0;
        return thick + wide * t * t;
    }, DyeOf(piece["color"]), trim, isBare ? Panel::Bodice : Panel::Shirt, true,
       open > 0 ? Field([=](const Vertex& v) { return v.at.y - low - std::abs(v.at.x) + open; }) : Field());
}

// length 0 (briefs) .. 1 (to the ankles), loose, flare (at the hem), high, trim
void Tailor::Legs(const Details& piece) {
    // The usual length of 0.2 reaches 0.07 + 0.14 = 0.21 down the leg. Below a length of 0.1 they
    // lie close unless `loose` is given.
    const float to = 0.07f + piece.Number("length", 0.2f) * 0.70f, loose = piece.Number("loose", to < 0.14f ? 0 : 0.004f);
    const float high = piece.Number("high", 1.0f), wide = piece.Number("flare", 0);
    Cover([=](const Vertex& v) {
        // By height alone, the parts of the arms below the waistband would be included.
        if (IsArm(v)) return -0.1f;
        return IsLeg(v) ? std::min(to - DownLeg(v), high - v.at.y) : std::min(high - v.at.y, 0.1f);
    }, [=](const Vertex& v) {
        const float t = IsLeg(v) ? Maths::Clamp01(DownLeg(v) / to) : 0, apart = SmoothStep(0.002f, 0.05f, std::abs(v.at.x));  // its legs don't meet
        return 0.0030f + (loose * SmoothStep(1.0f, 0.85f, v.at.y) + wide * t * t) * apart;
    }, DyeOf(piece["color"]), TrimOf(piece, 0.010f), Panel::Leg);
    // Normals between the legs point down, which would look dark, so they are turned to the front or the back.
    const std::vector<Vector3> normals = clothes_.Normals();
    for (size_t i = 0; i < normals.size(); ++i) {
        Vertex& v = clothes_.vertices[i];
        const float turned = SmoothStep(0.070f, 0.035f, std::abs(v.at.x)) * SmoothStep(0.90f, 0.86f, v.at.y) * SmoothStep(0.62f, 0.72f, v.at.y);
        // Vertices without a noted place on the body, such as those of soles, keep their normals.
        if (v.bare != Vector3() && turned > 0) v.normal = Maths::Normalize(Maths::Lerp(normals[i], {0, 0, v.at.z < -0.02f ? -1.0f : 1.0f}, turned) * 10);
    }
}

// height: how much of the leg they cover; trim: a band at the top
void Tailor::Socks(const Details& piece) {
    const float from = 0.78f - piece.Number("height", 0.4f) * 0.78f;
    // Socks are made as if she wore nothing else: all other clothes lie above them.
    Solid clothes = std::exchange(clothes_, {});
    // With both lists empty, Cover measures from the skin and leaves the other clothes uncut.
    std::vector<Worn> worn = std::exchange(worn_, {});
    Cover([=](const Vertex& v) { return IsLeg(v) ? DownLeg(v) - from : -0.1f; },
          [=](const Vertex& v) { return 0.0014f + 0.0012f * SmoothStep(from + 0.03f, from, DownLeg(v)); }, DyeOf(piece["color"]),
          TrimOf(piece, 0.012f));
    // Takes the new socks out of clothes_ and puts the other clothes back in one step. Restoring
    // worn_ then drops the socks' entry, so later pieces are not raised by them.
    socks_.Append(std::exchange(clothes_, std::move(clothes)));
    worn_ = std::move(worn);
}

// kind: pumps (strap: the colour of one around the ankle), sneakers, boots (height: how much of the leg they cover); trim
void Tailor::Shoes(const Details& piece) {
    const std::string_view kind = piece.Choice("kind", {"pumps", "sneakers", "boots"});
    const Dye dye = DyeOf(piece["color"], "dark");
    const float height = piece.Number("height", 0.3f);
    const bool isBoot = kind == "boots", isPump = kind == "pumps";
    // An empty value is no text, so the palette's "sole" is used; it must exist, as must "dark" if
    // no colour is given.
    const Dye sole = kind == "sneakers" ? DyeOf({}, "sole") : Dye{dye.color * 0.62f, Fabric};
    const float top = isBoot ? 0.085f + height * 0.70f : isPump ? 0.050f : 0.088f;
    const Field shoe = [=](const Vertex& v) {
        if (!IsLeg(v)) return -0.1f;
        float edge = top;
        // The edge is at 0.062 behind, 0.042 over the instep and 0.054 at the toes.
        if (isPump) edge = 0.062f - 0.020f * SmoothStep(-0.05f, 0.02f, v.at.z) + 0.012f * SmoothStep(0.06f, 0.10f, v.at.z);  // low over the instep
        return edge - v.at.y;
    };
    Cover(shoe, [=](const Vertex& v) {
        // The comparison counts as 0 or 1: only boots higher than 0.3 widen toward the top.
        if (isBoot) return 0.0055f + 0.006f * SmoothStep(top - 0.12f, top, v.at.y) * (height > 0.3f);
        return kind == "sneakers" ? 0.0062f : 0.0042f;
    },
       dye, TrimOf(piece, 0.012f), isBoot ? Panel::Leg : Panel::Plain);
    if (piece["strap"].IsText())
        for (const int side : {0, 1}) DrawLine(Limb::Leg, side, {{0, 0.086f}, {180, 0.092f}, {360, 0.086f}}, 0.0095f, DyeOf(piece["strap"]));
    if (kind == "sneakers") {
        const Field toes = [=](const Vertex& v) { return std::min(shoe(v), v.at.z - 0.078f - 0.6f * std::max(0.0f, v.at.y - 0.03f)); };
        // Hides no skin of its own, because the cap lies within the shoe, which has already done
        // so.
        Cover(toes, [](const Vertex&) { return 0.0062f; }, sole, {}, Panel::Plain, false);
        for (const int side : {0, 1})
            for (const float lace : {0.053f, 0.062f, 0.071f}) DrawLine(Limb::Leg, side, {{-26, lace}, {26, lace}}, 0.006f, sole);
    }
    // The sole. All but sneakers have a heel.
    for (int side = 0; side < 2; ++side) {
        const float out = side ? 1.0f : -1.0f;
        const int ashi = Bones::Side(Bones::AshiL, side), toes = Bones::Side(Bones::TsumasakiL, side);
        struct Slice {
            float z, width, low;
        };
        const float arch = kind == "sneakers" ? 0.0f : 0.0095f;
        // Ordered from heel to toes, as each slice is joined to the one before. The jump of `low`
        // to `arch` makes the front of the heel.
        const Slice slices[] = {{-0.053f, 0.010f, 0}, {-0.047f, 0.0215f, 0}, {-0.020f, 0.0255f, 0}, {-0.012f, 0.0255f, arch}, {0.026f, 0.0280f, arch * 0.9f},
                                {0.050f, 0.0315f, 0}, {0.080f, 0.0330f, 0}, {0.102f, 0.0290f, 0.001f}, {0.118f, 0.0190f, 0.003f}, {0.124f, 0.008f, 0.006f}};
        Solid solid;
        std::vector<int> last;
        for (const Slice& slice : slices) {
            // Toward the tip the sole turns inward, and its weight passes from the foot's bone to
            // that of the toes, so it bends along with them.
            const float inward = slice.z > 0.05f ? (slice.z - 0.05f) * 0.10f : 0, bent = SmoothStep(0.05f, 0.10f, slice.z);
            std::vector<int> next;
            constexpr float x[] = {-1, 1, 1.02f, -1.02f};
            for (int i = 0; i < 4; ++i) {
                const Vector3 at(out * (FootAside - inward) + x[i] * slice.width * FootSize, i < 2 ? slice.low : 0.0165f, slice.z * FootSize);
                Vertex v(at, bent > 0 ? Weights{{ashi, 1 - bent}, {toes, bent}} : Weights(ashi));
                v.color = sole.color;
                v.color.a = 0.8f;
                next.push_back(solid.Add(v));
            }
            if (!last.empty()) solid.Bridge(next, last, true, sole.material);
            else solid.Quad(next[0], next[1], next[2], next[3], sole.material);
            last = next;
        }
        // The corners run the other way round than in the first slice, so that both ends face
        // outward.
        solid.Quad(last[3], last[2], last[1], last[0], sole.material);
        solid.Face(4 * 6, {0, -1, 0});
        clothes_.Append(solid);
    }
}

// length (how much of the arm they cover, from the wrist up), fingers (false: they stay bare, and the gloves end `to` metres beyond the wrist), trim
void Tailor::Gloves(const Details& piece) {
    const float from = Wrist * (1 - piece.Number("length", 0.2f)), to = piece["fingers"].Flag(true) ? 1.0f : Wrist + piece.Number("to", 0.0f);
    Cover([=](const Vertex& v) { return IsArm(v) ? std::min(DownArm(v) - from, to - DownArm(v)) : -0.1f; },
          [=](const Vertex& v) {  // thin on fingers, which would grow together to a mitten
              // At the upper edge 1.6 mm are added, which gives 3.2 mm there, fading within 30 mm.
              return Maths::Lerp(0.0016f, 0.0004f, SmoothStep(Wrist + 0.05f, Wrist + 0.10f, DownArm(v))) + 0.0016f * SmoothStep(from + 0.03f, from, DownArm(v));
          }, DyeOf(piece["color"]),
          TrimOf(piece, 0.010f));
}

// Returns skin, socks and clothes as one solid and leaves the Tailor unchanged. The painted skin
// is made once and shared; a vertex of it stays only if it is outside the hidden part of each
// piece.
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

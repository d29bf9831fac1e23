#include "tools/figures/Tailor.h"

#include <stdexcept>

#include "tools/figures/Curve.h"
#include "tools/figures/Picture.h"

namespace Figures {

namespace {

// Near the hips, `along` is blended from -1 (trunk) to 10 (leg) and can have an arm's values, so the position tells arms from legs.
bool IsLeg(const Vertex& v) { return v.along > -0.5f && v.at.y < 0.95f && std::abs(v.at.x) < 0.2f; }
bool IsArm(const Vertex& v) { return v.along > -0.5f && !IsLeg(v); }
bool IsTrunk(const Vertex& v) { return v.along <= -0.5f; }

constexpr float Seen = 0.0016f;   // metres; the argument `seen` of MakeBody
constexpr float Apart = 0.002f;   // smallest distance between pieces of cloth
constexpr float Below = 0.011f;   // covered skin is kept up to this distance from the edge of the cloth

const Solid& FineBody() {  // used to find places on the body, and for pieces that puff out
    static const Solid body = MakeBody(0);
    return body;
}

// How far the chest reaches, at each angle from the front.
float ChestRadius(float angle) {
    constexpr int sectors = 36;
    static const std::vector<float> reaches = [] {
        std::vector<float> far(sectors);
        for (const Vertex& v : FineBody().vertices) {
            if (!IsTrunk(v) || v.at.y < 1.08f || v.at.y > 1.15f) continue;
            const float turn = std::atan2(v.at.x, v.at.z) / (2 * Maths::Pi) + 1;
            float& most = far[size_t(turn * sectors) % sectors];
            most = std::max(most, Maths::Length(Vector2(v.at.x, v.at.z)));
        }
        return far;
    }();
    const float turn = (angle / (2 * Maths::Pi) + 1) * sectors - 0.5f, share = turn - std::floor(turn);
    return reaches[size_t(turn) % sectors] * (1 - share) + reaches[(size_t(turn) + 1) % sectors] * share;
}

}  // namespace

Tailor::Tailor(const std::map<std::string, Color>& palette, Skeleton& skeleton) : palette_(palette), skeleton_(skeleton), body_(MakeBody(Seen)) {}

Dye Tailor::DyeOf(const JsonValue& name, const char* usual) const {
    std::string text(name.IsText() ? name.Text() : usual);
    Dye dye;
    if (const size_t kind = text.find(' '); kind != text.npos) {
        const std::string cloth = text.substr(kind + 1);
        text.resize(kind);
        if (cloth == "gloss") dye.material = Gloss;
        else if (cloth == "plaid") dye.material = Plaid;
        else if (cloth == "spangles") dye.material = Spangles;
        else if (cloth == "glow") dye.material = Glowing;
        else if (cloth == "lace") dye.material = Lace;
        else if (cloth == "dots") dye.material = Dots;
        else if (cloth == "stripes") dye.material = Stripes;
        else if (cloth == "knit") dye.material = Knit;
        else throw std::runtime_error("there is no cloth \"" + cloth + "\"");
    }
    if (text.starts_with('#')) dye.color = FromHex(text);
    else if (text.starts_with("own")) {
        dye.material = OwnColor;
        const float shade = text == "own-dark" ? 0.72f : text == "own-light" ? 1 : 0.95f;
        dye.color = {shade, shade, shade};
    } else if (const auto known = palette_.find(text); known != palette_.end()) dye.color = known->second;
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
    for (Solid* below : {&socks_, &clothes_})
        *below = below->Cut([&](const Vertex& v) {
            if (v.bare == Vector3()) return 1.0f;
            Vertex bare = v;
            bare.at = v.bare;
            return 0.002f + 2.5f * std::max(0.0f, above(bare) - 0.004f) - field(bare);
        });
}

void Tailor::Cover(const Field& field, const Field& told, Dye dye, const Trim& trim, bool hides, bool isFine) {
    const Field above = [&](const Vertex& v) {
        const float high = Height(worn_, v);
        return high > 0 ? std::max(told(v), high + Apart) : told(v);
    };
    RemoveBelow(field, above);
    const auto cut = [&](Solid cloth, const Dye& colored, float more, float seam) {  // seam: the field's value where cloth and trim meet
        if (cloth.polygons.empty()) return;
        std::vector<float> lifts;
        std::vector<bool> isSeam;
        for (const Vertex& v : cloth.vertices) lifts.push_back(above(v) + more), isSeam.push_back(std::abs(field(v) - seam) < 0.0006f);
        cloth.Each([](Vertex& v) { v.bare = v.at; });
        size_t i = 0;
        cloth.Inflate([&](const Vertex&) { return lifts[i++]; });
        i = 0;
        cloth.Each([&](Vertex& v) {
            if (lifts[i++] > 0.010f) v.normal = {};  // the body's own normals suit only cloth that lies close to it
            v.color = colored.color;
            v.color.a = 0.9f - 0.75f * SmoothStep(0.030f, 0.008f, std::abs(v.along)) * SmoothStep(1.12f, 1.15f, v.at.y);  // hardly any outline where sleeves are sewn on
            v.place = {v.at.x * 14, v.at.y * 14};
        });
        cloth.SetMaterial(colored.material);
        cloth.AddRims(0.0035f + more, [&](int corner) { return !isSeam[corner]; });
        clothes_.Append(cloth);
    };
    const Solid& body = isFine ? FineBody() : body_;
    if (trim.width > 0) {
        constexpr float lap = 0.002f;  // how far the cloth continues under the trim
        cut(body.Cut([&](const Vertex& v) { return field(v) - trim.width + lap; }), dye, 0, trim.width - lap);
        // Cuts in two steps, because a trim may be narrower than the body's polygons.
        cut(body.Cut(field).Cut([&](const Vertex& v) { return trim.width - field(v); }), trim.dye, 0.0009f, trim.width);
    } else cut(body.Cut(field), dye, 0, 1);
    if (hides) hidden_.push_back([field](const Vertex& v) { return field(v) - Below; });
    worn_.push_back({field, told});
}

float Tailor::Neckline(const Vertex& v, std::string_view kind) const {
    struct Cut {
        float front, back, side, bend;
    };
    const Cut cut = kind == "high"     ? Cut{1.285f, 1.29f, 0.06f, 2}
                    : kind == "v"      ? Cut{Heights::Chest, 1.255f, 0.062f, 1.05f}
                    : kind == "square" ? Cut{1.178f, 1.215f, 0.074f, 7}
                    : kind == "sweet"  ? Cut{1.150f, Heights::Chest, 0.5f, 2}
                    : kind == "bare"   ? Cut{Heights::Chest, 1.170f, 0.5f, 2}
                    : kind == "wide"   ? Cut{1.205f, 1.225f, 0.088f, 3}
                    : kind == "collar" ? Cut{Heights::Shoulders, 1.268f, 0.052f, 1.3f}
                                       : Cut{1.222f, 1.255f, 0.060f, 2.2f};
    const float x = std::abs(v.at.x), t = SmoothStep(-0.035f, 0.005f, v.at.z);
    const float middle = cut.back + (cut.front - cut.back) * t;
    float edge = middle + (1.295f - middle) * std::pow(x / cut.side, cut.bend);
    if (kind == "sweet") edge = 1.150f + (1.168f - 1.150f) * (1 - t) + 0.020f * std::sin(std::min(x / 0.10f, 1.0f) * Maths::Pi * 0.9f) * t;
    if (kind == "bare") edge = middle;
    return std::min(edge - v.at.y, 0.2f);
}

Spot Tailor::OnTrunk(float angle, float height, bool isFlat) const {
    int material = 0;
    std::optional<Vertex> v = At(Limb::Trunk, 1, angle, height, material);
    if (!v) throw std::runtime_error("there is no body at this height to attach it to");
    v->weights.Trim();
    Spot spot;
    spot.out = isFlat ? v->normal : Vector3(std::sin(angle * Maths::ToRadians), 0, std::cos(angle * Maths::ToRadians));
    spot.at = v->at + spot.out * 0.001f;
    spot.weights = v->weights;
    return spot;
}

std::optional<Vertex> Tailor::Outermost(Limb limb, Vector3 from, Vector3 way, int& material) const {
    std::optional<Vertex> found;
    float far = 0;
    const float reach = limb == Limb::Trunk ? 0.8f : 0.095f;
    for (const Solid* solid : {&FineBody(), &socks_, &clothes_})
        for (const Polygon& polygon : solid->polygons) {
            const auto& c = polygon.corners;
            const Vertex& a = solid->vertices[c[0]];
            const auto isOfArm = [&](int corner) { return solid->vertices[corner].along > -0.3f && solid->vertices[corner].along < Leg; };
            if (limb == Limb::Trunk ? std::ranges::all_of(c, isOfArm) : limb == Limb::Arm && std::ranges::none_of(c, isOfArm)) continue;
            const Vector3 to = a.at - from;
            if (Maths::Length(to - way * Maths::Dot(to, way)) > 0.09f) continue;
            for (const int second : {1, 2}) {
                const Vertex &b = solid->vertices[c[second]], &d = solid->vertices[c[second + 1]];
                const Vector3 one = b.at - a.at, other = d.at - a.at, across = Maths::Cross(way, other);
                const float area = Maths::Dot(one, across);
                if (std::abs(area) < 1e-12f) continue;
                const Vector3 off = from - a.at, turned = Maths::Cross(off, one);
                const float u = Maths::Dot(off, across) / area, v = Maths::Dot(way, turned) / area, t = Maths::Dot(other, turned) / area;
                constexpr float rim = 1e-3f;  // a ray that hits an edge must not slip between two triangles
                if (u < -rim || v < -rim || u + v > 1 + rim || t < far || t > reach) continue;
                far = t, material = solid == &FineBody() ? int(Skin) : polygon.material;
                found = Vertex::None();
                found->Add(a, 1 - u - v), found->Add(b, u), found->Add(d, v);
                const Vector3 normal = Maths::Normalize(Maths::Cross(one, other) * 1e4f);
                found->normal = Maths::Dot(normal, way) < 0 ? -normal : normal;
            }
        }
    return found;
}

std::optional<Vertex> Tailor::At(Limb limb, int side, float angle, float along, int& material) const {
    const float a = angle * Maths::ToRadians, out = side ? 1.0f : -1.0f;
    if (limb == Limb::Trunk) return Outermost(limb, {0, along, -0.022f * SmoothStep(1.17f, 1.26f, along)}, {std::sin(a) * out, 0, std::cos(a)}, material);  // the neck lies farther back
    if (limb == Limb::Leg) return Outermost(limb, {out * 0.0735f, along, 0}, {out * std::sin(a), 0, std::cos(a)}, material);
    const Bone &arm = Skeleton::Standard().bones[Bones::Side(Bones::KataL, side)], &hand = Skeleton::Standard().bones[Bones::Side(Bones::TeL, side)];
    const Vector3 palm = hand.turn * Vector3(0, 1, 0), ahead{0, 0, 1};
    return Outermost(limb, arm.at + arm.turn * Vector3(along * Wrist, 0, 0), Maths::Normalize(ahead * std::cos(a) - palm * std::sin(a)), material);
}

// Draws a line on what lies outermost. Without a dye, it is a crease: a dark stroke in the colour of the cloth, with thin ends.
void Tailor::DrawLine(Limb limb, int side, const std::vector<Vector2>& path, float width, const Dye* dye) {
    // Metres for each degree, and for each step along the limb.
    const Vector2 metres((limb == Limb::Trunk ? 0.09f : 0.035f) * Maths::ToRadians, limb == Limb::Arm ? Wrist : 1);
    Solid line;
    std::vector<int> last;
    int material = 0;
    for (size_t i = 0; i + 1 < path.size(); ++i) {
        const Vector2 way = (path[i + 1] - path[i]) * metres;
        const float length = Maths::Length(way);
        const Vector2 aside = Vector2(-way.y / metres.x, way.x / metres.y) * (width / 2 / length);
        const int steps = std::max(dye ? 1 : 3, int(length / 0.025f));
        for (int step = i > 0; step <= steps; ++step) {
            const auto on = [&](float step, float share) {
                const float t = step / steps, wide = dye ? 1 : std::sin(Maths::Pi * std::pow(0.05f + 0.9f * t, 0.7f));
                const Vector2 place = path[i] + (path[i + 1] - path[i]) * t + aside * (share * wide);
                return At(limb, side, place.x, place.y, material);
            };
            std::vector<int> next;
            for (const float share : {-1.0f, 0.0f, 1.0f}) {
                if (share == 0 && width < 0.012f) continue;
                std::optional<Vertex> v = on(float(step), share);
                if (!v || (!dye && material == Skin)) break;
                v->at += v->normal * (!dye ? 0.0011f : width < 0.012f ? 0.0019f : 0.0030f);
                v->color = dye ? dye->color : v->color * Color(0.80f, 0.76f, 0.84f);
                v->color.a = 0;
                v->bare = {};
                next.push_back(line.Add(*v));
                if (step == 0 || last.size() < next.size()) continue;
                // Lifts both ends where the cloth between them stands out.
                Vertex &from = line.vertices[last[next.size() - 1]], &to = line.vertices[next.back()];
                for (const float between : {0.25f, 0.5f, 0.75f})
                    if (const std::optional<Vertex> cloth = on(step - between, share)) {
                        const float more = Maths::Dot(cloth->at - Maths::Lerp(to.at, from.at, between), cloth->normal) + 0.0007f;
                        if (more > 0 && more < 0.006f) from.at += from.normal * more, to.at += to.normal * more;
                    }
            }
            if (next.size() == last.size() && next.size() > 1) line.Bridge(last, next, false, dye ? dye->material : material);
            last = next;
        }
    }
    if (line.polygons.empty()) return;
    const int corner = line.polygons[0].corners[0];
    if (Maths::Dot(line.SurfaceNormals()[corner], line.vertices[corner].normal) < 0) line.Flip();
    line.DropUnused();
    clothes_.Append(line);
}

void Tailor::Put(const JsonValue& told) {
    const Details piece(told);
    const std::string_view kind = piece["piece"].Text();
    if (kind == "top") Top(piece);
    else if (kind == "sleeves") Sleeves(piece);
    else if (kind == "skirt") Skirt(piece);
    else if (kind == "legs") Legs(piece);
    else if (kind == "socks") Socks(piece);
    else if (kind == "shoes") Shoes(piece);
    else if (kind == "gloves") Gloves(piece);
    else if (kind == "collar") Collar(piece);
    else if (kind == "belt") Belt(piece);
    else if (kind == "frill") Frill(piece);
    else if (kind == "cape") Cape(piece);
    else if (kind == "line") Line(piece);
    else Tie(piece);
    piece.CheckAsked();
}

// Above each function: its piece's options in content/figures/costumes.json. All pieces have a color. trim: a band's color; trimWidth: its width

// neck (round high v square sweet bare wide collar), low (height of its lower end), thick, loose (how much wider it is below the chest), trim,
// hangs (1: below the chest it falls straight down), open (half the width of a gap in front); sleeves (their length: 0..1 of the arm), puff (how far
// they puff out), cuff (how much they widen)
void Tailor::Top(const Details& piece) {
    const float low = piece.Number("low", 0.985f), thick = piece.Number("thick", 0.0035f), loose = piece.Number("loose", 0), open = piece.Number("open", 0);
    const float hangs = piece.Number("hangs", 0);
    const float sleeves = piece.Number("sleeves", 0) * Wrist, puff = piece.Number("puff", 0), wide = piece.Number("cuff", 0);
    const bool hasSleeves = sleeves > 0;
    const std::string_view neck = piece.Choice("neck", {"round", "high", "v", "square", "sweet", "bare", "wide", "collar"});
    const bool isBare = neck == "sweet" || neck == "bare";
    Cover([=, this](const Vertex& v) {
        if (IsLeg(v)) return low < 0.85f ? std::min(v.at.y - low, 0.1f) : -0.1f;
        float f = std::min(Neckline(v, neck), v.at.y - low);
        if (!hasSleeves || isBare) {
            const float armhole = 0.112f + std::max(0.0f, 1.168f - v.at.y) * 2.2f;
            f = std::min(f, IsArm(v) ? -0.002f - v.along : armhole - std::abs(v.at.x));
        } else f = std::min(f, sleeves - v.along);
        if (open > 0 && v.at.z > 0) f = std::min(f, std::abs(v.at.x) - open * (1 + 0.6f * SmoothStep(1.1f, 1.25f, v.at.y)));
        return f;
    }, [=](const Vertex& v) {
        if (!IsArm(v)) {
            const float inside = hangs > 0 ? ChestRadius(std::atan2(v.at.x, v.at.z)) - Maths::Length(Vector2(v.at.x, v.at.z)) : 0;
            return thick + loose * SmoothStep(1.09f, 0.92f, v.at.y) + hangs * std::max(inside, 0.0f) * SmoothStep(1.12f, 1.07f, v.at.y);
        }
        const float t = sleeves > 0 ? Maths::Clamp01(v.along / sleeves) : 0;
        return thick + puff * std::sin(t * Maths::Pi) + wide * t * t;
    }, DyeOf(piece["color"]), TrimOf(piece, 0.008f), open == 0);
    if (!isBare) CreaseTrunk(hangs > 0 || loose > 0);
    if (sleeves > 0.6f * Wrist) CreaseElbows();
}

// length (where they end: 0..1 of the arm), puff, flare (at the cuff), from (where they begin, in metres from the shoulder), thick, trim
void Tailor::Sleeves(const Details& piece) {
    const float to = piece.Number("length", 0.25f) * Wrist, from = piece.Number("from", -0.004f);
    const float puff = piece.Number("puff", 0), flare = piece.Number("flare", 0), thick = piece.Number("thick", 0.0035f);
    const Dye dye = DyeOf(piece["color"]);
    const Trim trim = TrimOf(piece, 0.010f);
    const float end = to - trim.width;  // of the cloth before the cuff
    constexpr float elbow = 0.232f;
    const auto shareOf = [=](float along) { return Maths::Clamp01((along - from) / (end - from)); };
    const auto height = [=](float along) {
        const float t = shareOf(along);
        return thick + puff * std::pow(std::max(0.0f, std::sin(t * Maths::Pi)), 0.62f) + flare * t * t;
    };
    struct Row {
        float along, out;
        bool isCuff = false;
    };
    std::vector<Row> rows;
    const bool isLong = to > 0.26f;
    // The rows are close together where a puffed sleeve is gathered, and at the elbow.
    for (const float t : {0.0f, 0.06f, 0.18f, 0.36f, 0.58f, 0.80f, 0.94f, 1.0f})
        if (const float along = from + (end - from) * t; (puff > 0.012f || (t != 0.06f && t != 0.94f)) && (!isLong || std::abs(along - elbow) > 0.035f)) rows.push_back({along, height(along)});
    if (isLong)
        for (const float off : {-0.030f, -0.015f, 0.0f, 0.015f, 0.030f}) rows.push_back({elbow + off, height(elbow + off) + (std::abs(off) == 0.015f ? 0.0035f : 0.0005f)});
    std::ranges::sort(rows, {}, &Row::along);
    if (trim.width > 0) {
        const float tight = flare > 0 ? height(end) : 0.0045f;
        rows.push_back({end, tight + 0.0012f, true}), rows.push_back({to, tight + 0.0012f + flare * 0.1f, true});
    }
    const Field field = [=](const Vertex& v) { return IsArm(v) ? std::min(v.along - from, to - v.along) : -0.1f; }, told = [=](const Vertex& v) { return height(v.along); };
    RemoveBelow(field, told);
    constexpr int around = 14;
    const auto gathered = [=](float along) { return puff > 0.012f ? SmoothStep(0.35f, 0, shareOf(along)) + SmoothStep(0.6f, 1, shareOf(along)) : 0; };
    for (const int side : {0, 1}) {
        Solid sleeve;
        std::vector<int> last;
        for (size_t row = 0; row < rows.size(); ++row) {
            const auto& [along, out, isCuff] = rows[row];
            std::vector<int> next;
            for (int i = 0; i < around; ++i) {
                int material = 0;
                std::optional<Vertex> v;
                for (float place = std::max(along, 0.012f); !v; place += 0.008f) v = At(Limb::Arm, side, 360.0f * i / around, place / Wrist, material);  // in the armpit, the arm begins lower
                const Bone& arm = Skeleton::Standard().bones[Bones::Side(Bones::KataL, side)];
                const Vector3 way = arm.turn * Vector3(1, 0, 0), off = v->at - arm.at, middle = arm.at + way * Maths::Dot(off, way), away = Maths::Normalize((v->at - middle) * 1000);
                const bool isValley = i % 2 && !isCuff;
                v->at = middle + way * (along - Maths::Dot(off, way)) + away * (std::min(Maths::Distance(v->at, middle), 0.046f) + out - (isValley ? 0.10f * puff * gathered(along) : 0));
                v->normal = v->bare = {};
                v->along = along;
                v->color = isCuff ? trim.dye.color : dye.color * (1 - (isValley ? 0.13f * gathered(along) : 0));
                v->color.a = 0.9f * SmoothStep(from - 0.02f, from + 0.02f, along);
                v->place = {std::min(i, around - i) * 0.25f, along * 14};  // mirrored, so that the pattern has no seam
                next.push_back(sleeve.Add(*v));
            }
            if (row && !(isCuff && !rows[row - 1].isCuff)) sleeve.Bridge(last, next, true, isCuff ? trim.dye.material : dye.material);
            last = next;
        }
        const Vertex& first = sleeve.vertices[size_t(around)];
        if (Maths::Dot(sleeve.SurfaceNormals()[size_t(around)], first.at - sleeve.vertices[size_t(around) + around / 2].at) < 0) sleeve.Flip();
        sleeve.AddRims(0.0035f, [&](int corner) { return corner >= int(sleeve.vertices.size()) - around || rows[size_t(corner / around) % rows.size()].along >= end - 1e-5f; });
        clothes_.Append(sleeve);
    }
    hidden_.push_back([field](const Vertex& v) { return field(v) - Below; });
    worn_.push_back({field, told});
    if (isLong) CreaseElbows();
}

// Cloth gathers where arms bend, and is pulled from the armpits toward the chest.
void Tailor::CreaseElbows() {
    for (const int side : {0, 1})
        for (const std::vector<Vector2>& path : {std::vector<Vector2>{{-8, 0.545f}, {60, 0.50f}, {118, 0.475f}}, {{-20, 0.515f}, {-75, 0.46f}}, {{25, 0.60f}, {85, 0.625f}}, {{-35, 0.585f}, {-95, 0.61f}}})
            DrawLine(Limb::Arm, side, path, 0.0050f, nullptr);
}

void Tailor::CreaseTrunk(bool isLoose) {
    for (const int side : {0, 1}) {
        DrawLine(Limb::Trunk, side, {{66, 1.172f}, {46, 1.150f}}, 0.0045f, nullptr);
        DrawLine(Limb::Trunk, side, {{78, 1.150f}, {60, 1.118f}}, 0.0050f, nullptr);
        DrawLine(Limb::Trunk, side, {{88, isLoose ? 1.00f : 1.03f}, {58, isLoose ? 1.035f : 1.015f}}, 0.0045f, nullptr);
    }
}

// on (trunk, arm, leg), path (a list of places: degrees from the front, and the height; on an arm, the share of its length), width, mirrored
// (true: also on her other side)
void Tailor::Line(const Details& piece) {
    const std::string_view on = piece.Choice("on", {"trunk", "arm", "leg"});
    const Limb limb = on == "arm" ? Limb::Arm : on == "leg" ? Limb::Leg : Limb::Trunk;
    const Dye dye = DyeOf(piece["color"]);
    std::vector<Vector2> path;
    for (const JsonValue& place : piece["path"]) path.push_back({float(place[0].Number()), float(place[1].Number())});
    const bool isDouble = limb != Limb::Trunk || piece["mirrored"].Flag();
    for (int side = isDouble ? 0 : 1; side < 2; ++side) DrawLine(limb, side, path, piece.Number("width", 0.008f), &dye);
}

namespace {

// The folds of a skirt. Soft ones have round backs with narrow valleys between them, and no two are alike. All skirts with the same number of
// folds have them at the same places, so that they fit into each other.
struct Pleats {
    int count;
    bool isSharp;

    float Phase(float angle) const { return count * angle / (2 * Maths::Pi) + Uneven(angle); }
    // 1 at the bottom of a fold, 0 on its back.
    float Valley(float angle) const {
        const float phase = Phase(angle), share = phase - std::floor(phase);
        if (isSharp) return share < 0.75f ? 1 - share / 0.75f : (share - 0.75f) / 0.25f;
        const float high = std::sin(share * Maths::Pi);
        return 1 - std::pow(high * high + 0.01f, 0.35f);
    }
    // How far the cloth stands out there: -1 .. 0.35.
    float Wave(float angle) const {
        return isSharp ? 0.5f - 0.55f * Valley(angle) : 0.35f - 1.2f * Valley(angle) * (1 + 0.25f * std::sin(3 * angle + 1));
    }
    // The angles at which a skirt has corners.
    std::vector<float> Corners() const {
        std::vector<float> angles;
        const auto add = [&](float phase) {
            float angle = phase * 2 * Maths::Pi / count;
            for (int i = 0; i < 12; ++i) angle = (phase - Uneven(angle)) * 2 * Maths::Pi / count;
            angles.push_back(std::fmod(angle + 2 * Maths::Pi, 2 * Maths::Pi));
        };
        for (int fold = 0; fold < count; ++fold)
            if (isSharp) add(fold), add(fold + 0.37f), add(fold + 0.75f);
            else for (const float part : {0.0f, 0.16f, 0.5f, 0.84f}) add(fold + part);
        std::ranges::sort(angles);
        return angles;
    }

private:
    float Uneven(float angle) const { return isSharp ? 0 : 0.17f * std::sin(2 * angle + 0.7f) + 0.11f * std::sin(5 * angle + 2); }
};

}  // namespace

float Tailor::SkirtRadius(float angle, float y, float gap) const {
    float far = 0;
    for (size_t i = 0; i < tiers_.size(); ++i) {
        const Tier& tier = tiers_[i];
        if (y >= tier.high) continue;
        const float length = tier.length(angle), t = (tier.high - y) / length;
        far = std::max(far, tier.radius(angle, std::max(y, tier.high - length)) + 0.0015f + gap * (tiers_.size() - i) * std::min(1.0f, t * 4));  // what lies over a skirt hangs straight down from its hem
    }
    return far;
}

Weights Tailor::Swinging(Vector3 at) const {
    if (skirt.empty()) return Bones::Koshi;
    const float angle = std::atan2(at.x, at.z), turn = (angle < 0 ? angle + 2 * Maths::Pi : angle) / (2 * Maths::Pi) * Panels;
    const float down = std::max(0.0f, ((hung_.high - at.y) / hung_.length(angle) - 0.12f) / 0.44f);
    const float first = SmoothStep(0, 0.6f, down), second = SmoothStep(0.75f, 1.6f, down), share = Smooth(turn - std::floor(turn));
    Weights weights;
    for (auto [panel, part] : {std::pair(int(turn), 1 - share), std::pair(int(turn) + 1, share)}) {
        const std::vector<int>& bones = skirt[panel % Panels].bones;
        weights.Add(Bones::Koshi, part * (1 - first));
        weights.Add(bones[0], part * first * (1 - second));
        weights.Add(bones[1], part * first * second);
    }
    return weights;
}

// high, length, slant (how much longer it is behind), aside (how much longer on her left; below 0: on her right), flare (how fast it widens),
// bell (0: a cone; above 0 it bends down, from 1 on inward; below 0 it widens toward the hem), folds (their number), depth (of the folds),
// pleats (true: the folds are sharp), points (how much shorter the hem is between the folds), open (it is cut away in front, and half as long as
// usual at so many degrees to each side), begins (below another skirt: where it begins, as a share of its length), below (1: it lies under another
// skirt), trim (at the hem), fade (the colour toward the hem), lining (its colour), frill (the colour of a frill at the hem), frillLength
void Tailor::Skirt(const Details& piece) {
    const float high = piece.Number("high", 1.0f), length = piece.Number("length", 0.25f), flare = piece.Number("flare", 0.5f), bell = piece.Number("bell", 0.35f);
    const float depth = piece.Number("depth", 0.12f), points = piece.Number("points", 0), open = piece.Number("open", 0) * Maths::ToRadians;
    const float below = piece.Number("below", 0), slant = piece.Number("slant", 0), aside = piece.Number("aside", 0), begins = piece.Number("begins", 0);
    const Trim trim = TrimOf(piece, 0.018f);
    const bool isPleated = piece["pleats"].Flag();
    const Pleats folds{int(piece.Number("folds", 14)), isPleated};
    const Dye dye = DyeOf(piece["color"]);
    const Color end = piece["fade"].IsText() ? DyeOf(piece["fade"]).color : dye.color;

    const auto wholeAt = [=](float angle) { return length + slant * (0.5f - 0.5f * std::cos(angle)) - aside * 0.5f * std::sin(angle); };
    const auto lengthAt = [=](float angle) {
        const float kept = open > 0 ? 0.08f + 0.92f * SmoothStep(0.2f * open, 1.7f * open, std::abs(std::remainder(angle, 2 * Maths::Pi))) : 1;
        return (wholeAt(angle) - points * folds.Valley(angle)) * kept;
    };
    std::vector<Worn> tucked;
    std::ranges::copy_if(worn_, std::back_inserter(tucked), [](const Worn& worn) { return !worn.isHung; });
    if (tiers_.empty()) reach_ = length + std::max(slant, 0.0f);
    const float reach = bell > 1 ? length : std::max(length, reach_);
    const auto downAt = [=](float angle, float y) { return std::max(0.0f, (high - y) / wholeAt(angle)); };
    const auto radiusAt = [=](float angle, float y, float wave) {
        // A skirt lies close to the hips, and hangs free below them.
        const float t = downAt(angle, y), room = 0.010f * SmoothStep(0, 0.2f, t), drop = high - y;
        const float hip = TrunkRadius(angle, std::max(y, 0.90f)) + room, waist = TrunkRadius(angle, high);
        const float free = waist + flare * drop * (1 + bell - bell * drop / reach);
        const float radius = (std::max(free, hip) * (1 - 0.045f * below * t) + 0.0045f - below * 0.005f) * (1 + wave);
        // Keeps the folds outside of the clothes under the skirt.
        const float bare = TrunkRadius(angle, y);
        Vertex v(Vector3(std::sin(angle) * bare, y, std::cos(angle) * bare));
        v.along = Trunk;
        return std::max(radius, bare + Height(tucked, v) + Apart + room);
    };
    const auto waveAt = [=](float angle, float y) { return depth * folds.Wave(angle) * std::pow(downAt(angle, y), 0.8f); };
    const bool fitsIn = std::ranges::all_of(tiers_, [&](const Tier& tier) { return tier.folds == folds.count && tier.isSharp == isPleated; });
    const auto place = [&](float angle, float y, float wave) {
        const float under = y - (fitsIn ? 0.015f : 0.045f) * downAt(angle, y);  // looks a little ahead, because this skirt is straight between its rows
        float radius = std::max(radiusAt(angle, y, wave), SkirtRadius(angle, under, 0.008f));
        if (!fitsIn)  // other folds may stand out between two corners of this skirt
            for (const float aside : {-0.18f, -0.12f, -0.06f, 0.06f, 0.12f, 0.18f}) radius = std::max(radius, SkirtRadius(angle + aside, under, 0.012f));
        return Vector3(std::sin(angle) * radius, y, std::cos(angle) * radius);
    };
    const Tier tier{high, lengthAt, [=](float angle, float y) { return radiusAt(angle, y, waveAt(angle, y)); }, folds.count, isPleated};
    if (skirt.empty()) {
        hung_ = tier, hung_.length = wholeAt;
        HangChains([&](float angle, float t) { return place(angle, high - wholeAt(angle) * t, 0); });
    }
    const auto trimAt = [=](float angle) {  // where the hem is steep, its trim is higher, so that it looks equally wide everywhere
        const float steep = (lengthAt(angle + 0.03f) - lengthAt(angle - 0.03f)) / 0.06f / 0.2f;
        return std::min(trim.width * std::sqrt(1 + std::min(steep * steep, 12.0f)), 0.8f * lengthAt(angle));
    };
    const std::vector<float> angles = folds.Corners();
    Solid cloth;
    std::vector<float> steps;
    // The rows are close together over the hips. Beyond 1 follow those of the trim.
    for (int row = 0, rows = length > 0.4f ? 7 : length > 0.2f ? 5 : 4; row <= rows; ++row)
        if (const float t = std::pow(float(row) / rows, 1.2f); t >= begins) steps.push_back(t);
    if (trim.width > 0) steps.push_back(2), steps.push_back(3);
    std::vector<int> last;
    for (const float step : steps) {
        const bool isTrim = step > 1;
        std::vector<int> next;
        for (const float angle : angles) {
            const float valley = folds.Valley(angle), y = high - (lengthAt(angle) - trimAt(angle)) * std::min(step, 1.0f) - (step > 2 ? trimAt(angle) : 0), t = downAt(angle, y);
            Vertex v(place(angle, y, waveAt(angle, y)));
            v.along = Trunk;
            if (!isPleated && points == 0) v.at.y += depth * 0.08f * t * (valley - 0.5f);  // the backs of the folds hang lower
            v.color = (isTrim ? trim.dye.color : Maths::Lerp(dye.color, end, SmoothStep(0.2f, 1, t))) * (1 - (isPleated ? 0.14f : 0.22f) * valley * std::sqrt(t));
            v.color.a = 0.9f;
            const float mirrored = angle < Maths::Pi / 2 ? angle : angle < Maths::Pi * 1.5f ? Maths::Pi - angle : angle - 2 * Maths::Pi;  // mirrored, so that the pattern has no seam
            v.place = {mirrored * 3.2f, (high - y) * 14};
            v.weights = Swinging(v.at);
            Widen(v, std::max(v.at.y, 0.83f));  // on slight and full figures, the skirt below the hips gets as much narrower or wider as at the hips
            next.push_back(cloth.Add(v));
        }
        if (!last.empty() && step != 2) cloth.Bridge(next, last, true, isTrim ? trim.dye.material : dye.material);
        last = next;
    }
    if (piece["frill"].IsText()) {
        std::vector<Vector3> hemLine;
        for (const int corner : last) hemLine.push_back(cloth.vertices[corner].at);
        FrillHem(hemLine, flare, piece.Number("frillLength", 0.030f), DyeOf(piece["frill"]));
    }
    if (piece["lining"].IsText()) {
        const Dye inner = DyeOf(piece["lining"]);
        Solid lining = cloth;
        lining.Inflate([](const Vertex&) { return -0.003f; });
        lining.Each([&](Vertex& v) { v.color = Maths::Lerp(inner.color * 0.8f, inner.color, high - v.at.y), v.color.a = 0; });
        lining.SetMaterial(inner.material);
        for (Polygon& p : lining.polygons) p.corners = {p.corners[0], p.corners[3], p.corners[2], p.corners[1]};  // turned over, but divided along the same diagonals as the cloth
        clothes_.Append(lining);
    }
    cloth.AddRims(0.0025f);
    clothes_.Append(cloth);
    tiers_.push_back(tier);
    worn_.push_back({[=](const Vertex& v) { return IsTrunk(v) ? high - v.at.y : -0.1f; }, [=](const Vertex& v) {
        const float angle = std::atan2(v.at.x, v.at.z), y = std::min(v.at.y, high);
        float off = 0;  // the skirt's largest distance from the body near this angle
        for (const float aside : {-0.28f, -0.14f, 0.0f, 0.14f, 0.28f}) off = std::max(off, tier.radius(angle + aside, y) - TrunkRadius(angle + aside, v.at.y));
        return off + TrunkRadius(angle, v.at.y) - Maths::Length(Vector2(v.at.x, v.at.z)) + 0.0035f;
    }, true});
}

// Adds the chains of bones by which all skirts swing.
void Tailor::HangChains(const std::function<Vector3(float angle, float t)>& place) {
    for (int panel = 0; panel < Panels; ++panel) {
        const float angle = 2 * Maths::Pi * panel / Panels;
        SwayChain& chain = skirt.emplace_back();
        chain.stiff = 0.0045f, chain.drag = 0.24f, chain.radius = 0.014f;
        int parent = Bones::Koshi;
        for (int i = 0; i <= 2; ++i) {
            const Vector3 at = place(angle, 0.12f + 0.44f * i), next = place(angle, 0.12f + 0.44f * (i + 1));
            const std::string name = "SKIRT_" + std::to_string(panel + 1) + "_" + std::to_string(i + 1);
            parent = skeleton_.Add(name, parent, at, Maths::Normalize((next - at) * 100), Maths::Normalize(Vector3(at.x, 0, at.z)));
            chain.bones.push_back(parent);
        }
    }
}

// The frill begins a little inside the hem, and swings with the skirt.
void Tailor::FrillHem(const std::vector<Vector3>& hem, float flare, float length, Dye dye) {
    std::vector<Vertex> line;
    std::vector<Vector3> out;
    for (size_t i = 0, around = hem.size(); i < 2 * around; ++i) {
        const float angle = Maths::Pi * i / around;
        const Vector3 away(std::sin(angle), 0, std::cos(angle));
        out.push_back(Maths::Normalize(away * flare - Vector3(0, 1, 0)));
        Vertex& v = line.emplace_back((hem[i / 2] + hem[(i + 1) / 2 % around]) / 2 - out.back() * 0.005f - away * 0.004f);
        v.weights = Swinging(v.at);
    }
    Ruffle(line, out, length, 0.008f, int(hem.size()) / 2, dye);
}

void Tailor::Ruffle(const std::vector<Vertex>& line, const std::vector<Vector3>& out, float length, float depth, int waves, Dye dye) {
    Solid frill;
    const int count = int(line.size()), corners = count + (dye.material == Lace);  // lace has a texture, so each row ends with a copy of its first vertex
    Vector3 middle;
    for (const Vertex& v : line) middle += v.at / float(count);
    std::vector<int> last;
    for (const float t : {0.0f, 1.0f}) {
        std::vector<int> next;
        for (int corner = 0; corner < corners; ++corner) {
            const int i = corner % count;
            const float wave = std::sin(2 * Maths::Pi * waves * i / count);
            const Vector3 away = Maths::Normalize((line[i].at - middle - out[i] * Maths::Dot(line[i].at - middle, out[i])) * 100);
            Vertex v = line[i];
            v.at += out[i] * (length * t) + away * (depth * wave * t + 0.002f * t);
            if (dye.material == Lace) v.place = {float(corner) / count * waves * 1.5f, 1 - t};
            v.color = dye.color * (1 - 0.10f * (wave < 0 ? -wave : 0) * t);
            v.color.a = 0.7f;
            next.push_back(frill.Add(v));
        }
        if (t > 0) frill.Bridge(next, last, corners == count, dye.material);
        last = next;
    }
    const std::vector<Vector3> normals = frill.Normals();
    float sum = 0;
    for (int i = 0; i < count; ++i) {
        const Vector3 away = frill.vertices[corners + i].at - middle;
        sum += Maths::Dot(normals[corners + i], away - out[i] * Maths::Dot(away, out[i]));
    }
    if (sum < 0) frill.Flip();
    if (dye.material != Lace) frill.AddRims(0.0015f, [&](int corner) { return corner >= corners; });
    clothes_.Append(frill);
}

// at: sleeve, leg, trunk; where (share of the limb, or height on the trunk), length, wide (its flare), lift (off the skin), up (it stands up)
void Tailor::Frill(const Details& piece) {
    const std::string_view at = piece.Choice("at", {"sleeve", "leg", "trunk"});
    const float where = piece.Number("where", 0.1f), length = piece.Number("length", 0.025f), wide = piece.Number("wide", 1), lift = piece.Number("lift", 0.004f);
    const Dye dye = DyeOf(piece["color"], "second");
    constexpr int count = 45;
    const auto ring = [&](Vector3 middle, Vector3 along, Vector3 a, Vector3 b, float r1, float r2, const Weights& weights) {
        std::vector<Vertex> line;
        std::vector<Vector3> out;
        for (int i = 0; i < count; ++i) {
            const float angle = 2 * Maths::Pi * i / count;
            const Vector3 away = a * std::cos(angle) + b * std::sin(angle);
            line.emplace_back(middle + a * (std::cos(angle) * r1) + b * (std::sin(angle) * r2), weights);
            out.push_back(Maths::Normalize(along + away * (0.55f * wide)));
        }
        Ruffle(line, out, length, length * 0.20f, 9, dye);
    };
    const Skeleton& s = Skeleton::Standard();
    if (at == "sleeve" || at == "leg")
        for (int side = 0; side < 2; ++side) {
            const bool isArm = at == "sleeve";
            const float distance = where * (isArm ? Wrist : 0.78f);
            // Finds out how thick the limb is at that place.
            Vector3 middle;
            Weights weights;
            float far = 0;
            int found = 0;
            const auto isThere = [&](const Vertex& v) {
                return (isArm ? IsArm(v) : IsLeg(v)) && (v.at.x > 0) == (side == 1) && std::abs(v.along - (isArm ? 0 : Leg) - distance) < 0.014f;
            };
            for (const Vertex& v : FineBody().vertices)
                if (isThere(v)) middle += v.at, weights = v.weights, ++found;
            if (!found) continue;
            middle = middle / float(found);
            for (const Vertex& v : FineBody().vertices)
                if (isThere(v)) far = std::max(far, Maths::Distance(v.at, middle));
            const Quaternion turn = s.bones[Bones::Side(isArm ? Bones::KataL : Bones::MomoL, side)].turn;
            const float radius = far + lift;
            const Vector3 along = turn * Vector3(1, 0, 0) * (piece["up"].Flag() ? -1.0f : 1.0f);
            ring(middle, along, turn * Vector3(0, 1, 0), turn * Vector3(0, 0, 1), radius, radius, weights);
        }
    else {
        std::vector<Vertex> line;
        std::vector<Vector3> out;
        for (int i = 0; i < 72; ++i) {
            const float angle = 2 * Maths::Pi * i / 72, radius = TrunkRadius(angle, where) + lift;
            Vertex v({std::sin(angle) * radius, where, std::cos(angle) * radius});
            v.weights = where > 1.08f ? Weights(Bones::Mune2) : where > 0.96f ? Weights{{Bones::Mune1, 0.6f}, {Bones::Base, 0.4f}} : Weights(Bones::Koshi);
            line.push_back(v);
            out.push_back(Maths::Normalize(Vector3(std::sin(angle) * 0.8f * wide, piece["up"].Flag() ? 1.0f : -1.0f, std::cos(angle) * 0.8f * wide)));
        }
        Ruffle(line, out, length, length * 0.2f, 22, dye);
    }
}

// A cape hangs down her back from below a collar. Its options: high, length, wide (relative to the usual), trim
void Tailor::Cape(const Details& piece) {
    const float high = piece.Number("high", 1.19f), length = piece.Number("length", 0.5f), wide = piece.Number("wide", 1);
    const auto [trim, hem] = TrimOf(piece, 0.010f);
    const Dye dye = DyeOf(piece["color"]);
    constexpr int columns = 16, rows = 10;
    const auto place = [&](float share, float t) {  // share: -1 .. 1 from her left to her right
        const float angle = Maths::Pi - share * (0.95f - 0.25f * t) * wide, y = high - length * t;
        // A cape falls straight down from where the back is widest, and lies over the skirts.
        float far = 0;
        for (float above = high; above >= y - 0.001f; above -= 0.02f) far = std::max({far, TrunkRadius(angle, above), SkirtRadius(angle, above) + 0.008f});
        far += 0.010f + 0.010f * SmoothStep(0.04f, 0.15f, t) + 0.015f * t + 0.010f * t * std::cos(share * 3.5f * Maths::Pi);
        return Vector3(std::sin(angle) * far, y, std::cos(angle) * far);
    };
    Solid cloth;
    std::vector<int> last;
    std::vector<float> steps;
    for (int row = 0; row <= rows; ++row) steps.push_back(float(row) / rows * (1 - trim / length));
    if (trim > 0) steps.push_back(steps.back()), steps.push_back(1);
    for (size_t row = 0; row < steps.size(); ++row) {
        const float t = steps[row];
        const bool isHem = trim > 0 && row + 2 >= steps.size();
        std::vector<int> next;
        for (int i = 0; i <= columns; ++i) {
            const float share = 2.0f * i / columns - 1;
            Vertex v(place(share, t));
            v.color = (isHem ? hem.color : dye.color) * (1 - 0.12f * t * SmoothStep(0.2f, -0.9f, std::cos(share * 3.5f * Maths::Pi)));
            v.color.a = 0.9f;
            v.place = {share * 3, t * length * 14};
            const float chest = SmoothStep(1.03f, 1.11f, v.at.y), waist = SmoothStep(0.98f, 1.03f, v.at.y);
            v.weights = {{Bones::Mune2, chest}, {Bones::Mune1, (1 - chest) * waist}};
            v.weights.Add(Swinging(v.at), (1 - chest) * (1 - waist));
            next.push_back(cloth.Add(v));
        }
        if (row && steps[row] != steps[row - 1]) cloth.Bridge(last, next, false, isHem ? hem.material : dye.material);
        last = next;
    }
    if (cloth.Normals()[columns / 2].z > 0) cloth.Flip();
    cloth.AddRims(0.0025f);
    clothes_.Append(cloth);
}

// length 0 (briefs) .. 1 (to the ankles), loose, flare (at the hem), high, trim
void Tailor::Legs(const Details& piece) {
    const float to = 0.07f + piece.Number("length", 0.2f) * 0.70f, loose = piece.Number("loose", to < 0.14f ? 0 : 0.004f);
    const float high = piece.Number("high", 1.0f), wide = piece.Number("flare", 0);
    Cover([=](const Vertex& v) {
        if (IsArm(v)) return -0.1f;
        return IsLeg(v) ? std::min(to - (v.along - Leg), high - v.at.y) : std::min(high - v.at.y, 0.1f);
    }, [=](const Vertex& v) {
        const float t = IsLeg(v) ? Maths::Clamp01((v.along - Leg) / to) : 0;
        return 0.0030f + loose * SmoothStep(1.0f, 0.85f, v.at.y) + wide * t * t;
    }, DyeOf(piece["color"]), TrimOf(piece, 0.010f));
    // Normals between the legs point down, which would look dark, so they are turned to the front or the back.
    clothes_.Each([](Vertex& v) {
        if (v.bare != Vector3() && std::abs(v.at.x) < 0.03f && v.at.y > 0.74f && v.at.y < 0.86f) v.normal = {0, 0, v.at.z < -0.04f ? -1.0f : 1.0f};
    });
}

// height: how much of the leg they cover; trim: a band at the top
void Tailor::Socks(const Details& piece) {
    const float from = 0.78f - piece.Number("height", 0.4f) * 0.78f;
    // Socks are made as if she wore nothing else: all other clothes lie above them.
    Solid clothes = std::exchange(clothes_, {});
    std::vector<Worn> worn = std::exchange(worn_, {});
    Cover([=](const Vertex& v) { return IsLeg(v) ? v.along - Leg - from : -0.1f; },
          [=](const Vertex& v) { return 0.0014f + 0.0012f * SmoothStep(from + 0.03f, from, v.along - Leg); }, DyeOf(piece["color"]),
          TrimOf(piece, 0.012f));
    socks_.Append(std::exchange(clothes_, std::move(clothes)));
    worn_ = std::move(worn);
}

// kind: pumps (strap: the colour of one around the ankle), sneakers, boots (height: how much of the leg they cover), sandals; sole (a colour), trim
void Tailor::Shoes(const Details& piece) {
    const std::string_view kind = piece.Choice("kind", {"pumps", "sneakers", "boots", "sandals"});
    const Dye dye = DyeOf(piece["color"], "dark");
    const float height = piece.Number("height", 0.3f);
    const bool isBoot = kind == "boots", isPump = kind == "pumps";
    Dye sole{dye.color * 0.62f, Fabric};  // sneakers have white ones
    if (piece["sole"].IsText() || kind == "sneakers") sole = DyeOf(piece["sole"], "sole");
    const float top = isBoot ? 0.085f + height * 0.70f : isPump ? 0.050f : 0.088f;
    const Field shoe = [=](const Vertex& v) {
        if (!IsLeg(v)) return -0.1f;
        float edge = top;
        if (isPump) edge = 0.062f - 0.020f * SmoothStep(-0.05f, 0.02f, v.at.z) + 0.012f * SmoothStep(0.06f, 0.10f, v.at.z);  // low over the instep
        return edge - v.at.y;
    };
    Cover(shoe, [=](const Vertex& v) {
        if (isBoot) return 0.0055f + 0.006f * SmoothStep(top - 0.12f, top, v.at.y) * (height > 0.3f);
        return kind == "sneakers" ? 0.0062f : 0.0042f;
    },
       dye, TrimOf(piece, 0.012f));
    if (piece["strap"].IsText())
        for (const Dye strap = DyeOf(piece["strap"]); const int side : {0, 1}) DrawLine(Limb::Leg, side, {{0, 0.086f}, {180, 0.092f}, {360, 0.086f}}, 0.0095f, &strap);
    if (kind == "sneakers") Cover([=](const Vertex& v) { return std::min(shoe(v), v.at.z - 0.078f - 0.6f * std::max(0.0f, v.at.y - 0.03f)); }, [](const Vertex&) { return 0.0062f; }, sole, {}, false);
    // The sole. All but sneakers have a heel.
    for (int side = 0; side < 2; ++side) {
        const float out = side ? 1.0f : -1.0f;
        const int ashi = Bones::Side(Bones::AshiL, side), toes = Bones::Side(Bones::TsumasakiL, side);
        struct Slice {
            float z, width, low;
        };
        const float arch = kind == "sneakers" ? 0.0f : 0.0095f;
        const Slice slices[] = {{-0.053f, 0.011f, 0}, {-0.047f, 0.0230f, 0}, {-0.020f, 0.0265f, 0}, {-0.012f, 0.0265f, arch}, {0.026f, 0.0290f, arch * 0.9f},
                                {0.050f, 0.0325f, 0}, {0.080f, 0.0340f, 0}, {0.102f, 0.0290f, 0.001f}, {0.118f, 0.0190f, 0.003f}, {0.124f, 0.008f, 0.006f}};
        Solid solid;
        std::vector<int> last;
        for (const Slice& slice : slices) {
            const float inward = slice.z > 0.05f ? (slice.z - 0.05f) * 0.10f : 0, bent = SmoothStep(0.05f, 0.10f, slice.z);
            std::vector<int> next;
            constexpr float x[] = {-1, 1, 1.02f, -1.02f};
            for (int i = 0; i < 4; ++i) {
                const Vector3 at(out * (0.0705f - inward) + x[i] * slice.width * FootSize, i < 2 ? slice.low : 0.0165f, slice.z * FootSize);
                Vertex v(at, bent > 0 ? Weights{{ashi, 1 - bent}, {toes, bent}} : Weights(ashi));
                v.color = sole.color;
                v.color.a = 0.8f;
                next.push_back(solid.Add(v));
            }
            if (!last.empty()) solid.Bridge(next, last, true, sole.material);
            else solid.Quad(next[0], next[1], next[2], next[3], sole.material);
            last = next;
        }
        solid.Quad(last[3], last[2], last[1], last[0], sole.material);
        const std::vector<Vector3> normals = solid.Normals();
        if (normals[4 * 6].y > 0) solid.Flip();
        clothes_.Append(solid);
    }
}

// length (how much of the arm they cover, from the wrist up), fingers (false: they stay bare, and the gloves end `to` metres beyond the wrist), trim
void Tailor::Gloves(const Details& piece) {
    const float from = Wrist * (1 - piece.Number("length", 0.2f)), to = piece["fingers"].Flag(true) ? 1.0f : Wrist + piece.Number("to", 0.0f);
    Cover([=](const Vertex& v) { return IsArm(v) ? std::min(v.along - from, to - v.along) : -0.1f; },
          [=](const Vertex& v) { return 0.0016f + 0.0016f * SmoothStep(from + 0.03f, from, v.along); }, DyeOf(piece["color"]),
          TrimOf(piece, 0.010f));
}

// A shirt's collar stands around the neck and lies on the shoulders. In front, it ends in two points.
void Tailor::ShirtCollar(float length, float open, float thick, const Dye& dye, const Trim& trim) {
    constexpr int around = 22;
    constexpr float back = -0.018f;  // the neck's middle
    const float gap = open * Maths::ToRadians;
    Solid collar;
    std::vector<int> last;
    enum { Neck, Middle, Edge, TrimStart, TrimEdge };
    for (int row = Neck; row <= (trim.width > 0 ? TrimEdge : Edge); ++row) {
        std::vector<int> next;
        for (int i = 0; i < around; ++i) {
            const float angle = gap + (2 * Maths::Pi - 2 * gap) * i / (around - 1), s = std::sin(angle), c = std::cos(angle), turn = std::abs(std::remainder(angle, 2 * Maths::Pi));
            const float point = std::exp(-std::pow((turn - gap - 0.16f) / 0.30f, 2.0f)), wide = 0.062f + length * (0.4f + 0.8f * point) - 0.012f * SmoothStep(gap + 0.15f, gap, turn);
            const float far = row == Middle ? 0.45f * wide + 0.024f : row == TrimEdge ? wide : wide - trim.width;
            int material = 0;
            const std::optional<Vertex> found = row == Neck ? Outermost(Limb::Trunk, {0, Heights::Neck + 0.014f - 0.030f * SmoothStep(0.2f, 0.97f, c), back}, {s, 0, c}, material)
                                                         : Outermost(Limb::Trunk, {s * far, 1.14f, back + c * far}, {0, 1, 0}, material);
            if (!found) throw std::runtime_error("there is no neck here");
            Vertex v = *found;
            const float soft = thick * (row == Middle ? 1 : row == Neck ? 0.6f : 0);
            v.at += row == Neck ? Vector3(s, 0.5f, c) * (0.003f + soft) : Vector3(s * (0.003f + 0.5f * soft), 0.005f + soft, c * (0.003f + 0.5f * soft));
            v.normal = v.bare = {};
            v.color = row >= TrimStart ? trim.dye.color : dye.color;
            v.color.a = 0.8f;
            next.push_back(collar.Add(v));
        }
        if (row != Neck && row != TrimStart) collar.Bridge(last, next, false, row == TrimEdge ? trim.dye.material : dye.material);
        last = next;
    }
    if (collar.SurfaceNormals()[around / 2].y < 0) collar.Flip();
    collar.AddRims(0.002f);
    clothes_.Append(collar);
}

// kind: sailor, shirt (open: degrees from its middle to its points; thick: as a hood is), stand, cape, choker, scarf, towel; length, sleeves (how far a cape goes down the arms), trim
void Tailor::Collar(const Details& piece) {
    const std::string_view kind = piece.Choice("kind", {"sailor", "shirt", "stand", "cape", "choker", "scarf", "towel"});
    const Dye dye = DyeOf(piece["color"]);
    const Trim trim = TrimOf(piece, 0.006f);
    if (kind == "shirt") ShirtCollar(piece.Number("length", 0.022f), piece.Number("open", 9), piece.Number("thick", 0), dye, trim);
    else if (kind == "sailor" || kind == "cape") {
        const bool isCape = kind == "cape";
        const float depth = piece.Number("length", isCape ? 0.12f : 0.09f), sleeves = piece.Number("sleeves", depth * 0.9f);
        // These collars lie over the shoulders. In front, their neckline runs down to a point.
        Cover([=](const Vertex& v) {
            if (IsLeg(v)) return -0.1f;
            const float x = std::abs(v.at.x), t = SmoothStep(-0.02f, 0.015f, v.at.z);
            const float neckFront = 1.160f + (isCape ? 0.05f : 0);
            const float inner = (neckFront + (1.29f - neckFront) * std::pow(x / 0.058f, 1.15f)) * t + Heights::Neck * (1 - t) - v.at.y;  // positive below the neckline
            const float wide = isCape ? 0.5f : 0.084f + 0.007f * t;  // only a cape reaches the sleeves
            const float behind = 1.225f - depth * SmoothStep(-0.015f, -0.035f, v.at.z);  // the collar hangs down only at the back
            const float ahead = neckFront + (x - 0.004f) * 0.35f - 0.012f;
            const float cape = Heights::Shoulders - depth - 0.2f * SmoothStep(-0.01f, 0.03f, v.along);  // a cape goes all around the arms
            const float lower = isCape ? cape : t > 0.5f ? ahead : behind;
            return std::min({inner, v.at.y - lower, wide - x, isCape ? sleeves - v.along : 0.003f - v.along});
        }, [=](const Vertex& v) {
            const float hang = isCape ? 0.020f * SmoothStep(Heights::Shoulders, Heights::Shoulders - depth, v.at.y) + 0.016f * Maths::Clamp01(v.along * 8) : 0;
            return 0.0075f + hang;
        }, dye, trim, false);
    } else if (kind == "towel") {
        // It lies around her neck, and both ends hang down in front.
        const float low = Heights::Chest - piece.Number("length", 0.08f);
        Cover([=](const Vertex& v) {
            if (!IsTrunk(v)) return -0.1f;
            const float x = std::abs(v.at.x), front = SmoothStep(-0.03f, 0.01f, v.at.z), inner = 0.030f + 0.012f * SmoothStep(1.24f, low, v.at.y);
            const float ahead = std::min({x - inner, inner + 0.040f - x, v.at.y - low}), behind = std::min(v.at.y - 1.216f, 0.078f - x);
            return std::min(Maths::Lerp(behind, ahead, front), 1.285f - v.at.y);
        }, [=](const Vertex& v) { return 0.010f + 0.005f * SmoothStep(1.20f, 1.26f, v.at.y); }, dye, trim, false, true);
    } else {
        // The other collars lie around the neck.
        const float low = kind == "choker" ? 1.292f : Heights::Neck, high = low + piece.Number("length", kind == "choker" ? 0.012f : 0.030f);
        const float thick = kind == "scarf" ? 0.016f : 0.0025f;
        const float deeper = kind == "choker" ? 0 : 0.25f;  // how steeply its lower edge falls toward the front
        Cover([=](const Vertex& v) { return IsTrunk(v) ? std::min(v.at.y - low + deeper * std::max(v.at.z, 0.0f), high - v.at.y) : -0.1f; },
              [=](const Vertex& v) { return thick * (0.5f + std::sin(Maths::Clamp01((v.at.y - low) / (high - low)) * Maths::Pi) * 0.5f); }, dye, trim, false);
    }
}

// high (the height of its middle), width. It lies on whatever is there.
void Tailor::Belt(const Details& piece) {
    const float high = piece.Number("high", 0.99f), half = piece.Number("width", 0.026f) / 2;
    const Dye dye = DyeOf(piece["color"], "accent");
    constexpr int around = 30;
    std::vector<Vertex> below(around);
    std::vector<float> radius(around);
    for (int i = 0; i < around; ++i)
        for (const float up : {-half, 0.0f, half}) {
            int material = 0;
            const std::optional<Vertex> v = At(Limb::Trunk, 1, 360.0f * i / around, high + up, material);
            if (!v) throw std::runtime_error("there is no body at this height");
            const float far = Maths::Length(Vector2(v->at.x, v->at.z));
            if (far > radius[i]) radius[i] = far, below[i] = *v;
        }
    Solid belt;
    std::vector<int> last;
    for (const auto& [up, out] : {std::pair(-half, -0.003f), std::pair(-half, 0.0030f), std::pair(half, 0.0030f), std::pair(half, -0.003f)}) {
        std::vector<int> next;
        for (int i = 0; i < around; ++i) {
            const float angle = 2 * Maths::Pi * i / around, sides = (radius[(i + 1) % around] + radius[(i + around - 1) % around]) / 2, far = std::max(radius[i], sides) + out;
            Vertex v = below[i];
            v.at = {std::sin(angle) * far, high + up, std::cos(angle) * far};
            v.normal = v.bare = {};
            v.color = dye.color * (out < 0 ? 0.85f : 1);
            v.color.a = 0.8f;
            v.place = {std::sin(angle), v.at.y * 14};
            next.push_back(belt.Add(v));
        }
        if (!last.empty()) belt.Bridge(last, next, true, dye.material);
        last = next;
    }
    if (belt.SurfaceNormals()[around].z < 0) belt.Flip();
    clothes_.Append(belt);
}

// Small things on the trunk, on top of what is there. All have high, angle (0 in front, 180 behind) and size.
// bow, and knot (a bow without loops): hanging (how long the ends are); buttons: count, step (metres from one to the next below), apart (if set, there are
// two rows, each so many degrees from the middle)
void Tailor::Tie(const Details& piece) {
    const std::string_view kind = piece["piece"].Text();
    const Dye dye = DyeOf(piece["color"], "accent");
    const float high = piece.Number("high", Heights::Chest), angle = piece.Number("angle", 0), size = piece.Number("size", 0.05f);
    const bool isBow = kind == "bow" || kind == "knot";
    Spot spot = OnTrunk(angle, high, !isBow);
    if (kind == "star" || kind == "flower") {  // it lies on the highest place below it, such as a belt
        float more = 0;
        for (const Vector2 aside : {Vector2(0, size), Vector2(0, -size), Vector2(size, 0), Vector2(-size, 0)}) {
            const Vector3 there = OnTrunk(angle + aside.x * 0.7f / 0.1f * Maths::ToDegrees, high + aside.y * 0.7f, false).at;
            more = std::max(more, Maths::Dot(there - spot.at, spot.out));
        }
        spot.at += spot.out * std::min(more, 0.012f);
    }
    if (isBow) {
        Hanging ends{piece.Number("hanging", 1)};
        const float length = size * ends.length * 1.15f;
        // The ends lie on the cloth below, and hang straight down from where it is widest. Those over a skirt swing with it; elsewhere only long
        // ones swing, on chains of their own.
        constexpr float step = 0.015f;
        std::vector<float> reach;  // how far the cloth stands out, from the knot down
        for (float y = high, far = 0; y > high - length - 2 * step; y -= step) {
            int material = 0;
            if (const std::optional<Vertex> v = At(Limb::Trunk, 1, angle, y, material)) far = std::max(far, Maths::Length(Vector2(v->at.x, v->at.z)));
            reach.push_back(far);
        }
        const auto reachAt = [=](float y) {
            const float row = std::clamp((high - y) / step, 0.0f, float(reach.size()) - 1.001f);
            return Maths::Lerp(reach[size_t(row)], reach[size_t(row) + 1], row - std::floor(row)) + 0.006f;
        };
        ends.way = {0, -1, 0};
        ends.sunk = [=](Vector3 at) { return reachAt(at.y) - Maths::Length(Vector2(at.x, at.z)); };
        if (kind == "bow" && std::abs(angle) > 150) bow = Bump{spot.at + spot.out * (size * 0.1f), size * 0.6f, size * 0.30f};
        const auto hangs = [](float t) { return SmoothStep(0, 0.3f, t); };
        if (!tiers_.empty() && high < tiers_.back().high + 0.02f) {
            ends.weights = [=, this, knot = spot.weights](Vector3 at, float t) {
                Weights weights;
                weights.Add(knot, 1 - hangs(t));
                weights.Add(Swinging(at), hangs(t));
                return weights;
            };
        } else if (length > 0.06f) {
            SwayChain& chain = ribbons.emplace_back();
            int parent = spot.weights.bones[0];
            for (int i = 0; i <= 2; ++i) {
                const std::string name = "RIBBON_" + std::to_string(ribbons.size()) + "_" + std::to_string(i + 1);
                const auto place = [&](int at) { return Vector3(0, high - length * 0.5f * at, 0) + spot.out * reachAt(high - length * 0.5f * at); };
                parent = skeleton_.Add(name, parent, place(i), Maths::Normalize((place(i + 1) - place(i)) * 100), spot.out);
                chain.bones.push_back(parent);
            }
            ends.weights = [=, knot = spot.weights, first = chain.bones[0], second = chain.bones[1]](Vector3, float t) {
                const float low = SmoothStep(0.35f, 0.75f, t);
                Weights weights;
                weights.Add(knot, 1 - hangs(t));
                weights.Add(first, hangs(t) * (1 - low));
                weights.Add(second, hangs(t) * low);
                return weights;
            };
        }
        clothes_.Append(kind == "bow" ? Bow(spot, dye.color, size, dye.material, ends) : Knot(spot, dye.color, size, dye.material, ends));
    }
    else if (kind == "star") clothes_.Append(Star(spot, dye.color, size, dye.material));
    else if (kind == "flower") clothes_.Append(Flower(spot, dye.color, size, dye.material));
    else if (kind == "buttons") {
        const int count = int(piece.Number("count", 3));
        for (int i = 0; i < count; ++i)
            for (float side : {-1.0f, 1.0f}) {
                const float apart = piece.Number("apart", 0);
                if (apart == 0 && side > 0) continue;
                clothes_.Append(Button(OnTrunk(angle + side * apart, high - i * piece.Number("step", 0.035f), true), dye.color, size * 0.14f, dye.material));
            }
    } else throw std::runtime_error("there is no piece \"" + std::string(kind) + "\"");
}

Solid Tailor::Finish() {
    Solid all = PaintedSkin(body_).Cut([&](const Vertex& v) {
        float shown = 1;
        for (const Field& field : hidden_) shown = std::min(shown, -field(v));
        return shown;
    });
    all.Append(socks_);
    all.Append(clothes_);
    return all;
}

}  // namespace Figures

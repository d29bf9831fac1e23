// Makes lines, patches and frills. Pieces.cpp lists these pieces; Pieces.h declares what others use.
#include "tools/figures/clothes/Pieces.h"

#include <stdexcept>

#include "engine/core/Format.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

// Raises both ends of an edge if the clothes between them would poke through. clothesAt: takes the share of the way back from `to` to `from`
template <class ClothesAt>
static void RaiseAbove(Vertex& from, Vertex& to, const ClothesAt& clothesAt) {
    for (const float share : {0.25f, 0.5f, 0.75f})
        if (const std::optional<Vertex> clothes = clothesAt(share)) {
            const float missing = Maths::Dot(clothes->at - Maths::Lerp(to.at, from.at, share), clothes->normal) + 0.0011f;
            if (missing <= 0 || missing >= 0.006f) continue;
            from.at += from.normal * missing;
            to.at += to.normal * missing;
        }
}

namespace {

// A straight part of a line. Its points are as Outfit::Find expects them.
struct LineSection {
    Vector2 from, way;
    Vector2 toEdge;  // from the middle of the line
    int steps;       // into so many parts it is divided, since it follows the clothes

    LineSection(Limb limb, Vector2 from, Vector2 to, float width) : from(from), way(to - from) {
        // How long a unit of each coordinate is
        const Vector2 metres((limb == Limb::Trunk ? 0.09f : 0.035f) * Maths::ToRadians, limb == Limb::Arm ? Wrist : 1);
        const Vector2 section = way * metres;
        const float length = Maths::Length(section);
        if (length == 0 || length > 5) throw std::runtime_error("two places of \"path\" are the same, or too far apart");
        toEdge = Vector2(-section.y / metres.x, section.x / metres.y) * (width / 2 / length);
        const int bends = limb == Limb::Trunk ? 0 : int(std::abs(way.x) / 24);
        steps = std::max({1, int(std::ceil(length / 0.025f)), bends});
    }
    // across: -1 and 1 are the edges
    Vector2 At(float step, float across) const { return from + way * (step / steps) + toEdge * across; }
};

}  // namespace

void DrawLine(Outfit& outfit, Limb limb, int side, const std::vector<Vector2>& path, float width, const Dye& dye) {
    const bool isNarrow = width < 0.012f;
    const std::vector<float> corners = isNarrow ? std::vector<float>{-1, 1} : std::vector<float>{-1, 0, 1};  // from edge to edge
    const float lift = isNarrow && limb != Limb::Leg ? 0.0028f : 0.0036f;
    Solid line;
    std::vector<int> last;
    for (size_t i = 0; i + 1 < path.size(); ++i) {
        const LineSection section(limb, path[i], path[i + 1], width);
        const auto clothesAt = [&](float step, float corner) {
            const Vector2 point = section.At(step, corner);
            return outfit.Find(limb, side, point.x, point.y);
        };
        for (int step = i > 0; step <= section.steps; ++step) {
            std::vector<int> next;
            for (const float corner : corners) {
                const std::optional<Vertex> clothes = clothesAt(float(step), corner);
                if (!clothes) break;  // the line has a gap where it would leave the limb
                Vertex v = *clothes;
                v.at += v.normal * lift;
                v.Paint(dye.color, 0);
                next.push_back(line.Add(v));
            }
            if (step > 0)
                for (size_t k = 0; k < std::min(last.size(), next.size()); ++k)
                    RaiseAbove(line.vertices[last[k]], line.vertices[next[k]], [&](float back) { return clothesAt(step - back, corners[k]); });
            if (next.size() == last.size() && next.size() > 1) line.Bridge(last, next, Solid::Open, dye.material);
            last = next;
        }
    }
    if (line.polygons.empty()) return;
    const int corner = line.polygons[0].corners[0];
    line.Face(corner, line.vertices[corner].normal);
    line.DropUnused();
    outfit.Add(line);
}

// An option that is a list of lists of numbers, such as [[-9, 1.104], [8, 1.078]]. count: of the numbers in each
static std::vector<Vector3> ReadRows(const Details& piece, const char* name, size_t count) {
    std::vector<Vector3> rows;
    for (const JsonValue& row : piece[name]) {
        size_t found = 0;
        for (const JsonValue& each : row) found += each.IsNumber();
        if (found != count || row.Size() != count) throw std::runtime_error(Format("\"{0}\" has lists of {1} numbers", name, count));
        rows.push_back({float(row[0].Number()), float(row[1].Number()), float(row[2].Number())});
    }
    if (rows.size() < 2) throw std::runtime_error(Format("\"{0}\" needs two or more", name));
    return rows;
}

// A line on the clothes. Those on limbs are on both sides.
//   path       list            points that it connects: [degrees from the front, height]; on an arm, the share of its length instead of the height
//   on         word     trunk  trunk, arm, leg
//   width      metres   0.008
//   mirrored   flag     false  on the trunk: also on her other side
void AddLine(Outfit& outfit, const Details& piece) {
    const std::string_view on = piece.Choice("on", {"trunk", "arm", "leg"});
    const Limb limb = on == "arm" ? Limb::Arm : on == "leg" ? Limb::Leg : Limb::Trunk;
    const Dye dye = outfit.DyeOf(piece["color"]);
    std::vector<Vector2> path;
    for (const Vector3& point : ReadRows(piece, "path", 2)) path.push_back({point.x, point.y});
    const bool isDouble = piece.Flag("mirrored") || limb != Limb::Trunk;
    for (int side = isDouble ? 0 : 1; side < 2; ++side) DrawLine(outfit, limb, side, path, piece.Number("width", 0.008f), dye);
}

// Rows of a patch: x and y are the degrees where each begins and ends, and z is its height.
using PatchRows = std::vector<Vector3>;

// Adds rows between these, so that the patch follows the clothes below it.
static PatchRows Refined(const PatchRows& rows, float spacing) {
    PatchRows finer;
    for (size_t i = 0; i + 1 < rows.size(); ++i)
        for (int part = i > 0, parts = std::max(1, int(std::abs(rows[i + 1].z - rows[i].z) / spacing + 0.5f)); part <= parts; ++part)
            finer.push_back(Maths::Lerp(rows[i], rows[i + 1], float(part) / parts));
    return finer;
}

// One side of a patch in one colour. inset: how far its edge is inside of that of the rows
static Solid PatchOf(const Outfit& outfit, const PatchRows& rows, int side, float inset, float lift, const Dye& dye) {
    constexpr float across = 0.018f, down = 0.009f, metresPerDegree = 0.0015f;  // the distances between corners. Cloth bends most from the waist down
    float widest = 0;
    for (const Vector3& row : rows) widest = std::max(widest, std::abs(row.y - row.x) * metresPerDegree);
    const int columns = std::max(2, int(widest / across + 1.5f));
    PatchRows finer = Refined(rows, down);
    finer.front().z -= inset;
    finer.back().z += inset;
    Solid patch;
    patch.AddRows(int(finer.size()), columns, Solid::Open, dye.material, [&](int row, int column) {
        const auto& [from, to, height] = finer[row];
        const float narrower = std::copysign(inset / metresPerDegree, to - from);
        const float degrees = Maths::Lerp(from + narrower, to - narrower, float(column) / (columns - 1));
        Vertex v = Found(outfit.Find(Limb::Trunk, side, degrees, height));
        v.at += OutwardAt(degrees * Maths::ToRadians) * Vector3(Bones::SignOf(side), 0, 1) * lift;
        v.normal = {};
        v.Paint(dye.color, 0.55f);
        v.uv = dye.PatternUv(v.at.x * PrintsPerMetre, v.at.y * PrintsPerMetre);
        return v;
    });
    patch.Face([&](size_t corner) { return patch.vertices[corner].at * Vector3(1, 0, 1); });
    patch.AddRims(lift + 0.001f);
    return patch;
}

void Sew(Outfit& outfit, const std::vector<Vector3>& rows, bool isMirrored, float lift, const Dye& dye, const Trim& trim) {
    for (int side = isMirrored ? 0 : 1; side < 2; ++side) {
        const bool isTrimmed = trim.width > 0;  // the trim lies below the cloth
        const Solid cloth = PatchOf(outfit, rows, side, trim.width, isTrimmed ? lift + 0.0018f : lift, dye);
        if (isTrimmed) outfit.Add(PatchOf(outfit, rows, side, 0, lift, trim.dye));
        outfit.Add(cloth);
    }
}

// Cloth that is sewn on the trunk, such as a pocket.
//   rows       list            from the top: [degrees from the front where a row begins, where it ends, height]
//   mirrored   flag     false  also on her other side
//   lift       metres   0.004  how thick it is
//   trimWidth  metres   0.004
void AddPatch(Outfit& outfit, const Details& piece) {
    Sew(outfit, ReadRows(piece, "rows", 3), piece.Flag("mirrored"), piece.Number("lift", 0.0040f), outfit.DyeOf(piece["color"]),
        outfit.TrimOf(piece, 0.004f));
}

Solid InnerSide(const Solid& cloth, float thick) {
    Solid inner = cloth;
    inner.Inflate([=](const Vertex&) { return -thick; });
    for (Vertex& v : inner.vertices) v.Paint(v.color, 0).isLining = true;
    // It is divided along the same diagonals as the cloth. Where the cloth changes its colour, its inner side needs no second corner.
    const std::vector<int> places = cloth.Welds();
    for (Polygon& p : inner.polygons) p.corners = {places[p.corners[0]], places[p.corners[3]], places[p.corners[2]], places[p.corners[1]]};
    inner.DropUnused();
    return inner;
}

Solid Ruffle(const Seam& seam, float length, float depth, int waves, const Dye& dye) {
    constexpr float bulge = 0.12f;  // how far a frill with three rows stands out in the middle one, as a share of its length
    const auto& [line, directions, hem, showsInside] = seam;
    const int count = int(line.size()), rows = hem ? 3 : 2;  // the middle row lets the frill bend softly when seam and hem move differently
    Vector3 middle;
    for (const Vertex& v : line) middle += v.at / float(count);
    const auto fromMiddle = [&](Vector3 at, int i) { return at - middle - directions[i] * Maths::Dot(at - middle, directions[i]); };
    Solid frill;
    frill.AddRows(rows, count, Solid::Closed, dye.material, [&](int row, int i) {
        const float down = float(row) / (rows - 1), wave = std::sin(2 * Maths::Pi * waves * i / count);  // down: 0 at the seam .. 1 at the hem
        const float stands = depth * wave * down + bulge * length * std::sin(Maths::Pi * down);
        Vertex v = line[i];
        v.at += directions[i] * (length * down) + UnitVector(fromMiddle(v.at, i)) * (stands + 0.002f * down);
        if (hem) v.weights = {{line[i].weights, 1 - down}, {*hem, down}};
        if (dye.HasFolds()) v.uv = OnPanel(Panel::Skirt, 0.62f + 0.38f * wave, 0.2f + 0.8f * down);
        v.Paint(dye.color * (1 - 0.10f * std::max(-wave, 0.0f) * down), 0.7f);
        return v;
    });
    frill.Face([&](size_t corner) { return fromMiddle(frill.vertices[corner].at, int(corner) % count); });
    constexpr float thick = 0.0015f;
    Solid inner = showsInside ? InnerSide(frill, thick) : Solid();
    // Its inner side has a deeper colour: a pale one could be taken for skin that shows through a hole.
    for (Vertex& v : inner.vertices) v.color = v.color * v.color * Color(0.86f, 0.85f, 0.93f);
    frill.AddRims(thick, [&](int corner) { return corner >= (rows - 1) * count; });
    frill.Append(inner);
    return frill;
}

// The body's vertices around an arm. where: the share of its length
static std::vector<Vertex> RingAroundArm(int side, float where) {
    const auto isThere = [&](const Vertex& v) { return IsArm(v) && (v.at.x > 0) == (side == 1) && std::abs(DownArm(v) - where * Wrist) < 0.014f; };
    std::vector<Vertex> ring;
    std::ranges::copy_if(FineBody().vertices, std::back_inserter(ring), isThere);
    if (ring.empty()) throw std::runtime_error("there is no arm");
    return ring;
}

// How bones move the hem of a frill on an arm. skin: how they move the arm there
// On the shoulder, the armpit's bone moves it, too. It turns less than the arm: else the frill would cut through her face when she raises the arm.
// share: how much of that applies
static Weights HemWeights(const Weights& skin, int side, float where, float share = 1) {
    if (where > 0.2f) return skin;
    return {{skin, 1 - 0.4f * share}, {Skeleton::Standard().Find("WAKI" + Bones::SuffixOf(side)), 0.4f * share}};
}

constexpr int WavesOnArm = 9;  // of a frill on a sleeve

// The seam of a frill on a sleeve or on the trunk. where: the option; lift: the distance from the skin; down, outward: how the frill extends
static Seam AroundArm(int side, float where, float lift, float down, float outward) {
    constexpr int corners = WavesOnArm * 6;
    constexpr float wider = 0.012f;  // how much the shoulder is wider than the arm, at most; in the armpit, the seam goes through the trunk
    const std::vector<Vertex> ring = RingAroundArm(side, where);
    const Vertex& outermost = *std::ranges::max_element(ring, {}, [](const Vertex& v) { return std::abs(v.at.x); });
    const Bone& arm = Skeleton::Standard().bones[Bones::Side(Bones::UpperArmL, side)];
    const Vector3 middle = arm.at + arm.turn * Vector3(where * Wrist, 0, 0);
    const float lower = SmoothStep(0.06f, 0.14f, where);  // 1: it begins below the hem of another frill, and moves with it
    Seam seam{.hem = HemWeights(outermost.weights, side, where), .showsInside = true};  // when she raises her arm
    for (int i = 0; i < corners; ++i) {
        const float angle = 2 * Maths::Pi * i / corners;
        const Vector3 away = arm.turn * Vector3(0, std::cos(angle), std::sin(angle));
        Vertex& v = seam.line.emplace_back(RayExit(BodyForm::Arm, middle, away) + away * lift);
        v.at += away * std::clamp(lift - DistanceToBody(v.at), 0.0f, wider);
        const Vertex& skin = *std::ranges::min_element(ring, {}, [&](const Vertex& each) { return Maths::Distance(each.at, v.at); });
        v.weights = HemWeights(skin.weights, side, where, lower);
        v.slight = skin.slight;
        v.full = skin.full;
        seam.directions.push_back(Maths::Normalize(arm.turn * Vector3(down, 0, 0) + away * outward));
    }
    return seam;
}

static Seam AroundTrunk(const Outfit& outfit, float where, float lift, float down, float outward) {
    constexpr int corners = 72;
    Seam seam;
    for (int i = 0; i < corners; ++i) {
        const float angle = 2 * Maths::Pi * i / corners;
        const Vector3 away = OutwardAt(angle);
        const std::optional<Vertex> clothes = outfit.Find(Limb::Trunk, 1, angle * Maths::ToDegrees, where);
        const float radius = std::max(TrunkRadius(angle, where) + lift, clothes ? Maths::Dot(clothes->at, away) + 0.001f : 0);
        Vertex& v = seam.line.emplace_back(away * radius + Vector3(0, where, 0));
        Widen(v, where);
        v.weights = where > 1.08f ? Weights(Bones::Chest) : where > 0.96f ? Weights{{Bones::Waist, 0.6f}, {Bones::Base, 0.4f}} : Weights(Bones::Hips);
        seam.directions.push_back(Maths::Normalize(away * outward - Vector3(0, down, 0)));
    }
    return seam;
}

// A frill around both sleeves, or around the trunk.
//   color      colour   second
//   at         word     sleeve  sleeve, trunk
//   where      share    0.1     of the arm; on the trunk, it is the height in metres
//   length     metres   0.025
//   wide       factor   1       how much it widens
//   lift       metres   0.004   distance from the skin
//   up         flag     false   it stands up
void AddFrill(Outfit& outfit, const Details& piece) {
    const float where = piece.Number("where", 0.1f), length = piece.Number("length", 0.025f), lift = piece.Number("lift", 0.004f);
    const float flare = piece.Number("wide", 1), down = piece.Flag("up") ? -1.0f : 1.0f;
    const Dye dye = outfit.DyeOf(piece["color"], "second");
    if (piece.Choice("at", {"sleeve", "trunk"}) == "trunk") {
        outfit.BeginLayer();
        outfit.Add(Ruffle(AroundTrunk(outfit, where, lift, down, 0.8f * flare), length, length * 0.2f, 22, dye));
    } else {
        const float depth = length * 0.2f * std::min(flare, 1.0f);  // a narrow frill with deep waves would look ragged
        for (const int side : {0, 1}) outfit.Add(Ruffle(AroundArm(side, where, lift, down, 0.55f * flare), length, depth, WavesOnArm, dye));
    }
}

}  // namespace tools::figures

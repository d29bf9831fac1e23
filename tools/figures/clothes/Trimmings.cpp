#include "tools/figures/clothes/Pieces.h"

#include <stdexcept>

#include "tools/shared/Curve.h"

namespace tools::figures {

void DrawLine(Outfit& outfit, Limb limb, int side, const std::vector<Vector2>& path, float width, const Dye& dye) {
    // Metres for each degree, and for each step along the limb.
    const Vector2 metres((limb == Limb::Trunk ? 0.09f : 0.035f) * Maths::ToRadians, limb == Limb::Arm ? Wrist : 1);
    Solid line;
    std::vector<int> last;
    for (size_t i = 0; i + 1 < path.size(); ++i) {
        const Vector2 way = (path[i + 1] - path[i]) * metres;
        const float length = Maths::Length(way);
        const Vector2 aside = Vector2(-way.y / metres.x, way.x / metres.y) * (width / 2 / length);
        const int bends = limb == Limb::Trunk ? 0 : int(std::abs(path[i + 1].x - path[i].x) / 24), steps = std::max({1, int(length / 0.025f), bends});
        for (int step = i > 0; step <= steps; ++step) {
            const auto on = [&](float step, float share) {
                const Vector2 place = path[i] + (path[i + 1] - path[i]) * (step / steps) + aside * share;
                return outfit.Find(limb, side, place.x, place.y);
            };
            std::vector<int> next;
            for (const float share : {-1.0f, 0.0f, 1.0f}) {
                if (share == 0 && width < 0.012f) continue;
                const std::optional<Vertex> found = on(float(step), share);
                if (!found) break;
                Vertex v = *found;
                v.at += v.normal * (width < 0.012f && limb != Limb::Leg ? 0.0019f : 0.0036f);
                v.Paint(dye.color, 0);
                next.push_back(line.Add(v));
                if (step == 0 || last.size() < next.size()) continue;
                // Lifts both ends where the cloth between them stands out.
                Vertex &from = line.vertices[last[next.size() - 1]], &to = line.vertices[next.back()];
                for (const float between : {0.25f, 0.5f, 0.75f})
                    if (const std::optional<Vertex> cloth = on(step - between, share)) {
                        const float more = Maths::Dot(cloth->at - Maths::Lerp(to.at, from.at, between), cloth->normal) + 0.0011f;
                        if (more > 0 && more < 0.006f) from.at += from.normal * more, to.at += to.normal * more;
                    }
            }
            if (next.size() == last.size() && next.size() > 1) line.Bridge(last, next, false, dye.material);
            last = next;
        }
    }
    if (line.polygons.empty()) return;
    const int corner = line.polygons[0].corners[0];
    line.Face(corner, line.vertices[corner].normal);
    line.DropUnused();
    outfit.Add(line);
}

// The lists of numbers in a list, such as [[-9, 1.104], [8, 1.078]].
static std::vector<Vector3> ReadRows(const Details& piece, const char* name, size_t numbers) {
    std::vector<Vector3> rows;
    for (const JsonValue& row : piece[name]) {
        size_t found = 0;
        for (const JsonValue& each : row) found += each.IsNumber();
        if (found != numbers || row.Size() != numbers) throw std::runtime_error("\"" + std::string(name) + "\" has lists of " + std::to_string(numbers) + " numbers");
        rows.push_back({float(row[0].Number()), float(row[1].Number()), float(row[2].Number())});
    }
    if (rows.size() < 2) throw std::runtime_error("\"" + std::string(name) + "\" needs two or more");
    return rows;
}

// on (trunk, arm, leg), path (a list of places: degrees from the front, and the height; on an arm, the share of its length), width, mirrored
// (true: also on her other side)
void AddLine(Outfit& outfit, const Details& piece) {
    const std::string_view on = piece.Choice("on", {"trunk", "arm", "leg"});
    const Limb limb = on == "arm" ? Limb::Arm : on == "leg" ? Limb::Leg : Limb::Trunk;
    const Dye dye = outfit.DyeOf(piece["color"]);
    std::vector<Vector2> path;
    for (const Vector3& place : ReadRows(piece, "path", 2)) path.push_back({place.x, place.y});
    const bool isDouble = limb != Limb::Trunk || piece.Flag("mirrored");
    for (int side = isDouble ? 0 : 1; side < 2; ++side) DrawLine(outfit, limb, side, path, piece.Number("width", 0.008f), dye);
}

// One side of a patch in one colour. inset: how far its edge is from that of the rows
static Solid PatchOf(const Outfit& outfit, const std::vector<Vector3>& rows, int side, float inset, float lift, const Dye& dye) {
    constexpr float step = 0.018f, degree = 0.0015f;  // metres: between corners, and for each degree
    float widest = 0;
    for (const Vector3& row : rows) widest = std::max(widest, std::abs(row.y - row.x) * degree);
    const int columns = std::max(2, int(widest / step + 1.5f));
    std::vector<Vector3> finer;
    for (size_t i = 0; i + 1 < rows.size(); ++i)
        for (int part = i > 0, parts = std::max(1, int(std::abs(rows[i + 1].z - rows[i].z) / step + 0.5f)); part <= parts; ++part)
            finer.push_back(Maths::Lerp(rows[i], rows[i + 1], float(part) / parts));
    finer.front().z -= inset, finer.back().z += inset;
    Solid patch;
    patch.AddRows(int(finer.size()), columns, false, dye.material, [&](int row, int column) {
        const auto& [left, right, y] = finer[row];
        const float aside = std::copysign(inset / degree, right - left);
        const float angle = Maths::Lerp(left + aside, right - aside, float(column) / (columns - 1)), turn = angle * Maths::ToRadians;
        Vertex v = Found(outfit.Find(Limb::Trunk, side, angle, y));
        v.at += Vector3(std::sin(turn) * Bones::SignOf(side), 0, std::cos(turn)) * lift;
        v.normal = {};
        v.Paint(dye.color, 0.55f);
        v.place = dye.PatternAt(v.at.x * 14, v.at.y * 14);
        return v;
    });
    patch.Face([&](size_t corner) { return patch.vertices[corner].at * Vector3(1, 0, 1); });
    patch.AddRims(lift + 0.001f);
    return patch;
}

void Sew(Outfit& outfit, const std::vector<Vector3>& rows, bool isMirrored, float lift, const Dye& dye, const Trim& trim) {
    for (int side = isMirrored ? 0 : 1; side < 2; ++side)
        if (trim.width > 0) {  // the trim lies below the cloth
            const Solid cloth = PatchOf(outfit, rows, side, trim.width, lift + 0.0018f, dye);
            outfit.Add(PatchOf(outfit, rows, side, 0, lift, trim.dye));
            outfit.Add(cloth);
        } else outfit.Add(PatchOf(outfit, rows, side, 0, lift, dye));
}

// Cloth that is sewn on the trunk, such as a pocket. rows (from the top: [degrees from the front, degrees, height]), mirrored, trim (its edge),
// lift (how thick it is)
void AddPatch(Outfit& outfit, const Details& piece) {
    Sew(outfit, ReadRows(piece, "rows", 3), piece.Flag("mirrored"), piece.Number("lift", 0.0040f), outfit.DyeOf(piece["color"]), outfit.TrimOf(piece, 0.004f));
}

Solid Ruffle(const Seam& seam, float length, float depth, int waves, const Dye& dye) {
    const auto& [line, out] = seam;
    const int count = int(line.size());
    Vector3 middle;
    for (const Vertex& v : line) middle += v.at / float(count);
    const auto away = [&](Vector3 at, int i) { return at - middle - out[i] * Maths::Dot(at - middle, out[i]); };
    Solid frill;
    frill.AddRows(2, count, true, dye.material, [&](int row, int i) {
        const float t = float(row), wave = std::sin(2 * Maths::Pi * waves * i / count);
        Vertex v = line[i];
        v.at += out[i] * (length * t) + UnitVector(away(v.at, i)) * (depth * wave * t + 0.002f * t);
        if (dye.HasFolds()) v.place = OnPanel(Panel::Skirt, 0.62f + 0.38f * wave, 0.2f + 0.8f * t);
        v.Paint(dye.color * (1 - 0.10f * (wave < 0 ? -wave : 0) * t), 0.7f);
        return v;
    });
    frill.Face([&](size_t corner) { return away(frill.vertices[corner].at, int(corner) % count); });
    frill.AddRims(0.0015f, [&](int corner) { return corner >= count; });
    return frill;
}

// where: the share of the arm; lift: the distance from the skin; way: how far a frill extends down the arm and away from it
static Seam AroundArm(int side, float where, float lift, Vector2 way) {
    const auto isThere = [&](const Vertex& v) { return IsArm(v) && (v.at.x > 0) == (side == 1) && std::abs(DownArm(v) - where * Wrist) < 0.014f; };
    Vector3 middle;
    Weights weights;
    float far = 0;
    int found = 0;
    for (const Vertex& v : FineBody().vertices)
        if (isThere(v)) middle += v.at, weights = v.weights, ++found;
    if (!found) throw std::runtime_error("there is no arm");
    middle = middle / float(found);
    for (const Vertex& v : FineBody().vertices)
        if (isThere(v)) far = std::max(far, Maths::Distance(v.at, middle));
    const Quaternion turn = Skeleton::Standard().bones[Bones::Side(Bones::UpperArmL, side)].turn;
    Seam seam;
    for (int i = 0; i < 45; ++i) {
        const float angle = 2 * Maths::Pi * i / 45;
        const Vector3 away = turn * Vector3(0, std::cos(angle), std::sin(angle));
        seam.line.emplace_back(middle + away * (far + lift), weights);
        seam.out.push_back(Maths::Normalize(turn * Vector3(way.x, 0, 0) + away * way.y));
    }
    return seam;
}

// The same for the trunk. where: the height
static Seam AroundTrunk(const Outfit& outfit, float where, float lift, Vector2 way) {
    Seam seam;
    for (int i = 0; i < 72; ++i) {
        const float angle = 2 * Maths::Pi * i / 72;
        const Vector3 away(std::sin(angle), 0, std::cos(angle));
        const std::optional<Vertex> cloth = outfit.Find(Limb::Trunk, 1, angle * Maths::ToDegrees, where);
        const float radius = std::max(TrunkRadius(angle, where) + lift, cloth ? Maths::Dot(cloth->at, away) + 0.001f : 0);
        Vertex& v = seam.line.emplace_back(away * radius + Vector3(0, where, 0));
        v.weights = where > 1.08f ? Weights(Bones::Chest) : where > 0.96f ? Weights{{Bones::Waist, 0.6f}, {Bones::Base, 0.4f}} : Weights(Bones::Hips);
        seam.out.push_back(Maths::Normalize(away * way.y - Vector3(0, way.x, 0)));
    }
    return seam;
}

// at: sleeve, trunk; where (share of the arm, or height on the trunk), length, wide (its flare), lift (off the skin), up (it stands up)
void AddFrill(Outfit& outfit, const Details& piece) {
    const float where = piece.Number("where", 0.1f), length = piece.Number("length", 0.025f), lift = piece.Number("lift", 0.004f);
    const float wide = piece.Number("wide", 1), down = piece.Flag("up") ? -1.0f : 1.0f;
    const Dye dye = outfit.DyeOf(piece["color"], "second");
    if (piece.Choice("at", {"sleeve", "trunk"}) == "trunk")
        outfit.Add(Ruffle(AroundTrunk(outfit, where, lift, {down, 0.8f * wide}), length, length * 0.2f, 22, dye));
    else
        for (const int side : {0, 1}) outfit.Add(Ruffle(AroundArm(side, where, lift, {down, 0.55f * wide}), length, length * 0.20f, 9, dye));
}

}  // namespace tools::figures

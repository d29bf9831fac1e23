// The part of Tailor that makes lines, patches and frills.
#include "tools/figures/clothes/Outfit.h"

#include <stdexcept>

#include "tools/shared/Curve.h"

namespace tools::figures {

void Tailor::DrawLine(Limb limb, int side, const std::vector<Vector2>& path, float width, const Dye& dye) {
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
                return At(limb, side, place.x, place.y);
            };
            std::vector<int> next;
            for (const float share : {-1.0f, 0.0f, 1.0f}) {
                if (share == 0 && width < 0.012f) continue;
                const std::optional<Found> found = on(float(step), share);
                if (!found) break;
                Vertex v = found->at;
                v.at += v.normal * (width < 0.012f && limb != Limb::Leg ? 0.0019f : 0.0036f);
                v.color = dye.color;
                v.color.a = 0;
                v.bare = {}, v.place = {};
                next.push_back(line.Add(v));
                if (step == 0 || last.size() < next.size()) continue;
                // Lifts both ends where the cloth between them stands out.
                Vertex &from = line.vertices[last[next.size() - 1]], &to = line.vertices[next.back()];
                for (const float between : {0.25f, 0.5f, 0.75f})
                    if (const std::optional<Found> cloth = on(step - between, share)) {
                        const float more = Maths::Dot(cloth->at.at - Maths::Lerp(to.at, from.at, between), cloth->at.normal) + 0.0011f;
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
    clothes_.Append(line);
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
    for (int side = isDouble ? 0 : 1; side < 2; ++side) DrawLine(limb, side, path, piece.Number("width", 0.008f), dye);
}

// Cloth that is sewn on the trunk, such as a pocket. rows (from the top: [degrees from the front, degrees, height]), mirrored, trim (its edge),
// lift (how thick it is)
void Tailor::Patch(const Details& piece) {
    std::vector<Vector3> rows;
    for (const JsonValue& row : piece["rows"]) rows.push_back({float(row[0].Number()), float(row[1].Number()), float(row[2].Number())});
    if (rows.size() < 2) throw std::runtime_error("\"rows\" needs two or more");
    Sew(rows, piece["mirrored"].Flag(), piece.Number("lift", 0.0040f), DyeOf(piece["color"]), TrimOf(piece, 0.004f));
}

void Tailor::Sew(const std::vector<Vector3>& rows, bool isMirrored, float lift, const Dye& dye, const Trim& trim) {
    constexpr float step = 0.018f, degree = 0.0015f;  // metres: between corners, and for each degree
    float widest = 0;
    for (const Vector3& row : rows) widest = std::max(widest, std::abs(row.y - row.x) * degree);
    const int columns = std::max(2, int(widest / step + 1.5f));
    const auto sew = [&](int side, float inset, float high, const Dye& of) {
        Solid patch;
        std::vector<int> last;
        for (size_t i = 0; i + 1 < rows.size(); ++i) {
            const int parts = std::max(1, int(std::abs(rows[i + 1].z - rows[i].z) / step + 0.5f));
            for (int part = i > 0; part <= parts; ++part) {
                const Vector3 row = Maths::Lerp(rows[i], rows[i + 1], float(part) / parts);
                const bool isFirst = i == 0 && part == 0, isLast = i + 2 == rows.size() && part == parts;
                const float y = row.z - (isFirst ? inset : isLast ? -inset : 0), aside = std::copysign(inset / degree, row.y - row.x);
                std::vector<int> next;
                for (int column = 0; column < columns; ++column) {
                    const float angle = Maths::Lerp(row.x + aside, row.y - aside, float(column) / (columns - 1));
                    const std::optional<Found> found = At(Limb::Trunk, side, angle, y);
                    if (!found) throw std::runtime_error("there is no body at this height");
                    Vertex v = found->at;
                    const float turn = angle * Maths::ToRadians;
                    v.at += Vector3(std::sin(turn) * (side ? 1 : -1), 0, std::cos(turn)) * high;
                    v.normal = v.bare = {};
                    v.color = of.color;
                    v.color.a = 0.55f;
                    v.place = HasFolds(of.material) ? Vector2() : Vector2(v.at.x * 14, v.at.y * 14);
                    next.push_back(patch.Add(v));
                }
                if (!last.empty()) patch.Bridge(last, next, false, of.material);
                last = next;
            }
        }
        patch.Face([&](size_t corner) { return patch.vertices[corner].at * Vector3(1, 0, 1); });
        patch.AddRims(high + 0.001f);
        return patch;
    };
    for (int side = isMirrored ? 0 : 1; side < 2; ++side) {
        const Solid cloth = sew(side, trim.width > 0 ? trim.width : 0, trim.width > 0 ? lift + 0.0018f : lift, dye);
        if (trim.width > 0) clothes_.Append(sew(side, 0, lift, trim.dye));
        clothes_.Append(cloth);
    }
}

void Tailor::Ruffle(const std::vector<Vertex>& line, const std::vector<Vector3>& out, float length, float depth, int waves, Dye dye) {
    Solid frill;
    const int count = int(line.size());
    Vector3 middle;
    for (const Vertex& v : line) middle += v.at / float(count);
    std::vector<int> last;
    for (const float t : {0.0f, 1.0f}) {
        std::vector<int> next;
        for (int i = 0; i < count; ++i) {
            const float wave = std::sin(2 * Maths::Pi * waves * i / count);
            const Vector3 away = Maths::Normalize((line[i].at - middle - out[i] * Maths::Dot(line[i].at - middle, out[i])) * 100);
            Vertex v = line[i];
            v.at += out[i] * (length * t) + away * (depth * wave * t + 0.002f * t);
            if (HasFolds(dye.material)) v.place = OnPanel(Panel::Skirt, 0.62f + 0.38f * wave, 0.2f + 0.8f * t);
            v.color = dye.color * (1 - 0.10f * (wave < 0 ? -wave : 0) * t);
            v.color.a = 0.7f;
            next.push_back(frill.Add(v));
        }
        if (t > 0) frill.Bridge(next, last, true, dye.material);
        last = next;
    }
    frill.Face([&](size_t corner) {
        const Vector3 away = frill.vertices[corner].at - middle, along = out[corner % count];
        return away - along * Maths::Dot(away, along);
    });
    frill.AddRims(0.0015f, [&](int corner) { return corner >= count; });
    clothes_.Append(frill);
}

// at: sleeve, trunk; where (share of the arm, or height on the trunk), length, wide (its flare), lift (off the skin), up (it stands up)
void Tailor::Frill(const Details& piece) {
    const std::string_view at = piece.Choice("at", {"sleeve", "trunk"});
    const float where = piece.Number("where", 0.1f), length = piece.Number("length", 0.025f);
    const float wide = piece.Number("wide", 1), lift = piece.Number("lift", 0.004f);
    const Dye dye = DyeOf(piece["color"], "second");
    std::vector<Vertex> line;
    std::vector<Vector3> out;
    const float way = piece["up"].Flag() ? -1.0f : 1.0f;
    if (at == "sleeve")
        for (int side = 0; side < 2; ++side) {
            // Finds out how thick the arm is at that place.
            Vector3 middle;
            Weights weights;
            float far = 0;
            int found = 0;
            const auto isThere = [&](const Vertex& v) { return IsArm(v) && (v.at.x > 0) == (side == 1) && std::abs(DownArm(v) - where * Wrist) < 0.014f; };
            for (const Vertex& v : FineBody().vertices)
                if (isThere(v)) middle += v.at, weights = v.weights, ++found;
            if (!found) throw std::runtime_error("there is no arm");
            middle = middle / float(found);
            for (const Vertex& v : FineBody().vertices)
                if (isThere(v)) far = std::max(far, Maths::Distance(v.at, middle));
            const Quaternion turn = Skeleton::Standard().bones[Bones::Side(Bones::KataL, side)].turn;
            line.clear(), out.clear();
            for (int i = 0; i < 45; ++i) {
                const float angle = 2 * Maths::Pi * i / 45;
                const Vector3 away = turn * Vector3(0, std::cos(angle), std::sin(angle));
                line.emplace_back(middle + away * (far + lift), weights);
                out.push_back(Maths::Normalize(turn * Vector3(way, 0, 0) + away * (0.55f * wide)));
            }
            Ruffle(line, out, length, length * 0.20f, 9, dye);
        }
    else {
        for (int i = 0; i < 72; ++i) {
            const float angle = 2 * Maths::Pi * i / 72;
            const Vector3 away(std::sin(angle), 0, std::cos(angle));
            const std::optional<Found> cloth = At(Limb::Trunk, 1, angle * Maths::ToDegrees, where);
            Vertex v(away * (std::max(TrunkRadius(angle, where) + lift, cloth ? Maths::Dot(cloth->at.at, away) + 0.001f : 0)) + Vector3(0, where, 0));
            v.weights = where > 1.08f ? Weights(Bones::Mune2) : where > 0.96f ? Weights{{Bones::Mune1, 0.6f}, {Bones::Base, 0.4f}} : Weights(Bones::Koshi);
            line.push_back(v);
            out.push_back(Maths::Normalize(away * (0.8f * wide) - Vector3(0, way, 0)));
        }
        Ruffle(line, out, length, length * 0.2f, 22, dye);
    }
}

}  // namespace tools::figures

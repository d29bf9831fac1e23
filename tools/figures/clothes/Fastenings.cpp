// The part of Tailor that finds places on the body and its clothes, and puts belts, bows, buttons and stripes there.
#include "tools/figures/clothes/Tailor.h"

#include <stdexcept>

#include "tools/shared/Curve.h"

namespace tools::figures {

// The polygons' first corners, in a form that is quick to search.
void Tailor::Corners::Follow(const Solid& solid) {
    for (size_t i = all.size(); i < solid.polygons.size(); ++i) {
        const auto& c = solid.polygons[i].corners;
        const auto isOfArm = [&](int corner) { return DownArm(solid.vertices[corner]) > -0.3f && DownLeg(solid.vertices[corner]) < 0; };
        const Vector3 at = solid.vertices[c[0]].at;
        float reach = 0;
        for (const int corner : c) reach = std::max(reach, Maths::Dot(solid.vertices[corner].at - at, solid.vertices[corner].at - at));
        all.push_back({at, reach * 1.01f, int(i), std::ranges::all_of(c, isOfArm), std::ranges::any_of(c, isOfArm)});
    }
}

std::optional<Tailor::Found> Tailor::Outermost(Limb limb, Vector3 from, Vector3 way) const {
    static const Corners ofBody = [] {
        Corners corners;
        corners.Follow(FineBody());
        std::ranges::sort(corners.all, {}, [](const Corner& corner) { return corner.at.y; });
        return corners;
    }();
    ofSocks_.Follow(socks_), ofClothes_.Follow(clothes_);
    std::optional<Found> found;
    float far = 0;
    const float reach = limb == Limb::Trunk ? 0.8f : 0.095f;
    constexpr float small = 0.03f;  // the size of the body's polygons, which are sorted by height
    const auto above = [](float height) { return std::ranges::lower_bound(ofBody.all, height, {}, [](const Corner& corner) { return corner.at.y; }); };
    const auto [low, high] = std::minmax({from.y, from.y + way.y * reach});
    const std::span<const Corner> near{above(low - small), above(high + small)};
    const std::pair<const Solid*, std::span<const Corner>> worn[] = {{&FineBody(), near}, {&socks_, ofSocks_.all}, {&clothes_, ofClothes_.all}};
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
                found = {Vertex::None(), solid == &FineBody() ? int(Skin) : polygon.material};
                found->at.Add(a, 1 - u - v), found->at.Add(b, u), found->at.Add(d, v);
                const Vector3 normal = Maths::Normalize(Maths::Cross(one, other) * 1e4f);
                found->at.normal = Maths::Dot(normal, way) < 0 ? -normal : normal;
            }
        }
    return found;
}

std::optional<Tailor::Found> Tailor::At(Limb limb, int side, float angle, float along) const {
    const float a = angle * Maths::ToRadians, out = side ? 1.0f : -1.0f;
    const float middle = -0.022f * SmoothStep(1.17f, 1.26f, along);  // the neck lies farther back than the trunk
    if (limb == Limb::Trunk) return Outermost(limb, {0, along, middle}, {std::sin(a) * out, 0, std::cos(a)});
    if (limb == Limb::Leg) return Outermost(limb, {out * 0.065f, along, 0}, {out * std::sin(a), 0, std::cos(a)});
    const Bone &arm = Skeleton::Standard().bones[Bones::Side(Bones::KataL, side)], &hand = Skeleton::Standard().bones[Bones::Side(Bones::TeL, side)];
    const Vector3 palm = hand.turn * Vector3(0, 1, 0), ahead{0, 0, 1};
    return Outermost(limb, arm.at + arm.turn * Vector3(along * Wrist, 0, 0), Maths::Normalize(ahead * std::cos(a) - palm * std::sin(a)));
}

Spot Tailor::SpotOnTrunk(float angle, float height, bool isFlat) const {
    std::optional<Found> found = At(Limb::Trunk, 1, angle, height);
    if (!found) throw std::runtime_error("there is no body at this height to attach it to");
    found->at.weights.Trim();
    Spot spot;
    spot.out = isFlat ? found->at.normal : Vector3(std::sin(angle * Maths::ToRadians), 0, std::cos(angle * Maths::ToRadians));
    spot.at = found->at.at + spot.out * 0.001f;
    spot.weights = found->at.weights, spot.slight = found->at.slight, spot.full = found->at.full;
    return spot;
}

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

// high (the height of its middle), width. It lies on whatever is there.
void Tailor::Belt(const Details& piece) {
    const float high = piece.Number("high", 0.99f), half = piece.Number("width", 0.026f) / 2;
    const Dye dye = DyeOf(piece["color"], "accent");
    constexpr int around = 30;
    std::vector<Vertex> below(around);
    std::vector<float> low(around), top(around);  // its radius at both edges
    for (int i = 0; i < around; ++i) {
        float reach[3];
        for (const int row : {0, 1, 2}) {
            const std::optional<Found> found = At(Limb::Trunk, 1, 360.0f * i / around, high + (row - 1) * half);
            if (!found) throw std::runtime_error("there is no body at this height");
            reach[row] = Maths::Length(Vector2(found->at.at.x, found->at.at.z));
            if (row == 0 || reach[row] > reach[row - 1]) below[i] = found->at;
        }
        const float more = std::max(0.0f, reach[1] - (reach[0] + reach[2]) / 2);  // it's straight from edge to edge
        low[i] = reach[0] + more, top[i] = reach[2] + more;
    }
    Solid belt;
    std::vector<int> last;
    for (const auto& [up, out] : {std::pair(-half, -0.003f), std::pair(-half, 0.0030f), std::pair(half, 0.0030f), std::pair(half, -0.003f)}) {
        const std::vector<float>& radius = up < 0 ? low : top;
        std::vector<int> next;
        for (int i = 0; i < around; ++i) {
            const float angle = 2 * Maths::Pi * i / around, sides = (radius[(i + 1) % around] + radius[(i + around - 1) % around]) / 2;
            const float far = std::max(radius[i], sides) + out;
            Vertex v = below[i];
            v.at = {std::sin(angle) * far, high + up, std::cos(angle) * far};
            v.normal = v.bare = {};
            v.color = dye.color * (out < 0 ? 0.85f : 1);
            v.color.a = 0.8f;
            v.place = HasFolds(dye.material) ? Vector2() : Vector2(std::sin(angle), v.at.y * 14);
            next.push_back(belt.Add(v));
        }
        if (!last.empty()) belt.Bridge(last, next, true, dye.material);
        last = next;
    }
    belt.Face(around, {0, 0, 1});
    clothes_.Append(belt);
}

// The ends of a bow lie on the cloth below, and hang straight down from where it is widest. Those over a skirt swing with it; elsewhere only long
// ones swing, on chains of their own.
Hanging Tailor::LetHang(const Spot& spot, float angle, float high, float length, bool isOnSkirt) {
    constexpr float step = 0.015f;
    std::vector<float> reach;  // how far the cloth stands out, from the knot down
    for (float y = high, far = 0; y > high - length - 2 * step; y -= step) {
        for (const float aside : {-18.0f, -9.0f, 0.0f, 9.0f, 18.0f})
            if (const std::optional<Found> cloth = At(Limb::Trunk, 1, angle + aside, y))
                far = std::max(far, Maths::Length(Vector2(cloth->at.at.x, cloth->at.at.z)));
        reach.push_back(far);
    }
    // They are stretched from hem to hem, instead of falling in between.
    for (size_t i = 0; i < reach.size(); ++i)
        for (size_t j = i + 2; j < reach.size(); ++j)
            for (size_t k = i + 1; k < j; ++k) reach[k] = std::max(reach[k], Maths::Lerp(reach[i], reach[j], float(k - i) / (j - i)));
    const auto reachAt = [=](float y) {
        const float row = std::clamp((high - y) / step, 0.0f, float(reach.size()) - 1.001f);
        return Maths::Lerp(reach[size_t(row)], reach[size_t(row) + 1], row - std::floor(row)) + 0.006f;
    };
    Hanging ends;
    ends.sunk = [=](Vector3 at) { return reachAt(at.y) - Maths::Length(Vector2(at.x, at.z)); };
    const auto hangs = [](float t) { return SmoothStep(0, 0.3f, t); };
    if (isOnSkirt) {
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
    return ends;
}

// Small things on the trunk, on top of what is there. All have high, angle (0 in front, 180 behind) and size.
// bow, and knot (a bow without loops): hanging (how long the ends are); buttons: count, step (metres from one to the next below), apart (if set, there are
// two rows, each so many degrees from the middle)
void Tailor::Tie(const Details& piece) {
    const std::string_view kind = piece["piece"].Text();
    const Dye dye = DyeOf(piece["color"], "accent");
    const float high = piece.Number("high", Heights::Chest), angle = piece.Number("angle", 0), size = piece.Number("size", 0.05f);
    const bool isBow = kind == "bow" || kind == "knot";
    Spot spot = SpotOnTrunk(angle, high, !isBow);
    if (kind == "star" || kind == "flower") {  // it lies on the highest place below it, such as a belt
        std::vector<Vector3> places;
        for (const Vector2 aside : {Vector2(0, size), Vector2(0, -size), Vector2(size, 0), Vector2(-size, 0)}) {
            const Spot there = SpotOnTrunk(angle + aside.x * 0.7f / 0.1f * Maths::ToDegrees, high + aside.y * 0.7f, true);
            places.push_back(there.at);
            spot.out += there.out;
        }
        spot.out = Maths::Normalize(spot.out);
        float more = 0;
        for (const Vector3& at : places) more = std::max(more, Maths::Dot(at - spot.at, spot.out));
        const float bends = SmoothStep(1.12f, 1.08f, high) * SmoothStep(1.0f, 1.03f, high);  // the cloth bends there, but a star doesn't
        spot.at += spot.out * (std::min(more, 0.012f) + 0.004f * bends);
    }
    if (isBow) {
        const bool isBehind = std::abs(angle) > 150;
        const bool isOnSkirt = !skirts_.empty() && high < skirts_.back().high + 0.02f;
        const float hanging = piece.Number("hanging", 1);
        Hanging ends = LetHang(spot, angle, high, size * hanging * 1.15f, isOnSkirt);
        ends.length = hanging, ends.isFlat = isBehind, ends.isOpen = !isBehind && !isOnSkirt;
        if (kind == "bow" && isBehind) bow = Bump{spot.at + spot.out * (size * 0.1f) + Vector3(0, size * 0.08f, 0), size * 0.75f, size * 0.22f};
        Solid tied = kind == "bow" ? Bow(spot, dye.color, size, dye.material, ends) : Knot(spot, dye.color, size, dye.material, ends);
        for (Vertex& v : tied.vertices) {
            const float aside = Maths::Dot(v.at - spot.at, spot.Side());
            if (std::abs(aside) < size * 0.45f) v.color.a *= SmoothStep(size * 0.3f, size * 0.8f, high - v.at.y);  // the knot has no outline of its own
            if (v.at.y > high - size * 0.25f) v.along = OnTrunk;  // a star can be put on the knot, but nothing on the ends
            else if (isOnSkirt) v.slight = v.full = {}, Widen(v, std::max(v.at.y, 0.83f));  // as the skirt does
        }
        clothes_.Append(tied);
    } else if (kind == "star") {
        Solid star = Star(spot, dye.color, size, dye.material);
        star.Each([](Vertex& v) { v.color.a *= 0.4f; });
        clothes_.Append(star);
    }
    else if (kind == "flower") clothes_.Append(Flower(spot, dye.color, size, dye.material));
    else if (kind == "buttons") {
        const int count = int(piece.Number("count", 3));
        for (int i = 0; i < count; ++i)
            for (float side : {-1.0f, 1.0f}) {
                const float apart = piece.Number("apart", 0);
                if (apart == 0 && side > 0) continue;
                clothes_.Append(Button(SpotOnTrunk(angle + side * apart, high - i * piece.Number("step", 0.035f), true), dye.color, size * 0.14f, dye.material));
            }
    } else throw std::runtime_error("there is no piece \"" + std::string(kind) + "\"");
}

}  // namespace tools::figures

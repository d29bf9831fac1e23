// Where the outfit finds places on the body and its clothes.
#include "tools/figures/clothes/Outfit.h"

#include <stdexcept>

#include "tools/shared/Curve.h"

namespace tools::figures {

// Finds the outermost point of a limb and what it wears, by following a ray from inside the limb
// to the last surface that it crosses. Find makes the ray, and FindEnd walks through lists of
// polygons that Follow keeps up to date, with the cheap tests before the exact one. The body's
// list is made once and sorted by height, while those of socks and clothes get their new polygons
// at each search. Found turns a search without a result into an error.
void Outfit::Follow(Corners& corners, const Solid& solid) {
    for (size_t i = corners.size(); i < solid.polygons.size(); ++i) {
        const auto& c = solid.polygons[i].corners;
        const auto isOfArm = [&](int corner) { return DownArm(solid.vertices[corner]) > -0.3f && DownLeg(solid.vertices[corner]) < 0; };
        const Vector3 at = solid.vertices[c[0]].at;
        float reach = 0;
        for (const int corner : c) reach = std::max(reach, Maths::Dot(solid.vertices[corner].at - at, solid.vertices[corner].at - at));
        // `reach` is a squared distance: if the farthest corner is 0.02 away, it is 0.0004 * 1.01.
        // The tests in FindEnd therefore compare it with squares and need no root.
        corners.push_back({at, reach * 1.01f, int(i), std::ranges::all_of(c, isOfArm), std::ranges::any_of(c, isOfArm)});
    }
}

std::optional<Vertex> Outfit::FindEnd(Limb limb, Vector3 from, Vector3 way) const {
    static const Corners ofBody = [] {
        Corners corners;
        Follow(corners, FineBody());
        // Sorting is possible because each entry keeps the number of its polygon.
        std::ranges::sort(corners, {}, [](const Corner& corner) { return corner.at.y; });
        return corners;
    }();
    Follow(ofSocks_, socks_), Follow(ofClothes_, clothes_);
    std::optional<Vertex> found;
    float far = 0;
    const float reach = limb == Limb::Trunk ? 0.8f : 0.095f;
    constexpr float small = 0.03f;  // the size of the body's polygons, which are sorted by height
    const auto above = [](float height) { return std::ranges::lower_bound(ofBody, height, {}, [](const Corner& corner) { return corner.at.y; }); };
    // With braces, minmax returns copies; without them, it would return references to a temporary
    // value. It also puts the heights in order if the ray goes down.
    const auto [low, high] = std::minmax({from.y, from.y + way.y * reach});
    const std::span<const Corner> near{above(low - small), above(high + small)};
    const std::pair<const Solid*, std::span<const Corner>> worn[] = {{&FineBody(), near}, {&socks_, ofSocks_}, {&clothes_, ofClothes_}};
    for (const auto& [solid, corners] : worn)
        for (const Corner& first : corners) {
            // A level ray stays at one height, so the difference in height alone can rule a
            // polygon out.
            if (const float up = first.at.y - from.y; way.y == 0 && up * up > first.reach) continue;
            const Vector3 to = first.at - from, aside = to - way * Maths::Dot(to, way);
            // A search on the trunk skips polygons that lie wholly on an arm, and one on an arm
            // those that don't touch it. One on a leg looks at all.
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
                // `far` starts at 0, which also drops points behind the start. After a hit at
                // 0.12, one at 0.11 is ignored.
                if (u < -rim || v < -rim || u + v > 1 + rim || t < far || t > reach) continue;
                far = t;
                found = Vertex::None();
                found->Add(a, 1 - u - v), found->Add(b, u), found->Add(d, v);
                // Edges of 1 mm have a cross product of about 1e-6, which is enlarged to 0.01
                // before its length is made 1.
                const Vector3 normal = Maths::Normalize(Maths::Cross(one, other) * 1e4f);
                found->normal = Maths::Dot(normal, way) < 0 ? -normal : normal;
                found->bare = {}, found->place = {};
            }
        }
    return found;
}

std::optional<Vertex> Outfit::Find(Limb limb, int side, float angle, float along) const {
    const float a = angle * Maths::ToRadians, out = side ? 1.0f : -1.0f;
    // 0 up to a height of 1.17, -0.011 at 1.215, and -0.022 from 1.26 on.
    const float middle = -0.022f * SmoothStep(1.17f, 1.26f, along);  // the neck lies farther back than the trunk
    if (limb == Limb::Trunk) return FindEnd(limb, {0, along, middle}, {std::sin(a) * out, 0, std::cos(a)});
    if (limb == Limb::Leg) return FindEnd(limb, {out * 0.065f, along, 0}, {out * std::sin(a), 0, std::cos(a)});
    const Bone &arm = Skeleton::Standard().bones[Bones::Side(Bones::KataL, side)], &hand = Skeleton::Standard().bones[Bones::Side(Bones::TeL, side)];
    const Vector3 palm = hand.turn * Vector3(0, 1, 0), ahead{0, 0, 1};
    return FindEnd(limb, arm.at + arm.turn * Vector3(along * Wrist, 0, 0), Maths::Normalize(ahead * std::cos(a) - palm * std::sin(a)));
}

Vertex Found(const std::optional<Vertex>& place) {
    if (!place) throw std::runtime_error("there is no body here");
    return *place;
}

}  // namespace tools::figures

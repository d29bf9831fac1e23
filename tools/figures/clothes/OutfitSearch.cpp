// Finds points on the body and the clothes that it wears. Outfit.h declares these functions.
#include "tools/figures/clothes/Outfit.h"

#include <stdexcept>

namespace tools::figures {

namespace {

// Sends rays out from inside a limb and returns the last point where they leave the body, the
// socks or the clothes. Find turns an angle and a place into a ray. FindEnd tests it against the
// polygons that AddNew has indexed, skips those that IsNear rules out, and lets Meet test the
// triangles of the rest. The body's index is built once and sorted by height; those of socks and
// clothes catch up at the start of a search.
struct Hit {  // where a ray meets a triangle
    float distance;
    Vertex vertex;  // its normal points along the ray
};
// Gets the shares of b and c and the distance from two cross products, divided by one determinant.
// With shares of 0.25 and 0.5, a gets the other 0.25. The distance is below 0 for a point behind
// the start, which FindEnd drops.
std::optional<Hit> Meet(Vector3 from, Vector3 direction, const Vertex& a, const Vertex& b, const Vertex& c) {
    const Vector3 toB = b.at - a.at, toC = c.at - a.at, across = Maths::Cross(direction, toC);
    const float area = Maths::Dot(toB, across);
    // Near 0, the ray is parallel to the triangle or the triangle has no area, so there is nothing
    // to divide by.
    if (std::abs(area) < 1e-12f) return {};
    const Vector3 toStart = from - a.at, turned = Maths::Cross(toStart, toB);
    const float shareOfB = Maths::Dot(toStart, across) / area, shareOfC = Maths::Dot(direction, turned) / area;
    constexpr float rim = 1e-3f;  // a ray that hits an edge must not slip between two triangles
    if (shareOfB < -rim || shareOfC < -rim || shareOfB + shareOfC > 1 + rim) return {};
    Vertex vertex = Vertex::None();
    vertex.Add(a, 1 - shareOfB - shareOfC);
    vertex.Add(b, shareOfB);
    vertex.Add(c, shareOfC);
    const Vector3 normal = Maths::Normalize(Maths::Cross(toB, toC) * 1e4f);  // tiny triangles are too short even for UnitVector
    vertex.normal = Maths::Dot(normal, direction) < 0 ? -normal : normal;
    vertex.bare = {};
    vertex.uv = {};
    return Hit{Maths::Dot(toC, turned) / area, vertex};
}

}  // namespace

const Solid& FineBody() {
    static const Solid body = MakeBody(0);
    return body;
}

// Compares the vertices in a slice of the sorted heights: for a height of 1.00, from 0.92 to just
// below 1.08. If the slice were empty, there would be no vertex to return, hence the limit on
// `at`.
const Vertex& SkinNear(Vector3 at) {
    constexpr float reach = 0.08f;
    const auto heightOf = [](const Vertex& v) { return v.at.y; };
    static const std::vector<Vertex> byHeight = [&] {
        std::vector<Vertex> all = FineBody().vertices;
        std::ranges::stable_sort(all, {}, heightOf);
        return all;
    }();
    const auto above = [&](float height) { return std::ranges::lower_bound(byHeight, height, {}, heightOf); };
    return *std::ranges::min_element(above(at.y - reach), above(at.y + reach), {}, [&](const Vertex& v) { return Maths::Dot(v.at - at, v.at - at); });
}

Vertex Found(const std::optional<Vertex>& point) {
    if (!point) throw std::runtime_error("there is no body here");
    return *point;
}

void Outfit::AddNew(PolygonIndex& index, const Solid& solid) {
    // Goes on where the index ends: with 100 entries and 130 polygons, it adds numbers 100 to 129.
    // Earlier entries aren't refreshed.
    for (size_t i = index.size(); i < solid.polygons.size(); ++i) {
        const auto& corners = solid.polygons[i].corners;
        const auto isOfArm = [&](int corner) { return DownArm(solid.vertices[corner]) > -0.3f && DownLeg(solid.vertices[corner]) < 0; };
        const Vector3 first = solid.vertices[corners[0]].at;
        float squaredSize = 0;
        for (const int corner : corners) {
            const Vector3 edge = solid.vertices[corner].at - first;
            squaredSize = std::max(squaredSize, Maths::Dot(edge, edge));
        }
        // In the order of Limb. A polygon that is only partly on the arm counts for both trunk and
        // arm, so neither search finds a gap at the shoulder.
        const std::array<bool, 3> isFor{!std::ranges::all_of(corners, isOfArm), std::ranges::any_of(corners, isOfArm), true};
        // The extra 0.5% leaves room for the rim in Meet, which accepts points slightly outside of
        // a triangle.
        index.push_back({first, std::sqrt(squaredSize) * 1.005f, int(i), isFor});
    }
}

bool Outfit::IndexedPolygon::IsNear(Vector3 from, Vector3 direction) const {
    // Without its part along the ray, `way` is the shortest distance to the ray's line. This needs
    // a direction of length 1.
    const Vector3 way = first - from, across = way - direction * Maths::Dot(way, direction);
    return Maths::Dot(across, across) <= size * size;
}

std::span<const Outfit::IndexedPolygon> Outfit::BodyBetween(float low, float high) {
    static const PolygonIndex sorted = [] {
        PolygonIndex index;
        AddNew(index, FineBody());
        std::ranges::sort(index, {}, [](const IndexedPolygon& polygon) { return polygon.first.y; });
        return index;
    }();
    constexpr float size = 0.03f;  // that of the body's polygons
    const auto above = [](float height) { return std::ranges::lower_bound(sorted, height, {}, [](const auto& polygon) { return polygon.first.y; }); };
    return {above(low - size), above(high + size)};
}

std::optional<Vertex> Outfit::FindEnd(Limb limb, Vector3 from, Vector3 direction) const {
    // Has to come before `worn` takes spans of these indexes, because a vector that grows may move
    // its entries.
    AddNew(sockIndex_, socks_);
    AddNew(clothesIndex_, clothes_);
    const float reach = limb == Limb::Trunk ? 0.8f : 0.095f;
    const auto [low, high] = std::minmax({from.y, from.y + direction.y * reach});
    const std::pair<const Solid*, std::span<const IndexedPolygon>> worn[] = {
        {&FineBody(), BodyBetween(low, high)}, {&socks_, sockIndex_}, {&clothes_, clothesIndex_}};
    std::optional<Hit> farthest;
    for (const auto& [solid, polygons] : worn)
        for (const IndexedPolygon& polygon : polygons) {
            if (polygon.first.y + polygon.size < low || polygon.first.y - polygon.size > high) continue;  // true for most, so this saves time
            if (!polygon.isFor[size_t(limb)] || !polygon.IsNear(from, direction)) continue;
            const auto corner = [&](int i) -> const Vertex& { return solid->vertices[solid->polygons[polygon.number].corners[i]]; };
            for (const int second : {1, 2}) {
                const std::optional<Hit> hit = Meet(from, direction, corner(0), corner(second), corner(second + 1));
                // At equal distances the later hit wins, so clothes go before socks, and socks
                // before skin.
                if (hit && hit->distance <= reach && hit->distance >= (farthest ? farthest->distance : 0)) farthest = hit;
            }
        }
    return farthest ? std::optional(farthest->vertex) : std::nullopt;
}

std::optional<Vertex> Outfit::Find(Limb limb, int side, float angle, float where) const {
    const float radians = angle * Maths::ToRadians, sign = Bones::SignOf(side);
    const float middle = NeckMiddle * SmoothStep(1.17f, 1.26f, where);  // the neck lies farther back than the trunk
    if (limb == Limb::Trunk) return FindEnd(limb, {0, where, middle}, {std::sin(radians) * sign, 0, std::cos(radians)});
    if (limb == Limb::Leg) return FindEnd(limb, {sign * 0.065f, where, 0}, {sign * std::sin(radians), 0, std::cos(radians)});
    const Bone &arm = Skeleton::Standard().bones[Bones::Side(Bones::UpperArmL, side)],
               &hand = Skeleton::Standard().bones[Bones::Side(Bones::HandL, side)];
    const Vector3 palm = hand.turn * Vector3(0, 1, 0), ahead{0, 0, 1};
    // 0 degrees points ahead, 90 degrees against the hand's own y axis. The mix of both isn't
    // always of length 1, which IsNear and the reach need.
    return FindEnd(limb, arm.at + arm.turn * Vector3(where * Wrist, 0, 0), Maths::Normalize(ahead * std::cos(radians) - palm * std::sin(radians)));
}

}  // namespace tools::figures

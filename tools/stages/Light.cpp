/*
 * Works out the light that reaches a point on a stage from the air, from glowing faces and from
 * lamps. The constructor splits the faces: lit ones become triangles that block light, sorted into
 * a tree of boxes, while the others become small light sources. LightAt then sends rays through
 * that tree with FreeWay and IsHidden and adds up what arrives. It changes nothing in the room, so
 * the tree and the list of directions must be complete before the first call.
 */
#include "tools/stages/Light.h"

#include <algorithm>
#include <cmath>

namespace stages {

namespace {

constexpr int Looks = 64, InLeaf = 4;
constexpr float FarEnough = 7;  // metres in which other things still darken a place
// Rays start this far above the surface, or they would hit the very triangle they leave.
constexpr float Lift = 0.01f;
constexpr float TooLittle = 0.0015f;

float At(Vector3 v, int axis) { return axis == 0 ? v.x : axis == 1 ? v.y : v.z; }

}  // namespace

Room::Room(const Faces& faces, std::vector<Lamp> lamps, Color air, Color ground) : lamps_(std::move(lamps)), air_(air), ground_(ground) {
    for (const Face& face : faces) {
        const auto& c = face.corners;
        const Vector3 ab = c[1].at - c[0].at, ac = c[2].at - c[0].at;
        const Paint& paint = *face.paint;
        if (paint.IsLit()) {
            triangles_.push_back({c[0].at, ab, ac});
            continue;
        }
        // What shines throws no shadow, so that thin tubes light what they are fixed to.
        const Color glow = paint.color * paint.glow;
        glows_.push_back({(c[0].at + c[1].at + c[2].at) / 3, NormalOf(face), Maths::Length(Maths::Cross(ab, ac)) / 2, {glow.r, glow.g, glow.b}, paint.follows});
    }
    // Halving down to leaves needs fewer than two nodes for each triangle, so the list never has
    // to grow while Build runs.
    nodes_.reserve(triangles_.size() * 2 + 1);
    if (!triangles_.empty()) Build(0, int(triangles_.size()));
    for (int i = 0; i < Looks; ++i) {
        // Spreads points evenly over a disc and lifts them onto the hemisphere. Directions near
        // the normal thus come up more often, just as their light counts more, so LightAt can
        // weigh all of them equally.
        const float share = (float(i) + 0.5f) / Looks, angle = float(i) * 2.39996f, side = std::sqrt(share);
        looks_.push_back({side * std::cos(angle), std::sqrt(1 - share), side * std::sin(angle)});
    }
}

// Builds the node for a range of triangles, then those below it, and returns its index. FreeWay
// relies on the order: the left child directly follows its parent, and only the right one's index
// is stored.
int Room::Build(int first, int count) {
    const int place = int(nodes_.size());
    nodes_.emplace_back();
    Vector3 low(1e9f, 1e9f, 1e9f), high(-1e9f, -1e9f, -1e9f);
    for (int i = first; i < first + count; ++i) {
        const Triangle& t = triangles_[size_t(i)];
        for (const Vector3 p : {t.a, t.a + t.ab, t.a + t.ac}) {
            low = {std::min(low.x, p.x), std::min(low.y, p.y), std::min(low.z, p.z)};
            high = {std::max(high.x, p.x), std::max(high.y, p.y), std::max(high.z, p.z)};
        }
    }
    nodes_[size_t(place)].low = low, nodes_[size_t(place)].high = high;
    if (count <= InLeaf) {
        nodes_[size_t(place)].first = first, nodes_[size_t(place)].count = count;
        return place;
    }
    const Vector3 size = high - low;
    const int axis = size.x > size.y && size.x > size.z ? 0 : size.y > size.z ? 1 : 2;
    const auto begin = triangles_.begin() + first;
    // The sum of the three corners, which is three times the middle; that is enough to compare by.
    const auto middle = [&](const Triangle& t) { return At(t.a * 3 + t.ab + t.ac, axis); };
    std::nth_element(begin, begin + count / 2, begin + count, [&](const Triangle& a, const Triangle& b) { return middle(a) < middle(b); });
    Build(first, count / 2);
    const int right = Build(first + count / 2, count - count / 2);
    nodes_[size_t(place)].right = right;
    return place;
}

// Returns the distance to the nearest triangle along the ray, or `longest` if none is nearer.
// `along` needs unit length for this to be in metres.
float Room::FreeWay(Vector3 from, Vector3 along, float longest) const {
    if (nodes_.empty()) return longest;
    const auto inverse = [](float v) { return 1 / (std::abs(v) < 1e-9f ? 1e-9f : v); };
    const Vector3 over(inverse(along.x), inverse(along.y), inverse(along.z));
    int stack[64], depth = 0;
    stack[depth++] = 0;
    while (depth > 0) {
        const int place = stack[--depth];
        const Node& node = nodes_[size_t(place)];
        const Vector3 a = (node.low - from) * over, b = (node.high - from) * over;
        const float enter = std::max({std::min(a.x, b.x), std::min(a.y, b.y), std::min(a.z, b.z), 0.0f});
        // `longest` shrinks with each hit, so boxes behind the nearest one so far are skipped.
        const float leave = std::min({std::max(a.x, b.x), std::max(a.y, b.y), std::max(a.z, b.z), longest});
        if (enter > leave) continue;
        if (node.count == 0) {
            stack[depth++] = node.right;
            stack[depth++] = place + 1;
            continue;
        }
        for (int i = node.first; i < node.first + node.count; ++i) {
            const Triangle& t = triangles_[size_t(i)];
            const Vector3 p = Maths::Cross(along, t.ac);
            const float det = Maths::Dot(t.ab, p);
            // The ray runs along the triangle's plane. The sign of det is ignored, so triangles
            // block from both sides.
            if (std::abs(det) < 1e-9f) continue;
            const Vector3 s = from - t.a;
            const float u = Maths::Dot(s, p) / det;
            if (u < 0 || u > 1) continue;
            const Vector3 q = Maths::Cross(s, t.ab);
            const float v = Maths::Dot(along, q) / det, way = Maths::Dot(t.ac, q) / det;
            if (v >= 0 && u + v <= 1 && way > 0) longest = std::min(longest, way);
        }
    }
    return longest;
}

bool Room::IsHidden(Vector3 from, Vector3 to) const {
    const float way = Maths::Distance(from, to);
    // Stops short of the target, so that what lies right at a light doesn't hide it.
    return FreeWay(from, (to - from) / way, way - Lift) < way - Lift;
}

Lit Room::LightAt(Vector3 at, Vector3 normal) const {
    Lit lit{};
    at += normal * Lift;
    const Quaternion turn = Maths::Arc({0, 1, 0}, normal);
    for (const Vector3 look : looks_) {
        const Vector3 along = turn * look;
        const float open = FreeWay(at, along, FarEnough) / FarEnough;
        // Squaring makes near things darken more: one at 3.5 of 7 metres leaves a quarter of the
        // light.
        const Color air = Maths::Lerp(ground_, air_, along.y * 0.5f + 0.5f) * (open * open / Looks);
        lit.own += {air.r, air.g, air.b};
    }
    for (const Glow& glow : glows_) {
        const Vector3 way = glow.at - at;
        const float squared = std::max(Maths::Dot(way, way), 0.0004f), distance = std::sqrt(squared);
        const float here = Maths::Dot(normal, way) / distance, there = std::abs(Maths::Dot(glow.normal, way)) / distance;
        // The area below the line keeps the part under 1 however close the glow is. A face of 0.5
        // square metres, 2 metres away and turned to the point, gives 0.5 / 13.07 = 0.04.
        const float part = here * (0.3f + 0.7f * there) * glow.area / (Maths::Pi * squared + glow.area);
        // Also drops glows behind the surface, whose part is negative. The costly ray comes last.
        if (part < TooLittle / 4 || IsHidden(at, glow.at)) continue;
        lit.own += glow.color * part;
        for (size_t i = 0; i < lit.shares.size(); ++i) lit.shares[i] += glow.shares[i] * part;
    }
    for (const Lamp& lamp : lamps_) {
        const Vector3 way = lamp.at - at;
        const float distance = Maths::Length(way), here = Maths::Dot(normal, way) / distance;
        const float aside = Maths::Angle(lamp.along, way * -1.0f) / lamp.cone;
        // Full up to 0.6 of the cone, then fading to nothing at 1.6: for 20 degrees, from 12 to
        // 32.
        const float part = lamp.strength * std::max(here, 0.0f) * Maths::Clamp01(1.6f - aside) / (1 + distance * distance * 0.06f);
        if (part < TooLittle || aside > 1.6f || IsHidden(at, lamp.at)) continue;
        lit.shares[size_t(lamp.source)] += part;
    }
    return lit;
}

}  // namespace stages

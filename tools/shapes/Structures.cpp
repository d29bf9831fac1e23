/*
 * Builds stage parts as lists of triangles, then moves, merges and divides them. The shape
 * functions compute corners and pass them to AddQuad, which gives each triangle a flat normal, or
 * to AddSmooth, which keeps the normals it gets. Both drop triangles with a zero normal. Corner
 * order tells the visible side, so Move has to repair it after mirroring. Faces hold a pointer to
 * their paint, not a copy, so paints must outlive the lists and stay where they are.
 */
#include "tools/shapes/Structures.h"

#include <algorithm>
#include <cmath>

namespace tools::stages {

namespace {

Vector3 Around(float degrees, float radius, float height = 0) {
    return {radius * std::sin(degrees * Maths::ToRadians), height, -radius * std::cos(degrees * Maths::ToRadians)};
}

}  // namespace

void AddTriangle(Faces& faces, const Paint& paint, Vector3 a, Vector3 b, Vector3 c) {
    Face face{{{{a, {}, {}}, {b, {}, {}}, {c, {}, {}}}}, &paint};
    const Vector3 normal = NormalOf(face);
    // Corners that coincide or lie on one line span no area and have no direction to face, so such
    // a triangle is left out.
    if (normal == Vector3()) return;
    for (Corner& corner : face.corners) corner.normal = normal;
    faces.push_back(face);
}

// The corners must go round the outline, as the quad is cut from a to c. If they don't lie in one
// plane, the halves get different normals and a crease shows.
void AddQuad(Faces& faces, const Paint& paint, Vector3 a, Vector3 b, Vector3 c, Vector3 d) {
    AddTriangle(faces, paint, a, b, c);
    AddTriangle(faces, paint, a, c, d);
}

void AddSmooth(Faces& faces, const Paint& paint, const Corner& a, const Corner& b, const Corner& c, const Corner& d) {
    // Each half is tested by itself: at a tip with radius 0, b and c coincide, so the first half
    // goes and the second one closes the tip.
    for (const Face& face : {Face{{a, b, c}, &paint}, Face{{a, c, d}, &paint}})
        if (NormalOf(face) != Vector3()) faces.push_back(face);
}

void AddBox(Faces& faces, const Paint& paint, Vector3 size) {
    const float x = size.x / 2, z = size.z / 2, h = size.y;
    const Vector3 low[] = {{-x, 0, -z}, {x, 0, -z}, {x, 0, z}, {-x, 0, z}};
    const auto high = [&](int i) { return low[i & 3] + Vector3(0, h, 0); };
    for (int i = 0; i < 4; ++i) AddQuad(faces, paint, low[i], high(i), high(i + 1), low[(i + 1) & 3]);
    AddQuad(faces, paint, high(0), high(3), high(2), high(1));
    AddQuad(faces, paint, low[0], low[1], low[2], low[3]);
}

void AddDisc(Faces& faces, const Paint& paint, float radius, float inner, float from, float to, int steps) {
    for (int i = 0; i < steps; ++i) {
        const float a = from + (to - from) * float(i) / float(steps), b = from + (to - from) * float(i + 1) / float(steps);
        // Going from b back to a makes the disc face up as long as from is below to. With a
        // negative span it would face down.
        if (inner > 0) AddQuad(faces, paint, Around(b, inner), Around(b, radius), Around(a, radius), Around(a, inner));
        else AddTriangle(faces, paint, {}, Around(b, radius), Around(a, radius));
    }
}

void AddWall(Faces& faces, const Paint& paint, float radius, float height, float from, float to, int steps, bool isInside, float lean) {
    const float side = isInside ? -1.0f : 1.0f;
    for (int i = 0; i < steps; ++i) {
        const auto corner = [&](int step, bool isUp) {
            const float share = float(step) / float(steps), degrees = from + (to - from) * share;
            // lean moves the top edge outward, or inward if negative, but the normals stay level.
            // A radius of -1 in Around gives a normal that points to the axis.
            return Corner{Around(degrees, radius + (isUp ? lean : 0), isUp ? height : 0), Around(degrees, side), {share, isUp ? 1.0f : 0.0f}};
        };
        const Corner a = corner(i, false), b = corner(i, true), c = corner(i + 1, true), d = corner(i + 1, false);
        if (isInside) AddSmooth(faces, paint, d, c, b, a);
        else AddSmooth(faces, paint, a, b, c, d);
    }
}

void AddTube(Faces& faces, const Paint& paint, Vector3 from, Vector3 to, float radius, float endRadius, int sides) {
    const Vector3 along = Maths::Normalize(to - from);
    // The cross product with a parallel vector is zero, so a steep tube takes the x axis as its
    // reference instead of the y axis.
    const Vector3 across = Maths::Normalize(Maths::Cross(along, std::abs(along.y) < 0.9f ? Vector3(0, 1, 0) : Vector3(1, 0, 0))), up = Maths::Cross(along, across);
    for (int i = 0; i < sides; ++i) {
        const auto corner = [&](int side, bool isEnd) {
            const float angle = float(side) / float(sides) * 2 * Maths::Pi;
            const Vector3 out = across * std::cos(angle) + up * std::sin(angle);
            return Corner{(isEnd ? to : from) + out * (isEnd ? endRadius : radius), out, {}};
        };
        AddSmooth(faces, paint, corner(i + 1, false), corner(i + 1, true), corner(i, true), corner(i, false));
    }
}

void AddTruss(Faces& faces, const Paint& paint, Vector3 from, Vector3 to, float size) {
    const Vector3 along = Maths::Normalize(to - from);
    const Vector3 across = Maths::Normalize(Maths::Cross(along, std::abs(along.y) < 0.9f ? Vector3(0, 1, 0) : Vector3(0, 0, 1))), up = Maths::Cross(along, across);
    const float length = Maths::Distance(from, to), rod = size * 0.075f;
    const Vector3 corners[] = {across + up, across - up, across * -1.0f - up, up - across};
    const auto at = [&](int corner, float way) { return from + along * way + corners[corner & 3] * (size / 2); };
    for (int i = 0; i < 4; ++i) AddTube(faces, paint, at(i, 0), at(i, length), rod, rod, 4);
    // Length 8 and size 0.5 give 8 / 0.8 = 10 bays. The max keeps the divisions below from
    // dividing by 0 when the truss is short.
    const int bays = std::max(1, int(std::lround(length / (size * 1.6f))));
    for (int bay = 0; bay < bays; ++bay) {
        const float a = length * float(bay) / float(bays), b = length * float(bay + 1) / float(bays);
        for (int i = 0; i < 4; ++i) {
            // Flips with each bay and each rod, so the braces on one side meet end to end in a
            // zigzag.
            const bool turns = (bay + i) & 1;
            AddTube(faces, paint, at(i, turns ? b : a), at(i + 1, turns ? a : b), rod * 0.6f, rod * 0.6f, 3);
        }
    }
}

void AddTurned(Faces& faces, const Paint& paint, const std::vector<Vector2>& rings, int sides) {
    for (size_t ring = 0; ring + 1 < rings.size(); ++ring) {
        const Vector2 slope = rings[ring + 1] - rings[ring];
        // Points outward for rings listed from the bottom up. Rings listed downward would turn
        // both the normals and the faces inward.
        const Vector2 out = Maths::Normalize(Vector2(slope.y, -slope.x));
        const auto corner = [&](int side, size_t r) {
            const float degrees = float(side) / float(sides) * 360;
            // If the shape shines, as lanterns do, its middle rings are the brightest.
            const float up = float(r) / float(rings.size() - 1);
            // With five rings, the shine goes 0.62, 1.01, 1.17, 1.01, 0.62.
            return Corner{Around(degrees, rings[r].x, rings[r].y), Around(degrees, out.x, out.y), {}, 0.62f + 0.55f * std::sin(up * Maths::Pi)};
        };
        for (int i = 0; i < sides; ++i) AddSmooth(faces, paint, corner(i, ring), corner(i, ring + 1), corner(i + 1, ring + 1), corner(i + 1, ring));
    }
}

void Move(Faces& faces, const Matrix& matrix) {
    const Vector3 x = Maths::Direction(matrix, {1, 0, 0}), y = Maths::Direction(matrix, {0, 1, 0}), z = Maths::Direction(matrix, {0, 0, 1});
    // Scaling x by -1 makes this product -1. Mirroring reverses the order of the corners as seen
    // from the front, and the swap below restores it.
    const bool isMirrored = Maths::Dot(Maths::Cross(x, y), z) < 0;
    for (Face& face : faces) {
        for (Corner& corner : face.corners) {
            corner.at = Maths::Point(matrix, corner.at);
            // Turning normals like directions is right for rotation, mirroring and even scaling,
            // but uneven scaling would tilt them wrongly.
            corner.normal = Maths::Normalize(Maths::Direction(matrix, corner.normal));
        }
        if (isMirrored) std::swap(face.corners[1], face.corners[2]);
    }
}

void Build::Add(const Build& other, const Matrix& place) {
    // Move changes faces in place, so it works on a copy and other can be added again elsewhere.
    // other must not be this same Build, since the loop below reads its halos while ours grow.
    Faces copy = other.faces;
    Move(copy, place);
    faces.insert(faces.end(), copy.begin(), copy.end());
    // Halos have one size, so the scale of the y axis stands for all: a place that doubles the
    // height doubles them.
    const float size = Maths::Length(Maths::Direction(place, {0, 1, 0}));
    for (const Halo& halo : other.halos) halos.push_back({Maths::Point(place, halo.at), halo.size * size, halo.paint});
}

// Cuts faces until no edge is longer than the limit at their place. longest must be above 0, or
// the cutting would never end.
void Divide(Faces& faces, float longest) {
    // The stack is filled in reverse so that faces leave it, and enter the result, in their old
    // order.
    Faces left(faces.rbegin(), faces.rend());
    faces.clear();
    while (!left.empty()) {
        Face face = left.back();
        left.pop_back();
        for (;;) {
            int edge = -1;
            const Vector3 at = face.corners[0].at;
            // The limit grows with the distance of the first corner from the origin: up to about
            // 10.5 it is longest itself, at 16 it is 10 * 0.22 = 2.2 times as much. It is computed
            // anew after each cut because that corner may have moved.
            float length = longest * std::max(1.0f, (Maths::Length(at) - 6) * 0.22f);
            for (int k = 0; k < 3; ++k)
                if (const float own = Maths::Distance(face.corners[size_t(k)].at, face.corners[size_t((k + 1) % 3)].at); own > length) edge = k, length = own;
            if (edge < 0) break;
            Face other = face;
            const Corner &a = face.corners[size_t(edge)], &b = face.corners[size_t((edge + 1) % 3)];
            // a and b refer to corners of face, so the middle must be computed before one of them
            // is overwritten. Each half then swaps one end of the edge for the middle, which keeps
            // the corner order.
            const Corner middle{(a.at + b.at) * 0.5f, Maths::Normalize(a.normal + b.normal), (a.place + b.place) * 0.5f, (a.shines + b.shines) / 2};
            face.corners[size_t((edge + 1) % 3)] = middle;
            other.corners[size_t(edge)] = middle;
            left.push_back(other);
        }
        faces.push_back(face);
    }
}

}  // namespace tools::stages

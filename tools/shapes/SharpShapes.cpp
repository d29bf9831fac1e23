/*
 * Adds shapes made of few flat faces to a Form, which is the sole output; nothing is kept between
 * calls. Each function derives corners from the given sizes and lists them so that the cross
 * product of a face's first two edges points to its visible side. Discs and walls need an arc with
 * from below to for this, and AddEdged needs rings that go upward. A truss is put together from
 * tubes.
 */
#include "tools/shapes/Shapes.h"

#include <algorithm>
#include <cmath>

namespace tools::shapes {

void AddBlock(Form& form, int paint, Vector3 size) {
    const float x = size.x / 2, z = size.z / 2, h = size.y;
    const Vector3 low[] = {{-x, 0, -z}, {x, 0, -z}, {x, 0, z}, {-x, 0, z}}, high[] = {{-x, h, -z}, {x, h, -z}, {x, h, z}, {-x, h, z}};
    // Side 0 goes up at low[0], across and down at low[1], which makes it face -z. The modulo
    // joins side 3 to corner 0.
    for (size_t i = 0; i < 4; ++i) form.Polygon(paint, {low[i], high[i], high[(i + 1) % 4], low[(i + 1) % 4]});
    form.Polygon(paint, {high[0], high[3], high[2], high[1]});
    form.Polygon(paint, {low[0], low[1], low[2], low[3]});
}

void AddDisc(Form& form, int paint, float radius, float inner, const Arc& arc) {
    const auto degreesAt = [&](int step) { return arc.from + (arc.to - arc.from) * float(step) / float(arc.steps); };
    for (int i = 0; i < arc.steps; ++i) {
        const float from = degreesAt(i), to = degreesAt(i + 1);
        // Without a hole both inner corners would fall together, so a triangle from the origin
        // replaces the quad.
        if (inner > 0) form.Polygon(paint, {Around(to, inner), Around(to, radius), Around(from, radius), Around(from, inner)});
        else form.Polygon(paint, {{}, Around(to, radius), Around(from, radius)});
    }
}

void AddWall(Form& form, int paint, float radius, float height, const Arc& arc, Side visible) {
    const bool isInside = visible == Side::Inside;
    for (int i = 0; i < arc.steps; ++i) {
        const auto corner = [&](int step, float up) {
            const float share = float(step) / float(arc.steps), degrees = arc.from + (arc.to - arc.from) * share;
            return Corner{Around(degrees, radius, height * up), Around(degrees, isInside ? -1 : 1), {share, up}};
        };
        // Seen from inside, the arc runs the other way, so the ends swap along with the normals.
        const int first = isInside ? i + 1 : i, second = isInside ? i : i + 1;
        form.Quad(paint, corner(first, 0), corner(first, 1), corner(second, 1), corner(second, 0));
    }
}

void AddTube(Form& form, int paint, Vector3 from, Vector3 to, float radius, float endRadius, int sides) {
    const Vector3 ahead = Maths::Normalize(to - from), across = Across(ahead), up = Maths::Cross(ahead, across);
    for (int i = 0; i < sides; ++i) {
        const auto corner = [&](int side, bool isEnd) {
            const float angle = float(side) / float(sides) * 2 * Maths::Pi;
            const Vector3 outward = across * std::cos(angle) + up * std::sin(angle);
            return Corner{(isEnd ? to : from) + outward * (isEnd ? endRadius : radius), outward};
        };
        form.Quad(paint, corner(i + 1, false), corner(i + 1, true), corner(i, true), corner(i, false));
    }
}

void AddTruss(Form& form, int paint, Vector3 from, Vector3 to, float size) {
    const Vector3 ahead = Maths::Normalize(to - from), across = Across(ahead, {0, 0, 1}), up = Maths::Cross(ahead, across);
    const float length = Maths::Distance(from, to), radius = size * 0.075f;
    // Neighbours in this list share a side of the truss, so a rod can be braced to rod + 1; at()
    // wraps 4 to 0.
    const Vector3 rods[] = {across + up, across - up, -across - up, up - across};
    const auto at = [&](int rod, float distance) { return from + ahead * distance + rods[rod % 4] * (size / 2); };
    for (int rod = 0; rod < 4; ++rod) AddTube(form, paint, at(rod, 0), at(rod, length), radius, radius, 4);
    // A bay is about 1.6 times as long as the truss is wide: length 4 and size 0.5 give 4 / 0.8 =
    // 5 bays. A very short truss still gets one.
    const int bays = std::max(1, int(std::lround(length / (size * 1.6f))));
    for (int bay = 0; bay < bays; ++bay) {
        const float begin = length * float(bay) / float(bays), end = length * float(bay + 1) / float(bays);
        for (int rod = 0; rod < 4; ++rod) {  // a brace to the next rod, in a zigzag
            // Alternates from bay to bay, so each brace starts where the one before it on the same
            // side ended.
            const bool isBack = (bay + rod) % 2;
            AddTube(form, paint, at(rod, isBack ? end : begin), at(rod + 1, isBack ? begin : end), radius * 0.6f, radius * 0.6f, 3);
        }
    }
}

void AddEdged(Form& form, int paint, const std::vector<Vector2>& rings, int sides) {
    for (size_t i = 0; i + 1 < rings.size(); ++i) {
        // Rings that go upward give an outward normal: slope (0, 1) becomes (1, 0). Both rings of
        // a piece use it, which keeps the edge to the next piece sharp.
        const Vector2 slope = rings[i + 1] - rings[i], normal = Maths::Normalize(Vector2(slope.y, -slope.x));
        const auto corner = [&](int side, size_t ring) {
            // Three rings get a shine of 0.62, 1.17 and 0.62; two rings both get 0.62.
            const float degrees = float(side) / float(sides) * 360,
                        shine = 0.62f + 0.55f * std::sin(float(ring) / float(rings.size() - 1) * Maths::Pi);
            return Corner{Around(degrees, rings[ring].x, rings[ring].y), Around(degrees, normal.x, normal.y), {}, shine};
        };
        for (int side = 0; side < sides; ++side) form.Quad(paint, corner(side, i), corner(side, i + 1), corner(side + 1, i + 1), corner(side + 1, i));
    }
}

}  // namespace tools::shapes

#include "tools/shapes/Shapes.h"

#include <algorithm>
#include <cmath>

namespace tools::shapes {

void AddBlock(Form& form, int paint, Vector3 size) {
    const float x = size.x / 2, z = size.z / 2, h = size.y;
    const Vector3 low[] = {{-x, 0, -z}, {x, 0, -z}, {x, 0, z}, {-x, 0, z}}, high[] = {{-x, h, -z}, {x, h, -z}, {x, h, z}, {-x, h, z}};
    for (int i = 0; i < 4; ++i) form.Polygon(paint, {low[i], high[i], high[(i + 1) & 3], low[(i + 1) & 3]});
    form.Polygon(paint, {high[0], high[3], high[2], high[1]});
    form.Polygon(paint, {low[0], low[1], low[2], low[3]});
}

void AddDisc(Form& form, int paint, float radius, float inner, const Arc& arc) {
    for (int i = 0; i < arc.steps; ++i) {
        const auto angle = [&](int step) { return arc.from + (arc.to - arc.from) * float(step) / float(arc.steps); };
        const float a = angle(i), b = angle(i + 1);
        if (inner > 0) form.Polygon(paint, {Around(b, inner), Around(b, radius), Around(a, radius), Around(a, inner)});
        else form.Polygon(paint, {{}, Around(b, radius), Around(a, radius)});
    }
}

void AddWall(Form& form, int paint, float radius, float height, const Arc& arc, bool isInside) {
    for (int i = 0; i < arc.steps; ++i) {
        const auto corner = [&](int step, bool isUp) {
            const float share = float(step) / float(arc.steps), degrees = arc.from + (arc.to - arc.from) * share;
            return Corner{Around(degrees, radius, isUp ? height : 0), Around(degrees, isInside ? -1 : 1), {share, isUp ? 1.0f : 0.0f}};
        };
        const int first = isInside ? i + 1 : i, second = isInside ? i : i + 1;
        form.Quad(paint, corner(first, false), corner(first, true), corner(second, true), corner(second, false));
    }
}

void AddTube(Form& form, int paint, Vector3 from, Vector3 to, float radius, float endRadius, int sides) {
    const Vector3 along = Maths::Normalize(to - from);
    const Vector3 across = Maths::Normalize(Maths::Cross(along, std::abs(along.y) < 0.9f ? Vector3(0, 1, 0) : Vector3(1, 0, 0))), up = Maths::Cross(along, across);
    for (int i = 0; i < sides; ++i) {
        const auto corner = [&](int side, bool isEnd) {
            const float angle = float(side) / float(sides) * 2 * Maths::Pi;
            const Vector3 out = across * std::cos(angle) + up * std::sin(angle);
            return Corner{(isEnd ? to : from) + out * (isEnd ? endRadius : radius), out};
        };
        form.Quad(paint, corner(i + 1, false), corner(i + 1, true), corner(i, true), corner(i, false));
    }
}

void AddTruss(Form& form, int paint, Vector3 from, Vector3 to, float size) {
    const Vector3 along = Maths::Normalize(to - from);
    const Vector3 across = Maths::Normalize(Maths::Cross(along, std::abs(along.y) < 0.9f ? Vector3(0, 1, 0) : Vector3(0, 0, 1))), up = Maths::Cross(along, across);
    const float length = Maths::Distance(from, to), rod = size * 0.075f;
    const Vector3 corners[] = {across + up, across - up, across * -1.0f - up, up - across};
    const auto at = [&](int corner, float way) { return from + along * way + corners[corner & 3] * (size / 2); };
    for (int i = 0; i < 4; ++i) AddTube(form, paint, at(i, 0), at(i, length), rod, rod, 4);
    const int bays = std::max(1, int(std::lround(length / (size * 1.6f))));
    for (int bay = 0; bay < bays; ++bay) {
        const float a = length * float(bay) / float(bays), b = length * float(bay + 1) / float(bays);
        for (int i = 0; i < 4; ++i) {
            const bool turns = (bay + i) & 1;
            AddTube(form, paint, at(i, turns ? b : a), at(i + 1, turns ? a : b), rod * 0.6f, rod * 0.6f, 3);
        }
    }
}

void AddEdged(Form& form, int paint, const std::vector<Vector2>& rings, int sides) {
    for (size_t ring = 0; ring + 1 < rings.size(); ++ring) {
        const Vector2 slope = rings[ring + 1] - rings[ring], out = Maths::Normalize(Vector2(slope.y, -slope.x));
        const auto corner = [&](int side, size_t r) {
            const float degrees = float(side) / float(sides) * 360, up = float(r) / float(rings.size() - 1);
            return Corner{Around(degrees, rings[r].x, rings[r].y), Around(degrees, out.x, out.y), {}, 0.62f + 0.55f * std::sin(up * Maths::Pi)};
        };
        for (int i = 0; i < sides; ++i) form.Quad(paint, corner(i, ring), corner(i, ring + 1), corner(i + 1, ring + 1), corner(i + 1, ring));
    }
}

}  // namespace tools::shapes

#include "tools/shapes/Shapes.h"

#include <algorithm>
#include <cmath>

#include "tools/shared/Curve.h"

namespace tools::shapes {
namespace {

constexpr float MappedFrom = 0.38f;  // metres; if both sides of a rounded box's flat top are at least this long, a texture holds the top's light

std::vector<Vector3> Smoothed(const std::vector<Vector3>& points) {
    if (points.size() < 3) return points;
    constexpr int Steps = 5;
    std::vector<Vector3> way;
    for (int i = 0; i < int(points.size() - 1) * Steps; ++i) way.push_back(BetweenPoints(points, i / Steps, float(i % Steps) / Steps));
    way.push_back(points.back());
    return way;
}

using Ring = std::vector<Corner>;
void Bridge(Form& form, int paint, const Ring& low, const Ring& high, bool isClosed) {
    const size_t count = low.size();
    for (size_t i = 0; i + (isClosed ? 0 : 1) < count; ++i) form.Quad(paint, low[i], high[i], high[(i + 1) % count], low[(i + 1) % count]);
}

}  // namespace

void AddPlate(Form& form, int paint, float width, float depth) {
    form.planes.push_back({{-width / 2, 0, -depth / 2}, {1, 0, 0}, {0, 0, 1}, width, depth, paint, {{0, 0, width, depth}}});
}

void AddBox(Form& form, int paint, Vector3 size, float round) {
    const float w = size.x / 2, h = size.y, d = size.z / 2;
    round = std::min({round, w * 0.98f, d * 0.98f, h * 0.49f});
    if (round <= 0.0004f) {
        const Vector3 low[] = {{-w, 0, -d}, {w, 0, -d}, {w, 0, d}, {-w, 0, d}};
        const Vector3 up(0, h, 0);
        for (int i = 0; i < 4; ++i) form.Flat(paint, low[i], low[(i + 1) & 3], low[(i + 1) & 3] + up, low[i] + up, low[i] + low[(i + 1) & 3]);
        form.Flat(paint, low[0] + up, low[1] + up, low[2] + up, low[3] + up, up);
        form.Flat(paint, low[0], low[1], low[2], low[3], up * -1);
        return;
    }
    const int steps = round > 0.09f ? 4 : round > 0.04f ? 3 : round > 0.012f ? 2 : 1;
    const Vector2 core(w - round, d - round);
    const auto ring = [&](float degrees, float base) {
        Ring corners;
        const float cosine = std::cos(degrees * Maths::ToRadians), sine = std::sin(degrees * Maths::ToRadians);
        float along = 0;
        Vector3 before;
        for (int k = 0; k < 4; ++k)
            for (int j = 0; j <= steps; ++j) {
                const Vector3 out = Around(float(k) * 90 + 90 * float(j) / float(steps));
                const Vector3 at = Vector3((k == 0 || k == 1) ? core.x : -core.x, base + round * sine, (k == 0 || k == 3) ? -core.y : core.y) + out * (round * cosine);
                if (!corners.empty()) along += Maths::Distance(at, before);
                before = at;
                corners.push_back({at, out * cosine + Vector3(0, sine, 0), {along, at.y}});
            }
        return corners;
    };
    Ring last;
    for (int row = 0; row <= steps * 2 + 1; ++row) {
        const bool isUpper = row > steps;
        const float degrees = isUpper ? 90 * float(row - steps - 1) / float(steps) : 90 * float(row) / float(steps) - 90;
        Ring next = ring(degrees, isUpper ? h - round : round);
        if (!last.empty()) Bridge(form, paint, last, next, true);
        last = std::move(next);
    }
    const auto cap = [&](float y, float side) {
        form.Flat(paint, {-core.x, y, -core.y}, {core.x, y, -core.y}, {core.x, y, core.y}, {-core.x, y, core.y}, {0, side, 0});
    };
    cap(0, -1);
    if (std::min(core.x, core.y) * 2 < MappedFrom) return cap(h, 1);
    Form top;
    AddPlate(top, paint, core.x * 2, core.y * 2);
    form.Append(top, Maths::Translation({0, h, 0}));
}

void AddTurned(Form& form, int paint, const std::vector<Vector2>& rings, int sides) {
    const size_t count = rings.size();
    std::vector<Vector2> out(count);  // the normal of the piece from each ring to the next
    for (size_t i = 0; i + 1 < count; ++i) {
        const Vector2 slope = rings[i + 1] - rings[i];
        out[i] = UnitVector(Vector2(slope.y, -slope.x));
    }
    const auto joined = [&](size_t ring, size_t piece) {
        const size_t other = piece == ring ? ring - 1 : ring;
        const bool isEnd = piece == ring ? ring == 0 : ring + 1 == count;
        return isEnd || Maths::Dot(out[piece], out[other]) < 0.7f ? out[piece] : Maths::Normalize(out[piece] + out[other]);
    };
    float high = 0;
    for (size_t piece = 0; piece + 1 < count; ++piece) {
        const float length = Maths::Distance(rings[piece], rings[piece + 1]);
        const auto ring = [&](size_t at, float v) {
            Ring corners;
            const Vector2 normal = joined(at, piece);
            for (int i = 0; i <= sides; ++i) {
                const Vector3 around = Around(float(i) / float(sides) * 360);
                corners.push_back({around * rings[at].x + Vector3(0, rings[at].y, 0), around * normal.x + Vector3(0, normal.y, 0),
                                   {float(i) / float(sides) * 2 * Maths::Pi * std::max(rings[piece].x, rings[piece + 1].x), v}});
            }
            return corners;
        };
        Bridge(form, paint, ring(piece, high), ring(piece + 1, high + length), false);
        high += length;
    }
}

void AddPipe(Form& form, int paint, const std::vector<Vector3>& points, float radius, int sides, bool isSmooth) {
    const std::vector<Vector3> way = isSmooth ? Smoothed(points) : points;
    Vector3 side;
    Ring last;
    float length = 0;
    for (size_t i = 0; i < way.size(); ++i) {
        const Vector3 along = UnitVector(way[std::min(i + 1, way.size() - 1)] - way[i ? i - 1 : 0]);
        if (i == 0) side = Maths::Normalize(Maths::Cross(along, std::abs(along.y) < 0.9f ? Vector3(0, 1, 0) : Vector3(1, 0, 0)));
        side = Maths::Normalize(side - along * Maths::Dot(side, along));
        const Vector3 up = Maths::Cross(along, side);
        if (i) length += Maths::Distance(way[i], way[i - 1]);
        Ring ring;
        for (int k = 0; k <= sides; ++k) {
            const float angle = float(k) / float(sides) * 2 * Maths::Pi;
            const Vector3 out = side * std::cos(angle) + up * std::sin(angle);
            ring.push_back({way[i] + out * radius, out, {float(k) / float(sides) * 2 * Maths::Pi * radius, length}});
        }
        if (!last.empty()) Bridge(form, paint, last, ring, false);
        const bool isStart = i == 0, isEnd = i + 1 == way.size();
        if (isStart || isEnd)
            for (int k = 0; k < sides; ++k) {
                const Vector3 normal = along * (isEnd ? 1.0f : -1.0f);
                form.Triangle(paint, {way[i], normal, {}}, {ring[size_t(k)].at, normal, {}}, {ring[size_t(k) + 1].at, normal, {}});
            }
        last = std::move(ring);
    }
}

void AddSheet(Form& form, int paint, const std::vector<Vector3>& low, const std::vector<Vector3>& high, float vault) {
    constexpr int Rows = 4;
    const std::vector<Vector3> from = Smoothed(low), to = Smoothed(high);
    const size_t last = std::min(from.size(), to.size()) - 1;
    const auto corner = [&](size_t i, int row) {
        const size_t before = i ? i - 1 : 0, after = std::min(i + 1, last);
        const Vector3 up = to[i] - from[i], along = from[after] + to[after] - from[before] - to[before];
        const Vector3 out = Maths::Normalize(Maths::Cross(up, along) * 1e6f);
        const float v = float(row) / Rows, bow = v * 2 - 1;
        const Vector3 at = from[i] + up * v + out * (vault * Maths::Length(up) * (1 - bow * bow));
        return Corner{at, Maths::Normalize(out + Maths::Normalize(up * 1e6f) * (bow * vault * 4)), {at.x, at.y}};
    };
    for (size_t i = 0; i < last; ++i)
        for (int row = 0; row < Rows; ++row) form.Quad(paint, corner(i, row), corner(i, row + 1), corner(i + 1, row + 1), corner(i + 1, row));
}

void AddPillow(Form& form, int paint, Vector3 size, float puff) {
    constexpr int Steps = 8;
    const auto at = [&](float u, float v, float side) {
        const float edge = std::pow(std::max(0.0f, (1 - std::pow(std::abs(u), 2 + 5 * (1 - puff))) * (1 - std::pow(std::abs(v), 2 + 5 * (1 - puff)))), 0.5f);
        const float pinch = 1 - 0.07f * puff;  // the width in the middle, as a share of that at the corners: the sides curve inward a little
        return Vector3(u * size.x / 2 * (1 - (1 - pinch) * (1 - v * v)), size.y / 2 + side * size.y / 2 * edge, v * size.z / 2 * (1 - (1 - pinch) * (1 - u * u)));
    };
    // Vertices are denser toward the edges, where the pillow is round.
    const auto step = [&](int i) { return std::sin((float(i) / Steps - 0.5f) * Maths::Pi); };
    for (const float side : {1.0f, -1.0f})
        for (int y = 0; y < Steps; ++y)
            for (int x = 0; x < Steps; ++x) {
                const auto corner = [&](int i, int j) {
                    const float u = step(i), v = step(j), e = 0.02f;
                    const auto inside = [](float t) { return std::clamp(t, -0.995f, 0.995f); };
                    const Vector3 dx = at(inside(u + e), inside(v), side) - at(inside(u - e), inside(v), side), dz = at(inside(u), inside(v + e), side) - at(inside(u), inside(v - e), side);
                    Vector3 normal = Maths::Normalize(Maths::Cross(dz, dx) * 1000);
                    if (normal.y * side < 0) normal = normal * -1;
                    const Vector3 p = at(u, v, side);
                    return Corner{p, normal, {p.x, p.z}};
                };
                form.Quad(paint, corner(x, y), corner(x + 1, y), corner(x + 1, y + 1), corner(x, y + 1));
            }
}

void AddCloth(Form& form, int paint, Vector2 size, float folds, float depth) {
    const int across = int(folds * 8), down = 6;
    const auto corner = [&](int i, int j) {
        const float u = float(i) / float(across), v = float(j) / float(down), phase = u * folds * 2 * Maths::Pi;
        const float deep = depth * (0.55f + 0.45f * (1 - v)), wave = std::sin(phase + 0.5f * std::sin(phase * 0.37f + v));
        const float slope = std::cos(phase) * folds * 2 * Maths::Pi * deep / size.x;
        return Corner{{(u - 0.5f) * size.x, v * size.y, wave * deep}, Maths::Normalize(Vector3(slope, 0.05f, -1)), {u * size.x * 1.5f, v * size.y}};
    };
    for (int j = 0; j < down; ++j)
        for (int i = 0; i < across; ++i) form.Quad(paint, corner(i, j), corner(i, j + 1), corner(i + 1, j + 1), corner(i + 1, j));
}

void AddPicture(Form& form, int paint, Vector2 size, const std::array<float, 4>& part) {
    const float x = size.x / 2, y = size.y;
    const Vector3 front(0, 0, -1);
    form.Quad(paint, {{-x, 0, 0}, front, {part[0], part[1]}}, {{-x, y, 0}, front, {part[0], part[3]}}, {{x, y, 0}, front, {part[2], part[3]}}, {{x, 0, 0}, front, {part[2], part[1]}});
}

void AddRoundPicture(Form& form, int paint, float radius, const std::array<float, 4>& part) {
    constexpr int Sides = 28;
    const Vector3 front(0, 0, -1);
    const auto corner = [&](float x, float y) {
        const auto along = [](float from, float to, float at) { return from + (to - from) * (at + 1) / 2; };
        return Corner{{x * radius, y * radius, 0}, front, {along(part[0], part[2], x), along(part[1], part[3], y)}};
    };
    const auto edge = [&](int i) {
        const float turn = float(i) / Sides * 2 * Maths::Pi;
        return corner(std::sin(turn), std::cos(turn));
    };
    for (int i = 0; i < Sides; ++i) form.faces.push_back({{corner(0, 0), edge(i), edge(i + 1)}, paint});
}

void AddPrism(Form& form, int paint, const std::vector<Vector2>& outline, float depth) {
    Vector2 middle;
    for (const Vector2 p : outline) middle += p / float(outline.size());
    float turn = 0;
    for (size_t i = 0; i < outline.size(); ++i) {
        const Vector2 a = outline[i] - middle, b = outline[(i + 1) % outline.size()] - middle;
        turn += a.x * b.y - a.y * b.x;
    }
    for (size_t i = 0; i < outline.size(); ++i) {
        const Vector2 a = outline[i], b = outline[(i + 1) % outline.size()];
        for (const float z : {0.0f, depth}) {
            const Vector3 normal(0, 0, z == 0 ? -1.0f : 1.0f);
            form.Triangle(paint, {{middle.x, middle.y, z}, normal, middle}, {{a.x, a.y, z}, normal, a}, {{b.x, b.y, z}, normal, b});
        }
        const Vector2 along = b - a;
        const Vector3 out = Vector3(along.y, -along.x, 0) * (turn > 0 ? 1.0f : -1.0f);
        form.Flat(paint, {a.x, a.y, 0}, {b.x, b.y, 0}, {b.x, b.y, depth}, {a.x, a.y, depth}, out);
    }
}

void AddBlob(Form& form, int paint, Vector3 size, int sides) {
    const auto corner = [&](int i, int j) {
        const Vector3 around = Around(float(i) / float(sides) * 360);
        const float angle = (float(j) / float(sides / 2) - 0.5f) * Maths::Pi;
        const Vector3 unit = around * std::cos(angle) + Vector3(0, std::sin(angle), 0);
        return Corner{{unit.x * size.x / 2, (unit.y + 1) * size.y / 2, unit.z * size.z / 2}, Maths::Normalize(Vector3(unit.x / size.x, unit.y / size.y, unit.z / size.z)), {float(i) / float(sides) * size.x * 3, float(j) / float(sides / 2) * size.y}};
    };
    for (int j = 0; j < sides / 2; ++j)
        for (int i = 0; i < sides; ++i) form.Quad(paint, corner(i, j), corner(i, j + 1), corner(i + 1, j + 1), corner(i + 1, j));
}

void AddBooks(Form& form, const std::vector<int>& paints, Vector3 room, Chance& chance) {
    float x = -room.x / 2;
    while (true) {
        const float thick = chance(0.014f, 0.042f), high = room.y * chance(0.72f, 1), deep = room.z * chance(0.75f, 1);
        if (x + thick > room.x / 2) break;
        Form book;
        AddBox(book, paints[std::min(size_t(chance() * float(paints.size())), paints.size() - 1)], {thick * 0.96f, high, deep}, 0);
        const bool leans = chance() < 0.06f;
        form.Append(book, Maths::Transform({x + thick / 2 + (leans ? 0.012f : 0), 0, -room.z / 2 + deep / 2 + chance(0, 0.015f)}, Maths::Euler(0, 0, leans ? -7 : 0), {1, 1, 1}));
        x += thick + (leans ? 0.03f : 0) + (chance() < 0.05f ? 0.05f : 0);
    }
}

}  // namespace tools::shapes

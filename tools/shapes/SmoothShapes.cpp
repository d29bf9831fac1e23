/*
 * Builds rounded and soft shapes with texture coordinates that often follow real lengths, so that
 * patterns keep their scale. The usual way is a grid: a lambda computes the corner at a column and
 * row, or a whole ring of corners is made, and quads join the neighbours. The form is asked
 * through Steps and Sides how finely to divide. AddBox hands large flat tops to AddPlate, which
 * stores a plane in place of faces, and AddBooks makes each book as a box in a form of its own
 * before appending it.
 */
#include "tools/shapes/Shapes.h"

#include <algorithm>
#include <cmath>

#include "tools/shared/Curve.h"

namespace tools::shapes {
namespace {

constexpr float MappedFrom = 0.38f;  // metres; if both sides of a rounded box's flat top are at least this long, a texture holds the top's light

// How many sides a round shape needs.
int SidesOf(float size, std::initializer_list<std::pair<float, int>> steps, int least) {
    // The pairs must go from the largest size down, as the first one exceeded wins. With the list
    // in AddTurned, a radius of 0.15 is above 0.12 but not 0.25, so it asks for 18 sides.
    for (const auto& [above, sides] : steps)
        if (size > above) return sides;
    return least;
}

using Ring = std::vector<Corner>;
// Both rings need equally many corners in the same direction. Nothing is closed here: the maker of
// a ring repeats its first corner at the end, so n + 1 corners give n quads.
void Bridge(Form& form, int paint, const Ring& low, const Ring& high) {
    for (size_t i = 0; i + 1 < low.size(); ++i) form.Quad(paint, low[i], high[i], high[i + 1], low[i + 1]);
}

// A flat rectangle around the y axis. size: half its width and depth. front: up or down
void AddLid(Form& form, int paint, Vector2 size, float height, Vector3 front) {
    form.Flat(paint, {-size.x, height, -size.y}, {size.x, height, -size.y}, {size.x, height, size.y}, {-size.x, height, size.y}, front);
}

void AddSides(Form& form, int paint, Vector2 half, float height) {  // those of a box with sharp edges
    const Vector3 corners[] = {{-half.x, 0, -half.y}, {half.x, 0, -half.y}, {half.x, 0, half.y}, {-half.x, 0, half.y}}, up(0, height, 0);
    for (size_t i = 0; i < 4; ++i) {
        const Vector3 a = corners[i], b = corners[(i + 1) % 4];
        // The sum of two neighbouring corners points from the axis out through their side; for the
        // first two it is (0, 0, -2 * half.y).
        form.Flat(paint, a, b, b + up, a + up, a + b);
    }
}

struct RoundBox {
    Vector2 core;  // half the width and depth, without the round edges
    float radius;  // of the edges
    int steps;     // in which they are divided

    // A ring around the box, where its normals rise by `degrees`. height: that of the middle of the edge's curve
    Ring RingAt(float height, float degrees) const {
        // At -90 and 90 degrees the cosine is 0 and the ring shrinks to the outline of the core,
        // where the lid fits. At 0 degrees it is at its widest, level with the sides.
        const float cosine = std::cos(degrees * Maths::ToRadians), sine = std::sin(degrees * Maths::ToRadians);
        Ring ring;
        float length = 0;
        for (int corner = 0; corner < 4; ++corner)
            for (int step = 0; step <= steps; ++step) {
                // Each corner of the box turns through its own quarter circle around a corner of
                // the core. The next quarter begins with the direction in which this one ends but
                // around another centre, so the stretch between them is a flat side.
                const Vector3 outward = Around(float(corner) * 90 + 90 * float(step) / float(steps));
                const float x = corner < 2 ? core.x : -core.x, z = corner == 0 || corner == 3 ? -core.y : core.y;
                const Vector3 at = Vector3(x, height + radius * sine, z) + outward * (radius * cosine);
                if (!ring.empty()) length += Maths::Distance(at, ring.back().at);
                ring.push_back({at, outward * cosine + Vector3(0, sine, 0), {length, at.y}});
            }
        ring.push_back(ring[0]);
        return ring;
    }
};

// The upper or lower half of a pillow. u and v go from -1 to 1, from edge to edge.
struct PillowHalf {
    Vector3 size;
    float puff, side;  // side: 1 for the upper half, -1 for the lower one

    Vector3 At(float u, float v) const {
        // A puff of 1 gives power 2, a round bulge; 0 gives power 7, which stays level almost to
        // the edge and then drops.
        const float power = 2 + 5 * (1 - puff), narrowest = 1 - 0.07f * puff;  // the sides curve inward a little, to this share of the width
        // This is 1 in the middle and 0 at the edges, where both halves meet at half the height.
        // With puff 1, u = 0.5 and v = 0 it is the root of 0.75, about 0.87. The max keeps a
        // negative number, whose root is NaN, out of the outer pow.
        const float thickness = std::pow(std::max(0.0f, (1 - std::pow(std::abs(u), power)) * (1 - std::pow(std::abs(v), power))), 0.5f);
        const float width = 1 - (1 - narrowest) * (1 - v * v), depth = 1 - (1 - narrowest) * (1 - u * u);
        return {u * size.x / 2 * width, size.y / 2 + side * size.y / 2 * thickness, v * size.z / 2 * depth};
    }
    Corner CornerAt(float u, float v) const {
        constexpr float Step = 0.02f;
        // The surface ends at the edge and is infinitely steep there, so the samples that give the
        // slope stay just inside it.
        const auto near = [&](float du, float dv) { return At(std::clamp(u + du, -0.995f, 0.995f), std::clamp(v + dv, -0.995f, 0.995f)); };
        Vector3 normal = NormalBetween(near(0, Step) - near(0, -Step), near(Step, 0) - near(-Step, 0));
        if (normal.y * side < 0) normal = -normal;
        const Vector3 at = At(u, v);
        return {at, normal, {at.x, at.z}};
    }
};

}  // namespace

std::vector<Vector3> Smoothed(const std::vector<Vector3>& points, int steps) {
    if (points.size() < 3) return points;
    std::vector<Vector3> path;
    // i / steps picks the piece and the remainder the share of the way along it. 4 points with 5
    // steps give 15 points here, and the end point added below makes 16.
    for (int i = 0; i < int(points.size() - 1) * steps; ++i) path.push_back(BetweenPoints(points, i / steps, float(i % steps) / float(steps)));
    path.push_back(points.back());
    return path;
}

void AddPlate(Form& form, int paint, float width, float depth) {
    form.planes.push_back({{-width / 2, 0, -depth / 2}, {1, 0, 0}, {0, 0, 1}, width, depth, paint, {{0, 0, width, depth}}});
}

void AddBox(Form& form, int paint, Vector3 size, float radius) {
    const Vector2 half(size.x / 2, size.z / 2);
    const Vector3 up(0, 1, 0);
    // The core must keep some width, and the lower curve must end below the upper one. A wide box
    // 0.02 high that asks for radius 0.02 gets 0.0098, so its curves are centred at heights 0.0098
    // and 0.0102.
    radius = std::min({radius, half.x * 0.98f, half.y * 0.98f, size.y * 0.49f});
    const auto addTop = [&](Vector2 flat) {
        // flat holds half sizes, hence the doubling: a top of 0.5 by 0.3 becomes plain faces
        // because 0.3 is below 0.38.
        if (std::min(flat.x, flat.y) * 2 < MappedFrom) return AddLid(form, paint, flat, size.y, up);
        Form top;
        AddPlate(top, paint, flat.x * 2, flat.y * 2);
        form.Append(top, Maths::Translation(up * size.y));
    };
    // This test must stay before the next one: in a coarse form even a box with radius 0 can get a
    // plate as its top, while the branch below always makes a plain lid.
    if (form.isCoarse && radius < 0.05f) {
        AddSides(form, paint, half, size.y);
        AddLid(form, paint, half, 0, -up);
        return addTop(half);
    }
    if (radius <= 0.0004f) {
        AddSides(form, paint, half, size.y);
        AddLid(form, paint, half, size.y, up);
        AddLid(form, paint, half, 0, -up);
        return;
    }
    const int steps = form.Steps(radius > 0.09f ? 4 : radius > 0.04f ? 3 : radius > 0.012f ? 2 : 1, 1);
    const RoundBox box{{half.x - radius, half.y - radius}, radius, steps};
    Ring last;
    // The lower half rises from -90 to 0 degrees and the upper one from 0 to 90. With 2 steps that
    // makes six rings and five bridges; the third bridge, between the two rings at 0 degrees, is
    // the upright side.
    for (const bool isUpper : {false, true})
        for (int step = 0; step <= box.steps; ++step) {
            Ring next = box.RingAt(isUpper ? size.y - radius : radius, 90 * float(step) / float(box.steps) - (isUpper ? 0 : 90));
            if (!last.empty()) Bridge(form, paint, last, next);
            last = std::move(next);
        }
    AddLid(form, paint, box.core, 0, -up);
    addTop(box.core);
}

void AddTurned(Form& form, int paint, const std::vector<Vector2>& rings) {
    const int sides = form.Sides(SidesOf(std::ranges::max(rings, {}, &Vector2::x).x, {{0.25f, 28}, {0.12f, 18}, {0.04f, 12}}, 8));
    const size_t count = rings.size();
    std::vector<Vector2> normals(count);  // of the piece from each ring to the next
    for (size_t i = 0; i + 1 < count; ++i) {
        const Vector2 slope = rings[i + 1] - rings[i];
        normals[i] = UnitVector(Vector2(slope.y, -slope.x));
    }
    const auto normalAt = [&](size_t ring, size_t piece) {
        // The piece on the far side of the ring. The first and last ring have none, and for ring 0
        // the index wraps round, so isEnd must be tested before normals[other] is read.
        const size_t other = piece == ring ? ring - 1 : ring;
        const bool isEnd = piece == ring ? ring == 0 : ring + 1 == count;
        // 0.7 is about the cosine of 45 degrees. A bend of 30 degrees gives 0.87, so both pieces
        // get the same averaged normal and no edge shows.
        const bool isSharp = isEnd || Maths::Dot(normals[piece], normals[other]) < 0.7f;
        return isSharp ? normals[piece] : Maths::Normalize(normals[piece] + normals[other]);
    };
    float length = 0;
    for (size_t piece = 0; piece + 1 < count; ++piece) {
        // Both rings of a piece use the larger radius for their coordinates, so a pattern runs
        // straight up a cone instead of slanting.
        const float radius = std::max(rings[piece].x, rings[piece + 1].x);
        const auto ringAt = [&](size_t at) {
            Ring ring;
            const Vector2 normal = normalAt(at, piece);
            for (int i = 0; i <= sides; ++i) {
                const float share = float(i) / float(sides);
                const Vector3 outward = Around(share * 360);
                ring.push_back({outward * rings[at].x + Vector3(0, rings[at].y, 0),
                                outward * normal.x + Vector3(0, normal.y, 0),
                                {share * 2 * Maths::Pi * radius, length}});
            }
            return ring;
        };
        // ringAt reads length at the moment of the call, so the lower ring must be made before
        // length grows and the upper one after.
        const Ring low = ringAt(piece);
        length += Maths::Distance(rings[piece], rings[piece + 1]);
        Bridge(form, paint, low, ringAt(piece + 1));
    }
}

void AddPipe(Form& form, int paint, const std::vector<Vector3>& path, float radius, int sides) {
    if (sides == 0) sides = form.Steps(SidesOf(radius, {{0.03f, 10}, {0.012f, 7}, {0.006f, 5}}, 3), 3);
    Vector3 side;
    Ring last;
    float length = 0;
    for (size_t i = 0; i < path.size(); ++i) {
        const bool isStart = i == 0, isEnd = i + 1 == path.size();
        // Between the ends, the direction leads from the point before to the point after, so the
        // ring at a bend leans between both pieces.
        const Vector3 ahead = UnitVector(path[isEnd ? i : i + 1] - path[isStart ? i : i - 1]);
        if (isStart) side = Across(ahead);
        else length += Maths::Distance(path[i], path[i - 1]);
        // Carries the first side along and removes the part that points ahead, which keeps
        // successive rings aligned. A side chosen anew at each point could jump and twist the
        // pipe.
        side = Maths::Normalize(side - ahead * Maths::Dot(side, ahead));
        const Vector3 up = Maths::Cross(ahead, side);
        Ring ring;
        for (int k = 0; k <= sides; ++k) {
            const float share = float(k) / float(sides), angle = share * 2 * Maths::Pi;
            const Vector3 outward = side * std::cos(angle) + up * std::sin(angle);
            ring.push_back({path[i] + outward * radius, outward, {share * 2 * Maths::Pi * radius, length}});
        }
        if (!isStart) Bridge(form, paint, last, ring);
        if (isStart || isEnd) {
            const Vector3 normal = isEnd ? ahead : -ahead;
            // The caps take the places of the ring's corners but not their outward normals, so
            // they look flat with a sharp rim.
            for (size_t k = 0; k < size_t(sides); ++k) form.Triangle(paint, {path[i], normal}, {ring[k].at, normal}, {ring[k + 1].at, normal});
        }
        last = std::move(ring);
    }
}

void AddSheet(Form& form, int paint, const std::vector<Vector3>& low, const std::vector<Vector3>& high, float vault) {
    const int rows = form.Steps(4, 2), steps = form.Steps(SmoothSteps, 2);
    const std::vector<Vector3> from = Smoothed(low, steps), to = Smoothed(high, steps);
    // Give both lines equally many points, as nothing is drawn past the end of the shorter one.
    // Neither may be empty, or this would wrap round.
    const size_t last = std::min(from.size(), to.size()) - 1;
    const auto unit = [](Vector3 v) { return Maths::Normalize(v * 1e6f); };  // the lenses of glasses are too small for UnitVector
    const auto corner = [&](size_t i, int row) {
        const size_t before = i ? i - 1 : 0, after = std::min(i + 1, last);
        const Vector3 up = to[i] - from[i], ahead = from[after] + to[after] - from[before] - to[before];
        // Lines that go toward +x, with high above low, give an outward of -z. Lines in the other
        // direction bulge backward.
        const Vector3 outward = unit(Maths::Cross(up, ahead));
        const float share = float(row) / float(rows), bow = share * 2 - 1;
        // The bulge is 0 at both lines, where bow is -1 or 1, and full halfway: a height of 0.5
        // with vault 0.1 gives 0.05.
        const Vector3 at = from[i] + up * share + outward * (vault * Maths::Length(up) * (1 - bow * bow));
        // The bulge changes by -4 * bow * vault per unit of height, so the normal leans along the
        // height by the opposite amount.
        return Corner{at, Maths::Normalize(outward + unit(up) * (bow * vault * 4)), {at.x, at.y}};
    };
    for (size_t i = 0; i < last; ++i)
        for (int row = 0; row < rows; ++row) form.Quad(paint, corner(i, row), corner(i, row + 1), corner(i + 1, row + 1), corner(i + 1, row));
}

void AddPillow(Form& form, int paint, Vector3 size, float puff) {
    const int steps = form.Steps(8, 4);
    const auto share = [steps](int i) { return std::sin((float(i) / float(steps) - 0.5f) * Maths::Pi); };  // steps are smaller near the round edges
    for (const PillowHalf half : {PillowHalf{size, puff, 1}, PillowHalf{size, puff, -1}}) {
        const auto corner = [&](int x, int z) { return half.CornerAt(share(x), share(z)); };
        for (int z = 0; z < steps; ++z)
            for (int x = 0; x < steps; ++x) form.Quad(paint, corner(x, z), corner(x + 1, z), corner(x + 1, z + 1), corner(x, z + 1));
    }
}

void AddCloth(Form& form, int paint, Vector2 size, float folds, float depth) {
    const int rows = form.Steps(6, 2), columns = int(folds * float(form.Steps(8, 4)));
    const auto corner = [&](int column, int row) {
        const float u = float(column) / float(columns), v = float(row) / float(rows), phase = u * folds * 2 * Maths::Pi;
        // The folds are full at the hem (v = 0) and 55% as deep at the top. The inner sine shifts
        // the wave along the cloth and with the height, so that the folds are uneven.
        const float deep = depth * (0.55f + 0.45f * (1 - v)), wave = std::sin(phase + 0.5f * std::sin(phase * 0.37f + v));
        // How fast the wave changes along x, leaving out the inner sine; the normal is therefore
        // approximate.
        const float slope = std::cos(phase) * folds * 2 * Maths::Pi * deep / size.x;
        return Corner{{(u - 0.5f) * size.x, v * size.y, wave * deep}, Maths::Normalize(Vector3(slope, 0.05f, -1)), {u * size.x * 1.5f, v * size.y}};
    };
    for (int row = 0; row < rows; ++row)
        for (int i = 0; i < columns; ++i) form.Quad(paint, corner(i, row), corner(i, row + 1), corner(i + 1, row + 1), corner(i + 1, row));
}

void AddPicture(Form& form, int paint, Vector2 size, const Area& part) {
    const float x = size.x / 2, y = size.y;
    const Vector3 front(0, 0, -1);
    form.Quad(paint, {{-x, 0, 0}, front, {part.left, part.bottom}}, {{-x, y, 0}, front, {part.left, part.top}},
              {{x, y, 0}, front, {part.right, part.top}}, {{x, 0, 0}, front, {part.right, part.bottom}});
}

void AddRoundPicture(Form& form, int paint, float radius, const Area& part) {
    constexpr int Sides = 28;
    const auto corner = [&](float x, float y) {  // from -1 to 1
        const Vector2 uv(part.left + (part.right - part.left) * (x + 1) / 2, part.bottom + (part.top - part.bottom) * (y + 1) / 2);
        return Corner{{x * radius, y * radius, 0}, {0, 0, -1}, uv};
    };
    const auto edge = [&](int i) {
        const float angle = float(i) / Sides * 2 * Maths::Pi;
        return corner(std::sin(angle), std::cos(angle));
    };
    // These faces go straight into the list, so their order counts: from the middle to the top and
    // on toward +x, which faces -z like the normals.
    for (int i = 0; i < Sides; ++i) form.faces.push_back({{corner(0, 0), edge(i), edge(i + 1)}, paint});
}

void AddPrism(Form& form, int paint, const std::vector<Vector2>& outline, float depth) {
    Vector2 middle;
    // Both faces are fans around this average of the corners, so each edge of the outline must be
    // visible from it. Strongly hollow outlines don't meet this.
    for (const Vector2 p : outline) middle += p / float(outline.size());
    float turn = 0;  // its sign tells the direction in which the outline goes round
    for (size_t i = 0; i < outline.size(); ++i) {
        const Vector2 a = outline[i] - middle, b = outline[(i + 1) % outline.size()] - middle;
        turn += a.x * b.y - a.y * b.x;
    }
    for (size_t i = 0; i < outline.size(); ++i) {
        const Vector2 a = outline[i], b = outline[(i + 1) % outline.size()];
        for (const float z : {0.0f, depth}) {
            const Vector3 normal(0, 0, z == 0 ? -1.0f : 1.0f);
            form.Triangle(paint, {{middle, z}, normal, middle}, {{a, z}, normal, a}, {{b, z}, normal, b});
        }
        const Vector2 edge = b - a;
        // For an outline with a positive turn, (edge.y, -edge.x) points outward: the lower edge
        // (1, 0) of a square gives (0, -1). The sign turns it for outlines that go the other way.
        form.Flat(paint, a, b, {b, depth}, {a, depth}, Vector3(edge.y, -edge.x) * (turn > 0 ? 1.0f : -1.0f));
    }
}

void AddBlob(Form& form, int paint, Vector3 size) {
    const int sides = form.Sides(SidesOf(std::max({size.x, size.y, size.z}), {{0.2f, 18}, {0.09f, 12}, {0.04f, 8}}, 6)), rows = sides / 2;
    const auto corner = [&](int side, int row) {
        const float share = float(side) / float(sides), rise = (float(row) / float(rows) - 0.5f) * Maths::Pi;
        const Vector3 unit = Around(share * 360) * std::cos(rise) + Vector3(0, std::sin(rise), 0);
        // An ellipsoid's normal isn't the direction from its middle: dividing by the size tilts it
        // toward the short axis. No size may be 0.
        return Corner{{unit.x * size.x / 2, (unit.y + 1) * size.y / 2, unit.z * size.z / 2},
                      Maths::Normalize(Vector3(unit.x / size.x, unit.y / size.y, unit.z / size.z)),
                      {share * size.x * 3, float(row) / float(rows) * size.y}};
    };
    for (int row = 0; row < rows; ++row)
        for (int i = 0; i < sides; ++i) form.Quad(paint, corner(i, row), corner(i, row + 1), corner(i + 1, row + 1), corner(i + 1, row));
}

void AddBooks(Form& form, const std::vector<int>& paints, Vector3 space, Chance& chance) {
    float x = -space.x / 2;
    while (true) {
        // Each book draws seven numbers in a fixed order, so the same seed gives the same row. One
        // more or one fewer draw changes all that follows, also for later users of chance.
        const float thickness = chance(0.014f, 0.042f), height = space.y * chance(0.72f, 1), depth = space.z * chance(0.75f, 1);
        if (x + thickness > space.x / 2) break;
        // A draw of 0.5 with three paints gives 1.5 and so paint 1. There must be at least one
        // paint, since the size minus 1 would wrap round.
        const int paint = paints[std::min(size_t(chance() * float(paints.size())), paints.size() - 1)];
        Form book;
        AddBox(book, paint, {thickness * 0.96f, height, depth}, 0);
        const bool leans = chance() < 0.06f;
        // Half the depth puts the front of each book at the front of the space, whatever its
        // depth; the last draw pushes it back by up to 0.015.
        const Vector3 at(x + thickness / 2 + (leans ? 0.012f : 0), 0, -space.z / 2 + depth / 2 + chance(0, 0.015f));
        form.Append(book, Maths::Transform(at, Maths::Euler(0, 0, leans ? -7 : 0), {1, 1, 1}));
        x += thickness + (leans ? 0.03f : 0) + (chance() < 0.05f ? 0.05f : 0);
    }
}

}  // namespace tools::shapes

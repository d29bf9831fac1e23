// Shapes that need a computation, such as a ball of wool. content/figures/things/README.md explains their words.
#include "engine/core/Strings.h"
#include "tools/figures/things/Shapes.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

// Spreads the blossoms evenly over a full circle at the elevation `up`: with 5 of them they are 72
// degrees apart. The start is turned by `up` too, so that wreaths of different elevations at one
// place don't line up. A count of 0 gives an empty solid.
Solid Blossoms(const ShapeLine& line) {
    const std::vector<Color> colors = line.Paints(0);
    const std::vector<float> told = line.Numbers(3, 2);
    const int count = int(told[0]);
    const float up = told[1];
    const Vector3 reach(0.072f, 0.062f, 0.072f), above(0, 0.035f, 0);  // how far the blossoms are from the foot of their stems
    Solid wreath;
    for (int i = 0; i < count; ++i) {
        const Vector3 direction = DirectionAt(i * 360.0f / told[0] + up, up), at = direction * reach + above + line.at;
        // A blossom that faces almost straight up or down would be parallel to the usual upward
        // vector, which then couldn't fix its turn. So z takes its place.
        const Vector3 top = std::abs(direction.y) > 0.9f ? Vector3(0, 0, 1) : Vector3(0, 1, 0);
        wreath.Append(Cord({line.at, at}, 0.0022f, {}, line.colorOf("green"), 0, 3));
        wreath.Append(Flower({at, direction, top, {}}, colors[i % colors.size()], line.Size(), 0));
    }
    return wreath;
}

// Bundles of parallel threads lie around a ball, each turned in another direction.
Solid Wool(const ShapeLine& line) {
    // The numbers depend on each other. Neighbouring threads are 0.0068 apart but 0.0072 thick, so
    // that no gap shows between them.
    constexpr float ballRadius = 0.042f, threadRadius = 0.0036f, apart = 0.0068f, height = 0.046f;
    // Ball radius plus thread radius is 0.0456; a little less makes the threads touch the ball
    // rather than float above it.
    constexpr float away = 0.0455f;  // of the threads from the middle
    const std::vector<Color> colors = line.Paints(2);
    const Vector3 middle = line.at + Vector3(0, height, 0);
    Solid ball = Ball(middle, {ballRadius, ballRadius, ballRadius}, {}, colors[0] * 0.97f, 0, 18);
    for (int bundle = 0; bundle < 6; ++bundle) {
        // Steps of 61 and 47 degrees don't divide a circle evenly, so that no two of the six
        // bundles lie in the same direction.
        const Quaternion turn = Maths::AngleAxis(bundle * 61.0f, {0, 1, 0}) * Maths::AngleAxis(35.0f + bundle * 47, {1, 0, 0.4f});
        for (int thread = -3; thread <= 3; ++thread) {
            // Each thread is a circle of latitude on a sphere of radius `away`. The outer ones, at
            // 0.0204 from the bundle's middle, shrink to a radius of about 0.041 and so still lie
            // on the ball.
            const float up = thread * apart, radius = std::sqrt(away * away - up * up);
            std::vector<Vector3> path;
            // Twelve steps of 30 degrees; the thirteenth point repeats the first and closes the
            // ring.
            for (int k = 0; k <= 12; ++k)
                path.push_back(middle + turn * Vector3(std::cos(k * Maths::Pi / 6) * radius, up, std::sin(k * Maths::Pi / 6) * radius));
            // For odd negative numbers the remainder is -1, which counts as true, so the colours
            // alternate on both sides of the middle thread.
            ball.Append(Cord(path, threadRadius, {}, colors[thread % 2 ? 0 : 1], 0, 20, 5));
        }
    }
    return ball;
}

// A straight core with a thinner cord wound around it. The cord's middle is at 0.82 of the radius
// and its own radius is a third, so it stands out to about 1.15 times the core's radius.
Solid Twisted(const ShapeLine& line) {
    constexpr float height = 3, below = 1.4f;  // below: how much of it is below `at`
    const std::vector<Color> colors = line.Paints(2);
    const float radius = line.Size(), turns = line.Size(3);
    const float inside = radius * 0.82f;  // so far from the middle that fingers close over it
    const Vector3 foot = line.at + Vector3(0, -below, 0);
    // Twelve steps make one turn, as the angle grows by 30 degrees each. `turns` counts per unit
    // of height: 10 gives 360 steps, which are 30 turns over the height of 3. At least one step is
    // needed, because the height is divided by the count below.
    const int count = std::max(int(height * turns * 12), 1);
    std::vector<Vector3> around;
    for (int i = 0; i <= count; ++i) {
        const float angle = i * Maths::Pi / 6;
        around.push_back(foot + Vector3(inside * std::cos(angle), i * height / count, inside * std::sin(angle)));
    }
    Solid rope = Cord({foot, foot + Vector3(0, height, 0)}, radius, {}, colors[0], line.Material());
    rope.Append(Cord(around, radius / 3, {}, colors[1], line.Material(), count, 5));
    return rope;
}

// A four-cornered leaf in the plane of y and z. An angle of 0 points it up, 90 along z. It is
// widest at half its length, where it measures 0.54 of the length.
Solid Lobe(const ShapeLine& line) {
    const float angle = line.turn.x * Maths::ToRadians, length = line.Size();
    const Vector3 direction(0, std::cos(angle), std::sin(angle)), side = Vector3(0, -direction.z, direction.y) * (length * 0.27f);
    const Vector3 middle = line.at + direction * (length * 0.5f);
    return Folded({line.at, middle + side, line.at + direction * length, middle - side}, line.Paint());
}

// ---- cloths ----

// A cloth that flies from her hand behind her back
Vector3 Flying(float along, float up, float height) {
    // The cloth is gathered to half its height at the hand and opens as `free` grows. The hand
    // holds it at `up` = 0.85: with a height of 1, it reaches from -0.425 to 0.075 there, and from
    // -0.85 to 0.15 once it is free, before the slope is added.
    const float free = SmoothStep(0, 0.3f, along), hung = (up - 0.85f) * height * (0.5f + 0.5f * free);
    // The wave is multiplied by `along`, so that the cloth is still where she holds it and swings
    // most at its far end.
    return {0.06f * std::sin(along * 9 + up * 2) * along - 0.42f * free, hung - 0.10f * along, 1.05f * along - 0.04f};
}
// The same, but she holds it at a corner, from which it spreads
Vector3 Billowing(float along, float up, float height) {
    // At the hand the cloth is 8% of its height, and from the middle of its length on it has all
    // of it.
    const float wide = height * (0.08f + 0.92f * SmoothStep(0, 0.5f, along));
    // It falls by 0.72 first, then its far part rises again by 0.10.
    const float sunk = 0.72f * SmoothStep(0, 0.4f, along) - 0.10f * SmoothStep(0.35f, 0.9f, along);
    const float behind = 0.42f * SmoothStep(0, 0.3f, along) - 0.06f * std::sin(along * 9 + up * 2) * along;
    return {-behind, (up - 0.5f) * wide - sunk, 1.2f * along - 0.03f};
}
// Doesn't use the size. At `along` = 0 both the wave and the shift are 0, so that this edge is a
// straight upright line, from 0.36 to 0.60.
Vector3 Flag(float along, float up, float) {
    return {0.05f * std::sin(along * 8) * along - 0.04f * SmoothStep(0, 0.2f, along), 0.36f + up * 0.24f - 0.05f * along, 0.46f * along};
}
// Lies around her, in waves
Vector3 Ground(float along, float across, float size) {
    // Centred on its place across, but shifted by 0.2 along z. The two waves add up to 0.014 at
    // most, up or down.
    const float x = (across - 0.5f) * size, z = (along - 0.5f) * size;
    return {x, -0.085f + 0.008f * std::sin(x * 9 + z * 5) + 0.006f * std::sin(z * 14), z + 0.2f};
}
// The right page of an open book, and a row of its print
Vector3 Page(float across, float along, float) {
    // The power moves the top of the arch toward the spine: it is highest at about 0.31 of the
    // width, not in the middle. Both edges are at the same height, -0.09.
    return {across * 0.95f, -0.09f + 0.10f * std::sin(Maths::Pi * std::pow(across, 0.6f)), along * 1.5f - 0.45f};
}
// The third number of the fabric is the row here, not a size. Rows 3, 7, 11 and so on are shorter,
// like the ends of paragraphs. The print follows the page's own curve, lifted by 0.004 so that the
// two surfaces don't coincide.
Vector3 Print(float across, float thick, float row) {
    return Page(0.14f + across * (int(row) % 4 == 3 ? 0.4f : 0.72f), 0.06f + row * 0.06f + thick * 0.012f, 0) + Vector3(0, 0.004f, 0);
}

using ClothForm = Vector3 (*)(float along, float up, float size);

// A square of a cloth, with a front and a back. column, row: its number. Squares that meet have the same corners: else each would be rounded alone,
// and cut into its neighbours.
Solid Square(const std::function<Vector3(float along, float up)>& at, int column, int row, int columns, int rows, const Color& color,
             bool isOneSided) {
    // Finds the cloth's normal from two short steps along its surface, then moves the corner by
    // `lift` along it. It depends on nothing but the place on the cloth, which is why neighbours
    // agree on a shared corner. At the far edges the steps go slightly beyond 1, so a form must
    // work there too. The factor lengthens a very small product before it is normalized, without
    // changing its direction.
    const auto cornerAt = [&](float along, float up, float lift) {
        const float step = 0.5f / columns;
        const Vector3 corner = at(along, up);
        return corner + Maths::Normalize(Maths::Cross(at(along + step, up) - corner, at(along, up + step) - corner) * 1e4f) * lift;
    };
    Solid square;
    for (const float lift : isOneSided ? std::vector{0.0f} : std::vector{0.0015f, -0.0015f}) {  // of both sides
        // The back runs through its corners in the opposite order, so that it faces the other way:
        // 0, 1, 2, 3 in front, but 4, 7, 6, 5 behind.
        const int first = int(square.vertices.size()), second = lift < 0 ? first + 3 : first + 1, last = lift < 0 ? first + 1 : first + 3;
        for (const auto& [x, y] : {std::pair{0, 0}, {1, 0}, {1, 1}, {0, 1}})
            square.Add(Painted(cornerAt(float(column + x) / columns, float(row + y) / rows, lift), color));
        square.Quad(first, second, first + 2, last);
    }
    return square;
}

// The three numbers are columns, rows and the value handed to the form as its last argument. What
// that means depends on the form: a height, a side length or a row of print; some ignore it.
Solid Fabric(const ShapeLine& line) {
    static const std::map<std::string, ClothForm> forms{{"flying", Flying}, {"billowing", Billowing}, {"flag", Flag},
                                                        {"ground", Ground}, {"page", Page},           {"print", Print}};
    const auto form = forms.find(line.Word(1, "its form"));
    // The lines below use `form` without another check, so they rely on Fail not returning.
    if (form == forms.end()) line.Fail(NoSuch("fabric", line.words[1], forms));
    const std::vector<float> told = line.Numbers(3, 3);
    const int columns = int(told[0]), rows = int(told[1]);
    const auto at = [&](float along, float up) { return line.at + form->second(along, up, told[2]) * line.mirror; };
    const std::vector<std::string> paints = Strings::Split(line.Word(2, "a list of paints"), "/");  // a list for each row
    Solid cloth;
    for (int row = 0; row < rows; ++row) {
        // Lists and the paints in them repeat when the cloth has more rows or columns: "a,b/b,a"
        // gives a chequered cloth of any size. The first list belongs to the row at `up` = 0.
        const std::vector<std::string> colors = Strings::Split(paints[row % paints.size()], ",");
        for (int column = 0; column < columns; ++column)
            cloth.Append(Square(at, column, row, columns, rows, line.colorOf(colors[column % colors.size()]), line.sides == 1));
    }
    return cloth;
}

// Puts stars on the surface of the form "flying". They lie on such a cloth if they have its place
// and their size equals its last number.
Solid FlyingStars(const ShapeLine& line) {
    const std::vector<Color> colors = line.Paints(0);
    Solid stars;
    for (int i = 0; i < 30; ++i) {
        // Multiples of 7 modulo 11 jump between heights without repeating within eleven stars: 0,
        // 7, 3, 10 and so on, which become 0.12, 0.652, 0.348, 0.88. The shift along x lifts the
        // stars off the cloth.
        const Vector3 at = line.at + Flying(0.05f + 0.031f * i, 0.12f + 0.76f * float(i * 7 % 11) / 10, line.Size()) + Vector3(0.006f, 0, 0);
        stars.Append(Star({at, {1, 0, 0}, {0, 1, 0}, {}}, colors[i % colors.size()], 0.012f + 0.004f * float(i % 4), line.Material()));
    }
    return stars;
}

Solid Umbrella(const ShapeLine& line) {
    constexpr int panels = 8, rows = 6;
    const std::vector<Color> colors = line.Paints(3);
    Solid cloth;
    for (const bool isInside : {false, true})
        for (int panel = 0; panel < panels; ++panel)
            cloth.Append(Sheet(rows, 6, isInside, [&](int row, float across) {
                // `hang` is 0 at the ribs and 1 midway between them, so neighbouring panels meet
                // exactly at a rib. At the hem, the middle of a panel is drawn in by 7% and raised
                // by 0.022, which makes the edge scalloped.
                const float down = float(row) / rows, hang = 4 * across * (1 - across);
                const float away = 0.42f * std::sin(down * 1.35f) * (1 - 0.07f * hang * down);
                // The inside lies 0.003 lower than the outside, so that the two layers don't
                // coincide.
                const float up = 0.48f - 0.22f * (1 - std::cos(down * 1.5f)) + 0.022f * hang * down * down - (isInside ? 0.003f : 0.0f);
                return Painted(line.at + DirectionAt((panel + across) * 360.0f / panels, 0) * away + Vector3(0, up, 0),
                               row == rows ? colors[2]
                               : isInside  ? colors[0] * 0.75f
                                           : colors[panel % 2 ? 0 : 1]);
            }));
    return cloth;
}

// ---- around her seat ----

// A moon lies between two circles, which meet at its tips.
struct MoonShape {
    static constexpr float Inner = 0.54f, Outer = 0.60f;  // their radii
    // Keep this order: members are initialized as they are declared, and `outer` is computed from
    // `inner`.
    Vector3 inner, outer;                                 // their middles
    float halfInner, halfOuter;                           // half the angles between the tips, as seen from these
    float down;                                           // the angle of the moon's middle

    explicit MoonShape(Vector3 at) : inner(at + Vector3(0.05f, Inner, -0.05f)), outer(inner + Vector3(-0.12f, -0.28f, 0)) {
        const Vector3 between = outer - inner;
        // `toTips` is the distance from the inner circle's middle to the line through both tips,
        // measured toward the outer one's middle. Here the middles are about 0.305 apart and it is
        // about 0.040, which gives half angles of about 86 and 116 degrees. The circles must
        // cross; if radii or shift are changed so that they don't, the arc cosines have no result.
        const float distance = Maths::Length(between), toTips = (Inner * Inner - Outer * Outer + distance * distance) / (2 * distance);
        halfInner = std::acos(toTips / Inner);
        halfOuter = std::acos((toTips - distance) / Outer);
        down = std::atan2(between.y, between.x);
    }
    // The moon's edges. t: -1 and 1 are its tips
    Vector3 InnerEdge(float t) const { return On(inner, Inner, down + halfInner * t); }
    // For -1 and 1 it gives the same points as InnerEdge, since both half angles were derived from
    // the same tips.
    Vector3 OuterEdge(float t) const { return On(outer, Outer, down + halfOuter * t); }

private:
    static Vector3 On(Vector3 middle, float radius, float angle) { return middle + Vector3(std::cos(angle), std::sin(angle), 0) * radius; }
};

// Sweeps a pipe midway between the moon's edges, with half their distance as its radius. Craters
// and ropes reuse the points of that path, so they follow when the shape changes.
Solid Crescent(const ShapeLine& line) {
    constexpr int parts = 48, half = parts / 2;
    const std::vector<Color> colors = line.Paints(4);  // moon, bulbs, craters, ropes
    const MoonShape shape(line.at);
    std::vector<Vector3> path;
    std::vector<float> radii;
    Solid moon;
    for (int i = 0; i <= parts; ++i) {
        const float t = float(i) / half - 1;
        const Vector3 a = shape.InnerEdge(t), b = shape.OuterEdge(t);
        path.push_back((a + b) / 2);
        // The edges meet at the tips; the addition keeps the pipe from shrinking to nothing there.
        radii.push_back(Maths::Distance(a, b) / 2 + 0.004f);
        // Bulbs sit at every third point from 3 to 45, fifteen in all; the limit leaves out the
        // tips.
        const bool hasBulb = i % 3 == 0 && std::abs(t) < 0.95f;
        if (hasBulb) moon.Append(Ball(b + Vector3(0, 0, 0.045f), {0.017f, 0.017f, 0.017f}, {}, colors[1], 1, 18));
    }
    moon.Append(PipeAlong(path, radii, colors[0], 0.32f, 0));
    for (const std::string& crater : Strings::Split(line.Word(2, "a list of craters"), "/")) {
        const std::vector<float> told = ParseNumbers(line, crater);
        // The count is tested first, as told[0] may not exist. The limit on the place keeps the
        // index below within the path: -1 becomes 0, 0.5 becomes 36, and 1 becomes 48, the last
        // point.
        if (told.size() != 2 || std::abs(told[0]) > 1) line.Fail("a crater needs PLACE,SIZE");
        const int i = int(half + told[0] * half);
        moon.Append(Ball(path[i] + Vector3(0, -0.02f, radii[i] * 0.31f), {told[1], told[1] * 0.85f, 0.006f}, {}, colors[2], 0, 18));
    }
    for (const int tip : {3, parts - 3}) moon.Append(PipeAlong({path[tip], path[tip] + Vector3(0, 2, 0)}, {0.007f, 0.007f}, colors[3], 1, 0));
    return moon;
}

Solid Spokes(const ShapeLine& line) {
    const std::vector<Color> colors = line.Paints(2);
    const float radius = line.Size();
    Solid spokes;
    for (int i = 0; i < 8; ++i) {
        // Half a step of offset puts the first spoke at 22.5 degrees, so that none is level or
        // upright.
        const float angle = (i + 0.5f) * Maths::Pi / 4;
        const auto on = [&](float away) { return line.at + Vector3(std::cos(angle), std::sin(angle), 0) * away; };
        spokes.Append(Cord({on(0.03f), on(radius + 0.05f)}, 0.012f, {}, colors[0], line.Material()));
        // The thicker grip starts 0.02 before the spoke ends and so covers its end.
        spokes.Append(Cord({on(radius + 0.03f), on(radius + 0.07f), on(radius + 0.12f)}, 0.017f, {}, colors[1], line.Material()));
    }
    return spokes;
}

// Ivy with a blossom at every third leaf. at: the rope's foot; hand: the height of the hand, where none grows
Solid Ivy(Vector3 at, float hand, Vector3 front, const Color& leaves, const std::vector<Color>& blossoms) {
    Solid ivy;
    for (int i = 0; i < 26; ++i) {
        const Vector3 leaf = at + Vector3(0.012f * std::sin(i * 2.1f), 0.06f + i * 0.062f, 0.012f * std::cos(i * 2.1f));
        // Leaves are 0.062 apart, so this leaves out one or two, and with them their blossoms.
        // Both heights must be in the same coordinates.
        if (std::abs(leaf.y - hand) < 0.06f) continue;
        ivy.Append(LeafAt(leaf, i * 137.0f, 0.062f, leaves * (i % 2 ? 0.85f : 1.0f)));
        // Multiples of 3 are even and odd in turn, so the two colours alternate from blossom to
        // blossom.
        if (i % 3 == 0) ivy.Append(Flower({leaf + Vector3(0, 0.01f, 0.028f), front, {0, 1, 0}, {}}, blossoms[i % 2], 0.032f, 0));
    }
    return ivy;
}

// The rope is straight at first. Then her hand pulls it aside.
Solid SwingRope(const ShapeLine& line) {
    constexpr float top = 2.2f;
    std::vector<Vector3> path;
    // A straight rope needs so many points because the loop below bends it by moving its vertices.
    for (int i = 0; i <= 44; ++i) path.push_back(line.at + Vector3(0, -0.04f + i * 0.05f, 0));
    Solid rope = PipeAlong(path, std::vector<float>(path.size(), 0.010f), line.Paint(), 1, 0);
    const Vector3 hand = line.hands[line.at.x > 0];
    // The ivy must be added before the vertices are moved, so that it bends with the rope. They
    // move sideways and keep their heights, so the gap for the hand stays in place.
    rope.Append(Ivy(line.at, hand.y, line.front, line.Paint(2), line.Paints(2, 3)));
    for (Vertex& vertex : rope.vertices) {
        // The pull grows evenly from 0 at the floor to 1 at the hand, and falls to 0 again at
        // `top`. With a hand at 1.1, vertices at 0.55 and 1.65 both move half the way. Anything
        // above `top` would get a negative share and is left alone, like anything below the floor.
        const float up = vertex.at.y, share = up < hand.y ? up / hand.y : (top - up) / (top - hand.y);
        if (up > 0) vertex.at += Vector3(hand.x - line.at.x, 0, hand.z) * std::max(0.0f, share);
    }
    return rope;
}

Solid Foliage(const ShapeLine& line) {
    Solid leaves;
    for (int i = 0; i < 44; ++i) {
        const float x = -1.3f + i * 0.06f;
        if (std::abs(x) < 0.34f) continue;                                      // she sits there
        const float branch = -x * 0.09f - 0.03f, radius = 0.075f + 0.035f * x;  // it slopes, and is thicker on her left
        // The remainders scatter the leaves without random numbers, so that each run gives the
        // same foliage. They are 0.01 to 0.06 away from the bark, above and below it in turn.
        const float fromBranch = radius + 0.01f + 0.05f * float(i * 7 % 5) / 4;
        // i * 5 % 4 equals i % 4, which also sets the brightness below: the farther a leaf is
        // along z, the brighter it is.
        const Vector3 at = line.at + Vector3(x, branch + (i % 2 ? fromBranch : -fromBranch), 0.05f * float(i * 5 % 4));
        leaves.Append(LeafAt(at, i * 137.0f, 0.13f, line.Paint() * (0.75f + 0.1f * float(i % 4))));
    }
    return leaves;
}

// Strings run from the curved neck to the straight line between its first point and the foot. The
// eleven shares leave out both ends of the neck, and the lower ends lie from about 0.13 to 0.89 of
// that line.
Solid HarpStrings(const ShapeLine& line) {
    const std::vector<Vector3> neck = line.Points(2);
    const Vector3 foot = line.Points(3, 1)[0];
    const std::vector<Color> colors = line.Paints(0);
    const Path curve(neck);
    Solid strings;
    for (int i = 1; i < 12; ++i) {
        const float share = i / 12.0f;
        strings.Append(Cord({curve(share), Maths::Lerp(neck[0], foot, share * 0.92f + 0.05f)}, 0.0022f, {}, colors[i % colors.size()], 0, 2, 4));
    }
    return strings;
}

Solid Tiles(const ShapeLine& line) {
    // Each tile is tilted 4 degrees more than the roof, so that the rows form steps instead of one
    // flat plane.
    const Quaternion slope = Maths::AngleAxis(40, {1, 0, 0}), turn = slope * Maths::AngleAxis(4, {1, 0, 0});
    Solid roof;
    for (int row = 0; row < 8; ++row)
        for (int column = -9; column <= 9; ++column) {
            // Rows follow each other down the slope; every second one is shifted by half a tile,
            // so that the joints don't line up.
            const Vector3 at = line.at + slope * Vector3((column + row % 2 * 0.5f) * 0.16f, 0, 0.06f + row * 0.13f);
            // Adding 60 keeps the sum positive, as a negative one would give a negative remainder:
            // column -9 in row 0 gives 15, remainder 3 and brightness 1.02. The tile is built
            // around the origin, so that the loop below turns it about its own middle before it
            // moves it into place.
            Solid tile = BoxAt({}, {0.078f, 0.008f, 0.085f}, line.Paint() * (0.84f + 0.06f * float((column * 5 + row * 3 + 60) % 4)), 0);
            for (Vertex& vertex : tile.vertices) vertex.at = turn * vertex.at + at;
            roof.Append(tile);
        }
    return roof;
}

}  // namespace

// The functions above can't be reached from other files except through this table, so a new shape
// needs an entry here. The number in an entry goes with the words that its function reads: Fabric
// reads words 1 to 3 and has a 4.
ShapeTable ComputedShapes() {
    return {{"blossoms", {4, Blossoms}},   {"wool", {2, Wool}},         {"lobe", {3, Lobe, true}},
            {"twisted", {4, Twisted}},     {"fabric", {4, Fabric}},     {"flyingstars", {3, FlyingStars}},
            {"umbrella", {2, Umbrella}},   {"crescent", {3, Crescent}}, {"spokes", {3, Spokes}},
            {"swingrope", {4, SwingRope}}, {"foliage", {2, Foliage}},   {"strings", {4, HarpStrings}},
            {"tiles", {2, Tiles}}};
}

}  // namespace tools::figures

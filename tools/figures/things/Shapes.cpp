/*
 * Turns lines of text that describe shapes into solids. ShapeNamed finds the table entry for a
 * name; the entry's function reads sizes, points and paints from a ShapeLine and returns a Solid.
 * Input of the wrong form ends in Fail. Below these functions are builders that know nothing of
 * text: Tube and Sheet lay rows of corners, while BoxAt, PipeAlong, Folded and LeafAt make simple
 * bodies. Outward turns a finished piece so that its surface faces away from a point inside it.
 */
#include "tools/figures/things/Shapes.h"

#include "engine/core/Strings.h"

namespace tools::figures {

// A count of 0 accepts a list of any length.
std::vector<Color> ShapeLine::Paints(size_t count, size_t word) const {
    std::vector<Color> paints;
    for (const std::string& paint : Strings::Split(Word(word, "a list of paints"), ",")) paints.push_back(colorOf(paint));
    if (count && paints.size() != count) Fail("\"" + words[word] + "\" should be " + std::to_string(count) + " paints");
    return paints;
}

std::vector<float> ShapeLine::Numbers(size_t word, size_t count) const {
    std::vector<float> numbers = ParseNumbers(*this, Word(word, "its size"));
    if (numbers.size() != count) Fail("\"" + words[word] + "\" should be " + std::to_string(count) + (count == 1 ? " number" : " numbers"));
    return numbers;
}

// A point after "left:" or "right:" is an offset from that hand, on top of `at`. A count of 0 asks
// for two or more points.
std::vector<Vector3> ShapeLine::Points(const std::string& text, size_t count) const {
    std::vector<Vector3> points;
    for (const std::string& point : Strings::Split(text, "/")) {
        const bool isRight = point.starts_with("right:"), isInHand = isRight || point.starts_with("left:");
        points.push_back(at + ParseVector(*this, isInHand ? point.substr(point.find(':') + 1) : point) * mirror);
        // Unmirrored, "right:" takes hands[1]. With a negative mirror.x the comparison is false
        // and gives hands[0], so the hand changes sides together with the offset.
        if (isInHand) points.back() += hands[isRight == (mirror.x > 0)];
    }
    if (count ? points.size() != count : points.size() < 2)
        Fail("\"" + text + "\" should be " + (count ? std::to_string(count) : "two or more") + " points");
    return points;
}

// corner gets a ring and an angle in radians. The last corner of each ring joins the first, and
// caps close both ends. Which way the surface faces depends on corner, so the callers turn the
// result with Face or Outward.
Solid Tube(int rings, int sides, int material, const CornerAt& corner) {
    Solid tube;
    const auto at = [&](int ring, int i) { return corner(ring, 2 * Maths::Pi * i / sides); };
    const auto rows = tube.AddRows(rings, sides, Solid::Closed, material, at);
    tube.Cap(rows.front(), Solid::First, material);
    tube.Cap(rows.back(), Solid::Last, material);
    return tube;
}

// rows and columns count the fields, so there is one more line of corners in each direction.
// corner gets a row from 0 to rows, and the way across from 0 to 1. Swapping the two in the second
// case reverses the order of the corners, so that the sheet faces the other way.
Solid Sheet(int rows, int columns, bool isInside, const CornerAt& corner) {
    Solid sheet;
    const auto at = [&](int row, int column) { return corner(row, float(column) / columns); };
    if (isInside) sheet.AddRows(rows + 1, columns + 1, Solid::Open, 0, at);
    else sheet.AddRows(columns + 1, rows + 1, Solid::Open, 0, [&](int column, int row) { return at(row, column); });
    return sheet;
}

// Turns a piece over if its surface faces inward.
static Solid Outward(Solid piece, Vector3 middle) {
    // `middle` has to be inside the piece, or these directions don't tell which side is out.
    piece.Face([&](size_t corner) { return piece.vertices[corner].at - middle; });
    return piece;
}

Solid BoxAt(Vector3 middle, Vector3 half, const Color& color, int material) {
    Solid box;
    // The bits of i choose the side in x, y and z: 5, binary 101, is +x, -y, +z.
    for (int i = 0; i < 8; ++i) box.Add(Painted(middle + half * Vector3(i & 1 ? 1 : -1, i & 2 ? 1 : -1, i & 4 ? 1 : -1), color));
    // All six run the same way round, seen from inside, so that Outward can turn the box as a
    // whole.
    for (const auto& [a, b, c, d] : {std::array{0, 1, 3, 2}, {4, 6, 7, 5}, {0, 4, 5, 1}, {2, 3, 7, 6}, {0, 2, 6, 4}, {1, 5, 7, 3}})
        box.Quad(a, b, c, d, material);
    return Outward(box, middle);
}

Solid PipeAlong(const std::vector<Vector3>& path, const std::vector<float>& radii, const Color& color, float flat, int material) {
    constexpr int sides = 14;
    // deep: never along the pipe
    const Vector3 whole = UnitVector(path.back() - path[0]), deep = std::abs(whole.z) < 0.98f ? Vector3(0, 0, 1) : Vector3(1, 0, 0);
    Solid pipe = Tube(int(path.size()), sides, material, [&](size_t ring, float angle) {
        // The direction at a point goes from the point before it to the one after it, which
        // spreads a bend over the neighbouring rings; an end has just one neighbour. As `deep` is
        // the same for all rings, they don't twist against each other.
        const Vector3 direction = UnitVector(path[std::min(ring + 1, path.size() - 1)] - path[ring ? ring - 1 : 0]),
                      side = Maths::Normalize(Maths::Cross(direction, deep));
        return Painted(path[ring] + (side * std::cos(angle) + deep * (std::sin(angle) * flat)) * radii[ring], color);
    });
    // A bent pipe has no single middle, so each corner is compared with the point of its own ring:
    // corner 30 of 14 sides belongs to ring 2. The minimum covers indexes beyond the last ring, in
    // case the caps have added corners.
    pipe.Face([&](size_t corner) { return pipe.vertices[corner].at - path[std::min(corner / sides, path.size() - 1)]; });
    return pipe;
}

// Needs four corners in their order around the paper. The crease goes from corner 1 to corner 3.
Solid Folded(const std::vector<Vector3>& corners, const Color& color) {
    Solid paper;
    for (int i = 0; i < 4; ++i) paper.Add(Painted(corners[i], i % 2 ? color : color * 0.9f));
    paper.Triangle(0, 1, 3);
    paper.Triangle(1, 2, 3);
    return paper;
}

// A leaf is two folded sheets. The second has its side corners swapped, so it faces the other way,
// and lies lower by 0.01 of the length at its sides and end, so that the two don't coincide.
Solid LeafAt(Vector3 at, float around, float length, const Color& color) {
    const Vector3 direction = DirectionAt(around, 0), side = DirectionAt(around + 90, 0) * (length * 0.3f), up(0, 1, 0);
    const Vector3 middle = at + direction * (length * 0.5f), end = at + direction * length, more = up * (length * 0.16f),
                  less = up * (length * 0.15f);
    Solid leaf = Folded({at, middle + side + more, end - less, middle - side + more}, color);
    leaf.Append(Folded({at, middle - side + less, end - more, middle + side + less}, color * 0.8f));
    return leaf;
}

namespace {

Solid Box(const ShapeLine& line) {
    const std::vector<float> size = line.Numbers(2, 3);
    const Vector3 half = Vector3(size[0], size[1], size[2]) / 2;
    // The sizes are full ones and `at` is the foot: a height of 0.2 puts the middle 0.1 above it.
    return BoxAt(line.at + Vector3(0, half.y, 0), half, line.Paint(), line.Material());
}

// "0.1,0.2,0.1", or "0.1" for a ball
Solid Blob(const ShapeLine& line) {
    // A single number is the diameter: 0.1 gives a radius of 0.05, and the ball rests on `at`.
    const bool isBall = line.Word(2, "its size").find(',') == std::string::npos;
    const std::vector<float> size = line.Numbers(2, isBall ? 1 : 3);
    const Vector3 radii = (isBall ? Vector3(1, 1, 1) * size[0] : Vector3(size[0], size[1], size[2])) / 2;
    return Ball(line.at + Vector3(0, radii.y, 0), radii, {}, line.Paint(), line.Material(), line.Sides(18));
}

// Rings are "radius,height" or "radius,height,paint"; a paint stays until the next one.
Solid Turned(const ShapeLine& line) {
    std::vector<Vector2> rings;
    std::vector<Color> colors;
    for (const std::string& ring : Strings::Split(line.Word(2, "a list of rings"), "/")) {
        const std::vector<std::string> told = Strings::Split(ring, ",");
        if (told.size() != 2 && told.size() != 3) line.Fail("a ring needs RADIUS,HEIGHT");
        // The radius comes first here, while the rings in Seats.cpp begin with the height.
        rings.push_back({float(ParseNumber(line, told[0])), float(ParseNumber(line, told[1]))});
        colors.push_back(told.size() == 3 ? line.colorOf(told[2]) : colors.empty() ? line.Paint() : colors.back());
    }
    const Solid piece = Tube(int(rings.size()), line.Sides(18), line.Material(), [&](int ring, float angle) {
        return Painted(line.at + Vector3(std::cos(angle) * rings[ring].x, rings[ring].y, std::sin(angle) * rings[ring].x), colors[ring]);
    });
    return Outward(piece, line.at + Vector3(0, (rings.front().y + rings.back().y) / 2, 0));
}

Solid Bent(const ShapeLine& line) { return Cord(line.Points(3), line.Size(), {}, line.Paint(), line.Material(), line.Rings(10), line.Sides(6)); }

Solid Pipe(const ShapeLine& line) {
    const std::vector<Vector3> path = line.Points(3);
    std::vector<float> radii;
    for (const std::string& radius : Strings::Split(line.Word(2, "its radius"), "/")) radii.push_back(float(ParseNumber(line, radius)));
    if (radii.size() == 1) radii.resize(path.size(), radii[0]);
    if (radii.size() != path.size()) line.Fail("a pipe needs one radius, or one for each point");
    return PipeAlong(path, radii, line.Paint(), line.flat, line.Material());
}

Solid Hoop(const ShapeLine& line) {
    // With 32 rings there are 16 steps: i = 0 is at the bottom, 8 at the top, and 16 at the bottom
    // again, which closes the hoop. Fewer than 3 steps would enclose no area.
    const int rings = line.Rings(32), count = std::max(rings / 2, 3);
    const Vector3 across = Maths::Cross(line.front, line.up);
    std::vector<Vector3> path;
    for (int i = 0; i <= count; ++i) {
        const float angle = (i / (count / 2.0f) - 0.5f) * Maths::Pi;  // its seam is at the bottom, where a handle hides it
        path.push_back(line.at + (across * std::cos(angle) + line.up * std::sin(angle)) * line.Size());
    }
    return Cord(path, line.Size(3), {}, line.Paint(), line.Material(), rings, line.Sides(6));
}

Solid Spike(const ShapeLine& line) {
    const std::vector<Vector3> ends = line.Points(3, 2);
    // Takes y instead of z for a spike that runs nearly along z, since the cross product of
    // parallel vectors has no length to normalize.
    const Vector3 direction = Maths::Normalize(ends[1] - ends[0]),
                  side = Maths::Normalize(Maths::Cross(direction, std::abs(direction.z) < 0.9f ? Vector3(0, 0, 1) : Vector3(0, 1, 0))),
                  other = Maths::Cross(direction, side);
    Solid spike;
    std::vector<int> ring;
    for (int i = 0; i < 8; ++i) {
        const float angle = i * Maths::Pi / 4;
        // The 0.5 makes the base an ellipse, half as thick along `other`.
        ring.push_back(spike.Add(Painted(ends[0] + (side * std::cos(angle) + other * (0.5f * std::sin(angle))) * line.Size(), line.Paint() * 0.9f)));
    }
    const int top = spike.Add(Painted(ends[1], line.Paint()));
    for (int i = 0; i < 8; ++i) spike.Triangle(ring[i], ring[(i + 1) % 8], top, line.Material());
    spike.Cap(ring, Solid::First, line.Material());
    // A third of the way from the base to the tip is inside the spike.
    return Outward(spike, (ends[0] * 2 + ends[1]) / 3);
}

// A petal around the upright axis through `at`: narrow at its foot, with a lip that bends outward.
struct PetalForm {
    float half, radius, height, lip;  // half: how many degrees it is wide on each side

    // From the axis. up: 0 at the foot .. 1; side: -1 .. 1 from edge to edge
    Vector3 At(float around, float up, float side, float thickness) const {
        // At both edges arch is 0.62. curl grows with the cube of up, so the lip bends mainly near
        // the top: halfway up it has an eighth of its strength.
        const float curl = lip * up * up * up, arch = 1 - 0.38f * side * side * side * side;  // arch: the upper edge is lower at both sides
        // At the foot the petal has 0.62 of its full angle and is 0.30 of the radius away from the
        // axis; at the top it is about 0.98 and 1.01 + lip. thickness takes the surface towards
        // the axis.
        const float degrees = around + side * half * (0.62f + 0.38f * std::sin(up * 1.9f)),
                    away = radius * (0.30f + 0.72f * std::sin(up * 1.7f) + curl) - thickness;
        return DirectionAt(degrees, 0) * away + Vector3(0, height * up * arch - lip * radius * 0.5f * up * up * up, 0);
    }
};
Solid PetalAt(Vector3 at, float around, const PetalForm& form, const Color& color) {
    constexpr int rows = 5;
    const Color pale(0.99f, 0.98f, 0.97f);
    Solid petal;
    // Two sheets that face opposite ways, so that the petal shows from both sides. The inner one
    // is 0.0015 nearer to the axis, which keeps them apart.
    for (const bool isInside : {false, true})
        petal.Append(Sheet(rows, 6, isInside, [&](int row, float across) {
            const float up = float(row) / rows;
            // At the foot the share is 0.25, which leaves 0.6 + 0.4 * 0.25 = 0.7 of the colour.
            const Color shaded = Maths::Lerp(color * 0.6f, color, 0.25f + up);  // dark at the foot
            return Painted(at + form.At(around, up, 2 * across - 1, isInside ? 0.0015f : 0.0f), Maths::Lerp(shaded, pale, row == rows ? 0.2f : 0.0f));
        }));
    return petal;
}

Solid Petal(const ShapeLine& line) {
    const std::vector<float> form = line.Numbers(2, 4);
    return PetalAt(line.at, line.turn.y, {form[0], form[1], form[2], form[3]}, line.Paint());
}

// Petals lie around the bud, the outer ones lower and more open.
Solid Rose(const ShapeLine& line) {
    constexpr struct {
        int count;
        PetalForm form;  // in units of the rose's size
    } wreaths[] = {
        {3, {78, 0.36f, 1.02f, 0.0f}},  // around the bud
        {4, {62, 0.66f, 0.98f, 0.12f}},
        {5, {50, 0.95f, 0.84f, 0.32f}},
        {5, {46, 1.20f, 0.62f, 0.50f}},
    };
    const float size = line.Size(), bud = size * 0.3f;
    Solid rose = Ball(line.at + Vector3(0, size * 0.7f, 0), {bud, bud, bud}, {}, line.Paint() * 0.6f, 0, 18);
    for (int wreath = 0; wreath < 4; ++wreath)
        for (int i = 0; i < wreaths[wreath].count; ++i) {
            const auto& [count, form] = wreaths[wreath];
            // The 33 degrees turn each wreath against the one before, so that petals cover gaps.
            // Only radius and height grow with the size: half is an angle, and At multiplies lip
            // by the radius anyway.
            rose.Append(PetalAt(line.at, i * 360.0f / count + wreath * 33, {form.half, form.radius * size, form.height * size * 1.5f, form.lip},
                                line.Paint() * (i % 2 ? 1.0f : 0.92f)));
        }
    return rose;
}

// A triangle of bread, or of what lies on it
Solid Wedge(const ShapeLine& line) {
    const float half = line.Size() / 2;
    Solid wedge;
    // Corners 0 to 2 are one end, 3 to 5 the other. Only the distance between them comes from the
    // line; the triangle is always 0.1 deep and 0.056 high.
    for (const float side : {-half, half})
        for (const auto& [height, ahead] : {std::pair{0.0f, -0.050f}, {0.0f, 0.050f}, {0.056f, 0.0f}})
            wedge.Add(Painted(line.at + Vector3(side, height, ahead), line.Paint()));
    wedge.Triangle(0, 1, 2);
    wedge.Triangle(3, 5, 4);
    // Joins the same edge of both ends; i = 2 wraps around to the corners 2, 5, 3, 0.
    for (int i = 0; i < 3; ++i) wedge.Quad(i, i + 3, (i + 1) % 3 + 3, (i + 1) % 3);
    return Outward(wedge, line.at + Vector3(0, 0.02f, 0));
}

}  // namespace

const Shape& ShapeNamed(const std::string& name) {
    // Built at the first call and kept until the program ends, so the returned reference stays
    // valid.
    static const ShapeTable shapes = [] {
        ShapeTable all = ComputedShapes();
        // The number is one more than the index of the last word that a function reads: Box stops
        // at word 2 and has 3, Bent reads word 3 and has 4. Petal and leaf, which use line.turn.y
        // themselves, also have `true`.
        all.insert({{"box", {3, Box}},
                    {"blob", {3, Blob}},
                    {"turned", {3, Turned}},
                    {"bent", {4, Bent}},
                    {"pipe", {4, Pipe}},
                    {"hoop", {4, Hoop}},
                    {"spike", {4, Spike}},
                    {"petal", {3, Petal, true}},
                    {"rose", {3, Rose}},
                    {"wedge", {3, Wedge}},
                    {"leaf", {3, [](const ShapeLine& line) { return LeafAt(line.at, line.turn.y, line.Size(), line.Paint()); }, true}},
                    {"paper", {3, [](const ShapeLine& line) { return Folded(line.Points(2, 4), line.Paint()); }}},
                    {"star", {3, [](const ShapeLine& line) { return Star(line.ToSpot(), line.Paint(), line.Size(), line.Material()); }}},
                    {"flower", {3, [](const ShapeLine& line) { return Flower(line.ToSpot(), line.Paint(), line.Size(), line.Material()); }}}});
        return all;
    }();
    return FindNamed(shapes, "shape", name);
}

}  // namespace tools::figures

/*
 * Builds simple meshes such as turned bodies, petals, ropes and boxes, and gathers them in the
 * shared `solid_`. A form typically fills a local Solid with coloured vertices, joins them by
 * index and passes the result to Append, while discs and hoops come ready from Ball and Cord.
 * Closed pieces made here are first faced away from a point or line inside them. Petals and folded
 * paper are open sheets, so there the order of corners decides which side shows. Roses, leaves,
 * sticks and rounds are put together from the other forms.
 */
#include "tools/figures/things/Forms.h"

#include "tools/figures/form/Ornaments.h"

namespace tools::figures {

// Needs at least one ring, because front() and back() are read after the loop. Rings follow each
// other along the axis, as each is bridged only to the one before it.
void Forms::Turned(const std::vector<Ring>& rings, int material, int around) {
    Solid piece;
    std::vector<int> last;
    for (size_t ring = 0; ring < rings.size(); ++ring) {
        std::vector<int> next;
        // Stops one step short of a full turn, so no vertex is doubled at the seam. With 18
        // around, the last one is at 340 degrees.
        for (int i = 0; i < around; ++i) {
            const float angle = 2 * Maths::Pi * i / around;
            Vertex vertex({std::cos(angle) * rings[ring].radius, rings[ring].high, std::sin(angle) * rings[ring].radius});
            vertex.color = rings[ring].color;
            next.push_back(piece.Add(vertex));
        }
        if (ring) piece.Bridge(last, next, true, material);
        else piece.Cap(next, true, material);
        last = next;
    }
    piece.Cap(last, false, material);
    Outward(piece, {0, (rings.front().high + rings.back().high) / 2, 0});
    Append(piece);
}

// `middle` must lie inside the piece: the direction from there to a corner tells which way is out.
void Forms::Outward(Solid& piece, Vector3 middle) {
    piece.Face([&](size_t corner) { return piece.vertices[corner].at - middle; });
}

void Forms::Stick(float from, float to, float width, const Color& color) { Turned({{from, width * 0.8f, color}, {to, width, color}}, Plain); }
void Forms::Disc(Vector3 at, Vector3 radii, const Color& color, int material) { Append(Ball(at, radii, {}, color, material, 18)); }
void Forms::Round(Vector3 at, float radius, const Color& color, int material) { Disc(at, {radius, radius, radius}, color, material); }

void Forms::Petal(Vector3 at, float around, float half, float radius, float high, float lip, const Color& color) {
    constexpr int columns = 6, rows = 5;
    Solid petal;
    for (const bool isInside : {false, true})
        for (int row = 0; row <= rows; ++row)
            for (int column = 0; column <= columns; ++column) {
                // `side` runs from -1 to 1 across the petal. Its fourth power keeps the top edge
                // nearly level in the middle and rounds it off at the sides: `round` is 1 at side
                // 0, 0.98 at 0.5 and 0.62 at 1.
                const float up = float(row) / rows, side = 2.0f * column / columns - 1, round = 1 - 0.38f * side * side * side * side;
                // The inner layer is 0.6 mm closer to the axis, so that the two layers don't
                // coincide.
                const float away = radius * (0.30f + 0.72f * std::sin(up * 1.7f) + lip * up * up * up) - (isInside ? 0.0006f : 0.0f);
                Vertex vertex(at + Way(around + side * half * (0.62f + 0.38f * std::sin(up * 1.9f)), 0) * away +
                              Vector3(0, high * up * round - lip * radius * 0.5f * up * up * up, 0));
                vertex.color = Maths::Lerp(Maths::Lerp(color * 0.6f, color, 0.25f + up), White, row == rows ? 0.2f : 0.0f);
                petal.Add(vertex);
            }
    for (int side = 0; side < 2; ++side)
        for (int row = 0; row < rows; ++row)
            for (int column = 0; column < columns; ++column) {
                // Each layer has 6 * 7 = 42 vertices, stored row by row, the outer layer first.
                // Side 1, row 2, column 3 gives 42 + 14 + 3 = 59, and the vertex above it is 66.
                const int first = side * (rows + 1) * (columns + 1) + row * (columns + 1) + column, next = first + columns + 1;
                // The inner layer runs the other way round, so that it faces the axis and the
                // petal shows from both sides.
                if (side) petal.Quad(first, first + 1, next + 1, next);
                else petal.Quad(first, next, next + 1, first + 1);
            }
    Append(petal);
}

// Petals lie around the bud, the outer ones lower and more open.
void Forms::Rose(Vector3 at, float size, const Color& color) {
    // `half` is in degrees to each side and exceeds half the spacing, so neighbours overlap: five
    // petals are 72 degrees apart, but up to 92 wide. The other sizes are shares of `size`.
    const struct {
        int count;
        float half, radius, high, lip;
    } rings[] = {{3, 78, 0.36f, 1.02f, 0.0f}, {4, 62, 0.66f, 0.98f, 0.12f}, {5, 50, 0.95f, 0.84f, 0.32f}, {5, 46, 1.20f, 0.62f, 0.50f}};
    for (int ring = 0; ring < 4; ++ring)
        for (int i = 0; i < rings[ring].count; ++i) {
            const auto& [count, half, radius, high, lip] = rings[ring];
            // Turning each ring by another 33 degrees puts petals of the last ring near the gaps
            // of the one before, which has the same count.
            Petal(at, i * 360.0f / count + ring * 33, half, radius * size, high * size * 1.5f, lip, color * (i % 2 ? 1.0f : 0.92f));
        }
    Round(at + Vector3(0, size * 0.7f, 0), size * 0.3f, color * 0.6f, Plain);
}

void Forms::Leaf(Vector3 at, float around, float length, const Color& color) {
    const Vector3 way = Way(around, 0), side = Way(around + 90, 0) * (length * 0.3f), up(0, 1, 0);
    const Vector3 middle = at + way * (length * 0.5f), end = at + way * length;
    Fold({at, middle + side + up * (length * 0.16f), end - up * (length * 0.15f), middle - side + up * (length * 0.16f)}, color);
    // The underside: swapped side corners make it face the other way, and it lies a hundredth of
    // the length lower, except at the foot.
    Fold({at, middle - side + up * (length * 0.15f), end - up * (length * 0.16f), middle + side + up * (length * 0.15f)}, color * 0.8f);
}

void Forms::Spike(Vector3 foot, Vector3 tip, float width, const Color& color, int material) {
    // `side` needs an axis that isn't parallel to the spike, or the cross product would vanish.
    // That is z, or y once the spike points mostly along z.
    const Vector3 way = Maths::Normalize(tip - foot),
                  side = Maths::Normalize(Maths::Cross(way, std::abs(way.z) < 0.9f ? Vector3(0, 0, 1) : Vector3(0, 1, 0))),
                  other = Maths::Cross(way, side);
    Solid spike;
    std::vector<int> ring;
    for (int i = 0; i < 8; ++i) {
        const float angle = i * Maths::Pi / 4;
        // Half as thick along `other`, so the foot is an oval.
        Vertex vertex(foot + (side * std::cos(angle) + other * (0.5f * std::sin(angle))) * width);
        vertex.color = color * 0.9f;
        ring.push_back(spike.Add(vertex));
    }
    Vertex end(tip);
    end.color = color;
    const int top = spike.Add(end);
    for (int i = 0; i < 8; ++i) spike.Triangle(ring[i], ring[(i + 1) % 8], top, material);
    spike.Cap(ring, true, material);
    Outward(spike, (foot * 2 + tip) / 3);
    Append(spike);
}

// Needs a width for each point of the path. No stretch may run straight along z, because `side`
// comes from a cross product with that axis.
void Forms::Rope(const std::vector<Vector3>& path, const std::vector<float>& widths, const Color& color, float flat, int material) {
    constexpr int around = 14;
    Solid rope;
    std::vector<int> last;
    for (size_t ring = 0; ring < path.size(); ++ring) {
        // The direction at a point comes from its two neighbours, which makes bends smooth. At
        // both ends, the point itself replaces the missing neighbour.
        const Vector3 way = Maths::Normalize((path[std::min(ring + 1, path.size() - 1)] - path[ring ? ring - 1 : 0]) * 100), deep(0, 0, 1),
                      side = Maths::Normalize(Maths::Cross(way, deep));
        std::vector<int> next;
        for (int i = 0; i < around; ++i) {
            const float angle = 2 * Maths::Pi * i / around;
            Vertex vertex(path[ring] + (side * std::cos(angle) + deep * (std::sin(angle) * flat)) * widths[ring]);
            vertex.color = color;
            next.push_back(rope.Add(vertex));
        }
        if (ring) rope.Bridge(last, next, true, material);
        else rope.Cap(next, true, material);
        last = next;
    }
    rope.Cap(last, false, material);
    // A bent rope may curve around its own middle, so each corner is compared with its own path
    // point. Rings were added in order, 14 vertices each: corner 30 belongs to point 2.
    rope.Face([&](size_t corner) { return rope.vertices[corner].at - path[std::min(corner / around, path.size() - 1)]; });
    Append(rope);
}

void Forms::Hoop(Vector3 middle, float radius, float width, const Color& color) {
    std::vector<Vector3> line;
    // 17 points for 16 steps: the last repeats the first, which closes the circle.
    for (int i = 0; i <= 16; ++i) line.push_back(middle + Vector3(0, std::sin(i * Maths::Pi / 8), std::cos(i * Maths::Pi / 8)) * radius);
    Append(Cord(line, width, {}, color, Glossy, 32));
}

void Forms::Box(Vector3 middle, Vector3 half, const Color& color, int material) {
    Solid box;
    for (int i = 0; i < 8; ++i) {
        // The bits of `i` choose the sides in x, y and z: corner 5 is at +x, -y, +z.
        Vertex vertex(middle + half * Vector3(i & 1 ? 1 : -1, i & 2 ? 1 : -1, i & 4 ? 1 : -1));
        vertex.color = color;
        box.Add(vertex);
    }
    // Each row goes around the edge of one face, and all six in the same sense as seen from
    // outside.
    for (const auto& [a, b, c, d] : {std::array{0, 1, 3, 2}, {4, 6, 7, 5}, {0, 4, 5, 1}, {2, 3, 7, 6}, {0, 2, 6, 4}, {1, 5, 7, 3}})
        box.Quad(a, b, c, d, material);
    Outward(box, middle);
    Append(box);
}

// Needs four corners and ignores further ones. The crease from corner 1 to 3 has the full colour,
// the outer two corners are slightly darker.
void Forms::Fold(const std::vector<Vector3>& corners, const Color& color) {
    Solid paper;
    for (int i = 0; i < 4; ++i) {
        Vertex vertex(corners[i]);
        vertex.color = i % 2 ? color : color * 0.9f;
        paper.Add(vertex);
    }
    paper.Triangle(0, 1, 3), paper.Triangle(1, 2, 3);
    Append(paper);
}

}  // namespace tools::figures

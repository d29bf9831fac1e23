/*
 * Builds ornaments as meshes: bows, flowers, stars, buttons, balls and cords. The flat ones
 * compute a rim and leave the rest to Plate, while Bow, Ball and Cord join rings of corners along
 * their length. Plate, Bow and Cord build first and then flip what turns out to face inward; Ball
 * relies on its order of corners instead.
 */
#include "tools/figures/Ornaments.h"

#include "tools/figures/Curve.h"

namespace Figures {

namespace {

// Alpha is set after the colour, so callers may scale a colour as a whole without changing the
// alpha that the vertex gets.
int Put(Solid& solid, const Spot& spot, float side, float top, float out, const Color& color) {
    Vertex vertex(spot.On(side, top, out), spot.weights);
    vertex.color = color;
    vertex.color.a = 0.8f;
    return solid.Add(vertex);
}

// A flat piece. `rim` is its outline, relative to its middle; `domed`: how far the middle stands out.
Solid Plate(const Spot& spot, const std::vector<Vector2>& rim, float thick, const Color& color, int material, float domed = 0) {
    // The back ring lies at the spot itself, the front ring at full thickness, and an inner ring
    // at 55% of the rim carries the dome. A star of size 1 has thickness 0.18 and dome 0.22, so
    // its inner ring stands out 0.356 and its middle 0.40.
    Solid solid;
    std::vector<int> back, front, inner;
    for (Vector2 p : rim) {
        back.push_back(Put(solid, spot, p.x, p.y, 0, color * 0.85f));
        front.push_back(Put(solid, spot, p.x, p.y, thick, color));
        inner.push_back(Put(solid, spot, p.x * 0.55f, p.y * 0.55f, thick + domed * 0.8f, color));
    }
    solid.Bridge(back, front, true, material);
    solid.Bridge(front, inner, true, material);
    solid.Cap(inner, false, material);
    // Cap has just added its middle as the last vertex, so nothing may be added between these two
    // lines.
    solid.vertices.back().at = spot.On(0, 0, thick + domed);
    // The front must face outward, whether the rim runs clockwise or not.
    const auto& c = solid.polygons.back().corners;
    if (Maths::Dot(Maths::Cross(solid.vertices[c[1]].at - solid.vertices[c[0]].at, solid.vertices[c[2]].at - solid.vertices[c[0]].at), spot.out) < 0) solid.Flip();
    return solid;
}

}  // namespace

Solid Bow(const Spot& spot, const Color& color, float size, int material, float hanging) {
    return Bow(spot, color, size, material, {hanging, -spot.Top(), {}});
}

Solid Bow(const Spot& spot, const Color& color, float size, int material, const Hanging& ends) {
    const float hanging = ends.length;
    // This needs `ends.way` to have length 1 and not to be parallel to `spot.out`, or no direction
    // would be left to normalise.
    const Vector3 away = Maths::Normalize(spot.out - ends.way * Maths::Dot(spot.out, ends.way));  // away from the cloth below the ends
    Solid bow;
    constexpr int steps = 6, around = 6;
    // Parts 0 and 1 are the loops, 2 and 3 the hanging ends; the odd one of a pair goes to the
    // positive side.
    for (int part = 0; part < 4; ++part) {
        const bool isLoop = part < 2;
        if (!isLoop && hanging <= 0) continue;
        const float s = part % 2 ? 1.0f : -1.0f;
        Solid piece;
        std::vector<int> last;
        for (int ring = 0; ring <= steps; ++ring) {
            // Swells from 0 at the knot to 1 at about t = 0.59 and falls to 0.73 at the tip, so a
            // loop is fullest a little beyond its middle.
            const float t = float(ring) / steps, bell = std::sin(std::min(t * 1.15f, 1.0f) * Maths::Pi * 0.74f);
            const Vector2 middle = isLoop ? Vector2(s * size * t * 1.02f, size * 0.20f * std::sin(t * 2.2f)) : Vector2(s * size * (0.10f + 0.42f * t), 0);
            const float out = isLoop ? size * 0.16f * std::sin(t * Maths::Pi) : size * 0.07f * std::sin(t * 3.5f);
            const float high = isLoop ? size * (0.13f + 0.36f * bell) * (ring == steps ? 0.55f : 1) : size * 0.05f;
            const float wide = isLoop ? 0 : size * (0.10f + 0.15f * t);
            const float thick = isLoop ? size * (0.09f + 0.17f * bell) * (ring == steps ? 0.3f : 1) : size * 0.05f;
            std::vector<int> next;
            for (int i = 0; i < around; ++i) {
                const float angle = 2 * Maths::Pi * i / around, c = std::cos(angle), d = std::sin(angle);
                const float fold = 1 - 0.14f * (isLoop ? 1 - t : 0) - (i % 2 ? 0.05f : 0);
                next.push_back(Put(piece, spot, middle.x + (isLoop ? 0 : c * wide), middle.y + (isLoop ? c * high : 0), isLoop ? out + d * thick + size * 0.08f : 0, color * fold));
                if (isLoop) continue;
                Vertex& vertex = piece.vertices.back();
                // The length counts in sizes: with size 0.1 and hanging 2, the last ring lies 0.23
                // along the way.
                vertex.at += ends.way * (size * hanging * 1.15f * t) + away * (out + d * thick + size * 0.08f);
            }
            if (!isLoop) {
                // The whole ring moves by the greatest depth that one of its corners reports, so
                // it keeps its shape. Weights are asked for afterwards, because they depend on the
                // final place.
                float sunk = 0;
                for (int corner : next) sunk = std::max(sunk, ends.sunk ? ends.sunk(piece.vertices[corner].at) : 0);
                for (int corner : next) {
                    Vertex& vertex = piece.vertices[corner];
                    vertex.at += away * sunk;
                    if (ends.weights) vertex.weights = ends.weights(vertex.at, t);
                }
            }
            if (ring) piece.Bridge(last, next, true, material);
            last = next;
        }
        piece.Cap(last, false, material);
        // The normals must point away from the middle of the piece.
        const std::vector<Vector3> normals = piece.Normals();
        float sum = 0;
        const Vector3 centre = isLoop ? spot.On(s * size * 0.5f, size * 0.15f, size * 0.12f) : spot.On(s * size * 0.3f, 0, 0) + ends.way * (size * hanging * 0.6f) + away * (size * 0.08f);
        // The two loops mirror each other but join their corners in the same order, so they wind
        // in opposite ways. The sum over the vertices decides, not a single normal at a fold or
        // tip.
        for (size_t i = 0; i < normals.size(); ++i) sum += Maths::Dot(normals[i], piece.vertices[i].at - centre);
        if (sum < 0) piece.Flip();
        bow.Append(piece);
    }
    bow.Append(Ball(spot.On(0, 0, size * 0.14f), Vector3(0.17f, 0.20f, 0.15f) * size, spot.weights, color * 0.92f, material, 8));
    return bow;
}

Solid Flower(const Spot& spot, const Color& color, float size, int material) {
    std::vector<Vector2> rim;
    constexpr int petals = 5, fine = 25;
    for (int i = 0; i < fine; ++i) {
        // Half of five times the angle gives five humps in a full turn, with five points to each.
        // Point 0 lies in a notch at 0.42 of the size, point 1 at 0.84 and point 2 at 0.98.
        const float angle = 2 * Maths::Pi * i / fine, wave = std::abs(std::sin(angle * petals / 2));
        const float r = size * (0.42f + 0.58f * std::pow(wave, 0.6f));
        rim.push_back({std::cos(angle) * r, std::sin(angle) * r});
    }
    // A negative dome sinks the middle, to 0.09 of the size where the rim has 0.14.
    Solid flower = Plate(spot, rim, size * 0.14f, color, material, -size * 0.05f);
    for (Vertex& vertex : flower.vertices) {
        // Shades the flower darker toward its middle. `size` must not be 0.
        const float far = Maths::Distance(vertex.at, spot.at) / size;
        const float alpha = vertex.color.a;
        vertex.color = vertex.color * (0.78f + 0.22f * std::min(far, 1.0f));
        vertex.color.a = alpha;
    }
    flower.Append(Ball(spot.On(0, 0, size * 0.16f), Vector3(0.24f, 0.24f, 0.16f) * size, spot.weights, {1, 0.86f, 0.45f}, material, 8));
    return flower;
}

Solid Star(const Spot& spot, const Color& color, float size, int material) {
    std::vector<Vector2> rim;
    for (int i = 0; i < 10; ++i) {
        const float angle = Maths::Pi / 2 + 2 * Maths::Pi * i / 10, r = size * (i % 2 ? 0.48f : 1);
        rim.push_back({std::cos(angle) * r, std::sin(angle) * r});
    }
    return Plate(spot, rim, size * 0.18f, color, material, size * 0.22f);
}

Solid Button(const Spot& spot, const Color& color, float size, int material) {
    std::vector<Vector2> rim;
    for (int i = 0; i < 8; ++i) rim.push_back({std::cos(Maths::Pi * i / 4) * size, std::sin(Maths::Pi * i / 4) * size});
    return Plate(spot, rim, size * 0.3f, color, material, size * 0.25f);
}

Solid Ball(Vector3 at, Vector3 radii, const Weights& weights, const Color& color, int material, int around) {
    Solid ball;
    // With 8 around there are 4 rows: 3 rings and two poles, 26 vertices. `around` must be at
    // least 4, as fewer give no ring for the poles to join.
    const int rows = around / 2;
    std::vector<int> last;
    const auto put = [&](float up, float turn) {
        Vertex vertex(at + Vector3(std::cos(turn) * std::cos(up), std::sin(up), std::sin(turn) * std::cos(up)) * radii, weights);
        vertex.color = color;
        vertex.color.a = 0.8f;
        return ball.Add(vertex);
    };
    const int bottom = put(-Maths::Pi / 2, 0);
    for (int row = 1; row < rows; ++row) {
        std::vector<int> next;
        // The turn runs backwards, and the triangles at the poles name their corners to match.
        // Change both or neither, as nothing flips the ball later.
        for (int i = 0; i < around; ++i) next.push_back(put(Maths::Pi * row / rows - Maths::Pi / 2, -2 * Maths::Pi * i / around));
        for (int i = 0; i < around && row == 1; ++i) ball.Triangle(bottom, next[(i + 1) % around], next[i], material);
        if (row > 1) ball.Bridge(last, next, true, material);
        last = next;
    }
    const int top = put(Maths::Pi / 2, 0);
    for (int i = 0; i < around; ++i) ball.Triangle(last[i], last[(i + 1) % around], top, material);
    return ball;
}

Solid Cord(const std::vector<Vector3>& path, float width, const Weights& weights, const Color& color, int material, int rings, int around) {
    Solid cord;
    std::vector<int> last;
    Vector3 side;
    for (int ring = 0; ring <= rings; ++ring) {
        const float t = float(ring) / rings;
        // The direction is taken between points 0.02 before and after, clamped to the path's ends.
        // The factor only lengthens a tiny difference; normalising takes it out again.
        const Vector3 at = Along(path, t), way = Maths::Normalize((Along(path, std::min(t + 0.02f, 1.0f)) - Along(path, std::max(t - 0.02f, 0.0f))) * 1000);
        if (ring == 0) side = std::abs(way.y) < 0.9f ? Vector3(0, 1, 0) : Vector3(0, 0, 1);
        // Each ring takes over the side of the one before, made square to the new direction, so
        // corners line up and the cord doesn't twist. The first side avoids an axis nearly
        // parallel to the cord, which would leave nothing to square.
        side = Maths::Normalize(side - way * Maths::Dot(side, way));
        const Vector3 other = Maths::Cross(way, side);
        std::vector<int> next;
        for (int i = 0; i < around; ++i) {
            const float angle = 2 * Maths::Pi * i / around;
            Vertex vertex(at + (side * std::cos(angle) + other * std::sin(angle)) * width, weights);
            vertex.color = color;
            vertex.color.a = 0.7f;
            next.push_back(cord.Add(vertex));
        }
        if (ring) cord.Bridge(last, next, true, material);
        else cord.Cap(next, true, material);
        last = next;
    }
    cord.Cap(last, false, material);
    const std::vector<Vector3> normals = cord.Normals();
    float sum = 0;
    for (int ring = 0; ring <= rings; ++ring) sum += Maths::Dot(normals[size_t(ring) * around], cord.vertices[size_t(ring) * around].at - Along(path, float(ring) / rings));
    if (sum < 0) cord.Flip();
    return cord;
}

}  // namespace Figures

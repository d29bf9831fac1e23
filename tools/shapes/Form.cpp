/*
 * Builds shapes from triangles and flat rectangles, places them in other shapes and cuts their
 * faces finer. Planes stay apart from faces so that openings can be cut into them, until Flatten
 * turns what is left into triangles. The winding of a face has to agree with its normals, so code
 * that mirrors a form also turns its faces round. Both ways of dividing share DivideAll and differ
 * in how long an edge may be.
 */
#include "tools/shapes/Form.h"

#include <optional>
#include <stdexcept>
#include <utility>

namespace tools::shapes {

void CheckIsNear(Vector3 at) {
    constexpr float Farthest = 200;  // metres
    // Written as a negation so that NaN fails, too: a comparison with it is false.
    if (!(Maths::Length(at) < Farthest)) throw std::runtime_error("this is too large, or too far away to be seen");
}

bool Plane::Cut(Area hole) {
    std::vector<Area> rest;
    bool isCut = false;
    for (const Area& part : parts) {
        const float left = std::max(part.left, hole.left), right = std::min(part.right, hole.right);
        const float bottom = std::max(part.bottom, hole.bottom), top = std::min(part.top, hole.top);
        if (left >= right || bottom >= top) {
            rest.push_back(part);
            continue;
        }
        isCut = true;
        // The first two pieces take the full height and the others only the hole's width, so none
        // overlap. A hole of 1..2 by 0..2 in a part of 4 by 3 leaves 0..1 and 2..4 at full height,
        // and 1..2 by 2..3 above it; the piece below has no height and is dropped.
        const Area pieces[] = {{part.left, part.bottom, left, part.top},
                               {right, part.bottom, part.right, part.top},
                               {left, part.bottom, right, bottom},
                               {left, top, right, part.top}};
        for (const Area& piece : pieces)
            if (piece.right - piece.left > 1e-4f && piece.top - piece.bottom > 1e-4f) rest.push_back(piece);
    }
    parts = std::move(rest);
    return isCut;
}

void Form::Triangle(int paint, Corner a, Corner b, Corner c) {
    const Vector3 front = Maths::Cross(b.at - a.at, c.at - a.at);
    // This length is twice the area; a triangle with almost none has no usable front.
    if (Maths::Length(front) < 1e-9f) return;
    if (Maths::Dot(front, a.normal + b.normal + c.normal) < 0) std::swap(b, c);
    faces.push_back({{a, b, c}, paint});
}

void Form::Quad(int paint, const Corner& a, const Corner& b, const Corner& c, const Corner& d) {
    Triangle(paint, a, b, c);
    Triangle(paint, a, c, d);
}

void Form::Flat(int paint, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 front) {
    Vector3 normal = NormalBetween(b - a, c - a);
    if (Maths::Dot(normal, front) < 0) normal = -normal;
    const float width = Maths::Distance(a, b), height = Maths::Distance(b, c);
    Quad(paint, {a, normal, {0, 0}}, {b, normal, {width, 0}}, {c, normal, {width, height}}, {d, normal, {0, height}});
}

void Form::Polygon(int paint, const std::vector<Vector3>& corners) {
    for (size_t i = 2; i < corners.size(); ++i) {
        // A fan from the first corner, which suits convex outlines. The winding is taken as given,
        // unlike in Triangle.
        const Vector3 a = corners[0], b = corners[i - 1], c = corners[i], normal = Maths::Normalize(Maths::Cross(b - a, c - a));
        if (normal != Vector3()) faces.push_back({{{{a, normal}, {b, normal}, {c, normal}}}, paint});
    }
}

namespace {

Plane Placed(Plane plane, const Matrix& place, bool isMirrored) {
    const Vector3 across = Maths::Direction(place, plane.across), up = Maths::Direction(place, plane.up);
    // Both vectors had length 1, so their new lengths are the scale: at factor 2, a part from 1 to
    // 3 becomes 2 to 6.
    const float width = Maths::Length(across), height = Maths::Length(up);  // factors
    plane.corner = Maths::Point(place, plane.corner);
    plane.across = across / width;
    plane.up = up / height;
    plane.width *= width;
    plane.height *= height;
    for (Area& part : plane.parts) part = {part.left * width, part.bottom * height, part.right * width, part.top * height};
    if (!isMirrored) return plane;
    // Mirroring has exchanged its front and its back: exchange them again.
    plane.corner += plane.across * plane.width;
    plane.across = -plane.across;
    // Measured from the other end now: at a width of 4, a part from 0 to 1 moves to 3 to 4.
    for (Area& part : plane.parts) part = {plane.width - part.right, part.bottom, plane.width - part.left, part.top};
    return plane;
}

}  // namespace

void Form::Append(const Form& other, const Matrix& place) {
    const Vector3 x = Maths::Direction(place, {1, 0, 0}), y = Maths::Direction(place, {0, 1, 0}), z = Maths::Direction(place, {0, 0, 1});
    const bool isMirrored = Maths::Dot(Maths::Cross(x, y), z) < 0;
    for (Face face : other.faces) {
        for (Corner& corner : face.corners) {
            corner.at = Maths::Point(place, corner.at);
            CheckIsNear(corner.at);
            corner.normal = Maths::Normalize(Maths::Direction(place, corner.normal));
        }
        // Mirroring reverses the winding but carries the normals along, so two corners change
        // places to make them agree again.
        if (isMirrored) std::swap(face.corners[1], face.corners[2]);
        faces.push_back(face);
    }
    for (const Plane& plane : other.planes) CheckIsNear(planes.emplace_back(Placed(plane, place, isMirrored)).corner);
    for (const Halo& halo : other.halos) halos.push_back({Maths::Point(place, halo.at), halo.size * Maths::Length(y), halo.paint});
}

void Form::Flatten() {
    for (const Plane& plane : planes)
        for (const auto& [left, bottom, right, top] : plane.parts)
            Flat(plane.paint, plane.At(left, bottom), plane.At(right, bottom), plane.At(right, top), plane.At(left, top), plane.Normal());
    planes.clear();
}

namespace {

// Cuts a face in two at the middle of an edge. Returns the second half.
Face Halve(Face& face, size_t edge) {
    const size_t next = (edge + 1) % 3;
    const Corner &a = face.corners[edge], &b = face.corners[next];
    // Made before the corners are replaced, since b refers to the one that `face` is about to
    // lose.
    const Corner middle{(a.at + b.at) * 0.5f, Maths::Normalize(a.normal + b.normal), (a.uv + b.uv) * 0.5f, (a.shine + b.shine) / 2};
    Face other = face;
    face.corners[next] = middle;
    other.corners[edge] = middle;
    return other;
}

// The longest edge, if it is longer than `limit`. Of edges that differ by less than `margin`, the first one counts.
std::optional<size_t> EdgeToCut(const Face& face, float limit, float margin) {
    std::optional<size_t> longest;
    for (size_t edge = 0; edge < 3; ++edge) {
        const float length = face.EdgeLength(edge);
        // The limit rises to the longest edge so far, and a later edge must beat it by more than
        // the margin. Rounding thus doesn't decide between equal edges: of 1 and 1.00005, with a
        // margin of 0.0001, the first wins.
        if (length <= limit + margin) continue;
        limit = length;
        longest = edge;
    }
    return longest;
}

// limitOf(whole, piece): how long the edges of a piece may be; `whole` is the face from which it was cut
void DivideAll(std::vector<Face>& faces, float margin, const auto& limitOf) {
    // A stack in reverse: faces come out in their old order, and the halves of one are finished
    // before the next begins. A waiting half counts as `whole` when its turn comes.
    std::vector<Face> waiting(faces.rbegin(), faces.rend());
    faces.clear();
    while (!waiting.empty()) {
        const Face whole = waiting.back();
        Face piece = whole;
        waiting.pop_back();
        while (const auto edge = EdgeToCut(piece, limitOf(whole, piece), margin)) waiting.push_back(Halve(piece, *edge));
        faces.push_back(piece);
    }
}

}  // namespace

void Divide(std::vector<Face>& faces, float longest) {
    DivideAll(faces, 1e-4f, [longest](const Face& whole, const Face&) {
        const auto& [a, b, c] = whole.corners;
        // Twice the area divided by the longest edge is the height above that edge. If `longest`
        // is 0.5, a face 0.02 wide may have edges of 1.6, one 0.05 wide edges of 1, and one 0.2
        // wide edges of 0.5.
        const float width = Maths::Length(Maths::Cross(b.at - a.at, c.at - a.at)) / whole.LongestEdge();
        return longest * (width < 0.03f ? 3.2f : width < 0.08f ? 2.0f : 1.0f);  // on narrow faces, coarse light is hardly visible
    });
}

void DivideFar(std::vector<Face>& faces, float longest) {
    // The factor follows the first corner's distance from the origin and is worked out anew after
    // each cut: it is 1 up to about 10.5 metres, and 2.2 at 16.
    DivideAll(faces, 0,
              [longest](const Face&, const Face& piece) { return longest * std::max(1.0f, (Maths::Length(piece.corners[0].at) - 6) * 0.22f); });
}

}  // namespace tools::shapes

#include "tools/shapes/Form.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace tools::shapes {

void CheckIsNear(Vector3 at) {
    constexpr float Farthest = 200;  // metres
    if (!(Maths::Length(at) < Farthest)) throw std::runtime_error("this is too large, or too far away to be seen");
}

bool Plane::Cut(Part hole) {
    std::vector<Part> left;
    bool isCut = false;
    for (const Part& part : parts) {
        const Part in{std::max(part.left, hole.left), std::max(part.bottom, hole.bottom), std::min(part.right, hole.right), std::min(part.top, hole.top)};
        if (in.left >= in.right || in.bottom >= in.top) {
            left.push_back(part);
            continue;
        }
        isCut = true;
        const Part around[] = {{part.left, part.bottom, in.left, part.top}, {in.right, part.bottom, part.right, part.top}, {in.left, part.bottom, in.right, in.bottom}, {in.left, in.top, in.right, part.top}};
        for (const Part& one : around)
            if (one.right - one.left > 1e-4f && one.top - one.bottom > 1e-4f) left.push_back(one);
    }
    parts = std::move(left);
    return isCut;
}

void Form::Triangle(int paint, Corner a, Corner b, Corner c) {
    const Vector3 across = Maths::Cross(b.at - a.at, c.at - a.at);
    if (Maths::Length(across) < 1e-9f) return;
    if (Maths::Dot(across, a.normal + b.normal + c.normal) < 0) std::swap(b, c);
    faces.push_back({{a, b, c}, paint});
}

void Form::Polygon(int paint, const std::vector<Vector3>& corners) {
    for (size_t i = 2; i < corners.size(); ++i) {
        const Vector3 a = corners[0], b = corners[i - 1], c = corners[i], normal = Maths::Normalize(Maths::Cross(b - a, c - a));
        if (normal != Vector3()) faces.push_back({{{{a, normal}, {b, normal}, {c, normal}}}, paint});
    }
}

void Form::Flat(int paint, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 outside) {
    Vector3 normal = Maths::Normalize(Maths::Cross(b - a, c - a) * 1000);
    if (Maths::Dot(normal, outside) < 0) normal = normal * -1;
    const float width = Maths::Distance(a, b), height = Maths::Distance(b, c);
    Quad(paint, {a, normal, {0, 0}}, {b, normal, {width, 0}}, {c, normal, {width, height}}, {d, normal, {0, height}});
}

void Form::Append(const Form& other, const Matrix& place) {
    const Vector3 x = Maths::Direction(place, {1, 0, 0}), y = Maths::Direction(place, {0, 1, 0}), z = Maths::Direction(place, {0, 0, 1});
    const bool isMirrored = Maths::Dot(Maths::Cross(x, y), z) < 0;
    for (Face face : other.faces) {
        for (Corner& corner : face.corners) {
            corner.at = Maths::Point(place, corner.at);
            CheckIsNear(corner.at);
            corner.normal = Maths::Normalize(Maths::Direction(place, corner.normal));
        }
        if (isMirrored) std::swap(face.corners[1], face.corners[2]);
        faces.push_back(face);
    }
    for (Plane plane : other.planes) {
        const Vector3 across = Maths::Direction(place, plane.across), up = Maths::Direction(place, plane.up);
        plane.corner = Maths::Point(place, plane.corner);
        CheckIsNear(plane.corner);
        const float wide = Maths::Length(across), high = Maths::Length(up);
        plane.across = across / wide;
        plane.up = up / high;
        plane.width *= wide, plane.height *= high;
        for (Plane::Part& part : plane.parts) part.left *= wide, part.right *= wide, part.bottom *= high, part.top *= high;
        if (isMirrored) {  // mirroring has swapped the plane's front and back: swap them again
            plane.corner += plane.across * plane.width;
            plane.across = plane.across * -1;
            for (Plane::Part& part : plane.parts) part.left = plane.width - std::exchange(part.right, plane.width - part.left);
        }
        planes.push_back(plane);
    }
    const float size = Maths::Length(y);
    for (const Halo& halo : other.halos) halos.push_back({Maths::Point(place, halo.at), halo.size * size, halo.paint});
}

void Form::Flatten() {
    for (const Plane& plane : planes)
        for (const Plane::Part& part : plane.parts)
            Flat(plane.paint, plane.At(part.left, part.bottom), plane.At(part.right, part.bottom), plane.At(part.right, part.top), plane.At(part.left, part.top), plane.Normal());
    planes.clear();
}

namespace {

// Cuts a face in two at the middle of an edge. Returns the second half.
Face Halve(Face& face, int edge) {
    const size_t from = size_t(edge), to = size_t((edge + 1) % 3);
    const Corner &a = face.corners[from], &b = face.corners[to];
    const Corner middle{(a.at + b.at) * 0.5f, Maths::Normalize(a.normal + b.normal), (a.place + b.place) * 0.5f, (a.shines + b.shines) / 2};
    Face other = face;
    face.corners[to] = middle;
    other.corners[from] = middle;
    return other;
}

// The longest edge, if it is longer than `longest` by more than `margin`; else -1. Of edges that differ by less than the margin, the first one counts.
int LongEdge(const Face& face, float longest, float margin) {
    int edge = -1;
    for (int k = 0; k < 3; ++k)
        if (const float own = Maths::Distance(face.corners[size_t(k)].at, face.corners[size_t((k + 1) % 3)].at); own > longest + margin) edge = k, longest = own;
    return edge;
}

// limitOf(whole, piece): how long the edges of a piece may be; `whole` is the face from which it was cut
template <class F>
void DivideAll(std::vector<Face>& faces, float margin, const F& limitOf) {
    std::vector<Face> left(faces.rbegin(), faces.rend());
    faces.clear();
    while (!left.empty()) {
        const Face whole = left.back();
        Face piece = whole;
        left.pop_back();
        for (int edge = 0; (edge = LongEdge(piece, limitOf(whole, piece), margin)) >= 0;) left.push_back(Halve(piece, edge));
        faces.push_back(piece);
    }
}

}  // namespace

void Divide(std::vector<Face>& faces, float longest) {
    DivideAll(faces, 1e-4f, [&](const Face& whole, const Face&) {
        const auto& c = whole.corners;
        const float side = std::max({Maths::Distance(c[0].at, c[1].at), Maths::Distance(c[1].at, c[2].at), Maths::Distance(c[2].at, c[0].at)});
        const float width = Maths::Length(Maths::Cross(c[1].at - c[0].at, c[2].at - c[0].at)) / side;
        return longest * (width < 0.03f ? 3.2f : width < 0.08f ? 2.0f : 1.0f);  // on narrow faces, coarse light is hardly visible
    });
}

void DivideOnStage(std::vector<Face>& faces, float longest) {
    DivideAll(faces, 0, [&](const Face&, const Face& piece) { return longest * std::max(1.0f, (Maths::Length(piece.corners[0].at) - 6) * 0.22f); });
}

}  // namespace tools::shapes

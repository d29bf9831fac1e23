// What shapes consist of: triangles, flat rectangles, and the glow around small lamps.
#pragma once
#include <array>
#include <cmath>
#include <vector>

#include "tools/shared/UnitVector.h"

namespace tools::shapes {

// A place on a circle around the y axis; 0 degrees are at -z.
inline Vector3 Around(float degrees, float radius = 1, float height = 0) {
    return {radius * std::sin(degrees * Maths::ToRadians), height, -radius * std::cos(degrees * Maths::ToRadians)};
}

void CheckIsNear(Vector3 at);  // raises an error for what is too far away to be seen, or isn't anywhere because of impossible measures

struct Corner {
    Vector3 at, normal;
    Vector2 place;     // on the paint's pattern, in metres; on its picture from 0 to 1
    float shines = 1;  // factor for the paint's glow, on stages
};

struct Face {
    std::array<Corner, 3> corners;
    int paint = 0;  // its number: see ShapeReader
};

// A flat rectangle. In rooms, a texture stores its light. `parts` is what is left of it after openings were cut out.
struct Plane {
    struct Part {
        float left, bottom, right, top;  // metres from the plane's corner
    };
    Vector3 corner, across, up;  // across and up: unit length
    float width = 1, height = 1;
    int paint = 0;
    std::vector<Part> parts;

    Vector3 Normal() const { return Maths::Cross(up, across); }
    Vector3 At(float x, float y) const { return corner + across * x + up * y; }
    bool Cut(Part hole);  // false if the hole lies beside it
};

// The glow around a small lamp. Only stages show it.
struct Halo {
    Vector3 at;
    float size;
    int paint;
};

struct Form {
    std::vector<Face> faces;
    std::vector<Plane> planes;
    std::vector<Halo> halos;

    // The corners can go round in either direction: the front is where the normals point.
    void Triangle(int paint, Corner a, Corner b, Corner c);
    void Quad(int paint, const Corner& a, const Corner& b, const Corner& c, const Corner& d) { Triangle(paint, a, b, c), Triangle(paint, a, c, d); }
    void Flat(int paint, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 outside);
    void Polygon(int paint, const std::vector<Vector3>& corners);  // flat; seen from the front, the corners are in clockwise order
    void Append(const Form& other, const Matrix& place);
    void Flatten();  // replaces the planes by triangles
};

// Divides the faces until no edge is longer than `longest`, or up to 3.2 times that on narrow faces. The pieces of a face stay
// together in the list, since the GPU draws them faster then.
void Divide(std::vector<Face>& faces, float longest);
// The same, but without regard to how narrow they are. Far from the middle of a stage, longer edges are allowed.
void DivideOnStage(std::vector<Face>& faces, float longest);

}  // namespace tools::shapes

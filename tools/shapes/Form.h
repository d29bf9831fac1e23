// What shapes consist of: triangles, flat rectangles, and the glow around small lamps.
#pragma once
#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

#include "tools/shared/UnitVector.h"

namespace tools::shapes {

// A place on a circle around the y axis; 0 degrees are at -z.
inline Vector3 Around(float degrees, float radius = 1, float height = 0) {
    return {radius * std::sin(degrees * Maths::ToRadians), height, -radius * std::cos(degrees * Maths::ToRadians)};
}

// The normal of a face between two edges. It may be far smaller than Maths::Normalize accepts.
inline Vector3 NormalBetween(Vector3 a, Vector3 b) { return Maths::Normalize(Maths::Cross(a, b) * 1000); }

// A direction at a right angle to another one, and to the y axis. If the other one is steep, `ifSteep` takes the place of that axis.
inline Vector3 Across(Vector3 direction, Vector3 ifSteep = {1, 0, 0}) {
    return Maths::Normalize(Maths::Cross(direction, std::abs(direction.y) < 0.9f ? Vector3(0, 1, 0) : ifSteep));
}

void CheckIsNear(Vector3 at);  // raises an error for what is too far away to be seen, or isn't anywhere because of impossible measures

struct Corner {
    Vector3 at, normal;
    Vector2 uv;       // on the paint's pattern, in metres; on its picture from 0 to 1
    float shine = 1;  // factor for the paint's glow, on stages
};

struct Face {
    std::array<Corner, 3> corners;
    int paint = 0;  // its number: see ShapeReader

    float EdgeLength(size_t edge) const { return Maths::Distance(corners[edge].at, corners[(edge + 1) % 3].at); }
    float LongestEdge() const { return std::max({EdgeLength(0), EdgeLength(1), EdgeLength(2)}); }
};

struct Area {  // of a plane, in metres, or of a picture, from 0 to 1
    float left, bottom, right, top;
};

// A flat rectangle. In rooms, a texture stores its light.
struct Plane {
    Vector3 corner, across, up;  // across and up: unit length
    float width = 1, height = 1;
    int paint = 0;
    std::vector<Area> parts;  // what is left of it after openings were cut out

    Vector3 Normal() const { return Maths::Cross(up, across); }
    Vector3 At(float x, float y) const { return corner + across * x + up * y; }
    bool Cut(Area hole);  // false if the hole lies beside it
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
    bool isCoarse = false;  // for blurred pictures: its shapes are made of few triangles

    // Into how many parts a curve is divided.
    int Steps(int usual, int least) const { return isCoarse ? std::max(least, int(float(usual) * 0.6f + 0.5f)) : usual; }
    int Sides(int usual) const { return isCoarse ? std::max(6, int(float(usual) * 0.85f + 0.5f)) : usual; }  // of what is round
    // The corners can go round in either direction: the front is where the normals point.
    void Triangle(int paint, Corner a, Corner b, Corner c);
    void Quad(int paint, const Corner& a, const Corner& b, const Corner& c, const Corner& d);
    // A flat quad; front: roughly where it is seen from.
    void Flat(int paint, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 front);
    void Polygon(int paint, const std::vector<Vector3>& corners);  // flat; seen from the front, the corners are in clockwise order
    void Append(const Form& other, const Matrix& place);           // raises an error if a part of it gets too far away
    void Flatten();                                                // replaces the planes by triangles
};

// Divides the faces until no edge is longer than `longest`, or up to 3.2 times that on narrow faces. The pieces of a face stay
// together in the list, since the GPU draws them faster then.
void Divide(std::vector<Face>& faces, float longest);
// The same, but without regard to how narrow they are. Far from the middle of a stage or place, longer edges are allowed.
void DivideFar(std::vector<Face>& faces, float longest);

}  // namespace tools::shapes

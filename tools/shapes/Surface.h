// The surfaces that rooms are built from: triangles with their paint, and flat rectangles whose light is stored in a texture.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/core/Maths.h"

namespace tools::rooms {

// Lights that are stored separately, so that each time of day can mix them.
enum Source { Sky, Sun, Ceiling, Lamps, Sources };

struct Paint {
    Color color{1, 1, 1};
    std::string pattern;   // a pattern of Patterns.cpp; with a capital letter: a picture of content/Rooms; "view": what is outside; "": plain
    float tiles = 1;       // metres after which the pattern repeats
    float gloss = 0;
    Source follows = Sources;  // its glow varies with that light; Sources: it is constant
    float glow = 0;
    bool isLeaf = false;   // thin: lit and visible from both sides

    bool Shines() const { return glow > 0; }
    bool IsView() const { return pattern == "view"; }
    bool IsPicture() const { return IsView() || std::isupper(uint8_t(pattern[0])); }
};

struct Corner {
    Vector3 at, normal;
    Vector2 place;  // on the pattern, in metres; on pictures from 0 to 1
};

struct Face {
    std::array<Corner, 3> corners;
    const Paint* paint = nullptr;
};

inline Vector3 NormalOf(const Face& face) {
    const auto& c = face.corners;
    return Maths::Normalize(Maths::Cross(c[1].at - c[0].at, c[2].at - c[0].at) * 1000);
}

// A flat rectangle. `parts` is what is left of it after openings were cut out.
struct Plane {
    struct Part {
        float left, bottom, right, top;  // metres from the plane's corner
    };
    Vector3 corner, across, up;  // across and up: unit length
    float width = 1, height = 1;
    const Paint* paint = nullptr;
    std::vector<Part> parts;

    Vector3 Normal() const { return Maths::Cross(up, across); }
    Vector3 At(float x, float y) const { return corner + across * x + up * y; }
    void Cut(Part hole);
};

struct Form {
    std::vector<Face> faces;
    std::vector<Plane> planes;

    // The corners can go round in either direction: the front is where the normals point.
    void Triangle(const Paint& paint, Corner a, Corner b, Corner c);
    void Quad(const Paint& paint, const Corner& a, const Corner& b, const Corner& c, const Corner& d) { Triangle(paint, a, b, c), Triangle(paint, a, c, d); }
    void Flat(const Paint& paint, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 outside);
    void Append(const Form& other, const Matrix& place);
};

// Divides the faces until no edge is longer than `longest`, or up to 3.2 times that on narrow faces. The pieces of a face stay
// together in the list, since the GPU draws them faster then.
void Divide(std::vector<Face>& faces, float longest);

}  // namespace tools::rooms

// The surfaces that rooms are built from: triangles with their paint, and large flat pieces whose light is stored in a texture.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/core/Maths.h"

namespace rooms {

// Lights that are stored separately, so that each time of day can mix them.
enum Source { Sky, Sun, Ceiling, Lamps, Sources };

struct Paint {
    Color color{1, 1, 1};
    std::string pattern;   // one of Patterns.cpp or, with a capital letter, a picture of content/Rooms; empty: plain
    float tiles = 1;       // metres that the pattern covers
    float gloss = 0;
    Source follows = Sources;  // shines with that light
    float glow = 0;
    bool isLeaf = false;   // thin: lit and visible from both sides

    bool Shines() const { return glow > 0; }
};

struct Corner {
    Vector3 at, normal;
    Vector2 place;  // on the pattern, in metres; on pictures in parts of the picture
};

struct Face {
    std::array<Corner, 3> corners;
    const Paint* paint = nullptr;
};

inline Vector3 NormalOf(const Face& face) {
    const auto& c = face.corners;
    return Maths::Normalize(Maths::Cross(c[1].at - c[0].at, c[2].at - c[0].at) * 1000);
}

// A flat rectangle, perhaps with openings: what is left of it after each cut.
struct Plane {
    struct Part {
        float left, bottom, right, top;  // metres from the corner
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

    // In any order of the corners: the front is where the normals point.
    void Triangle(const Paint& paint, Corner a, Corner b, Corner c);
    void Quad(const Paint& paint, const Corner& a, const Corner& b, const Corner& c, const Corner& d) { Triangle(paint, a, b, c), Triangle(paint, a, c, d); }
    void Flat(const Paint& paint, Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector3 outside);
    void Append(const Form& other, const Matrix& place);
};

// Divides the faces until no edge is longer. Pieces of one face stay next to each other, which devices draw faster.
void Divide(std::vector<Face>& faces, float longest);

}  // namespace rooms

// Surfaces of a stage before they are lit: triangles with their paint.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/core/Maths.h"

namespace tools::stages {

// Light sources that change during a song. Each vertex stores the share of each source that reaches it.
enum Source { Screen, Back, Sides, Floor, Sources };
using Shares = std::array<float, Sources>;

struct Paint {
    Color color{0.5f, 0.5f, 0.5f};
    float glow = 0;    // how much it always shines
    Shares follows{};  // for each source: how much it shines while that source is on
    float soaks = 0;   // how much light it takes from all around, as thin cloth and paper do
    std::string plays;  // it is made of small lamps that show this picture
    int times = 1;      // how many copies of the picture are side by side
    bool IsLit() const { return glow == 0 && follows == Shares{}; }
};

struct Corner {
    Vector3 at, normal;
    Vector2 place;     // texture coordinates
    float shines = 1;  // factor for the paint's glow
};

struct Face {
    std::array<Corner, 3> corners;
    const Paint* paint = nullptr;
};

using Faces = std::vector<Face>;

// The glow around a small light.
struct Halo {
    Vector3 at;
    float size;
    const Paint* paint;
};

// The surfaces and halos of a shape, of a part, of the deck or of all other scenery.
struct Build {
    Faces faces;
    std::vector<Halo> halos;
    bool IsEmpty() const { return faces.empty() && halos.empty(); }
    void Add(const Build& other, const Matrix& place);
};

inline Vector3 NormalOf(const Face& face) {
    const auto& c = face.corners;
    return Maths::Normalize(Maths::Cross(c[1].at - c[0].at, c[2].at - c[0].at));
}

// Seen from the front, corners are in clockwise order. The first two functions make flat faces, the third takes normals.
void AddTriangle(Faces& faces, const Paint& paint, Vector3 a, Vector3 b, Vector3 c);
void AddQuad(Faces& faces, const Paint& paint, Vector3 a, Vector3 b, Vector3 c, Vector3 d);
void AddSmooth(Faces& faces, const Paint& paint, const Corner& a, const Corner& b, const Corner& c, const Corner& d);

// The box's origin is the middle of its bottom.
void AddBox(Faces& faces, const Paint& paint, Vector3 size);
// Horizontal, visible from above.
void AddDisc(Faces& faces, const Paint& paint, float radius, float inner, float from, float to, int steps);
// An upright band, bent around the origin; 0 degrees are at -z. It is visible from inside if isInside is set, else from outside.
void AddWall(Faces& faces, const Paint& paint, float radius, float height, float from, float to, int steps, bool isInside, float lean = 0);
void AddTube(Faces& faces, const Paint& paint, Vector3 from, Vector3 to, float radius, float endRadius, int sides);
// Four rods with braces.
void AddTruss(Faces& faces, const Paint& paint, Vector3 from, Vector3 to, float size);
// A shape like a vase, symmetric about the y axis. Each ring is a radius and a height.
void AddTurned(Faces& faces, const Paint& paint, const std::vector<Vector2>& rings, int sides);

void Move(Faces& faces, const Matrix& matrix);
// Divides the faces until no edge is longer than `longest`; far from the stage's middle, longer ones are allowed. The pieces of a
// face stay together in the list, since the GPU draws them faster then.
void Divide(Faces& faces, float longest);

}  // namespace tools::stages

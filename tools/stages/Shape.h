// Surfaces of a stage before they are lit: triangles with their paint.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/core/Maths.h"

namespace stages {

// Light sources that change during a song. Each vertex stores the share of each source that reaches it.
enum Source { Screen, Back, Sides, Floor, Sources };
using Shares = std::array<float, Sources>;

struct Paint {
    Color color{0.5f, 0.5f, 0.5f};
    float glow = 0;    // shines by itself
    Shares follows{};  // shines with a source
    float soaks = 0;   // thin cloth and paper: takes light from all around
    std::string plays;  // small lamps that show a picture of their own
    int times = 1;      // so many side by side
    bool IsLit() const { return glow == 0 && follows == Shares{}; }
};

struct Corner {
    Vector3 at, normal;
    Vector2 place;     // on a texture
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

// What has been built so far: a part, or all.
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

// Fronts are seen clockwise. Without normals of their own, faces are flat.
void AddTriangle(Faces& faces, const Paint& paint, Vector3 a, Vector3 b, Vector3 c);
void AddQuad(Faces& faces, const Paint& paint, Vector3 a, Vector3 b, Vector3 c, Vector3 d);  // in order around
void AddSmooth(Faces& faces, const Paint& paint, const Corner& a, const Corner& b, const Corner& c, const Corner& d);

// Stands on its bottom.
void AddBox(Faces& faces, const Paint& paint, Vector3 size);
// Horizontal, visible from above.
void AddDisc(Faces& faces, const Paint& paint, float radius, float inner, float from, float to, int steps);
// A band that stands in a bow around the origin; 0 degrees lie at -z. Seen from inside or from outside.
void AddWall(Faces& faces, const Paint& paint, float radius, float height, float from, float to, int steps, bool isInside, float lean = 0);
void AddTube(Faces& faces, const Paint& paint, Vector3 from, Vector3 to, float radius, float endRadius, int sides);
// Four rods with braces.
void AddTruss(Faces& faces, const Paint& paint, Vector3 from, Vector3 to, float size);
// Turned around the y axis: radius and height of each ring.
void AddTurned(Faces& faces, const Paint& paint, const std::vector<Vector2>& rings, int sides);

void Move(Faces& faces, const Matrix& matrix);
// Divides the faces until no edge is longer; far from the middle, longer ones are allowed. Pieces of one face stay next to each
// other, which devices draw faster.
void Divide(Faces& faces, float longest);

}  // namespace stages

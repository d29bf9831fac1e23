// Computes how much light of each source reaches a place: through windows, from lamps, and reflected by the room.
#pragma once
#include <array>
#include <vector>

#include "tools/rooms/Surface.h"
#include "tools/shapes/Obstacles.h"

namespace tools::rooms {

using Lit = std::array<Vector3, Sources>;  // the light of each source; reflected light has the colour of what reflects it

// A window or a flat lamp: light comes evenly from all of a rectangle, toward its front.
struct Opening {
    Source source = Sky;
    Vector3 middle, across, up;  // across and up: from the middle to its edges
    float strength = 1;

    Vector3 Front() const { return Maths::Normalize(Maths::Cross(up, across)); }
};
struct Bulb {
    Source source = Lamps;
    Vector3 at;
    float radius = 0.1f, strength = 1;
};

class Light {
public:
    // dome: how strongly the open sky shines, from everywhere above; 0 indoors. isFine: reflections are exact
    Light(const Form& room, std::vector<Opening> openings, std::vector<Bulb> bulbs, Vector3 toSun, float dome, bool isFine);

    // Adds reflected light, found by `looks` rays. Returns false if `at` is inside an object; the light is incomplete then, unless isToEnd is set.
    bool AddReflected(Vector3 at, Vector3 normal, Lit& lit, int looks, bool isToEnd = false) const;
    // steps: rows and columns of rays to each Opening. quarter: from 0 to 3, casts only a quarter of the rays, -1: all of them. The mean of
    // four neighbours with different quarters is nearly as good as all rays for each.
    void AddDirect(Vector3 at, Vector3 normal, Lit& lit, int steps, int quarter = -1) const;
    bool IsInside(Vector3 at, Vector3 normal) const;

private:
    bool IsFree(Vector3 from, Vector3 to) const;
    bool IsBack(int face, Vector3 along) const { return Maths::Dot(normals_[size_t(face)], along) > 0; }

    std::vector<Vector3> normals_;  // one for each face
    std::vector<Lit> reflected_;    // the light that each face reflects
    shapes::Obstacles faces_;
    std::vector<Opening> openings_;
    std::vector<Bulb> bulbs_;
    Vector3 toSun_;
    float dome_;
};

}  // namespace tools::rooms

// Computes how much of each light source reaches a place: through windows, from lamps, and reflected by the room.
#pragma once
#include <array>
#include <vector>

#include "tools/light/Obstacles.h"
#include "tools/rooms/Surface.h"

namespace rooms {

using Lit = std::array<Vector3, Sources>;  // a colour for each source, as thrown back

// A window or a lamp: light comes evenly from all of a rectangle, toward its front.
struct Opening {
    Source source = Sky;
    Vector3 middle, across, up;  // half its sides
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
    Light(const Form& room, std::vector<Opening> openings, std::vector<Bulb> bulbs, Vector3 toSun);

    // False if the place lies inside something; the result is incomplete then, unless the function runs to its end.
    bool AddReflected(Vector3 at, Vector3 normal, Lit& lit, int looks, bool isToEnd = false) const;
    void AddDirect(Vector3 at, Vector3 normal, Lit& lit, int steps) const;  // steps: how finely windows are looked at
    bool IsInside(Vector3 at, Vector3 normal) const;

private:
    bool IsFree(Vector3 from, Vector3 to) const;
    bool IsBack(int face, Vector3 along) const { return Maths::Dot(normals_[size_t(face)], along) > 0; }

    std::vector<Vector3> normals_;  // of each face
    std::vector<Lit> reflected_;    // back from each face
    light::Obstacles faces_;
    std::vector<Opening> openings_;
    std::vector<Bulb> bulbs_;
    Vector3 toSun_;
};

}  // namespace rooms

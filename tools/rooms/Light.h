// Computes how much light of each source reaches a place: through windows, from lamps, and reflected by the room.
#pragma once
#include <array>
#include <vector>

#include "tools/rooms/Paint.h"
#include "tools/shapes/Obstacles.h"

namespace tools::rooms {

using Lit = std::array<Vector3, Sources>;  // the light of each source; reflected light has the colour of what reflects it

// Mixes the lights, each with its strength, and converts them to sRGB. High values are compressed, not cut off.
Color Seen(const Lit& lit, const Lit& strengths);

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

struct LightSources {
    std::vector<Opening> openings;
    std::vector<Bulb> bulbs;
    Vector3 toSun{0, 1, 0};
    float dome = 0;  // how strongly the open sky shines, from everywhere above; 0 indoors
};

// How exactly light is computed. steps: see AddDirect. looks: see AddReflected.
struct Fineness {
    int faceSteps, faceLooks;      // for the faces that reflect light
    int texelSteps, texelLooks;    // for what has its light in a texture
    int vertexSteps, vertexLooks;  // for all else
    float texels;                  // the texture's size; 1 is usual
    bool quarters;                 // each texel casts only a quarter of the rays for direct light, as it is mixed with its neighbours later
    bool lightsLamps;              // a lamp that is off is as bright as what's around it
};
// Places of stories are behind idols and a little blurred, so they need less.
constexpr Fineness OfRooms{2, 18, 3, 96, 3, 32, 1, false, false}, OfPlaces{1, 9, 4, 48, 2, 16, 0.75f, true, true};

class Light {
public:
    Light(const Form& room, const std::vector<Paint>& paints, LightSources sources, const Fineness& fineness);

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
    LightSources sources_;
};

}  // namespace tools::rooms

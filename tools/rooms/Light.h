// Computes how much light of each source reaches a place: through windows, from lamps, and reflected by the room.
#pragma once
#include <memory>

#include "tools/rooms/Room.h"
#include "tools/shapes/Obstacles.h"

namespace tools::rooms {

// Mixes the lights, each with its strength, and converts them to sRGB. High values are compressed, not cut off.
Color MixLights(const Lit& lit, const Lit& strengths);

// The rays that are cast to the sources of light.
struct Rays {
    int steps;         // how many rows and columns of them go to each Opening
    int quarter = -1;  // from 0 to 3: only this quarter of them is cast. The mean of four neighbours with different quarters is nearly as good.

    bool Has(int x, int y) const { return quarter < 0 || x % 2 + y % 2 * 2 == quarter; }
};

// How exactly light is computed. steps: of Rays. rays: see AddReflected.
struct Fineness {
    int faceSteps, faceRays;      // for the faces that reflect light
    int texelSteps, texelRays;    // for what has its light in a texture
    int vertexSteps, vertexRays;  // for all else
    float texels;                 // the texture's size; 1 is usual
    // The longest edges of faces that reflect light, and of those whose light is stored in their vertices, except narrow ones; in metres.
    float faceGrain, vertexGrain;
    // For places of which only pictures are shown. Light is computed only where a camera sees it (see MarkAsSeen), and lamps that are off are
    // as bright as what's around them. Each texel casts only a quarter of the rays for direct light, as it is mixed with its neighbours later.
    bool isForPictures;
    bool isRough = false;  // vertices cast only a quarter of the rays for direct light, too
};
constexpr Fineness OfRooms{.faceSteps = 2,
                           .faceRays = 18,
                           .texelSteps = 3,
                           .texelRays = 96,
                           .vertexSteps = 3,
                           .vertexRays = 32,
                           .texels = 1,
                           .faceGrain = 0.55f,
                           .vertexGrain = 0.3f,
                           .isForPictures = false};
// Rooms behind menus, which nobody enters.
constexpr Fineness OfStills{.faceSteps = 2,
                            .faceRays = 18,
                            .texelSteps = 4,
                            .texelRays = 96,
                            .vertexSteps = 3,
                            .vertexRays = 32,
                            .texels = 1,
                            .faceGrain = 0.55f,
                            .vertexGrain = 0.3f,
                            .isForPictures = true};
// Places of stories are behind idols and a little blurred, so they need less.
constexpr Fineness OfPlaces{.faceSteps = 1,
                            .faceRays = 9,
                            .texelSteps = 4,
                            .texelRays = 48,
                            .vertexSteps = 2,
                            .vertexRays = 16,
                            .texels = 0.75f,
                            .faceGrain = 0.55f,
                            .vertexGrain = 0.3f,
                            .isForPictures = true};

// It remembers the light on faces that it has needed, so only one thread at a time may ask it, although its functions are const.
class Light {
public:
    Light(const Room& room, const Fineness& fineness);  // the room must stay as long as this

    void AddDirect(Vector3 at, Vector3 normal, Lit& lit, const Rays& rays) const;
    // Light that is reflected once, or often. Returns false if `at` is inside an object.
    enum class Path { Once, Often };
    bool AddReflected(Vector3 at, Vector3 normal, Lit& lit, int rays, Path path = Path::Often) const;
    bool IsInside(Vector3 at, Vector3 normal) const;

    const Room& room;
    const Fineness fineness;

private:
    struct Reflector {
        Vector3 middle, normal, color;
        std::unique_ptr<Lit> direct, all;  // the light that reaches it; null until it is needed
    };
    const Lit& LightOn(Reflector& face, Path path) const;
    bool IsBack(int face, Vector3 ray) const { return Maths::Dot(reflectors_[size_t(face)].normal, ray) > 0; }
    float FromOpening(const Opening& opening, Vector3 at, Vector3 normal, const Rays& rays) const;
    float FromBulb(const Bulb& bulb, Vector3 at, Vector3 normal, const Rays& rays) const;
    float FromSun(Vector3 at, Vector3 normal, const Rays& rays) const;

    mutable std::vector<Reflector> reflectors_;  // one for each face
    shapes::Obstacles faces_;
};

}  // namespace tools::rooms

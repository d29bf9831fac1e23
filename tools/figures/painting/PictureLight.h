// The light that falls through a whole picture, slantwise.
#pragma once
#include <cmath>
#include <vector>

#include "tools/shared/Curve.h"
#include "tools/shared/Picture.h"

namespace tools::figures {

// A warm light within the picture; in pixels.
struct Glow {
    Vector2 middle;
    float reach;
};

// Lengths on pictures are given for those of cards. On a smaller or larger picture, they are so many times as long.
inline float LengthsOn(const Picture& art) { return float(art.height) / 800; }

struct PictureLight {
    Vector3 from{0, 1, 0};            // to the picture's right, up and to the viewer
    Color color{1, 1, 1, 0};          // alpha: its strength on figures
    Color dusk{0.50f, 0.30f, 0.90f};  // the hue of what it doesn't reach
    std::vector<FacePlace> faces;     // they are never dark
    std::vector<Glow> glows;
};

// A direction on the picture. It is shorter if the light comes nearly from the viewer.
inline Vector2 Flat(Vector3 light) {
    const Vector2 flat(light.x, light.y);
    return flat / std::max(0.3f, Maths::Length(flat));
}

class Slant {
public:
    Slant(Vector3 from, const Picture& art) : size_(float(art.width), float(art.height)), toLight_(Flat(from)), turn_(40 * from.x + 25 * from.y) {}
    struct Spot {
        float near, middle, ray;  // how far it lies toward the light, and from the picture's middle (squared); whether a ray passes there
    };
    Spot At(int x, int y) const {
        const Vector2 at(2 * x / size_.x - 1, 1 - 2 * y / size_.y), from = toLight_ * 1.7f - at;
        const float distance = Maths::Dot(from, toLight_) + 0.4f, angle = 22 * (from.x * toLight_.y - from.y * toLight_.x) / distance + turn_;
        const float ray = SmoothStep(0.3f, 0.9f, 0.5f + 0.5f * std::sin(angle) * std::sin(angle * 0.41f + 1));
        return {Maths::Dot(at, toLight_), Maths::Dot(at, at), ray * SmoothStep(3.4f, 0.8f, distance)};
    }

private:
    Vector2 size_, toLight_;
    float turn_;  // of the rays, so that each light has its own
};

}  // namespace tools::figures

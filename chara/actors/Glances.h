// Makes eyes that have no target look aside now and then, at random.
#pragma once
#include <cstdint>

#include "engine/core/Vector.h"

namespace Ovra {

class Glances {
public:
    explicit Glances(uint32_t seed = 1) : random_(seed * 2654435761u + 1) {}
    // Advances the time. Returns how far to move the point that the eyes look at, sideways and up (EyeTracking::eyedirtype::FaceRel).
    Vector2 After(float seconds);

private:
    float Random();  // 0..1

    uint32_t random_;
    float left_ = 2;  // seconds until the eyes look elsewhere
    bool isAside_ = false;
    Vector2 goal_, now_;
};

}  // namespace Ovra

// Random glances of eyes that follow nothing.
#pragma once
#include <cstdint>

#include "engine/core/Vector.h"

namespace Ovra {

class Glances {
public:
    explicit Glances(uint32_t seed = 1) : random_(seed * 2654435761u + 1) {}
    // The offset of the eyes, sideways and up, in EyeTracking's units.
    Vector2 After(float seconds);

private:
    float Random();  // 0..1

    uint32_t random_;
    float left_ = 2;      // seconds until they look elsewhere
    bool isAside_ = false;
    Vector2 goal_, now_;
};

}  // namespace Ovra

#pragma once
#include "engine/core/Maths.h"

namespace tools {

// Scales a vector to length 1. Unlike Maths::Normalize, it accepts very short ones, such as edges of small polygons and their products.
template <class Vector>
Vector UnitVector(Vector v) {
    return Maths::Normalize(v * 100);
}

}  // namespace tools

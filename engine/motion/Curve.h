// A value over time, drawn through keys.
#pragma once
#include <vector>

#include "engine/core/Fields.h"

enum class CurveShape : uint8_t { Smooth, Linear, Stepped };  // from a key to the next one
ENUM_NAMES(CurveShape)

struct CurveKey {
    RECORD(CurveKey)
    float time = 0, value = 0;
    float in = 0, out = 0;  // slopes on both sides of the key, for smooth shapes
    CurveShape shape = CurveShape::Smooth;
};

struct Curve {
    RECORD(Curve)
    std::vector<CurveKey> keys;  // by time

    // Outside the keys, the value of the nearest one; 0 without keys.
    float At(float time) const;
};

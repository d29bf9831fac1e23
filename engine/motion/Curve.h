// A value over time: a curve through keys.
#pragma once
#include <vector>

#include "engine/core/Fields.h"

enum class CurveShape : uint8_t { Smooth, Linear, Stepped };  // how the value changes from a key to the next one
ENUM_NAMES(CurveShape)

struct CurveKey {
    RECORD(CurveKey)
    float time = 0, value = 0;
    float in = 0, out = 0;  // slopes on both sides of the key, for smooth shapes
    CurveShape shape = CurveShape::Smooth;
};

struct Curve {
    RECORD(Curve)
    std::vector<CurveKey> keys;  // sorted by time

    // Before the first key and after the last one, returns the value of that key. Without keys, returns 0.
    float At(float time) const;
};

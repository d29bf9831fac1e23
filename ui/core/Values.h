// Small value types of the widget library.
#pragma once
#include <algorithm>
#include <limits>

#include "engine/core/Fields.h"
#include "engine/core/Vector.h"

namespace Vyxo {

// One value of each type. The code that reads them knows which one counts.
struct Values {
    RECORD(Values)
    int IntValue = 0;
    float FloatValue = 0;
    Vector2 Vector2Value;
    Vector3 Vector3Value;
    Color ColorValue{1, 1, 1, 1};
};

// The range of allowed positions; by default it has no limits.
struct MinMaxVector2 {
    RECORD(MinMaxVector2)
    static constexpr float Far = std::numeric_limits<float>::max();
    Vector2 Min{-Far, -Far}, Max{Far, Far};

    Vector2 Clamp(Vector2 v) const {
        const auto clamp = [](float value, float min, float max) { return value < min ? min : value > max ? max : value; };
        return {clamp(v.x, Min.x, Max.x), clamp(v.y, Min.y, Max.y)};
    }
};

// The engine's pair of whole numbers, for columns and rows.
using IntVector2 = ::IntVector2;
constexpr IntVector2 operator+(IntVector2 a, IntVector2 b) { return {a.x + b.x, a.y + b.y}; }
constexpr IntVector2 operator-(IntVector2 a, IntVector2 b) { return {a.x - b.x, a.y - b.y}; }
constexpr IntVector2 operator+(IntVector2 a, Vector2 b) { return {a.x + int(b.x), a.y + int(b.y)}; }
constexpr IntVector2 operator-(IntVector2 a, Vector2 b) { return {a.x - int(b.x), a.y - int(b.y)}; }
constexpr IntVector2 operator*(IntVector2 a, int factor) { return {a.x * factor, a.y * factor}; }

}  // namespace Vyxo

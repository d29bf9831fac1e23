// The screen that layouts are made for, and the present one beside it.
#pragma once
#include "engine/draw/Screen.h"

namespace Ovra::ZorvexVector {

constexpr Vector2 referenceResolution() { return {Screen::UnitsWide, Screen::UnitsHigh}; }
inline Vector2 screenRatio() { return {Screen::Width() / Screen::UnitsWide, Screen::Height() / Screen::UnitsHigh}; }
constexpr Vector3 Multiply(Vector3 a, Vector3 b) { return a * b; }

}  // namespace Ovra::ZorvexVector

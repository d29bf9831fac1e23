// The screen size that layouts are made for, the ratio of the present screen size to it, and a product of vectors, component by component.
#pragma once
#include "engine/draw/Screen.h"

namespace Ovra::ZorvexVector {

constexpr Vector2 referenceResolution() { return {Screen::UnitsWide, Screen::UnitsHigh}; }
inline Vector2 screenRatio() { return {Screen::Width() / Screen::UnitsWide, Screen::Height() / Screen::UnitsHigh}; }
constexpr Vector3 Multiply(Vector3 a, Vector3 b) { return a * b; }

}  // namespace Ovra::ZorvexVector

// Clips as text, and packed for the program.
//
//   {"length": 0.4, "loop": false, "tracks": [
//      {"node": "Text", "drives": "alpha", "keys": [[0, 0], [0.4, 1]]},
//      {"node": "CamBase", "drives": "CamLookAt.camCut", "shape": "stepped", "keys": [[0, 0], [0.3, 1]]}],
//    "events": [[0.4, "OnShown"]]}
//
// A track drives
//   position, scale  [x, y, z]     rotation  [x, y, z] degrees, even beyond 360, or [x, y, z, w], which turns the short way
//   at, size, pivot, anchorMin, anchorMax, offsetMin, offsetMax   [x, y] of the node's rectangle
//   active  0 or 1     color  [r, g, b, a]     alpha     groupAlpha
//   Class.field  a number
// Between keys the value changes evenly; "smooth" and "stepped" are the other shapes.
#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "engine/data/Json.h"
#include "engine/motion/Clip.h"

namespace ClipFile {

using Fault = std::function<void(std::string_view what, const JsonValue& place)>;

Asset<Clip> FromText(const JsonValue& text, std::string name, const Fault& fault);
std::string Pack(const Clip& clip);
// For long motions of bodies: the result is less than a third as long as Pack's. Rotations are precise to a hundredth of a degree,
// times are rounded to multiples of `step` seconds.
std::string PackSmall(const Clip& clip, float step);
// Reads text and both packed forms.
Asset<Clip> Read(std::string_view bytes, std::string name, const Fault& fault);

}  // namespace ClipFile

/*
 * Turns numbers and vectors into text, rounded to four decimals.
 */
#include "tools/rooms/Text.h"

#include <cmath>

#include "engine/core/Numbers.h"

namespace rooms {

// Adding 0.0f turns -0 into 0.
std::string Short(float number) { return Numbers::ToText(std::round(number * 10000) / 10000 + 0.0f); }
std::string Triple(Vector3 v) { return "[" + Short(v.x) + ", " + Short(v.y) + ", " + Short(v.z) + "]"; }

}  // namespace rooms

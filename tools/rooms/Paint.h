// How a room's surfaces look, and which of its lights differ at each time of day.
#pragma once
#include <cctype>
#include <string>

#include "tools/shapes/Form.h"

namespace tools::rooms {

using shapes::Corner, shapes::Face, shapes::Form, shapes::Plane;

// Lights that are stored separately, so that each time of day can mix them.
enum Source { Sky, Sun, Ceiling, Lamps, Sources };

struct Paint {
    Color color{1, 1, 1};
    std::string pattern;   // a pattern of Patterns.cpp; with a capital letter: a picture of content/Rooms; "view": what is outside; "": plain
    float tiles = 1;       // metres after which the pattern repeats
    float gloss = 0;
    Source follows = Sources;  // its glow varies with that light; Sources: it is constant
    float glow = 0;
    bool isLeaf = false;   // thin: lit and visible from both sides

    bool Shines() const { return glow > 0; }
    bool IsView() const { return pattern == "view"; }
    bool IsPicture() const { return IsView() || std::isupper(uint8_t(pattern[0])); }
};

}  // namespace tools::rooms

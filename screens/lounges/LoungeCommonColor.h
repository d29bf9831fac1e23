// The colours of texts on the lounge screens, packed as 0xRRGGBBAA.
#pragma once
#include <cstdint>
#include <string>

#include "engine/core/Vector.h"

namespace Ovra::Lumeth {

enum class LoungeCommonColor : uint32_t {
    TextBlack = 0x282828FF,
    TextWhite = 0xFFFFFFFF,
    TextRed = 0xFF0042FF,
    TextBlue = 0x3C3CA0FF,
    TextGreen = 0x00980BFF,
    TextYellow = 0x96FF00FF,
};

namespace LoungeCommonColorEx {

std::string ToColorStartTag(LoungeCommonColor iE);
Color ToColor(LoungeCommonColor iE);
std::string Label(std::string_view textKey);  // the text in TextBlue

}  // namespace LoungeCommonColorEx
}  // namespace Ovra::Lumeth

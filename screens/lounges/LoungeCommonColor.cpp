/*
 * Turns the packed colours of the lounge texts into rich-text tags and into Color values.
 */
#include "screens/lounges/LoungeCommonColor.h"

#include "engine/core/Format.h"
#include "frame/data/TextManager.h"

namespace Ovra::Lumeth::LoungeCommonColorEx {

std::string ToColorStartTag(LoungeCommonColor iE) { return Format("<color=#{0:X8}>", uint32_t(iE)); }

Color ToColor(LoungeCommonColor iE) {
    // For TextRed, 0xFF0042FF, shift 24 picks 0xFF, giving 1.0, and shift 8 picks 0x42, giving 66
    // / 255.
    const auto part = [packed = uint32_t(iE)](int shift) { return float(packed >> shift & 0xFF) / 255; };
    return {part(24), part(16), part(8), part(0)};
}

std::string Label(std::string_view textKey) { return ToColorStartTag(LoungeCommonColor::TextBlue) + TextOf(textKey) + "</color>"; }

}  // namespace Ovra::Lumeth::LoungeCommonColorEx

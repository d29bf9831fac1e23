// Breaks a text into lines by the rules of Japanese typesetting: words that fit into a line aren't split, closing marks begin no line.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/toolkit/TextLayout.h"

namespace Vyxo::LineBreaks {
std::vector<std::string> Wrap(std::string_view text, const TextFormat& format, float width);
}

#include "ui/core/Extensions.h"

namespace Vyxo {

std::string Extensions::NumberFormat(int64_t number) { return Format("{0:#,0}", number); }

Color Extensions::ToColor(int color) {
    const auto part = [color](int bit) { return float((uint32_t(color) >> bit) & 0xFF) / 255; };
    if (color > 0xFFFFFF) return {part(24), part(16), part(8), part(0)};
    return {part(16), part(8), part(0), 1};
}

std::string Extensions::Coloring(std::string_view text, std::string_view color) { return Format("<color={0}>{1}</color>", color, text); }

}  // namespace Vyxo

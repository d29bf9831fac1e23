// How menus show the theatre's places, besides the whole picture.
#pragma once
#include <algorithm>

#include "tools/shared/Picture.h"

namespace tools {

// For tiles: a menu shows a dozen at once, and whole pictures would delay it.
inline Picture Tile(const Picture& picture) { return picture.Scaled(640, 360); }

// For lists, behind their texts: a hint of the picture on a calm ground, from pink on the left to lilac on the right.
inline Picture Paled(Picture picture) {
    constexpr float Hint = 0.2f;
    const Color pink = FromHex("#FFEAF3"), lilac = FromHex("#EFECFF");
    double sum = 0;
    for (const Color32& pixel : picture.pixels) sum += pixel.r + pixel.g + pixel.b;
    const float mean = float(sum / (3 * double(picture.pixels.size())));  // dark places become no greyer than bright ones
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            Color32& pixel = picture.At(x, y);
            const Color ground = Maths::Lerp(pink, lilac, (float(x) / float(picture.width) + float(y) / float(picture.height)) / 2);
            const auto mixed = [mean](uint8_t part, float calm) {
                return uint8_t(std::clamp(calm * 255 + Hint * (float(part) - mean), 0.0f, 255.0f));
            };
            pixel = {mixed(pixel.r, ground.r), mixed(pixel.g, ground.g), mixed(pixel.b, ground.b), 255};
        }
    return picture;
}

}  // namespace tools

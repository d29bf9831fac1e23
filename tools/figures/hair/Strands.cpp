#include "tools/figures/hair/Strands.h"

#include <algorithm>

#include "tools/shared/Curve.h"

namespace tools::figures {

float Random(int salt) {
    uint32_t x = uint32_t(salt) * 2654435761u + 12345;
    x ^= x >> 15;
    x *= 2246822519u;
    x ^= x >> 13;
    return float(x & 0xffff) / 32767.5f - 1;
}

namespace {

constexpr float Lowest = -6.5f, Highest = 3.5f;  // the heights above the band of light that the picture shows

// from: -1..1 across the strand.
float GlintAt(int strand, float from, float above) {
    const int salt = strand * 31;
    const bool isWild = strand >= StrandCount / 2;
    const float middle = 0.22f * Random(salt + 2) - 0.2f;
    // A glint is an arc with streaks below it: short ones on smooth strands, long and pointed ones on wild strands. `inside` is 1 in its
    // middle, and 0 at its edge.
    float inside = 1 - from * from / (isWild ? 0.35f : 0.70f) - std::abs(above - middle + 0.5f * from * from) / (0.46f + 0.10f * Random(salt + 1));
    const int count = isWild ? 4 : 5;
    for (int i = 0; i < count; ++i) {
        const float at = (i + 0.5f) / count * 2 - 1 + 0.12f * Random(salt + i), bow = at * at;
        const float height = (1.15f - 0.85f * bow) * (isWild ? 1.7f + 0.9f * Random(salt + i + 20) : 0.95f + 0.5f * Random(salt + i + 20));
        const float offset = std::abs(from - at) * count / 1.15f, up = std::abs(above - middle + 0.35f * bow - 0.25f * Random(salt + i + 9)) / height;
        inside = std::max(inside, 1 - (isWild ? up : up * up) - offset * (0.4f + 0.6f * offset));
    }
    return Maths::Clamp01(inside * 2.4f);
}

// Each strand has a soft line, which begins at its root, and a fine one, which begins at its tip.
float LineAt(int strand, float from, float above) {
    const int i = strand % 3, salt = strand * 31 + i;
    const float away = std::abs(from + 0.5f - 0.5f * i - 0.16f * Random(salt + 60)), end = 1.2f + 0.9f * Random(salt + 70);
    const float start = -2.8f + 1.4f * Random(salt + 80), width = 0.050f * Maths::Clamp01((start - above) * 0.4f);
    const float soft = 0.30f * Maths::Clamp01((above - end) * 0.5f) * Maths::Clamp01(1 - away * 7), fine = 0.5f * Maths::Clamp01((width - away) * 22);
    const float edge = std::abs(from) - 1 + 0.14f * Maths::Clamp01((-0.9f - above) * 0.4f);
    return std::max({soft, fine, 0.6f * Maths::Clamp01(edge * 14)});
}

Picture PaintStrands() {
    constexpr int width = 512, height = 256;
    Picture picture(width, height);
    for (int row = 0; row < height; ++row)
        for (int column = 0; column < width; ++column) {
            const float across = (column + 0.5f) / width * StrandCount, above = Highest - (row + 0.5f) / height * (Highest - Lowest);
            const int strand = int(across);
            const float place = across - strand, from = place * 2 - 1;
            // The side in shade begins below the band of light and widens toward the tip.
            const float shade = Maths::Clamp01((place - 1 + 0.30f * Maths::Clamp01((-1.6f - above) * 0.22f)) * 6);
            picture.At(column, row) = Maths::ToColor32({GlintAt(strand, from, above), shade, LineAt(strand, from, above), 1});
        }
    return picture;
}

}  // namespace

const Picture& StrandPicture() {
    static const Picture picture = PaintStrands();
    return picture;
}

Color StrandAt(float across, float above) {
    return StrandPicture().Sample({across / StrandCount, std::clamp((above - Lowest) / (Highest - Lowest), 0.01f, 0.99f)}, true);
}

}  // namespace tools::figures

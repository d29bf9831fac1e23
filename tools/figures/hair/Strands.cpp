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

// A streak, pointed at both ends. right, up: from its middle; above, below: how far it reaches
float Streak(float right, float up, float half, float above, float below) {
    const float t = up > 0 ? up / above : -up / below;
    return t >= 1 ? 0 : SmoothStep(0, 0.4f, 1 - t * t - std::abs(right) / half);
}

// Part of a band that fades downward. up: from its middle
float Band(float up, float upper, float lower, float fade) { return SmoothStep(0, 0.12f, upper - up) * SmoothStep(0, fade, lower + up); }

// The light on one strand. from: -1..1 across it; up: above the middle of the band of light
float GlintAt(Gloss gloss, int salt, float from, float up) {
    up += 0.35f * from * from + 0.22f * Random(salt + 1) * from;  // light bends around each strand
    const auto streaks = [&](int count, float half, float above, float below) {
        float light = 0;
        for (int i = 0; i < count; ++i) {
            const float at = (i + 0.5f) / count * 2 - 1 + 0.6f / count * Random(salt + i), size = 1 + 0.6f * Random(salt + i + 20);
            light = std::max(light, Streak(from - at, up, half * (1 + 0.3f * Random(salt + i + 9)), above * size, below * size));
        }
        return light;
    };
    const float ends = SmoothStep(1, 0.80f, std::abs(from));
    switch (gloss) {
        case Gloss::Comb: return std::max(0.95f * ends * Band(up, 0.42f, 0.50f, 0.4f), streaks(5, 0.18f, 0.55f, 1.40f));
        case Gloss::Silk: return std::max(0.9f * Band(up, 0.40f + 0.12f * ends, 1.10f, 1.5f), 0.5f * ends * Band(up - 0.82f, 0.09f, 0.09f, 0.1f));
        case Gloss::Feather: return std::max(0.40f * ends * Band(up, 0.70f, 0.90f, 1.2f), streaks(5, 0.15f, 1.05f, 1.50f));
        case Gloss::Mist: return std::max(0.50f * ends * std::exp(-up * up), 0.9f * streaks(4, 0.09f, 1.50f, 1.70f));
    }
    return 0;
}

// The band of light, a fainter one below it, and light near the tip.
float LightAt(int strand, float from, float above) {
    const Gloss gloss = Gloss(strand / StrandsOfGloss);
    const int salt = strand * 31;
    const float up = above - 0.30f * Random(salt + 3);
    const float second = (gloss == Gloss::Silk ? 0.15f : 0.22f) * GlintAt(gloss, salt + 5, -from, (up + 2.75f) * 1.7f);
    const float tip = 0.55f * Streak(from - 0.45f * Random(salt + 6), above + 4.7f, 0.13f, 1.1f, 1.2f);
    return std::max({GlintAt(gloss, salt, from, up), second, tip});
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
    constexpr int width = 1024, height = 256;
    Picture picture(width, height);
    for (int row = 0; row < height; ++row)
        for (int column = 0; column < width; ++column) {
            const float across = (column + 0.5f) / width * StrandCount, above = Highest - (row + 0.5f) / height * (Highest - Lowest);
            const int strand = int(across);
            const float share = across - strand, from = share * 2 - 1;
            // The side in shade begins below the band of light and widens toward the tip.
            const float shade = Maths::Clamp01((share - 1 + 0.30f * Maths::Clamp01((-1.6f - above) * 0.22f)) * 6);
            picture.At(column, row) = Maths::ToColor32({LightAt(strand, from, above), shade, LineAt(strand, from, above), 1});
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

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

// The band of light on hair of one look. Its edges are soft and end in fine points. All lengths are in halves of the band's width.
struct Band {
    Gloss gloss;
    float light;                 // 0..1: how bright it is
    float above, below;          // how far it reaches from its middle
    float softAbove, softBelow;  // how much of that its edges take
    int points;                  // on each strand
    float length;                // of the points below; those above have a third of it
};
constexpr Band Bands[] = {
    {Gloss::Comb, 0.95f, 0.60f, 0.65f, 0.45f, 0.75f, 5, 0.95f},
    {Gloss::Silk, 0.90f, 0.85f, 1.10f, 0.85f, 1.30f, 4, 0.30f},
    {Gloss::Feather, 0.92f, 0.60f, 0.80f, 0.55f, 1.00f, 6, 1.30f},
    {Gloss::Mist, 0.74f, 1.20f, 1.30f, 1.20f, 1.40f, 5, 0.40f},
};
static_assert(std::ranges::all_of(Bands, [](const Band& row) { return &row == &Bands[int(row.gloss)]; }), "rows are in the order of Gloss");

// The light on one strand. from: -1..1 across it; up: above the middle of the band of light
float GlintAt(const Band& band, int salt, float from, float up) {
    up += 0.15f * from * from;  // light bends around each strand
    const float share = (from + 1) / 2, across = band.points * (share + 0.11f * Random(salt + 20) * std::sin(2 * Maths::Pi * share));
    const float wave = std::sin(across * Maths::Pi), point = wave * wave * (0.55f + 0.45f * Random(salt + int(across))) * band.length;
    return band.light * SmoothStep(0, band.softAbove, band.above + point / 3 - up) * SmoothStep(0, band.softBelow, band.below + point + up);
}

// The band of light, a fainter one below it, and a soft glint near the tip.
float LightAt(int strand, float from, float above) {
    const Band& band = Bands[strand / StrandsOfGloss];
    const int salt = strand * 31;
    const float side = (from - 0.4f * Random(salt + 6)) / 0.35f, down = (above + 4.4f) / 1.2f;
    return std::max({GlintAt(band, salt, from, above), 0.15f * GlintAt(band, salt + 5, from, (above + 2.9f) * 1.4f),
                     0.12f * std::exp(-side * side - down * down)});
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
            const float shade = Maths::Clamp01((share - 1 + 0.34f * Maths::Clamp01((-1.6f - above) * 0.22f)) * 2.6f);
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

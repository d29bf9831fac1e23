#include "tools/figures/painting/Lens.h"

#include <array>
#include <cmath>

#include "tools/figures/painting/Tone.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

constexpr int MostSamples = 48;
constexpr float MostSpread = 0.012f;  // as a share of the picture's height

// Calls visit(index, away) for pixels on a disc around x, y; away: their distance from its middle.
void EachOnDisc(const Picture& picture, int x, int y, float radius, int samples, const auto& visit) {
    static const std::array<Vector2, MostSamples> spiral = [] {
        std::array<Vector2, MostSamples> directions;
        for (size_t i = 0; i < MostSamples; ++i) directions[i] = {std::cos(float(i) * 2.39996f), std::sin(float(i) * 2.39996f)};
        return directions;
    }();
    for (int i = 0; i < samples; ++i) {
        const float away = radius * std::sqrt((float(i) + 0.5f) / float(samples));
        const int column = int(float(x) + 0.5f + spiral[size_t(i)].x * away), row = int(float(y) + 0.5f + spiral[size_t(i)].y * away);
        visit(size_t(std::clamp(row, 0, picture.height - 1)) * size_t(picture.width) + size_t(std::clamp(column, 0, picture.width - 1)), away);
    }
}

// Gives empty places the colour of what is beside them.
void Fill(Picture& picture) {
    for (int y = 0; y < picture.height; ++y) {
        Color32* const row = &picture.At(0, y);
        const auto fill = [](Color32& pixel, const Color32& beside) {
            if (pixel.a == 0) pixel = beside;
        };
        for (int x = 1; x < picture.width; ++x) fill(row[x], row[x - 1]);
        for (int x = picture.width - 2; x >= 0; --x) fill(row[x], row[x + 1]);
        for (int x = 0; x < picture.width && y > 0; ++x) fill(row[x], row[x - picture.width]);
    }
}

// Closes the gaps between the samples of discs, and smooths edges.
Picture Joined(const Picture& samples) {
    Picture joined = samples;
    for (int y = 1; y + 1 < samples.height; ++y)
        for (int x = 1; x + 1 < samples.width; ++x) {
            const auto row = [&](int at) { return ToneOf(samples.At(x - 1, at)) + ToneOf(samples.At(x, at)) * 2 + ToneOf(samples.At(x + 1, at)); };
            joined.At(x, y) = ToPixel((row(y - 1) + row(y) * 2 + row(y + 1)) / 16);
        }
    return joined;
}

}  // namespace

// How far a point is spread, in pixels of a picture that has so many rows.
float Lens::SpreadAt(float distance, int rows) const {
    constexpr float opening = 0.012f, least = 1.7f;  // metres; pixels: hides the steps of slanting edges
    if (distance == 0) return MostSpread * float(rows);
    return std::max(std::min(opening * std::abs(distance - focus) / (distance * height) / 2, MostSpread) * float(rows), least);
}

Picture Lens::Focused(const rooms::Photo& photo) const {
    const Picture& sharp = photo.picture;
    std::vector<Tone> tones;  // their last part is their weight: lights count more than what is around them, so they become discs
    std::vector<float> spreads;
    for (size_t i = 0; i < sharp.pixels.size(); ++i) {
        const Tone tone = ToneOf(sharp.pixels[i]);
        spreads.push_back(SpreadAt(photo.distances[i], sharp.height));
        const float isDisc = SmoothStep(2.0f, 3.2f, spreads.back());  // edges of what is nearly in focus would get steps
        tones.push_back(photo.distances[i] > 0 ? tone * (1 + 5 * isDisc * SmoothStep(0.75f, 1.0f, (tone.x + tone.y) / 2)) : Tone(0));
    }
    Picture picture(sharp.width, sharp.height);
    for (int y = 0; y < sharp.height; ++y)
        for (int x = 0; x < sharp.width; ++x) {
            const size_t own = size_t(y) * size_t(sharp.width) + size_t(x);
            const float spread = spreads[own];
            if (photo.distances[own] == 0) continue;  // she covers it, or nothing is there
            Tone sum = tones[own];
            const int samples = spread > 0.6f ? std::clamp(int(spread * spread * 1.6f), 8, MostSamples) : 0;
            EachOnDisc(sharp, x, y, spread, samples, [&](size_t other, float away) {
                sum += tones[other] * Maths::Clamp01(spreads[other] - away + 1);  // what is sharper doesn't spread so far
            });
            picture.At(x, y) = ToPixel(sum / sum.w);
        }
    Fill(picture);
    return Joined(picture);
}

Picture Lens::FocusedNear(const rooms::Photo& photo) const {
    const Picture& sharp = photo.picture;
    const float widest = MostSpread * float(sharp.height);
    Picture picture(sharp.width, sharp.height);
    for (int y = 0; y < sharp.height; ++y)
        for (int x = 0; x < sharp.width; ++x) {
            Tone sum = 0;
            EachOnDisc(sharp, x, y, widest, MostSamples, [&](size_t other, float away) {
                const float distance = photo.distances[other], spread = std::max(1.0f, SpreadAt(distance, sharp.height));
                if (distance > 0 && away < spread + 0.5f) sum += ToneOf(sharp.pixels[other]) * (widest * widest / (spread * spread));
            });
            if (sum.w <= 0) continue;
            Tone tone = sum / sum.w;
            tone.w = std::min(1.0f, sum.w / MostSamples);
            picture.At(x, y) = ToPixel(tone);
        }
    return picture;
}

}  // namespace tools::figures

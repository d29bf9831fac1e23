#include "tools/figures/painting/Lens.h"

#include <array>
#include <cmath>

#include "tools/figures/painting/Tone.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

constexpr int MostSamples = 48;
constexpr float MostSpread = 0.004f;  // as a share of the picture's height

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

// The mean of each pixel and its neighbours. It smooths edges, and closes the gaps between the samples of discs.
std::vector<Tone> Joined(const std::vector<Tone>& tones, int width) {
    std::vector<Tone> joined;
    joined.reserve(tones.size());
    const int height = int(tones.size()) / width;
    const auto rowAt = [&](int y) { return &tones[size_t(std::clamp(y, 0, height - 1)) * size_t(width)]; };
    for (int y = 0; y < height; ++y) {
        const auto column = [above = rowAt(y - 1), own = rowAt(y), below = rowAt(y + 1)](int x) { return above[x] + own[x] * 2 + below[x]; };
        Tone left = column(0), middle = left;
        for (int x = 0; x < width; ++x) {
            const Tone right = column(std::min(x + 1, width - 1));
            joined.push_back((left + middle * 2 + right) / 16);
            left = middle;
            middle = right;
        }
    }
    return joined;
}

}  // namespace

// How far a point is spread, in pixels of a picture that has so many rows.
float Lens::SpreadAt(float distance, int rows) const {
    constexpr float opening = 0.012f;  // metres
    if (distance == 0) return MostSpread * float(rows);
    return std::min(opening * std::abs(distance - focus) / (distance * height) / 2, MostSpread) * float(rows);
}

// The photo's colours; their last part is their weight. Lights count more than what is around them, so they become discs.
static std::vector<Tone> Weighted(const rooms::Photo& photo) {
    std::vector<Tone> tones;
    for (size_t i = 0; i < photo.distances.size(); ++i) {
        const Tone tone = ToneOf(photo.picture.pixels[i]);
        tones.push_back(photo.distances[i] > 0 ? tone * (1 + 2 * SmoothStep(0.75f, 1.0f, (tone.x + tone.y) / 2)) : Tone(0));
    }
    return Joined(tones, photo.picture.width);
}

Picture Lens::Focused(const rooms::Photo& photo) const {
    const Picture& sharp = photo.picture;
    const std::vector<Tone> tones = Weighted(photo);
    std::vector<float> spreads;
    for (const float distance : photo.distances) spreads.push_back(SpreadAt(distance, sharp.height));
    std::vector<Tone> focused(tones.size());
    for (int y = 0; y < sharp.height; ++y)
        for (int x = 0; x < sharp.width; ++x) {
            const size_t own = size_t(y) * size_t(sharp.width) + size_t(x);
            const float spread = spreads[own];
            if (photo.distances[own] == 0) continue;  // she covers it, or nothing is there
            Tone sum = tones[own];
            const int samples = spread > 0.9f ? std::clamp(int(spread * spread * 1.6f), 4, MostSamples) : 0;
            EachOnDisc(sharp, x, y, spread, samples, [&](size_t other, float away) {
                sum += tones[other] * Maths::Clamp01(spreads[other] - away + 1);  // what is sharper doesn't spread so far
            });
            focused[own] = sum / sum.w;
        }
    const std::vector<Tone> joined = Joined(focused, sharp.width);
    Picture picture(sharp.width, sharp.height);
    for (size_t i = 0; i < focused.size(); ++i) {
        const Tone tone = Mix(focused[i], joined[i], std::min(spreads[i], 1.0f));
        if (tone.w > 0) picture.pixels[i] = ToPixel(tone / tone.w);
    }
    Fill(picture);
    return picture;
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

#include "tools/figures/painting/Lens.h"

#include <array>
#include <cmath>

#include "tools/rooms/Tone.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

// As shares of the picture's height. Also what is as far away as she is a little soft: she has more details than her surroundings.
constexpr float LeastSpread = 0.0018f, MostSpread = 0.006f;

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

// All that is out of focus, at half the picture's size. What is sharp isn't in it, so it leaves no fringes around itself.
class Haze {
public:
    // spreads: of all pixels, each `widest` at most
    Haze(const Picture& picture, const std::vector<float>& spreads, float widest)
        : border_(int(widest / 2) + 2), stride_(picture.width / 2 + 2 * border_),
          blurred_(size_t(stride_) * size_t(picture.height / 2 + 2 * border_)) {
        std::vector<Tone> tones(blurred_.size());
        std::vector<float> radii(tones.size());
        for (int y = 0; y + 1 < picture.height; y += 2)
            for (int x = 0; x + 1 < picture.width; x += 2) {
                Tone sum = 0;
                float spread = 0;
                for (const size_t pixel : {0, 1, picture.width, picture.width + 1}) {
                    const size_t at = size_t(y) * size_t(picture.width) + size_t(x) + pixel;
                    const Tone own = WeightedTone(picture.pixels[at]) * Maths::Clamp01(spreads[at] - 0.5f);
                    sum += own;
                    spread += spreads[at] * own.w;
                }
                if (sum.w == 0) continue;
                tones[IndexOf(x / 2, y / 2)] = sum;
                radii[IndexOf(x / 2, y / 2)] = spread / sum.w / 2;
            }
        Spread(tones, radii, widest / 2);
    }

    // The colour of a pixel of the whole picture.
    Tone At(int x, int y) const {
        const Tone* const near = &blurred_[IndexOf((x + 1) / 2 - 1, (y + 1) / 2 - 1)];
        const float right = x % 2 ? 0.25f : 0.75f, below = y % 2 ? 0.25f : 0.75f;
        const Tone sum = Blend(Blend(near[0], near[1], right), Blend(near[stride_], near[stride_ + 1], right), below);
        return sum / sum.w;
    }

private:
    // A point of a disc.
    struct Point {
        int from;    // from its middle, as an index
        float away;  // in pixels
    };

    // The last part is the weight. Lights count more than what is around them, so they become discs.
    static Tone WeightedTone(Color32 pixel) {
        Tone tone = ToneOf(pixel);
        const float weight = tone.w * (1 + 2 * SmoothStep(0.75f, 1.0f, (tone.x + tone.y) / 2));
        tone.w = 1;
        return tone * weight;
    }
    size_t IndexOf(int x, int y) const { return size_t(y + border_) * size_t(stride_) + size_t(x + border_); }

    std::vector<Point> DiscOf(float radius) const {
        std::vector<Point> disc;
        const int count = std::max(4, int(radius * radius * 2.5f));
        for (int i = 0; i < count; ++i) {
            const float away = radius * std::sqrt((float(i) + 0.5f) / float(count)), angle = float(i) * 2.39996f;
            disc.push_back({int(std::lround(std::sin(angle) * away)) * stride_ + int(std::lround(std::cos(angle) * away)), away});
        }
        return disc;
    }

    void Spread(const std::vector<Tone>& tones, const std::vector<float>& radii, float widest) {
        constexpr int perPixel = 8;  // there is a disc for each eighth of a pixel
        std::vector<std::vector<Point>> discs;
        for (int i = 0; i <= int(widest * perPixel) + 1; ++i) discs.push_back(DiscOf(float(i) / perPixel));
        for (size_t own = 0; own < tones.size(); ++own) {
            if (tones[own].w == 0) continue;
            Tone sum = tones[own];
            for (const auto& [from, away] : discs[size_t(radii[own] * perPixel + 0.5f)]) {
                const size_t other = own + size_t(from);
                sum += tones[other] * Maths::Clamp01(radii[other] - away + 1);  // what is sharper doesn't spread so far
            }
            blurred_[own] = sum;
        }
    }

    int border_, stride_;
    std::vector<Tone> blurred_;
};

}  // namespace

// How far a point is spread, in pixels of a picture that has so many rows.
float Lens::SpreadAt(float distance, int rows) const {
    constexpr float opening = 0.016f;  // metres
    if (distance == 0) return MostSpread * float(rows);
    return std::clamp(opening * std::abs(distance - focus) / (distance * height) / 2, LeastSpread, MostSpread) * float(rows);
}

FAST Picture Lens::Focused(const rooms::Photo& photo) const {
    Picture picture = photo.picture;
    std::vector<float> spreads;
    spreads.reserve(photo.distances.size());
    for (const float distance : photo.distances) spreads.push_back(SpreadAt(distance, picture.height));
    const Haze haze(picture, spreads, MostSpread * float(picture.height));
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x) {
            const float share = SmoothStep(0.6f, 2, spreads[size_t(y) * size_t(picture.width) + size_t(x)]);
            Color32& pixel = picture.At(x, y);
            if (share > 0 && pixel.a) pixel = ToPixel(Blend(ToneOf(pixel), haze.At(x, y), share));
        }
    Fill(picture);
    return picture;
}

}  // namespace tools::figures

#include "tools/figures/painting/Painting.h"

#include <cmath>

#include "tools/figures/painting/Tone.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

// A strongly blurred picture, stored small.
class Soft {
public:
    static constexpr int Step = 8;
    // reach 0: `of` itself is smooth, and isn't blurred.
    template <class Of>
    Soft(int width, int height, int reach, Of&& of)
        : columns_((width + Step - 1) / Step), rows_((height + Step - 1) / Step), cells_(size_t(columns_) * rows_), row_(size_t(columns_ + 1) * Step) {
        for (int row = 0; row < rows_; ++row)
            for (int column = 0; column < columns_; ++column) {
                const auto at = [&](int right, int below) {
                    return of(std::min(column * Step + right, width - 1), std::min(row * Step + below, height - 1));
                };
                cells_[size_t(row) * columns_ + column] = reach ? (at(1, 1) + at(5, 1) + at(1, 5) + at(5, 5)) * 0.25f : at(3, 3);
            }
        if (!reach) return;
        for (int pass = 0; pass < 3; ++pass) {
            for (int row = 0; row < rows_; ++row) Blur(&cells_[size_t(row) * columns_], columns_, 1, reach);
            for (int column = 0; column < columns_; ++column) Blur(&cells_[column], rows_, columns_, reach);
        }
    }
    // The picture's row y, until the next call.
    const Tone* Row(int y) {
        const float down = std::clamp((y + 0.5f) / Step - 0.5f, 0.0f, rows_ - 1.001f), below = down - int(down);
        const Tone *upper = &cells_[size_t(down) * columns_], *lower = upper + columns_;
        Tone left = Mix(upper[0], lower[0], below);
        std::fill_n(row_.begin(), Step / 2, left);
        for (int column = 1; column < columns_; ++column) {
            const Tone right = Mix(upper[column], lower[column], below), step = (right - left) / Step;
            Tone* const to = &row_[column * Step - Step / 2];
            for (int i = 0; i < Step; ++i) to[i] = left + step * (i + 0.5f);
            left = right;
        }
        std::fill(row_.begin() + (columns_ * Step - Step / 2), row_.end(), left);
        return row_.data();
    }

private:
    // Blurs a row or a column. step: from one of its cells to the next
    static void Blur(Tone* first, int length, int step, int reach) {
        std::vector<Tone> line(length);
        for (int i = 0; i < length; ++i) line[i] = first[size_t(i) * step];
        const auto at = [&](int i) { return line[std::clamp(i, 0, length - 1)]; };
        Tone sum = 0;
        for (int i = -reach; i <= reach; ++i) sum += at(i);
        for (int i = 0; i < length; ++i) {
            first[size_t(i) * step] = sum / float(2 * reach + 1);
            sum += at(i + reach + 1) - at(i - reach);
        }
    }
    int columns_, rows_;
    std::vector<Tone> cells_, row_;
};

float RandomAt(int x, int y, int seed) {
    uint32_t n = uint32_t(x) * 374761393u + uint32_t(y) * 668265263u + uint32_t(seed) * 2246822519u;
    n = (n ^ (n >> 13)) * 1274126177u;
    return float((n ^ (n >> 16)) >> 8) / float(1 << 24);
}

// Smooth random numbers from 0 to 1. width, height: those of their waves, in pixels
float Waves(int x, int y, float width, float height, int seed) {
    const float across = x / width, down = y / height;
    const int left = int(across), top = int(down);
    const float right = Smooth(across - left), below = Smooth(down - top);
    const auto row = [&](int at) { return RandomAt(left, at, seed) * (1 - right) + RandomAt(left + 1, at, seed) * right; };
    return row(top) * (1 - below) + row(top + 1) * below;
}

// A direction on the picture. It is shorter if the light comes nearly from the viewer.
Vector2 Flat(Vector3 light) {
    const Vector2 flat(light.x, light.y);
    return flat / std::max(0.3f, Maths::Length(flat));
}

// Light that falls slantwise into a picture.
class Slant {
public:
    Slant(Vector3 from, const Picture& art)
        : size_(float(art.width), float(art.height)), toLight_(Flat(from)) {}
    struct Place {
        float near, middle, ray;  // how far it lies toward the light, and from the picture's middle (squared); whether a ray passes there
    };
    Place At(int x, int y) const {
        const Vector2 at(2 * x / size_.x - 1, 1 - 2 * y / size_.y), from = toLight_ * 1.7f - at;
        const float distance = Maths::Dot(from, toLight_) + 0.4f, angle = 22 * (from.x * toLight_.y - from.y * toLight_.x) / distance + 33;
        const float ray = SmoothStep(0.45f, 0.75f, 0.5f + 0.5f * std::sin(angle) * std::sin(angle * 0.41f + 1));
        return {Maths::Dot(at, toLight_), Maths::Dot(at, at), ray * SmoothStep(3.4f, 0.8f, distance)};
    }

private:
    Vector2 size_, toLight_;
};

// How much lighter or darker a brush paints each place of a picture: a factor.
struct Brush {
    static constexpr int Width = 1280, Height = 800;
    std::vector<float> strengths = std::vector<float>(size_t(Width) * Height);

    Brush() {
        constexpr float strokeLight = 0.06f, cloudLight = 0.16f;  // how far strokes and clouds of colour differ
        for (int y = 0; y < Height; ++y)
            for (int x = 0; x < Width; ++x) {
                const float strokes = Waves(x, y, 110, 14, 5) * 0.6f + Waves(x, y, 50, 7, 6) * 0.4f;
                const float clouds = Waves(x, y, 190, 130, 7) * 0.6f + Waves(x, y, 70, 50, 8) * 0.4f;
                strengths[size_t(y) * Width + x] = 1 + (strokes - 0.5f) * strokeLight + (clouds - 0.5f) * cloudLight;
            }
    }
};

// Where a row or column of an enlarged picture lies in the small one: the index there, rounded down, and the remainder in 256ths.
std::pair<int, int> Between(int at, int count, int from) {
    const float x = std::clamp((at + 0.5f) * from / count - 0.5f, 0.0f, float(from - 1) - 0.001f);
    return {int(x), int((x - int(x)) * 256)};
}

}  // namespace

Picture Enlarged(const Picture& small, int width, int height) {
    using Parts = int __attribute__((ext_vector_type(4)));
    const auto partsOf = [](Color32 c) { return __builtin_convertvector(std::bit_cast<Bytes>(c), Parts); };
    Picture large(width, height);
    std::vector<std::pair<int, int>> columns(width);
    for (int column = 0; column < width; ++column) columns[column] = Between(column, width, small.width);
    std::vector<Parts> line(small.width);
    for (int row = 0; row < height; ++row) {
        const auto [top, below] = Between(row, height, small.height);
        const Color32 *upper = &small.At(0, top), *lower = &small.At(0, top + 1);
        for (int i = 0; i < small.width; ++i) line[i] = partsOf(upper[i]) * (256 - below) + partsOf(lower[i]) * below;
        Color32* to = &large.At(0, row);
        for (const auto& [left, right] : columns)
            *to++ = std::bit_cast<Color32>(__builtin_convertvector((line[left] * (256 - right) + line[left + 1] * right) >> 16, Bytes));
    }
    return large;
}

Picture Softened(const Picture& small) {
    Picture soft(small.width, small.height);
    for (int y = 0; y < small.height; ++y)
        for (int x = 0; x < small.width; ++x) {
            Tone sum = 0;
            for (int down = -1; down <= 1; ++down)
                for (int right = -1; right <= 1; ++right) {
                    Tone near = ToneOf(small.At(std::clamp(x + right, 0, small.width - 1), std::clamp(y + down, 0, small.height - 1)));
                    const float weight = near.w * float((2 - std::abs(down)) * (2 - std::abs(right))) / 16;
                    near.w = 1;
                    sum += near * weight;
                }
            const float alpha = sum.w;
            if (alpha <= 0) continue;
            sum /= alpha;
            sum.w = alpha;
            soft.At(x, y) = ToPixel(sum);
        }
    return soft;
}

// The brush's strengths in a picture's row, of which each unit has `scale` pixels.
static auto StrokesAt(int y, float scale) {
    static const Brush brush;
    const float* const row = &brush.strengths[size_t(int(y / scale) % Brush::Height) * Brush::Width];
    return [row, unit = 1 / scale](int x) { return row[std::min(int(x * unit), Brush::Width - 1)]; };
}

Picture Painted(Picture drawing, float scale) {
    for (int y = 0; y < drawing.height; ++y) {
        const auto strokes = StrokesAt(y, scale);
        for (int x = 0; x < drawing.width; ++x) {
            Color32& pixel = drawing.At(x, y);
            if (!pixel.a) continue;
            const float strength = strokes(x);
            pixel = ToPixel(ToneOf(pixel) * Tone{strength, strength, strength, 1});
        }
    }
    return drawing;
}

void Deepen(Picture& art, Vector3 light, const Color& glow, float scale) {
    constexpr float depth = 0.28f, cornerDepth = 0.10f;         // how much darker dark colours and the picture's corners become
    constexpr float sideStrength = 0.30f, rayStrength = 0.13f;  // how much the side of the light and the rays shine
    const Tone shine{glow.r, glow.g, glow.b, 1}, dusk{0.66f, 0.58f, 0.80f, 1};
    const Slant slant(light, art);
    // What varies slowly: the corners' darkness, the share of dusk, and the light's strength.
    Soft lights(art.width, art.height, 0, [&](int x, int y) {
        const auto [near, middle, ray] = slant.At(x, y);
        const float shines = sideStrength * SmoothStep(-0.1f, 1.5f, near) + rayStrength * ray;
        return Tone{1 - cornerDepth * SmoothStep(0.5f, 1.9f, middle), SmoothStep(0.3f, -1.3f, near), shines, 0};
    });
    for (int y = 0; y < art.height; ++y) {
        const Tone* const light = lights.Row(y);
        const auto strokes = StrokesAt(y, scale);
        for (int x = 0; x < art.width; ++x) {
            Color32& pixel = art.At(x, y);
            const Tone there = light[x];
            Tone tone = ToneOf(pixel) * strokes(x);
            tone *= (1 - depth + depth * tone) * there.x * Mix(Tone(1), dusk, there.y);
            tone = Screen(tone, shine * there.z);
            tone.w = 1;
            pixel = ToPixel(tone);
        }
    }
}

static float Lightness(Tone tone) { return tone.x * 0.35f + tone.y * 0.5f + tone.z * 0.15f; }

void AddHalos(Picture& art) {
    constexpr float most = 1.1f;
    constexpr Tone warm{1, 0.80f, 0.50f, 1};
    float sum = 0;
    for (const Color32& pixel : art.pixels) sum += Lightness(ToneOf(pixel));
    const float strength = most * SmoothStep(0.55f, 0.35f, sum / float(art.pixels.size()));  // in bright places, halos aren't seen
    if (strength == 0) return;
    Soft lights(art.width, art.height, 5, [&](int x, int y) {
        const Tone tone = ToneOf(art.At(x, y));
        return tone * SmoothStep(0.70f, 0.95f, Lightness(tone)) * SmoothStep(0.05f, 0.25f, tone.x - tone.z);  // lamps are yellow, clouds aren't
    });
    for (int y = 0; y < art.height; ++y) {
        const Tone* const light = lights.Row(y);
        for (int x = 0; x < art.width; ++x) {
            Tone tone = Screen(ToneOf(art.At(x, y)), light[x] * warm * strength);
            tone.w = 1;
            art.At(x, y) = ToPixel(tone);
        }
    }
}

void ShadeBelow(Picture& art, const Picture& figure, int left) {
    constexpr int right = 16, below = 26;  // how far the shadow falls, in pixels
    constexpr Tone shadow{0.50f, 0.38f, 0.56f, 1};
    Soft covered(art.width, art.height, 2, [&](int x, int y) {
        const int column = x - left - right, row = y - below;
        return Tone(column < 0 || column >= figure.width || row < 0 ? 0.0f : figure.At(column, row).a / 255.0f);
    });
    for (int y = 0; y < art.height; ++y) {
        const Tone* const cover = covered.Row(y);
        for (int x = 0; x < art.width; ++x) {
            Color32& pixel = art.At(x, y);
            pixel = ToPixel(ToneOf(pixel) * Mix(Tone(1), shadow, cover[x].w));
        }
    }
}

namespace {

// How the surroundings affect a place on a figure. Shares go from 0 to 1.
struct Spot {
    Tone around;          // the colours behind her, softly
    float within;         // how far it is from her outline
    float lit, shaded;    // whether it is on an edge that is turned to the light, or away from it
    float low, fromFace;  // how far down the picture, and how far from her face, which keeps its colours
};

// Her colour with the surroundings' hue: everywhere a little, more in her lower half and on the edges in the shade.
Tone TakeHue(Tone own, const Spot& spot) {
    constexpr float everywhere = 0.08f, below = 0.22f, inShade = 0.40f, darker = 0.85f, least = 0.45f;  // least: else she would be blue on ice
    const Tone& around = spot.around;
    const Tone hue = __builtin_elementwise_max(around / std::max({around.x, around.y, around.z, 0.01f}), Tone(least));
    return own * Mix(Tone(1), hue, (everywhere + below * spot.low) * spot.fromFace) * Mix(Tone(1), hue * darker, inShade * spot.shaded * spot.fromFace);
}

// What is bright behind her shines around her edges, and the setting's light on those that are turned to it.
Tone LightEdges(Tone own, const Spot& spot, const Color& glow) {
    constexpr float fromBehind = 0.6f, fromLight = 0.55f;
    own = Screen(own, spot.around * spot.around * (fromBehind * SmoothStep(0.95f, 0.45f, spot.within)));
    return Screen(own, Tone{glow.r, glow.g, glow.b, 1} * (fromLight * glow.a * spot.lit));
}

}  // namespace

void AddFigure(Picture& art, const Picture& figure, int left, const FacePlace& face, Vector3 light, const Color& glow) {
    constexpr float halo = 0.45f;                      // how much the setting's colours glow behind her
    constexpr float litWidth = 18, shadedWidth = 30.6f;  // of edges, in pixels
    const auto at = [&](int x, int y) { return x < left || x >= left + figure.width ? Color32{} : figure.At(x - left, y); };
    const auto cover = [&](int x, int y) { return Tone(at(x, y).a / 255.0f); };
    Soft behind(art.width, art.height, 6, [&](int x, int y) { return ToneOf(art.At(x, y)); });
    Soft near(art.width, art.height, 3, cover), within(art.width, art.height, 1, cover), towardLight = within, fromLight = within;
    const Vector2 toLit = Flat(light) * litWidth, toShaded = Flat(light) * -shadedWidth;  // to the right and up
    for (int y = 0; y < art.height; ++y) {
        const auto rowAbove = [&](Soft& of, float up) { return of.Row(std::clamp(y - int(up), 0, art.height - 1)); };
        const Tone *const nearHer = near.Row(y), *const behindHer = behind.Row(y), *const withinHer = within.Row(y);
        const Tone *const lit = rowAbove(towardLight, toLit.y), *const shaded = rowAbove(fromLight, toShaded.y);
        const auto openAt = [&](const Tone* covered, float column) { return SmoothStep(0.1f, 0.9f, 1 - covered[std::clamp(int(column), 0, art.width - 1)].w); };
        for (int x = 0; x < art.width; ++x) {
            const Color32 own = at(x, y);
            const float nearness = nearHer[x].w;
            if (nearness <= 0.004f && own.a == 0) continue;
            Color32& pixel = art.At(x, y);
            const Tone back = ToneOf(pixel);
            Tone all = Mix(back, Screen(back, behindHer[x]), nearness * halo);
            if (own.a) {
                const Spot spot{.around = behindHer[x], .within = withinHer[x].w,
                                .lit = openAt(lit, float(x) + toLit.x), .shaded = openAt(shaded, float(x) + toShaded.x),
                                .low = SmoothStep(0.45f, 1.0f, float(y) / art.height),
                                .fromFace = SmoothStep(0.35f, 0.75f, Maths::Distance({float(x), float(y)}, face.middle) / face.size)};
                all = Mix(all, LightEdges(TakeHue(ToneOf(own), spot), spot, glow), own.a / 255.0f);
            }
            all.w = 1;
            pixel = ToPixel(all);
        }
    }
}

// The shares of shade, of the beam and of warm light at each place.
static Soft LightsIn(const Picture& art, const Beam& beam) {
    constexpr float shade = 0.55f, cornerShade = 0.35f, sideStrength = 0.42f, rayStrength = 0.16f;
    return Soft(art.width, art.height, 0, [&, slant = Slant(beam.from, art)](int x, int y) {
        const Vector2 at{float(x), float(y)};
        const auto [near, middle, ray] = slant.At(x, y);
        float open = 1;  // not near a face
        for (const FacePlace& face : beam.faces) open = std::min(open, SmoothStep(0.40f, 1.3f, Maths::Distance(at, face.middle) / face.size));
        float warmth = 0;
        for (const Glow& lamp : beam.glows) warmth += 0.8f * SmoothStep(1, 0, Maths::Distance(at, lamp.middle) / lamp.reach);
        const float shaded = shade * SmoothStep(0.7f, -1.2f, near) + cornerShade * SmoothStep(0.7f, 1.9f, middle);
        const float lit = sideStrength * SmoothStep(0.0f, 1.5f, near) + rayStrength * ray;
        return Tone{shaded * open * beam.color.a, lit * (0.25f + 0.75f * open) * beam.color.a, warmth, 0};
    });
}

void Develop(Picture& art, const Beam& beam) {
    constexpr float shine = 0.20f, contrast = 0.45f, saturation = 1.14f;
    constexpr Tone warm{1, 0.72f, 0.34f, 1}, dusk{0.50f, 0.42f, 0.74f, 1};
    Soft bright(art.width, art.height, 4, [&](int x, int y) {
        const Tone tone = ToneOf(art.At(x, y));
        return tone * SmoothStep(0.72f, 0.98f, Lightness(tone));
    });
    Soft lights = LightsIn(art, beam);
    const Tone glow{beam.color.r, beam.color.g, beam.color.b, 1};
    for (int y = 0; y < art.height; ++y) {
        const Tone *const glare = bright.Row(y), *const light = lights.Row(y);
        for (int x = 0; x < art.width; ++x) {
            Color32& pixel = art.At(x, y);
            Tone tone = ToneOf(pixel) * Mix(Tone(1), dusk, light[x].x);
            tone += tone * (1.15f - tone) * warm * light[x].z;  // what is light already hardly changes
            tone = Screen(tone, glare[x] * shine + glow * light[x].y);
            tone -= tone * (1 - tone) * (1 - tone) * contrast;  // darkens what is dark; light skin keeps its colour
            tone = Mix(Tone(Lightness(tone)), tone, saturation);
            tone.w = 1;
            pixel = ToPixel(tone);
        }
    }
}

}  // namespace tools::figures

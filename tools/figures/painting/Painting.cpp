#include "tools/figures/painting/Painting.h"

#include "tools/figures/painting/Soft.h"

namespace tools::figures {

namespace {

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
            pixel = ToPixel(ToneOf(pixel) * Blend(Tone(1), shadow, cover[x].w));
        }
    }
}

namespace {

// A colour in coloured light. Warm colours take only half of the hue of violet or blue light: else skin would look like chalk.
Tone Lit(Tone own, Tone light) {
    const float warmth = std::clamp((own.x - own.z) * 6, 0.0f, 1.0f);
    return own * Blend(light, __builtin_elementwise_max(light, Tone(light.z)), 0.5f * warmth);
}

// How the surroundings affect a place on a figure. Shares go from 0 to 1.
struct Spot {
    Tone around;          // the colours behind her, softly
    float within;         // how far it is from her outline
    float lit, shaded;    // whether it is on an edge that is turned to the light, or away from it
    float low, fromFace;  // how far down the picture, and how far from her face, which keeps its colours
};

// Her colour with the surroundings' hue: everywhere a little, more in her lower half and on the edges in the shade.
Tone TakeHue(Tone own, const Spot& spot) {
    // least: else she would be blue on ice, and green before emerald silk
    constexpr float everywhere = 0.08f, below = 0.22f, inShade = 0.40f, darker = 0.85f, least = 0.65f;
    const Tone& around = spot.around;
    Tone hue = __builtin_elementwise_max(around / std::max({around.x, around.y, around.z, 0.01f}), Tone(least));
    hue.x = std::max(hue.x, 0.94f * hue.y);  // green light makes skin look ill
    const Tone light = Blend(Tone(1), hue, (everywhere + below * spot.low) * spot.fromFace);
    return Lit(own, light * Blend(Tone(1), hue * darker, inShade * spot.shaded * spot.fromFace));
}

// What is bright behind her shines around her edges, and the setting's light on those that are turned to it. Thin locks
// consist of little else than edges, so they keep their hue.
Tone LightEdges(Tone own, const Spot& spot, const Color& glow) {
    constexpr float fromBehind = 0.6f, fromLight = 0.55f;
    const Tone hue = own / std::max({own.x, own.y, own.z, 0.05f});
    own = Screen(own, hue * hue * spot.around * spot.around * (fromBehind * SmoothStep(0.95f, 0.45f, spot.within)));
    return Screen(own, ToneOf(glow) * (fromLight * glow.a * spot.lit));
}

// A figure on a picture, and what is around her.
class Surroundings {
public:
    Surroundings(const Picture& art, const Picture& figure, int left, const FacePlace& face, Vector3 light)
        : size_(float(art.width), float(art.height)), face_(face), toLit_(Flat(light) * 18 * LengthsOn(art)), toShaded_(toLit_ * -1.7f),
          behind_(art.width, art.height, 6, [&](int x, int y) { return ToneOf(art.At(x, y)); }),
          near_(art.width, art.height, 3, [&](int x, int y) { return CoverAt(figure, x - left, y); }),
          within_(art.width, art.height, 1, [&](int x, int y) { return CoverAt(figure, x - left, y); }), towardLight_(within_), fromLight_(within_) {}

    void GoTo(int y) {
        y_ = float(y);
        const auto rowAbove = [&](Soft& of, float up) { return of.Row(std::clamp(y - int(up), 0, int(size_.y) - 1)); };
        colors_ = behind_.Row(y);
        nearness_ = near_.Row(y);
        own_ = within_.Row(y);
        lit_ = rowAbove(towardLight_, toLit_.y);
        shaded_ = rowAbove(fromLight_, toShaded_.y);
    }
    // In the row of the last GoTo: the colours behind her; how near she is, from 0 to 1; and a spot on her.
    Tone ColorAt(int x) const { return colors_[x]; }
    float NearnessAt(int x) const { return nearness_[x].w; }
    Spot SpotAt(int x) const {
        const auto openAt = [&](const Tone* covered, float column) {
            return SmoothStep(0.1f, 0.9f, 1 - covered[std::clamp(int(column), 0, int(size_.x) - 1)].w);
        };
        return {.around = colors_[x],
                .within = own_[x].w,
                .lit = openAt(lit_, float(x) + toLit_.x),
                .shaded = openAt(shaded_, float(x) + toShaded_.x),
                .low = SmoothStep(0.45f, 1.0f, y_ / size_.y),
                .fromFace = SmoothStep(0.35f, 0.75f, Maths::Distance({float(x), y_}, face_.middle) / face_.size)};
    }

private:
    static Tone CoverAt(const Picture& figure, int x, int y) { return Tone(x < 0 || x >= figure.width ? 0.0f : figure.At(x, y).a / 255.0f); }

    Vector2 size_;
    FacePlace face_;
    // To the right and up, in pixels: from an edge to where one sees whether it is turned to the light, or away.
    Vector2 toLit_, toShaded_;
    Soft behind_, near_, within_;   // the colours behind her, and where she is
    Soft towardLight_, fromLight_;  // the same as within_, for other rows: each Soft gives one row at a time
    const Tone *colors_, *nearness_, *own_, *lit_, *shaded_;
    float y_ = 0;
};

}  // namespace

FAST void AddFigure(Picture& art, const Picture& figure, int left, const FacePlace& face, Vector3 light, const Color& glow) {
    constexpr float halo = 0.45f;  // how much the setting's colours glow behind her
    Surroundings around(art, figure, left, face, light);
    for (int y = 0; y < art.height; ++y) {
        around.GoTo(y);
        for (int x = 0; x < art.width; ++x) {
            const Color32 own = x < left || x >= left + figure.width ? Color32{} : figure.At(x - left, y);
            const float nearness = around.NearnessAt(x);
            if (nearness <= 0.004f && own.a == 0) continue;
            const Tone back = ToneOf(art.At(x, y));
            Tone all = Blend(back, Screen(back, around.ColorAt(x)), nearness * halo);
            if (own.a) {
                const Spot spot = around.SpotAt(x);
                all = Blend(all, LightEdges(TakeHue(ToneOf(own), spot), spot, glow), own.a / 255.0f);
            }
            all.w = 1;
            art.At(x, y) = ToPixel(all);
        }
    }
}

// The shares of shade, of the beam and of warm light at each place.
static Soft LightsIn(const Picture& art, const PictureLight& light) {
    constexpr float shade = 0.55f, cornerShade = 0.35f, sideStrength = 0.42f, rayStrength = 0.16f;
    return Soft(art.width, art.height, 0, [&, slant = Slant(light.from, art)](int x, int y) {
        const Vector2 at{float(x), float(y)};
        const auto [near, middle, ray] = slant.At(x, y);
        float open = 1;  // not near a face
        for (const FacePlace& face : light.faces) open = std::min(open, SmoothStep(0.40f, 1.3f, Maths::Distance(at, face.middle) / face.size));
        float warmth = 0;
        for (const Glow& lamp : light.glows) warmth += 0.8f * SmoothStep(1, 0, Maths::Distance(at, lamp.middle) / lamp.reach);
        const float shaded = shade * SmoothStep(0.7f, -1.2f, near) + cornerShade * SmoothStep(0.7f, 1.9f, middle);
        const float lit = sideStrength * SmoothStep(0.0f, 1.5f, near) + rayStrength * ray;
        return Tone{shaded * open * light.color.a, lit * (0.25f + 0.75f * open) * light.color.a, warmth, 0};
    });
}

FAST void Develop(Picture& art, const PictureLight& light) {
    constexpr float shine = 0.20f, contrast = 0.45f, saturation = 1.14f;
    constexpr Tone warm{1, 0.72f, 0.34f, 1}, dusk{0.50f, 0.42f, 0.74f, 1};
    Soft bright(art.width, art.height, 4, [&](int x, int y) {
        const Tone tone = ToneOf(art.At(x, y));
        return tone * SmoothStep(0.72f, 0.98f, Lightness(tone));
    });
    Soft shares = LightsIn(art, light);
    const Tone glow = ToneOf(light.color);
    for (int y = 0; y < art.height; ++y) {
        const Tone *const glare = bright.Row(y), *const share = shares.Row(y);
        for (int x = 0; x < art.width; ++x) {
            Color32& pixel = art.At(x, y);
            Tone tone = Lit(ToneOf(pixel), Blend(Tone(1), dusk, share[x].x));
            tone += tone * (1 - tone) * warm * share[x].z;  // what is light already hardly changes
            tone = Screen(tone, glare[x] * shine + glow * share[x].y);
            tone -= tone * (1 - tone) * (1 - tone) * contrast;  // darkens what is dark; light skin keeps its colour
            tone = Blend(Tone(Lightness(tone)), tone, saturation);
            tone.w = 1;
            pixel = ToPixel(tone);
        }
    }
}

}  // namespace tools::figures

/*
 * Changes a picture in place: it tints and lights the pixels and lays sparks and halos over them.
 * Deepen takes a map of dusk, light and unevenness from DuskAndLight and sends each visible pixel
 * through it. AddSparks asks the same Slant how near the light a place is, so sparks shine where
 * Deepen brightens. AddHalos measures the picture as it is when called, so its strength depends on
 * what was painted before. Chance comes from a hash of place and seed, so equal input gives equal
 * results.
 */
#include "tools/figures/painting/Atmosphere.h"

#include "tools/figures/painting/Soft.h"

namespace tools::figures {

namespace {

float RandomAt(int x, int y, int seed) {
    // Unsigned numbers may overflow here: they wrap around, which mixes the bits.
    uint32_t n = uint32_t(x) * 374761393u + uint32_t(y) * 668265263u + uint32_t(seed) * 2246822519u;
    n = (n ^ (n >> 13)) * 1274126177u;
    // The upper 24 bits are kept because a float holds them exactly, so the result stays below 1.
    return float((n ^ (n >> 16)) >> 8) / float(1 << 24);
}

// Smooth random numbers from 0 to 1. x, y: measured in waves
float Waves(float x, float y, int seed) {
    // int() cuts towards zero, so x and y must not be negative.
    const int left = int(x), top = int(y);
    const float right = Smooth(x - float(left)), below = Smooth(y - float(top));
    const auto row = [&](int at) { return RandomAt(left, at, seed) * (1 - right) + RandomAt(left + 1, at, seed) * right; };
    return row(top) * (1 - below) + row(top + 1) * below;
}

// Makes pale colours stronger; strong ones hardly change.
Tone Vivid(Tone tone) {
    constexpr float strongest = 0.7f;
    const float most = std::max({tone.x, tone.y, tone.z}), least = std::min({tone.x, tone.y, tone.z});
    // From 1 for greys to nearly 0 for pure colours; 0.01 prevents 0 / 0 on black.
    const float paleness = (least + 0.01f) / (most + 0.01f);
    // A share above 1 goes past the tone, away from its grey: {0.5, 0.4, 0.3} has a paleness of
    // 0.61 and gets 1.43. This can push a channel below 0, hence the limit.
    return __builtin_elementwise_max(Blend(Tone(Lightness(tone)), tone, 1 + strongest * paleness), Tone(0));
}

}  // namespace

float MeanLightness(const Picture& art) {
    // `art` must have pixels, as the sum is divided by the number of samples.
    constexpr size_t step = 37;  // a sample is enough
    float sum = 0;
    int count = 0;
    for (size_t i = 0; i < art.pixels.size(); i += step, ++count) sum += Lightness(ToneOf(art.pixels[i]));
    return sum / float(count);
}

// For each place, the shares of dusk and of light, and a factor: colours are a little uneven, as if they were painted.
static Soft DuskAndLight(const Picture& art, const PictureLight& light) {
    constexpr float leastDusk = 0.06f, mostDusk = 0.50f, onSide = 0.28f, inRays = 0.24f, behindHeads = 0.24f, unevenness = 0.16f;
    return Soft(art.width, art.height, 0, [&, slant = Slant(light.from, art), length = LengthsOn(art)](int x, int y) {
        const auto [near, middle, ray] = slant.At(x, y);
        const float away = SmoothStep(0.3f, -1.3f, near), corner = SmoothStep(0.5f, 1.7f, middle),
                    low = SmoothStep(0.5f, 1, float(y) / float(art.height));
        // The weights add up to 1.8, so no single cause gives the full dusk, but two can, such as
        // 0.8 + 0.6.
        const float dusk = Maths::Lerp(leastDusk, mostDusk, std::min(1.0f, 0.8f * away + 0.6f * corner + 0.4f * low));
        float lit = onSide * SmoothStep(-0.1f, 1.5f, near) + inRays * ray;
        // The light behind each face is full up to 0.3 of its size and ends at 1.5. Neighbouring
        // faces add up.
        for (const FacePlace& face : light.faces)
            lit += behindHeads * SmoothStep(1.5f, 0.3f, Maths::Distance({float(x), float(y)}, face.middle) / face.size);
        const float across = float(x) / length, down = float(y) / length;
        const float clouds = Waves(across / 190, down / 130, 7) * 0.6f + Waves(across / 70, down / 50, 8) * 0.4f;
        // Clouds lie between 0 and 1, so the factor stays between 0.92 and 1.08.
        return Tone{dusk, lit, 1 + (clouds - 0.5f) * unevenness, 0};
    });
}

FAST void Deepen(Picture& art, float lightness, const PictureLight& light) {
    const float darker = Maths::Lerp(-0.45f, 0.80f, SmoothStep(0.10f, 0.75f, lightness));  // dark surroundings become brighter
    const Tone color = ToneOf(light.color), dusk = ToneOf(light.dusk);
    Soft shares = DuskAndLight(art, light);
    for (int y = 0; y < art.height; ++y) {
        const Tone* const share = shares.Row(y);
        for (int x = 0; x < art.width; ++x) {
            Color32& pixel = art.At(x, y);
            if (!pixel.a) continue;
            Tone tone = ToneOf(pixel) * share[x].z;
            // Black and white stay, middle tones move most: 0.5 becomes 0.3 if `darker` is 0.8,
            // and 0.61 if it is -0.45.
            tone *= 1 - darker * (1 - tone);
            // Dusk follows the pixel's own lightness, so the drawing stays visible in it.
            tone = Blend(tone, dusk * (0.14f + 0.85f * Lightness(tone)), share[x].x);
            // The calculations change the fourth channel too, so the old alpha is put back.
            const uint8_t alpha = pixel.a;
            pixel = ToPixel(Screen(Vivid(tone), color * color * share[x].y));
            pixel.a = alpha;
        }
    }
}

// Adds a round spark with a soft halo.
static void AddSpark(Picture& art, Vector2 middle, float radius, Tone light) {
    // The halo ends at three radii, so nothing visible is cut off.
    const int reach = int(radius * 3);
    for (int y = std::max(0, int(middle.y) - reach); y < std::min(art.height, int(middle.y) + reach + 1); ++y)
        for (int x = std::max(0, int(middle.x) - reach); x < std::min(art.width, int(middle.x) + reach + 1); ++x) {
            const float away = Maths::Distance({float(x), float(y)}, middle) / radius;
            const float share = std::min(1.0f, SmoothStep(1.2f, 0.6f, away) + 0.35f * SmoothStep(3, 0, away));
            Tone tone = Screen(ToneOf(art.At(x, y)), light * share);
            tone.w = 1;
            art.At(x, y) = ToPixel(tone);
        }
}

void AddSparks(Picture& art, const PictureLight& light) {
    // At twice the scale, a spark gets four times the pixels, so the number of sparks stays alike.
    const float scale = LengthsOn(art), area = 11000 * scale * scale;  // area: there is one for so many pixels
    constexpr Tone gold{1, 0.94f, 0.76f, 1};
    const int seed = int(light.from.x * 997 + light.from.y * 463);  // so that they are elsewhere on each picture
    const Slant slant(light.from, art);
    for (int i = 0; i < int(float(art.width * art.height) / area); ++i) {
        const auto random = [&](int part) { return RandomAt(i, part, seed); };
        const Vector2 middle(random(0) * float(art.width), random(1) * float(art.height));
        const auto [near, fromMiddle, ray] = slant.At(int(middle.x), int(middle.y));
        // The product of three random numbers makes most sparks small: three halves give 2.2, and
        // the limit is 6.6. Far from the light `near` can make the strength negative, so it is
        // clamped below.
        const float radius = 1.6f + 5 * random(2) * random(2) * random(2), strength = (0.45f + 0.3f * near + 0.3f * ray) * (0.5f + 0.5f * random(3));
        AddSpark(art, middle, radius * scale, Blend(ToneOf(light.color), gold, 0.5f) * Maths::Clamp01(strength));
    }
}

void AddHalos(Picture& art) {
    constexpr Tone warm{1, 0.62f, 0.30f, 1};
    constexpr float most = 1.0f, half = 0.25f;  // half: the blurred light at which a halo is half as strong as it can be
    const float strength = most * SmoothStep(0.62f, 0.38f, MeanLightness(art));  // in bright places, halos aren't seen
    if (strength == 0) return;
    Soft lights(art.width, art.height, 2, [&](int x, int y) {
        const Tone tone = ToneOf(art.At(x, y));
        return tone * SmoothStep(0.70f, 0.95f, Lightness(tone)) * SmoothStep(0.05f, 0.25f, tone.x - tone.z);  // lamps are yellow, clouds aren't
    });
    for (int y = 0; y < art.height; ++y) {
        const Tone* const light = lights.Row(y);
        for (int x = 0; x < art.width; ++x) {
            // Dividing by red alone keeps the hue. A blurred red of 0.25 gives 0.5, one of 0.75
            // gives 0.75, and 1 is never reached.
            Tone tone = Screen(ToneOf(art.At(x, y)), light[x] / (light[x].x + half) * warm * strength);
            tone.w = 1;
            art.At(x, y) = ToPixel(tone);
        }
    }
}

}  // namespace tools::figures

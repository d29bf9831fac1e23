#include "tools/figures/Iris.h"

#include "tools/figures/Curve.h"

namespace Figures {

Picture PaintIris(const IrisLook& look, int size, int fine) {
    Picture picture(size, size);
    const float wide = 0.332f * look.size, high = 0.432f * look.size;  // half the iris's width and height, as shares of the picture's
    const Color white{1, 1, 1}, black = look.color * 0.22f, rim = look.color * 0.34f;
    const auto paint = [&](float x, float y) {  // from -0.5 to 0.5, y up
        Color color = white;
        const float a = x / wide, b = (y - 0.012f) / high, r = std::sqrt(a * a + b * b), angle = std::atan2(b, a);
        // Soft edge into the white.
        const float inside = SmoothStep(1.03f, 0.97f, r);
        if (inside > 0) {
            // Dark above, glowing below.
            Color iris = Maths::Lerp(look.color * 0.62f, look.color, SmoothStep(0.75f, -0.05f, b));
            iris = Maths::Lerp(iris, look.light, SmoothStep(0.05f, -0.85f, b) * 0.85f);
            // Fine rays.
            const float rays = 0.5f + 0.5f * std::sin(angle * 23 + std::sin(angle * 7) * 1.7f);
            iris = Maths::Lerp(iris, iris * 0.86f, rays * SmoothStep(0.45f, 0.8f, r) * 0.6f);
            // A bright crescent near the lower edge.
            const float cy = b + 0.10f, crescent = std::sqrt(a * a * 1.05f + cy * cy);
            iris = Maths::Lerp(iris, Maths::Lerp(look.light, white, 0.45f), SmoothStep(0.62f, 0.70f, crescent) * SmoothStep(0.86f, 0.78f, crescent) * SmoothStep(-0.28f, -0.55f, b) * 0.8f);
            iris = Maths::Lerp(iris, rim, SmoothStep(0.84f, 0.93f, r));
            const float narrow = look.pattern == 3 ? 0.55f : 1, pa = a / (0.40f * narrow), pb = (b - 0.02f) / 0.42f;
            float pupil = std::sqrt(pa * pa + pb * pb);
            if (look.pattern == 1) pupil *= 1 - 0.30f * std::cos(5 * (std::atan2(pb, pa) - Maths::Pi / 2));
            if (look.pattern == 2) {
                const float hx = std::abs(pa), hy = pb + 0.25f - hx * 0.65f;
                pupil = std::sqrt(hx * hx + hy * hy) * 1.05f;
            }
            if (look.pattern == 4) iris = Maths::Lerp(iris, look.light, SmoothStep(0.04f, 0.0f, std::abs(r - 0.62f)) * 0.8f);
            iris = Maths::Lerp(iris, black, SmoothStep(1.08f, 0.90f, pupil));
            // The upper lid's shadow.
            iris = Maths::Lerp(iris, iris * 0.55f, SmoothStep(0.35f, 0.95f, b));
            color = Maths::Lerp(color, iris, inside);
        }
        return color;
    };
    for (int row = 0; row < size; ++row)
        for (int column = 0; column < size; ++column) {
            Color sum{0, 0, 0, 0};
            for (int i = 0; i < fine * fine; ++i)
                sum = sum + paint((column + (i % fine + 0.5f) / fine) / size - 0.5f, 0.5f - (row + (i / fine + 0.5f) / fine) / size);
            picture.At(column, row) = Maths::ToColor32(sum * (1.0f / (fine * fine)));
            picture.At(column, row).a = 255;
        }
    return picture;
}

}  // namespace Figures

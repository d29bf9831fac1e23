#include "tools/figures/Iris.h"

#include "tools/figures/Curve.h"

namespace Figures {

namespace {

// How far a place lies from the middle of a star or a heart; 1 is the edge.
float StarAt(float x, float y) {
    const float fifth = 2 * Maths::Pi / 5, angle = std::atan2(x, y), within = std::abs(angle - std::round(angle / fifth) * fifth);  // from the nearest tip
    return std::hypot(x, y) * std::cos(within - 1.13f) / std::cos(1.13f);
}
float HeartAt(float x, float y) {
    const float wide = std::abs(x), high = y + 0.22f - wide * 0.75f;
    return std::sqrt(wide * wide * 1.1f + high * high) * 1.15f;
}

// x and y go from -1 to 1 across the iris.
Color PaintAt(const IrisLook& look, float x, float y) {
    const Color deep = look.color * look.color * 0.62f + look.color * 0.10f;
    const float r = std::sqrt(x * x + y * y), angle = std::atan2(y, x);
    // Dark below the upper lid, glowing at the bottom.
    const float shadow = look.isSharp ? SmoothStep(0.10f, 0.17f, y + 0.25f * x * x) * 0.8f : SmoothStep(-0.05f, 0.75f, y);
    Color color = Maths::Lerp(look.color, deep, shadow);
    color = Maths::Lerp(color, look.light, SmoothStep(0.10f, -0.80f, y) * 0.85f);
    const float rays = 0.5f + 0.5f * std::sin(angle * 26 + std::sin(angle * 7) * 1.8f);
    color = Maths::Lerp(color, look.light, rays * SmoothStep(0.35f, 0.6f, r) * SmoothStep(0.9f, 0.7f, r) * SmoothStep(0.35f, -0.5f, y) * 0.35f);
    const float glow = SmoothStep(0.56f, 0.66f, r) * SmoothStep(0.84f, 0.74f, r) * SmoothStep(-0.30f, -0.62f, y);  // a bright crescent near the lower edge
    color = Maths::Lerp(color, Maths::Lerp(look.light, Color(1, 1, 1), 0.45f), glow * 0.7f);
    // The sky, mirrored in its upper half.
    const float sky = SmoothStep(0.72f, 0.60f, std::hypot(x * 0.86f, y - 0.06f)) * SmoothStep(0.10f, 0.42f, y);
    color = Maths::Lerp(color, Maths::Lerp(look.light, look.color, 0.45f), sky * 0.42f);
    if (look.pattern == 4) color = Maths::Lerp(color, look.light, SmoothStep(0.06f, 0.0f, std::abs(r - 0.64f)) * 0.9f);
    // The pupil isn't quite black, so that it doesn't look like a hole.
    const bool isNarrow = look.pattern == 3, hasShape = look.pattern == 1 || look.pattern == 2;
    const float px = x / (isNarrow ? 0.17f : hasShape ? 0.47f : 0.37f * look.pupil), py = (y - (hasShape ? -0.06f : 0.04f)) / (isNarrow ? 0.60f : hasShape ? 0.50f : 0.42f * look.pupil), pupil = std::hypot(px, py);
    color = Maths::Lerp(color, Maths::Lerp(deep * 0.28f, deep * 0.75f, SmoothStep(0.2f, -1.0f, py)), SmoothStep(1.14f, 0.90f, pupil));
    if (hasShape) {
        const float shape = look.pattern == 1 ? StarAt(px, py) : HeartAt(px, py);
        color = Maths::Lerp(color, Maths::Lerp(look.light, look.color, 0.25f), SmoothStep(0.98f, 0.86f, shape));
    }
    // A dark rim, stronger above.
    color = Maths::Lerp(color, deep * 0.5f, SmoothStep(0.80f - 0.05f * y, 0.95f, r) * (0.72f + 0.28f * y));
    return color * (1 - 0.42f * SmoothStep(0.42f, 0.95f, y));  // the lid's shadow
}

}  // namespace

Picture PaintIris(const IrisLook& look, int size, int fine) {
    Picture picture(size, size);
    const float wide = 0.338f * look.size, high = 0.388f * look.size, up = 0.050f;  // half the iris's width and height, and its middle: shares of the picture's size
    const auto paint = [&](float x, float y) {  // from -0.5 to 0.5, y up
        const float a = x / wide, b = (y - up) / high, inside = SmoothStep(1.02f, 0.96f, std::hypot(a, b));
        return inside > 0 ? Maths::Lerp(Color(1, 1, 1), PaintAt(look, a, b), inside) : Color(1, 1, 1);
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

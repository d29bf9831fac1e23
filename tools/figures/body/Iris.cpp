// Paints the texture of eyes. Face.h declares PaintIris.
#include "tools/figures/body/Face.h"

#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

// How far a place lies from the middle of a star; 1 is the edge.
float StarAt(float x, float y) {
    const float fifth = 2 * Maths::Pi / 5, angle = std::atan2(x, y), within = std::abs(angle - std::round(angle / fifth) * fifth);  // from the nearest tip
    return std::hypot(x, y) * std::cos(within - 1.13f) / std::cos(1.13f);
}

// x and y go from -1 to 1 across the iris. It is dark below the upper lid and glows from below, in clear shapes.
Color PaintAt(const IrisLook& look, float x, float y) {
    const Color white{1, 1, 1}, deep = look.color * look.color * 0.50f + look.color * 0.06f, glow = Maths::Lerp(look.light, look.color, 0.30f);
    const float r = std::hypot(x, y), angle = std::atan2(y, x);
    Color color = Maths::Lerp(look.color, glow, SmoothStep(0.0f, -0.85f, y));
    // Short rays around the pupil, longest below it.
    const float rays = 0.5f + 0.5f * std::sin(angle * 22 + std::sin(angle * 5) * 1.6f);
    color = Maths::Lerp(color, look.light, rays * SmoothStep(0.36f, 0.50f, r) * SmoothStep(0.84f, 0.62f, r) * SmoothStep(0.30f, -0.45f, y) * 0.5f);
    // The lid's shadow has a clear, hollow edge; the sky is mirrored in it.
    const float edge = 0.20f - 0.30f * x * x, shadow = look.isSharp ? SmoothStep(edge - 0.10f, edge - 0.02f, y) : SmoothStep(edge - 0.16f, edge + 0.14f, y);
    color = Maths::Lerp(color, Maths::Lerp(look.color, deep, 0.45f + 0.55f * SmoothStep(0.0f, 0.8f, y)), shadow);
    const float sky =
        SmoothStep(0.80f, 0.68f, std::hypot(x, y * 1.05f)) * SmoothStep(0.58f, 0.68f, std::hypot(x * 0.92f, y * 1.05f + 0.10f)) * SmoothStep(0.12f, 0.35f, y);
    color = Maths::Lerp(color, Maths::Lerp(look.light, look.color, 0.5f), sky * 0.55f);
    if (look.pattern == IrisLook::Ringed) color = Maths::Lerp(color, look.light, SmoothStep(0.06f, 0.0f, std::abs(r - 0.64f)) * 0.9f);
    // The pupil isn't quite black, so that it doesn't look like a hole.
    const bool isNarrow = look.pattern == IrisLook::Narrow, isStar = look.pattern == IrisLook::Star;
    const float width = isNarrow ? 0.17f : isStar ? 0.47f : 0.34f * look.pupil, height = isNarrow ? 0.60f : isStar ? 0.50f : 0.40f * look.pupil;
    const float px = x / width, py = (y - (isStar ? -0.06f : 0.06f)) / height, pupil = std::hypot(px, py);
    color = Maths::Lerp(color, Maths::Lerp(deep * 0.45f, Maths::Lerp(deep, look.color, 0.25f), SmoothStep(0.1f, -1.0f, py)), SmoothStep(1.10f, 0.96f, pupil));
    if (isStar) color = Maths::Lerp(color, Maths::Lerp(look.light, look.color, 0.25f), SmoothStep(0.98f, 0.86f, StarAt(px, py)));
    // A bright crescent near the lower edge, and a dark rim that is thin below.
    const float crescent = SmoothStep(0.62f, 0.67f, r) * SmoothStep(0.84f, 0.78f, std::hypot(x * 0.96f, y - 0.03f)) * SmoothStep(-0.34f, -0.52f, y + 0.10f * x);
    color = Maths::Lerp(color, Maths::Lerp(look.light, white, 0.55f), crescent * 0.85f);
    const float rim = 0.86f - 0.07f * y;
    return Maths::Lerp(color, Maths::Lerp(look.color * 0.75f, deep * 0.6f, SmoothStep(-0.8f, 0.3f, y)), SmoothStep(rim - 0.05f, rim + 0.03f, r));
}

}  // namespace

Picture PaintIris(const IrisLook& look, int size, int fine) {
    Picture picture(size, size);
    // Half the iris's width and height, and its middle: shares of the picture's size.
    const float width = 0.368f * look.size, height = 0.415f * look.size, up = 0.056f;
    const auto paint = [&](float x, float y) {  // from -0.5 to 0.5, y up
        const float a = x / width, b = (y - up) / height, inside = SmoothStep(1.01f, 0.97f, std::hypot(a, b));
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

}  // namespace tools::figures

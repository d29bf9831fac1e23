// Paints the texture of eyes. Face.h declares PaintIris.
#include "tools/figures/body/Face.h"

#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

// How far a point lies from the middle of a star; 1 is the edge.
float StarAt(float x, float y) {
    // within: the angle to the nearest tip
    const float fifth = 2 * Maths::Pi / 5, angle = std::atan2(x, y), within = std::abs(angle - std::round(angle / fifth) * fifth);
    return std::hypot(x, y) * std::cos(within - 1.13f) / std::cos(1.13f);
}

// The colour of one point of an iris, which is dark below the upper lid and glows from below, in clear shapes. Each function paints a layer over
// the colour below it.
struct IrisPoint {
    const IrisLook& look;
    float x, y;  // from -1 to 1 across the iris
    float fromMiddle = std::hypot(x, y);
    Color deep = look.color * look.color * 0.50f + look.color * 0.06f;

    Color Mixed(float share) const { return Maths::Lerp(look.light, look.color, share); }  // of the light and the upper colour

    Color Ground() const { return Maths::Lerp(look.color, Mixed(0.30f), SmoothStep(0.0f, -0.85f, y)); }

    // Short rays around the pupil, longest below it.
    Color Rays(const Color& below) const {
        const float angle = std::atan2(y, x), rays = 0.5f + 0.5f * std::sin(angle * 22 + std::sin(angle * 5) * 1.6f);
        const float inner = SmoothStep(0.36f, 0.50f, fromMiddle), outer = SmoothStep(0.84f, 0.62f, fromMiddle);
        return Maths::Lerp(below, look.light, rays * inner * outer * SmoothStep(0.30f, -0.45f, y) * 0.5f);
    }

    // The lid's shadow has a clear, hollow edge.
    Color LidShadow(const Color& below) const {
        const float edge = 0.22f - 0.30f * x * x;
        const float shadow = look.isSharp ? SmoothStep(edge - 0.10f, edge - 0.02f, y) : SmoothStep(edge - 0.16f, edge + 0.14f, y);
        return Maths::Lerp(below, Maths::Lerp(look.color, deep, 0.45f + 0.55f * SmoothStep(0.0f, 0.8f, y)), shadow);
    }

    // The sky, mirrored in the shadow: a thin arch.
    Color Sky(const Color& below) const {
        const float outer = SmoothStep(0.80f, 0.68f, std::hypot(x, y * 1.05f)),
                    inner = SmoothStep(0.58f, 0.68f, std::hypot(x * 0.92f, y * 1.05f + 0.10f));
        return Maths::Lerp(below, Mixed(0.5f), outer * inner * SmoothStep(0.12f, 0.35f, y) * 0.55f);
    }

    Color Ring(const Color& below) const {
        if (look.pattern != IrisLook::Ringed) return below;
        return Maths::Lerp(below, look.light, SmoothStep(0.06f, 0.0f, std::abs(fromMiddle - 0.64f)) * 0.9f);
    }

    // It isn't quite black, so that it doesn't look like a hole.
    Color Pupil(const Color& below) const {
        const bool isNarrow = look.pattern == IrisLook::Narrow, isStar = look.pattern == IrisLook::Star;
        const float width = isNarrow ? 0.17f : isStar ? 0.43f : 0.34f * look.pupil, height = isNarrow ? 0.60f : isStar ? 0.46f : 0.40f * look.pupil;
        const float across = x / width, up = (y - (isStar ? 0.03f : 0.06f)) / height;  // in the pupil, from -1 to 1
        const Color own = Maths::Lerp(deep * 0.45f, Maths::Lerp(deep, look.color, 0.25f), SmoothStep(0.1f, -1.0f, up));
        const Color pupil = Maths::Lerp(below, own, SmoothStep(1.10f, 0.96f, std::hypot(across, up)));
        return isStar ? Maths::Lerp(pupil, Mixed(0.25f), SmoothStep(0.98f, 0.86f, StarAt(across, up))) : pupil;
    }

    // A bright one near the lower edge.
    Color Crescent(const Color& below) const {
        const float inner = SmoothStep(0.62f, 0.67f, fromMiddle), outer = SmoothStep(0.84f, 0.78f, std::hypot(x * 0.96f, y - 0.03f));
        return Maths::Lerp(below, Maths::Lerp(look.light, Color(1, 1, 1), 0.55f), inner * outer * SmoothStep(-0.34f, -0.52f, y + 0.10f * x) * 0.85f);
    }

    // A dark one that is thin below.
    Color Rim(const Color& below) const {
        const float rim = 0.86f - 0.07f * y;
        const Color own = Maths::Lerp(look.color * 0.75f, deep * 0.6f, SmoothStep(-0.8f, 0.3f, y));
        return Maths::Lerp(below, own, SmoothStep(rim - 0.05f, rim + 0.03f, fromMiddle));
    }

    Color Painted() const { return Rim(Crescent(Pupil(Ring(Sky(LidShadow(Rays(Ground()))))))); }
};

}  // namespace

Picture PaintIris(const IrisLook& look, int size, int fine) {
    Picture picture(size, size);
    // Half the iris's width and height, and its middle: shares of the picture's size.
    const float width = 0.368f * look.size, height = 0.415f * look.size, up = 0.060f;
    const auto paint = [&](float x, float y) {  // from -0.5 to 0.5, y up
        const float a = x / width, b = (y - up) / height, inside = SmoothStep(1.01f, 0.97f, std::hypot(a, b));
        return inside > 0 ? Maths::Lerp(Color(1, 1, 1), IrisPoint{look, a, b}.Painted(), inside) : Color(1, 1, 1);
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

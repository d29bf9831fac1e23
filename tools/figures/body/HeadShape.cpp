// The form of the skull and the face. Face.h declares this class.
#include "tools/figures/body/Face.h"

namespace tools::figures {

// Raises the size of a value and keeps its sign, since std::pow gives NaN for a negative base with
// a broken exponent: Power(-0.25, 0.5) is -0.5.
static float Power(float value, float exponent) { return std::copysign(std::pow(std::abs(value), exponent), value); }

HeadShape::HeadShape(const FaceCut& cut) {
    // The usual 0.5 becomes 0 and leaves the widths below as they stand; 0 becomes -0.525 and 1
    // becomes 0.6.
    const float round = (cut.round - 0.5f) * (cut.round < 0.5f ? 1.05f : 1.2f), jaw = 1.2f * cut.jaw;
    const float low = round < 0 ? 0.6f * round : round;  // narrow faces stay round near the chin, or they would be triangles
    // Each entry is {metres above the chin, value}: below 0.05 chin and mouth, below 0.115 nose and eyes, then forehead and top.
    width_ = {{0, 0.0045f + jaw * 0.0028f},
              {0.0035f, 0.0152f + low * 0.0030f + jaw * 0.0046f},
              {0.012f, 0.0318f + low * 0.0086f + jaw * 0.0060f},
              {0.024f, 0.0520f + low * 0.0145f + jaw * 0.0058f},
              {0.042f, 0.0704f + round * 0.0155f + jaw * 0.0036f},
              {0.064f, 0.0795f + round * 0.0110f},
              {0.090f, 0.0832f + round * 0.0034f},
              {0.118f, 0.0868f},
              {0.145f, 0.0872f},
              {0.170f, 0.0835f},
              {0.192f, 0.0740f},
              {0.210f, 0.0590f},
              {0.223f, 0.0400f},
              {0.230f, 0.0190f},
              {0.232f, 0.001f}};
    front_ = {{0, 0.0515f},      {0.005f, 0.0615f}, {0.013f, 0.0662f}, {0.022f, 0.0672f}, {0.032f, 0.0700f}, {0.045f, 0.0726f},
              {0.060f, 0.0734f}, {0.078f, 0.0722f}, {0.095f, 0.0738f}, {0.125f, 0.0785f}, {0.155f, 0.0770f}, {0.180f, 0.0695f},
              {0.203f, 0.0550f}, {0.220f, 0.0380f}, {0.230f, 0.0200f}, {0.232f, 0.007f}};
    back_ = {{0, 0.045f},       {0.003f, 0.035f},  {0.008f, 0.022f},  {0.015f, 0.007f},  {0.025f, -0.008f}, {0.037f, -0.021f},
             {0.050f, -0.034f}, {0.066f, -0.058f}, {0.090f, -0.083f}, {0.120f, -0.098f}, {0.150f, -0.100f}, {0.178f, -0.090f},
             {0.202f, -0.068f}, {0.220f, -0.040f}, {0.230f, -0.014f}, {0.232f, 0.005f}};
    widest_ = {{0, 0.047f}, {0.004f, 0.041f}, {0.012f, 0.031f}, {0.024f, 0.0180f}, {0.040f, 0.0085f}};  // toward the chin, it lies further in front
    nose_ = cut.nose;
}

// Each height is a rounded outline in two halves. They share the width but have their own depths,
// and meet at the widest place, where the cosine is 0.
Vector3 HeadShape::Plain(float angle, float height) const {
    const float s = std::sin(angle), c = std::cos(angle);
    const float middle = widest_(height), depth = c > 0 ? front_(height) - middle : middle - back_(height);
    // Where this is 1, the front's exponent falls from 0.9 to 0.56. At a cosine of 0.5 the surface
    // then keeps 0.68 of its depth instead of 0.54.
    const float flat = SmoothStep(0.030f, 0.055f, height) * SmoothStep(0.125f, 0.095f, height);  // else eyes would slant when seen from above
    return {width_(height) * Power(s, 0.92f), Chin + height, middle + depth * Power(c, c > 0 ? 0.9f - 0.34f * flat : 1)};
}

Vector3 HeadShape::At(float angle, float height) const {
    Vector3 at = Plain(angle, height);
    // Farther out the bumps have practically faded, so this limit leaves no visible step.
    if (std::abs(angle) < 1.2f && height < 0.1f) {
        const auto near = [&](float y, float width, float size) {  // 1 at this height in the middle of the face, 0 away from it
            const float a = at.x / width, b = (height - y) / size;
            return std::exp(-0.5f * (a * a + b * b));
        };
        // With a usual nose, the middle at height 0.053 comes forward by 6.6 mm from the tip and
        // 1.1 mm from the bridge.
        const float tip = 0.0066f * near(Nose, 0.0044f, 0.0052f), bridge = 0.0022f * near(0.066f, 0.0052f, 0.011f),
                    lips = 0.0022f * near(0.030f, 0.012f, 0.006f);
        // Only z changes, so AngleOf, which inverts the x of Plain, also holds for this surface.
        at.z += nose_ * (tip + bridge) + lips;
    }
    return at;
}

// Covers the front half only. An x beyond the head's width is clamped and gives the side, a
// quarter turn from the front.
float HeadShape::AngleOf(float x, float height) const { return std::asin(std::clamp(Power(x / width_(height), 1 / 0.92f), -1.0f, 1.0f)); }

// Crosses two short differences on Plain, so nose and lips don't tilt the result.
Vector3 HeadShape::Normal(float angle, float height) const {
    constexpr float step = 0.004f;
    const Vector3 around = Plain(angle + 0.03f, height) - Plain(angle - 0.03f, height);
    // At chin and top one end is clamped, so the slope is taken from one side there.
    const Vector3 up = Plain(angle, std::min(height + step, Top)) - Plain(angle, std::max(height - step, 0.0f));
    // The product of such short vectors is tiny; enlarging it before normalizing keeps its
    // direction.
    return Maths::Normalize(Maths::Cross(around, up) * 1e4f);
}

Vector3 HeadShape::OnFront(float x, float height, float lift) const {
    const float angle = AngleOf(x, height);
    return At(angle, height) + Normal(angle, height) * lift;
}

// Tests against plain half ellipses, without the exponents of Plain or the bumps of At, so its
// surface differs slightly from theirs.
bool HeadShape::Has(Vector3 at) const {
    const float height = at.y - Chin;
    if (height <= 0 || height >= Top) return false;
    const float widest = widest_(height), end = at.z > widest ? front_(height) : back_(height);
    const float x = at.x / width_(height), z = (at.z - widest) / (end - widest);
    return x * x + z * z < 1;
}

// Halves the interval 18 times, down to less than a micrometre. This needs Middle inside the skull
// and every surface point nearer than 0.2 m.
Vector3 HeadShape::Toward(Vector3 direction, float lift) const {
    direction = Maths::Normalize(direction);
    float inside = 0, outside = 0.2f;  // distances from the middle
    for (int step = 0; step < 18; ++step) {
        const float distance = (inside + outside) / 2;
        if (Has(Middle + direction * distance)) inside = distance;
        else outside = distance;
    }
    // The lift follows the ray, not the surface's normal as in OnFront.
    return Middle + direction * (inside + lift);
}

}  // namespace tools::figures

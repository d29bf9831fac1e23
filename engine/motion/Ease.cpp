/*
 * Computes eased progress from linear progress, one formula for each EaseType. Most in-out curves
 * are two half-size curves joined at t = 0.5, and the bounce and elastic families share the
 * helpers Bounce and Wave. EaseNamed turns a name into a type by its place in a table.
 */
#include "engine/motion/Ease.h"

#include <algorithm>
#include <cmath>
#include <iterator>

namespace {

constexpr float Pi = 3.1415927f, TwoPi = 6.2831855f;

// Four parabolas of the same steepness, since 7.5625 is 2.75 squared. Each piece ends at 1: the
// second has its lowest point, 0.75, at 1.5 / 2.75, and at 2 / 2.75 it gives 0.25 + 0.75.
float Bounce(float t) {
    if (t < 1 / 2.75f) return 7.5625f * t * t;
    if (t < 2 / 2.75f) {
        t -= 1.5f / 2.75f;
        return 7.5625f * t * t + 0.75f;
    }
    if (t < 2.5f / 2.75f) {
        t -= 2.25f / 2.75f;
        return 7.5625f * t * t + 0.9375f;
    }
    t -= 2.625f / 2.75f;
    return 7.5625f * t * t + 0.984375f;
}

// A sine wave whose size changes with a power of two. `shift` is chosen so that At(0, 0) is -1,
// which makes the elastic curves meet their end values.
struct Wave {
    float amplitude, period, shift;
    Wave(const Ease& ease, float ownPeriod) : amplitude(1), period(ease.period == 0 ? ownPeriod : ease.period), shift(period / 4) {
        // Amplitudes below 1, including the default 0, count as 1, because the arcsine below has
        // no result for 1 / amplitude above 1.
        if (ease.amplitude < 1) return;
        amplitude = ease.amplitude;
        // With amplitude 2 the arcsine is a twelfth of a full turn, so the shift is period / 12,
        // and 2 * sin(-30 degrees) is again -1.
        shift = period / TwoPi * std::asin(1 / amplitude);
    }
    float At(float power, float t) const { return amplitude * std::exp2(power) * std::sin((t - shift) * TwoPi / period); }
};

}  // namespace

float Ease::operator()(float t) const {
    // Runs from 0 to 2, so that the first half of an in-out curve has u < 1. For the second half,
    // v = u - 2 runs from -1 to 0.
    const float u = 2 * t;
    float v;
    switch (type) {
        case EaseType::Linear: return t;

        case EaseType::InSine: return 1 - std::cos(t * Pi / 2);
        case EaseType::OutSine: return std::sin(t * Pi / 2);
        case EaseType::InOutSine: return -0.5f * (std::cos(Pi * t) - 1);

        case EaseType::InQuad: return t * t;
        case EaseType::OutQuad: return -(t - 2) * t;
        case EaseType::InOutQuad: return u < 1 ? 0.5f * u * u : -0.5f * ((u - 1) * (u - 3) - 1);

        case EaseType::InCubic: return t * t * t;
        case EaseType::OutCubic: v = t - 1; return v * v * v + 1;
        // At t = 0.75, v is -0.5 and the result is 0.5 * (-0.125 + 2) = 0.9375.
        case EaseType::InOutCubic: v = u - 2; return u < 1 ? 0.5f * u * u * u : 0.5f * (v * v * v + 2);

        case EaseType::InQuart: return t * t * t * t;
        case EaseType::OutQuart: v = t - 1; return -(v * v * v * v - 1);
        case EaseType::InOutQuart: v = u - 2; return u < 1 ? 0.5f * u * u * u * u : -0.5f * (v * v * v * v - 2);

        case EaseType::InQuint: return t * t * t * t * t;
        case EaseType::OutQuint: v = t - 1; return v * v * v * v * v + 1;
        case EaseType::InOutQuint: v = u - 2; return u < 1 ? 0.5f * u * u * u * u * u : 0.5f * (v * v * v * v * v + 2);

        // The power is still 1/1024 at t = 0, so the exact end is given separately. The other
        // exponential curves do the same at their ends.
        case EaseType::InExpo: return t == 0 ? 0 : std::exp2(10 * (t - 1));
        case EaseType::OutExpo: return t == 1 ? 1 : 1 - std::exp2(-10 * t);
        case EaseType::InOutExpo:
            if (t == 0 || t == 1) return t;
            return u < 1 ? 0.5f * std::exp2(10 * (u - 1)) : 0.5f * (2 - std::exp2(-10 * (u - 1)));

        // Needs t no greater than 1: beyond that the root of a negative number gives NaN.
        case EaseType::InCircle: return -(std::sqrt(1 - t * t) - 1);
        case EaseType::OutCircle: v = t - 1; return std::sqrt(1 - v * v);
        case EaseType::InOutCircle: v = u - 2; return u < 1 ? -0.5f * (std::sqrt(1 - u * u) - 1) : 0.5f * (std::sqrt(1 - v * v) + 1);

        // Dips below 0 first: with the default overshoot, t = 0.5 gives about -0.088.
        case EaseType::InBack: return t * t * ((overshoot + 1) * t - overshoot);
        case EaseType::OutBack: v = t - 1; return v * v * ((overshoot + 1) * v + overshoot) + 1;
        case EaseType::InOutBack: {
            // Each half is drawn at half height, and uses a larger overshoot: 1.70158 becomes
            // about 2.595.
            const float s = overshoot * 1.525f;
            v = u - 2;
            return u < 1 ? 0.5f * u * u * ((s + 1) * u - s) : 0.5f * (v * v * ((s + 1) * v + s) + 2);
        }

        // The wave run backwards and negated. It would miss 0 slightly at t = 0, so both ends are
        // returned as they are.
        case EaseType::InElastic: return t == 0 || t == 1 ? t : -Wave(*this, 0.3f).At(10 * (t - 1), t - 1);
        case EaseType::OutElastic: return t == 0 || t == 1 ? t : Wave(*this, 0.3f).At(-10 * t, t) + 1;
        case EaseType::InOutElastic: {
            if (t == 0 || u == 2) return t;
            const Wave wave(*this, 0.3f * 1.5f);
            v = u - 1;
            // The halves meet at v = 0, where the wave is -1: both formulas give 0.5.
            return u < 1 ? -0.5f * wave.At(10 * v, v) : 0.5f * wave.At(-10 * v, v) + 1;
        }

        case EaseType::InBounce: return 1 - Bounce(1 - t);
        case EaseType::OutBounce: return Bounce(t);
        // At t = 0.25, Bounce(0.5) is 0.765625, so the result is 0.5 * 0.234375, about 0.117.
        case EaseType::InOutBounce: return t < 0.5f ? 0.5f * (1 - Bounce(1 - u)) : 0.5f * Bounce(u - 1) + 0.5f;
    }
    // Reached only if `type` holds a number that is no enumerator.
    return t;
}

// The place of a name in the table is the value of its EaseType, so both must keep the same order:
// "easeInOutCirc" has index 21, as InOutCircle has. Upper and lower case must match.
EaseType EaseNamed(std::string_view name) {
    // clang-format off
    static constexpr std::string_view names[] = {
        "linear",
        "easeInSine", "easeOutSine", "easeInOutSine",
        "easeInQuad", "easeOutQuad", "easeInOutQuad",
        "easeInCubic", "easeOutCubic", "easeInOutCubic",
        "easeInQuart", "easeOutQuart", "easeInOutQuart",
        "easeInQuint", "easeOutQuint", "easeInOutQuint",
        "easeInExpo", "easeOutExpo", "easeInOutExpo",
        "easeInCirc", "easeOutCirc", "easeInOutCirc",
        "easeInBack", "easeOutBack", "easeInOutBack",
        "easeInElastic", "easeOutElastic", "easeInOutElastic",
        "easeInBounce", "easeOutBounce", "easeInOutBounce",
    };
    // clang-format on
    const auto found = std::ranges::find(names, name);
    return found == std::end(names) ? EaseType::Linear : EaseType(found - std::begin(names));
}

DESCRIBE_ENUM(EaseType, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
              InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCircle, OutCircle,
              InOutCircle, InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic, InBounce, OutBounce, InOutBounce)

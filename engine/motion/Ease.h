// The easing curves: progress in, eased progress out. Nothing is clamped, and results may leave 0..1.
#pragma once
#include <cstdint>
#include <string_view>

#include "engine/core/Fields.h"

// clang-format off
enum class EaseType : uint8_t {
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InExpo, OutExpo, InOutExpo,
    InCircle, OutCircle, InOutCircle,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce,
};
// clang-format on
ENUM_NAMES(EaseType)

struct Ease {
    static constexpr float DefaultOvershoot = 1.70158f;

    EaseType type = EaseType::Linear;
    float overshoot = DefaultOvershoot;  // of the back curves
    float amplitude = 0, period = 0;     // of the elastic curves; 0: the curve's default

    constexpr Ease() = default;
    constexpr Ease(EaseType type) : type(type) {}
    constexpr Ease(EaseType type, float overshoot) : type(type), overshoot(overshoot) {}
    constexpr Ease(EaseType type, float amplitude, float period) : type(type), amplitude(amplitude), period(period) {}

    float operator()(float t) const;
};

// Finds a curve by its common name, such as "easeInOutCirc". Any other text gives the linear curve.
EaseType EaseNamed(std::string_view name);

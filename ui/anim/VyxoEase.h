// The easing curves of the widget library: values that are passed by copy.
#pragma once
#include <optional>

#include "engine/motion/Ease.h"

namespace Vyxo::Easing {

struct VyxoEaseBase : ::Ease {  // linear by default
    constexpr VyxoEaseBase() = default;
    constexpr VyxoEaseBase(::Ease ease) : ::Ease(ease) {}
    constexpr VyxoEaseBase(EaseType type) : ::Ease(type) {}
    float Calculate(float position) const { return (*this)(position); }
};

template <EaseType Type>
struct Curve : VyxoEaseBase {
    constexpr Curve() : VyxoEaseBase(Type) {}
};

using VyxoEaseLinear = Curve<EaseType::Linear>;
using VyxoEaseInSine = Curve<EaseType::InSine>;
using VyxoEaseOutSine = Curve<EaseType::OutSine>;
using VyxoEaseInOutSine = Curve<EaseType::InOutSine>;
using VyxoEaseInQuad = Curve<EaseType::InQuad>;
using VyxoEaseOutQuad = Curve<EaseType::OutQuad>;
using VyxoEaseInOutQuad = Curve<EaseType::InOutQuad>;
using VyxoEaseInCubic = Curve<EaseType::InCubic>;
using VyxoEaseOutCubic = Curve<EaseType::OutCubic>;
using VyxoEaseInOutCubic = Curve<EaseType::InOutCubic>;
using VyxoEaseInQuart = Curve<EaseType::InQuart>;
using VyxoEaseOutQuart = Curve<EaseType::OutQuart>;
using VyxoEaseInOutQuart = Curve<EaseType::InOutQuart>;
using VyxoEaseInQuint = Curve<EaseType::InQuint>;
using VyxoEaseOutQuint = Curve<EaseType::OutQuint>;
using VyxoEaseInOutQuint = Curve<EaseType::InOutQuint>;
using VyxoEaseInExpo = Curve<EaseType::InExpo>;
using VyxoEaseOutExpo = Curve<EaseType::OutExpo>;
using VyxoEaseInOutExpo = Curve<EaseType::InOutExpo>;
using VyxoEaseInCircle = Curve<EaseType::InCircle>;
using VyxoEaseOutCircle = Curve<EaseType::OutCircle>;
using VyxoEaseInOutCircle = Curve<EaseType::InOutCircle>;
using VyxoEaseInBack = Curve<EaseType::InBack>;
using VyxoEaseOutBack = Curve<EaseType::OutBack>;
using VyxoEaseInOutBack = Curve<EaseType::InOutBack>;
using VyxoEaseInElastic = Curve<EaseType::InElastic>;
using VyxoEaseOutElastic = Curve<EaseType::OutElastic>;
using VyxoEaseInOutElastic = Curve<EaseType::InOutElastic>;
using VyxoEaseInBounce = Curve<EaseType::InBounce>;
using VyxoEaseOutBounce = Curve<EaseType::OutBounce>;
using VyxoEaseInOutBounce = Curve<EaseType::InOutBounce>;

enum class EasingType { Linear, Sine, Quad, Cubic, Quart, Quint, Expo, Circle, Back, Elastic, Bounce };
enum class EasingInOutType { In, Out, InOut };
ENUM_NAMES(EasingType)
ENUM_NAMES(EasingInOutType)

namespace VyxoEasingUtility {
// Returns none if the arguments name no curve.
std::optional<VyxoEaseBase> GetEasing(EasingType type, EasingInOutType inOutType);
}  // namespace VyxoEasingUtility

}  // namespace Vyxo::Easing

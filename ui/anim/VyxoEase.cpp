#include "ui/anim/VyxoEase.h"

namespace Vyxo::Easing {

std::optional<VyxoEaseBase> VyxoEasingUtility::GetEasing(EasingType type, EasingInOutType inOutType) {
    const int family = int(type), way = int(inOutType);
    if (type == EasingType::Linear) return VyxoEaseLinear();
    if (family < 0 || family > int(EasingType::Bounce) || way < 0 || way > int(EasingInOutType::InOut)) return {};
    return VyxoEaseBase(EaseType(int(EaseType::InSine) + (family - 1) * 3 + way));
}

DESCRIBE_ENUM(EasingType, Linear, Sine, Quad, Cubic, Quart, Quint, Expo, Circle, Back, Elastic, Bounce)
DESCRIBE_ENUM(EasingInOutType, In, Out, InOut)

}  // namespace Vyxo::Easing

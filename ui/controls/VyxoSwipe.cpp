#include "ui/controls/VyxoSwipe.h"

#include <cmath>

namespace Vyxo::Components {

void VyxoSwipe::OnDrag(const PointerEvent& event) {
    constexpr float unitsInPixel = 720.0f / 1080;  // SwipeDistance is in pixels of a screen whose short side is 1080
    const Vector2 by = event.movement;
    if (!checkSwipe_ || std::hypot(by.x, by.y) <= SwipeDistance * unitsInPixel) return;
    const bool isHorizontal = std::abs(by.x) > std::abs(by.y);
    if (isHorizontal ? IgnoreHorizontal : IgnoreVertical) return;
    checkSwipe_ = false;
    SwipeEvent(isHorizontal ? (by.x < 0 ? SwipeDirection::Left : SwipeDirection::Right) : (by.y < 0 ? SwipeDirection::Down : SwipeDirection::Up));
}

DESCRIBE_ENUM(VyxoSwipe::SwipeDirection, Left, Up, Right, Down)

}  // namespace Vyxo::Components

DESCRIBE(Vyxo::Components::VyxoSwipe, FIELDS(SwipeDistance, IgnoreVertical, IgnoreHorizontal, SwipeEvent))

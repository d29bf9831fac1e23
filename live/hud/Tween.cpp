/*
 * Moves an object by steps in local coordinates, into which anchored targets are converted first.
 * Begin stores the goal and the time, and OnStep uses them up.
 */
#include "live/hud/Tween.h"

#include <algorithm>

#include "engine/core/FrameTime.h"
#include "engine/core/SceneObject.h"
#include "engine/toolkit/Canvas.h"

namespace Ovra::Live {

Vector2 Tween::Local() const { return Vector2(Place().LocalPosition()); }
// Adds the present gap between local and anchored position, so the parent's size and the anchors
// needn't be known.
Vector2 Tween::ToLocal(Vector2 anchored) const { return anchored + Local() - Place().Rect()->AnchoredPosition(); }

void Tween::Jump(Vector2 local) {
    // A time of 0 makes OnStep idle, which ends a move still running.
    Begin(local, 0);
    Place().SetLocalPosition(local);
}

void Tween::Begin(Vector2 target, float sec) {
    target_ = target;
    remain_ = sec;
}

void Tween::Mark() { markPoint_ = Local(); }

void Tween::OnStep() {
    if (remain_ <= 0) return;
    // Taking the frame's share of the time left keeps the speed even: with 0.5 seconds left, a
    // frame of 0.1 covers a fifth. The limit of 1 prevents overshoot.
    const float t = std::min(FrameTime::Delta() / remain_, 1.0f);
    Place().SetLocalPosition(Local() * (1 - t) + target_ * t);
    remain_ -= t * remain_;
}

Vector2 Tween::GetOutSidePos(Side side) const {
    const Canvas* canvas = Canvas::Of(*Host());
    if (!canvas) return {};
    const Rect whole = canvas->Place().Rect()->Local();
    const Rectangle& rect = *Place().Rect();
    const Vector2 pivot = rect.Pivot(), size = rect.Size();
    Vector2 place = Local();
    switch (side) {
        // The pivot's share of the size lies below it, so a pivot of 0.5 and a height of 100 put
        // it 50 above the edge. The other coordinate is kept.
        case Side::Top: place.y = whole.Max().y + pivot.y * size.y; break;
        case Side::Right: place.x = whole.Max().x + pivot.x * size.x; break;
        case Side::Bottom: place.y = whole.y - (1 - pivot.y) * size.y; break;
        case Side::Left: place.x = whole.x - (1 - pivot.x) * size.x; break;
    }
    return place;
}

}  // namespace Ovra::Live

DESCRIBE(Ovra::Live::Tween)

/*
 * Keeps a number within a range, turns presses and drags into it and places a handle and a fill to
 * match. A point on the screen goes through Grip, which notes how far from the handle's middle the
 * finger is, and Follow, which turns it into a share of the track; SetValue then limits, stores,
 * shows and announces the result. OnDragPress has to run first in a press, since the other pointer
 * methods go by the isInPage_ it sets.
 */
#include "engine/toolkit/Slider.h"

#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/ScrollView.h"

DESCRIBE_ENUM(SlideDirection, LeftToRight, RightToLeft, BottomToTop, TopToBottom)
DESCRIBE(Slider, FIELDS(value, min, max, isWhole, direction, fill, handle, onChanged))

void Slider::SetValue(float next) {
    // std::clamp needs its bounds in order. With a max below min, both bounds become min.
    next = std::clamp(next, min, std::max(min, max));
    if (isWhole) next = Maths::Round(next);
    if (next == value) return;
    value = next;
    Show();
    onChanged(value);
}

void Slider::SetRange(float newMin, float newMax) {
    min = newMin;
    max = newMax;
    // If the value still fits, SetValue returns early, but its share of the track may differ: 5 is
    // at 0.5 from 0 to 10 and at 0.25 from 0 to 20. Hence the extra Show.
    SetValue(value);
    Show();
}

void Slider::SetWhole(bool whole) {
    isWhole = whole;
    SetValue(value);
}

void Slider::Show() {
    const SlideTrack track{direction};
    const float part = Maths::InverseLerp(min, max, value);
    if (fill) fill->share = part;
    if (handle) track.Place(*handle, part, part);
}

void Slider::Follow(Vector2 position) {
    SceneObject* area = handle ? handle->Parent() : Host();
    // With a range of 0 to 10, a finger at 0.75 and a grip of 0.05 give 7. A finger past an end
    // gives that end.
    if (const auto part = SlideTrack{direction}.PartAt(area, position)) SetValue(min + (max - min) * Maths::Clamp01(*part - grip_));
}

bool Slider::OnDragPress(const PointerEvent&) {
    isInPage_ = false;
    for (SceneObject* above = Host()->Parent(); above && !isInPage_; above = above->Parent())
        if (const auto page = above->Get<ScrollView>()) isInPage_ = page->IsRunning() && (IsUpright() ? page->isHorizontal : page->isVertical);
    return !isInPage_;
}

bool Slider::TakesDrag(const PointerEvent& event) {
    if (!isInPage_) return true;
    const Vector2 way(std::abs(event.movement.x), std::abs(event.movement.y));
    if (IsUpright() ? way.y < way.x : way.x < way.y) return false;
    // OnPointerDown left the grip out in a page, so it is taken now, from where the finger went
    // down and not from where it has moved since.
    if (takesInput) Grip(event.pressPosition);
    return true;
}

void Slider::OnPointerDown(const PointerEvent& event) {
    Control::OnPointerDown(event);
    if (takesInput && !isInPage_) Grip(event.position);
}

void Slider::OnPointerClick(const PointerEvent& event) {
    if (takesInput && isInPage_) Grip(event.position);
}

void Slider::Grip(Vector2 position) {
    grip_ = 0;
    const SlideTrack track{direction};
    const auto onHandle = handle ? track.PartAt(handle, position) : std::nullopt;
    // Only the place along the track counts here. A press beside the handle brings the value to
    // the finger, with a grip of 0.
    if (!onHandle || *onHandle < 0 || *onHandle > 1) return Follow(position);
    // If the handle itself is pressed, its middle doesn't jump to the finger.
    if (const auto part = track.PartAt(handle->Parent(), position)) grip_ = *part - Maths::InverseLerp(min, max, value);
}

void Slider::OnDrag(const PointerEvent& event) {
    if (takesInput) Follow(event.position);
}

void Slider::OnEnabled() {
    Control::OnEnabled();
    if (fill && direction != SlideDirection::LeftToRight) throw std::runtime_error("a slider with a fill goes from left to right");
    Show();
}

void SlideTrack::Place(SceneObject& object, float from, float to) const {
    const bool isUpright = direction >= SlideDirection::BottomToTop;
    // Anchors count from the left and bottom, so these two directions are mirrored: 0.2 to 0.5
    // becomes 0.5 to 0.8. The swap keeps the smaller one first.
    if (direction == SlideDirection::RightToLeft || direction == SlideDirection::TopToBottom) {
        from = 1 - from;
        to = 1 - to;
        std::swap(from, to);
    }
    if (Rectangle* rect = object.place.Rect()) isUpright ? rect->SetAnchors({0, from}, {1, to}) : rect->SetAnchors({from, 0}, {to, 1});
}

std::optional<float> SlideTrack::PartAt(SceneObject* area, Vector2 position) const {
    if (!area || !area->place.Rect()) return std::nullopt;
    const auto local = Canvases::ToLocal(*area, position);
    const Rect rect = area->place.Rect()->Local();
    const bool isUpright = direction >= SlideDirection::BottomToTop;
    const float length = isUpright ? rect.height : rect.width;
    if (!local || length <= 0) return std::nullopt;
    // Not limited to 0 to 1, because Grip recognises a point outside the handle by a share beyond
    // these ends.
    const float part = (isUpright ? local->y - rect.y : local->x - rect.x) / length;
    return direction == SlideDirection::RightToLeft || direction == SlideDirection::TopToBottom ? 1 - part : part;
}

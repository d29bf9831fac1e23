/*
 * Places a handle within its parent's area according to value and size, and turns presses and
 * drags into values. SetValue and SetSize only move the handle, while Follow, which the player
 * drives, also scrolls the view and raises onChanged. Places along the bar are shares of the
 * area's length.
 */
#include "engine/toolkit/ScrollBar.h"

#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/ScrollView.h"

DESCRIBE(ScrollBar, FIELDS(value, size, direction, handle, onChanged))

void ScrollBar::SetValue(float next) {
    if (value == next) return;
    value = next;
    Show();
}

void ScrollBar::SetSize(float next) {
    next = Maths::Clamp01(next);
    if (size == next) return;
    size = next;
    Show();
}

// With size 0.02 in an area of 400 units, the handle takes 32 / 400 = 0.08. An area of 32 units or
// less uses size as it is.
float ScrollBar::HandlePart() const {
    const Rectangle* area = handle && handle->Parent() ? handle->Parent()->place.Rect() : nullptr;
    const float length = !area ? 0 : direction >= SlideDirection::BottomToTop ? area->Height() : area->Width();
    return length > ShortestHandle ? std::max(size, ShortestHandle / length) : size;
}

void ScrollBar::Show() {
    if (!handle) return;
    // The start runs only up to 1 - part, so that at value 1 the handle's end meets the area's
    // end.
    const float part = HandlePart(), from = Maths::Clamp01(value) * (1 - part);
    SlideTrack{direction}.Place(*handle, from, from + part);
}

void ScrollBar::Follow(Vector2 position) {
    const float own = HandlePart();
    const auto part = handle && own < 1 ? SlideTrack{direction}.PartAt(handle->Parent(), position) : std::nullopt;
    if (!part) return;
    // Reverses the mapping in Show. The test for own < 1 keeps the divisor above zero.
    const float next = Maths::Clamp01((*part - grip_) / (1 - own));
    if (next == value) return;
    SetValue(next);
    if (view_) view_->SetPosition(direction >= SlideDirection::BottomToTop, next);
    onChanged(next);
}

bool ScrollBar::OnDragPress(const PointerEvent&) { return true; }

void ScrollBar::OnPointerDown(const PointerEvent& event) {
    Control::OnPointerDown(event);
    if (!takesInput || !handle) return;
    if (view_) view_->Stop();
    const auto part = SlideTrack{direction}.PartAt(handle->Parent(), event.position);
    if (!part) return;
    const float own = HandlePart();
    grip_ = *part - Maths::Clamp01(value) * (1 - own);
    if (grip_ >= 0 && grip_ <= own) return;
    grip_ = own / 2;  // pressed beside the handle: its middle moves under the finger
    Follow(event.position);
}

void ScrollBar::OnBeginDrag(const PointerEvent&) {}
void ScrollBar::OnDrag(const PointerEvent& event) {
    if (takesInput) Follow(event.position);
}
void ScrollBar::OnEndDrag(const PointerEvent&) {}

void ScrollBar::OnEnabled() {
    Control::OnEnabled();
    Show();
}

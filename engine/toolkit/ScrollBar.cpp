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

void ScrollBar::Show() {
    if (!handle) return;
    const float from = Maths::Clamp01(value) * (1 - size);
    SlideTrack{direction}.Place(*handle, from, from + size);
}

void ScrollBar::Follow(Vector2 position) {
    const auto part = handle && size < 1 ? SlideTrack{direction}.PartAt(handle->Parent(), position) : std::nullopt;
    if (!part) return;
    const float next = Maths::Clamp01((*part - grip_) / (1 - size));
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
    grip_ = *part - Maths::Clamp01(value) * (1 - size);
    if (grip_ >= 0 && grip_ <= size) return;
    grip_ = size / 2;  // beside the handle: it comes under the finger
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

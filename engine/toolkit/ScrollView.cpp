/*
 * Moves the content within its parent, the window, by drags, the wheel, positions set from code
 * and the glide after a drag. Span is measured anew for each axis and converts between the
 * content's offset and a position from 0 to 1. During a drag, Pull moves the content and
 * OnLateStep records the movement of each frame; EndDrag makes a speed of it, which Glide then
 * uses up. OnLateStep also updates the bars and raises onMoved, whatever the cause of the
 * movement.
 */
#include "engine/toolkit/ScrollView.h"

#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/Group.h"
#include "engine/toolkit/Pointer.h"
#include "engine/toolkit/ScrollBar.h"

DESCRIBE_ENUM(ScrollMovement, Unrestricted, Elastic, Clamped)
DESCRIBE(ScrollView, FIELDS(content, isHorizontal, isVertical, movement, horizontalBar, verticalBar, hidesHorizontalBar,
                            hidesVerticalBar, onMoved))

namespace {

constexpr float WheelStep = 90;
constexpr float HalfLife = 0.25f;  // seconds in which the speed halves
constexpr float SlowestGlide = 5;
constexpr float ReturnSeconds = 0.3f;  // the longest time for the return from beyond an end
constexpr float ReturnStiffness = 26;

float Get(const Vector2& v, int axis) { return axis ? v.y : v.x; }
float& Get(Vector2& v, int axis) { return axis ? v.y : v.x; }

}  // namespace

// How far the content can scroll on one axis. VyxoScroll computes the end itself, as the content's length minus the window's, and
// screens compare positions with it. So atZero and atOne must be exact.
struct ScrollView::Span {
    Rectangle* rect = nullptr;
    int axis = 0;
    float atZero = 0, atOne = 0;  // where the content is at positions 0 and 1; atOne is never above atZero
    float view = 0, length = 0;

    bool Fits() const { return length <= view + 0.01f; }
    float Now() const { return Get(rect->AnchoredPosition(), axis); }
    void Put(float offset) const {
        Vector2 position = rect->AnchoredPosition();
        if (Get(position, axis) == offset) return;
        Get(position, axis) = offset;
        rect->SetAnchoredPosition(position);
    }
    // With atZero = 0 and atOne = -300, an offset of -75 gives 0.25, and 30 gives -0.1, past the
    // end. Content that fits has no range to divide by: at rest it counts as 0 across and 1 up,
    // and its distance from there is measured in window lengths.
    float Part() const {
        const float now = Now();
        if (Fits()) return axis + (atOne - now) / std::max(view, 1.0f);
        return now == atOne ? 1 : (atZero - now) / (atZero - atOne);
    }
    float Outside() const {  // how far the content is past an end: positive past atZero, negative past atOne
        const float now = Now();
        return now > atZero ? now - atZero : now < atOne ? now - atOne : 0;
    }
};

// The span has a null rect if the content, its parent or one of their rectangles is missing;
// callers must test it before they use Now, Put or Part.
ScrollView::Span ScrollView::Measure(int axis) const {
    SceneObject* object = content.Get();
    SceneObject* window = object ? object->Parent() : nullptr;
    if (!window || !window->place.Rect() || !object->place.Rect()) return {};
    Span span{object->place.Rect(), axis};
    const Rectangle& rect = *span.rect;
    span.view = Get(window->place.Rect()->Size(), axis);
    span.length = Get(rect.Size(), axis) * std::abs(axis ? object->place.LocalScale().y : object->place.LocalScale().x);
    const float pivot = Get(rect.Pivot(), axis);
    const float low = Get(rect.AnchorMin(), axis), anchor = low + (Get(rect.AnchorMax(), axis) - low) * pivot;
    if (span.Fits()) {
        // Both ends are the same place: the pivot lies at its own share of the window, so a
        // vertical pivot of 1 keeps short content at the top.
        span.atZero = span.atOne = span.view * (pivot - anchor);
    } else {
        // atZero aligns the left or lower edges, atOne the right or upper ones. For a window 400
        // high and content 1000 high, with pivot and anchor at 1, atZero is 1000 - 400 = 600 and
        // atOne is 0: position 1 shows the top.
        span.atZero = span.length * pivot - span.view * anchor;
        span.atOne = span.view * (1 - anchor) - span.length * (1 - pivot);
    }
    return span;
}

Vector2 ScrollView::Position() const {
    const Span across = Measure(0), up = Measure(1);
    return {across.rect ? across.Part() : 0, up.rect ? up.Part() : 1};
}

void ScrollView::SetPosition(Vector2 position) {
    SetPosition(0, position.x);
    SetPosition(1, position.y);
}

void ScrollView::SetPosition(int axis, float position) {
    const Span span = Measure(axis);
    if (!span.rect) return;
    // Otherwise a glide would carry the content away from the place set here.
    Get(velocity_, axis) = 0;
    // For 1, the end is taken directly, since the sum could miss it by a rounding error.
    span.Put(position == 1 ? span.atOne : span.atZero + (span.atOne - span.atZero) * position);
}

// Also forgets the recorded movement, so that a later EndDrag doesn't make a speed from it.
void ScrollView::SetVelocity(Vector2 velocity) {
    velocity_ = velocity;
    pulled_ = {};
    std::ranges::fill(moved_, Vector2());
}

bool ScrollView::IsLocked() const { return !Group::LetsTouch(*Host()); }

void ScrollView::Pull(Vector2 by) {
    for (int axis : {0, 1}) {
        const Span span = Measure(axis);
        const float move = Get(by, axis);
        if (!span.rect || !Moves(axis) || move == 0) continue;
        const float before = span.Now();
        float to = before;
        if (movement == ScrollMovement::Elastic) {  // past an end, the content moves half as far as the finger
            const float outside = span.Outside();
            // Content 10 past the end stands for a finger 20 past it. Pulled 10 further, that
            // makes 30, and halving it puts the content at 15.
            to = before + outside + move;  // where it would be if it had moved as far as the finger
            if (to > span.atZero) to = span.atZero + (to - span.atZero) / 2;
            if (to < span.atOne) to = span.atOne + (to - span.atOne) / 2;
        } else {
            to += move;
            if (movement == ScrollMovement::Clamped) to = std::clamp(to, span.atOne, span.atZero);
        }
        span.Put(to);
        // Counts what the content has moved, not the finger, so that clamped content held at its
        // end gains no speed.
        Get(pulled_, axis) += to - before;
    }
}

// False keeps the usual drag distance, so that a press on something in the content can still
// become a click.
bool ScrollView::OnDragPress(const PointerEvent&) {
    Stop();
    return false;
}

void ScrollView::OnBeginDrag(const PointerEvent& event) {
    if (isDragged_ || IsLocked()) return;
    drag_ = event;
    slack_ = Pointer::DragDistance;
    BeginDrag(event);
}

void ScrollView::OnDrag(const PointerEvent& event) {
    if (!isDragged_) return;
    if (IsLocked()) return EndDragNow();
    // The distance that was needed to start the drag isn't counted, so that the content doesn't jump.
    const float length = Maths::Length(event.movement), slack = std::min(std::exchange(slack_, 0.0f), length);
    // If the first movement is (0, 20), the slack of 15 leaves a quarter of it, (0, 5). Later
    // movements count in full.
    const Vector2 movement = length > 0 ? event.movement * (1 - slack / length) : Vector2();
    drag_ = event;
    SceneObject* window = content ? content->Parent() : nullptr;
    if (!window) return;
    // Converts both points, so that the movement is in the window's local units, like the
    // content's offset.
    const auto from = Canvases::ToLocal(*window, event.position - movement), to = Canvases::ToLocal(*window, event.position);
    if (from && to) Pull(*to - *from);
}

void ScrollView::OnEndDrag(const PointerEvent& event) {
    if (isDragged_) EndDrag(event);
}

void ScrollView::BeginDrag(const PointerEvent&) {
    SetVelocity({});
    // SetVelocity clears moved_ but not the times; old ones would make the speed of a short drag
    // too low.
    std::ranges::fill(seconds_, 0.0f);
    isDragged_ = true;
}

// The speed is a mean: the movement since the last OnLateStep plus that of the recorded frames,
// divided by their time. A finger that rested during all these frames leaves no speed.
void ScrollView::EndDrag(const PointerEvent&) {
    isDragged_ = false;
    // Makes OnLateStep skip one Glide, so that the content isn't moved twice in the frame of the
    // release.
    hasMoved_ = pulled_ != Vector2();
    Vector2 moved = pulled_;
    float seconds = FrameTime::UnscaledDelta();
    for (int i = 0; i < Frames; ++i) {
        moved += moved_[i];
        seconds += seconds_[i];
    }
    velocity_ = seconds > 0 ? moved / seconds : Vector2();
    pulled_ = {};
}

void ScrollView::EndDragNow() {
    EndDrag(drag_);
    Stop();
}

void ScrollView::OnWheel(const PointerEvent& event) {
    const int axis = isVertical ? 1 : 0;
    const Span span = Measure(axis);
    if (!span.rect) return;
    // A wheel of 2 lowers the vertical offset by 180, or raises the horizontal one by 180. Elastic
    // content is held at its ends here too.
    const float to = span.Now() + (axis ? -event.wheel : event.wheel) * WheelStep;
    Stop();
    span.Put(movement == ScrollMovement::Unrestricted ? to : std::clamp(to, span.atOne, span.atZero));
}

// Lets the content glide on after a drag, or return from beyond an end.
void ScrollView::Glide(int axis, float seconds) {
    const Span span = Measure(axis);
    if (!span.rect || seconds <= 0) return;
    float& speed = Get(velocity_, axis);
    const float outside = movement == ScrollMovement::Unrestricted ? 0 : span.Outside();
    if (outside != 0) {
        const float end = outside > 0 ? span.atZero : span.atOne;
        outside_[axis] += seconds;
        // The exact solution for a critically damped spring, so the return doesn't depend on the
        // frame rate. From rest at 100 outside, after 0.1 seconds: push is 2600, and next is (100
        // + 260) * exp(-2.6), about 27.
        const float push = speed + ReturnStiffness * outside, fade = std::exp(-ReturnStiffness * seconds);
        const float next = (outside + push * seconds) * fade;
        speed = (push - ReturnStiffness * (outside + push * seconds)) * fade;
        // The return finishes at the exact end once it has taken ReturnSeconds, is within half a
        // unit or would cross the end. Clamped content goes there at once.
        if (movement == ScrollMovement::Clamped || outside_[axis] >= ReturnSeconds || std::abs(next) < 0.5f || next * outside < 0) {
            speed = 0;
            return span.Put(end);
        }
        return span.Put(end + next);
    }
    outside_[axis] = 0;
    if (std::abs(speed) < SlowestGlide) {
        speed = 0;
        return;
    }
    const float left = std::exp2(-seconds / HalfLife);
    // The distance covered while the speed decays, not speed times seconds, so that it is the same
    // at any frame rate. A speed of 1000 drops to 500 in 0.25 seconds and covers 1000 * 0.5 * 0.25
    // / 0.693147, about 180 units.
    float to = span.Now() + speed * (1 - left) * HalfLife / 0.693147f;
    speed *= left;
    if (movement == ScrollMovement::Clamped && (to >= span.atZero || to <= span.atOne)) {
        to = std::clamp(to, span.atOne, span.atZero);
        speed = 0;
    }
    span.Put(to);
}

void ScrollView::UpdateBar(int axis) {
    ScrollBar* bar = (axis ? verticalBar : horizontalBar).Get();
    if (!bar) return;
    const Span span = Measure(axis);
    if (!span.rect) return;
    // Lets the bar scroll this view when the player moves its handle.
    bar->view_ = this;
    // The handle shrinks while the content is past an end: a window of 400 and content of 1000
    // give 0.4, but 0.3 with 100 outside.
    bar->SetSize(span.Fits() ? 1 : (span.view - std::abs(span.Outside())) / span.length);
    bar->SetValue(span.Part());
    const bool isShown = !(axis ? hidesVerticalBar : hidesHorizontalBar) || !span.Fits();
    if (bar->Host()->IsActive() != isShown) bar->Host()->SetActive(isShown);
}

void ScrollView::OnLateStep() {
    if (isDragged_ && IsLocked()) EndDragNow();
    const float seconds = FrameTime::UnscaledDelta();
    if (isDragged_) {
        // The slots are reused in turn, so they hold the latest frames only.
        const int slot = FrameTime::Count() % Frames;
        moved_[slot] = std::exchange(pulled_, Vector2());
        seconds_[slot] = seconds;
    } else if (!std::exchange(hasMoved_, false)) {
        for (int axis : {0, 1})
            if (Moves(axis)) Glide(axis, seconds);
    }
    for (int axis : {0, 1}) UpdateBar(axis);
    Rectangle* rect = content ? content->place.Rect() : nullptr;
    if (!rect || rect->AnchoredPosition() == last_) return;
    // Stored before the call, so that a handler that moves the content causes another onMoved in
    // the next step, not a nested one.
    last_ = rect->AnchoredPosition();
    onMoved(Position());
}

void ScrollView::OnEnabled() {
    // The present offset counts as known, so that being enabled alone doesn't raise onMoved.
    if (Rectangle* rect = content ? content->place.Rect() : nullptr) last_ = rect->AnchoredPosition();
}

void ScrollView::OnDisabled() {
    // Clears isDragged_, so that an OnDrag or OnEndDrag that still arrives is ignored.
    if (isDragged_) EndDragNow();
    Stop();
}

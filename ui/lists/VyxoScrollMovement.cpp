// The position of a scroll list, its automatic movements, and how it comes to rest on an AdhesionLine.
#include "engine/core/FrameTime.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/Touches.h"
#include "ui/lists/VyxoScroll.h"

namespace Vyxo::CustomGUI {

namespace {
// Above this speed CheckAdhesion keeps waiting, unless the position has stopped changing.
constexpr float SlowEnough = 60;   // units a second; a slower list moves to the nearest AdhesionLine
constexpr float JumpDistance = 5;  // units; if the nearest AdhesionLine is no farther away, the list jumps to it, without an animation
// Seconds. The length of an eased movement to a line, and the upper limit for one that keeps the
// fling's speed.
constexpr float AdhesionTime = 0.5f;
}  // namespace

// ---- position ----

float VyxoScroll::Clamped(float position) const { return ScrollLoop ? position : std::clamp(position, 0.0f, maxScrollPosition_); }

// Ends a fling and an automatic movement first, so that neither carries the content on from the
// new place. Only the coordinate along the list is written; the other one stays as it is.
void VyxoScroll::SetScrollPosition(float iPosition) {
    if (!scroll_) return;
    StopMoveScroll();
    StopAutoScroll();
    const float position = Clamped(iPosition);
    Rectangle& content = *scrollGroup_.RTF();
    const Vector2 now = content.AnchoredPosition();
    content.SetAnchoredPosition(IsVertical() ? Vector2(now.x, ToOffset(position)) : Vector2(ToOffset(position), now.y));
    MoveTo(position);
}

void VyxoScroll::SetFittingPosition(int iGroupIndex, float iItemPivot, float iFieldPivot) {
    SetScrollPosition(displayManager_.GetFittingPosition(iGroupIndex, iItemPivot, iFieldPivot, currentPosition_, ScrollLoop));
}

// Rows are updated only when the clamped position really changes. currentPosition_ starts at -1,
// so a first move to 0 still gets through.
void VyxoScroll::MoveTo(float position) {
    position = Clamped(position);
    if (position == currentPosition_) return;
    currentPosition_ = position;
    displayManager_.Update(position);
}

void VyxoScroll::ChangeScrollPosition() {
    if (!scroll_) return;
    // ToOffset either negates or does nothing, so it is its own inverse and also turns the offset
    // back into a position. Position 300 is y = 300 in a vertical list that starts at the top, and
    // x = -300 in a horizontal one that starts at the left.
    const float position = ToOffset(Along(scrollGroup_.GetPosition()));
    if (position == 0 || position == maxScrollPosition_) scroll_->Stop();
    MoveTo(position);
}

void VyxoScroll::StopMoveScroll() {
    if (scroll_) scroll_->Stop();
}
void VyxoScroll::SetEnable(bool iEnable) {
    if (scroll_) scroll_->SetEnabled(iEnable);
}

void VyxoScroll::OnStep() {
    if (!scroll_) return;
    FollowView();
    if (IsAutoScroll()) StepAutoMove();
    else CheckAdhesion();
    // Saved last, so that the next CheckAdhesion can compare with the position of the step before.
    prevPosition_ = currentPosition_;
}

// ---- automatic movement ----

void VyxoScroll::PlayAutoMoveFromSpeed(float iPosition, float iSpeed, bool iIgnoreTouch, float iLimitTime, Ease iEasing) {
    if (!scroll_ || !(iSpeed > 0)) return;
    const float position = Clamped(iPosition);
    if (iLimitTime == 0) return SetScrollPosition(position);
    // 600 units at 300 units a second take 2 seconds; an iLimitTime of 0.5 shortens that to 0.5, a
    // negative one leaves it at 2.
    float time = std::abs(position - currentPosition_) / iSpeed;
    if (iLimitTime > 0) time = std::min(time, iLimitTime);
    StartAutoMove(position, time, iIgnoreTouch, iEasing);
}

void VyxoScroll::PlayAutoMoveFromTime(float iPosition, float iTime, bool iIgnoreTouch, Ease iEasing) {
    const float position = Clamped(iPosition);
    // A running automatic movement is not replaced, and a target that equals the current position
    // starts nothing and calls no callback.
    if (!scroll_ || IsAutoScroll() || position == currentPosition_) return;
    if (!(iTime > 0)) return SetScrollPosition(position);
    StartAutoMove(position, iTime, iIgnoreTouch, iEasing);
}

void VyxoScroll::StartAutoMove(float position, float time, bool ignoresTouch, Ease easing) {
    if (IsAutoScroll() || position == currentPosition_) return;
    if (IsVertical()) scrollAnimationTimeline_.AddMoveYTo(ToOffset(position), time, 0, easing);
    else scrollAnimationTimeline_.AddMoveXTo(ToOffset(position), time, 0, easing);
    StopMoveScroll();
    if (ignoresTouch) SetTakesTouches(false);
    MoveAnimationStatus = 1;
}

void VyxoScroll::StepAutoMove() {
    // The timeline moves the content itself; ChangeScrollPosition then reads the offset back and
    // updates the rows.
    scrollAnimationTimeline_.AdvanceTime(FrameTime::Delta());
    ChangeScrollPosition();
    if (scrollAnimationTimeline_.IsEnd()) {
        // The callbacks run before StopAutoScroll, so IsAutoScroll is still true inside them. The
        // exchange passes on the stored row and page and resets both to -1.
        if (IsAdhesionScroll()) FinishAdhesionCallbackt(std::exchange(adhesionGroupIndex_, -1), std::exchange(adhesionPageIndex_, -1));
        else FinishAnimationCallback(false);
        StopAutoScroll();
    } else if (IsPressed()) {
        // A press leaves the list where it is, and no finish callback is called. Movements that
        // ignore touches don't get here, because IsPressed is false while the mask takes no
        // touches.
        StopAutoScroll();
    }
}

void VyxoScroll::StopAutoScroll() {
    if (!IsAutoScroll()) return;
    scrollAnimationTimeline_.ClearAnimation();
    MoveAnimationStatus = 0;
    // Done for every automatic movement, also for one that never turned touches off.
    SetTakesTouches(true);
}

void VyxoScroll::SetTakesTouches(bool takes) const {
    maskGroup_.SetEnableCollision(takes);
    if (scrollBarGroup_) scrollBarGroup_.SetEnableCollision(takes);
}

bool VyxoScroll::IsPressed() const {
    if (!Touches::IsDown(0) || !maskGroup_.IsEnableCollision()) return false;
    const Canvas* canvas = Canvas::Of(*Host());
    const auto isOn = [&](const VyxoGUI& gui) {
        return gui && Canvases::Covers(*gui.GO, Touches::Position(), canvas ? canvas->TouchCamera() : nullptr);
    };
    return isOn(maskGroup_) || isOn(scrollBarGroup_);
}

// ---- lines ----

VyxoScroll::Adhesion VyxoScroll::NearestAdhesion() const {
    Adhesion nearest;
    for (const AdhesionLine& line : AdhesionLineList) {
        const auto found = displayManager_.GetNearElementIndex(line.ItemPosition, line.FieldPosition, currentPosition_, ScrollLoop);
        // Length is signed: with 40 and -25, the line at -25 wins. On a tie, the earlier line in
        // AdhesionLineList stays.
        if (std::abs(found.Length) < std::abs(nearest.Length)) nearest = found;
    }
    return nearest;
}

// After a press, waits until the finger is lifted and the list is slow. Then moves the list to the nearest AdhesionLine.
void VyxoScroll::CheckAdhesion() {
    if (!checkAdhesionFlg_) {
        checkAdhesionFlg_ = IsPressed();
        return;
    }
    if (Touches::IsHeld(0)) return;
    const float speed = Along(scroll_->Velocity());
    // The second test lets the list settle when the velocity is still high but the position no
    // longer changes, as when it is clamped at an end.
    if (std::abs(speed) > SlowEnough && currentPosition_ != prevPosition_) return;
    checkAdhesionFlg_ = false;
    // The velocity is that of the offset; ToOffset gives it the direction of positions, so that
    // its sign can be compared with Length.
    MoveToAdhesion(ToOffset(speed));
    StopMoveScroll();
}

void VyxoScroll::MoveToAdhesion(float speed) {
    const Adhesion nearest = NearestAdhesion();
    // With no line to go to, or already exactly on one, nothing moves and no callback is called.
    if (nearest.Group < 0 || nearest.Length == 0) return;
    const float target = Clamped(currentPosition_ + nearest.Length);
    StopMoveScroll();
    if (target != currentPosition_ && std::abs(nearest.Length) > JumpDistance) {
        // A list that stands still or moves away from the line eases there in AdhesionTime. One
        // that already moves towards it keeps its speed: 30 units at 50 a second would take 0.6
        // seconds, so the limit makes it 0.5.
        if (speed == 0 || (speed > 0) != (nearest.Length > 0)) PlayAutoMoveFromTime(target, AdhesionTime, false, Easing::VyxoEaseInQuad());
        else PlayAutoMoveFromSpeed(target, std::abs(speed), false, AdhesionTime);
        if (IsAutoScroll()) {
            adhesionGroupIndex_ = nearest.Group;
            adhesionPageIndex_ = nearest.Page;
            // Must come after the Play call, since StartAutoMove sets 1. With 2, StepAutoMove
            // reports the stored row and page at the end.
            MoveAnimationStatus = 2;
            return;
        }
    }
    SetScrollPosition(target);
    FinishAdhesionCallbackt(nearest.Group, nearest.Page);
}

}  // namespace Vyxo::CustomGUI

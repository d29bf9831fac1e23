// Where a scroll list stands, and what moves it: code, tweens, and lines on which it comes to rest.
#include "engine/core/FrameTime.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/Touches.h"
#include "ui/lists/VyxoScroll.h"

namespace Vyxo::CustomGUI {

namespace {
constexpr float SlowEnough = 60;    // units a second, below which a flung list looks for a line
constexpr float JumpDistance = 5;   // to a line; what is farther away takes time
constexpr float AdhesionTime = 0.5f;
}  // namespace

// ---- position ----

float VyxoScroll::Clamped(float position) const { return ScrollLoop ? position : std::clamp(position, 0.0f, mMaxScrollPosition); }

void VyxoScroll::SetScrollPosition(float iPosition) {
    if (!mScroll) return;
    StopMoveScroll();
    StopAutoScroll();
    const float position = Clamped(iPosition);
    Rectangle& content = *mScrollGroup.RTF();
    const Vector2 now = content.AnchoredPosition();
    content.SetAnchoredPosition(IsVertical() ? Vector2(now.x, ToOffset(position)) : Vector2(ToOffset(position), now.y));
    MoveTo(position);
}

void VyxoScroll::SetFittingPosition(int iGroupIndex, float iItemPivot, float iFieldPivot) {
    SetScrollPosition(mDisplayManager.GetFittingPosition(iGroupIndex, iItemPivot, iFieldPivot, mCurrentPosition, ScrollLoop));
}

void VyxoScroll::MoveTo(float position) {
    position = Clamped(position);
    if (position == mCurrentPosition) return;
    mCurrentPosition = position;
    mDisplayManager.Update(position);
}

void VyxoScroll::ChangeScrollPosition() {
    if (!mScroll) return;
    const float position = ToOffset(Along(mScrollGroup.GetPosition()));
    if (position == 0 || position == mMaxScrollPosition) mScroll->Stop();
    MoveTo(position);
}

void VyxoScroll::StopMoveScroll() {
    if (mScroll) mScroll->Stop();
}
void VyxoScroll::SetEnable(bool iEnable) {
    if (mScroll) mScroll->SetEnabled(iEnable);
}

void VyxoScroll::OnStep() {
    if (!mScroll) return;
    FollowView();
    if (IsAutoScroll()) StepAutoMove();
    else CheckAdhesion();
    mPrevPosition = mCurrentPosition;
}

// ---- automatic movement ----

void VyxoScroll::PlayAutoMoveFromSpeed(float iPosition, float iSpeed, bool iIgnoreTouch, float iLimitTime, Ease iEasing) {
    if (!mScroll || !(iSpeed > 0)) return;
    const float position = Clamped(iPosition);
    if (iLimitTime == 0) return SetScrollPosition(position);
    float time = std::abs(position - mCurrentPosition) / iSpeed;
    if (iLimitTime > 0) time = std::min(time, iLimitTime);
    StartAutoMove(position, time, iIgnoreTouch, iEasing);
}

void VyxoScroll::PlayAutoMoveFromTime(float iPosition, float iTime, bool iIgnoreTouch, Ease iEasing) {
    const float position = Clamped(iPosition);
    if (!mScroll || IsAutoScroll() || position == mCurrentPosition) return;
    if (!(iTime > 0)) return SetScrollPosition(position);
    StartAutoMove(position, iTime, iIgnoreTouch, iEasing);
}

void VyxoScroll::StartAutoMove(float position, float time, bool ignoresTouch, Ease easing) {
    if (IsAutoScroll() || position == mCurrentPosition) return;
    if (IsVertical()) mScrollAnimationTimeline.AddMoveYTo(ToOffset(position), time, 0, easing);
    else mScrollAnimationTimeline.AddMoveXTo(ToOffset(position), time, 0, easing);
    StopMoveScroll();
    if (ignoresTouch) SetTakesTouches(false);
    MoveAnimationStatus = 1;
}

void VyxoScroll::StepAutoMove() {
    mScrollAnimationTimeline.AdvanceTime(FrameTime::Delta());
    ChangeScrollPosition();
    if (mScrollAnimationTimeline.IsEnd()) {
        if (IsAdhesionScroll()) FinishAdhesionCallbackt(std::exchange(mAdhesionGroupIndex, -1), std::exchange(mAdhesionPageIndex, -1));
        else FinishAnimationCallback(false);
        StopAutoScroll();
    } else if (IsPressed()) {
        StopAutoScroll();
    }
}

void VyxoScroll::StopAutoScroll() {
    if (!IsAutoScroll()) return;
    mScrollAnimationTimeline.ClearAnimation();
    MoveAnimationStatus = 0;
    SetTakesTouches(true);
}

void VyxoScroll::SetTakesTouches(bool takes) const {
    mMaskGroup.SetEnableCollision(takes);
    if (mScrollBarGroup) mScrollBarGroup.SetEnableCollision(takes);
}

bool VyxoScroll::IsPressed() const {
    if (!Touches::IsDown(0) || !mMaskGroup.IsEnableCollision()) return false;
    const Canvas* canvas = Canvas::Of(*Host());
    const auto isOn = [&](const VyxoGUI& gui) { return gui && Canvases::Covers(*gui.GO, Touches::Position(), canvas ? canvas->TouchCamera() : nullptr); };
    return isOn(mMaskGroup) || isOn(mScrollBarGroup);
}

// ---- lines ----

VyxoScroll::Adhesion VyxoScroll::NearestAdhesion() const {
    Adhesion nearest;
    for (const AdhesionLine& line : AdhesionLineList) {
        const auto found = mDisplayManager.GetNearElementIndex(line.ItemPosition, line.FieldPosition, mCurrentPosition, ScrollLoop);
        if (std::abs(found.Length) < std::abs(nearest.Length)) nearest = found;
    }
    return nearest;
}

// After a press: waits until the finger has gone and the list has become slow.
void VyxoScroll::CheckAdhesion() {
    if (!mCheckAdhesionFlg) {
        mCheckAdhesionFlg = IsPressed();
        return;
    }
    if (Touches::IsHeld(0)) return;
    const float speed = Along(mScroll->Velocity());
    if (std::abs(speed) > SlowEnough && mCurrentPosition != mPrevPosition) return;
    mCheckAdhesionFlg = false;
    MoveToAdhesion(ToOffset(speed));
    StopMoveScroll();
}

void VyxoScroll::MoveToAdhesion(float speed) {
    const Adhesion nearest = NearestAdhesion();
    if (nearest.Group < 0 || nearest.Length == 0) return;
    const float target = Clamped(mCurrentPosition + nearest.Length);
    StopMoveScroll();
    if (target != mCurrentPosition && std::abs(nearest.Length) > JumpDistance) {
        if (speed == 0 || (speed > 0) != (nearest.Length > 0)) PlayAutoMoveFromTime(target, AdhesionTime, false, Easing::VyxoEaseInQuad());
        else PlayAutoMoveFromSpeed(target, std::abs(speed), false, AdhesionTime);
        if (IsAutoScroll()) {
            mAdhesionGroupIndex = nearest.Group;
            mAdhesionPageIndex = nearest.Page;
            MoveAnimationStatus = 2;
            return;
        }
    }
    SetScrollPosition(target);
    FinishAdhesionCallbackt(nearest.Group, nearest.Page);
}

}  // namespace Vyxo::CustomGUI

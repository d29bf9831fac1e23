#include "ui/anim/VyxoGUIAnimationController.h"

#include "engine/core/FrameTime.h"

namespace Vyxo::Components {
namespace {

auto ValueOf(const Values& values, float) { return values.FloatValue; }
auto ValueOf(const Values& values, Vector2) { return values.Vector2Value; }
auto ValueOf(const Values& values, Vector3) { return values.Vector3Value; }
auto ValueOf(const Values& values, Color) { return values.ColorValue; }

void Push(VyxoGUIAnimationTimeline& timeline, const RegistAnimationInfo& info) {
    const float time = info.AnimationTime;
    const Easing::VyxoEaseBase easing = Easing::VyxoEasingUtility::GetEasing(info.EasingType, info.EasingInOutType).value_or(Easing::VyxoEaseBase());
    switch (info.AnimationType) {
        case AnimationType::Wait: timeline.PushWait(time); break;
#define PUSH(Kind, Value, Property)                                                                                     \
    case AnimationType::Kind: {                                                                                         \
        const Value begin = ValueOf(info.BeginParam, Value()), end = ValueOf(info.EndParam, Value());                   \
        if (info.AutoSetParameterType == AutoSetParameterType::From) timeline.Push##Kind##To(end, time, easing);        \
        else if (info.AutoSetParameterType == AutoSetParameterType::To) timeline.Push##Kind##From(begin, time, easing); \
        else timeline.Push##Kind(begin, end, time, easing);                                                             \
        break;                                                                                                          \
    }
            VYXO_ANIMATION_KINDS(PUSH)
#undef PUSH
    }
}

}  // namespace

VyxoGUIAnimationTimeline& VyxoGUIAnimationController::CreateTimeline() {
    timelineList_.push_back(std::make_unique<VyxoGUIAnimationTimeline>());
    timelineList_.back()->Initialize(Host());
    return *timelineList_.back();
}

void VyxoGUIAnimationController::CreateRegistTimeline() {
    if (RegistTimelineInfoList.empty()) return;
    DestroyAllTimeline();
    for (const RegistTimelineInfo& record : RegistTimelineInfoList) {
        if (record.RegistAnimationInfoList.empty()) continue;
        VyxoGUIAnimationTimeline& timeline = CreateTimeline();
        for (const RegistAnimationInfo& info : record.RegistAnimationInfoList) Push(timeline, info);
    }
}

void VyxoGUIAnimationController::Play() {
    ResetTime();
    Pause = false;
}

void VyxoGUIAnimationController::ResetTime() {
    for (auto& timeline : timelineList_) timeline->SetTime(0);
    loopCount_ = 0;
}

bool VyxoGUIAnimationController::IsEndAllTimeline() const {
    return std::ranges::all_of(timelineList_, [](auto& timeline) { return timeline->IsEnd(); });
}

Routine VyxoGUIAnimationController::WaitAnimation(int timelineIndex) {
    while (timelineIndex < 0 ? !IsEndAllTimeline() : !GetTimeline(timelineIndex).IsEnd()) co_await EndOfFrame();
}

void VyxoGUIAnimationController::OnStep() {
    if (Pause || timelineList_.empty()) return;
    const float advance = FrameTime::UnscaledDelta() * SpeedMagnification;
    for (auto& timeline : timelineList_) timeline->AdvanceTime(advance);
    if (IsEndAllTimeline()) End();
}

void VyxoGUIAnimationController::End() {
    if (LoopType == AnimationLoopType::None || (LoopType == AnimationLoopType::Count && loopCount_ >= LoopVal)) {
        AnimationEndCallback();
        if (OneShotFlg) Destroy(this);
        else Pause = true;
        return;
    }
    for (auto& timeline : timelineList_) timeline->SetTime(0);
    AniamtionLoopCallback(loopCount_++);
}

Routine SlidePanels(SceneObject& leaving, SceneObject& coming, bool toLeft) {
    const Ref out = leaving.GetAll<VyxoGUIAnimationController>().at(toLeft ? 0 : 2),
              in = coming.GetAll<VyxoGUIAnimationController>().at(toLeft ? 1 : 3);
    out->Play();
    in->Play();
    co_await out->WaitAnimation();
    co_await in->WaitAnimation();
}

DESCRIBE_ENUM(AnimationLoopType, None, Count, Infinity)
DESCRIBE_ENUM(AnimationType, Wait, Move, MoveX, MoveY, Scale, ScaleX, ScaleY, Rotate, RotateX, RotateY, RotateZ, Size, Width, Height, Color, Fade)
DESCRIBE_ENUM(AutoSetParameterType, None, From, To)

}  // namespace Vyxo::Components

DESCRIBE(Vyxo::Components::RegistAnimationInfo,
         FIELDS(AnimationType, AnimationTime, AutoSetParameterType, BeginParam, EndParam, EasingType, EasingInOutType))
DESCRIBE(Vyxo::Components::RegistTimelineInfo, FIELDS(RegistAnimationInfoList))
DESCRIBE(Vyxo::Components::VyxoGUIAnimationController,
         FIELDS(ControllerName, Pause, OneShotFlg, LoopType, LoopVal, SpeedMagnification, AniamtionLoopCallback, AnimationEndCallback,
                RegistTimelineInfoList))

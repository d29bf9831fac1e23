#include "ui/anim/VyxoGUIAnimationTimeline.h"

#include <cmath>

namespace Vyxo::Components {

void VyxoGUIAnimationTimeline::SetTime(float time) {
    if (Loop) {
        CurrentTime = time;
        const float pass = TotalTime + LoopWaitTime;
        time = pass > 0 ? std::fmod(time, pass) : 0;
    } else {
        CurrentTime = time = std::clamp(time, 0.0f, TotalTime);
    }
    for (AnimationInfo& info : animationInfoList_) info.Update(time);
}

void VyxoGUIAnimationTimeline::AnimationInfo::Update(float time) {
    switch (state) {
        case State::BeginWait:
            if (time < BeginTime) return;
            if (StartUpCallback) StartUpCallback();
            break;
        case State::EndWait:
            if (time > EndTime) return;
            break;
        case State::Play: break;
    }
    if (time < BeginTime) {
        state = State::BeginWait;
    } else if (time >= EndTime) {
        Animation->ChangePosition(1);
        state = State::EndWait;
    } else {
        state = State::Play;
        Animation->ChangePosition((time - BeginTime) / AnimationTime);
    }
}

void VyxoGUIAnimationTimeline::AddAnimation(float time, float delay, std::unique_ptr<VyxoAnimationBase> animation, Action startUp) {
    const float begin = std::max(0.0f, delay), end = begin + time;
    animationInfoList_.push_back({std::move(animation), time, begin, end, std::move(startUp)});
    TotalTime = std::max(TotalTime, end);
}

// A value that comes from the object is read here, and once more when the animation begins.
template <class Animation, class Value>
Animation& VyxoGUIAnimationTimeline::Add(Value begin, Value end, float time, float delay, const Ease& easing,
                                         Value VyxoAnimationTypeBase<Value>::* read) {
    auto made = std::make_unique<Animation>();
    Animation& animation = *made;
    animation.Target = &TargetGUI;
    animation.Easing = easing;
    animation.BeginParam = begin;
    animation.EndParam = end;
    Action startUp;
    if (read) {
        animation.*read = Animation::Read(TargetGUI);
        startUp = [&animation, read] { animation.*read = Animation::Read(*animation.Target); };
    }
    AddAnimation(time, delay, std::move(made), std::move(startUp));
    return animation;
}

#define OPERATIONS(Kind, Value, Property)                                                                                    \
    VyxoAnimation##Kind& VyxoGUIAnimationTimeline::Add##Kind(Value begin, Value end, float time, float delay, Ease easing) { \
        return Add<VyxoAnimation##Kind>(begin, end, time, delay, easing);                                                    \
    }                                                                                                                        \
    VyxoAnimation##Kind& VyxoGUIAnimationTimeline::Add##Kind##To(Value end, float time, float delay, Ease easing) {          \
        return Add<VyxoAnimation##Kind>({}, end, time, delay, easing, &VyxoAnimation##Kind::BeginParam);                     \
    }                                                                                                                        \
    VyxoAnimation##Kind& VyxoGUIAnimationTimeline::Add##Kind##From(Value begin, float time, float delay, Ease easing) {      \
        return Add<VyxoAnimation##Kind>(begin, {}, time, delay, easing, &VyxoAnimation##Kind::EndParam);                     \
    }                                                                                                                        \
    VyxoAnimation##Kind& VyxoGUIAnimationTimeline::Push##Kind(Value begin, Value end, float time, Ease easing) {             \
        return Add##Kind(begin, end, time, TotalTime, easing);                                                               \
    }                                                                                                                        \
    VyxoAnimation##Kind& VyxoGUIAnimationTimeline::Push##Kind##To(Value end, float time, Ease easing) {                      \
        return Add##Kind##To(end, time, TotalTime, easing);                                                                  \
    }                                                                                                                        \
    VyxoAnimation##Kind& VyxoGUIAnimationTimeline::Push##Kind##From(Value begin, float time, Ease easing) {                  \
        return Add##Kind##From(begin, time, TotalTime, easing);                                                              \
    }
VYXO_ANIMATION_KINDS(OPERATIONS)
#undef OPERATIONS

void VyxoGUIAnimationTimeline::ClearAnimation() {
    CurrentTime = TotalTime = 0;
    animationInfoList_.clear();
}

void VyxoGUIAnimationTimeline::AddBlink(float time, float delay, int count, float factor, bool endsFadedOut, Ease fadeOut, Ease fadeIn) {
    TotalTime += delay;
    const float alpha = TargetGUI.GetAlpha();
    for (int i = 0; i < count; ++i) {
        PushFadeTo(0, time, fadeOut);
        PushFadeTo(alpha, time, fadeIn);
        time *= factor;
    }
    if (endsFadedOut) PushFadeTo(0, time, fadeOut);
}

}  // namespace Vyxo::Components

// A timeline of animations of one object, in parallel or in sequence. It has no clock: its owner sets the time.
#pragma once
#include <memory>

#include "ui/anim/VyxoAnimation.h"

namespace Vyxo::Components {

//   timeline.PushFadeTo(1, 0.3f);          begins when all animations so far have ended
//   timeline.PushWait(0.5f);
//   timeline.AddMoveY(0, 40, 0.2f, 0.8f);  begins 0.8 seconds after the timeline's start, in parallel
//   timeline.SetTime(0.4f);
class VyxoGUIAnimationTimeline {
public:
    using Ease = Easing::VyxoEaseBase;
    using Action = std::function<void()>;

    VyxoGUIAnimationTimeline() = default;
    VyxoGUIAnimationTimeline(const VyxoGUIAnimationTimeline&) = delete;
    VyxoGUIAnimationTimeline& operator=(const VyxoGUIAnimationTimeline&) = delete;

    void Initialize(SceneObject* target) { TargetGUI = target; }

    VyxoGUI TargetGUI;
    float CurrentTime = 0;
    float TotalTime = 0;
    bool Loop = false;  // repeats for ever
    float LoopWaitTime = 0;
    bool Pause = false;  // stops AdvanceTime, but not SetTime

    void AdvanceTime(float by) {
        if (!Pause) SetTime(CurrentTime + by);
    }
    void SetTime(float time);
    bool IsEnd() const { return CurrentTime == TotalTime && !Loop; }

    // `startUp` runs when the animation begins. Without a delay, it doesn't run again when the timeline is repeated.
    void AddAnimation(float time, float delay, std::unique_ptr<VyxoAnimationBase> animation, Action startUp = {});
    void PushWait(float time) { TotalTime += time; }
    void ClearAnimation();

    // AddFade(begin, end, seconds, delay, curve). AddFadeTo(end, ...) begins at the value that the object then has,
    // AddFadeFrom(begin, ...) ends at that value. PushFade, PushFadeTo and PushFadeFrom take no delay.
#define OPERATIONS(Kind, Value, Property)                                                                  \
    VyxoAnimation##Kind& Add##Kind(Value begin, Value end, float time, float delay = 0, Ease easing = {}); \
    VyxoAnimation##Kind& Add##Kind##To(Value end, float time, float delay = 0, Ease easing = {});          \
    VyxoAnimation##Kind& Add##Kind##From(Value begin, float time, float delay = 0, Ease easing = {});      \
    VyxoAnimation##Kind& Push##Kind(Value begin, Value end, float time, Ease easing = {});                 \
    VyxoAnimation##Kind& Push##Kind##To(Value end, float time, Ease easing = {});                          \
    VyxoAnimation##Kind& Push##Kind##From(Value begin, float time, Ease easing = {});
    VYXO_ANIMATION_KINDS(OPERATIONS)
#undef OPERATIONS

    // Fades out and in `count` times. Each pair of fades takes `factor` times as long as the one before.
    void AddBlink(float time, float delay, int count, float factor, bool endsFadedOut, Ease fadeOut = {}, Ease fadeIn = {});
    void AddBlink(float time, float delay, Ease fadeOut = {}, Ease fadeIn = {}) { AddBlink(time, delay, 1, 1, false, fadeOut, fadeIn); }

private:
    struct AnimationInfo {
        enum class State : uint8_t { BeginWait, Play, EndWait };
        std::unique_ptr<VyxoAnimationBase> Animation;
        float AnimationTime, BeginTime, EndTime;
        Action StartUpCallback;
        State state = State::BeginWait;

        void Update(float time);
    };

    template <class Animation, class Value = decltype(Animation::BeginParam)>
    Animation& Add(Value begin, Value end, float time, float delay, const Ease& easing, Value VyxoAnimationTypeBase<Value>::* read = nullptr);

    std::vector<AnimationInfo> animationInfoList_;
};

}  // namespace Vyxo::Components

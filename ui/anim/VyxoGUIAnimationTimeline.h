// Animations of one object side by side and one after another. It has no clock: whoever holds it sets its time.
#pragma once
#include <memory>

#include "ui/anim/VyxoAnimation.h"

namespace Vyxo::Components {

//   timeline.PushFadeTo(1, 0.3f);          begins when all so far has ended
//   timeline.PushWait(0.5f);
//   timeline.AddMoveY(0, 40, 0.2f, 0.8f);  begins after the delay, whatever else there is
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
    bool Loop = false;         // the time grows on and wraps around; it never ends
    float LoopWaitTime = 0;
    bool Pause = false;        // for AdvanceTime only

    void AdvanceTime(float by) {
        if (!Pause) SetTime(CurrentTime + by);
    }
    void SetTime(float time);
    bool IsEnd() const { return CurrentTime == TotalTime && !Loop; }

    // The action runs each time that its begin is reached from before.
    void AddAnimation(float time, float delay, std::unique_ptr<VyxoAnimationBase> animation, Action startUp = {});
    void PushWait(float time) { TotalTime += time; }
    void ClearAnimation();

    // AddFade(begin, end, seconds, delay, curve); AddFadeTo(end, ...) from what is shown when it begins;
    // AddFadeFrom(begin, ...) back to that. PushFade, PushFadeTo and PushFadeFrom take no delay.
#define OPERATIONS(Kind, Value, Property)                                                                  \
    VyxoAnimation##Kind& Add##Kind(Value begin, Value end, float time, float delay = 0, Ease easing = {}); \
    VyxoAnimation##Kind& Add##Kind##To(Value end, float time, float delay = 0, Ease easing = {});          \
    VyxoAnimation##Kind& Add##Kind##From(Value begin, float time, float delay = 0, Ease easing = {});      \
    VyxoAnimation##Kind& Push##Kind(Value begin, Value end, float time, Ease easing = {});                 \
    VyxoAnimation##Kind& Push##Kind##To(Value end, float time, Ease easing = {});                          \
    VyxoAnimation##Kind& Push##Kind##From(Value begin, float time, Ease easing = {});
    VYXO_ANIMATION_KINDS(OPERATIONS)
#undef OPERATIONS

    // Fades out and in so many times, each pair longer by the factor.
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
    Animation& Add(Value begin, Value end, float time, float delay, const Ease& easing,
                   Value VyxoAnimationTypeBase<Value>::* read = nullptr);

    std::vector<AnimationInfo> animationInfoList_;
};

}  // namespace Vyxo::Components

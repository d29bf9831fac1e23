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
    for (AnimationInfo& info : mAnimationInfoList) info.Update(time);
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
    mAnimationInfoList.push_back({std::move(animation), time, begin, end, std::move(startUp)});
    TotalTime = std::max(TotalTime, end);
}

void VyxoGUIAnimationTimeline::ClearAnimation() {
    CurrentTime = TotalTime = 0;
    mAnimationInfoList.clear();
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

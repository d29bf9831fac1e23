// Plays timelines of its object in real time, once or in loops. Templates can define the timelines.
#pragma once
#include "engine/core/Event.h"
#include "ui/anim/VyxoGUIAnimationTimeline.h"
#include "ui/core/Values.h"

namespace Vyxo::Components {

enum class AnimationLoopType { None, Count, Infinity };
enum class AnimationType { Wait, Move, MoveX, MoveY, Scale, ScaleX, ScaleY, Rotate, RotateX, RotateY, RotateZ, Size, Width, Height, Color, Fade };
enum class AutoSetParameterType { None, From, To };  // From: begins at the object's present value; To: ends there
ENUM_NAMES(AnimationLoopType)
ENUM_NAMES(AnimationType)
ENUM_NAMES(AutoSetParameterType)

// One animation or wait. In BeginParam and EndParam, only the member that fits AnimationType counts.
struct RegistAnimationInfo {
    RECORD(RegistAnimationInfo)
    Components::AnimationType AnimationType = Components::AnimationType::Wait;
    float AnimationTime = 0;
    Components::AutoSetParameterType AutoSetParameterType = Components::AutoSetParameterType::None;
    Values BeginParam, EndParam;
    Easing::EasingType EasingType = Easing::EasingType::Linear;
    Easing::EasingInOutType EasingInOutType = Easing::EasingInOutType::In;
};
// One timeline: its animations follow each other.
struct RegistTimelineInfo {
    RECORD(RegistTimelineInfo)
    std::vector<RegistAnimationInfo> RegistAnimationInfoList;
};

//   "VyxoGUIAnimationController": { "ControllerName": "Open", "RegistTimelineInfoList": [ { "RegistAnimationInfoList": [
//       { "AnimationType": "Fade", "AnimationTime": 0.3, "EndParam": { "FloatValue": 1 }, "EasingType": "Quad" } ] } ] }
//
//   controller->Play();
//   co_await controller->WaitAnimation(-1);
class VyxoGUIAnimationController : public SceneBehaviour {
    COMPONENT(VyxoGUIAnimationController, SceneBehaviour)
public:
    std::string ControllerName;
    bool Pause = true;
    bool OneShotFlg = false;  // removes itself after its end
    AnimationLoopType LoopType = AnimationLoopType::None;
    int LoopVal = 0;  // for Count: how often it repeats after the first pass
    float SpeedMagnification = 1;
    Event<int> AniamtionLoopCallback;
    Event<> AnimationEndCallback;
    std::vector<RegistTimelineInfo> RegistTimelineInfoList;

    VyxoGUIAnimationTimeline& CreateTimeline();
    // Replaces all timelines by those of RegistTimelineInfoList, unless that list is empty. Also called at the start.
    void CreateRegistTimeline();
    int GetTimelineVal() const { return int(timelineList_.size()); }
    VyxoGUIAnimationTimeline& GetTimeline(int index) { return *timelineList_.at(index); }
    void DestroyTimeline(int index) { timelineList_.erase(timelineList_.begin() + index); }
    void DestroyAllTimeline() { timelineList_.clear(); }

    void Play();       // from the beginning
    void ResetTime();  // to 0; Pause stays as it is
    bool IsEndAllTimeline() const;
    Routine WaitAnimation(int timelineIndex = -1);  // for one timeline, or for all (-1)

    void OnStart() override { CreateRegistTimeline(); }
    void OnStep() override;

private:
    void End();  // called at the end of each pass

    int loopCount_ = 0;
    std::vector<std::unique_ptr<VyxoGUIAnimationTimeline>> timelineList_;
};

// Slides one panel out and the other one in. Each has four controllers, in this order: out to the left, in from the right, out to
// the right, in from the left.
Routine SlidePanels(SceneObject& leaving, SceneObject& coming, bool toLeft);

}  // namespace Vyxo::Components

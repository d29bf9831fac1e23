// Plays timelines of its object in real time, once or in loops. Templates describe them as records.
#pragma once
#include "engine/core/Event.h"
#include "ui/anim/VyxoGUIAnimationTimeline.h"
#include "ui/core/Values.h"

namespace Vyxo::Components {

enum class AnimationLoopType { None, Count, Infinity };
enum class AnimationType { Wait, Move, MoveX, MoveY, Scale, ScaleX, ScaleY, Rotate, RotateX, RotateY, RotateZ, Size, Width, Height, Color, Fade };
enum class AutoSetParameterType { None, From, To };  // the begin or the end value is what the object shows when it begins
ENUM_NAMES(AnimationLoopType)
ENUM_NAMES(AnimationType)
ENUM_NAMES(AutoSetParameterType)

// One animation or wait. The values' member that fits the type counts.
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
    int LoopVal = 0;          // repeats after the first pass, for Count
    float SpeedMagnification = 1;
    Event<int> AniamtionLoopCallback;
    Event<> AnimationEndCallback;
    std::vector<RegistTimelineInfo> RegistTimelineInfoList;

    VyxoGUIAnimationTimeline& CreateTimeline();
    // Anew from the records, which is also done at the start.
    void CreateRegistTimeline();
    int GetTimelineVal() const { return int(timelineList_.size()); }
    VyxoGUIAnimationTimeline& GetTimeline(int index) { return *timelineList_.at(index); }
    void DestroyTimeline(int index) { timelineList_.erase(timelineList_.begin() + index); }
    void DestroyAllTimeline() { timelineList_.clear(); }

    void Play();       // from its begin
    void ResetTime();  // to 0; whether it is paused stays
    bool IsEndAllTimeline() const;
    Routine WaitAnimation(int timelineIndex = -1);  // for one, or for all

    void OnStart() override { CreateRegistTimeline(); }
    void OnStep() override;

private:
    void End();  // of a pass

    int loopCount_ = 0;
    std::vector<std::unique_ptr<VyxoGUIAnimationTimeline>> timelineList_;
};

// Two panels take turns, and slide. Each has four controllers, in this order: out to the left, in from the right, out to the right,
// in from the left.
Routine SlidePanels(SceneObject& leaving, SceneObject& coming, bool toLeft);

}  // namespace Vyxo::Components

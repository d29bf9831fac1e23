// Makes an idol take a pose, enter the picture or leave it.
#pragma once
#include "story/engine/ICutActorInterface.h"

namespace Ovra {

class PoseActor : public ICutActorInterface {
public:
    enum class PoseActionType { SetPose, InOut };
    const std::string mSceneObjectName;  // the idol's code

    PoseActor(const Sequences& row, PoseActionType type);
    void onEnter() override { Execute(false); }
    void onSkip() override { Execute(true); }

private:
    void Execute(bool isDirect) const;  // isDirect: she takes the pose without the transition, or is gone at once

    PoseActionType type_;
    std::string what_;        // a pose ("p05"), or a way in or out ("IN_LEFT", "RUN_OUT_RIGHT")
    int poseType_ = 0;        // 1: without the transition
    float startSeconds_ = 0;  // seconds into the motion: a way in starts there; a way out counts as complete there (0: at the motion's end)
};

// When the player skips a cut, puts all idols into their final poses of that cut. Call both functions, in this order:
namespace ADVPoseSkipLogic {
void SkipAll();  // completes running changes of pose, nods and walks
void Execute();  // applies the PoseActors that haven't started
}  // namespace ADVPoseSkipLogic

}  // namespace Ovra

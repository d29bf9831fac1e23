// Makes an idol take a pose, enter the picture or leave it.
#pragma once
#include "story/engine/ICutActorInterface.h"

namespace Ovra {

class PoseActor : public ICutActorInterface {
public:
    enum class PoseActionType { SetPose, InOut };
    const std::string mSceneObjectName;  // whose pose

    PoseActor(const Sequences& row, PoseActionType type);
    void onEnter() override { Execute(false); }
    void onSkip() override { Execute(true); }

private:
    void Execute(bool isDirect) const;  // isDirect: without the transition

    PoseActionType type_;
    std::string what_;      // a pose ("p05"), or a way in or out ("IN_LEFT", "RUN_OUT_RIGHT")
    int poseType_ = 0;      // 1: without the transition
    float startSeconds_ = 0;  // way in: the position in it at the start; way out: when she is gone
};

// Puts all idols into their last poses of the present cut when the player skips it. Call these in this order:
namespace ADVPoseSkipLogic {
void SkipAll();  // ends the running poses
void Execute();  // applies those that haven't started
}  // namespace ADVPoseSkipLogic

}  // namespace Ovra

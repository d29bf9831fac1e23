// An idol takes a pose, or comes into the picture and leaves it.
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
    void Execute(bool isDirect) const;  // without the way there

    PoseActionType type_;
    std::string what_;      // a pose, "p05", or a way: "IN_LEFT", "RUN_OUT_RIGHT"
    int poseType_ = 0;      // 1: without the way into it
    float startSeconds_ = 0;  // of the way in, where she is then; of the way out, when she is gone
};

// Brings everybody to her last pose of the present cut, when the player skips it. In this order:
namespace ADVPoseSkipLogic {
void SkipAll();  // what is under way is over
void Execute();  // what is still to come has come
}  // namespace ADVPoseSkipLogic

}  // namespace Ovra

// Leads a dancer who has just been built from her model's rest into the first moment of her dance. Hair and cloth would swing
// wildly if she jumped there.
#pragma once
#include <array>
#include <functional>

#include "engine/core/SceneObject.h"

class StateController;

namespace Ovra::BoneLib {
class JointBodyHead;
}

namespace Ovra::Live {

class StartPoseMgr : public SceneBehaviour {
    COMPONENT(StartPoseMgr, SceneBehaviour)
public:
    static constexpr int step = 20;  // frames of the way
    static constexpr size_t BoneCount = 54;

    // Switches itself off once she is there. It waits for as long as startOK says no.
    void Init(BoneLib::JointBodyHead* jbh, std::function<bool()> startOK = {});
    void Stop();  // as if she were there

    void OnWake() override;
    void OnStep() override;

private:
    void FindBones();

    Ref<StateController> animator_;
    int frames_ = 0;
    std::array<Ref<SceneObject>, BoneCount> bones_;
    std::array<Quaternion, BoneCount> tRot_, idleRot_;  // at rest, and as the dance begins
    std::function<bool()> startOKFunc_;
};

}  // namespace Ovra::Live

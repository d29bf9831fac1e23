// Before a live, moves a dancer smoothly from her model's rest pose to the first pose of her dance. A jump would make hair and
// cloth swing wildly.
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
    static constexpr int step = 20;  // frames that the movement takes
    static constexpr size_t BoneCount = 54;

    // The movement starts when startOK returns true, or at once if startOK is empty. At its end, the component switches itself off.
    void Init(BoneLib::JointBodyHead* jbh, std::function<bool()> startOK = {});
    void Stop();  // ends the movement at once, without starting the dance

    void OnWake() override;
    void OnStep() override;

private:
    void FindBones();

    Ref<StateController> animator_;
    int frames_ = 0;
    std::array<Ref<SceneObject>, BoneCount> bones_;
    std::array<Quaternion, BoneCount> tRot_, idleRot_;  // tRot_: rotations in the rest pose; idleRot_: those in the first pose of the dance
    std::function<bool()> startOKFunc_;
};

}  // namespace Ovra::Live

// Moves a newly created dancer smoothly from her model's rest pose to the first pose of her dance. A jump would make hair and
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
    static constexpr int step = 20;  // frames of the way
    static constexpr size_t BoneCount = 54;

    // Starts once startOK returns true, and switches itself off at the end.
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

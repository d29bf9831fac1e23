// Turns a figure's helper bones, which no clip moves: they smooth shoulders, elbows, wrists, hips and knees. A bone's name
// tells which bone it follows, and how:
//
//   KATA_MD_L__twist_x50               keeps half of its parent's twist about x
//   UDE_MD_L__rot_TE_L__x50            half of TE_L's twist about x; with z50, half of its whole rotation
//   WAKI_L__slerp_KATA_L__i30_x0       30 % of KATA_L's rotation, without its twist
//   MUNE_L__const_KATA_L__...          turns its -x axis toward KATA_L
#pragma once
#include <string_view>
#include <vector>

#include "engine/core/SceneObject.h"

namespace Ovra::BoneLib {

class CalcBone : public SceneBehaviour {
    COMPONENT(CalcBone, SceneBehaviour)
public:
    static constexpr int LateStepOrder = 100;  // after actors have posed the figure, before SwayManager

    enum class ALGO_TYPE { SLERP, TWIST, ROT, CONST };
    // The rule that a bone's name contains.
    struct Rule {
        ALGO_TYPE type;
        std::string_view refer;  // empty: the parent
        float t = -1, tx = 0;    // t: share of the other bone's rotation that it copies (SLERP only); tx: share of the twist
    };
    enum class Reading { None, Good, Faulty };
    static Reading Read(std::string_view name, Rule& rule);

    // Finds the helper bones. The figure's present pose counts as its rest pose.
    void OnWake() override;
    void OnLateStep() override;  // does nothing while FigureTime::isHeld
    void ExplictUpdate();

    size_t Count() const { return infoList_.size(); }

private:
    struct CALC_BONE_INFO {
        ALGO_TYPE type;
        Ref<SceneObject> myTransform, referTransform;
        Quaternion initMyRot, referInitRot;
        float t, tx;
    };
    std::vector<CALC_BONE_INFO> infoList_;
};

}  // namespace Ovra::BoneLib

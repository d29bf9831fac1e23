// Turns a figure's helper bones, which no motion moves: they smooth shoulders, elbows, wrists, hips and knees. A bone's name
// tells which bone it follows, and how:
//
//   KATA_MD_L__twist_x50               half of its parent's twist about x
//   UDE_MD_L__rot_TE_L__x50            half of TE_L's twist about x; with z, half of its whole turn
//   WAKI_L__slerp_KATA_L__i30_x0       30 % of KATA_L's turn, with none of its twist
//   MUNE_L__const_KATA_L__...          points -x at KATA_L
#pragma once
#include <string_view>
#include <vector>

#include "engine/core/SceneObject.h"

namespace Ovra::BoneLib {

class CalcBone : public SceneBehaviour {
    COMPONENT(CalcBone, SceneBehaviour)
public:
    static constexpr int LateStepOrder = 100;  // after actors have posed the figure, before what swings on it

    enum class ALGO_TYPE { SLERP, TWIST, ROT, CONST };
    // The rule that a bone's name contains.
    struct Rule {
        ALGO_TYPE type;
        std::string_view refer;  // empty: the parent
        float t = -1, tx = 0;    // shares of the turn and of the twist that it copies
    };
    enum class Reading { None, Good, Faulty };
    static Reading Read(std::string_view name, Rule& rule);

    // Finds the helper bones. Their present turn is taken as the rest position.
    void OnWake() override;
    void OnLateStep() override;  // not while a live is paused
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

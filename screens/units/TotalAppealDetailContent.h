// The parts of a unit's appeal, as bars relative to the course's target.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/units/UnitAppeal.h"

class Text;

namespace Ovra::Lumeth {

class TotalAppealDetailContent : public ViewPopupContentBase {
    COMPONENT(TotalAppealDetailContent, ViewPopupContentBase)
public:
    static constexpr std::string_view BlueprintPath = "UnitSelect/TotalAppealDetailContent";

    // Ratios are shares of the target. The bonuses of support members count twice: in supportMemberRatio and in typeBonusRatio.
    struct Parameter {
        int totalAppeal = 0, targetAppeal = 0;
        float unitRatio = 0, supportMemberRatio = 0, totalBonusRatio = 0, typeBonusRatio = 0, recommendRatio = 0;
        int vo = 0, voPlus = 0, da = 0, daPlus = 0, vi = 0, viPlus = 0;

        Parameter(const UnitAppeal& appeal, int target, float targetAppealRatio);
    };

    Ref<Text> totalAppeal_, targetAppeal_;
    Ref<SceneObject> unit_, supportMember_, totalBonus_, typeBonus_, recommend_;  // the bars
    Ref<Text> vo_, da_, vi_, voPlus_, daPlus_, viPlus_;
    Ref<SceneObject> over;  // shown if the appeal exceeds the target

    static Ref<TotalAppealDetailContent> ShowPopup(const Parameter& parameter, HiddenCallback iOnHiddenCallback = {},
                                                   DestroyCallback iOnDestroyCallback = {});
};

}  // namespace Ovra::Lumeth

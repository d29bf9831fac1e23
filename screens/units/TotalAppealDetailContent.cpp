/*
 * Turns a unit's appeal into the numbers and bars of a popup. The Parameter constructor does all
 * the arithmetic, scaling each part by the course's target, and ShowPopup only copies the results
 * into the texts and bars. A caller therefore builds a Parameter first and passes it on.
 */
#include "screens/units/TotalAppealDetailContent.h"

#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth {

using Vyxo::GetGUI;

TotalAppealDetailContent::Parameter::Parameter(const UnitAppeal& appeal, int target, float targetAppealRatio) {
    const auto total = appeal.Total();
    // A target of 0 or less gives a share of 0, which avoids a division by zero and leaves the
    // bars empty.
    const float share = target > 0 ? 1 / float(target) : 0;
    totalAppeal = total.GetTotalAppeal();
    targetAppeal = target;
    // Takes the base appeal without bonuses, since those have bars of their own. With a target of
    // 10,000 and a base of 6,000 for unit and guest, the ratio is 0.6.
    unitRatio = share * float((appeal.unit + appeal.guest).GetBaseAppeal());
    supportMemberRatio = share * float(appeal.support.GetTotalAppeal());
    totalBonusRatio = share * float(total.GetCenterBonusAppeal());
    typeBonusRatio = share * float(total.GetTypeBonusAppeal());
    // The target cancels out, so a ratio of 0.75 stays about 0.75. The factor matters only without
    // a target, when this becomes 0 too.
    recommendRatio = share * (float(target) * targetAppealRatio);
    vo = total.vo, voPlus = total.voCB + total.voTB;
    da = total.da, daPlus = total.daCB + total.daTB;
    vi = total.vi, viPlus = total.viCB + total.viTB;
}

Ref<TotalAppealDetailContent> TotalAppealDetailContent::ShowPopup(const Parameter& parameter, HiddenCallback iOnHiddenCallback,
                                                                  DestroyCallback iOnDestroyCallback) {
    const auto content =
        PopupManager::Instance()->ShowContent<TotalAppealDetailContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    GetGUI(content->totalAppeal_).SetText("{0:#,0}", parameter.totalAppeal);
    GetGUI(content->targetAppeal_).SetText("{0:#,0}", parameter.targetAppeal);
    GetGUI(content->unit_).SetShare(parameter.unitRatio);
    GetGUI(content->supportMember_).SetShare(parameter.supportMemberRatio);
    GetGUI(content->totalBonus_).SetShare(parameter.totalBonusRatio);
    GetGUI(content->typeBonus_).SetShare(parameter.typeBonusRatio);
    GetGUI(content->recommend_).SetShare(parameter.recommendRatio);
    const auto show = [](const Ref<Text>& value, int number, const Ref<Text>& plus, int bonus) {
        GetGUI(value).SetText("{0:#,0}", number);
        GetGUI(plus).SetText(TextOf("live_unit_slt_popup_msg_08", bonus));
    };
    show(content->vo_, parameter.vo, content->voPlus_, parameter.voPlus);
    show(content->da_, parameter.da, content->daPlus_, parameter.daPlus);
    show(content->vi_, parameter.vi, content->viPlus_, parameter.viPlus);
    // An appeal that exactly equals the target doesn't count as over.
    content->over->SetActive(parameter.totalAppeal > parameter.targetAppeal);
    return content;
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::TotalAppealDetailContent, FIELDS(totalAppeal_, targetAppeal_, unit_, supportMember_, totalBonus_, typeBonus_, recommend_,
                                                        vo_, da_, vi_, voPlus_, daPlus_, viPlus_, over))

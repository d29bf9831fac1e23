/*
 * Plays a login bonus panel as a routine that stops at certain steps until its owner calls GoNext.
 * SetParameter must come before the run, as OnRun reads the day and the textures from it. enStep_
 * links both sides: OnRun sets the steps it has reached, and GoNext moves past a waiting step.
 */
#include "screens/events/LoginBonusEffect.h"

namespace Ovra {

std::string LoginBonusEffect::GetBlueprintPathName(enTYPE in_enType) {
    switch (in_enType) {
        case enTYPE::NORMAL: return "login_bonus1/root_Control";
        case enTYPE::SPECIAL: return "login_bonus2/root_Control";
    }
    return {};
}

Routine LoginBonusEffect::OnRun() {
    instanceMain_ = GetChild("main");
    instanceGetLay_ = instanceMain_ ? instanceMain_->Item("get_lay") : nullptr;
    // Ends with enStep_ still at NONE, so IsEnd stays false; an owner must also check whether the
    // effect is playing.
    if (!instanceGetLay_) co_return;
    const int day = int(tagParameter_.enDay);
    // MAX means that no day gets a stamp; the animations for days are then skipped.
    const bool hasDay = tagParameter_.enDay < enDAY::MAX;
    const auto waitsAt = [this](enSTEP step) { return [this, step] { return enStep_ == step; }; };

    ReplaceImage(tagParameter_.tagPanel);
    enStep_ = enSTEP::APPEAR_PANEL;
    // enDay counts from 0 and the animation labels from 1. For THREE, the panel starts at "day2",
    // and then "start2_3" and "start3_3" play.
    if (hasDay) instanceGetLay_->Stop(day == 0 ? "off" : Format("day{0}", day));
    co_await Play("start1");
    enStep_ = enSTEP::APPEAR_PANEL_END;
    co_await While(waitsAt(enSTEP::APPEAR_PANEL_END));

    if (hasDay) co_await Play(Format("start2_{0}", day + 1));
    enStep_ = enSTEP::PRESS_STAMP_END;
    co_await While(waitsAt(enSTEP::PRESS_STAMP_END));

    if (tagParameter_.enDay == enDAY::SEVEN) {
        co_await Play("start4");
        enStep_ = enSTEP::NEXT_DAY_END;
        co_await While(waitsAt(enSTEP::NEXT_DAY_END));
        // Replaced after GoNext and before "start5", so that animation already has the next
        // panel's pictures.
        ReplaceImage(tagParameter_.tagPanelNext);
        instanceMain_->Play("start5");
        instanceGetLay_->Stop("off");
    } else if (hasDay) {
        instanceMain_->Play(Format("start3_{0}", day + 1));  // doesn't wait for the end
    }
    enStep_ = enSTEP::END;
}

Routine LoginBonusEffect::Play(std::string label) {
    // Takes back an earlier Skip, which would otherwise end the wait for this animation too.
    instanceMain_->SetWaitSkip(false, true);
    instanceMain_->Play(label);
    co_await instanceMain_->WaitAnimation(true);
}

void LoginBonusEffect::ReplaceImage(const TPanelParameter& panel) {
    const auto replace = [this](const std::string& key, const Asset<Texture>& texture) {
        if (texture) instanceGetLay_->ReplaceMaterialTextures(key, texture);
    };
    replace("rep_panel", panel.texturePanel);
    for (size_t i = 0; i < panel.textureIcon.size(); ++i) replace(Format("rep_icon{0}", i + 1), panel.textureIcon[i]);
}

bool LoginBonusEffect::GoNext() {
    switch (enStep_) {
        case enSTEP::APPEAR_PANEL_END:
        // Adding 1 relies on the order of enSTEP, where each waiting step is followed by the step
        // it leads to.
        case enSTEP::PRESS_STAMP_END:
        case enSTEP::NEXT_DAY_END: enStep_ = enSTEP(int(enStep_) + 1); return true;
        default: return false;
    }
}

bool LoginBonusEffect::Skip() {
    if (!instanceMain_) return false;
    instanceMain_->SetWaitSkip(true, true);
    return true;
}

}  // namespace Ovra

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
    m_instanceMain = GetChild("main");
    m_instanceGetLay = m_instanceMain ? m_instanceMain->Item("get_lay") : nullptr;
    if (!m_instanceGetLay) co_return;
    const int day = int(m_tagParameter.enDay);
    const bool hasDay = m_tagParameter.enDay < enDAY::MAX;
    const auto waitsAt = [this](enSTEP step) { return [this, step] { return m_enStep == step; }; };

    ReplaceImage(m_tagParameter.tagPanel);
    m_enStep = enSTEP::APPEAR_PANEL;
    if (hasDay) m_instanceGetLay->Stop(day == 0 ? "off" : Format("day{0}", day));
    co_await Play("start1");
    m_enStep = enSTEP::APPEAR_PANEL_END;
    co_await While(waitsAt(enSTEP::APPEAR_PANEL_END));

    if (hasDay) co_await Play(Format("start2_{0}", day + 1));
    m_enStep = enSTEP::PRESS_STAMP_END;
    co_await While(waitsAt(enSTEP::PRESS_STAMP_END));

    if (m_tagParameter.enDay == enDAY::SEVEN) {
        co_await Play("start4");
        m_enStep = enSTEP::NEXT_DAY_END;
        co_await While(waitsAt(enSTEP::NEXT_DAY_END));
        ReplaceImage(m_tagParameter.tagPanelNext);
        m_instanceMain->Play("start5");
        m_instanceGetLay->Stop("off");
    } else if (hasDay) {
        m_instanceMain->Play(Format("start3_{0}", day + 1));  // and goes on by itself
    }
    m_enStep = enSTEP::END;
}

Routine LoginBonusEffect::Play(std::string label) {
    m_instanceMain->SetWaitSkip(false, true);
    m_instanceMain->Play(label);
    co_await m_instanceMain->WaitAnimation(true);
}

void LoginBonusEffect::ReplaceImage(const TPanelParameter& panel) {
    const auto replace = [this](const std::string& key, const Asset<Texture>& texture) {
        if (texture) m_instanceGetLay->ReplaceMaterialTextures(key, texture);
    };
    replace("rep_panel", panel.texturePanel);
    for (size_t i = 0; i < panel.textureIcon.size(); ++i) replace(Format("rep_icon{0}", i + 1), panel.textureIcon[i]);
}

bool LoginBonusEffect::GoNext() {
    switch (m_enStep) {
        case enSTEP::APPEAR_PANEL_END:
        case enSTEP::PRESS_STAMP_END:
        case enSTEP::NEXT_DAY_END: m_enStep = enSTEP(int(m_enStep) + 1); return true;
        default: return false;
    }
}

bool LoginBonusEffect::Skip() {
    if (!m_instanceMain) return false;
    m_instanceMain->SetWaitSkip(true, true);
    return true;
}

}  // namespace Ovra

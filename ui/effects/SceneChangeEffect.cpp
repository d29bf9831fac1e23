#include "ui/effects/SceneChangeEffect.h"

namespace Ovra {

std::string SceneChangeEffect::GetBlueprintPathName(enTYPE in_enType) {
    switch (in_enType) {
        case CHANGE_1: return "scene_change1/root_Control";
        case CHANGE_2: return "scene_change2/root_Control";
    }
    return {};
}

Routine SceneChangeEffect::OnRun() {
    m_instanceMain = GetChild("main");
    if (!m_instanceMain) co_return;
    m_instanceMain->ReceiveMessageEvent = [this](const std::vector<std::string>& arguments) { ReceiveMessage(arguments); };
    m_enStep = CHANGE;
    m_instanceMain->Play(Label("start"));
    co_await m_instanceMain->WaitAnimation(true);
    m_enStep = END;
}

bool SceneChangeEffect::Skip() {
    if (m_enStep != CHANGE && m_enStep != HIDE) return false;
    m_instanceMain->Play(Label(m_enStep == CHANGE ? "hide" : "hide_end"));
    m_enStep = m_enStep == CHANGE ? HIDE : HIDE_END;
    return true;
}

void SceneChangeEffect::ReceiveMessage(const std::vector<std::string>& iArgs) {
    if (iArgs.empty()) return;
    if (iArgs[0] == "hide" && m_enStep == CHANGE) m_enStep = HIDE;
    if (iArgs[0] == "hide_end" && m_enStep == HIDE) m_enStep = HIDE_END;
}

}  // namespace Ovra

#include "home/screen/OfferView.h"

#include "catalog/ProfileUtility.h"
#include "home/screen/OfferEffect.h"
#include "net/ConnectionManager.h"
#include "screens/missions/MissionCompleteContent.h"
#include "session/GameData.h"
#include "ui/controls/TouchHint.h"
#include "wire/Account.h"

namespace Ovra::Lumeth {

using namespace FlipstageEffectUtility;

Routine OfferView::OnInitialize() {
    m_enStep = enSTEP::INITIALIZE;
    const auto server = ConnectionManager::Instance();
    const auto level = co_await server->Request(&Connection::ServerCalls::GetMapLevel);
    const bool isHigher = level && level->user_map_level < level->actual_map_level;
    // First what tells it: without that it stays to be told the next time.
    if (isHigher && m_objFlipstageEffectLayer) m_layerEffect = CreateLayer(m_objFlipstageEffectLayer);
    if (m_layerEffect) co_await LoadRootControl("sse_offer", [this](const Asset<SceneObject>& root) { m_objEffectBlueprint = root; });
    if (m_objEffectBlueprint) m_replyMapLevel = co_await server->Request(&Connection::ServerCalls::UpdateMapLevel);
    const auto self = ProfileUtility::GetSelf();
    if (self && level && isHigher == bool(m_replyMapLevel)) GameData::Instance()->prevHomeVisitFan = int(self->lumeth_fan);  // all that they have brought is told
    if (m_replyMapLevel) {
        m_enStep = enSTEP::BEGIN_VIEW;
        co_return;
    }
    JumpView(Ovra::ViewType::Home);  // nothing to be seen
}

Routine OfferView::OnBeginView() {
    while (m_enStep != enSTEP::BEGIN_VIEW) co_await EndOfFrame();
    SetLayerActive(m_layerEffect, true);
    co_await EndOfFrame();
    m_enStep = enSTEP::START;
}

void OfferView::OnUpdate() {
    switch (m_enStep) {
        case enSTEP::START:
            m_enStep = enSTEP::MAP_LEVEL_UP;
            StartRoutine(PlayEffect());
            break;
        case enSTEP::MAP_LEVEL_UP_END:
            m_enStep = enSTEP::RECOGNITION_MISSION_POPUP;
            StartRoutine(ShowMissions());
            break;
        case enSTEP::RECOGNITION_MISSION_POPUP_END: m_enStep = enSTEP::END; break;
        case enSTEP::END: JumpView(Ovra::ViewType::Home); break;
        default: break;
    }
    m_objHint->IsWaiting = m_instanceEffect && m_instanceEffect->GetStep() == OfferEffect::enSTEP::TOUCH_WAIT;
}

Routine OfferView::PlayEffect() {
    m_instanceEffect = CreateEffect<OfferEffect>(m_objEffectBlueprint.Get(), m_layerEffect, false);
    if (!m_instanceEffect) {
        JumpView(Ovra::ViewType::Home);
        co_return;
    }
    m_instanceEffect->SetParameter({m_replyMapLevel->before_user_map_level, m_replyMapLevel->after_user_map_level});
    StartRoutine(StepTouch());
    co_await StartRoutine(m_instanceEffect->Run());
    m_enStep = enSTEP::MAP_LEVEL_UP_END;
}

Routine OfferView::StepTouch() {
    while (!m_instanceEffect->IsEnd()) {
        if (std::exchange(m_bTouch, false) && !m_instanceEffect->GoNext()) m_instanceEffect->Skip();
        co_await EndOfFrame();
    }
}

Routine OfferView::ShowMissions() {
    if (const auto& missions = m_replyMapLevel->mission_list; !missions.empty()) {
        co_await MissionCompleteContent::AllLoadRewardIcon(missions);
        const auto popup = MissionCompleteContent::ShowPopup(missions);
        co_await Until([popup] { return !popup; });
    }
    m_enStep = enSTEP::RECOGNITION_MISSION_POPUP_END;
}

Routine OfferView::OnEndView() {
    if (m_instanceEffect) DestroyEffect(m_instanceEffect);
    SetLayerActive(m_layerEffect, false);
    co_return;
}

Routine OfferView::OnTerminate() {
    TerminateLayer(m_layerEffect);
    co_return;
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::OfferView, FIELDS(m_objFlipstageEffectLayer, m_objHint), HANDLERS(OnClick))

/*
 * Asks the server whether the map has grown, plays the growth, shows the completed missions and
 * then goes to the home. OnInitialize fetches the data, and OnBeginView waits until that has
 * succeeded. OnUpdate then starts one routine for each phase, and each routine ends by setting the
 * step that lets the next phase begin. PlayEffect and ShowMissions read replyMapLevel_ without a
 * check, which holds because BEGIN_VIEW is set only when the reply exists.
 */
#include "home/screen/OfferView.h"

#include "catalog/ProfileUtility.h"
#include "frame/popups/AnswerTo.h"
#include "home/screen/OfferEffect.h"
#include "net/ConnectionManager.h"
#include "screens/missions/MissionCompleteContent.h"
#include "session/GameData.h"
#include "ui/controls/TouchHint.h"
#include "wire/Account.h"

namespace Ovra::Lumeth {

using namespace FlipstageEffectUtility;

Routine OfferView::OnInitialize() {
    enStep_ = enSTEP::INITIALIZE;
    const auto server = ConnectionManager::Instance();
    const auto level = co_await server->Request(&Connection::ServerCalls::GetMapLevel);
    // An empty reply counts as no growth. With a user level of 9 and an actual level of 11 there
    // is growth to show; with 11 and 11 there is none.
    const bool isHigher = level && level->user_map_level < level->actual_map_level;
    // Calls UpdateMapLevel only if the effect has been loaded. Otherwise the map's growth is shown next time.
    if (isHigher && m_objFlipstageEffectLayer) layerEffect_ = CreateLayer(m_objFlipstageEffectLayer);
    if (layerEffect_) co_await LoadRootControl("sse_offer", [this](const Asset<SceneObject>& root) { objEffectBlueprint_ = root; });
    if (objEffectBlueprint_) replyMapLevel_ = co_await server->Request(&Connection::ServerCalls::UpdateMapLevel);
    // The fan count is stored if there was no growth, or if there was and its update arrived. If
    // the map has grown but the update is missing, the old count stays, so that the growth can
    // still be shown later.
    const auto self = ProfileUtility::GetSelf();
    // This screen opens again only if there are more fans.
    if (self && level && isHigher == bool(replyMapLevel_)) GameData::Instance()->prevHomeVisitFan = int(self->lumeth_fan);
    // Without a reply the step stays at INITIALIZE, so OnUpdate starts no phase while the view
    // changes.
    if (replyMapLevel_) {
        enStep_ = enSTEP::BEGIN_VIEW;
        co_return;
    }
    JumpView(Ovra::ViewType::Home);  // the map hasn't grown, or its growth can't be shown now
}

Routine OfferView::OnBeginView() {
    while (enStep_ != enSTEP::BEGIN_VIEW) co_await EndOfFrame();
    SetLayerActive(layerEffect_, true);
    co_await EndOfFrame();
    enStep_ = enSTEP::START;
}

void OfferView::OnUpdate() {
    switch (enStep_) {
        case enSTEP::START:
            // The step moves on before the routine starts. Otherwise the next update could start
            // it again, or the step set by a routine that finishes at once would be overwritten.
            enStep_ = enSTEP::MAP_LEVEL_UP;
            StartRoutine(PlayEffect());
            break;
        case enSTEP::MAP_LEVEL_UP_END:
            enStep_ = enSTEP::RECOGNITION_MISSION_POPUP;
            StartRoutine(ShowMissions());
            break;
        case enSTEP::RECOGNITION_MISSION_POPUP_END: enStep_ = enSTEP::END; break;
        case enSTEP::END: JumpView(Ovra::ViewType::Home); break;
        default: break;
    }
    // The hint shows as waiting only while a touch leads to the fade-out, not while the animation
    // is still playing.
    m_objHint->IsWaiting = instanceEffect_ && instanceEffect_->GetStep() == OfferEffect::enSTEP::TOUCH_WAIT;
}

Routine OfferView::PlayEffect() {
    instanceEffect_ = CreateEffect<OfferEffect>(objEffectBlueprint_.Get(), layerEffect_, false);
    if (!instanceEffect_) {
        JumpView(Ovra::ViewType::Home);
        co_return;
    }
    instanceEffect_->SetParameter({replyMapLevel_->before_user_map_level, replyMapLevel_->after_user_map_level});
    // Must start before Run is awaited, since the effect stops in TOUCH_WAIT until StepTouch
    // passes a touch on. It must also come after the null check, because StepTouch uses the effect
    // without one.
    StartRoutine(StepTouch());
    co_await StartRoutine(instanceEffect_->Run());
    enStep_ = enSTEP::MAP_LEVEL_UP_END;
}

Routine OfferView::StepTouch() {
    while (!instanceEffect_->IsEnd()) {
        // Reading the flag clears it, so several taps within one frame count as one. A tap first
        // tries to go on, and only if that returns false does it try to skip.
        if (std::exchange(bTouch_, false) && !instanceEffect_->GoNext()) instanceEffect_->Skip();
        co_await EndOfFrame();
    }
}

Routine OfferView::ShowMissions() {
    // With no missions, the popup is left out and the step below is still set, so the view goes on
    // to its end.
    if (const auto& missions = replyMapLevel_->mission_list; !missions.empty()) {
        co_await MissionCompleteContent::AllLoadRewardIcon(missions);
        co_await AnswerTo(MissionCompleteContent::ShowPopup(missions));
    }
    enStep_ = enSTEP::RECOGNITION_MISSION_POPUP_END;
}

Routine OfferView::OnEndView() {
    // The effect is destroyed before its layer is switched off. The layer itself is kept until
    // OnTerminate.
    if (instanceEffect_) DestroyEffect(instanceEffect_);
    SetLayerActive(layerEffect_, false);
    co_return;
}

Routine OfferView::OnTerminate() {
    TerminateLayer(layerEffect_);
    co_return;
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::OfferView, FIELDS(m_objFlipstageEffectLayer, m_objHint), HANDLERS(OnClick))

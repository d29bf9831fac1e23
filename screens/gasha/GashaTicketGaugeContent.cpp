#include "screens/gasha/GashaTicketGaugeContent.h"

#include <algorithm>
#include <cmath>

#include "assets/FlipstageEffectUtility.h"
#include "catalog/ItemUtility.h"
#include "frame/data/LocalData.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "screens/gasha/TicketGetEffect.h"
#include "sound/RepeatingSound.h"
#include "ui/core/Extensions.h"

namespace Ovra {

namespace {

constexpr int CountSteps = 30;
constexpr double FullSeconds = 1, EndSeconds = 0.7, WarningSeconds = 3;

}  // namespace

Ref<GashaTicketGaugeContent> GashaTicketGaugeContent::ShowPopup(const Connection::ResultGashaMedal& iResult, HiddenCallback iOnHiddenCallback,
                                                                DestroyCallback iOnDestroyCallback) {
    const auto content = PopupManager::Instance()->ShowContent<GashaTicketGaugeContent>(BlueprintPath, std::move(iOnHiddenCallback),
                                                                                        std::move(iOnDestroyCallback));
    if (content) content->resutlGahsaTicket_ = iResult;
    return content;
}

void GashaTicketGaugeContent::Initialize() {
    ViewPopupContentBase::Initialize();
    barMax_ = std::max(LocalData::Instance()->GetInt("param_gasha_ticket_pt2point", 100), 1);
    ticketMax_ = ItemUtility::GetGashaTicketMaxAmount();
    nowPt_ = float(resutlGahsaTicket_.before_gauge);
    afterPt_ = nowPt_ + float(resutlGahsaTicket_.after_gauge);
    isNewTicket = int(nowPt_) / barMax_ < int(afterPt_) / barMax_;
    if (m_objFlipstageEffectLayer) m_layerEffect = FlipstageEffectUtility::CreateLayer(m_objFlipstageEffectLayer);
    ShowPoints();
    ShowAmount();
    StartRoutine(_Play());
}

void GashaTicketGaugeContent::Terminate() {
    FlipstageEffectUtility::DestroyEffect(m_instanceEffect);
    FlipstageEffectUtility::SetLayerActive(m_layerEffect, false);
    FlipstageEffectUtility::TerminateLayer(m_layerEffect);
    ViewPopupContentBase::Terminate();
}

void GashaTicketGaugeContent::ShowPoints() const {
    const auto window = Vyxo::GetGUI(goWindow_.Get());
    const float rest = std::fmod(nowPt_, float(barMax_));
    window.GetGUI("Next/Gauge/Bar").TF().SetLocalScale({rest / float(barMax_), 1, 1});
    window.GetGUI("Next/Gauge/Value").SetText(TextOf("common_value_0s1", int(rest), barMax_));
    window.GetGUI("Next/NextPt").SetText(TextOf("gasha_ticket_02", barMax_ - int(rest)));
}

void GashaTicketGaugeContent::ShowAmount() const {
    Vyxo::GetGUI(goWindow_.Get(), "Next/Amount").SetText(TextOf("gasha_ticket_03", int(nowPt_) / barMax_, ticketMax_));
}

void GashaTicketGaugeContent::ShowWarning() const {
    const bool isAllLost = resutlGahsaTicket_.after_gauge == 0 || resutlGahsaTicket_.before_gauge == resutlGahsaTicket_.after_gauge;
    const auto warning = Vyxo::GetGUI(this, "Warning");
    warning.SetActive(true);
    warning.SetText(TextOf(isAllLost ? "gasha_ticket_pop_msg_6" : "gasha_ticket_pop_msg_8"));
}

void GashaTicketGaugeContent::StartEffect() {
    if (m_instanceEffect && m_instanceEffect->GetStep() == TicketGetEffect::enSTEP::PT_MAX_END) FlipstageEffectUtility::DestroyEffect(m_instanceEffect);
    if (!m_objEffectBlueprint) return;
    m_instanceEffect = FlipstageEffectUtility::CreateEffect<TicketGetEffect>(m_objEffectBlueprint.Get(), m_layerEffect, false);
    if (!m_instanceEffect) return;
    const int number = std::clamp(resutlGahsaTicket_.count - 1, 0, int(TicketGetEffect::enNUMBER::MAX));
    m_instanceEffect->SetParameter({TicketGetEffect::enNUMBER(number)});
    StartRoutine(m_instanceEffect->Run());
}

Routine GashaTicketGaugeContent::_Play() {
    co_await FlipstageEffectUtility::LoadRootControl("sse_ticket_get", [this](const Asset<SceneObject>& control) { m_objEffectBlueprint = control; });
    FlipstageEffectUtility::SetLayerActive(m_layerEffect, true);
    co_await NextFrame();
    if (resutlGahsaTicket_.is_over) ShowWarning();
    const float step = (afterPt_ - nowPt_) / CountSteps;
    std::optional<Sonex::RepeatingSound> counting(std::in_place, "se_result", "ticket_gauge_count");
    while (nowPt_ < afterPt_) {
        const int full = int(nowPt_) / barMax_;
        nowPt_ = std::min(nowPt_ + step, afterPt_);
        ShowPoints();
        if (int(nowPt_) / barMax_ > full) {
            ShowAmount();
            StartEffect();
            co_await RealSeconds(FullSeconds);
        }
        co_await NextFrame();
    }
    counting.reset();
    if (isNewTicket) {
        isClose = false;
        if (m_instanceEffect) {
            co_await While([this] { return m_instanceEffect->IsPlaying && m_instanceEffect->GetStep() < TicketGetEffect::enSTEP::PT_MAX_END; });
            m_instanceEffect->GoNext();
        }
        co_await NextFrame();
        co_await RealSeconds(FullSeconds);
        goTimelimit_->SetActive(true);
        co_await Until([this] { return isClose; });
        goTimelimit_->SetActive(false);
        if (m_instanceEffect) m_instanceEffect->GoNext();
    }
    co_await RealSeconds(resutlGahsaTicket_.is_over ? WarningSeconds : EndSeconds);
    Hidden(0);
}

}  // namespace Ovra

DESCRIBE(Ovra::GashaTicketGaugeContent, FIELDS(goWindow_, goTimelimit_, m_objFlipstageEffectLayer), HANDLERS(onClickOkButton))

/*
 * Animates a gain of points as a gauge that may fill several times. ShowPopup stores the result,
 * Initialize derives the start and end totals from it, and _Play counts nowPt_ from one to the
 * other, then closes the popup by itself. The totals run on across tickets: with 100 points for a
 * ticket, 230 means two tickets and 30 points. The click handlers do no more than set isClose_,
 * which _Play waits for if there is a new ticket.
 */
#include "screens/gasha/GashaTicketGaugeContent.h"

#include <algorithm>
#include <cmath>

#include "assets/FlipstageEffectUtility.h"
#include "catalog/ItemUtility.h"
#include "frame/data/LocalData.h"
#include "frame/data/TextOfTime.h"
#include "frame/data/TimeUtility.h"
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
    const auto content =
        PopupManager::Instance()->ShowContent<GashaTicketGaugeContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    // Initialize reads this copy, so it must not run before the assignment.
    if (content) content->resultGashaTicket_ = iResult;
    return content;
}

void GashaTicketGaugeContent::Initialize() {
    ViewPopupContentBase::Initialize();
    // The lower limit of 1 keeps the divisions by barMax_ valid if the parameter is 0 or negative.
    barMax_ = std::max(LocalData::Instance()->GetInt("param_gasha_ticket_pt2point", 100), 1);
    ticketMax_ = ItemUtility::GetGashaTicketMaxAmount();
    nowPt_ = float(resultGashaTicket_.before_gauge);
    afterPt_ = nowPt_ + float(resultGashaTicket_.after_gauge);
    // Compares whole gauges, not points: from 80 to 130 with a barMax_ of 100 goes from 0 to 1, so
    // there is a new ticket.
    isNewTicket_ = int(nowPt_) / barMax_ < int(afterPt_) / barMax_;
    if (m_objFlipstageEffectLayer) layerEffect_ = FlipstageEffectUtility::CreateLayer(m_objFlipstageEffectLayer);
    ShowPoints();
    ShowAmount();
    StartRoutine(_Play());
}

void GashaTicketGaugeContent::Terminate() {
    // The effect was created on the layer, so it goes first.
    FlipstageEffectUtility::DestroyEffect(instanceEffect_);
    FlipstageEffectUtility::SetLayerActive(layerEffect_, false);
    FlipstageEffectUtility::TerminateLayer(layerEffect_);
    ViewPopupContentBase::Terminate();
}

void GashaTicketGaugeContent::ShowPoints() const {
    const auto window = Vyxo::GetGUI(goWindow_.Get());
    // For a total of 230 and a barMax_ of 100, the bar shows 0.3, the value 30 and the missing
    // points 70. At exactly 200 the bar is empty again and 100 points are missing.
    const float rest = std::fmod(nowPt_, float(barMax_));
    window.GetGUI("Next/Gauge/Bar").SetShare(rest / float(barMax_));
    window.GetGUI("Next/Gauge/Value").SetText(TextOf("common_value_0s1", int(rest), barMax_));
    window.GetGUI("Next/NextPt").SetText(TextOf("gasha_ticket_02", barMax_ - int(rest)));
}

void GashaTicketGaugeContent::ShowAmount() const {
    Vyxo::GetGUI(goWindow_.Get(), "Next/Amount").SetText(TextOf("gasha_ticket_03", int(nowPt_) / barMax_, ticketMax_));
}

void GashaTicketGaugeContent::ShowWarning() const {
    const bool isAllLost = resultGashaTicket_.after_gauge == 0 || resultGashaTicket_.before_gauge == resultGashaTicket_.after_gauge;
    const auto warning = Vyxo::GetGUI(this, "Warning");
    warning.SetActive(true);
    warning.SetText(TextOf(isAllLost ? "gasha_ticket_pop_msg_6" : "gasha_ticket_pop_msg_8"));
}

void GashaTicketGaugeContent::StartEffect() {
    if (instanceEffect_ && instanceEffect_->GetStep() == TicketGetEffect::enSTEP::PT_MAX_END) FlipstageEffectUtility::DestroyEffect(instanceEffect_);
    // If there is no blueprint, the gauge still counts, just without the effect.
    if (!objEffectBlueprint_) return;
    instanceEffect_ = FlipstageEffectUtility::CreateEffect<TicketGetEffect>(objEffectBlueprint_.Get(), layerEffect_, false);
    if (!instanceEffect_) return;
    // The effect's numbers start at 0, so a count of 1 gives number 0. A count of 0 gives it too,
    // and large counts stop at MAX.
    const int number = std::clamp(resultGashaTicket_.count - 1, 0, int(TicketGetEffect::enNUMBER::MAX));
    instanceEffect_->SetParameter({TicketGetEffect::enNUMBER(number)});
    // Started as a routine of its own, so that _Play can go on counting while the effect runs.
    StartRoutine(instanceEffect_->Run());
}

Routine GashaTicketGaugeContent::_Play() {
    // Awaited before the counting starts, because StartEffect needs the blueprint as soon as the
    // first gauge is full.
    co_await FlipstageEffectUtility::LoadRootControl("sse_ticket_get", [this](const Asset<SceneObject>& control) { objEffectBlueprint_ = control; });
    FlipstageEffectUtility::SetLayerActive(layerEffect_, true);
    co_await NextFrame();
    if (resultGashaTicket_.is_over) ShowWarning();
    // Any gain takes about 30 frames, plus a pause of FullSeconds at each full gauge: 60 points go
    // up by 2 a frame. Without a gain, the loop below is skipped.
    const float step = (afterPt_ - nowPt_) / CountSteps;
    // Held in an optional so that the sound can be ended right after the loop, not at the end of
    // the routine.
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
    if (isNewTicket_) {
        // isClose_ is true from the start, and clicks during the count set it again. Clearing it
        // here makes the wait below need a fresh click.
        isClose_ = false;
        if (instanceEffect_) {
            // Also stops waiting when the effect no longer plays; otherwise an effect that ended
            // early would hold up the popup for good.
            co_await While([this] { return instanceEffect_->IsPlaying && instanceEffect_->GetStep() < TicketGetEffect::enSTEP::PT_MAX_END; });
            instanceEffect_->GoNext();
        }
        co_await NextFrame();
        co_await RealSeconds(FullSeconds);
        Vyxo::GetGUI(goTimelimit_, "Text").SetText(TextOfTime("gasha_ticket_limit", TimeUtility::LocalTime(resultGashaTicket_.expire_date)));
        goTimelimit_->SetActive(true);
        co_await Until([this] { return isClose_; });
        goTimelimit_->SetActive(false);
        if (instanceEffect_) instanceEffect_->GoNext();
    }
    // A warning stays for 3 seconds, as it needs time to be read.
    co_await RealSeconds(resultGashaTicket_.is_over ? WarningSeconds : EndSeconds);
    Hidden(PopupAnswer::Cancel);
}

}  // namespace Ovra

DESCRIBE(Ovra::GashaTicketGaugeContent, FIELDS(goWindow_, goTimelimit_, m_objFlipstageEffectLayer), HANDLERS(onClickOkButton))

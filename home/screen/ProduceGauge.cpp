/*
 * Draws the player's points as a bar and animates their rise. OnStep copies currentProducePoint_
 * to the bar while showFlag_ is set, so the animation only has to change that number and wait for
 * frames. PointUpEffect keeps a fixed order: rise, wait for popups, onRisen, then the rewards and
 * a second rise if the bar got full.
 */
#include "home/screen/ProduceGauge.h"

#include <algorithm>

#include "engine/core/FrameTime.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "home/screen/ProcessReward.h"
#include "sound/RepeatingSound.h"
#include "ui/core/Extensions.h"
#include "ui/core/SoftShow.h"

namespace Ovra::Lumeth::Home {

// ---- the bar ----

void ProducePt::OnWake() { SetPoint(0, ProduceGauge::maxProducePoint); }

void ProducePt::SetPoint(int pt, int max_pt) {
    // OnStep leads here on each frame while the gauge is shown, so unchanged values return before
    // a text is built. maxPoint_ starts at 0, so OnWake's call with 0 of 100 still draws.
    if (pt == point_ && max_pt == maxPoint_) return;
    point_ = pt;
    maxPoint_ = max_pt;
    Vyxo::GetGUI(maskRectTrans_).SetShare(float(pt) / float(max_pt));
    valueText_->text = TextOf("common_value_0s1", pt, max_pt);
}

// ---- the gauge ----

void ProduceGauge::OnWake() {
    producePointPanel_ = Host()->Find("ProducePt");
    producePointComponent_ = producePointPanel_->Get<ProducePt>();
    producePointPanel_->SetActive(false);
}

void ProduceGauge::Init(const Param& param) {
    currentProducePoint_ = param.producePoint;
    rewardList_.clear();
    Show();
}

void ProduceGauge::SetShown(bool shows) {
    constexpr float fadeTime = 0.4f;
    showFlag_ = shows;
    ShowSoftly(producePointPanel_, shows, fadeTime);
}

void ProduceGauge::OnStep() {
    if (showFlag_) DispProducePoint();
}

void ProduceGauge::DispProducePoint() {
    producePointPanel_->SetActive(true);
    producePointComponent_->SetPoint(currentProducePoint_, maxProducePoint);
}

void ProduceGauge::DispCooldownTime() { producePointPanel_->SetActive(false); }

Routine ProduceGauge::PointUpEffect(AddPointParam param) {
    const bool isFull = param.producePointAfter >= maxProducePoint;
    // From 80 to 130, isFull is true and result is 30: the bar rises from 80 to 100, the rewards
    // are told, then it rises from 0 to 30.
    const int result = param.producePointAfter % maxProducePoint;
    co_await PointUpEffectSub(float(param.producePointBefore), float(isFull ? maxProducePoint : result));
    co_await ProcessReward::WaitPopup();
    if (param.onRisen) param.onRisen();
    if (isFull) {
        co_await ProcessReward::ItemAndGashaRewardSub(TextOf("home_notification_08"), std::move(param.dropReward), param.gashaReward);
        co_await PointUpEffectSub(0, float(result));
    }
    // Still sets the points if gaugeUpDuration is 0, when the loop in PointUpEffectSub doesn't
    // run.
    currentProducePoint_ = result;
}

Routine ProduceGauge::PointUpEffectSub(float start_point, float end_point) {
    const float diff = end_point - start_point;
    const Sonex::RepeatingSound counting("se_system", "count_up");
    for (float progress = 0; progress < gaugeUpDuration;) {
        // The limit makes the last step end exactly at gaugeUpDuration, however long the frame
        // was. From 80 to 100 in 2 seconds, 0.5 seconds give 85.
        progress = std::min(progress + FrameTime::Delta(), gaugeUpDuration);
        currentProducePoint_ = int(start_point + diff * progress / gaugeUpDuration);
        co_await NextFrame();
    }
}

// ---- time ----

void CooldownTime::OnWake() { timeText_ = Host()->Find("time")->Get<Text>(); }

void CooldownTime::SetRestTime(TimeSpan rest_time) {
    const int hours = rest_time.Hours(), minutes = rest_time.Minutes() + (rest_time.Seconds() > 0);
    timeText_->text = TextOf("home_pgauge_00", Format("{0:D2}", hours), Format("{0:D2}", minutes));
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::ProducePt, FIELDS(maskRectTrans_, valueText_, fullIcon_))
DESCRIBE(Ovra::Lumeth::Home::ProduceGauge, FIELDS(gaugeUpDuration))
DESCRIBE(Ovra::Lumeth::Home::CooldownTime)

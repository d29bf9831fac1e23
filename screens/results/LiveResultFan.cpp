/*
 * Prepares and plays the panel that counts up the fans, with one row for each idol of the unit.
 * Initialize must run first: it keeps the reply, loads the effect for a full gauge if one is
 * needed, and starts the rows. Play then runs the active rows one after another and counts the
 * player's own fans last. The rows share one text window, one effect layer and one effect, which
 * works because they never play at the same time.
 */
#include "screens/results/LiveResultFan.h"

#include <algorithm>

#include "assets/FlipstageEffectUtility.h"
#include "catalog/CardUtility.h"
#include "catalog/ProfileUtility.h"
#include "engine/core/SceneObject.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "screens/growth/AwakeningGaugeMaxEffect.h"
#include "screens/results/CountUp.h"
#include "screens/results/LiveResultIdolStatus.h"
#include "screens/units/UnitUtility.h"

namespace Ovra::Lumeth::LiveResult {

Routine LiveResultFan::Initialize(Result, Setting iSetting, Reply iFinishReply) {
    Host()->SetActive(true);  // an inactive object runs no routines
    finishReply_ = iFinishReply;
    const Connection::FinishSongReply& reply = *finishReply_;
    // Loaded only if some gauge ends full. Otherwise the blueprint stays empty and
    // CreateAwakeAnimation returns null, which the rows accept.
    if (std::ranges::any_of(reply.result_idol_list, [](auto& idol) { return idol.after_awake_gauge >= idol.max_awake_gauge; }))
        co_await FlipstageEffectUtility::LoadRootControl("sse_awakening_max2", [this](const auto& control) { awakeAnimationBlueprint_ = control; });
    irAwakeGauge_->text = TextOf("common_value_0", reply.awake_gauge_total);
    irFan_->text = ProfileUtility::GetFanText(reply.result_user.before_lumeth_fan);
    irAddFan_->text = TextOf("live_setting_popup_msg_32", reply.result_user.after_lumeth_fan - reply.result_user.before_lumeth_fan);
    if (awakeAnimationLayer) animationLayer_ = FlipstageEffectUtility::CreateLayer(awakeAnimationLayer.Get());
    co_await textWindowController_.Initialize(textWindow);

    const auto* unit = UnitUtility::GetStatus(reply.unit.unit_num);
    const std::vector<Connection::UnitIdolStatus> members = unit ? unit->idol_list : std::vector<Connection::UnitIdolStatus>();
    std::vector<RoutineHandle> idols;  // all of them initialise at the same time
    for (size_t i = 0; i < irIdolStatus.size(); ++i) {
        // Row, unit member and result are matched by index. A row without a card or a result is
        // switched off, and Play later passes over it.
        const auto* card = i < members.size() ? CardUtility::GetStatusFromID(members[i].card_id) : nullptr;
        irIdolStatus[i]->Host()->SetActive(card && i < reply.result_idol_list.size());
        if (!irIdolStatus[i]->Host()->IsActive()) continue;
        // The row receives a pointer to this panel's text window and a callback that captures the
        // panel, so the panel must outlive its rows' routines.
        idols.push_back(StartRoutine(irIdolStatus[i]->Initialize(
            reply.result_idol_list[i], *card, [this] { return CreateAwakeAnimation(); }, &textWindowController_, animationLayer_, int(i),
            iSetting->screenMode == Live::ScreenMode::Portrait)));
    }
    for (const RoutineHandle& idol : idols) co_await idol;
    // Hidden only now, because the rows' routines had to finish first.
    Host()->SetActive(false);
    co_await NextFrame();
}

std::shared_ptr<AwakeningGaugeMaxEffect> LiveResultFan::CreateAwakeAnimation() {
    // Created at the first full gauge and reused after that; each row rewinds the effect when its
    // run is over.
    if (!animationEffect_ && awakeAnimationBlueprint_)
        animationEffect_ = FlipstageEffectUtility::CreateEffect<AwakeningGaugeMaxEffect>(awakeAnimationBlueprint_.Get(), animationLayer_, false);
    return animationEffect_;
}

Routine LiveResultFan::Play() {
    for (const auto& idol : irIdolStatus)
        if (idol->Host()->IsActive()) co_await idol->Play();
    const Connection::ResultUser& user = finishReply_->result_user;
    // From 1000 to 1500 fans with a ratio of 0.1, each frame adds 50.
    co_await CountUp(user.before_lumeth_fan, user.after_lumeth_fan, double(user.after_lumeth_fan - user.before_lumeth_fan) * CountUpRatio(), &isSkip_,
                     [this](int64_t fans) { irFan_->text = ProfileUtility::GetFanText(fans); });
}

void LiveResultFan::OnSkip() {
    // The animation of a full gauge cannot be skipped from here.
    if (awakeAnimationLayer && awakeAnimationLayer->IsActive()) return;
    const auto speaking = std::ranges::find_if(irIdolStatus, [](const auto& idol) { return idol->IsSpeaking(); });
    // A tap during an idol's line goes to her alone and ends just the line; the counts run on
    // until another tap.
    if (speaking != irIdolStatus.end()) return (*speaking)->OnSkip();
    // Reaches all rows, so those whose turn is still to come will jump to their end values too.
    isSkip_ = true;
    for (const auto& idol : irIdolStatus) idol->OnSkip();
}

void LiveResultFan::OnStep() {
    // Checked in each step, since the layer is switched from the rows' routines and not by this
    // panel.
    if (skipFilter && awakeAnimationLayer) skipFilter->SetActive(!awakeAnimationLayer->IsActive());
}

}  // namespace Ovra::Lumeth::LiveResult

DESCRIBE(Ovra::Lumeth::LiveResult::LiveResultFan,
         FIELDS(irAwakeGauge_, irFan_, irAddFan_, irIdolStatus, textWindow, awakeAnimationLayer, skipFilter))

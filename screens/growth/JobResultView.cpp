/*
 * Reports a finished job to the server and then plays the result step by step. OnInitialize waits
 * for the report; its reply, kept in dataFinishJobReply_, feeds all later steps, so without it the
 * view leaves at once. The panels first show the values from before the job, and OnUpdateCoroutine
 * then counts them up and plays the notices in a fixed order. OnUpdate collects touches in
 * isTouched_, which the steps read and clear. Leave sets isLeaving_, which ends the sequence when
 * a story leads elsewhere.
 */
#include "screens/growth/JobResultView.h"

#include <algorithm>
#include <span>

#include "assets/FlipstageEffectUtility.h"
#include "assets/SpriteAssetManager.h"
#include "assets/SpritePack.h"
#include "catalog/IdolUtility.h"
#include "catalog/ItemUtility.h"
#include "catalog/JobUtility.h"
#include "catalog/LumethSoundManager.h"
#include "engine/core/SceneObject.h"
#include "engine/link/HttpRequest.h"
#include "engine/toolkit/Touches.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "net/ConnectionManager.h"
#include "net/RequestWriter.h"
#include "screens/events/EventPointGetContents.h"
#include "screens/events/tour/EventDGetTicketContent.h"
#include "screens/gasha/GashaTicketGaugeContent.h"
#include "screens/items/DropReward.h"
#include "screens/items/LevelUpContent.h"
#include "screens/results/CountUp.h"
#include "screens/results/ResultNotices.h"
#include "screens/storyselect/StoryEventSelect.h"
#include "session/CommuSettings.h"
#include "session/GameData.h"
#include "shell/views/ViewManager.h"
#include "sound/RepeatingSound.h"
#include "ui/controls/FitWidth.h"
#include "ui/core/Extensions.h"
#include "ui/core/SoftShow.h"
#include "wire/Account.h"
#include "wire/ErrorCodes.h"
#include "wire/Methods.h"

namespace Ovra::Lumeth {

namespace {

constexpr int LongNumber = 1000, SmallSize = 20;
constexpr float OKSeconds = 0.15f;

// Saves the bytes of the report together with the job, so that FinishJob can find them again at a
// later attempt.
void KeepReport(LumethADVScenario& ticket, const std::string& report) {
    ticket.report = report;
    JobUtility::SetJobSetting(ticket);
}

// Adds up the money in the reward boxes and ignores other contents: boxes with 500 money, an item
// and 300 money give 800.
int64_t MoneyIn(const Connection::LiveResultDropReward& gifts) {
    int64_t money = 0;
    for (const Connection::DropRewardBoxStatus& box : gifts.drop_reward_box_list)
        if (box.drop_reward_item.item_type == Connection::ItemType::Money) money += box.drop_reward_item.amount;
    return money;
}

std::string Gain(int64_t amount) { return TextOf("live_setting_popup_msg_32", amount); }

}  // namespace

Routine JobResultView::OnInitialize() {
    FitWidth(*Host()->Find("Body"));
    // Hidden before the first wait, so that it can't be pressed during the request.
    // OnClickViewReturn also takes an active goOK as the sign that everything has been shown.
    goOK->SetActive(false);
    goMemorial->SetActive(false);
    co_await FinishJob();
    if (!dataFinishJobReply_) {  // the error has been shown
        Leave(Ovra::ViewType::JobSelect, tab_);
        co_return;
    }
    // Has the same condition as PlayRankUp, so the voice is loaded only when a rise in rank will
    // be played.
    if (dataFinishJobReply_->result_user.rank_up)
        co_await LumethSoundManager::Instance()->LoadIdolVoice(dataFinishJobReply_->result_idol.mst_idol_id, IdolVoiceType::Live);
}

// ---- the report to the server ----

// The server may repeat an old reply. So cards, items and idols aren't updated from it, but fetched again (net/CallEffects.cpp).
Routine JobResultView::FinishJob() {
    Connection::FinishJobArgs args;
    // Can be empty; then the request goes out with the default token, and no report is kept.
    const auto begun = JobUtility::GetJobStartData();
    if (begun) {
        args.token = begun->token;
        // Found before the request, so that the way back leads to the right tab even if the
        // request fails.
        if (std::ranges::count(JobUtility::GetSpecialStatusList(), begun->JobMstId, &Connection::JobStatus::mst_job_id)) tab_ = JobSelectView::Sp;
    }
    // Without a matching story the job is reported without evaluation and answers.
    if (const auto& told = CommuSettings::lumethAdvScenario; told && told->token == args.token) {  // only if it was this job's story
        args.evaluation = told->Evaluation;
        args.answer_key_list = told->answerKey;
    }
    const auto reply = co_await ConnectionManager::Instance()->Request(
        [args, begun](auto& server) {
            using namespace Connection;
            if (begun && !begun->report.empty())  // the report was sent before, but got no reply: sends the same bytes again
                return Sent<FinishJobReply>(RequestWriter::SendAgain(Method::JobService::FinishJob, begun->report));
            // The body is kept before the reply is awaited. If the connection breaks after that,
            // the next attempt finds the report and can repeat it exactly.
            const auto sent = server.FinishJob(args);
            if (begun) KeepReport(*begun, sent->Body());
            return sent;
        },
        [begun](int code) {
            // An already finished job needs no saved setting any more. After a connection error
            // the kept report stays, because the server may have received it.
            if (code == Connection::Error::JobAlreadyFinished) JobUtility::DeleteJobSetting();
            else if (begun && !Connection::IsConnectionError(code)) KeepReport(*begun, "");
            return true;
        });
    // dataFinishJobReply_ stays empty here, and OnInitialize takes that as the sign to leave.
    if (!reply) co_return;
    using Flag = Connection::Connection::MakeCacheFlag;
    // An id of 0 means that nothing was released. With a main story id of 12 and an event story id
    // of 0, only StoryList is fetched again; with both above 0, both lists are.
    const uint32_t released =
        (reply->release_mst_main_story_id > 0 ? Flag::StoryList : 0) | (reply->release_mst_event_story_id > 0 ? Flag::EventStoryList : 0);
    if (released) co_await ConnectionManager::Instance()->Refresh(released, "FinishJob");
    JobUtility::DeleteJobSetting();  // not earlier: after an error above, the next login needs the setting

    // Must be set before SetJobResultInfo, as that method and the Reload methods it calls
    // dereference the reply.
    dataFinishJobReply_ = *reply;
    beforeLiveTicket_ = reply->result_user.before_live_ticket;
    SetJobResultInfo();
    co_await Vyxo::GetGUI(goReward, "DropReward").GetComponent<DropReward>()->Initialize(reply->result_drop_reward);
}

void JobResultView::SetJobResultInfo() {
    const Connection::FinishJobReply& reply = *dataFinishJobReply_;
    const Connection::ResultUser& user = reply.result_user;
    const Connection::ResultIdol& idol = reply.result_idol;
    Vyxo::GetGUI(goIdol, "IdolName").SetText(IdolUtility::GetFullName(idol.mst_idol_id));
    Vyxo::GetGUI(goIdol, "CardIcon/Icon").SetSprite(GeneralUtility::GetDefaultIconSprite(IdolUtility::GetResourceId(idol.mst_idol_id)));
    SpritePack::Load("PRankSpritePack")->Paste(user.before_rank, Vyxo::GetGUI(goPRank).Image);

    const auto add = [](const Ref<SceneObject>& panel, int64_t amount) { Vyxo::GetGUI(panel, "Add/Value").SetText(Gain(amount)); };
    add(goExp, user.after_exp - user.before_exp);
    add(goMonny, user.after_money - user.before_money);
    add(goLiveTicket, reply.reward_live_ticket);
    add(goAffection, idol.after_affection - idol.before_affection);
    add(goFan, idol.after_fan - idol.before_fan);
    add(goLumethFan, user.after_lumeth_fan - user.before_lumeth_fan);

    // With 8 tickets before the job, 3 as reward, 2 for a new level and a maximum of 10, the sum
    // of 13 means that some are lost. ReloadLiveTicket below reads the flag, so it is set first.
    isTicketLost_ = beforeLiveTicket_ + reply.reward_live_ticket + reply.substitute_live_ticket > ItemUtility::GetLiveTicketMaxAmount();
    const auto exp = ProfileUtility::ExpAt(user.before_exp, user.before_level);
    // Long values need a smaller font to fit: a need of 999 keeps the size, 1,000 reduces it.
    if (exp.need >= LongNumber) Vyxo::GetGUI(goExp, "Value").SetFontSize(SmallSize);
    // From here on the panels show the values from before the job, from which CountUp starts.
    ReloadExp(exp, true);
    ReloadMoney(user.before_money);
    ReloadLiveTicket(beforeLiveTicket_);
    ReloadAffection(idol.before_affection);
    ReloadFan(idol.before_fan);
    ReloadLumethFan(user.before_lumeth_fan);
}

// ---- the presentation ----

void JobResultView::OnUpdate() { isTouched_ |= Touches::IsUp(0); }

Routine JobResultView::OnUpdateCoroutine() {
    // Drops touches made while the view was loading, which would otherwise cut the first count
    // short.
    isTouched_ = false;
    co_await CountUp();
    co_await PlayRankUp();
    co_await OpenReward();
    co_await ShowGashaPoint();
    co_await EventPopup();
    co_await ResultNotices::PlayMission(dataFinishJobReply_->mission_list);  // before the stories, as these may lead elsewhere
    co_await PlayEventStory();
    // The event story may have called Leave; without this return PlayStory could start a second
    // jump.
    if (isLeaving_) co_return;
    co_await PlayStory();
    co_await Seconds(LiveResult::SecondsBeforeOK);
    // PlayStory may have left the view as well, and then OK must not appear.
    if (!isLeaving_) ShowSoftly(goOK, true, OKSeconds);
}

void JobResultView::onClickOk() {
    // A job that counted for an event tour leads back to the event, others to the tab they were
    // chosen from.
    if (dataFinishJobReply_->result_event_tour.mst_event_id != 0) Leave(Ovra::ViewType::EventD);
    else Leave(Ovra::ViewType::JobSelect, tab_);
}
void JobResultView::OnClickViewReturn() {
    if (goOK->IsActive()) onClickOk();
}
void JobResultView::Leave(Ovra::ViewType to, std::any parameter) {
    // Stops OnUpdateCoroutine from starting further steps that check the flag, and from showing
    // OK.
    isLeaving_ = true;
    JumpView(to, std::move(parameter));
    ViewManager::Instance()->ClearViewStack();  // the player can't come back to this result
}

// ---- what counts up ----

Routine JobResultView::CountUp() {
    const Connection::FinishJobReply& reply = *dataFinishJobReply_;
    const Connection::ResultUser& user = reply.result_user;
    const Connection::ResultIdol& idol = reply.result_idol;
    co_await Count(user.before_exp, user.after_exp, user.after_exp - user.before_exp, [this, &user](int64_t total) {
        const auto exp = ProfileUtility::ExpAt(int(total), user.before_level);
        // The bar is drawn to scale only at the first and the last level. On the way from level 10
        // to 13 it stays full during 11 and 12, since it would otherwise jump about.
        ReloadExp(exp, exp.level == user.before_level || exp.level == user.after_level);
    });
    // Must come before the tickets are counted, because ShowLevelUp raises beforeLiveTicket_, from
    // which that count starts.
    if (user.level_up) co_await ShowLevelUp();
    co_await Count(user.before_money, user.after_money, user.after_money - user.before_money, [this](int64_t now) { ReloadMoney(now); });
    co_await Count(beforeLiveTicket_, user.after_live_ticket, reply.reward_live_ticket, [this](int64_t now) { ReloadLiveTicket(now); });
    co_await Count(idol.before_affection, idol.after_affection, idol.after_affection - idol.before_affection,
                   [this](int64_t now) { ReloadAffection(now); });
    if (idol.mst_memorial_id != 0) goMemorial->SetActive(true);
    co_await Count(idol.before_fan, idol.after_fan, idol.after_fan - idol.before_fan, [this](int64_t now) { ReloadFan(now); });
    co_await Count(user.before_lumeth_fan, user.after_lumeth_fan, user.after_lumeth_fan - user.before_lumeth_fan,
                   [this](int64_t now) { ReloadLumethFan(now); });
}

// After a touch the final value is shown at once.
Routine JobResultView::Count(int64_t before, int64_t after, int64_t gain, Show show) {
    std::optional<Sonex::RepeatingSound> counting;
    // No sound if there is nothing to count or if a touch has already asked for the final value.
    if (!isTouched_ && after > before) counting.emplace("se_system", "work_gauge");
    // The length grows with the gain, but is at least 0.01, even for a gain of 0. The address of
    // isTouched_ is passed so that a touch during the count is noticed too. The flag isn't cleared
    // here, so one touch also shortens the counts that follow, until another step resets it.
    co_await LiveResult::Count(before, after, std::max(double(gain) * LiveResult::CountUpRatio(), 0.01), &isTouched_, std::move(show));
}

Routine JobResultView::ShowLevelUp() {
    const Connection::ResultUser& user = dataFinishJobReply_->result_user;
    const int tickets = beforeLiveTicket_ + dataFinishJobReply_->substitute_live_ticket, most = ItemUtility::GetLiveTicketMaxAmount();
    // With 8 tickets, 3 for the new level and a maximum of 10, the popup shows 10 as held and is
    // told that some didn't fit.
    const int held = std::min(tickets, most);
    co_await AnswerTo(LevelUpContent::ShowPopup(user.before_level, user.after_level, user.before_max_vitality, user.after_max_vitality,
                                                user.before_max_friend, user.after_max_friend, beforeLiveTicket_, held, tickets > most));
    // The count of the reward tickets goes on from this value instead of adding the level's
    // tickets again.
    beforeLiveTicket_ = held;
    // The touch that closed the popup must not shorten the next counts.
    isTouched_ = false;
    ReloadLiveTicket(held);
}

void JobResultView::ReloadExp(const ProfileUtility::Exp& exp, bool toScale) const {
    Vyxo::GetGUI(goPlv, "Value").SetText("{0:#,0}", exp.level);
    const auto panel = Vyxo::GetGUI(goExp);
    // Without toScale the bar is simply full, which CountUp uses for the levels passed on the way.
    panel.GetGUI("bar/Bar").SetShare(toScale ? exp.Share() : 1);
    // At the highest level "Max" takes the place of both the gain and the amount.
    panel.GetGUI("Max").SetActive(exp.isHighest);
    panel.GetGUI("Add").SetActive(!exp.isHighest);
    panel.GetGUI("Value").SetActive(!exp.isHighest);
    panel.GetGUI("Value").SetText(TextOf("common_value_0s1", exp.exp, exp.need));
}

void JobResultView::ReloadMoney(int64_t money) const {
    const auto panel = Vyxo::GetGUI(goMonny);
    const Connection::FinishJobReply& reply = *dataFinishJobReply_;
    panel.GetGUI("Value").SetText(Vyxo::NumberFormat(money));
    // Uses the whole gain and not the value being counted, so the mark is right from the first
    // frame. With 9,900 before, 80 as reward, 50 in boxes and a maximum of 10,000, the sum of
    // 10,030 shows it.
    const int64_t earned = reply.reward_money + MoneyIn(reply.result_drop_reward);
    panel.GetGUI("Attention").SetActive(reply.result_user.before_money + earned > ItemUtility::GetMonnyMaxAmount());
}

void JobResultView::ReloadLiveTicket(int64_t tickets) const {
    const auto panel = Vyxo::GetGUI(goLiveTicket);
    const int most = ItemUtility::GetLiveTicketMaxAmount();
    panel.GetGUI("Value").SetText(TextOf("common_unit_006", tickets));
    panel.GetGUI("Max").SetActive(tickets == most);
    // Waits until the count has reached the maximum, although isTicketLost_ is known from the
    // start.
    panel.GetGUI("Attention").SetActive(tickets == most && isTicketLost_);
}

void JobResultView::ReloadAffection(int64_t affection) const { Vyxo::GetGUI(goAffection, "Num").SetText("{0:#,0}", affection); }
void JobResultView::ReloadFan(int64_t fans) const { Vyxo::GetGUI(goFan, "Num").SetText(ProfileUtility::GetFanText(fans)); }
void JobResultView::ReloadLumethFan(int64_t fans) const { Vyxo::GetGUI(goLumethFan, "Num").SetText(ProfileUtility::GetFanText(fans)); }

// ---- what follows ----

Routine JobResultView::PlayRankUp() {
    const Connection::ResultUser& user = dataFinishJobReply_->result_user;
    if (!user.rank_up) co_return;
    // Passed on as a callback, so that the badge changes during the presentation and not before
    // it. The captured user stays valid, as it is part of the kept reply.
    const auto showRank = [this, &user] { SpritePack::Load("PRankSpritePack")->Paste(user.after_rank, Vyxo::GetGUI(goPRank).Image); };
    Asset<SceneObject> control;
    co_await FlipstageEffectUtility::LoadRootControl("sse_prankup", [&control](const auto& loaded) { control = loaded; });
    co_await ResultNotices::PlayRankUp(control, dataFinishJobReply_->result_idol.mst_idol_id, user, showRank);
    // Otherwise a touch during the presentation would skip the opening of the boxes that comes
    // next.
    isTouched_ = false;
}

Routine JobResultView::OpenReward() {
    const auto boxes = Vyxo::GetGUI(goReward, "DropReward").GetComponent<DropReward>();
    boxes->StartDropRewardOpen();
    while (!boxes->bEndRewardOpen) {
        // Reads and clears the flag in one step, so that one touch skips once and not again in
        // each following frame.
        if (std::exchange(isTouched_, false)) boxes->Skip();
        co_await NextFrame();
    }
}

Routine JobResultView::ShowGashaPoint() {
    const Connection::ResultGashaMedal& medal = dataFinishJobReply_->result_gasha_medal;
    if (medal.get_point <= 0) co_return;
    co_await AnswerTo(GashaTicketGaugeContent::ShowPopup(medal));
}

Routine JobResultView::EventPopup() {
    const Connection::FinishJobReply& reply = *dataFinishJobReply_;
    const auto& points = reply.result_event_point;
    // Loaded once for both popups, and only if at least one of them will be shown.
    if (points.before_event_point != points.after_event_point || reply.result_event_tour.mst_event_id != 0)
        co_await SpriteAssetManager::Instance()->LoadSpriteAsset("event_common", "acquired_mark");
    if (points.before_event_point != points.after_event_point)
        co_await AnswerTo(EventDPointGetContent::ShowPopup(reply.event_point_reward_list, points));
    if (reply.result_event_tour.mst_event_id != 0) co_await AnswerTo(EventDGetTicketContent::ShowPopup(&reply.result_event_tour, nullptr));
}

Routine JobResultView::PlayEventStory() {
    return ResultNotices::PlayReleaseEventStory(dataFinishJobReply_->release_mst_event_story_id, [this] {
        Leave(Ovra::ViewType::StorySelect, StoryEventSelect::StoryJumpParam{dataFinishJobReply_->mst_event_id});
    });
}

Routine JobResultView::PlayStory() {
    return ResultNotices::PlayReleaseStory(dataFinishJobReply_->release_mst_main_story_id, [this] {
        // Set before the jump, so that the room is known when the scene changes.
        GameData::Instance()->currentRoomID = dataFinishJobReply_->mst_room_id;
        Leave(Ovra::ViewType::SceneTransition);
    });
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::JobResultView,
         FIELDS(goPlv, goExp, goMonny, goLiveTicket, goAffection, goFan, goLumethFan, goMemorial, goPRank, goReward, goOK, goIdol),
         HANDLERS(onClickOk))

/*
 * Fills in the play score panel and reveals its numbers one after another. Initialize takes the
 * live's own result and the server's reply, loads pictures, voice and effect blueprints, and keeps
 * the numbers in liveParameter_. Play needs all of that: it starts the idol's line, runs the title
 * effect, counts up each number, shows the marks and the rank, and ends with event popups. The
 * counts share isSkip_, which OnSkip sets, and OnSkip also skips the effects that exist at that
 * moment. The effects stay in their members after they have run, until the two Stop methods
 * destroy them.
 */
#include "screens/results/LiveResultPlayScore.h"

#include <algorithm>
#include <utility>

#include "assets/FlipstageEffectUtility.h"
#include "assets/SpritePack.h"
#include "catalog/CardUtility.h"
#include "catalog/IdolUtility.h"
#include "catalog/LumethSoundManager.h"
#include "catalog/SongUtility.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/Screen.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "net/ConnectionManager.h"
#include "screens/cards/CardIcons.h"
#include "screens/events/EventPointGetContents.h"
#include "screens/events/tour/EventDGetTicketContent.h"
#include "screens/results/CountUp.h"
#include "shell/views/UIManager.h"
#include "sound/SoundManager.h"
#include "ui/controls/FitWidth.h"
#include "ui/core/Extensions.h"
#include "wire/Account.h"
#include "wire/Events.h"

namespace Ovra::Lumeth::LiveResult {

using Connection::EventType;
using Connection::LivePlayRank;
using Live::Evaluation;

// Combines two sources: the counts, the combo and the score come from the live itself, while the
// combo rank, full combo, new record and play rank come from the reply.
LiveResultPlayScore::LiveParameter LiveResultPlayScore::Read(const Live::RhythmGameResultData& result, const Connection::FinishSongReply& reply,
                                                             int highScore) {
    // The enum's value is the index, so result.evaluation needs an entry for each value that is
    // asked for here.
    const auto count = [&](Evaluation evaluation) { return result.evaluation[size_t(evaluation)]; };
    // Designated initialisers must keep the order in which LiveParameter declares its fields, so a
    // field moved there has to move here.
    return {.perfect = count(Evaluation::PERFECT),
            .great = count(Evaluation::GREAT),
            .good = count(Evaluation::GOOD),
            .fastOrSlow = count(Evaluation::SLOW) + count(Evaluation::FAST),
            .miss = count(Evaluation::MISS),
            .combo = result.combo,
            .comboRank = reply.combo_rank,
            .isFullCombo = reply.is_full_combo,
            .score = result.score,
            .highScore = highScore,
            .isNewRecored = reply.is_new_record,
            .playRank = reply.live_play_rank};
}

// A full combo wins over the rank: with rank B it gives result_score_001, not result_score_004.
// Without one, S and A have their own lines and the lower ranks share one with None.
std::string_view LiveResultPlayScore::VoiceLabel(const LiveParameter& live) {
    if (live.isFullCombo) return "result_score_001";
    switch (live.playRank) {
        case LivePlayRank::S: return "result_score_002";
        case LivePlayRank::A: return "result_score_003";
        case LivePlayRank::B:
        case LivePlayRank::C:
        case LivePlayRank::D:
        case LivePlayRank::None: return "result_score_004";
        // A value outside the known ranks gives an empty label.
        default: return "";
    }
}

Routine LiveResultPlayScore::Initialize(Result iResult, Setting iSetting, Reply iFinishReply) {
    // This reference points into the reply and is used again after several waits; the shared
    // pointers in the parameter and in reply_ keep the reply alive.
    const Connection::SongStatus& song = iFinishReply->song;
    // Must be set before ShowIdol, which looks up the stage by songId_.
    songId_ = iSetting->songId;
    reply_ = iFinishReply;
    co_await ShowIdol(*iSetting);

    const Connection::FinishSongReply& reply = *reply_;
    // The event type alone isn't enough: a tour reply whose event id is 0 has no tour result to
    // show.
    isTour_ = reply.event_type == EventType::Tour && reply.result_event_tour.mst_event_id != 0;
    isKakera_ = reply.event_type == EventType::Macaroon;
    // The first idol in the list is taken as the centre; an empty list gives 0.
    centerIdolId_ = reply.result_idol_list.empty() ? 0 : reply.result_idol_list.front().mst_idol_id;
    // Loaded and awaited here, so that Play can start the line at once.
    co_await LumethSoundManager::Instance()->LoadIdolVoice(centerIdolId_, IdolVoiceType::Live);

    const int course = int(iSetting->rhythmGameData.course);
    SpritePack::Load("liveCourseSpritePack")->Paste(course, irCourse_);
    const auto* courseStatus = SongUtility::GetCourseStatus(&song, course);
    // Without a status for this course, the level's text is left as it is.
    if (courseStatus) irSongLv_->text = TextOf("common_value_0", courseStatus->level);
    irSongName_->text = SongUtility::GetName(song.mst_song_id);
    SpritePack::Load("IdolTypeSpritePack")->Paste(int(song.idol_type), irSongType_);
    // The saved score may be older than this live, so the higher one counts: 800,000 saved and
    // 850,000 now give 850,000. Without a course status, this live's score is the high score.
    liveParameter_ = Read(*iResult, reply, std::max(courseStatus ? courseStatus->score : 0, iResult->score));
    SpritePack::Load("ComboRankSpritePack")->Paste(liveParameter_.comboRank, irComboRank_);
    // Hidden until Play has counted the number that each mark belongs to.
    for (const auto& mark : {irComboRank_, irFullCombo_, irNewRecoard}) mark->Host()->SetActive(false);

    const Connection::ResultUser& user = reply.result_user;
    irHighSore_->text = TextOf("common_value_0", liveParameter_.highScore);
    irSongLP_->text = TextOf("common_value_0", song.lp);
    // The gain is the difference of the two totals: 1,200 before and 1,350 after give 150.
    irAddSongLP_->text = TextOf("live_setting_popup_msg_32", user.after_song_live_point - user.before_song_live_point);
    // The total is filled in only if the player's own data is in the cache; the gain below doesn't
    // depend on it.
    if (Connection::Connection::Instance()->GetSelfFromCache()) irLP_->text = TextOf("common_value_0", user.after_live_point);
    irAddLP_->text = TextOf("live_setting_popup_msg_32", user.after_live_point - user.before_live_point);
    // Both blueprints are loaded before Play needs them. If one is still null by then, its effect
    // is left out and the rest of the panel plays on.
    co_await FlipstageEffectUtility::LoadRootControl("sse_live_result_rank", [this](const auto& control) { scoreRankAnimationBlueprint_ = control; });
    co_await FlipstageEffectUtility::LoadRootControl("sse_live_result",
                                                     [this](const auto& control) { liveResultTitleAnimationBlueprint_ = control; });
    co_await NextFrame();
}

// Shows a picture of the centre idol in her costume or, if there is none, her card.
Routine LiveResultPlayScore::ShowIdol(const Live::LiveSceneParameterData& setting) {
    // Index 0 is the centre idol. The number is padded to three digits: costume name "abc", number
    // 7 and resource id "xyz" give "resultpose_abc007_xyz".
    const std::string pose =
        Format("resultpose_{0}{1:D3}_{2}", setting.costumeName[0], setting.costumeNumber[0], IdolUtility::GetResourceId(setting.idolIds[0]));
    const int cardId = setting.rhythmGameData.unitCardIds[0];
    co_await SpriteAssetManager::LoadAllSpriteAsset(
        pose,
        [this](const std::vector<Asset<Sprite>>& sprites) {
            // An empty list leaves the sprite untouched, and the checks below then decide between
            // picture and card.
            if (!sprites.empty()) irIdol_->sprite = sprites.front();
        },
        true);
    irIdol_->Host()->SetActive(bool(irIdol_->sprite));
    stage_->sprite = UIManager::PictureOf(SongUtility::GetStageName(songId_));
    const auto icon = Vyxo::GetGUI(this, "Idol/Card");
    const auto* card = CardUtility::GetStatus(cardId);
    // The card stands in only if there is no picture. Without a card status either, both stay
    // hidden.
    icon.SetActive(card && !irIdol_->sprite);
    if (card) CardUtility::SetIconL(icon.GO, *card, false);
}

// The order of the waits is the order on screen: each count has to end before the next one starts.
// The voice isn't awaited and is heard while the numbers run.
Routine LiveResultPlayScore::Play() {
    const LiveParameter& live = liveParameter_;
    LumethSoundManager::Instance()->PlayIdolVoice(centerIdolId_, IdolVoiceType::Live, VoiceLabel(live));
    FlipstageEffectUtility::SetLayerActive(FlipstageEffectUtility::OverView, true);
    co_await NextFrame();
    co_await PlayResultTitle();
    co_await Count(live.perfect, irPerfect_);
    co_await Count(live.great, irGreat_);
    co_await Count(live.good, irGood_);
    co_await Count(live.fastOrSlow, irFastOrSlow_);
    co_await Count(live.miss, irMiss_);
    co_await Count(live.combo, irCombo_);
    // Comes after the combo's count, so that the mark doesn't give the result away.
    irComboRank_->Host()->SetActive(true);
    irFullCombo_->Host()->SetActive(live.isFullCombo);
    co_await Count(live.score, irScore_);
    // The icon is optional, hence the null check. A score of 999,999 hides it and 1,000,000 shows
    // it.
    if (vantorLiveIcon) vantorLiveIcon->Host()->SetActive(live.score >= ScoreOfVantor);
    irNewRecoard->Host()->SetActive(live.isNewRecored);
    co_await PlayScoreRank();
    // Equal totals mean that the live earned no event points, so there is nothing to announce.
    if (isKakera_ && reply_->result_event_point.before_event_point != reply_->result_event_point.after_event_point) ShowKakeraEventPopup();
    if (isTour_) co_await ShowTourEvent();
    co_await NextFrame();
}

// Passes on the routine of CountUp. Its third argument grows with the number, so 200 gets twice
// the value of 100. It takes the address of isSkip_, so a tap in the middle of a count is noticed.
// The text is captured by value because the callback runs after this method has returned.
Routine LiveResultPlayScore::Count(int iEnd, Ref<Text> iTargetText) {
    return CountUp(0, iEnd, iEnd * CountUpRatio(), &isSkip_, [iTargetText](int64_t value) { iTargetText->text = TextOf("common_value_0", value); });
}

// ---- effects ----

Routine LiveResultPlayScore::PlayResultTitle() {
    using namespace FlipstageEffectUtility;
    // Without a blueprint or an effect, the title is left out and Play goes straight on to the
    // counts.
    if (!liveResultTitleAnimationBlueprint_) co_return;
    // Kept in a member rather than a local, so that OnSkip can reach the effect while Run is being
    // awaited.
    showAnimationResultEffect_ = CreateEffect<LiveResultEffect>(liveResultTitleAnimationBlueprint_.Get(), OverView, false);
    if (!showAnimationResultEffect_) co_return;
    co_await showAnimationResultEffect_->Run();
    co_await NextFrame();
}

Routine LiveResultPlayScore::PlayScoreRank() {
    using namespace FlipstageEffectUtility;
    // A missing blueprint or effect ends the method before the sound, so the sound isn't played
    // without its picture.
    if (!scoreRankAnimationBlueprint_) co_return;
    showAnimationRankEffect_ = CreateEffect<LiveResultRankEffect>(scoreRankAnimationBlueprint_.Get(), OverView, false);
    if (!showAnimationRankEffect_) co_return;
    // The rank is drawn over the idol's picture, which is smaller on narrow screens.
    KeepScale(*showAnimationRankEffect_->mAnimation.at(0)->EffectGUI.GO, [] { return std::min(Screen::Width() / Screen::UnitsWide, 1.0f); });
    // The effect gets a rank from D to S, whatever the reply says. clamp requires that D isn't
    // greater than S in the enum's order.
    showAnimationRankEffect_->SetParameter({std::clamp(liveParameter_.playRank, LivePlayRank::D, LivePlayRank::S)});
    Sonex::SoundManager::Instance()->playDirectSE("se_result", "result_rank");
    co_await showAnimationRankEffect_->Run();
    co_await NextFrame();
}

// The effects are null before they are created and after they are stopped, hence the checks. The
// flag isn't reset in this class, so one tap shortens the current count and those after it.
void LiveResultPlayScore::OnSkip() {
    if (showAnimationRankEffect_) showAnimationRankEffect_->Skip();
    if (showAnimationResultEffect_) showAnimationResultEffect_->Skip();
    isSkip_ = true;
}

// These two set the effect to null, since OnSkip may be called later and skips each effect that isn't null.
void LiveResultPlayScore::StopPlayScoreRankAnimation() { FlipstageEffectUtility::DestroyEffect(std::exchange(showAnimationRankEffect_, nullptr)); }
void LiveResultPlayScore::StopPlayScoreTitleAnimation() { FlipstageEffectUtility::DestroyEffect(std::exchange(showAnimationResultEffect_, nullptr)); }

// ---- events ----

void LiveResultPlayScore::ShowKakeraEventPopup() const {
    EventCKakeraAndPointGetContent::ShowPopup(reply_->event_point_reward_list, reply_->result_macaroon, reply_->result_event_point);
}

// isNearer is false for lives of the event's own song: they don't count towards the next ticket.
Routine LiveResultPlayScore::ShowTourEvent() {
    // The points come first; the ticket popup opens only after that one has been answered.
    co_await ShowTourEventPointPopup();
    const Connection::ResultEventTour& tour = reply_->result_event_tour;
    // A change in either number is enough: a count that stays at 1 while the step goes from 2 to 3
    // gives true.
    const bool isNearer =
        tour.after_playable_count != tour.before_playable_count || tour.after_playable_count_step != tour.before_playable_count_step;
    if (isNearer) co_await ShowTourEventTicketPopup();
}

Routine LiveResultPlayScore::ShowTourEventPointPopup() {
    const Connection::ResultEventPoint& points = reply_->result_event_point;
    // Without new points there is no popup, and ShowTourEvent goes on to its ticket check.
    if (points.before_event_point == points.after_event_point) co_return;
    co_await AnswerTo(EventDPointGetContent::ShowPopup(reply_->event_point_reward_list, points));
}

Routine LiveResultPlayScore::ShowTourEventTicketPopup() {
    // Awaited before the popup is opened, so that the sprite is loaded by then.
    co_await SpriteAssetManager::Instance()->LoadSpriteAsset("event_common", "acquired_mark");
    // The popup gets a pointer into reply_, which this panel keeps alive while it waits for the
    // answer.
    co_await AnswerTo(EventDGetTicketContent::ShowPopup(&reply_->result_event_tour, nullptr));
}

}  // namespace Ovra::Lumeth::LiveResult

// The names must match the Ref fields in the header, so a field renamed there has to be renamed
// here.
DESCRIBE(Ovra::Lumeth::LiveResult::LiveResultPlayScore,
         FIELDS(stage_, irIdol_, irCourse_, irSongLv_, irSongType_, irSongName_, irPerfect_, irGreat_, irGood_, irFastOrSlow_, irMiss_, irCombo_,
                irComboRank_, irFullCombo_, irScore_, irHighSore_, irNewRecoard, vantorLiveIcon, irSongLP_, irAddSongLP_, irLP_, irAddLP_))

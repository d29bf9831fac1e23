/*
 * Works out in which of three goals, score, combo and clears, the song's rank rose with this live,
 * and plays the stamps and rewards for it. Rises ties the ranks before and after the live to a row
 * of buttons, and ForEachReward walks the course's rewards along the same rows. Initialize has to
 * finish before Play: it fills in the figures, loads the icons, shows the older stamps and gathers
 * newRewards_, which Play shows in a popup after the new stamps. If no rank has risen, the panel
 * stays hidden and Play returns at once.
 */
#include "screens/results/LiveResultSongReward.h"

#include "catalog/ItemUtility.h"
#include "catalog/LumethSoundManager.h"
#include "catalog/SongUtility.h"
#include "engine/core/FrameTime.h"
#include "engine/core/SceneObject.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "net/API.h"
#include "net/Connection.h"
#include "screens/songs/SongRewardContent.h"
#include "shell/views/Effect2dGenerator.h"
#include "sound/SoundManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth::LiveResult {

using Connection::SongRewardItem;
using Vyxo::CustomGUI::VyxoButton;

namespace {

// On the scale of the before and after ranks in the reply. LiveResultRankEffect counts
// differently: there, rank_s is entry 5.
constexpr int RankS = 4;
// The pause before each stamp, and the longest wait between the last stamp and the reward popup.
constexpr double StampSeconds = 0.3, HoldSeconds = 2.5;
// Compared with the status numbers in the reply (0, 1, 2), so the order of the names matters.
enum RewardStatus { Open, ReachedBefore, ReachedNow };

}  // namespace

// The targets point at this panel's own members, so a Rise must not outlive the panel.
std::array<LiveResultSongReward::Rise, 3> LiveResultSongReward::Rises() const {
    const Connection::LiveResultReward& reward = finishReply_->live_result_reward;
    return {{{reward.before_score_rank, reward.after_score_rank, &irScoreTarget_},
             {reward.before_combo_rank, reward.after_combo_rank, &irComboTarget_},
             {reward.before_clear_rank, reward.after_clear_rank, &irClearTarget_}}};
}

// Asks VoiceLabel, so the panel is shown exactly when there is also a line to speak.
bool LiveResultSongReward::HasRisen(const Connection::LiveResultReward& reward) { return !VoiceLabel(reward).empty(); }

// If several ranks have risen, the voice speaks of the last one in the order score, combo, clears.
std::string LiveResultSongReward::VoiceLabel(const Connection::LiveResultReward& reward) {
    // Each risen rank overwrites the label. With score 2 to 4 and combo 1 to 2,
    // "result_stamp_score_001" is replaced by "result_stamp_combo_002".
    std::string label;
    const auto speak = [&](const char* name, int before, int after) {
        if (after > before) label = std::string("result_stamp_") + name + (after == RankS ? "_001" : "_002");
    };
    speak("score", reward.before_score_rank, reward.after_score_rank);
    speak("combo", reward.before_combo_rank, reward.after_combo_rank);
    speak("times", reward.before_clear_rank, reward.after_clear_rank);
    return label;
}

Routine LiveResultSongReward::Initialize(Result, Setting iSetting, Reply iFinishReply) {
    finishReply_ = iFinishReply;
    isNewSongReward_ = HasRisen(finishReply_->live_result_reward);
    if (!isNewSongReward_) {
        Host()->SetActive(false);
        co_return;
    }
    if (!finishReply_->result_idol_list.empty()) centerIdolId_ = finishReply_->result_idol_list.front().mst_idol_id;
    const auto connection = Connection::Connection::Instance();
    const auto request = connection->GetCourse({iSetting->songId, iSetting->rhythmGameData.course});
    co_await connection->StartConnectionCoroutine(request);
    const auto course = Connection::API::GetResult(request);
    ShowCourse(course.IsSuccess() ? course.result : KnownCourse(int(iSetting->rhythmGameData.course)));
    // Must be done before NewRewards, which dereferences the icon data of each new reward.
    co_await ItemUtility::LoadIconSprite(SongRewardContent::GetItems(finishReply_->live_result_reward.course_reward));
    ShowOldStamps();
    newRewards_ = NewRewards();
    Host()->SetActive(false);  // until its turn comes
    co_await NextFrame();
}

// Calls `use` for each of the course's rewards that has a button.
template <class Use>
void LiveResultSongReward::ForEachReward(const Connection::CourseRewardStatus& rewards, Use use) const {
    // Both arrays are in the order of Goal, so one index serves both. The shorter of the two rows
    // sets the limit: four rewards and three buttons give ranks 0 to 2.
    const auto lists = RewardLists(rewards);
    const auto rises = Rises();
    for (size_t goal = 0; goal < lists.size(); ++goal)
        for (size_t rank = 0; rank < std::min(lists[goal].size(), rises[goal].targets->size()); ++rank)
            use(Goal(goal), Rank(rank), lists[goal][rank], *(*rises[goal].targets)[rank]);
}

// The course as in the reply to the live's report; used if GetCourse fails.
Connection::GetCourseReply LiveResultSongReward::KnownCourse(int course) const {
    const auto* status = SongUtility::GetCourseStatus(&finishReply_->song, course);
    return {status ? *status : Connection::CourseStatus(), finishReply_->live_result_reward.course_reward};
}

void LiveResultSongReward::ShowCourse(const Connection::GetCourseReply& course) {
    irHiScore_->text = TextOf("live_sr_00", course.course.score);
    irMaxCombo_->text = TextOf("live_sr_10", course.course.combo);
    irClearNum_->text = TextOf("live_sr_20", course.course.clear);
    ForEachReward(course.course_reward, [this](Goal goal, Rank rank, const SongRewardItem& item, VyxoButton& button) {
        if (const auto text = Vyxo::GetGUI(&button, "Text"))
            text.SetText(TextOf(SongRewardItemContent::ButtonTextKey(goal), Vyxo::NumberFormat(item.threshold)));
        ItemUtility::AttachIconSprite(item.reward.mst_item_id, Vyxo::GetGUI(&button, "Reward").GetComponent<Image>().Get());
        // The item is captured by copy, because a tap comes long after the loop's reference has
        // gone. isEnd_ is read at the time of the tap, so the button can be set up before Play.
        button.SetOnClickEvent([this, goal, rank, item] {
            if (isEnd_) SongRewardItemContent::ShowPopup(rank, goal, item);
        });
    });
}

void LiveResultSongReward::ShowOldStamps() {
    // A rank reached in this live has status ReachedNow, so its stamp is hidden here and appears
    // in StampNewRanks.
    ForEachReward(finishReply_->live_result_reward.course_reward, [](Goal, Rank, const SongRewardItem& item, VyxoButton& button) {
        Vyxo::GetGUI(&button, "Icon").SetActive(item.status == ReachedBefore);
    });
}

std::vector<RewardListContent::RewardParamater> LiveResultSongReward::NewRewards() const {
    std::vector<RewardListContent::RewardParamater> rewards;
    ForEachReward(finishReply_->live_result_reward.course_reward, [&](Goal goal, Rank, const SongRewardItem& item, VyxoButton&) {
        if (item.status == ReachedNow)
            rewards.push_back({.terms = SongRewardItemContent::GetTerms(item, goal),
                               .reward = SongRewardItemContent::GetItemText(item.reward),
                               .sprite = ItemUtility::GetIconSpriteData(item.reward.mst_item_id)->sprite});
    });
    return rewards;
}

Routine LiveResultSongReward::Play() {
    // Initialize stopped early in this case, so there are no rewards to show.
    if (!isNewSongReward_) co_return;
    // LiveResultView has loaded this voice; it takes the same first idol from the reply's list.
    LumethSoundManager::Instance()->PlayIdolVoice(centerIdolId_, IdolVoiceType::Live, VoiceLabel(finishReply_->live_result_reward));
    co_await StampNewRanks();
    const double begin = FrameTime::RealTime();
    // Counted from the last stamp. A skip made during the stamps ends this wait at once too.
    co_await Until([&] { return isSkip_ || FrameTime::RealTime() - begin >= HoldSeconds; });
    co_await AnswerTo(RewardListContent::ShowPopup("live_resalt_popup_00", newRewards_, TextOf("title_login_01")));
    isEnd_ = true;
    co_await NextFrame();
}

Routine LiveResultSongReward::StampNewRanks() {
    // A rank counts the stamps reached, so the stamp of rank n has index n - 1. From 1 to 3, the
    // loop shows indexes 1 and 2; index 0 was already shown by ShowOldStamps. A rank that hasn't
    // risen gives no turn.
    for (const Rise& rise : Rises())
        for (int rank = rise.before; rank < std::min(rise.after, int(rise.targets->size())); ++rank) {
            SceneObject* stamp = (*rise.targets)[size_t(rank)]->Host()->Find("Icon");
            // A skip drops the effect, the pause and the sound, but the stamp is still set below,
            // so the panel ends up the same either way.
            if (!isSkip_) {
                if (openAnimBlueprint) Effect2dGenerator::Instance()->Play(openAnimBlueprint.Get(), stamp->place.Position());
                co_await RealSeconds(StampSeconds);
                Sonex::SoundManager::Instance()->playDirectSE("se_result", "result_medal");
            }
            stamp->SetActive(true);
        }
    co_await NextFrame();
}

}  // namespace Ovra::Lumeth::LiveResult

DESCRIBE(Ovra::Lumeth::LiveResult::LiveResultSongReward,
         FIELDS(irHiScore_, irMaxCombo_, irClearNum_, irScoreTarget_, irComboTarget_, irClearTarget_, openAnimBlueprint))

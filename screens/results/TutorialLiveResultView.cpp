/*
 * Builds the result of the tutorial's live on the device and shows it in three panels.
 * OnInitialize makes one FinishSongReply from the score, the combo and fixed tables, adds the
 * player's own values, changes the cached cards and unit, and hands the same reply to the panels.
 * Play then runs score, reward and fan in turn and ends with a question that chooses the
 * tutorial's next step. The reply must be complete before the panels are initialized, as they
 * receive it there.
 */
#include "screens/results/TutorialLiveResultView.h"

#include <algorithm>

#include "assets/InstanceCacheManager.h"
#include "catalog/CardUtility.h"
#include "catalog/IdolUtility.h"
#include "catalog/LumethSoundManager.h"
#include "catalog/ProfileUtility.h"
#include "catalog/SongUtility.h"
#include "engine/core/SceneObject.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"
#include "net/Connection.h"
#include "screens/results/LiveResultFan.h"
#include "screens/results/LiveResultPlayScore.h"
#include "screens/results/LiveResultReward.h"
#include "screens/storyselect/TutorialCtrlView.h"
#include "session/GameData.h"
#include "shell/popups/PopupUtility.h"
#include "shell/views/UIManager.h"
#include "sound/SoundManager.h"
#include "ui/controls/VyxoButton.h"
#include "wire/Account.h"
#include "wire/Cards.h"

namespace Ovra::Lumeth::LiveResult {

using Connection::CardStatus, Connection::DropRewardBoxStatus, Connection::DropRewardGroupType;
using Connection::FinishSongReply, Connection::GetSelfReply, Connection::HelperCardStatus, Connection::IdolType;
using Connection::ItemType, Connection::LiveCourse, Connection::LivePlayRank, Connection::LiveResultRank;
using Connection::Rarity, Connection::ResultIdol, Connection::ResultUser, Connection::RewardItemStatus;
using Connection::RewardType, Connection::UserSummary;

namespace {

// Both the number of rows in the reward tables and the upper limit for idols in the reply.
constexpr size_t Members = 5;
constexpr int RankedNotes = 144;  // the ranks of a combo are made for a song with so many notes

// Turns a value into a rank by counting the thresholds it has reached. A value equal to a
// threshold counts, and one below them all gives 0.
int StepsReached(std::span<const int> steps, int value) {
    return int(std::ranges::count_if(steps, [value](int step) { return value >= step; }));
}

std::string FirstCardOf(int idol) { return IdolUtility::GetResourceId(idol) + "0011"; }

// Takes the item by value, so that it can set the amount to 1 and mark it as new without touching
// the caller's copy.
DropRewardBoxStatus Box(RewardItemStatus item) {
    item.amount = 1;
    item.is_new = true;
    DropRewardBoxStatus box;
    box.drop_reward_group_type = DropRewardGroupType::Normal;
    box.drop_reward_item = item;
    return box;
}

// MakeReply counts money and tickets from 0. This adds what the player has, and her rank.
void AddTo(ResultUser& user, const GetSelfReply& self) {
    // Adding the same sum to both sides keeps the gain: with 500 money, 0 and 2000 become 500 and
    // 2500.
    user.before_money += self.money, user.after_money += self.money;
    user.before_live_ticket += self.live_ticket, user.after_live_ticket += self.live_ticket;
    // The rank is set, not added, and is equal before and after, so this reply never shows a rise
    // in rank.
    user.before_rank = user.after_rank = int(self.producer_rank);
}

}  // namespace

// ---- the rewards ----

LivePlayRank TutorialLiveResultView::CalcPlayRank(int iScore) {
    // 9,999 points give 0, 10,000 give 1, 45,000 give 3, and 90,000 or more give 5.
    static constexpr int steps[] = {10'000, 22'500, 45'000, 67'500, 90'000};
    return LivePlayRank(StepsReached(steps, iScore));
}
LiveResultRank TutorialLiveResultView::CalcComboRank(int iCombo) {
    // The thresholds are 36, 72, 108 and 144, so a combo of 100 reaches two of them.
    static constexpr int steps[] = {RankedNotes / 4, RankedNotes / 2, RankedNotes * 3 / 4, RankedNotes};
    return LiveResultRank(StepsReached(steps, iCombo));
}

FinishSongReply TutorialLiveResultView::MakeReply(const Live::RhythmGameResultData& result, const Live::LiveSceneParameterData& setting) {
    // Rows follow the order of setting.idolIds. The first idol gains 4 affection, the others 2
    // each.
    static constexpr int affection[Members][2] = {{46, 50}, {28, 30}, {28, 30}, {28, 30}, {28, 30}};
    // With five idols the fans add up to 111, the same number as after_lumeth_fan below, and the
    // gauges to 24. Change the tables with that in mind.
    static constexpr int fans[Members] = {37, 19, 19, 18, 18}, gauge[Members] = {8, 4, 4, 4, 4};
    FinishSongReply reply;
    ResultUser& user = reply.result_user;
    user.level_up = true;
    user.before_level = 1, user.after_level = 2;
    user.before_max_vitality = 60, user.after_max_vitality = 61;
    user.before_live_ticket = 0, user.after_live_ticket = 45;
    user.before_max_friend = user.after_max_friend = 50;
    user.before_lumeth_fan = 51, user.after_lumeth_fan = 111;
    user.before_money = 0, user.after_money = 2000;
    user.before_exp = 0, user.after_exp = 50;
    reply.live_play_rank = CalcPlayRank(result.score);
    // Scales the combo to a song of 144 notes before ranking it: 50 of 100 notes become 72, which
    // gives 2. The division rounds down, so 99 of 100 become 142 and miss the last threshold,
    // which only a full combo reaches. The max avoids a division by zero for a song without notes.
    const LiveResultRank combo = CalcComboRank(result.combo * RankedNotes / std::max(result.totalNotes, 1));
    reply.combo_rank = int(combo);
    reply.is_full_combo = combo == LiveResultRank::S;
    auto& boxes = reply.live_result_drop_reward.drop_reward_box_list;
    // The same three card ids that TakeFirstCards adds to the cached list. Keep the two in step,
    // or the panel would show other cards than the player gets.
    for (const int card : {1, 2, 3}) boxes.push_back(Box({.reward_type = RewardType::Card, .mst_card_id = card}));
    boxes.push_back(Box({.reward_type = RewardType::Item, .mst_item_id = 200, .item_type = ItemType::Lesson}));
    boxes.push_back(Box({.reward_type = RewardType::Item, .mst_item_id = 100, .item_type = ItemType::Awaking}));
    // If the song isn't found, the reply keeps its default song.
    if (const auto* song = SongUtility::GetStatus(setting.songId)) reply.song = *song;
    reply.unit.unit_num = 1;
    // A negative numIdol is raised to 0 before the cast, since it would otherwise turn into a huge
    // size_t. The other two limits keep the loop inside the tables and the id list: 13 idols with
    // 5 ids give 5.
    const size_t count = std::min({size_t(std::max(setting.numIdol, 0)), Members, setting.idolIds.size()});
    reply.unit.idol_list.resize(count);
    for (size_t i = 0; i < count; ++i) {
        ResultIdol idol;
        idol.mst_idol_id = setting.idolIds[i];
        idol.max_awake_gauge = idol.max_master_gauge = 100;
        idol.before_affection = affection[i][0], idol.after_affection = affection[i][1];
        idol.after_fan = fans[i];
        idol.after_awake_gauge = gauge[i];
        reply.awake_gauge_total += gauge[i];
        // The comparison becomes a number: 1 for the first idol, 0 for the others.
        idol.mst_memorial_id = i == 0;
        reply.result_idol_list.push_back(idol);
    }
    return reply;
}

// Changes the cached lists: adds the first cards, and puts the live's idols into the first unit. The next login replaces the lists.
void TutorialLiveResultView::TakeFirstCards(const Live::LiveSceneParameterData& setting) const {
    // Row id - 1 belongs to card id.
    static constexpr int appeal[][3] = {{517, 517, 517}, {775, 517, 258}, {775, 258, 517}};  // vocal, dance, visual
    std::vector<CardStatus> cards;
    for (int id = 1; id <= 3; ++id) {
        CardStatus card;
        // For these three, card, idol and idol type all share one number.
        card.mst_card_id = card.mst_idol_id = id;
        card.idol_type = IdolType(id);
        card.resource_id = FirstCardOf(id);
        card.rarity = Rarity::N;
        card.level = 1, card.level_max = 30;
        card.vocal = appeal[id - 1][0], card.dance = appeal[id - 1][1], card.visual = appeal[id - 1][2];
        card.life = 20;
        card.awakening_gauge = 1, card.awakening_gauge_max = 100;
        cards.push_back(card);
    }
    // Goes before the unit is filled, so that the new cards already belong to the player when
    // cards are looked up for its members.
    if (const auto list = connection_->GetCardListFromCache()) list->card_list.insert(list->card_list.end(), cards.begin(), cards.end());
    const auto units = connection_->GetUnitListFromCache();
    // Without a cached unit there is nothing to fill, but the cards above have been added.
    if (!units || units->unit_list.empty()) return;
    auto& members = units->unit_list.front().idol_list;
    for (size_t i = 0; i < std::min(members.size(), setting.idolIds.size()); ++i) {
        const auto list = CardUtility::GetStatusList();
        const auto own = std::ranges::find(list, setting.idolIds[i], &CardStatus::mst_idol_id);
        // Takes the first card found for the idol. If the player has none, the place keeps the
        // card it had.
        if (own != list.end()) members[i].card_id = own->card_id;
    }
}

// Makes up the guest for the result from idol 1: her name and the same first card that the player
// receives. The type All matches guest_idol_type, which OnInitialize sets.
static UserSummary MakeGuest() {
    UserSummary guest;
    HelperCardStatus& helper = guest.helper_card_list.emplace_back();
    helper.idol_type = IdolType::All;
    helper.card.mst_card_id = 1;
    helper.card.rarity = Rarity::N;
    helper.card.idol_type = IdolType(1);
    helper.card.resource_id = FirstCardOf(1);
    guest.name = IdolUtility::GetFullName(1);
    guest.mst_achievement_id = 1;
    guest.is_friend = true;
    return guest;
}

Routine TutorialLiveResultView::OnInitialize() {
    InstanceCacheManager::ClearAll();
    Sonex::SoundManager::Instance()->stopAll();
    const LiveResultPanel::Setting setting = Host()->Get<Live::LiveSceneParameter>()->data;
    const LiveResultPanel::Result result = Host()->Get<Live::RhythmGameResult>()->data;
    // Writes into the shared parameter object, so others who hold it see this course too.
    setting->rhythmGameData.course = LiveCourse::TwoMixHorizontal;  // the tutorial's settings contain no course
    irOKBtn_->SetActive(false);
    finishReply_ = std::make_shared<FinishSongReply>(MakeReply(*result, *setting));
    // Must follow MakeReply, whose amounts start from 0. Without the player's data they stay that
    // way.
    if (const auto self = ProfileUtility::GetSelf()) AddTo(finishReply_->result_user, *self);
    TakeFirstCards(*setting);
    finishReply_->guest = MakeGuest();
    finishReply_->guest_idol_type = IdolType::All;
    co_await LumethSoundManager::Instance()->LoadIdolVoice(setting->idolIds[0], IdolVoiceType::Live);
    co_await irLiveResultPlayScore_->Initialize(result, setting, finishReply_);
    co_await irLiveResultReward_->Initialize(result, setting, finishReply_);
    co_await irLiveResultFan_->Initialize(result, setting, finishReply_);
}

// ---- the panels ----

Routine TutorialLiveResultView::Play() {
    co_await UIManager::Instance()->Filter->WaitAnimation();
    // Each panel is connected before it plays, so a tap can skip it from its first moment.
    SkipWith(irLiveResultPlayScore_.Get());
    co_await PlayScore();
    SkipWith(irLiveResultReward_.Get());
    co_await PlayReward();
    SkipWith(irLiveResultFan_.Get());
    co_await PlayFan();
    co_await AskToAdjust();
}

Routine TutorialLiveResultView::PlayReward() {
    co_await Enter(irLiveResultReward_.Get());
    co_await irLiveResultReward_->Play(true);
    co_await PopupUtility::CheckAndShowHow2SlidePopup(PopupUtility::How2SlideType::Tutorial06, {}, true);
    // Nothing is left to skip here, so the filter goes off before the wait for OK. SkipWith turns
    // it on again for the next panel.
    skipFilterButton->Host()->SetActive(false);
    co_await WaitOK();
    co_await Leave(irLiveResultReward_.Get());
}

// Doesn't call Leave, unlike PlayReward: the fan panel stays in view behind the question that
// follows.
Routine TutorialLiveResultView::PlayFan() {
    co_await Enter(irLiveResultFan_.Get());
    co_await irLiveResultFan_->Play();
    co_await PopupUtility::CheckAndShowHow2SlidePopup(PopupUtility::How2SlideType::Tutorial07, {}, true);
    skipFilterButton->Host()->SetActive(false);
    co_await WaitOK();
}

Routine TutorialLiveResultView::AskToAdjust() {
    using Step = TutorialCtrlView::Step;
    UIManager::Instance()->NowLoading->DisplayLoadingType = LoadingType::None;
    const PopupAnswer answer = co_await AnswerTo(KeyPopup::Show("tutorial_adjust_title", "tutorial_adjust_00", MessagePopupButtonType::YesNo));
    if (ViewManager::Instance()->IsChanging()) co_return;  // that has closed the question
    // Only Ok leads to the adjustment; any other answer goes on to Step::After.
    JumpView(Ovra::ViewType::TutorialCtrl, answer == PopupAnswer::Ok ? Step::Adjust : Step::After);
}

}  // namespace Ovra::Lumeth::LiveResult

DESCRIBE(Ovra::Lumeth::LiveResult::TutorialLiveResultView)

/*
 * Shows an event's main screen: it finds the event, gathers its state, ranks, rewards and stories,
 * fills the texts and buttons, and leads to the further screens and popups. OnInitialize runs the
 * requests in sequence, because later ones need eventStatus_ and eventType3Reply_; if it stops
 * early, OnUpdateCoroutine finds one of them empty and shows nothing. Ranks and ranking rewards
 * are kept in connection_->freeCache, where the display code and the jump to the ranking screen
 * read them, and from which a later visit can reuse the ranks. ShowState draws everything once the
 * data and the sprites are there.
 */
#include "screens/events/EventCView.h"

#include <algorithm>

#include "catalog/CardUtility.h"
#include "catalog/SongJumpParam.h"
#include "catalog/SoundUtility.h"
#include "engine/core/FrameTime.h"
#include "engine/draw/Screen.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/LocalData.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/AdvVoiceDLContent.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "net/web/WebViewContent.h"
#include "net/web/WebviewUrl.h"
#include "screens/events/EventCRankingView.h"
#include "screens/events/EventDetailContents.h"
#include "screens/events/EventPopups.h"
#include "screens/missions/MissionContent.h"
#include "screens/storyselect/StoryStart.h"
#include "shell/scenes/LumethBGMPlayer.h"
#include "shell/views/UIFooter.h"
#include "shell/views/UIHeader.h"
#include "shell/views/UIManager.h"
#include "sound/DefaultBGMInstLoader.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/OvraButton.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth {

using Connection::EventType;
using Connection::RankingReleaseState;
using Flag = Connection::Connection::MakeCacheFlag;

namespace {

constexpr float FadeTime = 0.4f;
constexpr double RankingSeconds = 600;  // how long the player's ranks are cached
constexpr const char* NoValue = "----";
// Paired with buttonsArray by index in ShowState, which stops at the shorter of the two, so the
// order here must match the buttons.
constexpr const char* buttonsImageNames[] = {
    "eventpic_btn_cardinfo", "eventpic_btn_mission", "eventpic_btn_reward", "eventpic_btn_ranking",
    "eventpic_btn_rule",     "eventpic_btn_help",    "eventpic_btn_close",
};

}  // namespace

// The prefix depends on Kind(), so one name can lead to different texts for different kinds of
// event.
template <class... Values>
std::string EventCView::EventText(std::string_view name, const Values&... values) const {
    return TextOf(EventCommon::GetInfoTextPrefix(Kind()) + std::string(name), values...);
}

// ---- preparing ----

Routine EventCView::OnInitialize() {
    for (const char* part : {"Head", "Body", "Upper"}) FitWidth(*Host()->Find(part));
    // The picture's scale depends on the window's size and has to be worked out again whenever
    // that changes.
    Screen::Changed().Add(this, [this] { FitPicture(); });
    co_await FindEvent();
    // Tested before the missing event, so that a pending update or change of date leads to the
    // transition and not to the popup about the event's end.
    if (NeedsNewLogin()) {
        JumpView(Ovra::ViewType::SceneTransition);
        co_return;
    }
    if (!eventStatus_) {
        EventCommon::ShowEventEndPopup(*this);
        co_return;
    }
    co_await EventCommon::FetchPresents(*eventStatus_);
    co_await FetchEvent();
    // Or-ed in, so a notice that is already waiting isn't lost; OnUpdateCoroutine clears the flag
    // when it shows the popup.
    connection_->freeCache.hasEventRewards |= eventType3Reply_->is_receive_event_reward_present;
    co_await LoadState();
    co_await PlayMusic();
    const int event = eventStatus_->mst_event_id;
    // Only noted here. The popups follow in OnUpdateCoroutine, which marks the rules as read
    // through the callback it passes along with the slides.
    isShowRulePopup_ = EventCommon::AreRulesNew(event, false);
    isShowBoostRulePopup_ = EventCommon::IsBoosted(*eventStatus_) && EventCommon::AreRulesNew(event, true);
    for (size_t i = 0; i < rankingStateTargetButtons.size(); ++i) {
        // While ranks are being aggregated, all these buttons are closed; once they are fixed, the
        // first stays available. Nothing is enabled here, so buttons that ShowState has switched
        // off remain off.
        const bool isClosed = State() == RankingReleaseState::Aggregate || (State() == RankingReleaseState::Fix && i > 0);
        if (isClosed) rankingStateTargetButtons[i]->SetEnable(false);
        rankingStateTargetButtons[i]->Refresh();
    }
}

Routine EventCView::FetchEvent() {
    eventType3Reply_ =
        co_await ConnectionManager::Instance()->Require([this](auto& server) { return server.GetEventType3({eventStatus_->mst_event_id}); });
    connection_->freeCache.eventType3Reply = eventType3Reply_;
}

Routine EventCView::FindEvent() {
    co_await ConnectionManager::Instance()->RequireKept(&Connection::Cache::getEventListReply, &Connection::ServerCalls::GetEventList);
    // The first event of this kind wins; later matches don't replace it. Without a match
    // eventStatus_ stays empty, which OnInitialize checks.
    for (const auto& event : connection_->GetEventListFromCache()->event_list)
        if (event.event_type == Kind() && !eventStatus_) eventStatus_ = event;
}

bool EventCView::NeedsNewLogin() { return connection_->updateAssetFlag || connection_->updateMasterDataFlag || connection_->changeDateFlag; }

Routine EventCView::LoadState() {
    co_await StoryUtility::RequestEventStoryStatusList();
    // The order of the reply is kept, and ShowStories relies on it to pick the current and the
    // next story.
    for (const EventStoryStatus& story : StoryUtility::GetEventStoryStatusList())
        if (story.mst_event_id == eventStatus_->mst_event_id) localEventStoryList_.push_back(story);
    connection_->freeCache.getEventRankingRewardListReply =
        co_await ConnectionManager::Instance()->Require(&Connection::ServerCalls::GetEventRankingRewardList);
    co_await GetMyRankingParam();
    co_await bindingUI->DownloadAndAttachUI({EventCommon::bundleName_event_common, EventCommon::GetAssetBundleName(eventStatus_->mst_event_id)});
    // Comes last, because it reads the stories, rewards, ranks and sprites obtained above.
    ShowState();
}

// Whether the cached ranks are those of this event, from the last RankingSeconds, and the player has won no points since.
bool EventCView::AreRanksFresh() const {
    const auto& kept = connection_->freeCache;
    // With ranks fetched at second 1000, a visit at 1500 reuses them and one at 1601 doesn't.
    // Checking the event of the point rank is enough, as both ranks are fetched together.
    return kept.rankingAPILastTime > 0 && FrameTime::RealTime() - kept.rankingAPILastTime <= RankingSeconds && kept.myPointRanking &&
           kept.myPointRanking->mst_event_id == eventStatus_->mst_event_id && kept.rankedPoints == Points();
}

Routine EventCView::GetMyRankingParam() {
    if (AreRanksFresh()) co_return;
    auto& kept = connection_->freeCache;
    kept.rankingAPILastTime = 0;  // stays if a request fails, so that the next visit fetches the ranks again
    kept.rankedPoints = Points();
    kept.myPointRanking = co_await FetchRank(Connection::RankingType::Point);
    kept.myHighScoreRanking = co_await FetchRank(Connection::RankingType::Score);
    // Both ranks share this time. It is taken after the second reply, so the period of reuse
    // starts when the requests are done.
    if (kept.myPointRanking && kept.myHighScoreRanking) kept.rankingAPILastTime = float(FrameTime::RealTime());
}

// Null after an error.
RoutineOf<std::shared_ptr<Connection::RankingStatus>> EventCView::FetchRank(Connection::RankingType type) {
    Connection::GetMyRankingArgs args;
    args.ranking_compare_type = Connection::RankingCompareType::Individual;
    args.ranking_type = type;
    args.mst_event_id = eventStatus_->mst_event_id;
    const auto reply = co_await ConnectionManager::Instance()->Request([&](auto& server) { return server.GetMyRanking(args); });
    // A missing reply doesn't stop the screen from opening: ShowRanks leaves the text blank, and
    // GetMyRankingParam keeps the time at 0.
    if (!reply) co_return nullptr;
    const auto rank = std::make_shared<Connection::RankingStatus>(reply->ranking_status);
    // Filled in from the request, because AreRanksFresh compares this id with the current event.
    rank->mst_event_id = args.mst_event_id;
    co_return rank;
}

Routine EventCView::PlayMusic() {
    // Copied, so the names stay valid across the wait below whatever happens to the reply.
    const std::string sheet = eventType3Reply_->data.cue_sheet, cue = eventType3Reply_->data.cue_name;
    const auto sounds = Sonex::SoundManager::Instance();
    sounds->DefaultBGMInstLoader->CueSheetName = sheet;
    co_await sounds->DefaultBGMInstLoader->LoadFromDownloader();
    if (!sounds->AddBGMInstCuesheet(sheet)) co_return;  // the music couldn't be loaded
    // Coming back to the screen doesn't restart music that is already playing.
    if (SoundUtility::IsPlaying(sheet, cue, Sonex::SoundManager::BGM)) co_return;
    // The other players are stopped only after the new music has loaded, so a failed load leaves
    // the old music running.
    if (const auto player = LumethBGMPlayer::Instance()) {
        player->StopMainBGM();
        player->StopSoundPlayerBGM();
    }
    sounds->playDirectBGM(sheet, cue, 0, false);
}

// ---- what it shows ----

void EventCView::ShowState() {
    for (size_t i = 0; i < buttonsArray.size() && i < std::size(buttonsImageNames); ++i) {
        buttonsArray[i]->SetImage(bindingUI->SpriteList[buttonsImageNames[i]]);
        buttonsArray[i]->Refresh();
    }
    missionNewIcon->SetActive(MissionContent::IsNew());
    ShowPeriod();
    accumulationPoint->text = EventText("eventpoint", Points());
    ShowRanks();
    ShowNextReward();
    ShowItemCount();
    ShowStories();
    // A bool argument tells whether the player comes from the intro; if so, OnUpdateCoroutine
    // offers the first story. With another kind of argument or none, the value stays as it was.
    if (const auto* parameter = Given<bool>()) isFromIntro_ = *parameter;
    ShowCard();
}

void EventCView::ShowItemCount() {
    itemCount->text = IsOver() ? NoValue : Vyxo::NumberFormat(eventType3Reply_->event_macaroon.amount);
    // The item's short name is a text of its own and is inserted into the title.
    itemCountTitle->text = EventText("item_count_title", EventText("item_shortname"));
}

void EventCView::ShowPeriod() {
    if (State() == RankingReleaseState::Aggregate) {
        periodText->text = EventText("aggregate_period");
        return;
    }
    // During the event the date shown is the event's end; once ranks are fixed, it is the day the
    // page closes. Both are converted to local time.
    const bool isFixed = State() == RankingReleaseState::Fix;
    const DateTime end = TimeUtility::LocalTime(isFixed ? eventStatus_->page_end_date : eventStatus_->end_date);
    periodText->text = EventText(isFixed ? "fixed_period" : "period", end.Year(), end.Month(), end.Day(), end.Hour(), end.Minute());
}

void EventCView::ShowRanks() {
    const auto show = [this](Text& text, const auto& ranking) {
        // Aggregation hides even a rank that is cached. After that, null means a failed request,
        // and a rank of 0 or less is shown as "----".
        if (State() == RankingReleaseState::Aggregate) text.text = EventText("aggregate");
        else if (!ranking) text.text = "";  // the request failed
        else text.text = ranking->rank > 0 ? EventText("rankcountandname", ranking->rank) : NoValue;
    };
    show(*eventPointRank, connection_->freeCache.myPointRanking);
    show(*highScoreRank, connection_->freeCache.myHighScoreRanking);
}

void EventCView::ShowNextReward() {
    // Takes the first reward in the reply's order that hasn't been received. For one at 5000
    // points and a player with 4200, the text below gives 800.
    if (const auto rewards = connection_->freeCache.getEventRankingRewardListReply)
        for (const auto& reward : rewards->event_ranking_point_reward_list)
            if (!reward.is_received && !nextReward_) nextReward_ = reward;
    if (!nextReward_) rankingStateTargetButtons[size_t(RankingStateButtonId::RewardDetail)]->SetEnable(false);
    nextRewardPoint->text = nextReward_ && !IsOver() ? EventText("eventpoint", nextReward_->value - Points()) : NoValue;
}

// Offers the first unlocked story that hasn't been read; if all are read, the newest one.
void EventCView::ShowStories() {
    std::optional<EventStoryStatus> next;
    // Say stories 1 to 3 are unlocked, 1 is read and 4 is locked: 1 is taken first, 2 replaces it
    // because 1 is read, 3 can't replace the unread 2, and 4 becomes next. If 1 to 3 are all read,
    // 3 remains.
    for (const EventStoryStatus& story : localEventStoryList_) {
        if (!story.is_released && !next) next = story;
        if (story.is_released && (!currentCommu_ || currentCommu_->is_read)) currentCommu_ = story;
    }
    newIcon->SetActive(currentCommu_ && !currentCommu_->is_read);
    const auto panel = Vyxo::GetGUI(comuTitle->Host()->Parent());
    // The panel disappears only if there is neither an unlocked nor a locked story. With just a
    // locked one it stays to show the missing points, and its button is disabled.
    panel.SetActive(currentCommu_.has_value() || next.has_value());
    panel.GetGUI("Read").VyxoButton->SetEnable(currentCommu_.has_value());
    comuTitle->text = currentCommu_ ? StoryUtility::GetEventStoryNumberText(currentCommu_->mst_event_id, currentCommu_->number) : NoValue;
    // A story at 3000 points leaves 500 for a player with 2500. Without a next story, -1 makes the
    // text fall back to "----", as does any negative difference.
    const int left = next ? next->release_event_point - Points() : -1;
    nextComuPoint->text = left >= 0 && !IsOver() ? EventText("eventpoint", left) : NoValue;
}

void EventCView::ShowCard() {
    // Without a reward card the card's texts keep what they had; otherwise the first card is
    // shown, the same one that OnExCardDetail opens.
    if (eventType3Reply_->event_reward_card_list.empty()) return;
    const auto& card = eventType3Reply_->event_reward_card_list.front();
    exCardName->text = CardUtility::GetName(card.mst_card_id);
    exCardMasterRank->text = std::to_string(card.master_rank);
    // Hides the whole group around the number, not just the text, if the master rank is 0.
    exCardMasterRank->Host()->Parent()->SetActive(card.master_rank != 0);
    if (IsOver()) rankingStateTargetButtons[size_t(RankingStateButtonId::EXCardDetail)]->SetEnable(false);
}

// ---- after opening ----

// Shows popups that open by themselves, each once: the rules, the day's presents, a notice of rewards, the offer of the first story.
Routine EventCView::OnUpdateCoroutine() {
    // OnInitialize may have stopped before an event or its state was there.
    if (!eventStatus_ || !eventType3Reply_) co_return;
    const int event = eventStatus_->mst_event_id;
    const bool isBoosted = EventCommon::IsBoosted(*eventStatus_);
    if (EventCommon::IsNowBetween(eventStatus_->begin_date, eventStatus_->end_date)) {
        const std::string bundle = EventCommon::GetInfoAssetBundleName(event, isBoosted);
        // Reads a number from the local data, with a fallback. For a Tour, "add_rule_end_index"
        // becomes "param_event_d_add_rule_end_index"; other kinds use the letter c.
        const auto setting = [letter = Kind() == EventType::Tour ? 'd' : 'c'](const char* name, int usual) {
            return LocalData::Instance()->GetInt(Format("param_event_{0}_{1}", letter, name), usual);
        };
        // For a boosted event both sets are marked at once, so the boost rules don't open
        // separately on the next visit after the full rules have been shown.
        const auto markRead = [event, isBoosted] {
            EventCommon::MarkRulesRead(event, false);
            if (isBoosted) EventCommon::MarkRulesRead(event, true);
        };
        // At most one of the two opens. If both sets are new, the full slides from 0 win and run
        // up to 8 for a boosted event; the shorter set is for players who already know the usual
        // rules.
        if (isShowRulePopup_) {
            const int last = isBoosted ? 8 : setting("add_rule_end_index", 7);
            co_await EventCommon::ShowSlides(bundle, EventCommon::GetInfoTextPrefix(Kind()), markRead, 0, last);
        } else if (isShowBoostRulePopup_) {
            co_await EventCommon::ShowSlides(bundle, EventCommon::GetInfoTextPrefix(Kind()), markRead, setting("add_rule_start_index", 8), -1);
        }
    }
    co_await EventCommon::ShowPresents();
    // The flag is cleared as it is read, so the notice isn't repeated on a later visit unless it
    // is set again.
    if (std::exchange(connection_->freeCache.hasEventRewards, false))
        PopupManager::Instance()->ShowMessagePopup({.Title = EventText("finish_pu_title"), .Message = EventText("finish_pu_detail")});
    if (std::exchange(isFromIntro_, false)) co_await StoryUtility::ShowEventStoryPopup(event, [this] { StartRoutine(PlayStory(1)); }, {});
}

// ---- buttons ----

Routine EventCView::PlayStory(int number) {
    // The voice question comes first; without an answer from it, no story is played.
    if (const auto voices = co_await AdvVoiceDLContent::Ask()) co_await StoryUtility::PlayEventStory(eventStatus_->mst_event_id, number, *voices);
}

void EventCView::OnLiveButton() { JumpView(Ovra::ViewType::SongSelect, SongJumpParam{eventType3Reply_->event_live_info.mst_song_id}); }
void EventCView::OnEventComuButton() {
    if (currentCommu_) StartRoutine(PlayStory(currentCommu_->number));
}
void EventCView::OnMissionButton() { EventCommon::ShowMissionPopup(*this, missionNewIcon); }
void EventCView::OnRewardButton() {
    WebViewContent::ShowPopup("eventview_event_reward_pu", WebviewUrl::GetEventCardDatail(eventStatus_->mst_event_id));
}
void EventCView::OnRewardListButton() {
    UIManager::Instance()->Filter->Show(FadeTime);
    JumpView(RewardView());
}
void EventCView::OnRankingButton() {
    const auto rewards = connection_->freeCache.getEventRankingRewardListReply;
    UIManager::Instance()->Filter->Show(FadeTime);
    // EventCRankingView gives up without JumpArgs. It makes the borders of its two tabs from these
    // two lists.
    JumpView(RankingView(), EventCRankingView::JumpArgs{eventStatus_->mst_event_id, rewards->event_ranking_reward_list,
                                                        rewards->event_high_score_ranking_reward_list});
}
void EventCView::OnRuleButton() { StartRoutine(EventCommon::ShowRulePopup(*eventStatus_, true)); }
void EventCView::OnHelpButton() { WebViewContent::ShowPopup("eventview_event_help_pu", WebviewUrl::GetEventHelp(eventStatus_->mst_event_id)); }

void EventCView::ShowUI(bool isShown) {
    // Set first, because FitPicture at the end reads it to choose the scale.
    isUIHidden_ = !isShown;
    displayEventUI->SetActive(isShown);
    upperButtonsUI->SetActive(isShown);
    const auto frame = UIManager::Instance();
    if (isShown) {
        frame->Header->Show(FadeTime, true);
        frame->Footer->Show(FadeTime, true);
    } else {
        frame->Header->Hidden(FadeTime, false);
        frame->Footer->Hidden(FadeTime, false);
    }
    // The backgrounds exist in two sets: picture 0 uses "bg_a_0" with the controls and "bg_b_0"
    // without them.
    for (size_t i = 0; i < bgImages.size(); ++i) bgImages[i]->sprite = bindingUI->SpriteList[Format(isShown ? "bg_a_{0}" : "bg_b_{0}", i)];
    FitPicture();
}

// While the controls are hidden, the picture also fills the height of narrow windows.
void EventCView::FitPicture() const {
    auto& picture = bgImages.front()->Place();
    // Converts the window's height to layout units if the window is narrower than UnitsWide. With
    // 1280 units, a window of 640 by 960 counts as 1920 high. Twice the vertical offset is added,
    // because a shifted picture would otherwise leave a gap at one edge.
    const float high = Screen::Height() * std::max(Screen::UnitsWide / Screen::Width(), 1.0f) + 2 * std::abs(picture.LocalPosition().y);
    // Scaling never shrinks the picture: if 1940 units are needed and it is 970 high, the scale is
    // 2, and a picture that is high enough keeps 1.
    const float scale = isUIHidden_ ? std::max(high / picture.Rect()->Height(), 1.0f) : 1;
    picture.SetLocalScale({scale, scale, 1});
}
void EventCView::OnUIHiddenButton() { ShowUI(false); }
void EventCView::OnClickViewReturn() {
    // While the controls are hidden, going back first restores them; only the next press leaves
    // the screen.
    if (isUIHidden_) ShowUI(true);
    else ViewBase::OnClickViewReturn();
}
void EventCView::OnBackGroundImageClick() {
    // With the controls visible, a click on the background does nothing.
    if (!isUIHidden_) return;
    PlaySystemSE(SEType::Decide);
    ShowUI(true);
}

void EventCView::OnAchievementDetail() {
    // Uses the same difference as the text from ShowNextReward, so the popup and the screen agree
    // on the missing points.
    if (nextReward_) ShowRewardDetail(nextReward_->event_ranking_point_reward_item_list, nextReward_->value - Points());
}

void EventCView::OnExCardDetail() {
    const auto& cards = eventType3Reply_->event_reward_card_list;
    if (!cards.empty()) ShowCardDetail(cards.front());
}
void EventCView::ShowRewardDetail(const std::vector<Connection::EventRewardItemStatus>& items, int pointsLeft) {
    EventCRewardDetailContent::ShowPopup(items, pointsLeft);
}
void EventCView::ShowCardDetail(const Connection::EventRewardCardStatus& card) { EventCEXCardCheckContent::ShowPopup(card); }

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::EventCView,
         FIELDS(buttonsArray, rankingStateTargetButtons, periodText, accumulationPoint, eventPointRank, highScoreRank, nextRewardPoint, itemCount,
                itemCountTitle, comuTitle, nextComuPoint, exCardName, exCardMasterRank, missionNewIcon, newIcon, displayEventUI, upperButtonsUI,
                bindingUI, bgImages),
         HANDLERS(OnLiveButton, OnEventComuButton, OnMissionButton, OnRewardButton, OnRewardListButton, OnRankingButton, OnRuleButton, OnHelpButton,
                  OnUIHiddenButton, OnBackGroundImageClick, OnAchievementDetail, OnExCardDetail))

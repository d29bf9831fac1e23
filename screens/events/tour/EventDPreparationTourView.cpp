/*
 * Deals the cards of a tour, lets the player choose one and starts its job or live. OnInitialize
 * gets the tour from the server, arranges it into a hand of fixed places, loads what the cards
 * need and fills them. OnUpdateCoroutine then deals them and selects the first one. The hand,
 * tourItems_ and selectTourIndex_ share the same index, so an empty place keeps its slot. A
 * decision goes from OnClickDecide, during a boost by way of AskMagnification, to _DecideTour.
 */
#include "screens/events/tour/EventDPreparationTourView.h"

#include <algorithm>

#include "catalog/EventCommon.h"
#include "catalog/JobUtility.h"
#include "catalog/SongUtility.h"
#include "catalog/purse/RecoverStamina.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "net/UserData.h"
#include "screens/events/tour/EventDMagnificationSelectContent.h"
#include "screens/events/tour/TourCourse.h"
#include "screens/growth/JobStart.h"
#include "shell/views/UIManager.h"
#include "shell/views/ViewManager.h"
#include "sound/SoundLoader.h"
#include "sound/SoundManager.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/OvraButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/SoftShow.h"
#include "ui/core/TouchLock.h"

namespace Ovra::Lumeth {

using Connection::EventTourItemType;

static constexpr float FadeTime = 0.4f, BackgroundFade = 0.3f;

// ---- the hand ----

EventDPreparationTourView::Hand EventDPreparationTourView::Arrange(const std::vector<Connection::EventTourItemStatus>& items) {
    // With three cards, indices 0, 1, 2 go to places 0, 2, 3, because every card but the first
    // moves by 4 - 3 = 1. Two cards go to places 2 and 3. Cards beyond the fourth are dropped.
    Hand hand;
    const size_t count = std::min(items.size(), hand.size());
    for (size_t i = 0; i < count; ++i) {
        const bool isFirstOfThree = count == 3 && i == 0;
        hand[isFirstOfThree ? 0 : i + hand.size() - count] = items[i];
    }
    return hand;
}

int EventDPreparationTourView::Recommended(const Hand& hand) {
    // A multiplier must beat the best one so far, so a tie keeps the earlier card: 1.2, 1.5, 1.5
    // gives index 1. Zero or less is never recommended, as scale starts at 0.
    int best = -1;
    double scale = 0;
    for (int i = 0; i < int(hand.size()); ++i) {
        const auto& item = hand[size_t(i)];
        if (!item || item->event_tour_item_type == EventTourItemType::EventLive || item->point_scale <= scale) continue;
        best = i;
        scale = item->point_scale;
    }
    return best;
}

// ---- preparing ----

Routine EventDPreparationTourView::OnInitialize() {
    FitWidth(*Host()->Find("Body"));
    const auto server = ConnectionManager::Instance();
    EventTourStatus tour;
    // With arguments the server prepares a tour; without them the screen picks up the one already
    // there, as when EventDView finds it open.
    if (const auto* args = Given<Connection::PrepareEventTourArgs>())
        tour = (co_await server->Require([&](auto& call) { return call.PrepareEventTour(*args); }))->event_tour;
    else tour = (co_await server->Require(&Connection::ServerCalls::GetEventTour))->event_tour;
    // The order matters: loading needs the event id and the hand, and the cards need the price and
    // the sprites.
    co_await _InitializeData(std::move(tour));
    co_await _LoadResource();
    _InitializeUI();
}

Routine EventDPreparationTourView::_InitializeData(EventTourStatus tour) {
    eventTourItemStatuses_ = Arrange(tour.event_tour_item_list);
    playCourseID_ = tour.selected_course;
    eventID_ = tour.mst_event_id;
    playableCount_ = tour.playable_count;
    // The request reads eventID_ through this, so the id must be set first. Price() depends on
    // this reply.
    eventType4Reply_ = co_await ConnectionManager::Instance()->Require([this](auto& server) { return server.GetEventType4({eventID_}); });
    connection_->freeCache.eventType4Reply = eventType4Reply_;
}

Routine EventDPreparationTourView::_LoadResource() {
    co_await bindingUI->DownloadAndAttachUI({EventCommon::bundleName_event_common, EventCommon::GetAssetBundleName(eventID_)});
    std::vector<Connection::SongStatus> songs;
    for (const auto& item : eventTourItemStatuses_)
        if (item && item->event_tour_item_type != EventTourItemType::Job) songs.push_back(item->song_status);
    const auto loader = Sonex::SoundManager::Instance()->Song3SoundLoader;
    // All songs share one loader, so each must finish loading before the next cue sheet name
    // replaces it.
    for (const auto& song : songs) {
        loader->Clear();
        loader->CueSheetName = SongUtility::GetCueSheetName(song.resource_id);
        co_await loader->LoadSong3();
    }
    co_await SongUtility::LoadJacketSprite(songs);
}

void EventDPreparationTourView::_InitializeUI() {
    const int recommended = Recommended(eventTourItemStatuses_);
    for (int i = 0; i < int(eventTourItemStatuses_.size()); ++i) {
        const auto card = Vyxo::GetGUI(this, "Body/SelectGroup/Tour{0}", i + 1);
        const auto item = card.GetComponent<EventDPreparationTourItem>();
        const auto& status = eventTourItemStatuses_[size_t(i)];
        item->Initialize(status ? &*status : nullptr, playCourseID_, i == recommended, playableCount_ > 0, Price(), bindingUI->SpriteList);
        if (item->IsSelectable) card.VyxoButton->SetOnClickEvent([this, i] { SelectTour(i); });
        tourItems_.push_back(item);
    }
    EventPlayableCountText->text = TextOf("eventview_event_d_tour_item_label_8", playableCount_);
    EventPlayableIcon->sprite = bindingUI->SpriteList["eventpic_kakera"];
}

// Looks up what the tour's selected course costs in the event's reply. A course that isn't listed
// costs 0.
int EventDPreparationTourView::Price() const {
    for (const auto& course : eventType4Reply_->course_cost_status_list)
        if (int(course.live_course) == eventType4Reply_->event_tour.selected_course) return course.cost;
    return 0;
}

// ---- dealing, one card after the other ----

Routine EventDPreparationTourView::OnUpdateCoroutine() {
    const TouchLock lock;
    // Each card starts 0.15 seconds after the one before, without waiting for it to finish, so the
    // fourth starts after about 0.45 seconds. Only the last is awaited, which holds back the
    // selection and the buttons.
    for (size_t i = 0; i + 1 < tourItems_.size(); ++i) {
        StartRoutine(tourItems_[i]->Appear(i == 0));
        co_await Seconds(0.15f);
    }
    co_await tourItems_.back()->Appear(false);
    // The first place can be empty: with two cards, the selection starts at index 2.
    const auto first = std::ranges::find_if(eventTourItemStatuses_, [](const auto& item) { return item.has_value(); });
    if (first != eventTourItemStatuses_.end()) SelectTour(int(first - eventTourItemStatuses_.begin()));
    for (const auto& button : {DecideButton, ReturnButton}) {
        button->SetEnable(true);
        button->Refresh();
    }
}

// ---- choosing ----

void EventDPreparationTourView::SelectTour(int iTourIndex) {
    if (iTourIndex == selectTourIndex_) return;
    // At the first selection the index is still -1, so there is no card to release and no sound.
    if (selectTourIndex_ >= 0) {
        tourItems_[size_t(selectTourIndex_)]->UnSelect();
        PlaySystemSE(SEType::Decide);
    }
    EventDPreparationTourItem& item = *tourItems_[size_t(iTourIndex)];
    for (size_t i = 0; i < BackgroundObjects.size(); ++i) ShowSoftly(BackgroundObjects[i], int(i) == item.IdolType, BackgroundFade);
    item.Select();
    selectTourIndex_ = iTourIndex;
}

void EventDPreparationTourView::OnClickDecide() {
    if (selectTourIndex_ < 0 || !tourItems_[size_t(selectTourIndex_)]->IsSelectable) return;
    const Connection::EventStatus& event = eventType4Reply_->data;
    const DateTime now = TimeUtility::GetNowTime();
    const bool isEventLive = eventTourItemStatuses_[size_t(selectTourIndex_)]->event_tour_item_type == EventTourItemType::EventLive;
    // During a boost the player first picks a magnification. Otherwise a job or a normal live
    // needs Price() vitality, while the event's song uses the tour's tickets and skips this check.
    if (TimeUtility::GetDateTime(event.boost_begin_date) < now && now < TimeUtility::GetDateTime(event.boost_end_date)) AskMagnification();
    else if (!isEventLive && Price() > UserData::Instance()->Vitality()) StartRoutine(RecoverStamina::Run());
    else _DecideTour(selectTourIndex_, 1);
}

void EventDPreparationTourView::AskMagnification() {
    const auto content = PopupManager::Instance()->ShowContent<EventDMagnificationSelectContent>("Event/EventD/EventDMagnificationSelectContent");
    if (!content) return;
    const bool isEventLive = eventTourItemStatuses_[size_t(selectTourIndex_)]->event_tour_item_type == EventTourItemType::EventLive;
    content->Possesion = isEventLive ? playableCount_ : UserData::Instance()->Vitality();
    content->MaxPossesion = isEventLive ? playableCount_ : UserData::Instance()->MaxVitality();
    content->BaseUsed = isEventLive ? 1 : Price();
    content->IsEventCourse = isEventLive;
    content->BoostMagnifications = {1, 2, 3};
    // The decision waits for the popup to close. Any answer but Ok starts nothing, and the card
    // stays selected.
    content->Window->OnDestroyCallback = [this, content](PopupAnswer answer) {
        if (answer == PopupAnswer::Ok) _DecideTour(selectTourIndex_, content->Magnification());
    };
}

void EventDPreparationTourView::_DecideTour(int index, int magnification) {
    if (JobUtility::GetJobStartData()) return JumpView(Ovra::ViewType::RestartCheck);  // the previous job isn't finished yet
    const Connection::EventTourItemStatus& item = *eventTourItemStatuses_[size_t(index)];
    if (item.event_tour_item_type == EventTourItemType::Job) {
        StartRoutine(_StartJob(item.job_status, magnification));
        return;
    }
    // These settings are shared through GameData and can hold values from an earlier live, so the
    // guests, the rehearsal flag and the magnifications are reset here.
    GameData::LastLiveSetting& last = GameData::Instance()->lastLiveSetting;
    last.songId = item.song_status.mst_song_id;
    last.gameMode = Live::GameMode::RhythmGame;
    SetTourCourse(last, Connection::LiveCourse(playCourseID_));
    last.isTourEvent = true;
    last.isRehearsal = false;
    last.guestList.clear();
    last.kakeraMagnification = last.useLiveTicket = 0;  // only stamina or the tour's tickets pay for this live
    last.tourMagnification = magnification;
    ViewManager::Instance()->ClearViewStack();  // after JumpView, the stack holds only this screen
    JumpView(Ovra::ViewType::GuestSelect);
    UIManager::Instance()->Filter->Show(FadeTime);
}

// Checks the tickets the job would bring, then starts it and plays its story. With a reward of 10
// for a cost of 20, a price of 30 and magnification 2, tickets is 10 * 30 * 2 / 20 = 30. Dividing
// last loses less to rounding, and max avoids a division by zero. The job is a copy owned by the
// coroutine, so it stays valid across the waits.
Routine EventDPreparationTourView::_StartJob(Connection::JobStatus job, int magnification) {
    // A job's reward is proportional to its price.
    const int tickets = job.reward_live_ticket * Price() * magnification / std::max(job.vitality_cost, 1);
    if (!co_await JobUtility::CheckTickets(tickets)) co_return;
    const TouchLock lock;
    const auto reply =
        co_await ConnectionManager::Instance()->Request([&](auto& server) { return server.StartJob({job.mst_job_id, true, magnification}); });
    if (reply) co_await JobUtility::PlayStory(*reply);
}

// The stack is cleared after the jump, the reverse of _DecideTour, so that this screen doesn't
// remain in it to be returned to.
void EventDPreparationTourView::OnClickReturnEventTop() {
    UIManager::Instance()->Filter->Show(FadeTime);
    JumpView(Ovra::ViewType::EventD);
    ViewManager::Instance()->ClearViewStack();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::EventDPreparationTourView,
         FIELDS(bindingUI, BackgroundObjects, ReturnButton, DecideButton, EventPlayableIcon, EventPlayableCountText),
         HANDLERS(OnClickDecide, OnClickReturnEventTop))

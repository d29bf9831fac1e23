/*
 * Builds and shows the event part of the story archive, which switches between a page of events
 * and a page of one event's stories. Initialize must finish first: it waits for the story list,
 * turns it into eventParameters_ and loads the titles. PlayIn then shows the events, and a tap
 * runs ChangeToStories, which plays the first page out and opens the second through OpenStories.
 * The story page draws from selectedEventParameter_, and its back button runs ChangeToEvents.
 */
#include "screens/storyselect/StoryEventSelect.h"

#include <algorithm>
#include <map>

#include "catalog/EventCommon.h"
#include "catalog/ItemUtility.h"
#include "engine/core/Format.h"
#include "engine/core/Random.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "net/ConnectionManager.h"
#include "screens/items/SimpleItemUseContent.h"
#include "screens/storyselect/EventStoryInfoContent.h"
#include "screens/storyselect/StorySelectView.h"
#include "screens/storyselect/StoryStart.h"
#include "screens/storyselect/UnlockCondition.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/OvraButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"

namespace Ovra::Lumeth {

using Connection::EventStoryStatus;

namespace {

// What decides which stories of an event are listed, and which of them are locked. Stories are numbered from 0; the last one is the epilogue.
struct Progress {
    bool isToday, isPast;
    int epilogue, releasedCount;
    int lastReleased = -1, lastRead = -1;  // the highest numbers; -1 if there are none

    // The epilogue is found by count, so the list must hold the whole event, locked stories
    // included: 6 stories are numbered 0 to 5, and 5 is the epilogue.
    Progress(const std::vector<EventStoryStatus>& stories, bool isToday, bool isPast)
        : isToday(isToday), isPast(isPast), epilogue(int(stories.size()) - 1),
          releasedCount(int(std::ranges::count(stories, true, &EventStoryStatus::is_released))) {
        for (const EventStoryStatus& story : stories) {
            if (story.is_released) lastReleased = std::max(lastReleased, story.number);
            if (story.is_read) lastRead = std::max(lastRead, story.number);
        }
    }
};

bool IsListed(const EventStoryStatus& story, const Progress& event) {
    if (event.isPast || story.number == event.epilogue) return story.is_released;
    // The event is neither today's nor over. Stories up to the highest released one are listed, so
    // one that was skipped on the way shows as locked.
    if (!event.isToday) return story.number <= event.lastReleased;
    // While the event is held, the next story is listed, too. Before story 2 is released, the player must first read the present one.
    if (event.lastReleased >= 2) return story.number <= event.lastReleased + 1;
    // With stories 0 and 1 released and only 0 read, the list ends at 1. Once 1 is read, story 2
    // joins it as a locked row.
    if (event.lastRead >= 0) return story.number <= event.lastRead + 1;
    return story.number <= event.lastReleased;
}

// Compares a story's number with the count of released ones to find gaps. If 0, 1 and 3 are
// released, the count is 3: during the event story 3 is locked (3 >= 3), but afterwards it is open
// (3 < 4).
bool IsLocked(const EventStoryStatus& story, const Progress& event) {
    if (!story.is_released) return true;
    if (event.isPast || story.number == event.epilogue) return false;
    // Stories open in their order: one that is released before an earlier one stays locked. After the event's last day, one may be missing.
    return story.number >= (event.isToday ? event.releasedCount : event.releasedCount + 1);
}

// Needs at least one story, since the dates come from stories[0]. BuildParameter ensures this, as
// an event gets its map entry together with its first story.
StoryEventSelect::EventParameter MakeEvent(int id, std::vector<EventStoryStatus> stories, bool isToday, DateTime now) {
    const bool isOver = now > TimeUtility::GetEndTime(stories[0].end_date);
    // An event that is still today's never counts as past, even if its end date has gone by.
    const Progress progress(stories, isToday, isOver && !isToday);
    // The dates must be read before the sort below, which puts the highest number, the epilogue,
    // at the front.
    StoryEventSelect::EventParameter event{
        .eventId = id, .totalStoryNum = int(stories.size()), .isEnd = isOver, .begin = stories[0].begin_date, .end = stories[0].end_date};
    std::ranges::stable_sort(stories, std::greater(), &EventStoryStatus::number);
    for (const EventStoryStatus& story : stories) {
        if (!IsListed(story, progress)) continue;
        const bool isLocked = IsLocked(story, progress);
        // A locked story is never marked as new, so it can't set the mark on its event either.
        event.story.push_back({story, story.number, isLocked, !isLocked && !story.is_read, story.number == progress.epilogue});
        event.openStoryNum += !isLocked;
        event.isNew |= event.story.back().isNew;
    }
    return event;
}

}  // namespace

// Works only on its arguments, with the day and the time passed in. Stories are grouped by event
// and keep their input order, on which MakeEvent relies for the dates. Events without a listed
// story are dropped, so the others have a story[0].
std::vector<StoryEventSelect::EventParameter> StoryEventSelect::BuildParameter(std::span<const EventStoryStatus> stories, int today, DateTime now) {
    std::map<int, std::vector<EventStoryStatus>> events;
    for (const EventStoryStatus& story : stories) events[story.mst_event_id].push_back(story);
    std::vector<EventParameter> list;
    for (auto& [id, ofEvent] : events)
        if (auto event = MakeEvent(id, std::move(ofEvent), id == today, now); !event.story.empty()) list.push_back(std::move(event));
    // The map yields ascending ids and the sort is stable, so events that begin at the same time
    // stay in the order of their ids.
    std::ranges::stable_sort(list, std::greater(), [](const EventParameter& event) { return TimeUtility::GetDateTime(event.begin); });
    return list;
}

void StoryEventSelect::ReadEvents() {
    const auto today = EventCommon::GetTodayStatus();
    eventParameters_ = BuildParameter(StoryUtility::GetEventStoryStatusList(), today ? today->mst_event_id : 0, TimeUtility::GetNowTime());
}

Routine StoryEventSelect::Initialize() {
    // The reply must be there before ReadEvents and the loop below use the list.
    co_await ConnectionManager::Instance()->RequireKept(&Connection::Cache::getEventStoryListReply, &Connection::ServerCalls::GetEventStoryList);
    ReadEvents();
    PrepareEventButton();
    std::vector<std::string> titles;
    for (const EventStoryStatus& story : StoryUtility::GetEventStoryStatusList())
        titles.push_back(StoryUtility::GetEventStoryTitleBundleName(story.mst_event_id, story.number));
    // Titles are loaded here for the whole list, locked stories too, because the rows are later
    // filled by plain functions that can't wait for a load.
    co_await LoadTitles(std::move(titles));
}

void StoryEventSelect::PrepareEventButton() {
    irEventBtn_->Host()->SetActive(false);
    const auto today = EventCommon::GetTodayStatus();
    const ViewType view = today ? EventCommon::EventType2ViewType(today->event_type) : ViewType::Home;
    // Home stands for "no event today" and fails this test too, so `today` is never null below. On
    // this return eventOfButton_ stays 0, and the event page keeps the button hidden.
    if (view != ViewType::EventC && view != ViewType::EventD) return;
    irEventBtn_->SetOnClickEvent([view] { ViewManager::Instance()->JumpView(view); });
    eventOfButton_ = today->mst_event_id;
}

// ---- events ----

void StoryEventSelect::ShowEventPage() {
    SetHeader(TextOf("story_event_title"), TextOf("story_event_desc"), false);
    LeadHome();
    irOption_->SetActive(true);
    irStorySelectOption_->SetActive(false);
    irEventBtn_->Host()->SetActive(eventOfButton_);
    SetList(irEventItem_.Get(), int(eventParameters_.size()),
            [this](int i, const Vyxo::VyxoGUI& row) { ShowEvent(eventParameters_[size_t(i)], row); });
}

void StoryEventSelect::ShowEvent(const EventParameter& event, const Vyxo::VyxoGUI& row) {
    row.GetGUI("Title").SetText(TextOf(Format("ld_event_name_{0}", event.eventId)));
    row.GetGUI("Date").SetText(DateText(event.begin, event.end));
    row.GetGUI("OpenStory/Value").SetText(TextOf("story_value_0s1", event.openStoryNum, event.totalStoryNum));
    row.GetGUI("New").SetActive(event.isNew);
    if (const auto thumb = row.GetGUI("Thumb")) StoryUtility::AttachEventStoryTitleThumbSprite(event.eventId, thumb.Image);
    // The handler holds its own copy of the event, so it doesn't depend on the row or on
    // eventParameters_.
    row.VyxoButton->SetOnClickEvent([this, event] {
        if (!TakeTap()) return;
        StartRoutine(ChangeToStories(event));
    });
}

// Cuts out the text between the first and the last tilde. The mark takes 3 bytes in UTF-8: for
// "AB～CD～", from is 2 and to is 7, so 2 bytes are taken from position 5, "CD". A single mark (to
// equals from) or nothing between two marks gives the general title.
std::string StoryEventSelect::GetEventHeaderTitle(int eventId) {
    constexpr std::string_view tilde = "～";
    const std::string name = TextOf(Format("ld_event_name_{0}", eventId));
    const size_t from = name.find(tilde), to = name.rfind(tilde);
    if (from == name.npos || to <= from + tilde.size()) return TextOf("story_event_title");
    return name.substr(from + tilde.size(), to - from - tilde.size());
}

// ---- the stories of one event ----

void StoryEventSelect::ShowStoryPage() {
    SetHeader(GetEventHeaderTitle(selectedEventParameter_.eventId), TextOf("story_event_desc"), true);
    SetBack([this] { StartRoutine(ChangeToEvents()); });
    irOption_->SetActive(true);
    irStorySelectOption_->SetActive(true);
    irEventBtn_->Host()->SetActive(eventOfButton_ == selectedEventParameter_.eventId);
    ShowStories();
}

// The stored order stays newest first; ascending order only mirrors the index. With 4 stories, row
// 0 then shows entry 3.
void StoryEventSelect::ShowStories() {
    const int count = int(selectedEventParameter_.story.size());
    SetList(irEventStoryItem_.Get(), count, [this, count](int i, const Vyxo::VyxoGUI& row) {
        ShowStory(selectedEventParameter_.story[size_t(isStorySortAsc_ ? count - 1 - i : i)], row);
    });
}

void StoryEventSelect::OnStorySort() {
    if (!TakeTap()) return;
    // OpenStories doesn't reset this, so the chosen order also holds for the next event that is
    // opened.
    isStorySortAsc_ = !isStorySortAsc_;
    ShowStories();
}

std::string StoryEventSelect::GetStoryElementTitle(int number) const {
    return StoryUtility::GetEventStoryNumberText(selectedEventParameter_.eventId, number);
}

void StoryEventSelect::ShowStory(const EventStoryParameter& story, const Vyxo::VyxoGUI& row) {
    row.GetGUI("Lock").SetActive(story.isLock);
    row.GetGUI("Unlock").SetActive(!story.isLock);
    const auto face = row.GetGUI(story.isLock ? "Lock" : "Unlock");
    face.GetGUI("Number").SetText(GetStoryElementTitle(story.number));
    // ShowLocked may return without setting a handler, so an old one must be removed first or a
    // locked row could still play a story.
    row.VyxoButton->ClearOnClickEvent();
    if (story.isLock) return ShowLocked(story, row, face);
    const int event = selectedEventParameter_.eventId, number = story.number;
    ShowStoryTexts(face, StoryUtility::GetEventStoryTitleBundleName(event, number));
    if (const auto thumb = face.GetGUI("Thumb")) StoryUtility::AttachEventStoryThumbSprite(event, number, thumb.Image);
    face.GetGUI("New").SetActive(story.isNew);
    // Event and number are captured as values, since the selected event may have changed by the
    // time of the tap.
    row.VyxoButton->SetOnClickEvent([=, this] { AskAndPlay([=](bool voice) { return StoryUtility::PlayEventStory(event, number, voice); }); });
}

void StoryEventSelect::ShowLocked(const EventStoryParameter& story, const Vyxo::VyxoGUI& row, const Vyxo::VyxoGUI& face) const {
    const bool isOver = selectedEventParameter_.isEnd;
    face.GetGUI("Title").SetText(TextOf(isOver && !story.isEpilogue ? "story_event_05" : "story_event_00"));
    const UnlockCondition condition = ConditionOf(story.status, story.isEpilogue);
    face.GetGUI("OpenCondition").SetText(isOver && !story.isEpilogue ? "" : condition.row);
    // After the end nothing can be done about a locked story, so its row gets no handler.
    if (isOver) return;
    // Copies story and condition, because both must last until the popup has been answered.
    row.VyxoButton->SetOnClickEvent([story, condition] {
        if (!TakeTap()) return;
        EventStoryInfoContent::ShowEventOpenPopup(story.status, story.isEpilogue, {}, [condition](PopupAnswer answer) {
            if (answer == PopupAnswer::Ok) condition.Go();
        });
    });
}

void StoryEventSelect::ShowOpenUseEventItemPopup(int, int iItemId, Connection::ItemType iItemType, int iAmount) const {
    const auto* item = ItemUtility::GetStatus(iItemId);
    const std::string name = ItemUtility::GetName(iItemId);
    // No status for the item counts as owning 0. If the player has too few, `buttons` stays empty
    // and a message that names the item is passed instead.
    const bool isEnough = item && item->amount >= iAmount;
    std::vector<PopupButtonInfo> buttons;
    if (isEnough)
        buttons = {{.ID = PopupAnswer::Cancel, .ClickSE = PopupButtonClickSE::Cancel, .TextKey = "common_popup_btn_cancel"},
                   {.ID = PopupAnswer::Ok, .Type = PopupButtonType::Red, .TextKey = "story_event_popup_btn_00"}};
    SimpleItemUseContent::ShowPopup("story_popup_title_01", TextOf("story_event_popup_msg_00", name, int(iItemType)), name,
                                    ItemUtility::GetUnitByTypeId(iItemType), item ? item->amount : 0, iAmount,
                                    isEnough ? "" : TextOf("story_event_popup_msg_01", name), false, buttons);
}

// ---- showing and hiding ----

Routine StoryEventSelect::PlayIn() {
    // The page and the navigator's line are set up before the view plays in, and the voice starts
    // only after that.
    ShowEventPage();
    SetNaviLine(Line::StoryEvent1);
    co_await View().PlayIn(true, true, false);
    View().SetCategory(StorySelectView::Category::EventSelect);
    SoundUtility::PlayNaviVoice(Line::StoryEvent1);
    co_await EndOfFrame();
}

Routine StoryEventSelect::PlayOut() {
    co_await View().PlayOut(true, true, false);
    co_await EndOfFrame();
}

// Searches eventParameters_, so Initialize must have finished. An id that isn't listed leads to
// the page of events.
Routine StoryEventSelect::PlayInStory(int iEventId) {
    const auto event = std::ranges::find(eventParameters_, iEventId, &EventParameter::eventId);
    if (event == eventParameters_.end()) co_await PlayIn();
    else co_await OpenStories(*event);
}

// Takes the event by value, because a coroutine goes on after its caller's reference may have
// ended. The event must have a listed story.
Routine StoryEventSelect::OpenStories(EventParameter event) {
    selectedEventParameter_ = event;
    ShowStoryPage();
    // Takes the idols of the highest listed story. Zeros in the list stand for no idol and are
    // removed before one is picked at random.
    std::vector<int> idols = event.story[0].status.mst_idol_id_list;
    std::erase(idols, 0);
    if (!idols.empty()) co_await CreateIdol(idols[size_t(Random::Int(0, int(idols.size())))]);
    View().SetCategory(StorySelectView::Category::EventStorySelect);
    co_await View().PlayIn(true, true, false);
    TouchIdol(true);
    co_await EndOfFrame();
}

Routine StoryEventSelect::PlayOutStory() {
    co_await View().PlayOut(true, true, false);
    // Runs only when the view has finished playing out.
    PostPlayOutStory();
    co_await EndOfFrame();
}

Routine StoryEventSelect::ChangeToStories(EventParameter event) {
    // The old page must be gone before OpenStories replaces the list and the header.
    co_await PlayOut();
    co_await OpenStories(std::move(event));
}

Routine StoryEventSelect::ChangeToEvents() {
    SystemSounds::Play(SEType::Cancel);
    co_await PlayOutStory();
    co_await PlayIn();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::StoryEventSelect, FIELDS(irEventItem_, irEventStoryItem_, irStorySelectOption_, irEventBtn_), HANDLERS(OnStorySort))

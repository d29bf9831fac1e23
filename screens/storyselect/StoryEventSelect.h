// The archive's event stories: a list of the events, then a list of one event's stories.
#pragma once
#include <vector>

#include "screens/storyselect/StorySelectPage.h"
#include "wire/Events.h"

namespace Ovra {

class OvraButton;

namespace Lumeth {

class StoryEventSelect : public StorySelectPage {
    COMPONENT(StoryEventSelect, StorySelectPage)
public:
    struct StoryJumpParam {  // opens the archive at the stories of one event
        int eventId = 0;
    };
    struct EventStoryParameter {
        Connection::EventStoryStatus status;
        int number = 0;  // 0: the introduction
        bool isLock = false, isNew = false, isEpilogue = false;
    };
    struct EventParameter {
        int eventId = 0;
        int openStoryNum = 0, totalStoryNum = 0;
        bool isNew = false, isEnd = false;
        std::string begin, end;                  // the event's dates, taken from its first story; the epilogue has other dates
        std::vector<EventStoryParameter> story;  // the newest first; BuildParameter sorts the events likewise
    };
    // `today`: the id of today's event, or 0. For this event, at most one locked story is listed, and never the epilogue.
    static std::vector<EventParameter> BuildParameter(std::span<const Connection::EventStoryStatus> stories, int today, DateTime now);

    Ref<SceneObject> irEventItem_, irEventStoryItem_, irStorySelectOption_;
    Ref<OvraButton> irEventBtn_;  // opens the screen of today's event

    Routine Initialize();
    Routine PlayIn();  // shows the list of events
    Routine PlayOut();
    Routine PlayInStory(int iEventId);  // shows the stories of this event; the list of events if it has none
    Routine PlayOutStory();

    void OnStorySort();
    // Asks whether to use an item to open a story early. The answer has no effect yet.
    void ShowOpenUseEventItemPopup(int iEventId, int iItemId, Connection::ItemType iItemType, int iAmount) const;
    std::string GetStoryElementTitle(int number) const;
    static std::string GetEventHeaderTitle(int eventId);  // the subtitle in the event's name; without one, a general title

private:
    void ReadEvents();
    void PrepareEventButton();
    void ShowEventPage();
    void ShowStoryPage();
    void ShowStories();
    void ShowEvent(const EventParameter& event, const Vyxo::VyxoGUI& row);
    void ShowStory(const EventStoryParameter& story, const Vyxo::VyxoGUI& row);
    void ShowLocked(const EventStoryParameter& story, const Vyxo::VyxoGUI& row, const Vyxo::VyxoGUI& face) const;
    Routine OpenStories(EventParameter event);
    Routine ChangeToStories(EventParameter event);
    Routine ChangeToEvents();

    std::vector<EventParameter> eventParameters_;
    EventParameter selectedEventParameter_;
    int eventOfButton_ = 0;        // the id of today's event if its screen is EventC or EventD, else 0
    bool isStorySortAsc_ = false;  // true: the first story is on top
};

}  // namespace Lumeth
}  // namespace Ovra

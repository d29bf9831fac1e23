// The stories of events in the archive: the events, and the stories of one of them.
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
        std::string begin, end;  // those of its first story, since the epilogue has its own
        std::vector<EventStoryParameter> story;  // the last one first; so are the events
    };
    // For today's event (0: none), the list has the open stories and the next one, but not the epilogue.
    static std::vector<EventParameter> BuildParameter(std::span<const Connection::EventStoryStatus> stories, int today, DateTime now);

    Ref<SceneObject> irEventItem_, irEventStoryItem_, irStorySelectOption_;
    Ref<OvraButton> irEventBtn_;  // to the screen of today's event

    Routine Initialize();
    Routine PlayIn();
    Routine PlayOut();
    Routine PlayInStory(int iEventId);
    Routine PlayOutStory();

    void OnStorySort();
    // Asks whether to use an item to open a story early.
    void _ShowOpenUseEventItemPopup(int iEventId, int iItemId, Connection::ItemType iItemType, int iAmount) const;
    std::string GetStoryElementTitle(int number) const;
    static std::string GetEventHeaderTitle(int eventId);  // its subtitle, if it has one

private:
    void _BuildParameter();
    void _InitializeEvent();
    void _SetEvent();
    void _SetStory();
    void ShowStories();
    void ShowEvent(const EventParameter& event, const Vyxo::VyxoGUI& row);
    void ShowStory(const EventStoryParameter& story, const Vyxo::VyxoGUI& row);
    void ShowLocked(const EventStoryParameter& story, const Vyxo::VyxoGUI& row, const Vyxo::VyxoGUI& face) const;
    Routine _PlayInStory(EventParameter event);
    Routine _PlayEvent2Story(EventParameter event);
    Routine _PlayStory2Event();

    std::vector<EventParameter> eventParameters_;
    EventParameter selectedEventParameter_;
    int eventOfButton_ = 0;  // today's event, if it has its own screen
    bool isStorySortAsc_ = false;  // the first story first
};

}  // namespace Lumeth
}  // namespace Ovra

// Why a story is locked, and on which screen the player can unlock it. The story's row, popup and button use this.
#pragma once
#include <string>

#include "frame/data/ViewType.h"
#include "frame/popups/CommonPopupWindow.h"
#include "wire/Names.h"

namespace Ovra::Lumeth {

struct UnlockCondition {
    std::string row, popup;  // the reason as text, for the list's row and for the popup
    ViewType way = ViewType::Home;
    int song = 0;  // the song that must be cleared; 0: none
    int idol = 0;  // the idol who waits at home to tell the next chapter; 0: none

    PopupButtonInfo Button() const;
    void Go() const;
};

// For a locked story, pass its chapter Live: reading it unlocks the story. For an unread chapter of an open one, tells who waits at home.
UnlockCondition ConditionOf(const Connection::MainStoryStatus& story);
UnlockCondition ConditionOf(const Connection::EventStoryStatus& story, bool isEpilogue);

}  // namespace Ovra::Lumeth

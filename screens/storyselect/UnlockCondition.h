// Why a story is closed, and where it can be opened. Its row, popup and button all use this.
#pragma once
#include <string>

#include "frame/data/ViewType.h"
#include "frame/popups/CommonPopupWindow.h"
#include "wire/Names.h"

namespace Ovra::Lumeth {

struct UnlockCondition {
    std::string row, popup;  // the text for each
    ViewType way = ViewType::Home;
    int song = 0;  // the song to clear there
    int idol = 0;  // the idol who waits at home

    PopupButtonInfo Button() const;
    void Go() const;
};

UnlockCondition ConditionOf(const Connection::MainStoryStatus& story);  // clearing its live opens it in the archive
UnlockCondition ConditionOf(const Connection::EventStoryStatus& story, bool isEpilogue);

}  // namespace Ovra::Lumeth

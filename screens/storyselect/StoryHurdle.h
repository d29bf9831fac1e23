// What keeps a story closed, and where that can be changed: the one source of what its row, popup and button tell.
#pragma once
#include <string>

#include "frame/data/ViewType.h"
#include "frame/popups/CommonPopupWindow.h"
#include "wire/Names.h"

namespace Ovra::Lumeth {

struct Hurdle {
    std::string row, popup;  // in either's words
    ViewType way = ViewType::Home;
    int song = 0;  // to be cleared there
    int idol = 0;  // who waits at home

    PopupButtonInfo Button() const;
    void Go() const;
};

Hurdle HurdleOf(const Connection::MainStoryStatus& story);  // by its live, which opens it in the archive
Hurdle HurdleOf(const Connection::EventStoryStatus& story, bool isEpilogue);

}  // namespace Ovra::Lumeth

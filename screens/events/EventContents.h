// The popups with which other screens take part in an event. No event of these kinds is held yet: they don't open.
#pragma once
#include <span>

#include "frame/popups/ViewPopupContentBase.h"
#include "net/wire/Events.h"

namespace Ovra {

// How many event items a live is played for.
struct EventCKakeraSelectContent : ViewPopupContentBase {
    static Ref<EventCKakeraSelectContent> ShowPopup(int, int, HiddenCallback = {}, DestroyCallback = {}) { return nullptr; }
    int GetCurrentMagnification() const { return 0; }
};

// What a live has brought in an event.
struct EventCKakeraAndPointGetContent {
    static Ref<ViewPopupContentBase> ShowPopup(std::span<const Connection::MstEventRankingPointRewardStatus>, const Connection::ResultMacaroon&,
                                               const Connection::ResultEventPoint&, HiddenCallback = {}, DestroyCallback = {}) {
        return nullptr;
    }
};
struct EventDPointGetContent {
    static Ref<ViewPopupContentBase> ShowPopup(std::span<const Connection::MstEventRankingPointRewardStatus>, const Connection::ResultEventPoint&,
                                               HiddenCallback = {}, DestroyCallback = {}) {
        return nullptr;
    }
};
struct EventDGetTicketContent {
    static Ref<CommonPopupWindow> ShowPopup(const Connection::ResultEventTour&, const void*, HiddenCallback = {}, DestroyCallback = {}) {
        return nullptr;
    }
};

}  // namespace Ovra

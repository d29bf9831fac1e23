// The tickets that lives and jobs bring in a tour. None is held yet: the popup doesn't open.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "net/wire/Events.h"

namespace Ovra {

struct EventDGetTicketContent {
    static Ref<CommonPopupWindow> ShowPopup(const Connection::ResultEventTour&, const void*, HiddenCallback = {}, DestroyCallback = {}) {
        return nullptr;
    }
};

}  // namespace Ovra

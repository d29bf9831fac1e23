// How many live tickets the player has.
#pragma once
#include "engine/core/SceneBehaviour.h"

namespace Ovra::Lumeth {

class LiveTicketPanel : public SceneBehaviour {
    COMPONENT(LiveTicketPanel, SceneBehaviour)
public:
    int MaxTicket = 0, NowTicket = 0;  // as shown

    void UpdateDisplay();
    bool isTicketMax() const { return MaxTicket == NowTicket; }

    void OnStart() override;
};

}  // namespace Ovra::Lumeth

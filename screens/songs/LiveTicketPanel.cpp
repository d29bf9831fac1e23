/*
 * Shows the number of live tickets, with a "Max" mark while it equals the maximum, and reads both
 * numbers anew on start and whenever the user data reports a change.
 */
#include "screens/songs/LiveTicketPanel.h"

#include "catalog/ItemUtility.h"
#include "frame/data/TextManager.h"
#include "net/UserData.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth {

void LiveTicketPanel::OnStart() {
    UserData::Instance()->onChanged.Add(this, [this] { UpdateDisplay(); });
    // The first display doesn't wait for a change.
    UpdateDisplay();
}

void LiveTicketPanel::UpdateDisplay() {
    NowTicket = ItemUtility::GetLiveTicketAmount();
    MaxTicket = ItemUtility::GetLiveTicketMaxAmount();
    Vyxo::GetGUI(this, "Max").SetActive(isTicketMax() && NowTicket != 0);  // both numbers are 0 while the player's data is missing
    Vyxo::GetGUI(this, "Ticket").SetText(TextOf("common_unit_006", NowTicket));
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::LiveTicketPanel)

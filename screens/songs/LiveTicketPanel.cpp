#include "screens/songs/LiveTicketPanel.h"

#include "catalog/ItemUtility.h"
#include "catalog/ProfileUtility.h"
#include "frame/data/TextManager.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth {

void LiveTicketPanel::Init() {
    NowTicket = ItemUtility::GetLiveTicketAmount();
    MaxTicket = ItemUtility::GetLiveTicketMaxAmount();
    Vyxo::GetGUI(this, "Max").SetActive(isTicketMax() && NowTicket != 0);
    Vyxo::GetGUI(this, "Ticket").SetText(TextManager::Instance()->GetText("common_unit_006", NowTicket));
}

Routine LiveTicketPanel::WaitAndInit() {
    co_await Until([] { return ProfileUtility::GetSelf() != nullptr; });
    Init();
}

void LiveTicketPanel::OnStep() {
    if (NowTicket != ItemUtility::GetLiveTicketAmount()) Init();
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::LiveTicketPanel)

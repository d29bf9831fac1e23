/*
 * Polls in each step whether a call or a purchase is under way, and switches the display group
 * only when the answer changes.
 */
#include "net/ConnectionDisplay.h"

#include "net/Connection.h"

namespace Ovra {

void ConnectionDisplay::OnStart() { displayGroup_ = Vyxo::VyxoGUI(Host(), "DisplayGroup"); }

void ConnectionDisplay::OnStep() {
    const bool busy = Connection::Connection::Instance()->IsConnection() || (isPurchasing && isPurchasing());
    if (busy == isConnection_) return;
    isConnection_ = busy;
    displayGroup_.SetActive(busy);
}

}  // namespace Ovra

DESCRIBE(Ovra::ConnectionDisplay)

#include "net/ConnectionDisplay.h"

#include "net/Connection.h"

namespace Ovra {

void ConnectionDisplay::OnStart() { mDisplayGroup = Vyxo::VyxoGUI(Host(), "DisplayGroup"); }

void ConnectionDisplay::OnStep() {
    const bool busy = Connection::Connection::Instance()->IsConnection() || (isPurchasing && isPurchasing());
    if (busy == mIsConnection) return;
    mIsConnection = busy;
    mDisplayGroup.SetActive(busy);
}

}  // namespace Ovra

DESCRIBE(Ovra::ConnectionDisplay)

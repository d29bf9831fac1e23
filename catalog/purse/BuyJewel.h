// Where a player buys jewels: from the header, the shop, and wherever some are missing.
#pragma once
#include <string>

#include "engine/core/Routine.h"

namespace Ovra::BuyJewel {

Routine Run();  // until the player has closed all of it

// ---- for its popups ----

struct ErrorText {
    std::string title, message;
};
ErrorText GetErrorMessage(int errorCode);
Routine ShowError();      // what the purchase manager has to tell, until it is closed
Routine RefreshJewels();  // those that the player has
void MarkUnsettled(bool is);  // a purchase whose end nobody knows yet: the next visit tells the player of it

}  // namespace Ovra::BuyJewel

// Where a player buys jewels: from the header, the shop, and wherever some are missing.
#pragma once
#include <string>

#include "engine/core/Routine.h"

namespace Ovra::BuyJewel {

Routine Run();  // until the player has closed all of it

// A purchase whose end nobody knows yet: the next login or visit finishes it, and tells the player so.
bool IsUnsettled();
void MarkUnsettled(bool is);
Routine Settle();  // prepares the next one, too

// ---- for its popups ----

struct ErrorText {
    std::string title, message;
};
ErrorText GetErrorMessage(int errorCode);
Routine ShowError();      // what the purchase manager has to tell, until it is closed
Routine RefreshJewels();  // those that the player has

}  // namespace Ovra::BuyJewel

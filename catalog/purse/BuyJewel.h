// Sells jewels to the player: from the header, the shop, and wherever some are missing.
#pragma once
#include <string>

#include "engine/core/Routine.h"

namespace Ovra::BuyJewel {

Routine Run();  // ends when the player has closed all its popups

// A purchase whose outcome isn't known yet. The next login or visit finishes it and tells the player.
bool IsUnsettled();
void MarkUnsettled(bool is);
Routine Settle();  // prepares the next one, too

// ---- for its popups ----

struct ErrorText {
    std::string title, message;
};
ErrorText GetErrorMessage(int errorCode);
Routine ShowError();      // shows the purchase manager's error until the player closes it
Routine RefreshJewels();  // updates the player's amount

}  // namespace Ovra::BuyJewel

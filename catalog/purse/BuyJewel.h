// Lets the player buy jewels: from the header, in the shop, and wherever she has too few.
#pragma once
#include <string>

#include "engine/core/Routine.h"

namespace Ovra::BuyJewel {

Routine Run();  // ends when the player has closed all its popups

// A purchase is unsettled while its outcome isn't known. The next login and the next Run call Settle.
bool IsUnsettled();
void SetUnsettled(bool isUnsettled);
Routine Settle();  // asks the server about unsettled purchases; also prepares the next purchase

// ---- used by the popups ----

struct ErrorText {
    std::string title, message;
};
ErrorText GetErrorMessage(int errorCode);
Routine ShowError();      // shows the purchase manager's error until the player closes it
Routine RefreshJewels();  // fetches how many the player owns

}  // namespace Ovra::BuyJewel

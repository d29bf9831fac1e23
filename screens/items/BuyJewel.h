// Where a player buys jewels: from the header, the shop, and wherever some are missing.
#pragma once
#include "engine/core/Routine.h"

namespace Ovra::BuyJewel {

Routine Run();  // until the player has closed all of it

}  // namespace Ovra::BuyJewel

// When the player's life has run out in a live, offers to continue it for jewels, and handles the payment.
#pragma once
#include <functional>
#include <optional>
#include <span>

#include "engine/core/DateTime.h"
#include "engine/core/Routine.h"

namespace Ovra::Connection {
struct RequireJewel;
}

namespace Ovra::ContinueSong {

// Calls iCallback once. iRetryCount: 1 when the player can continue this live for the first time, 2 for the second time, and so on.
Routine Run(int iRetryCount, std::function<void(bool continued, bool error)> iCallback);

// The price that is valid at `now`, or else the first one. None if there are no prices; then nothing is offered.
std::optional<int> PriceAt(std::span<const Connection::RequireJewel> prices, DateTime now);

}  // namespace Ovra::ContinueSong

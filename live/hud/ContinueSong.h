// Offers a player whose life has run out to continue for jewels, and handles the payment.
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

// Calls back once. iRetryCount: how often she has continued in this live.
Routine Run(int iRetryCount, std::function<void(bool continued, bool error)> iCallback);

// The price valid now, or else the first. None if there are no prices: then nothing is offered.
std::optional<int> PriceAt(std::span<const Connection::RequireJewel> prices, DateTime now);

}  // namespace Ovra::ContinueSong

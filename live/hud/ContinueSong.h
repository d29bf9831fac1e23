// Leads a player whose life has run out through the offer to go on for jewels.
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

// Ends after one report. retryCount: how often the player has gone on in this live.
Routine Run(int iRetryCount, std::function<void(bool continued, bool error)> iCallback);

// The price that holds now, else the first one; none, and there is no offer.
std::optional<int> PriceAt(std::span<const Connection::RequireJewel> prices, DateTime now);

}  // namespace Ovra::ContinueSong

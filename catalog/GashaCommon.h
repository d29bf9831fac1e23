// Which gashas are new. The button "Gasha" and the tabs of the shop are marked for them.
#pragma once
#include <span>

#include "catalog/GashaStatusDisplayCategory.h"
#include "wire/Names.h"

namespace Ovra::GashaUtility {

// Whether this category has a gasha that began after those that the player has seen. Always false for categories other than Platinum,
// Medal, Type and Ticket.
bool IsNew(std::span<const Connection::GashaStatus> gashas, GashaStatusDisplayCategory category);
void MarkAsSeen(std::span<const Connection::GashaStatus> gashas, GashaStatusDisplayCategory category);
bool IsNewGasha();  // whether any category has a new one

}  // namespace Ovra::GashaUtility

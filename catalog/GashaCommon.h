// Which gashas are new: a mark on "Gasha" tells, and one on each tab.
#pragma once
#include <span>

#include "catalog/GashaStatusDisplayCategory.h"
#include "wire/Names.h"

namespace Ovra::GashaUtility {

// Whether a gasha of this category began after those that the player has seen. Only Platinum, Medal, Type and Ticket are marked.
bool IsNew(std::span<const Connection::GashaStatus> gashas, GashaStatusDisplayCategory category);
void MarkAsSeen(std::span<const Connection::GashaStatus> gashas, GashaStatusDisplayCategory category);
bool IsNewGasha();  // whether any category has a new one

}  // namespace Ovra::GashaUtility

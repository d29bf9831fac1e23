// When the newest gasha of a category began, and whether there are gashas that the player hasn't seen.
#pragma once
#include <span>

#include "catalog/GashaStatusDisplayCategory.h"
#include "engine/core/DateTime.h"
#include "wire/Names.h"

namespace Ovra::GashaUtility {

DateTime NewestBegin(std::span<const Connection::GashaStatus> gashas, GashaStatusDisplayCategory category);
bool IsNewGasha();  // whether a gasha of category Platinum, Medal, Type or Ticket is newer than those that the player has seen

}  // namespace Ovra::GashaUtility

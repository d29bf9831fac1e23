// Whether there are new gashas.
#pragma once
#include <span>

#include "catalog/GashaStatusDisplayCategory.h"
#include "engine/core/DateTime.h"
#include "wire/Names.h"

namespace Ovra::GashaUtility {

DateTime NewestBegin(std::span<const Connection::GashaStatus> gashas, GashaStatusDisplayCategory category);
bool IsNewGasha();  // one has begun that the player hasn't seen

}  // namespace Ovra::GashaUtility

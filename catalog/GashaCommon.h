// Whether there are new gashas.
#pragma once
#include "catalog/GashaStatusDisplayCategory.h"
#include "engine/core/DateTime.h"

namespace Ovra::GashaUtility {

DateTime NewestBegin(GashaStatusDisplayCategory category);  // of those that the server has told
bool IsNewGasha();  // one has begun that the player hasn't seen

}  // namespace Ovra::GashaUtility

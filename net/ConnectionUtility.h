// Refreshes the kept replies.
#pragma once
#include <cstdint>
#include <string>

#include "engine/core/Routine.h"

namespace Ovra::ConnectionUtility {

// By the bits of Connection::MakeCacheFlag, in one call.
Routine MakeCache(uint32_t flag, bool isRefresh, bool iErrorCheck, int iTryThr, std::string label);

}  // namespace Ovra::ConnectionUtility

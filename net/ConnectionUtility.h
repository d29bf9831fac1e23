// Refreshes the kept replies, and tells what they say of the account.
#pragma once
#include <cstdint>
#include <string>

#include "engine/core/Routine.h"

namespace Ovra::ConnectionUtility {

// By the bits of Connection::MakeCacheFlag, in one call. When it fails, the player may try again iTryThr times before
// only the title is left; without iErrorCheck nothing is shown. isRefresh also refreshes UserData.
Routine MakeCache(uint32_t flag, bool isRefresh, bool iErrorCheck, int iTryThr, std::string label = {});

bool IsUserRegisted();      // an account is stored on this device
bool IsTutorialFinished();

}  // namespace Ovra::ConnectionUtility

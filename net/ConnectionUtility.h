// Refreshes the kept replies, and tells what they say of the account.
#pragma once
#include <cstdint>
#include <string>

#include "engine/core/Routine.h"

namespace Ovra::ConnectionUtility {

// By the bits of Connection::MakeCacheFlag, in one call. When it fails, the player may try again iTryThr times before
// only the title is left; without iErrorCheck nothing is shown. isRefresh also refreshes UserData.
Routine MakeCache(uint32_t flag, bool isRefresh, bool iErrorCheck, int iTryThr, std::string label = {});

// ---- the account that this device plays with ----

bool StoreAccount(const std::string& userId, const std::string& secret);  // in place of the one before. Saves the preferences, too
std::string UserId();   // "" without an account
bool IsUserRegisted();  // an account is stored on this device, and the server knows it as far as we've heard
void NoteUnknownAccount();  // the server doesn't: until the program ends or another one is stored
bool IsTutorialFinished();

}  // namespace Ovra::ConnectionUtility

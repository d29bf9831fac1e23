// Refreshes the kept replies, and tells what they say of the account.
#pragma once
#include <cstdint>
#include <string>

#include "engine/core/Routine.h"
#include "wire/Names.h"

namespace Ovra::ConnectionUtility {

// Whatever the program keeps for another server than its own lies apart from then on: before anything is read. False when
// ServerRoot is no address of a server.
bool ChooseServer();

// By the bits of Connection::MakeCacheFlag, in one call: ConnectionManager::Refresh, or TryRefresh without iErrorCheck. UserData follows
// in any case, and nobody counts how often the player tries.
Routine MakeCache(uint32_t flag, bool isRefresh, bool iErrorCheck, int iTryThr, std::string label = {});

// ---- the account that this device plays with; each server has its own ----

struct Account {
    std::string userId, secret;
};
Account StoredAccount();  // both "" without one; the secret also when it can't be read now
bool StoreAccount(const std::string& userId, const std::string& secret);  // in place of the one before. Saves the preferences, too
bool StoreLogin(const Connection::LoginReply& reply);  // an empty one ends the login
std::string LoginToken();
std::string UserId();   // "" without an account
void KnowPlayer();      // from then on the preferences know whose keys are hers
bool IsUserRegisted();  // an account is stored on this device, and the server knows it as far as we've heard
// The server doesn't: until the program ends, another one is stored, or the player wants to try once more, since the server may
// have found it again.
void NoteUnknownAccount();
bool IsAccountUnknown();
void TryAccountAgain();
bool IsTutorialFinished();

}  // namespace Ovra::ConnectionUtility

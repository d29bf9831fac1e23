// Helpers for the connection to the server: its address, the cached replies, and the account that this device plays with.
#pragma once
#include <cstdint>
#include <string>

#include "engine/core/Routine.h"
#include "wire/Names.h"

namespace Ovra::ConnectionUtility {

// Selects separate stored data for each server that isn't the game's own. Call it before any data is read. Returns false if the setting
// ServerRoot isn't a usable address.
bool ChooseServer();

// Calls ConnectionManager::Refresh with bits of Connection::MakeCacheFlag, or TryRefresh if iErrorCheck is false.
// isRefresh and iTryThr are ignored.
Routine MakeCache(uint32_t flag, bool isRefresh, bool iErrorCheck, int iTryThr, std::string label = {});

// ---- the account that this device plays with; each server has its own ----

struct Account {
    std::string userId, secret;
};
Account StoredAccount();  // both are "" without an account; the secret is also "" when it can't be read now
bool StoreAccount(const std::string& userId, const std::string& secret);  // replaces the old one; saves the preferences, too
bool StoreLogin(const Connection::LoginReply& reply);  // stores the token, and the new secret if there is one; an empty reply clears the token
std::string LoginToken();
std::string UserId();      // "" without an account
void SelectPlayerPrefs();  // tells the preferences which player's keys to use
bool IsUserRegisted();     // an account is stored on this device, and the server hasn't called it unknown
// Notes that the server doesn't know the account. This holds until the program ends, another account is stored, or the player retries.
void NoteUnknownAccount();
bool IsAccountUnknown();
void TryAccountAgain();
bool IsTutorialFinished();

}  // namespace Ovra::ConnectionUtility

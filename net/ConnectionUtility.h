// Refreshes the cached replies, and stores the account of this device.
#pragma once
#include <cstdint>
#include <string>

#include "engine/core/Routine.h"
#include "wire/Names.h"

namespace Ovra::ConnectionUtility {

// Gives each server other than the game's own a separate folder for stored data. Call it before any data is read. False when the
// setting ServerRoot is no valid address.
bool ChooseServer();

// Calls ConnectionManager::Refresh with bits of Connection::MakeCacheFlag, or TryRefresh without iErrorCheck. UserData is refreshed in
// any case. iTryThr is ignored: the player may retry without limit.
Routine MakeCache(uint32_t flag, bool isRefresh, bool iErrorCheck, int iTryThr, std::string label = {});

// ---- the account that this device plays with; each server has its own ----

struct Account {
    std::string userId, secret;
};
Account StoredAccount();  // both "" without one; the secret is also "" when it can't be read now
bool StoreAccount(const std::string& userId, const std::string& secret);  // replaces the old one; saves the preferences, too
bool StoreLogin(const Connection::LoginReply& reply);  // an empty one ends the login
std::string LoginToken();
std::string UserId();      // "" without an account
void SelectPlayerPrefs();  // tells the preferences which player's keys to use
bool IsUserRegisted();     // an account is stored on this device, and the server hasn't called it unknown
// The server doesn't know the account. Holds until the program ends, another account is stored, or the player retries.
void NoteUnknownAccount();
bool IsAccountUnknown();
void TryAccountAgain();
bool IsTutorialFinished();

}  // namespace Ovra::ConnectionUtility

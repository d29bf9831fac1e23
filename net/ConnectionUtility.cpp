#include "net/ConnectionUtility.h"

#include "engine/core/Format.h"
#include "engine/core/Strings.h"
#include "engine/data/Preferences.h"
#include "engine/data/ProtectedStore.h"
#include "engine/data/Settings.h"
#include "engine/link/Address.h"
#include "frame/data/PlayerPrefsKey.h"
#include "net/ConnectionManager.h"
#include "net/Kept.h"
#include "wire/Account.h"

namespace Ovra::ConnectionUtility {
namespace {

bool isUnknown = false;

constexpr size_t LongestServer = 200;  // characters; the server's name becomes part of file names

// For any other server than the game's own, the key contains the server's name, so that no server gets the data of another one.
std::string OfServer(std::string_view key) {
    const std::string server = Settings::Text("OtherServer");
    return server.empty() ? std::string(key) : Format("{0}@{1}", key, server);
}

// The id and the secret are stored as one value, since both are needed. Older versions stored them separately.
constexpr char Gap = '\n';

bool Keep(const std::string& userId, const std::string& secret) {
    return ProtectedStore::Set(OfServer(PlayerPrefsKey::LoginUserSecret), userId + Gap + secret);
}

}  // namespace

bool ChooseServer() {
    const std::string root = Settings::Text("ServerRoot");
    if (!root.empty() && !root.ends_with('/')) Settings::Set("ServerRoot", root + "/");
    if (root.empty() || Settings::Flag("OwnServer")) return true;
    const std::string server = Strings::Replace(Address::Origin(root), "/", "");
    Settings::Set("OtherServer", server);
    return !server.empty() && server.size() <= LongestServer;
}

Routine MakeCache(uint32_t flag, bool, bool iErrorCheck, int, std::string label) {
    const auto manager = ConnectionManager::Instance();
    return iErrorCheck ? manager->Refresh(flag, std::move(label)) : manager->TryRefresh(flag, std::move(label));
}

bool StoreAccount(const std::string& userId, const std::string& secret) {
    using namespace PlayerPrefsKey;
    if (userId.empty() || secret.empty() || !Keep(userId, secret)) return false;
    ProtectedStore::Delete(OfServer(LoginUserId));  // written by older versions
    Preferences::SetString(LoginUserId, userId);    // a fallback if the protected store can't be read
    SelectPlayerPrefs();
    Preferences::Save();
    isUnknown = false;
    return true;
}

Account StoredAccount() {
    using namespace PlayerPrefsKey;
    std::string stored = ProtectedStore::Get(OfServer(LoginUserSecret)).value;
    if (const size_t gap = stored.find(Gap); gap != stored.npos) return {stored.substr(0, gap), stored.substr(gap + 1)};
    // The protected store notices every damaged value. The preferences don't, so they are only the fallback.
    const std::string id = ProtectedStore::Get(OfServer(LoginUserId)).value;
    return {id.empty() ? Preferences::GetString(LoginUserId) : id, std::move(stored)};
}

bool StoreLogin(const Connection::LoginReply& reply) {
    return (reply.secret.empty() || Keep(UserId(), reply.secret)) && ProtectedStore::Set(OfServer(PlayerPrefsKey::LoginUserToken), reply.token);
}

std::string LoginToken() { return ProtectedStore::Get(OfServer(PlayerPrefsKey::LoginUserToken)).value; }
std::string UserId() { return StoredAccount().userId; }

void SelectPlayerPrefs() { PlayerPrefsKey::SetPlayer(UserId()); }

bool IsUserRegisted() {
    return !isUnknown && !UserId().empty() && ProtectedStore::Get(OfServer(PlayerPrefsKey::LoginUserSecret)).state != ProtectedStore::State::Absent;
}

void NoteUnknownAccount() { isUnknown = true; }
bool IsAccountUnknown() { return isUnknown; }
void TryAccountAgain() { isUnknown = false; }

bool IsTutorialFinished() {
    const auto self = Connection::Kept(&Connection::Cache::getSelfReply);
    return self && self->is_tutorial_finished;
}

}  // namespace Ovra::ConnectionUtility

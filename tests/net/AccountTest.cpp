/*
 * Checks that account data is kept apart by server: moving to another address must hide the user
 * id, secret and login token of the one before, and moving back must bring them out again. One
 * long test visits servers in a fixed order, and its later steps rely on what earlier ones stored.
 * turnTo changes the server, StoredAccount reads the id and secret, and the Authorization header
 * of a new request reveals the token in use.
 */
#include <gtest/gtest.h>

#include "engine/data/Preferences.h"
#include "engine/data/ProtectedStore.h"
#include "engine/data/Settings.h"
#include "engine/link/HttpRequest.h"
#include "net/ConnectionUtility.h"
#include "net/Records.h"
#include "net/RequestWriter.h"

using namespace Ovra;
using ConnectionUtility::StoredAccount;

TEST(Account, IsToldToItsOwnServerAlone) {
    const std::string own = "http://127.0.0.1:4000/", other = "http://127.0.0.1:4001/", far = "https://game.example/";
    const auto turnTo = [](const std::string& server, bool isOwn = false) {
        Settings::Set("ServerRoot", server);
        Settings::Set("OwnServer", isOwn ? "true" : "false");
        Settings::Set("OtherServer", "");
        // The settings are saved before the server is chosen, and Preferences are read anew after
        // it, so that later lookups see those of the chosen server.
        Preferences::SaveNow();
        const bool isAddress = ConnectionUtility::ChooseServer();
        Preferences::Reload();
        return isAddress;
    };
    const auto authorization = [] { return Connection::RequestWriter::CreateRequest("http://127.0.0.1:4000/")->Headers().Get("Authorization"); };

    // An account as older versions stored it.
    Preferences::SetString("userId", "player-1");
    ProtectedStore::Set("userId", "player-1");
    ProtectedStore::Set("secret", "old");
    ProtectedStore::Set("loginToken", "token");
    turnTo(own, true);
    EXPECT_TRUE(ConnectionUtility::IsUserRegisted());
    EXPECT_EQ(StoredAccount().userId, "player-1");
    EXPECT_EQ(StoredAccount().secret, "old");
    EXPECT_EQ(authorization(), "Bearer token");

    // The address in other differs from own in the port alone, and still starts without an
    // account.
    for (const std::string& server : {other, far}) {
        ASSERT_TRUE(turnTo(server));
        EXPECT_FALSE(Preferences::HasKey("userId"));
        EXPECT_FALSE(ConnectionUtility::IsUserRegisted());
        EXPECT_EQ(StoredAccount().secret, "");
        EXPECT_EQ(authorization(), "Bearer ");
        ASSERT_TRUE(ConnectionUtility::StoreAccount("player-2", "first"));
        // The login brings a new secret, which replaces the first one.
        ASSERT_TRUE(ConnectionUtility::StoreLogin({"its token", "second"}));
        EXPECT_EQ(StoredAccount().userId, "player-2");
        EXPECT_EQ(StoredAccount().secret, "second");
    }
    turnTo(own, true);
    EXPECT_EQ(StoredAccount().userId, "player-1");
    EXPECT_EQ(StoredAccount().secret, "old");
    EXPECT_EQ(authorization(), "Bearer token");
    ASSERT_TRUE(ConnectionUtility::StoreAccount("player-3", "new"));
    EXPECT_EQ(StoredAccount().userId, "player-3");
    // Upper case, the default port 443 and a path don't make another server, so the secret stored
    // for far in the loop above is found.
    for (const char* same : {"https://Game.Example", "https://game.example:443/path/"}) {
        ASSERT_TRUE(turnTo(same));
        EXPECT_EQ(StoredAccount().secret, "second") << same;
        EXPECT_TRUE(Settings::Text("ServerRoot").ends_with('/')) << same;
    }
    for (const std::string& none : {std::string("127.0.0.1:4000/"), std::string("ftp://game.example/"), "https://" + std::string(240, 'a') + "/"})
        EXPECT_FALSE(turnTo(none)) << none;
    // The settings are global, so the address is cleared for whatever runs next.
    turnTo("");
}

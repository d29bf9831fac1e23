/*
 * Checks the clipboard, addresses, network state, notifications and sign-in where no desktop or
 * account is at hand.
 */
#include "engine/device/System.h"

#include <gtest/gtest.h>

#include "engine/core/MainQueue.h"
#include "engine/data/Settings.h"
#include "engine/device/GameService.h"
#include "engine/device/Notifications.h"

TEST(System, WorksWithoutADesktop) {
    System::SetClipboard("ABC123");
    EXPECT_EQ(System::Clipboard(), "ABC123");
    EXPECT_FALSE(System::OpenAddress("file:///etc/passwd"));
    Settings::Set("ServerRoot", "http://127.0.0.1:8080/");
    EXPECT_TRUE(System::IsNetworkReachable());
    // The server setting stays as it was, so this entry alone turns the answer around.
    Settings::Set("Offline", "true");
    EXPECT_FALSE(System::IsNetworkReachable());

    Notifications::Instance().Send({.id = 1, .message = "now"});
    Notifications::Instance().Send({.id = 2, .message = "later", .seconds = 1000000});
    Notifications::Instance().Cancel(1);
    Notifications::Replace(nullptr);  // returns at once, though the second notification still waits
}

TEST(GameService, NobodyIsSignedIn) {
    int answers = 0;
    // Success would add 100 and failure adds 1, so a sum of 1 means exactly one answer, and a
    // negative one.
    GameService::Instance().SignIn([&](bool success) { answers += success ? 100 : 1; });
    EXPECT_EQ(answers, 0);
    MainQueue::Run();
    EXPECT_EQ(answers, 1);
}

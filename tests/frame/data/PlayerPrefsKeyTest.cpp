/*
 * Checks that stored settings are kept apart by player. SetPlayer chooses whose value a key such
 * as CurrentUnit leads to. The first player named takes over the 4 kept without a name, the second
 * starts at 0, and ForgetPlayer clears only the current player's value.
 */
#include <gtest/gtest.h>

#include "engine/data/Preferences.h"
#include "frame/data/PlayerPrefsKey.h"

using namespace PlayerPrefsKey;

TEST(PlayerPrefsKey, NoPlayerFindsWhatAnotherHasKept) {
    Preferences::DeleteAll();
    SetPlayer("");
    Preferences::SetInt(CurrentUnit, 4);  // as older versions did, whose keys didn't name the player
    SetPlayer("first");
    EXPECT_EQ(Preferences::GetInt(CurrentUnit), 4);
    SetPlayer("second");
    EXPECT_EQ(Preferences::GetInt(CurrentUnit), 0);
    Preferences::SetInt(CurrentUnit, 2);
    SetPlayer("first");
    EXPECT_EQ(Preferences::GetInt(CurrentUnit), 4);
    ForgetPlayer();
    EXPECT_EQ(Preferences::GetInt(CurrentUnit), 0);
    SetPlayer("second");
    EXPECT_EQ(Preferences::GetInt(CurrentUnit), 2);
    SetPlayer("");
    Preferences::DeleteAll();
}

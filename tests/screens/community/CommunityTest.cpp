/*
 * Checks the rules behind the community screens as plain functions and values, without a scene or
 * a server. Replies and friends are built by hand and handed to the sorting, to the choice of an
 * action and to ProfileParameter, whose fields are then compared. The tests share no state.
 */
#include <gtest/gtest.h>

#include "screens/community/BirthDaySettingContent.h"
#include "screens/community/FriendCommonContent.h"
#include "screens/community/ProfileParameter.h"

using namespace Ovra;
using namespace Ovra::Lumeth;

TEST(Friends, AreSortedByValuesThenByTheLargerId) {
    const auto someone = [](const char* id, int level, const char* registered) {
        FriendParameter who(id, "", level, 0, Connection::ProducerRank::F, 1);
        who.create_date = registered;
        return who;
    };
    std::vector friends{someone("a", 5, "2024-05-01T00:00:00+0000"), someone("c", 7, "2024-01-01T00:00:00+0000"),
                        someone("b", 5, "2024-03-01T00:00:00+0000")};
    // Sorts the same list again and again, so each call starts from the order the last one left,
    // and the result must not depend on it.
    const auto order = [&](FriendSort sort, bool isAscending) {
        SortFriends(friends, sort, isAscending, FriendDate::Registered);
        std::string ids;
        for (const auto& who : friends) ids += who.user_id;
        return ids;
    };
    // Friends a and b both have level 5. The larger ID, b, comes first among equals in both
    // directions; only c with level 7 changes its place.
    EXPECT_EQ(order(FriendSort::Plv, true), "bac");
    EXPECT_EQ(order(FriendSort::Plv, false), "cba");
    EXPECT_EQ(order(FriendSort::RegistDate, true), "cba");
    EXPECT_EQ(order(FriendSort::RegistDate, false), "abc");
    // Without a value to compare, the larger ID decides alone, even though the order is ascending.
    EXPECT_EQ(order(FriendSort::None, true), "cba");
}

TEST(Friends, AreOfferedWhatFitsTheirState) {
    using Type = FriendCommonContent::PopupType;
    using Connection::FriendState;
    EXPECT_EQ(FriendCommonContent::ActionFor(FriendState::None), Type::Apply);
    EXPECT_EQ(FriendCommonContent::ActionFor(FriendState::Sent), Type::Cancel);
    EXPECT_EQ(FriendCommonContent::ActionFor(FriendState::Received), Type::Pending);
    EXPECT_EQ(FriendCommonContent::ActionFor(FriendState::Accepted), Type::Remove);
}

TEST(Profile, ReadsBirthdaysAndSongCounts) {
    Connection::GetSelfProfileReply own{.birthday = "0712"};
    own.full_combo_song_count_list = {{Connection::LiveCourse::SixMix, 3}};
    EXPECT_EQ(ProfileParameter({}, own).BirthdayText(), "0712");
    EXPECT_EQ(ProfileParameter({}, own).FullComp.SixMix, 0);  // without cleared songs, there are no full combos
    own.clear_song_count_list = {{Connection::LiveCourse::SixMix, 4}, {Connection::LiveCourse::TwoMixVertical, 2}};
    const ProfileParameter profile({}, own);
    EXPECT_EQ(profile.Clear.SixMix, 4);
    EXPECT_EQ(profile.Clear.TwoMixV, 2);
    EXPECT_EQ(profile.FullComp.SixMix, 3);
    // An empty text, three digits and a text with a letter all leave the month at 0 instead of
    // being read in part.
    for (const char* none : {"", "712", "071a"}) {
        own.birthday = none;
        EXPECT_EQ(ProfileParameter({}, own).BirthMonth, 0) << none;
    }
    Connection::GetProfileReply other{.birthday = "0712"};
    EXPECT_EQ(ProfileParameter(other).BirthMonth, 0);  // the birthday isn't public
    other.is_birthday_public = true;
    // The text holds the month and then the day, so "0712" gives day 12 once the birthday is
    // public.
    EXPECT_EQ(ProfileParameter(other).BirthDay, 12);
}

// A birthday is kept as month and day without a year, so February must always offer the 29th.
TEST(Birthday, FebruaryHasItsLeapDay) {
    EXPECT_EQ(BirthDaySettingContent::DaysOf(2), 29);
    EXPECT_EQ(BirthDaySettingContent::DaysOf(4), 30);
    EXPECT_EQ(BirthDaySettingContent::DaysOf(12), 31);
}

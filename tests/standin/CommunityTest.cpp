#include <algorithm>

#include "tests/standin/ServerPlayer.h"

namespace {

struct CommunityServer : StandInServer {
    GetFriendListReply Known(FriendState state) { return Call(FriendService::GetFriendList, GetFriendListArgs{state}); }
    FriendState StateOf(const std::string& id) { return Call(UserService::GetProfile, GetProfileArgs{.user_id = id}).friend_state; }
    std::string Stranger() { return Call(FriendService::GetRecommendUserList).user_list.at(0).user_id; }
    GetMissionListReply Missions() { return Call(MissionService::GetMissionList); }
    size_t Presents() { return Call(PresentService::GetPresentList).present_list.size(); }
    std::vector<CommentStatus> Comments() { return Call(FriendService::GetCommentList).comment_list; }
    // Pass("5m") sends the order "time now+5m", so the time given is added to the server's present
    // time.
    void Pass(const char* time) { server->Order(std::string("time now+") + time); }
};

TEST_F(CommunityServer, RequestsAreAnswered) {
    const std::string other = Stranger();
    Call(FriendService::RequestFriend, RequestFriendArgs{other});
    EXPECT_EQ(StateOf(other), FriendState::Sent);
    Call(FriendService::RequestFriend, RequestFriendArgs{other}, Error::FriendAlreadySendRequest);
    Call(FriendService::RemoveFriend, RemoveFriendArgs{other});
    // Removing takes back a request that is only sent, too. After that there is nothing left to
    // remove, which is an error of its own.
    Call(FriendService::RemoveFriend, RemoveFriendArgs{other}, Error::FriendAlreadyDeleted);

    const auto waiting = Known(FriendState::Received);
    ASSERT_FALSE(waiting.received_request_list.empty());
    const std::string asks = waiting.received_request_list[0].target_user.user_id;
    Call(FriendService::AcceptFriend, AcceptFriendArgs{asks});
    EXPECT_EQ(StateOf(asks), FriendState::Accepted);
    EXPECT_EQ(Known(FriendState::Accepted).current_friend_count, waiting.current_friend_count + 1);
    // Accepting uses up the request, so the same player can't be accepted twice.
    Call(FriendService::AcceptFriend, AcceptFriendArgs{asks}, Error::FriendRequestNotFound);

    // Most players soon accept a friend request, and write a comment at that moment.
    std::vector<std::string> asked;
    for (const UserSummary& user : Call(FriendService::GetRecommendUserList).user_list) {
        Call(FriendService::RequestFriend, RequestFriendArgs{user.user_id});
        asked.push_back(user.user_id);
    }
    Pass("5m");
    // Not everybody has to accept within five minutes. It's enough that fewer requests are open
    // than were sent.
    EXPECT_LT(Known(FriendState::Sent).sent_request_list.size(), asked.size());
    const auto comments = Comments();
    std::set<std::string> words;
    for (const FriendStatus& known : Known(FriendState::Accepted).friend_list) {
        const std::string& who = known.target_user.user_id;
        // Friends from before, and the one whose own request was accepted above, weren't asked
        // here and owe no comment.
        if (!std::ranges::count(asked, who)) continue;
        EXPECT_GT(known.accept_date, known.apply_date);
        // The times must be equal, not just close. This tells the comment on the new friendship
        // from others by the same player.
        const auto isHers = [&](const CommentStatus& comment) {
            return comment.sender_user_summary.user_id == who && comment.create_date == known.accept_date;
        };
        const auto comment = std::ranges::find_if(comments, isHers);
        ASSERT_NE(comment, comments.end()) << who;
        words.insert(comment->text);
    }
    EXPECT_GT(words.size(), 4u) << "they all say the same";
}

TEST_F(CommunityServer, WhoHasAskedOneStillSeesTheOthers) {
    const auto recommended = [&] {
        std::vector<std::string> ids;
        for (const UserSummary& user : Call(FriendService::GetRecommendUserList).user_list) ids.push_back(user.user_id);
        return ids;
    };
    auto before = recommended();
    Call(FriendService::RequestFriend, RequestFriendArgs{before[3]});
    // The list without the fourth player is what has to remain, in the same order. The gap is
    // filled at the end, so the new list is one longer, and equal to this one without its last
    // entry.
    before.erase(before.begin() + 3);
    auto after = recommended();
    EXPECT_EQ(after.size(), before.size() + 1);
    after.pop_back();
    EXPECT_EQ(after, before);
    EXPECT_NE(recommended(), before);
}

TEST_F(CommunityServer, FriendsHelpFirst) {
    const auto guests = Call(LiveService::GetRandomGuestList).guest_list;
    // All current friends are among the guests. The last guest is a stranger, so the list doesn't
    // consist of friends alone.
    EXPECT_EQ(std::ranges::count(guests, true, &UserSummary::is_friend), Known(FriendState::Accepted).current_friend_count);
    EXPECT_FALSE(guests.back().is_friend);
}

TEST_F(CommunityServer, TheSongOfTheDayIsNoEventsOwn) {
    const auto songs = Call(SongService::GetSongList).song_list;
    std::vector<int> chosen;
    for (int day = 0; day < 7; ++day) {
        // The song is read after a new login on each of the seven days.
        LogIn();
        chosen.push_back(Self().challenge_song.daily_challenge_mst_song_id);
        const auto song = std::ranges::find(songs, chosen.back(), &SongStatus::mst_song_id);
        ASSERT_NE(song, songs.end());
        EXPECT_NE(song->song_type, SongType::Event);
        Pass("1d");
    }
    // Only the first two days are compared, as a song may come again later in the week.
    EXPECT_NE(chosen[0], chosen[1]);
}

TEST_F(CommunityServer, OthersComeByWhileThePlayerIsAway) {
    const size_t before = Comments().size();
    Pass("1h");
    const auto after = Comments();
    EXPECT_GT(after.size(), before);
    // The newest comment comes first.
    EXPECT_GE(after[0].create_date, after[1].create_date);
    // Reading the list again adds nothing: comments come with the time that has passed, not with
    // the number of requests.
    EXPECT_EQ(Comments().size(), after.size());
}

TEST_F(CommunityServer, WhoeverGetsWordsOrFlowersWritesBackOnce) {
    const std::string to = Known(FriendState::Accepted).friend_list.at(0).target_user.user_id;
    // Counts the comments of this one friend, as others may write in the same minutes.
    const auto fromHer = [&] {
        const auto list = Comments();
        return std::ranges::count(list, to, [](const CommentStatus& comment) { return comment.sender_user_summary.user_id; });
    };
    const auto before = fromHer();
    Call(FriendService::SendComment, SendCommentArgs{to, "Hello!"});
    Call(FriendService::SendFlowerStand, SendFlowerStandArgs{to});
    // The answer isn't there at once. Three minutes later there is a single one for the words and
    // the flowers together, and a second look at the list brings no other.
    EXPECT_EQ(fromHer(), before);
    Pass("3m");
    EXPECT_EQ(fromHer(), before + 1);
    EXPECT_EQ(fromHer(), before + 1);
}

TEST_F(CommunityServer, GalleryAndAlbumCountTheSamePictures) {
    const auto album = Call(CardService::GetAlbumList).album_list;
    // The album list is counted by hand here, and the totals that the gallery and the profile
    // report must agree with it.
    const auto seen = std::ranges::count(album, true, &AlbumStatus::is_released);
    EXPECT_EQ(Call(GalleryService::GetGallery).gallery.number_of_albums, seen);
    EXPECT_EQ(Call(UserService::GetSelfProfile).album_count, seen);
}

// The home must not announce a reward that isn't available yet.
TEST_F(CommunityServer, WhatIsReachedOnALaterPanelWaitsForItsTurn) {
    // All presents are taken first, so that what they bring can count towards missions.
    ReceivePresentArgs taken;
    for (const PresentStatus& present : Call(PresentService::GetPresentList).present_list) taken.id_list.push_back(present.present_id);
    Call(PresentService::ReceivePresent, taken);
    const auto isReached = [](const MissionStatus& mission) { return mission.progress >= mission.goal; };
    const std::vector<MissionStatus> later = Missions().panel_mission_sheet_list.at(2).mission_list;
    // Without a mission on the third sheet whose goal is already met, the loop below would prove
    // nothing. Such a mission must stay in Progress all the same.
    ASSERT_TRUE(std::ranges::any_of(later, isReached));
    for (const MissionStatus& mission : later) EXPECT_EQ(mission.mission_state, MissionState::Progress);
}

TEST_F(CommunityServer, AFlowerStandADayCompletesItsMission) {
    const size_t presents = Presents();
    const std::string to = Known(FriendState::Accepted).friend_list.at(0).target_user.user_id;
    const auto sent = Call(FriendService::SendFlowerStand, SendFlowerStandArgs{to});
    ASSERT_EQ(sent.mission_list.size(), 1u);
    EXPECT_EQ(sent.mission_list[0].mission_state, MissionState::Completed);
    // The reward arrives as a present, together with the reply that reports the mission as
    // completed.
    EXPECT_EQ(Presents(), presents + 1);
    Call(FriendService::SendFlowerStand, SendFlowerStandArgs{to}, Error::FriendSendFlowerStand);

    // Looks for the same mission in a fresh list, so it sees the state that the server holds now
    // rather than the one in the earlier reply.
    const auto isDone = [&] {
        const auto schedules = Missions().mission_schedule_list;
        const auto daily = std::ranges::find(schedules, MissionType::Daily, &MissionScheduleStatus::mission_type);
        return std::ranges::find(daily->mission_list, sent.mission_list[0].mst_mission_id, &MissionStatus::mst_mission_id)->mission_state ==
               MissionState::Completed;
    };
    EXPECT_TRUE(isDone());
    Pass("1d");
    // The next day opens the daily mission again. The flower stand is allowed once more, to the
    // same friend, and brings the second present.
    EXPECT_FALSE(isDone());
    const auto again = Call(FriendService::SendFlowerStand, SendFlowerStandArgs{to});
    EXPECT_EQ(again.mission_list.size(), 1u);
    EXPECT_EQ(Presents(), presents + 2);
}

TEST_F(CommunityServer, PanelsAreSettledOnce) {
    const auto finish = [&] { return Call(MissionService::FinishPanelMission); };
    // Nothing has been completed yet, so there is nothing to settle. One comment then completes
    // one mission of one sheet.
    EXPECT_TRUE(finish().panel_mission_sheet_list.empty());
    Call(FriendService::SendComment, SendCommentArgs{Stranger(), "Hello!"});
    const auto settled = finish();
    ASSERT_EQ(settled.panel_mission_sheet_list.size(), 1u);
    EXPECT_EQ(settled.panel_mission_sheet_list[0].mission_list.size(), 1u);
    EXPECT_EQ(settled.goal_mst_panel_mission_sheet_id, 0);
    // What one call has settled, the next doesn't report again.
    EXPECT_TRUE(finish().panel_mission_sheet_list.empty());
}

}  // namespace

#include "tests/standin/ServerPlayer.h"

TEST_F(StandInServer, LoungesTakeInPlayersAndLetThemGo) {
    const auto list = [&](GetLoungeListArgs args) { return Call(LoungeService::GetLoungeList, args); };
    const auto first = list({});
    EXPECT_EQ(first.lounge_list.size(), 8u);
    EXPECT_EQ(list({.cursor = first.cursor}).lounge_list.size(), 4u);
    Call(LoungeService::GetSelfLounge, GetSelfLoungeArgs(), Error::LoungeUnattached);

    const LoungeStatus lounge = list({.approval_type = LoungeApprovalType::Free}).lounge_list.at(0);
    EXPECT_EQ(Call(LoungeService::JoinLounge, JoinLoungeArgs{lounge.lounge_id}).lounge.lounge_user_count, lounge.lounge_user_count + 1);
    EXPECT_EQ(Self().lounge_id, lounge.lounge_id);
    Call(LoungeService::CreateLounge, CreateLoungeArgs{"Mine"}, Error::LoungeAlreadyJoinOtherLounge);
    Call(LoungeService::DeleteLounge, DeleteLoungeArgs(), Error::LoungePermissionDenied);

    // The lounge's chat goes back for days, page by page.
    size_t lines = 0;
    std::string cursor;
    do {
        const auto page = Call(LoungeService::GetLoungeChatList, GetLoungeChatListArgs{cursor});
        lines += page.lounge_chat_list.size();
        cursor = page.cursor;
    } while (!cursor.empty());
    EXPECT_GT(lines, 40u);
    const auto newest = [&] { return Call(LoungeService::GetLoungeChatList).lounge_chat_list.at(0); };
    const auto sent = Call(LoungeService::SendLoungeChat, SendLoungeChatArgs{"I'm sorry!"}).lounge_chat;
    EXPECT_EQ(newest().lounge_chat_id, sent.lounge_chat_id);
    server->Order("time now+10s");
    EXPECT_NE(newest().user_id, sent.user_id);  // somebody answers

    Call(LoungeService::LeaveLounge);
    EXPECT_EQ(Self().lounge_id, "");
    Call(LoungeService::GetLoungeChatList, GetLoungeChatListArgs(), Error::LoungeUnattached);
}

TEST_F(StandInServer, LoungesChangeHandsAndEnd) {
    const auto own = [&](int error = 0) { return Call(LoungeService::GetSelfLounge, GetSelfLoungeArgs(), error); };
    const auto join = [&](const char* lounge) { Call(LoungeService::JoinLounge, JoinLoungeArgs{lounge}); };
    const auto inherit = [&](int error) { Call(LoungeService::InheritLoungeMaster, InheritLoungeMasterArgs(), error); };
    join("lounge-01");
    inherit(Error::LoungeNotEnoughPeriod);
    Call(LoungeService::LeaveLounge);
    join("lounge-12");  // its master is away
    inherit(0);
    EXPECT_EQ(own().lounge.master_user_summary.user_id, user);
    Call(LoungeService::DeleteLounge);

    // The server closes this lounge after some days. It reports the lounge as deleted until the player has left it.
    join("lounge-11");
    server->Order("time now+1m");
    EXPECT_EQ(own().lounge_user.lounge_user_state, LoungeUserState::Accepted);
    server->Order("time now+6d");
    LogIn();
    Call(LoungeService::SendLoungeChat, SendLoungeChatArgs{"Hello?"}, Error::LoungeUnattached);  // nobody would read it
    EXPECT_TRUE(own().lounge.is_deleted);
    EXPECT_NE(Self().lounge_id, "");
    Call(LoungeService::GetLoungeChatList, GetLoungeChatListArgs(), Error::LoungeUnattached);
    Call(LoungeService::LeaveLounge);
    own(Error::LoungeUnattached);
}

TEST_F(StandInServer, EachNewcomerGreetsALoungeInHerOwnWords) {
    const std::string lounge = Call(LoungeService::CreateLounge, CreateLoungeArgs{"Mine"}).lounge.lounge_id;
    for (const std::string guest : {"other-13", "other-14"}) {  // the second one comes when the first one is gone
        Call(LoungeService::InviteLounge, InviteLoungeArgs{guest});
        Call(LoungeService::KickLoungeUser, KickLoungeUserArgs{lounge + "/" + guest});
    }
    std::map<std::string, std::string> greetings;  // the first line of each newcomer: her words, or a stamp's number
    for (int visit = 0; visit < 2; ++visit) {
        server->Order("time now+8m");
        const auto lines = Call(LoungeService::GetLoungeChatList).lounge_chat_list;
        for (auto line = lines.rbegin(); line != lines.rend(); ++line)
            if (!line->is_history) greetings.try_emplace(line->user_id, line->message + "#" + std::to_string(line->mst_stamp_id));
    }
    std::set<std::string> different;
    for (const auto& [user, words] : greetings) different.insert(words);
    EXPECT_GE(greetings.size(), 4u);
    EXPECT_EQ(different.size(), greetings.size());
}

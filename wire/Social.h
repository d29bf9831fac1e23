// Records of the calls for lounges, friends, profiles, mail and blogs.
#pragma once
#include "wire/Common.h"

namespace Ovra::Connection {

// ---- BlogService ----

struct GetBlogListArgs {
    // RECORD repeats the name of the struct around it, so a struct copied as a pattern needs the
    // name changed in both places. The fields are listed a second time in Social.cpp.
    RECORD(GetBlogListArgs)
    int state_cond = 0, mst_idol_id = 0;
    bool is_sort_asc = false;
    // Has the same type as the cursor in the reply, so the value from one page can be passed
    // unchanged into the request for the next. Treat it as opaque text.
    std::string cursor;
};

struct GetBlogListReply {
    RECORD(GetBlogListReply)
    std::vector<BlogStatus> blog_list;
    std::string cursor;
};

struct LikeBlogArgs {
    RECORD(LikeBlogArgs)
    std::string blog_id;
};

// Brings back the whole blog, not just a new like state, so a caller can replace its stored copy
// instead of patching it.
struct LikeBlogReply {
    RECORD(LikeBlogReply)
    BlogStatus blog;
    std::string adv_date;
};

struct ReadBlogArgs {
    RECORD(ReadBlogArgs)
    std::string blog_id;
};

struct ReadBlogReply {
    RECORD(ReadBlogReply)
    BlogStatus blog;
};

// ---- FriendService ----

struct AcceptFriendArgs {
    RECORD(AcceptFriendArgs)
    std::string target_user_id;
};

// One record serves friends as well as requests sent and received: GetFriendListReply uses it for
// all three lists. friend_state tells what the relation is, and target_user describes the other
// player.
struct FriendStatus {
    RECORD(FriendStatus)
    std::string user_id;
    UserSummary target_user;
    FriendState friend_state = FriendState::None;
    // Dates in these records are plain strings. No type checks their format, and an unset one is
    // simply empty, so test for that before parsing.
    std::string accept_date, apply_date;
    bool sendable = false;
};

// The underscore is needed because friend is a C++ keyword; Social.cpp maps the member to its wire
// name.
struct AcceptFriendReply {
    RECORD(AcceptFriendReply)
    FriendStatus friend_;
};

// Has no user id, so a caller can't choose whose comments to get. SendCommentArgs, by contrast,
// names its target.
struct GetCommentListArgs {
    RECORD(GetCommentListArgs)
};

struct CommentStatus {
    RECORD(CommentStatus)
    UserSummary sender_user_summary;
    std::string create_date, text;
};

struct GetCommentListReply {
    RECORD(GetCommentListReply)
    std::vector<CommentStatus> comment_list;
};

struct GetFlowerStandCountArgs {
    RECORD(GetFlowerStandCountArgs)
};

// Shared by the replies that count, list and send flower stands, so one routine can refresh the
// counters from any of them.
struct FlowerStandCountStatus {
    RECORD(FlowerStandCountStatus)
    int send_count = 0, recv_count = 0, all_recv_count = 0;
};

struct GetFlowerStandCountReply {
    RECORD(GetFlowerStandCountReply)
    FlowerStandCountStatus flower_stand_count;
};

struct GetFlowerStandListArgs {
    RECORD(GetFlowerStandListArgs)
    std::string cursor;
};

// Describes a flower stand together with the player shown beside it. The player's data lies flat
// in this record instead of in a UserSummary, so code written for UserSummary can't be used on it
// directly.
struct FlowerStandStatus {
    RECORD(FlowerStandStatus)
    std::string user_id, name;
    int mst_achievement_id = 0;
    std::string comment;
    int level = 0, lp = 0;
    CardStatus helper_card;
    std::vector<HelperCardStatus> helper_card_list;
    CardStatus favorite_card;
    bool favorite_card_before_awake = false;
    ProducerRank producer_rank = ProducerRank::None;
    bool is_friend = false;
    std::string lounge_id;
    LoungeUserState lounge_user_state = LoungeUserState::None;
    std::string lounge_name, create_date, last_login_date, target_user_id;
    // is_recv gives the direction. It matters once entries are taken out of their lists, because
    // sent and received stands have the same type.
    bool is_recv = false, sendable = false;
    std::string sent_date;
};

struct GetFlowerStandListReply {
    RECORD(GetFlowerStandListReply)
    FlowerStandCountStatus flower_stand_count;
    std::vector<FlowerStandStatus> sent_flower_stand_list, received_flower_stand_list;
    std::vector<FriendStatus> friend_list;
    // A single cursor covers the reply; the sent, received and friend lists can't be paged
    // separately.
    std::string cursor;
    int other_sent_count = 0, other_received_count = 0;
};

struct GetFriendListArgs {
    RECORD(GetFriendListArgs)
    FriendState friend_state = FriendState::None;
};

// There is no cursor here, unlike in the blog, lounge and mail lists, so this reply offers no way
// to ask for a further page.
struct GetFriendListReply {
    RECORD(GetFriendListReply)
    std::vector<FriendStatus> friend_list, sent_request_list, received_request_list;
    int current_friend_count = 0;
};

struct GetRecommendUserListArgs {
    RECORD(GetRecommendUserListArgs)
};

struct GetRecommendUserListReply {
    RECORD(GetRecommendUserListReply)
    std::vector<UserSummary> user_list;
};

struct RemoveFriendArgs {
    RECORD(RemoveFriendArgs)
    std::string target_user_id;
};

// The flag starts as false, so a reply that was never filled reads as a failed removal.
struct RemoveFriendReply {
    RECORD(RemoveFriendReply)
    bool is_success = false;
};

struct RequestFriendArgs {
    RECORD(RequestFriendArgs)
    std::string target_user_id;
};

// Unlike AcceptFriendReply, this also carries missions, which the caller has to handle along with
// the new relation.
struct RequestFriendReply {
    RECORD(RequestFriendReply)
    FriendStatus friend_;
    std::vector<MissionStatus> mission_list;
};

struct SendCommentArgs {
    RECORD(SendCommentArgs)
    std::string target_user_id, text;
};

struct SendCommentReply {
    RECORD(SendCommentReply)
    std::vector<MissionStatus> mission_list;
};

struct SendFlowerStandArgs {
    RECORD(SendFlowerStandArgs)
    std::string target_user_id;
};

// Returns the new stand and the counters together, so the caller can update both without a second
// call to GetFlowerStandCount.
struct SendFlowerStandReply {
    RECORD(SendFlowerStandReply)
    FlowerStandCountStatus flower_stand_count;
    FlowerStandStatus flower_stand;
    std::vector<MissionStatus> mission_list;
};

// ---- InspectService ----

struct CheckNGWordArgs {
    RECORD(CheckNGWordArgs)
    std::string text;
};

// Answers only yes or no for the whole text. It doesn't tell which word matched or where, so a
// caller can't mark the place.
struct CheckNGWordReply {
    RECORD(CheckNGWordReply)
    bool has_ng_word = false;
};

// ---- LoungeService ----

struct AcceptJoinLoungeArgs {
    // Takes the lounge_user_id of a LoungeUserStatus, not the player's user_id. Both are strings,
    // so the compiler won't notice a mix-up.
    RECORD(AcceptJoinLoungeArgs)
    std::string lounge_user_id;
};

// Carries no data. To show the member's new state, the caller must change its own copy or fetch
// the user list again.
struct AcceptJoinLoungeReply {
    RECORD(AcceptJoinLoungeReply)
};

// An invitation has no id of its own here; the lounge's id identifies it, as it does in
// RemoveLoungeInvitationArgs.
struct AcceptLoungeInvitationArgs {
    RECORD(AcceptLoungeInvitationArgs)
    std::string lounge_id;
};

// One switch per history type. LoungeStatus reports these as a list, and SetLoungeInfoArgs sends
// them back in the same form.
struct LoungeHistoryControlStatus {
    RECORD(LoungeHistoryControlStatus)
    LoungeHistoryControlType lounge_history_control_type = LoungeHistoryControlType::None;
    bool is_enable = false;
};

// Used wherever a lounge is returned, alone or in a list. lounge_id is the key the other calls
// take, while search_id is a separate value; don't pass one for the other.
struct LoungeStatus {
    RECORD(LoungeStatus)
    std::string lounge_id, search_id, name;
    int grade = 0;
    LoungePlayStyleType play_style_type = LoungePlayStyleType::None;
    LoungeMoodType mood_type = LoungeMoodType::None;
    LoungeApprovalType approval_type = LoungeApprovalType::None;
    UserSummary master_user_summary;
    std::string comment;
    bool is_admin_leaved = false, is_deleted = false, is_open = false;
    int lounge_user_count = 0, lounge_user_limit_count = 0;
    std::vector<LoungeHistoryControlStatus> lounge_history_control_list;
    std::string last_login_date, create_date;
    std::vector<int> mst_stamp_id_list;
};

struct AcceptLoungeInvitationReply {
    RECORD(AcceptLoungeInvitationReply)
    LoungeStatus lounge;
};

// Names the new master by user_id, whereas KickLoungeUserArgs wants a lounge_user_id, though both
// can come from the same LoungeUserStatus.
struct AssignLoungeMasterArgs {
    RECORD(AssignLoungeMasterArgs)
    std::string user_id;
};

struct AssignLoungeMasterReply {
    RECORD(AssignLoungeMasterReply)
    LoungeStatus lounge;
};

struct CreateLoungeArgs {
    RECORD(CreateLoungeArgs)
    std::string name;
    LoungePlayStyleType play_style_type = LoungePlayStyleType::None;
    LoungeMoodType mood_type = LoungeMoodType::None;
    LoungeApprovalType approval_type = LoungeApprovalType::None;
    std::string comment;
};

// Ties one player to one lounge. It holds three different ids, all strings: the membership itself,
// the lounge and the player. Check which one a call expects before passing it on.
struct LoungeUserStatus {
    RECORD(LoungeUserStatus)
    std::string lounge_user_id, lounge_id, user_id;
    UserSummary user_summary;
    LoungeUserState lounge_user_state = LoungeUserState::None;
    bool is_master = false;
    std::string create_date;
};

// The lounge and the caller's membership come as a pair, as in the replies for joining, inheriting
// and fetching one's own lounge, so the same code can take in all four.
struct CreateLoungeReply {
    RECORD(CreateLoungeReply)
    LoungeStatus lounge;
    LoungeUserStatus lounge_user;
};

struct DeleteLoungeArgs {
    RECORD(DeleteLoungeArgs)
};

struct DeleteLoungeReply {
    RECORD(DeleteLoungeReply)
    LoungeStatus lounge;
};

// Offers two keys for one lookup: the internal id and the searchable one.
struct GetLoungeArgs {
    RECORD(GetLoungeArgs)
    std::string lounge_id, search_lounge_id;
};

struct GetLoungeReply {
    RECORD(GetLoungeReply)
    LoungeStatus lounge;
};

struct GetLoungeChatListArgs {
    RECORD(GetLoungeChatListArgs)
    std::string cursor;
};

// Member messages, stamps and lounge events share this record, so look at is_history and is_stamp
// before showing message as ordinary text.
struct LoungeChatStatus {
    RECORD(LoungeChatStatus)
    std::string lounge_chat_id, lounge_id, user_id, user_name, message;
    bool is_history = false;  // an event in the lounge, not a member's message
    bool is_stamp = false;
    int mst_stamp_id = 0;
    UserSummary user_summary;
    std::string create_date;
};

struct GetLoungeChatListReply {
    RECORD(GetLoungeChatListReply)
    std::vector<LoungeChatStatus> lounge_chat_list;
    // The master's id comes once per reply; compare it with user_id of each entry to find the
    // master's messages.
    std::string lounge_master_user_id, cursor;
};

struct GetLoungeListArgs {
    RECORD(GetLoungeListArgs)
    LoungePlayStyleType play_style_type = LoungePlayStyleType::None;
    LoungeMoodType mood_type = LoungeMoodType::None;
    LoungeApprovalType approval_type = LoungeApprovalType::None;
    std::string cursor;
};

struct GetLoungeListReply {
    RECORD(GetLoungeListReply)
    std::vector<LoungeStatus> lounge_list;
    std::string cursor;
};

struct GetLoungeUserListArgs {
    RECORD(GetLoungeUserListArgs)
    std::string lounge_id;
    LoungeUserState lounge_user_state_state = LoungeUserState::None;  // "state" is doubled on the wire, too
    std::string cursor;
};

struct GetLoungeUserListReply {
    RECORD(GetLoungeUserListReply)
    std::vector<LoungeUserStatus> lounge_user_list;
    std::string cursor;
};

struct GetSelfLoungeArgs {
    RECORD(GetSelfLoungeArgs)
};

// Both members are plain values, so a missing lounge can't appear as null. It can be told only
// from their contents.
struct GetSelfLoungeReply {
    RECORD(GetSelfLoungeReply)
    LoungeStatus lounge;
    LoungeUserStatus lounge_user;
};

// Takes no target, unlike AssignLoungeMasterArgs: the caller can't name another player here.
struct InheritLoungeMasterArgs {
    RECORD(InheritLoungeMasterArgs)
};

struct InheritLoungeMasterReply {
    RECORD(InheritLoungeMasterReply)
    LoungeStatus lounge;
    LoungeUserStatus lounge_user;
};

struct InviteLoungeArgs {
    RECORD(InviteLoungeArgs)
    std::string user_id;
};

struct InviteLoungeReply {
    RECORD(InviteLoungeReply)
};

struct JoinLoungeArgs {
    RECORD(JoinLoungeArgs)
    std::string lounge_id;
};

struct JoinLoungeReply {
    RECORD(JoinLoungeReply)
    LoungeStatus lounge;
    LoungeUserStatus lounge_user;
};

struct KickLoungeUserArgs {
    RECORD(KickLoungeUserArgs)
    std::string lounge_user_id;
};

struct KickLoungeUserReply {
    RECORD(KickLoungeUserReply)
};

struct LeaveLoungeArgs {
    RECORD(LeaveLoungeArgs)
};

struct LeaveLoungeReply {
    RECORD(LeaveLoungeReply)
};

// Text and stamp have separate fields, and is_stamp says which is meant. Set it together with
// mst_stamp_id, since the id alone doesn't mark the message as a stamp.
struct SendLoungeChatArgs {
    RECORD(SendLoungeChatArgs)
    std::string message;
    int mst_stamp_id = 0;
    bool is_stamp = false;
};

struct SendLoungeChatReply {
    RECORD(SendLoungeChatReply)
    LoungeChatStatus lounge_chat;
    std::vector<MissionStatus> mission_list;
};

// No field can say "leave as it is". To change one setting, fill the others from the current
// LoungeStatus, or the request will carry default values for them.
struct SetLoungeInfoArgs {
    RECORD(SetLoungeInfoArgs)
    std::string name;
    LoungePlayStyleType play_style_type = LoungePlayStyleType::None;
    LoungeMoodType mood_type = LoungeMoodType::None;
    LoungeApprovalType approval_type = LoungeApprovalType::None;
    std::string comment;
    std::vector<LoungeHistoryControlStatus> lounge_history_control_list;
};

struct SetLoungeInfoReply {
    RECORD(SetLoungeInfoReply)
    LoungeStatus lounge;
};

// ---- MailService ----

struct GetMailListArgs {
    RECORD(GetMailListArgs)
    MailState mail_state = MailState::None;
    int mst_idol_id = 0;
    bool is_sort_asc = false;
    std::string cursor;
};

// Calls its field response_type, while MailStatus says res_type for the same enum. Both are wire
// names, so they can't be unified here alone.
struct MstMailStatus {
    RECORD(MstMailStatus)
    int mst_idol_id = 0, mst_card_id = 0, mst_character_id = 0;
    MailResponseType response_type = MailResponseType::None;
    std::string mail_label;
};

// mail_id is the string that reading and replying take; mst_mail_id is a number and can't stand in
// for it.
struct MailStatus {
    RECORD(MailStatus)
    std::string mail_id, user_id;
    int mst_mail_id = 0, mst_idol_id = 0, mst_card_id = 0, mst_character_id = 0;
    MailState mail_state = MailState::None;
    int reply_count = 0;
    MailResponseType res_type = MailResponseType::None;
    std::string mail_label;
    // The parent is held by value and has no parent field of its own, so a mail shows just one
    // step back in its thread.
    MstMailStatus mst_parent_mail_status;
    std::string receive_date, create_date;
};

struct GetMailListReply {
    RECORD(GetMailListReply)
    std::vector<MailStatus> mail_list;
    std::string cursor;
};

struct ReadMailArgs {
    RECORD(ReadMailArgs)
    std::string mail_id;
};

struct ReadMailReply {
    RECORD(ReadMailReply)
    MailStatus mail;
    ResultIdol result_idol;
    std::vector<MissionStatus> mission_list;
};

struct ResponseMailArgs {
    RECORD(ResponseMailArgs)
    std::string mail_id;
    MailResponseType res_type = MailResponseType::None;
};

// The mail is called mail_status here but mail in ReadMailReply, so the two replies need separate
// access code.
struct ResponseMailReply {
    RECORD(ResponseMailReply)
    MailStatus mail_status;
};

// ---- UserService ----

struct GetLoungeInvitationListArgs {
    RECORD(GetLoungeInvitationListArgs)
    std::string cursor;
};

struct GetLoungeInvitationListReply {
    RECORD(GetLoungeInvitationListReply)
    std::vector<LoungeStatus> lounge_list;
    std::string cursor;
};

struct GetProfileArgs {
    RECORD(GetProfileArgs)
    std::string user_id, search_user_id;
    std::string from_page;  // the ViewType from which the profile is opened
};

// Pairs a card with an idol type, so the type must be set along with the id for each entry in a
// helper list.
struct HelperCardID {
    RECORD(HelperCardID)
    IdolType idol_type = IdolType::None;
    std::string card_id;
};

struct UserSongCountStatus {
    RECORD(UserSongCountStatus)
    LiveCourse live_course = LiveCourse::None;
    int count = 0;
};

// Another player's profile. It gives cards both as ids and as full CardStatus records, and adds
// friendship and lounge data that GetSelfProfileReply lacks. The player's id is user_id here but
// id there.
struct GetProfileReply {
    RECORD(GetProfileReply)
    std::string user_id, search_id, name, birthday;
    bool is_birthday_public = false;
    std::string comment, favorite_card_id;
    bool favorite_card_before_awake = false;
    std::string helper_card_id;
    std::vector<HelperCardID> helper_card_id_list;
    int mst_achievement_id = 0, lp = 0, album_count = 0, story_count = 0;
    std::vector<UserSongCountStatus> clear_song_count_list, full_combo_song_count_list;
    std::vector<CardStatus> card_list;
    CardStatus helper_card;
    std::vector<HelperCardStatus> helper_card_list;
    CardStatus favorite_card;
    FriendState friend_state = FriendState::None;
    std::string lounge_id, lounge_name;
    LoungeUserState lounge_user_state = LoungeUserState::None;
    ProducerRank producer_rank = ProducerRank::None;
    int plv = 0;
    // Needs 64 bits: a 32-bit int ends at 2,147,483,647. Keep the wide type when copying or adding
    // up these values.
    int64_t lumeth_fan = 0;
    bool sendable = false;
    double user_recognition = 0;
};

struct GetSelfProfileArgs {
    RECORD(GetSelfProfileArgs)
};

struct GetSelfProfileReply {
    RECORD(GetSelfProfileReply)
    std::string id, name, birthday;
    bool is_birthday_public = false;
    std::string comment, favorite_card_id;
    bool favorite_card_before_awake = false;
    std::string helper_card_id;
    std::vector<HelperCardID> helper_card_id_list;
    int mst_achievement_id = 0;
    CardStatus helper_card;
    std::vector<HelperCardStatus> helper_card_list;
    CardStatus favorite_card;
    int lp = 0, album_count = 0, story_count = 0;
    std::vector<UserSongCountStatus> clear_song_count_list, full_combo_song_count_list;
};

struct RemoveLoungeInvitationArgs {
    RECORD(RemoveLoungeInvitationArgs)
    std::string lounge_id;
};

struct RemoveLoungeInvitationReply {
    RECORD(RemoveLoungeInvitationReply)
};

// Holds the same nine fields as UserProfileStatus, and no full card records: cards are chosen by
// id. As with the lounge settings, nothing marks a field as unchanged, so start from the current
// profile.
struct SetSelfProfileArgs {
    RECORD(SetSelfProfileArgs)
    std::string name, birthday;
    bool is_birthday_public = false;
    std::string comment, favorite_card_id;
    bool favorite_card_before_awake = false;
    std::string helper_card_id;
    std::vector<HelperCardID> helper_card_id_list;
    int mst_achievement_id = 0;
};

// Doesn't return the saved profile; the caller must keep what it sent or call GetSelfProfile
// again.
struct SetSelfProfileReply {
    RECORD(SetSelfProfileReply)
    std::vector<MissionStatus> mission_list;
};

struct UserProfileStatus {
    RECORD(UserProfileStatus)
    std::string name, birthday;
    bool is_birthday_public = false;
    std::string comment, favorite_card_id;
    bool favorite_card_before_awake = false;
    std::string helper_card_id;
    std::vector<HelperCardID> helper_card_id_list;
    int mst_achievement_id = 0;
};

// Together with UserProfileStatus, this covers GetSelfProfileReply except for id and the full card
// records. A statistic added to one should be checked against the other.
struct UserStatisticsStatus {
    RECORD(UserStatisticsStatus)
    int lp = 0, album_count = 0, story_count = 0;
    std::vector<UserSongCountStatus> clear_song_count_list, full_combo_song_count_list;
};

}  // namespace Ovra::Connection

/*
 * Binds the records declared in Social.h to their field lists, so that the generic code behind
 * WholeRecord.h can handle them by field name. There is no logic here: each entry names a record
 * and, where it has any, its fields, while types and default values stay in the header. Entries
 * follow the header's order, with nested records ahead of those that hold them; FriendStatus, for
 * example, comes before AcceptFriendReply. The two files must change together: a member added,
 * renamed or removed there needs the same change in its entry here.
 */
#include "wire/Social.h"

#include "engine/core/WholeRecord.h"

// A name in FIELDS is both the C++ member and the name on the wire, so renaming a member for style
// also changes the message. FIELD_AS separates the two: friend is a C++ keyword, so the member is
// friend_ while the wire name stays "friend". RequestFriendReply shows that both forms can stand
// in one entry. A record without members, such as GetCommentListArgs, still has its entry, just
// with no field list. Odd names like lounge_user_state_state must be kept letter for letter.
DESCRIBE_WHOLE(Ovra::Connection::GetBlogListArgs, FIELDS(state_cond, mst_idol_id, is_sort_asc, cursor))
DESCRIBE_WHOLE(Ovra::Connection::GetBlogListReply, FIELDS(blog_list, cursor))
DESCRIBE_WHOLE(Ovra::Connection::LikeBlogArgs, FIELDS(blog_id))
DESCRIBE_WHOLE(Ovra::Connection::LikeBlogReply, FIELDS(blog, adv_date))
DESCRIBE_WHOLE(Ovra::Connection::ReadBlogArgs, FIELDS(blog_id))
DESCRIBE_WHOLE(Ovra::Connection::ReadBlogReply, FIELDS(blog))
DESCRIBE_WHOLE(Ovra::Connection::AcceptFriendArgs, FIELDS(target_user_id))
DESCRIBE_WHOLE(Ovra::Connection::FriendStatus, FIELDS(user_id, target_user, friend_state, accept_date, apply_date, sendable))
DESCRIBE_WHOLE(Ovra::Connection::AcceptFriendReply, FIELD_AS(friend_, "friend"))
DESCRIBE_WHOLE(Ovra::Connection::GetCommentListArgs)
DESCRIBE_WHOLE(Ovra::Connection::CommentStatus, FIELDS(sender_user_summary, create_date, text))
DESCRIBE_WHOLE(Ovra::Connection::GetCommentListReply, FIELDS(comment_list))
DESCRIBE_WHOLE(Ovra::Connection::GetFlowerStandCountArgs)
DESCRIBE_WHOLE(Ovra::Connection::FlowerStandCountStatus, FIELDS(send_count, recv_count, all_recv_count))
DESCRIBE_WHOLE(Ovra::Connection::GetFlowerStandCountReply, FIELDS(flower_stand_count))
DESCRIBE_WHOLE(Ovra::Connection::GetFlowerStandListArgs, FIELDS(cursor))
DESCRIBE_WHOLE(Ovra::Connection::FlowerStandStatus,
         FIELDS(user_id, name, mst_achievement_id, comment, level, lp, helper_card, helper_card_list, favorite_card,
                favorite_card_before_awake, producer_rank, is_friend, lounge_id, lounge_user_state, lounge_name, create_date,
                last_login_date, target_user_id, is_recv, sendable, sent_date))
DESCRIBE_WHOLE(Ovra::Connection::GetFlowerStandListReply,
         FIELDS(flower_stand_count, sent_flower_stand_list, received_flower_stand_list, friend_list, cursor, other_sent_count,
                other_received_count))
DESCRIBE_WHOLE(Ovra::Connection::GetFriendListArgs, FIELDS(friend_state))
DESCRIBE_WHOLE(Ovra::Connection::GetFriendListReply,
         FIELDS(friend_list, sent_request_list, received_request_list, current_friend_count))
DESCRIBE_WHOLE(Ovra::Connection::GetRecommendUserListArgs)
DESCRIBE_WHOLE(Ovra::Connection::GetRecommendUserListReply, FIELDS(user_list))
DESCRIBE_WHOLE(Ovra::Connection::RemoveFriendArgs, FIELDS(target_user_id))
DESCRIBE_WHOLE(Ovra::Connection::RemoveFriendReply, FIELDS(is_success))
DESCRIBE_WHOLE(Ovra::Connection::RequestFriendArgs, FIELDS(target_user_id))
DESCRIBE_WHOLE(Ovra::Connection::RequestFriendReply, FIELD_AS(friend_, "friend"), FIELDS(mission_list))
DESCRIBE_WHOLE(Ovra::Connection::SendCommentArgs, FIELDS(target_user_id, text))
DESCRIBE_WHOLE(Ovra::Connection::SendCommentReply, FIELDS(mission_list))
DESCRIBE_WHOLE(Ovra::Connection::SendFlowerStandArgs, FIELDS(target_user_id))
DESCRIBE_WHOLE(Ovra::Connection::SendFlowerStandReply, FIELDS(flower_stand_count, flower_stand, mission_list))
DESCRIBE_WHOLE(Ovra::Connection::CheckNGWordArgs, FIELDS(text))
DESCRIBE_WHOLE(Ovra::Connection::CheckNGWordReply, FIELDS(has_ng_word))
DESCRIBE_WHOLE(Ovra::Connection::AcceptJoinLoungeArgs, FIELDS(lounge_user_id))
DESCRIBE_WHOLE(Ovra::Connection::AcceptJoinLoungeReply)
DESCRIBE_WHOLE(Ovra::Connection::AcceptLoungeInvitationArgs, FIELDS(lounge_id))
DESCRIBE_WHOLE(Ovra::Connection::LoungeHistoryControlStatus, FIELDS(lounge_history_control_type, is_enable))
DESCRIBE_WHOLE(Ovra::Connection::LoungeStatus,
         FIELDS(lounge_id, search_id, name, grade, play_style_type, mood_type, approval_type, master_user_summary, comment,
                is_admin_leaved, is_deleted, is_open, lounge_user_count, lounge_user_limit_count, lounge_history_control_list,
                last_login_date, create_date, mst_stamp_id_list))
DESCRIBE_WHOLE(Ovra::Connection::AcceptLoungeInvitationReply, FIELDS(lounge))
DESCRIBE_WHOLE(Ovra::Connection::AssignLoungeMasterArgs, FIELDS(user_id))
DESCRIBE_WHOLE(Ovra::Connection::AssignLoungeMasterReply, FIELDS(lounge))
DESCRIBE_WHOLE(Ovra::Connection::CreateLoungeArgs, FIELDS(name, play_style_type, mood_type, approval_type, comment))
DESCRIBE_WHOLE(Ovra::Connection::LoungeUserStatus,
         FIELDS(lounge_user_id, lounge_id, user_id, user_summary, lounge_user_state, is_master, create_date))
DESCRIBE_WHOLE(Ovra::Connection::CreateLoungeReply, FIELDS(lounge, lounge_user))
DESCRIBE_WHOLE(Ovra::Connection::DeleteLoungeArgs)
DESCRIBE_WHOLE(Ovra::Connection::DeleteLoungeReply, FIELDS(lounge))
DESCRIBE_WHOLE(Ovra::Connection::GetLoungeArgs, FIELDS(lounge_id, search_lounge_id))
DESCRIBE_WHOLE(Ovra::Connection::GetLoungeReply, FIELDS(lounge))
DESCRIBE_WHOLE(Ovra::Connection::GetLoungeChatListArgs, FIELDS(cursor))
DESCRIBE_WHOLE(Ovra::Connection::LoungeChatStatus,
         FIELDS(lounge_chat_id, lounge_id, user_id, user_name, message, is_history, is_stamp, mst_stamp_id, user_summary,
                create_date))
DESCRIBE_WHOLE(Ovra::Connection::GetLoungeChatListReply, FIELDS(lounge_chat_list, lounge_master_user_id, cursor))
DESCRIBE_WHOLE(Ovra::Connection::GetLoungeListArgs, FIELDS(play_style_type, mood_type, approval_type, cursor))
DESCRIBE_WHOLE(Ovra::Connection::GetLoungeListReply, FIELDS(lounge_list, cursor))
DESCRIBE_WHOLE(Ovra::Connection::GetLoungeUserListArgs, FIELDS(lounge_id, lounge_user_state_state, cursor))
DESCRIBE_WHOLE(Ovra::Connection::GetLoungeUserListReply, FIELDS(lounge_user_list, cursor))
DESCRIBE_WHOLE(Ovra::Connection::GetSelfLoungeArgs)
DESCRIBE_WHOLE(Ovra::Connection::GetSelfLoungeReply, FIELDS(lounge, lounge_user))
DESCRIBE_WHOLE(Ovra::Connection::InheritLoungeMasterArgs)
DESCRIBE_WHOLE(Ovra::Connection::InheritLoungeMasterReply, FIELDS(lounge, lounge_user))
DESCRIBE_WHOLE(Ovra::Connection::InviteLoungeArgs, FIELDS(user_id))
DESCRIBE_WHOLE(Ovra::Connection::InviteLoungeReply)
DESCRIBE_WHOLE(Ovra::Connection::JoinLoungeArgs, FIELDS(lounge_id))
DESCRIBE_WHOLE(Ovra::Connection::JoinLoungeReply, FIELDS(lounge, lounge_user))
DESCRIBE_WHOLE(Ovra::Connection::KickLoungeUserArgs, FIELDS(lounge_user_id))
DESCRIBE_WHOLE(Ovra::Connection::KickLoungeUserReply)
DESCRIBE_WHOLE(Ovra::Connection::LeaveLoungeArgs)
DESCRIBE_WHOLE(Ovra::Connection::LeaveLoungeReply)
DESCRIBE_WHOLE(Ovra::Connection::SendLoungeChatArgs, FIELDS(message, mst_stamp_id, is_stamp))
DESCRIBE_WHOLE(Ovra::Connection::SendLoungeChatReply, FIELDS(lounge_chat, mission_list))
DESCRIBE_WHOLE(Ovra::Connection::SetLoungeInfoArgs,
         FIELDS(name, play_style_type, mood_type, approval_type, comment, lounge_history_control_list))
DESCRIBE_WHOLE(Ovra::Connection::SetLoungeInfoReply, FIELDS(lounge))
DESCRIBE_WHOLE(Ovra::Connection::GetMailListArgs, FIELDS(mail_state, mst_idol_id, is_sort_asc, cursor))
DESCRIBE_WHOLE(Ovra::Connection::MstMailStatus, FIELDS(mst_idol_id, mst_card_id, mst_character_id, response_type, mail_label))
DESCRIBE_WHOLE(Ovra::Connection::MailStatus,
         FIELDS(mail_id, user_id, mst_mail_id, mst_idol_id, mst_card_id, mst_character_id, mail_state, reply_count, res_type,
                mail_label, mst_parent_mail_status, receive_date, create_date))
DESCRIBE_WHOLE(Ovra::Connection::GetMailListReply, FIELDS(mail_list, cursor))
DESCRIBE_WHOLE(Ovra::Connection::ReadMailArgs, FIELDS(mail_id))
DESCRIBE_WHOLE(Ovra::Connection::ReadMailReply, FIELDS(mail, result_idol, mission_list))
DESCRIBE_WHOLE(Ovra::Connection::ResponseMailArgs, FIELDS(mail_id, res_type))
DESCRIBE_WHOLE(Ovra::Connection::ResponseMailReply, FIELDS(mail_status))
DESCRIBE_WHOLE(Ovra::Connection::GetLoungeInvitationListArgs, FIELDS(cursor))
DESCRIBE_WHOLE(Ovra::Connection::GetLoungeInvitationListReply, FIELDS(lounge_list, cursor))
DESCRIBE_WHOLE(Ovra::Connection::GetProfileArgs, FIELDS(user_id, search_user_id, from_page))
DESCRIBE_WHOLE(Ovra::Connection::HelperCardID, FIELDS(idol_type, card_id))
DESCRIBE_WHOLE(Ovra::Connection::UserSongCountStatus, FIELDS(live_course, count))
DESCRIBE_WHOLE(Ovra::Connection::GetProfileReply,
         FIELDS(user_id, search_id, name, birthday, is_birthday_public, comment, favorite_card_id, favorite_card_before_awake,
                helper_card_id, helper_card_id_list, mst_achievement_id, lp, album_count, story_count, clear_song_count_list,
                full_combo_song_count_list, card_list, helper_card, helper_card_list, favorite_card, friend_state, lounge_id,
                lounge_name, lounge_user_state, producer_rank, plv, lumeth_fan, sendable, user_recognition))
DESCRIBE_WHOLE(Ovra::Connection::GetSelfProfileArgs)
DESCRIBE_WHOLE(Ovra::Connection::GetSelfProfileReply,
         FIELDS(id, name, birthday, is_birthday_public, comment, favorite_card_id, favorite_card_before_awake, helper_card_id,
                helper_card_id_list, mst_achievement_id, helper_card, helper_card_list, favorite_card, lp, album_count,
                story_count, clear_song_count_list, full_combo_song_count_list))
DESCRIBE_WHOLE(Ovra::Connection::RemoveLoungeInvitationArgs, FIELDS(lounge_id))
DESCRIBE_WHOLE(Ovra::Connection::RemoveLoungeInvitationReply)
DESCRIBE_WHOLE(Ovra::Connection::SetSelfProfileArgs,
         FIELDS(name, birthday, is_birthday_public, comment, favorite_card_id, favorite_card_before_awake, helper_card_id,
                helper_card_id_list, mst_achievement_id))
DESCRIBE_WHOLE(Ovra::Connection::SetSelfProfileReply, FIELDS(mission_list))
DESCRIBE_WHOLE(Ovra::Connection::UserProfileStatus,
         FIELDS(name, birthday, is_birthday_public, comment, favorite_card_id, favorite_card_before_awake, helper_card_id,
                helper_card_id_list, mst_achievement_id))
DESCRIBE_WHOLE(Ovra::Connection::UserStatisticsStatus,
         FIELDS(lp, album_count, story_count, clear_song_count_list, full_combo_song_count_list))

/*
 * Fills the same producer record from different server replies and from the profile screen's data.
 * The constructors form a chain: those for a profile or a flower stand pass their values to the
 * one with twelve parameters, which passes the basic ones to the one with six. Cards are assigned
 * afterwards, because neither of the shared constructors has parameters for them. The order of
 * arguments matters, since many neighbours are strings and a swap would still compile.
 */
#include "screens/community/FriendParameter.h"

#include "screens/community/ProfileParameter.h"

namespace Ovra::Lumeth {

// Copies the whole summary, cards and dates included, so it needs none of the chain.
FriendParameter::FriendParameter(const Connection::UserSummary& user, std::string loungeUserId)
    : UserSummary(user), LoungeUserId(std::move(loungeUserId)) {}

// The two empty strings are the dates of last login and registration, which stay unset here.
FriendParameter::FriendParameter(const Connection::GetProfileReply& profile)
    : FriendParameter(profile.user_id, profile.name, profile.comment, profile.plv, profile.lp, profile.producer_rank, profile.mst_achievement_id, "",
                      "", profile.lounge_id, profile.lounge_name, profile.lounge_user_state) {
    favorite_card = profile.favorite_card;
    favorite_card_before_awake = profile.favorite_card_before_awake;
    helper_card_list = profile.helper_card_list;
}

// Leaves both dates empty too. The rank is cast to the enum without a range check.
FriendParameter::FriendParameter(const ProfileParameter& profile)
    : FriendParameter(profile.Id, profile.Pname, profile.Comment, profile.PLv, profile.Lp, Connection::ProducerRank(profile.PRank),
                      profile.Achievement, "", "", profile.LoungeId, profile.LoungeName, profile.LoungeUserState) {
    favorite_card = profile.favaritCard;
    favorite_card_before_awake = profile.favaritBeforeAwake;
    helper_card_list = profile.GuestCard;
}

FriendParameter::FriendParameter(const Connection::FlowerStandStatus& stand)
    : FriendParameter(stand.user_id, stand.name, stand.comment, stand.level, stand.lp, stand.producer_rank, stand.mst_achievement_id,
                      stand.create_date, stand.sent_date, stand.lounge_id, stand.lounge_name, stand.lounge_user_state) {
    favorite_card = stand.favorite_card;
    favorite_card_before_awake = stand.favorite_card_before_awake;
    helper_card_list = stand.helper_card_list;
}

// Everything is taken by value and moved on, so a string passed as a temporary isn't copied.
FriendParameter::FriendParameter(std::string id, std::string name, std::string comment, int level, int lp, Connection::ProducerRank rank,
                                 int achievement, std::string lastLogin, std::string registered, std::string loungeId, std::string loungeName,
                                 Connection::LoungeUserState loungeState)
    : FriendParameter(std::move(id), std::move(name), level, lp, rank, achievement) {
    // The parameter hides the member of the same name, so this-> is needed to reach the field.
    this->comment = std::move(comment);
    last_login_date = std::move(lastLogin);
    create_date = std::move(registered);
    lounge_id = std::move(loungeId);
    lounge_name = std::move(loungeName);
    lounge_user_state = loungeState;
}

// The fields belong to the base class, so they can't stand in the initializer list and are
// assigned in the body. LoungeUserId and actionDate stay empty.
FriendParameter::FriendParameter(std::string id, std::string name, int level, int lp, Connection::ProducerRank rank, int achievement) {
    user_id = std::move(id);
    this->name = std::move(name);
    this->level = level;
    this->lp = lp;
    producer_rank = rank;
    mst_achievement_id = achievement;
}

}  // namespace Ovra::Lumeth

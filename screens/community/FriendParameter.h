// The data of another producer, for lists and popups.
#pragma once
#include "wire/Social.h"

namespace Ovra::Lumeth {

struct ProfileParameter;

struct FriendParameter : Connection::UserSummary {
    std::string LoungeUserId;  // the producer's id as a member of a lounge; set only by LoungeMemberListView
    std::string actionDate;    // when friendship or lounge membership began or was requested; set by FriendListViewBase and LoungeMemberListView

    FriendParameter() = default;
    FriendParameter(const Connection::UserSummary& user, std::string loungeUserId);
    explicit FriendParameter(const Connection::GetProfileReply& profile);
    explicit FriendParameter(const ProfileParameter& profile);
    explicit FriendParameter(const Connection::FlowerStandStatus& stand);  // sets create_date to the time when the stand was sent
    FriendParameter(std::string id, std::string name, std::string comment, int level, int lp, Connection::ProducerRank rank, int achievement,
                    std::string lastLogin, std::string registered, std::string loungeId, std::string loungeName,
                    Connection::LoungeUserState loungeState);
    FriendParameter(std::string id, std::string name, int level, int lp, Connection::ProducerRank rank, int achievement);
};

}  // namespace Ovra::Lumeth

// Another producer, as lists and popups pass them on.
#pragma once
#include "wire/Social.h"

namespace Ovra::Lumeth {

struct ProfileParameter;

struct FriendParameter : Connection::UserSummary {
    std::string LoungeUserId;  // the id as member of a lounge; set only by the lounge's lists
    std::string actionDate;    // when they became friends, or when the request was sent; set by the lists

    FriendParameter() = default;
    FriendParameter(const Connection::UserSummary& user, std::string loungeUserId);
    explicit FriendParameter(const Connection::GetProfileReply& profile);
    explicit FriendParameter(const ProfileParameter& profile);
    explicit FriendParameter(const Connection::FlowerStandStatus& stand);  // with the dates of the stand
    FriendParameter(std::string id, std::string name, std::string comment, int level, int lp, Connection::ProducerRank rank, int achievement,
                    std::string lastLogin, std::string registered, std::string loungeId, std::string loungeName,
                    Connection::LoungeUserState loungeState);
    FriendParameter(std::string id, std::string name, int level, int lp, Connection::ProducerRank rank, int achievement);
};

}  // namespace Ovra::Lumeth

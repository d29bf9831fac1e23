// Another producer, as lists and popups pass her on.
#pragma once
#include "wire/Social.h"

namespace Ovra::Lumeth {

struct ProfileParameter;

struct FriendParameter : Connection::UserSummary {
    std::string LoungeUserId;  // her membership in a lounge; only the lounge's own lists know it
    std::string actionDate;    // when the two became friends, or when one asked; set by the lists

    FriendParameter() = default;
    FriendParameter(const Connection::UserSummary& user, std::string loungeUserId);
    explicit FriendParameter(const Connection::GetProfileReply& profile);
    explicit FriendParameter(const ProfileParameter& profile);
    explicit FriendParameter(const Connection::FlowerStandStatus& stand);  // its dates are those of the stand
    FriendParameter(std::string id, std::string name, std::string comment, int level, int lp, Connection::ProducerRank rank, int achievement,
                    std::string lastLogin, std::string registered, std::string loungeId, std::string loungeName,
                    Connection::LoungeUserState loungeState);
    FriendParameter(std::string id, std::string name, int level, int lp, Connection::ProducerRank rank, int achievement);
};

}  // namespace Ovra::Lumeth

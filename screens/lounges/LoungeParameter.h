// What other screens know of a producer's lounge.
#pragma once
#include <any>
#include <string>

#include "wire/Enums.h"

namespace Ovra::Lumeth {

enum class LoungeTransition { GuestProfile, ProducerSearch, UserList };

struct LoungeParameter {
    std::string loungeId, loungeName;
    Connection::LoungeUserState loungeUserStatus = Connection::LoungeUserState::None;  // the producer's state in that lounge
    Lumeth::LoungeTransition loungeTransition = LoungeTransition::GuestProfile;        // the kind of screen that shows the lounge
    std::string profileUserId, searchUserId;  // profileUserId: the profile to come back to; searchUserId: the id that the player searched for
    std::any loungeArg;
};

}  // namespace Ovra::Lumeth

// A producer's lounge, as other screens know it.
#pragma once
#include <any>
#include <string>

#include "wire/Enums.h"

namespace Ovra::Lumeth {

enum class LoungeTransition { GuestProfile, ProducerSearch, UserList };

struct LoungeParameter {
    std::string loungeId, loungeName;
    Connection::LoungeUserState loungeUserStatus = Connection::LoungeUserState::None;  // the producer's state in that lounge
    Lumeth::LoungeTransition loungeTransition = LoungeTransition::GuestProfile;        // the kind of screen that shows it
    std::string profileUserId, searchUserId;  // of the profile or the search to come back to
    std::any loungeArg;
};

}  // namespace Ovra::Lumeth

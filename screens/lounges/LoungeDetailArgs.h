// Which lounge LoungeDetailInfoView shows, and from where it was opened.
#pragma once
#include <any>

#include "wire/Social.h"

namespace Ovra::Lumeth {

struct LoungeDetailArgs {
    enum class LoungeDetailType { None, SearchList, Applying, FriendList, InviteList, SideMenu };

    LoungeDetailType _detailType = LoungeDetailType::None;
    Connection::LoungeStatus _loungeStatus;  // for FriendList, only the id is set
    std::any Args1;                          // the user id of the profile to come back to
};

}  // namespace Ovra::Lumeth

// What screens hand to the profile.
#pragma once
#include <string>

namespace Ovra::Lumeth {

enum class ProfileViewMode { No = -1, Favorite, Guest };  // the page that opens first

struct ProfileDefaultArg {
    std::string UserId;
    ProfileViewMode Mode = ProfileViewMode::No;
};

}  // namespace Ovra::Lumeth

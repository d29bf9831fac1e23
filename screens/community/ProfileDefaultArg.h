// One of the parameters with which other screens can open a profile: see ProfileView.h.
#pragma once
#include <string>

namespace Ovra::Lumeth {

enum class ProfileViewMode { No = -1, Favorite, Guest };  // the page that opens first

struct ProfileDefaultArg {
    std::string UserId;
    ProfileViewMode Mode = ProfileViewMode::No;
};

}  // namespace Ovra::Lumeth

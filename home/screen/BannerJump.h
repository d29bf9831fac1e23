// Where a banner leads, as its text tells: a screen, then what that screen is to show, with commas between.
#pragma once
#include <any>
#include <optional>
#include <string_view>

#include "frame/data/ViewType.h"

namespace Ovra::Lumeth::Home {

struct BannerJump {
    ViewType view = ViewType::Home;
    std::any parameter;
    bool isDead = false;  // shown, but leads nowhere

    // None for a text that names no such place.
    static std::optional<BannerJump> Read(std::string_view jump);
};

}  // namespace Ovra::Lumeth::Home

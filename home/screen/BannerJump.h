// Parses a banner's target: a screen and its arguments, separated by commas.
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

    // Nullopt if the text names no valid target.
    static std::optional<BannerJump> Read(std::string_view jump);
};

}  // namespace Ovra::Lumeth::Home

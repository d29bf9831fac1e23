// Web pages with an event's rules and how to win its card.
#pragma once
#include <string>
#include <string_view>

#include "standin/World.h"

namespace StandIn {

std::string EventPage(const World& world, std::string_view path);  // "" if no event has a page with this path

}  // namespace StandIn

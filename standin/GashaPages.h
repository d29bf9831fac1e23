// Web pages about gashas: prices, rules, and what they hold.
#pragma once
#include <string>
#include <string_view>

namespace StandIn {

struct World;

std::string GashaPage(const World& world, std::string_view path);  // as HTML; empty for any other page

}  // namespace StandIn

// Web pages about gashas: prices, rules, and the cards that can be drawn.
#pragma once
#include <string>
#include <string_view>

namespace StandIn {

struct World;

std::string GashaPage(const World& world, std::string_view path);  // as HTML; empty if this isn't the path of such a page

}  // namespace StandIn

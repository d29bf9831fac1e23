// HTML and icons of cards, for web pages.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "standin/ContentFiles.h"
#include "wire/CardNames.h"

namespace StandIn {

struct World;

// As HTML: the card's icon, and below it the idol's name, the card's title and a note. Empty for an unknown card.
std::string CardFigure(const World& world, int mst_card_id, std::string_view note = {});
// The icon, as PNG, for a file name like "icon_052per0011.png", which contains the card's CardResource (Goods.h).
std::optional<std::string> CardIcon(const ContentFiles& content, std::string_view name);

}  // namespace StandIn

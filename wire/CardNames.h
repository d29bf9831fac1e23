// How texts and files name cards.
#pragma once
#include <algorithm>
#include <iterator>
#include <string>
#include <string_view>

#include "engine/core/Format.h"

namespace Ovra::Connection {

constexpr std::string_view RarityNames[] = {"", "N", "R", "SR", "SSR"};  // in the order of the enum Rarity

// A card's resource id, such as "001mir0033". which: its place in the list of the idol's cards, from 0 on
inline std::string CardResourceId(std::string_view idol, size_t which, std::string_view rarity) {
    return Format("{0}{1:D3}{2}", idol, int(which) + 1, int(std::ranges::find(RarityNames, rarity) - std::begin(RarityNames)));
}

}  // namespace Ovra::Connection

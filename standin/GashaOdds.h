// What one draw of a gasha can bring, and how likely each is. Both the draws and the web pages use this list.
#pragma once
#include "standin/World.h"

namespace StandIn {

struct GashaChance {
    double share = 0;  // the probability, 0 to 1
    Rarity rarity = Rarity::None;
    int mst_card_id = 0;  // 0: a costume that an idol lacks
    bool is_pickup = false;
};

// Rarest cards first, featured ones before others. least: the lowest rarity drawn. lacksCostumes: costumes get a part of R's share.
std::vector<GashaChance> OddsOf(const World& world, const GashaMaster& gasha, Rarity least, bool lacksCostumes);

}  // namespace StandIn

/*
 * Splits the probability 1 first among the rarities, then within each rarity among its cards, with
 * an extra part for featured ones.
 */
#include "standin/GashaOdds.h"

#include "standin/Goods.h"

namespace StandIn {

std::vector<GashaChance> OddsOf(const World& world, const GashaMaster& gasha, Rarity least, bool lacksCostumes) {
    constexpr double PickupShare = 0.5, CostumeShare = 0.25;  // PickupShare: the part of a rarity's share that only featured cards get
    const double ssr = least == Rarity::SSR ? 1 : gasha.ssr_rate / 1000.0;
    // The rate of SR applies to what SSR leaves. With rates of 30 and 120, SSR gets 0.03, SR 0.97
    // * 0.12 = 0.1164 and R the other 0.8536.
    const double sr = (1 - ssr) * (least == Rarity::SR ? 1 : gasha.sr_rate / 1000.0);
    const std::pair<Rarity, double> rarities[] = {{Rarity::SSR, ssr}, {Rarity::SR, sr}, {Rarity::R, 1 - ssr - sr}};
    std::vector<GashaChance> odds;
    for (auto [rarity, share] : rarities) {
        if (share < 1e-9) continue;
        if (rarity == Rarity::R && lacksCostumes && !gasha.costume_list.empty()) {
            odds.push_back({share * CostumeShare, rarity});
            share *= 1 - CostumeShare;
        }
        const std::vector<int> all = KindsOf(world, rarity, gasha.idol_type, &gasha);
        const auto isPickup = [&](int kind) { return std::ranges::count(gasha.pickup_list, kind) > 0; };
        const auto picked = double(std::ranges::count_if(all, isPickup));
        // With 10 cards, 2 of them featured, and a share of 0.03, each card gets 0.03 * 0.5 / 10 =
        // 0.0015, and a featured one 0.03 * 0.5 / 2 = 0.0075 more.
        for (const bool first : {true, false})
            for (const int kind : all)
                if (isPickup(kind) == first)
                    odds.push_back(
                        {share * ((picked ? 1 - PickupShare : 1) / double(all.size()) + (first ? PickupShare / picked : 0)), rarity, kind, first});
    }
    return odds;
}

}  // namespace StandIn

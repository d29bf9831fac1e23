/*
 * Builds two HTML pages for an event: its rules, and its card with the ways to win it. EventPage
 * splits the path, finds the event by the number in it, and hands over to Rules or Card. Card
 * calls Ways for four lists of rewards, so a change in the event's data shows up on the page
 * without further work.
 */
#include "standin/EventPages.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "standin/CardPictures.h"
#include "standin/EventRules.h"

namespace StandIn {
namespace {

std::string Rules(const EventMaster& master) {
    std::string page = Format("<h2>{0}</h2><ul>", master.name);
    for (const std::string& rule : Strings::Split(master.about, "|")) page += Format("<li>{0}</li>", rule);
    return page + "</ul>";
}

// The four lists have different types, so member pointers tell where a reward keeps its items and
// which number to print. `words` is a format with one place for that number. A reward that
// contains the card twice adds its line twice.
template <class Rewards, class Items, class Value>
std::string Ways(const EventMaster& master, const Rewards& rewards, Items items, Value value, const char* words) {
    std::string page;
    for (const auto& reward : rewards)
        for (const EventRewardItemStatus& item : reward.*items)
            if (item.mst_card_id == master.mst_card_id) page += Format(words, reward.*value);
    return page;
}

std::string Card(const World& world, const EventMaster& master) {
    // NewCard needs an owner. This one is thrown away, so no real player is changed.
    Player nobody;
    const CardStatus card = NewCard(world, nobody, master.mst_card_id);
    std::string page = Format("<h2>{0}</h2>", RarityNames[int(card.rarity)]) + CardFigure(world, master.mst_card_id);
    page += Ways(master, master.point_reward_list, &MstEventRankingPointRewardStatus::event_ranking_point_reward_item_list,
                 &MstEventRankingPointRewardStatus::value, "<p>For {0:#,0} points</p>");
    page += Ways(master, master.ranking_reward_list, &MstEventRankingRewardStatus::event_ranking_reward_item_list,
                 &MstEventRankingRewardStatus::lower_rank, "<p>For finishing in the top {0:#,0} by points</p>");
    page += Ways(master, master.coin_gasha.reward_list, &EventCoinGashaRewardStatus::event_coin_gasha_reward_item_list,
                 &EventCoinGashaRewardStatus::max_stock, "<p>{0} in the box of the wishing machine</p>");
    page += Ways(master, master.coin_gasha.consumption_list, &MstCoinGashaConsumptionRewardStatus::event_coin_gasha_reward_item_list,
                 &MstCoinGashaConsumptionRewardStatus::consumption, "<p>For {0:#,0} coins used</p>");
    return page + "<p>The first one is the card itself; each further one raises its master rank.</p>";
}

}  // namespace

std::string EventPage(const World& world, std::string_view path) {
    const std::vector<std::string> parts = Strings::Split(path, "/");
    // Accepted are paths like "event/12/limited_idol" and "help/12". A number that can't be read
    // is looked up as id 0.
    const bool isCard = parts.size() == 3 && parts[0] == "event" && parts[2] == "limited_idol", isHelp = parts.size() == 2 && parts[0] == "help";
    if (!isCard && !isHelp) return "";
    const auto master = std::ranges::find(world.event_master_list, Numbers::ParseInt(parts[1]).value_or(0),
                                          [](const EventMaster& one) { return one.event.mst_event_id; });
    if (master == world.event_master_list.end()) return "";
    return isHelp ? Rules(*master) : Card(world, *master);
}

}  // namespace StandIn

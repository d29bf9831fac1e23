/*
 * Turns an event's reward lists from the server into flat rows for display. Each kind of reward
 * gets its own list: by points, by ranking and by high score ranking. Only the ranking list has
 * heading rows and costumes; the other two store the points or the ranks in each item's row.
 */
#include "screens/events/EventRewardRows.h"

#include <algorithm>

namespace Ovra::Lumeth::EventRewardRows {

using Connection::CostumeStatus;
using Connection::EventRewardItemStatus;

CommonElement CreateCommonElement(const EventRewardItemStatus& item) {
    CommonElement element;
    // The first id that isn't zero decides, in the order item, card, achievement. The next line
    // must use the same order, or type and id wouldn't match.
    element.elementType = item.mst_item_id ? ElementType::item : item.mst_card_id ? ElementType::card : ElementType::achievement;
    element.id = item.mst_item_id ? item.mst_item_id : item.mst_card_id ? item.mst_card_id : item.mst_achievement_id;
    element.resourceId = item.resource_id;
    element.amount = item.amount;
    element.itemType = item.item_type;
    element.masterRank = item.master_rank;
    element.rarity = item.rarity;
    element.idolType = item.idol_type;
    element.exType = item.ex_type;
    return element;
}

// Adds the costumes that come with a card, the highest sort_id first. Leaves out costumes whose sort_id is negative.
static void AddCostumes(List& list, std::vector<CostumeStatus> costumes) {
    std::erase_if(costumes, [](const CostumeStatus& costume) { return costume.sort_id < 0; });
    // Stable, so costumes with the same sort_id keep the order of the reply.
    std::ranges::stable_sort(costumes, std::greater(), &CostumeStatus::sort_id);
    for (const CostumeStatus& costume : costumes) {
        CommonElement element;
        element.elementType = ElementType::costume;
        element.id = costume.mst_costume_id;
        element.resourceId = costume.resource_id;
        element.idolId = costume.mst_idol_id;
        list.push_back(std::move(element));
    }
}

std::array<List, 3> CreateCommonElementList(const Connection::GetEventRankingRewardListReply& reply) {
    std::array<List, 3> lists;
    for (const auto& reward : reply.event_ranking_point_reward_list)
        for (const EventRewardItemStatus& item : reward.event_ranking_point_reward_item_list) {
            // The reference is valid only until the list grows again, so the row is completed
            // right away.
            CommonElement& element = lists[0].emplace_back(CreateCommonElement(item));
            element.receivableValue = reward.value;
            element.isReceived = reward.is_received;
        }

    std::pair headed(-1, -1);
    for (const auto& reward : reply.event_ranking_reward_list)
        for (const EventRewardItemStatus& item : reward.event_ranking_reward_item_list) {
            // Adds a heading only when the range changes. Two items for ranks 1 to 1 and one for 2
            // to 10 give heading, item, item, heading, item. A reward without items gets no
            // heading.
            if (const std::pair range(reward.upper_rank, reward.lower_rank); range != headed) {
                headed = range;
                CommonElement& head = lists[1].emplace_back();
                head.elementType = ElementType::rankUpperToLower;
                head.upperRank = reward.upper_rank;
                head.lowerRank = reward.lower_rank;
            }
            lists[1].push_back(CreateCommonElement(item));
            // The costumes follow directly after their card, which ties them to it in the flat
            // list.
            if (lists[1].back().elementType == ElementType::card) AddCostumes(lists[1], item.costume_list);
        }

    for (const auto& reward : reply.event_high_score_ranking_reward_list)
        for (const EventRewardItemStatus& item : reward.event_high_score_ranking_reward_item_list) {
            CommonElement& element = lists[2].emplace_back(CreateCommonElement(item));
            element.upperRank = reward.upper_rank;
            element.lowerRank = reward.lower_rank;
        }
    return lists;
}

}  // namespace Ovra::Lumeth::EventRewardRows

// The rows of an event's reward lists.
#pragma once
#include <array>

#include "wire/Events.h"

namespace Ovra::Lumeth::EventRewardRows {

enum class ElementType { item, card, costume, achievement, rankUpperToLower };  // rankUpperToLower: the heading of a range of ranks

struct CommonElement {
    ElementType elementType = ElementType::item;
    int id = 0;  // 0 in headings
    std::string resourceId;
    int amount = 0;
    Connection::ItemType itemType = Connection::ItemType::None;
    int masterRank = 0;
    Connection::Rarity rarity = Connection::Rarity::None;
    Connection::IdolType idolType = Connection::IdolType::None;
    Connection::ExType exType = Connection::ExType::None;
    int idolId = 0;  // only for costumes: the idol who wears it
    int upperRank = 0, lowerRank = 0;
    int receivableValue = 0;  // only in the list for points: how many the reward needs
    bool isReceived = false;
};

using List = std::vector<CommonElement>;

CommonElement CreateCommonElement(const Connection::EventRewardItemStatus& item);
// Three lists of rewards: for points, for ranks by points, for ranks by scores.
std::array<List, 3> CreateCommonElementList(const Connection::GetEventRankingRewardListReply& reply);

}  // namespace Ovra::Lumeth::EventRewardRows

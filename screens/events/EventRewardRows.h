// The rows of an event's reward lists.
#pragma once
#include <array>

#include "wire/Events.h"

namespace Ovra::Lumeth::EventRewardRows {

enum class ElementType { item, card, costume, achievement, rankUpperToLower };  // the last one is the heading of a range of ranks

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
    int idolId = 0;                     // of a costume
    int upperRank = 0, lowerRank = 0;
    int receivableValue = 0;            // points
    bool isReceived = false;
};

using List = std::vector<CommonElement>;

CommonElement CreateCommonElement(const Connection::EventRewardItemStatus& item);
// For points, for ranks by points, for ranks by scores.
std::array<List, 3> CreateCommonElementList(const Connection::GetEventRankingRewardListReply& reply);

}  // namespace Ovra::Lumeth::EventRewardRows

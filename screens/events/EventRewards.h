// Shows one reward in the popups of events: an item, a card or an achievement.
#pragma once
#include <string>
#include <vector>

#include "engine/core/SceneObject.h"
#include "wire/Common.h"

class Image;
class Text;

namespace Ovra {

class CardIconM;

namespace EventRewards {

using Connection::EventRewardItemStatus;

Connection::CardStatus CardOf(const EventRewardItemStatus& reward);
// Shows an item or achievement in `picture`, or a card in `card`. Hides what isn't used. Returns the reward's name.
std::string Show(const EventRewardItemStatus* reward, Image& picture, CardIconM& card);

std::string NameOf(const EventRewardItemStatus& reward);  // the name of a card, or an item's name and amount

// The marks for a card's type and rarity, in a popup for one reward.
struct CardMarks {
    std::vector<Ref<SceneObject>> m_objIdolTypeIconList;  // by type; Princess is the first
    std::vector<Ref<SceneObject>> m_objRarityList;        // two for each rarity, before and after awakening
    void Show(const EventRewardItemStatus& card) const;
};

}  // namespace EventRewards
}  // namespace Ovra

/*
 * Turns a reward into the name and picture that a popup shows. A reward's kind follows from which
 * of its ids isn't 0: Show tests the item first, then the card, then the achievement. CardMarks
 * works separately and only switches on the marks for a card's type and rarity.
 */
#include "screens/events/EventRewards.h"

#include "catalog/CardUtility.h"
#include "catalog/ItemUtility.h"
#include "catalog/ProfileUtility.h"
#include "engine/toolkit/Image.h"
#include "frame/data/TextManager.h"
#include "screens/cards/CardIconM.h"
#include "screens/cards/CardIcons.h"

namespace Ovra::EventRewards {

Connection::CardStatus CardOf(const EventRewardItemStatus& reward) {
    Connection::CardStatus card;
    card.mst_card_id = reward.mst_card_id;
    card.resource_id = reward.resource_id;
    card.master_rank = reward.master_rank;
    card.rarity = reward.rarity;
    card.ex_type = reward.ex_type;
    card.idol_type = reward.idol_type;
    return card;
}

std::string Show(const EventRewardItemStatus* reward, Image& picture, CardIconM& card) {
    // False for a null reward, which then hides both pictures and gives an empty name. An item id
    // takes precedence over a card id.
    const bool isCard = reward && reward->mst_item_id == 0 && reward->mst_card_id != 0;
    picture.Host()->SetActive(reward && !isCard && (reward->mst_item_id || reward->mst_achievement_id));
    card.Host()->SetActive(isCard);
    if (isCard) {
        CardUtility::SetIconM(card.Host(), CardOf(*reward), false);
        return CardUtility::GetName(reward->mst_card_id);
    }
    if (reward && reward->mst_item_id) {
        ItemUtility::AttachIconSprite(reward->mst_item_id, &picture);
        return ItemUtility::GetName(reward->mst_item_id, reward->item_type, reward->amount);
    }
    if (reward && reward->mst_achievement_id) {
        ProfileUtility::AttachAchivementSprite(reward->mst_achievement_id, &picture);
        return ProfileUtility::GetAchivementNameText(reward->mst_achievement_id);
    }
    return "";
}

// Looks at the item id alone: if it is 0, the reward is taken for a card.
std::string NameOf(const EventRewardItemStatus& reward) {
    if (!reward.mst_item_id) return CardUtility::GetName(reward.mst_card_id);
    return TextOf("eventview_login_bonus_item_2", ItemUtility::GetName(reward.mst_item_id), reward.amount);
}

void CardMarks::Show(const EventRewardItemStatus& card) const {
    // Ignores an index outside the list. Marks are switched on but not off, so the others must
    // already be hidden.
    const auto show = [](const std::vector<Ref<SceneObject>>& marks, int index) {
        if (index >= 0 && size_t(index) < marks.size()) marks[size_t(index)]->SetActive(true);
    };
    show(m_objIdolTypeIconList, int(card.idol_type) - 1);
    // Rarity 3 gives index 4, the first of its two marks. A value of 0 gives -2, which is ignored.
    show(m_objRarityList, 2 * (int(card.rarity) - 1));
}

}  // namespace Ovra::EventRewards

/*
 * Sets a day's picture and received mark on a panel that stands still.
 */
#include "screens/events/LoginBonusPanel.h"

#include "catalog/ItemUtility.h"
#include "engine/toolkit/Image.h"

namespace Ovra::Lumeth::LoginBonus {

void LoginBonusPanel::SetRewardData(int targetDay, const Connection::LoginBonusItemStatus& itemStatus) {
    // at() throws if the panel has no such day, also for a negative one.
    const IconImageInfo& day = rewardIcon.at(size_t(targetDay));
    // If the picture isn't in the cache, the previous one stays.
    if (ItemUtility::IsExistJacketSprite(itemStatus.mst_item_id))
        day.bonusIcon->sprite = ItemUtility::GetIconSpriteData(itemStatus.mst_item_id)->sprite;
    day.getIcon->Host()->SetActive(itemStatus.reward_item_state == Connection::RewardItemState::Achieved);
}

}  // namespace Ovra::Lumeth::LoginBonus

DESCRIBE(Ovra::Lumeth::LoginBonus::IconImageInfo, FIELDS(bonusIcon, getIcon))
DESCRIBE(Ovra::Lumeth::LoginBonus::LoginBonusPanel, FIELDS(rewardIcon))

/*
 * Fills one popup layout for two uses: the condition that opens an event's story, and the offer to
 * open it with an item. Both go through Show, which adds the single button, and ShowReward, which
 * fills the icon and amount. The answer reaches the caller through iOnHidden; nothing here acts on
 * it.
 */
#include "screens/storyselect/EventStoryInfoContent.h"

#include "catalog/ItemUtility.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "screens/storyselect/UnlockCondition.h"

namespace Ovra {

Ref<EventStoryInfoContent> EventStoryInfoContent::Show(const PopupButtonInfo& button, HiddenCallback onHidden, DestroyCallback onDestroyed) {
    const auto content =
        PopupManager::Instance()->ShowContent<EventStoryInfoContent>("Story/EventStoryInfoContent", std::move(onHidden), std::move(onDestroyed));
    // A null content is passed on to the caller, so both public methods check for it before they
    // fill the texts.
    if (content) content->ButtonInfoList.push_back(button);
    return content;
}

void EventStoryInfoContent::ShowReward(int item, int amount, Connection::ItemType type) const {
    ItemUtility::AttachIconSprite(item, irBonusImage_.Get());
    irBonus_->text = TextOf("story_popup_msg_02", ItemUtility::GetName(item), amount, ItemUtility::GetUnitByTypeId(type));
}

Ref<EventStoryInfoContent> EventStoryInfoContent::ShowEventOpenPopup(const Connection::EventStoryStatus& status, bool isEpilogue,
                                                                     HiddenCallback iOnHidden, DestroyCallback iOnDestroyed) {
    // One condition supplies both the button and the text, so the two can't disagree about how the
    // story is unlocked.
    const Lumeth::UnlockCondition condition = Lumeth::ConditionOf(status, isEpilogue);
    const auto content = Show(condition.Button(), std::move(iOnHidden), std::move(iOnDestroyed));
    if (!content) return nullptr;
    content->irCondition_->text = condition.popup;
    // An event without rewards leaves the bonus text and icon as the popup came. With several
    // rewards, just the first is shown.
    if (!status.reward_item_list.empty()) {
        const Connection::RewardItemStatus& reward = status.reward_item_list[0];
        content->ShowReward(reward.mst_item_id, reward.amount, reward.item_type);
    }
    return content;
}

Ref<EventStoryInfoContent> EventStoryInfoContent::ShowEventClosePopup(int, int, int, HiddenCallback iOnHidden, DestroyCallback iOnDestroyed) {
    constexpr int item = 10, count = 1;
    constexpr auto type = Connection::ItemType(1);
    // This button is fixed, while the one in ShowEventOpenPopup depends on the unlock condition.
    const auto content = Show({.ID = PopupAnswer::Ok, .Type = PopupButtonType::Red, .TextKey = "story_event_popup_btn_00"}, std::move(iOnHidden),
                              std::move(iOnDestroyed));
    if (!content) return nullptr;
    content->irCondition_->text = TextOf("story_event_01", ItemUtility::GetName(item), ItemUtility::GetUnitByTypeId(type, count));
    // Uses the reward's place for the item to be spent: its icon, its name and an amount of 1.
    content->ShowReward(item, count, type);
    return content;
}

}  // namespace Ovra

DESCRIBE(Ovra::EventStoryInfoContent, FIELDS(irCondition_, irBonus_, irBonusImage_))

/*
 * Shows the unlock condition and reward of a memorial, an episode or a blog story in one layout.
 * The three public methods differ in the condition's text and pass it with the reward list to
 * Show. Show keeps both in the content, and Initialize later turns them into texts and an icon, so
 * it has to run after Show has stored them.
 */
#include "screens/storyselect/IdolStoryInfoContent.h"

#include "catalog/CardUtility.h"
#include "catalog/IdolUtility.h"
#include "catalog/ItemUtility.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"

namespace Ovra {

// Takes the text and the list by value and moves them into the content, so the popup doesn't
// depend on the caller's status object while it is open.
Ref<IdolStoryInfoContent> IdolStoryInfoContent::Show(std::string condition, std::vector<Connection::RewardItemStatus> rewards,
                                                     HiddenCallback onHidden, DestroyCallback onDestroyed) {
    const auto content =
        PopupManager::Instance()->ShowContent<IdolStoryInfoContent>("Story/IdolStoryInfoContent", std::move(onHidden), std::move(onDestroyed));
    // The callers pass this null on; ShowMemorialPopup checks it before it adds its button.
    if (!content) return nullptr;
    content->condition_ = std::move(condition);
    content->rewards_ = std::move(rewards);
    return content;
}

Ref<IdolStoryInfoContent> IdolStoryInfoContent::ShowMemorialPopup(const Connection::MemorialStatus& iMemorial, HiddenCallback iOnHidden,
                                                                  DestroyCallback iOnDestroyed) {
    const auto content = Show(TextOf("story_idol_10_popup_msg_00", iMemorial.release_affection), iMemorial.reward_item_list, std::move(iOnHidden),
                              std::move(iOnDestroyed));
    // Of the three kinds, memorials alone get an Ok button here, as they alone offer a way to go
    // on from the popup.
    if (content) content->ButtonInfoList.push_back({.ID = PopupAnswer::Ok, .Type = PopupButtonType::Red, .TextKey = "common_popup_btn_live"});
    return content;
}
Ref<IdolStoryInfoContent> IdolStoryInfoContent::ShowEpisodePopup(const Connection::EpisodeStatus& iEpisode, HiddenCallback iOnHidden,
                                                                 DestroyCallback iOnDestroyed) {
    return Show(TextOf("story_idol_11_popup_msg_00", CardUtility::GetName(iEpisode.mst_card_id)), iEpisode.reward_item_list, std::move(iOnHidden),
                std::move(iOnDestroyed));
}
Ref<IdolStoryInfoContent> IdolStoryInfoContent::ShowBlogStoryPopup(const Connection::CostumeAdvStatus& iBlog, HiddenCallback iOnHidden,
                                                                   DestroyCallback iOnDestroyed) {
    return Show(TextOf("story_idol_16", IdolUtility::GetFullName(iBlog.mst_idol_id)), iBlog.reward_item_list, std::move(iOnHidden),
                std::move(iOnDestroyed));
}

void IdolStoryInfoContent::Initialize() {
    ViewPopupContentBase::Initialize();
    irCondition_->text = condition_;
    // Thumb and name are reset before the check below, so the early return leaves no placeholder
    // name in the layout.
    irRewardThumb_->color = Color();
    irRewardName_->text = "";
    // An empty list and a first entry with item id 0 both count as no reward. The second test is
    // reached only if the list has an entry.
    if (rewards_.empty() || !rewards_[0].mst_item_id) return;
    const Connection::RewardItemStatus& first = rewards_[0];
    ItemUtility::AttachIconSprite(first.mst_item_id, irRewardThumb_.Get());
    // Name, amount and unit go into the text in this order; further entries of the list aren't
    // shown.
    irRewardName_->text =
        TextOf("story_popup_msg_02", ItemUtility::GetName(first.mst_item_id), first.amount, ItemUtility::GetUnitByTypeId(first.item_type));
}

}  // namespace Ovra

DESCRIBE(Ovra::IdolStoryInfoContent, FIELDS(irCondition_, irRewardName_, irRewardThumb_))

/*
 * Shows a single reward with its rank letter, its condition, its picture and its amount. The text
 * functions are static, so that other screens can word such rewards in the same way. RewardLists
 * sorts a course's rewards by goal for callers that index them with Goal.
 */
#include "screens/songs/SongRewardItemContent.h"

#include "catalog/ItemUtility.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"

namespace Ovra {

// The order must match Goal. The spans own nothing, so iReward has to outlive their use.
std::array<std::span<const Connection::SongRewardItem>, 3> RewardLists(const Connection::CourseRewardStatus& iReward) {
    return {iReward.score_reward_item_list, iReward.combo_reward_item_list, iReward.clear_reward_item_list};
}

// Score gives live_sr_popup_dtl_01, Clear gives live_sr_popup_dtl_03.
std::string SongRewardItemContent::ButtonTextKey(Goal iGoal) { return Format("live_sr_popup_dtl_0{0}", int(iGoal) + 1); }

std::string SongRewardItemContent::GetTerms(const Connection::SongRewardItem& iReward, Goal iGoal) {
    // The conditions follow the button texts, hence the 4: Score gives live_sr_popup_dtl_04, Clear
    // gives live_sr_popup_dtl_06.
    return TextOf(Format("live_sr_popup_dtl_0{0}", int(iGoal) + 4), iReward.threshold);
}

std::string SongRewardItemContent::GetItemText(const Connection::RewardItemStatus& iReward) {
    const std::string name = ItemUtility::GetName(iReward.mst_item_id);
    // Money has a text of its own, which takes the amount before the name. Other items show name,
    // amount and unit, with 1200 written as 1,200.
    if (iReward.item_type == Connection::ItemType::Money) return TextOf("live_sr_popup_dtl_08", iReward.amount, name);
    return Format("{0} <color=#FF0098>{1:#,0}</color> {2}", name, iReward.amount, ItemUtility::GetUnitByTypeId(iReward.item_type));
}

Ref<SongRewardItemContent> SongRewardItemContent::ShowPopup(Rank iRank, Goal iGoal, const Connection::SongRewardItem& iReward,
                                                            HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    const auto content =
        PopupManager::Instance()->ShowContent<SongRewardItemContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    // Indexed by Rank, so the order must match the enum, and iRank must be below Rank::Num.
    static constexpr const char* letters[] = {"C", "B", "A", "S"};
    content->irKomidashi_->text = TextOf("live_sr_popup_dtl_00", letters[int(iRank)]);
    // Goal::Num stands for no goal and leaves the template's text in place.
    if (iGoal < Goal::Num) content->irTarget_->text = GetTerms(iReward, iGoal);
    content->irItemText_->text = GetItemText(iReward.reward);
    const auto icon = ItemUtility::GetIconSpriteData(iReward.reward.mst_item_id);
    content->irJacket_->sprite = icon->sprite;
    // Until the picture is loaded the image is fully transparent, so that no blank area shows.
    content->irJacket_->color = {1, 1, 1, icon->loaded ? 1.0f : 0.0f};
    return content;
}

}  // namespace Ovra

DESCRIBE(Ovra::SongRewardItemContent, FIELDS(irKomidashi_, irTarget_, irJacket_, irItemText_))

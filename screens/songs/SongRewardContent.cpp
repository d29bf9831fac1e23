/*
 * Fills a popup with the player's results in one course and with a button for each reward.
 * ShowPopup splits the rewards by goal and hands each list with its buttons to ShowRewards. A
 * click on a button starts ShowDetail, which opens the popup of that single reward and waits for
 * its answer.
 */
#include "screens/songs/SongRewardContent.h"

#include <algorithm>

#include "assets/SpritePack.h"
#include "catalog/ItemUtility.h"
#include "catalog/SongUtility.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/PopupManager.h"
#include "ui/controls/OvraButton.h"
#include "ui/core/Extensions.h"

namespace Ovra {

using Connection::SongRewardItem;

std::vector<int> SongRewardContent::GetItems(const Connection::CourseRewardStatus& iCourseReward) {
    std::vector<int> items;
    // Pointers spare a copy of the three lists. With clears {5, 7}, combos {7} and scores {9, 5}
    // the result is {5, 7, 9}.
    for (const auto* list : {&iCourseReward.clear_reward_item_list, &iCourseReward.combo_reward_item_list, &iCourseReward.score_reward_item_list})
        for (const SongRewardItem& item : *list)
            if (!std::ranges::count(items, item.reward.mst_item_id)) items.push_back(item.reward.mst_item_id);
    return items;
}

Ref<SongRewardContent> SongRewardContent::ShowPopup(int iSongId, const Connection::CourseStatus& iCourse,
                                                    const Connection::CourseRewardStatus& iCourseReward, HiddenCallback iOnHiddenCallback,
                                                    DestroyCallback iOnDestroyCallback) {
    const auto content =
        PopupManager::Instance()->ShowContent<SongRewardContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    content->irTitle_->text = SongUtility::GetName(iSongId);
    SpritePack::Load("liveCourseSpritePack")->Paste(iCourse.course_id, content->irCourse_);
    content->irHiScore_->text = TextOf("live_sr_00", iCourse.score);
    content->irMaxCombo_->text = TextOf("live_sr_10", iCourse.combo);
    content->irClearNum_->text = TextOf("live_sr_20", iCourse.clear);
    // The spans point into iCourseReward and follow the order of Goal: 0 is Score, 1 is Combo, 2
    // is Clear.
    const auto lists = RewardLists(iCourseReward);
    content->ShowRewards(Goal::Score, lists[0], content->irScoreTarget_, iCourse.score_rank);
    content->ShowRewards(Goal::Combo, lists[1], content->irComboTarget_, iCourse.combo_rank);
    content->ShowRewards(Goal::Clear, lists[2], content->irClearTarget_, iCourse.clear_rank);
    return content;
}

// Pairs rewards and buttons by position, and the shorter of the two ends the loop. Buttons without
// a reward keep the state of the template.
void SongRewardContent::ShowRewards(Goal goal, std::span<const SongRewardItem> rewards, std::span<const Ref<OvraButton>> buttons, int reached) {
    for (size_t rank = 0; rank < std::min(rewards.size(), buttons.size()); ++rank) {
        OvraButton& button = *buttons[rank];
        button.SetText(SongRewardItemContent::ButtonTextKey(goal), Vyxo::NumberFormat(rewards[rank].threshold));
        // The handler holds its own copy of the reward, because the span's data need not exist any
        // more when the player clicks.
        button.SetOnClickEvent([this, rank, goal, reward = rewards[rank]] { StartRoutine(ShowDetail(int(rank), goal, reward)); });
        ItemUtility::AttachIconSprite(rewards[rank].reward.mst_item_id, Vyxo::GetGUI(&button, "Reward").GetComponent<Image>().Get());
        // reached is the number of ranks attained. With 2, the buttons 0 and 1 keep their icon and
        // the later ones lose it. The icon is only switched off here, so the template must have it
        // on.
        if (int(rank) >= reached) Vyxo::GetGUI(&button, "Icon").SetActive(false);
    }
}

// The reward is taken by value because a routine may go on after its caller's variables are gone.
// rank must be below Rank::Num, as it picks the letter in the detail popup.
Routine SongRewardContent::ShowDetail(int rank, Goal goal, SongRewardItem reward) {
    // Lives as long as the routine, so the window stays locked until the detail popup is answered.
    const WindowLock lock(Window);
    co_await AnswerTo(SongRewardItemContent::ShowPopup(SongRewardItemContent::Rank(rank), goal, reward));
}

}  // namespace Ovra

DESCRIBE(Ovra::SongRewardContent,
         FIELDS(irTitle_, irCourse_, irHiScore_, irMaxCombo_, irClearNum_, irScoreTarget_, irComboTarget_, irClearTarget_))

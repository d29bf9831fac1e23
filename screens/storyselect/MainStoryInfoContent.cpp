/*
 * Shows a popup with the condition that still bars a main story and the rewards for reading it.
 * ShowPopup stores the story and its condition in the new content. Initialize turns them into the
 * header, the song panel and the number of rows, and the scroll list then asks RefreshElementEvent
 * to fill a row by its index. Both count the rows in the same way, as reward items plus
 * openCourseList_, so a change to one needs the same change in the other.
 */
#include "screens/storyselect/MainStoryInfoContent.h"

#include "catalog/ItemUtility.h"
#include "catalog/SongUtility.h"
#include "engine/core/Format.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/LocalData.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

Ref<MainStoryInfoContent> MainStoryInfoContent::ShowPopup(const Connection::MainStoryStatus& iStory, HiddenCallback iOnHidden,
                                                          DestroyCallback iOnDestroyed) {
    const auto content =
        PopupManager::Instance()->ShowContent<MainStoryInfoContent>("Story/MainStoryInfoContent", std::move(iOnHidden), std::move(iOnDestroyed));
    if (!content) return nullptr;
    // Initialize reads story_ and condition_, so both must be set before it runs.
    content->story_ = iStory;
    content->condition_ = Lumeth::ConditionOf(iStory);
    content->ButtonInfoList = {{.ID = PopupAnswer::Cancel, .ClickSE = PopupButtonClickSE::Cancel, .TextKey = "common_popup_btn_cancel"},
                               content->condition_.Button()};
    return content;
}

void MainStoryInfoContent::Initialize() {
    ViewPopupContentBase::Initialize();
    const auto data = LocalData::Instance();
    irLvThr_->text = condition_.popup;
    irUnlockSong->SetActive(condition_.song);
    // Kept in a member because RefreshElementEvent pastes from it later, long after Initialize has
    // returned.
    idolTypeSpritePack_ = SpritePack::Load("IdolTypeSpritePack");
    if (condition_.song) {
        irSongName_->text = SongUtility::GetName(condition_.song);
        SongUtility::AttachJacketSprite(condition_.song, irJacket_.Get());
        // Without a status for the song, its type mark stays as it is.
        if (const auto* song = SongUtility::GetStatus(condition_.song)) idolTypeSpritePack_->Paste(int(song->idol_type), irSongType_.Get());
    } else {  // no song is needed: the list of rewards also uses the space of irUnlockSong
        const auto song = Vyxo::GetGUI(irUnlockSong), heading = Vyxo::GetGUI(this, "Heading"), list = Vyxo::GetGUI(irScroll_->Host());
        // Heading and list shift by the height of the song panel, and the list grows by the same
        // amount: with a panel of 100, Y and height both gain 100.
        heading.SetPositionY(heading.GetPositionY() + song.GetHeight());
        list.SetPositionY(list.GetPositionY() + song.GetHeight());
        list.SetHeight(list.GetHeight() + song.GetHeight());
    }
    const bool isNewSong = !SongUtility::GetStatus(story_.reward_song_id);
    const int courses = isNewSong ? data->GetInt("param_song_defalut_open_course_num", 0) : 0;
    // The list must be full before the row count below is taken from it. With 3 items and 2
    // courses the scroll gets 5 rows.
    for (int i = 0; i < courses; ++i) openCourseList_.push_back(data->GetInt(Format("param_song_defalut_open_course_{0}", i), 1));
    irScroll_->SetScrollItemVal(int(story_.reward_item_list.size() + openCourseList_.size()));
    irScroll_->ResetScroll();
    irScroll_->SetScrollPosition(0);
}

// The list shows first the reward items, then the courses of the reward song.
void MainStoryInfoContent::RefreshElementEvent(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    const auto row = Vyxo::GetGUI(iElementObject.Get());
    const size_t index = size_t(iElementIndex), items = story_.reward_item_list.size();
    // A negative index becomes a huge size_t, so this one test rejects it as well.
    if (index >= items + openCourseList_.size()) return;
    const auto thumb = row.GetGUI("Thumb").Image;
    row.GetGUI("Song").SetActive(index >= items);
    row.GetGUI("Title").SetPositionY(index < items ? -31 : -14);  // items have no second line, so their title is in the middle
    if (index < items) {
        const Connection::RewardItemStatus& item = story_.reward_item_list[index];
        row.GetGUI("Title").SetText(
            TextOf("story_popup_msg_02", ItemUtility::GetName(item.mst_item_id), item.amount, ItemUtility::GetUnitByTypeId(item.item_type)));
        ItemUtility::AttachIconSprite(item.mst_item_id, thumb.Get());
        return;
    }
    row.GetGUI("Title").SetText(TextOf("story_main_26"));
    // Course rows start after the items: with 3 items, row 3 shows openCourseList_[0].
    row.GetGUI("Song/Text")
        .SetText(TextOf("story_main_27", SongUtility::GetName(story_.reward_song_id),
                        TextOf(Format("live_course_{0:D2}", openCourseList_[index - items]))));
    // Course rows exist only if SongUtility has no status for the song, so its type must come from
    // the story's own data.
    idolTypeSpritePack_->Paste(int(story_.reward_song.idol_type), row.GetGUI("Song/Type").Image.Get());
    SongUtility::AttachJacketSprite(story_.reward_song.resource_id, thumb.Get());
}

}  // namespace Ovra

DESCRIBE(Ovra::MainStoryInfoContent, FIELDS(irLvThr_, irSongName_, irJacket_, irSongType_, irScroll_, irUnlockSong), HANDLERS(RefreshElementEvent))

/*
 * Opens a popup with the ranking of one song's course and fills its scroll list row by row.
 * ShowPopup copies the rankers into rankingList_, which Initialize counts and RefreshElementEvent
 * reads whenever the list asks for a row. The order of the given rankers is the order of the
 * places, as nothing here sorts them.
 */
#include "screens/songs/SongRankingContent.h"

#include "catalog/SongUtility.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

Ref<SongRankingContent> SongRankingContent::ShowPopup(int iSongId, Connection::LiveCourse iLiveCourse,
                                                      const std::vector<Connection::UserSummary>& iRankerList, HiddenCallback iOnHiddenCallback,
                                                      DestroyCallback iOnDestroyCallback) {
    const auto content =
        PopupManager::Instance()->ShowContent<SongRankingContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    content->irTitle_->text = SongUtility::GetName(iSongId);
    SpritePack::Load("liveCourseSpritePack")->Paste(int(iLiveCourse), content->irCourse_);
    for (int place = 0; place < int(iRankerList.size()); ++place) content->rankingList_.push_back({iRankerList[size_t(place)], place, 1000 - place});
    return content;
}

// Reads the size of rankingList_ once, so the list must be filled before this runs. Entries added
// later would change neither the item count nor the notice for an empty list.
void SongRankingContent::Initialize() {
    ViewPopupContentBase::Initialize();
    pRankSpritePack_ = SpritePack::Load("PRankSpritePack");
    irNothing_->SetActive(rankingList_.empty());
    // The callback is in place before the item count is set, so that rows asked for from then on
    // get filled.
    irScroll_->RefreshElementCallback.Add(this,
                                          [this](int item, int page, const Ref<SceneObject>& element) { RefreshElementEvent(item, page, element); });
    irScroll_->SetScrollItemVal(int(rankingList_.size()));
    irScroll_->SetScrollPosition(0);
}

void SongRankingContent::RefreshElementEvent(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    // An item beyond the list leaves its row untouched.
    if (iElementIndex >= int(rankingList_.size())) return;
    const RankingParamater& entry = rankingList_[size_t(iElementIndex)];
    const auto row = Vyxo::GetGUI(iElementObject.Get());
    const int place = iElementIndex + 1;
    const auto show = [&](const char* child, const std::string& text) {
        if (const auto gui = row.GetGUI(child)) gui.SetText(text);
    };
    if (const auto name = row.GetGUI("Name")) name.SetPlainText(entry.user.name);
    show("Achievement/Text", std::to_string(entry.user.mst_achievement_id));
    if (const auto rank = row.GetGUI("Rank")) {
        rank.Image->sprite = pRankSpritePack_->Get(int(entry.user.producer_rank));
        rank.Image->color = {1, 1, 1, 1};
    }
    // The first three places have texts of their own, the others share one that takes the number:
    // place 2 uses live_ranking_02, place 7 uses live_ranking_04 with 7.
    show("ScoreRank", place <= 3 ? TextOf(Format("live_ranking_{0:D2}", place)) : TextOf("live_ranking_04", place));
    show("Score", TextOf("live_info_00_popup_00", entry.score));
}

}  // namespace Ovra

DESCRIBE(Ovra::SongRankingContent, FIELDS(irTitle_, irCourse_, irScroll_, irNothing_))

/*
 * Shows a popup with the songs that make up a live point total, best first. ShowPopup sorts the
 * list and leaves it with the total in static members, from which Initialize fills the header and
 * sizes the scroll list. The scroll list then calls RefreshElementEvent to fill a row from the
 * song at its index.
 */
#include "screens/songs/LivePointContent.h"

#include <algorithm>
#include <tuple>

#include "catalog/SongUtility.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

using Connection::LpSongStatus;

void LivePointContent::Sort(Points& list) {
    // Negating lp sorts it downwards while sort_id goes upwards: (lp 50, id 3), (70, 9), (50, 1)
    // become (70, 9), (50, 1), (50, 3).
    std::ranges::stable_sort(list, {}, [](const LpSongStatus& song) { return std::tuple(-song.lp, song.sort_id); });
}

Ref<LivePointContent> LivePointContent::ShowPopup(Points iList, int lp, HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    // The static data must be in place before ShowContent, since Initialize takes no arguments.
    Sort(iList);
    dataLpStatus_ = std::move(iList);
    iLp_ = lp;
    return PopupManager::Instance()->ShowContent<LivePointContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
}

void LivePointContent::Initialize() {
    ViewPopupContentBase::Initialize();
    rankingIconSpritePack_ = SpritePack::Load("RankingIconSpritePack");
    typeIconSpritePack_ = SpritePack::Load("IdolTypeSpritePack");
    liveCourseSpritePack_ = SpritePack::Load("LiveCourseSpritePack");
    irSumLp_->text = Vyxo::NumberFormat(iLp_);
    irNoMsg->SetActive(dataLpStatus_.empty());
    // Added before the item count is set, so a refresh raised by that call already finds its
    // handler.
    irScroll_->RefreshElementCallback.Add(this,
                                          [this](int item, int page, const Ref<SceneObject>& element) { RefreshElementEvent(item, page, element); });
    irScroll_->SetScrollItemVal(int(dataLpStatus_.size()));
    irScroll_->SetScrollPosition(0);
}

void LivePointContent::RefreshElementEvent(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    const LpSongStatus& song = dataLpStatus_.at(size_t(iElementIndex));
    const auto row = Vyxo::GetGUI(iElementObject.Get());
    // The list is sorted, so the row index doubles as the index of the rank icon.
    rankingIconSpritePack_->Paste(iElementIndex, row.GetGUI("Rank").Image);
    SongUtility::AttachJacketSprite(song.mst_song_id, row.GetGUI("Jacket").Image);
    row.GetGUI("Warning").SetActive(!song.is_playable);
    row.GetGUI("Lp").SetText(TextOf("live_lp_songsel_01", song.lp));
    row.GetGUI("Lv").SetText(Format(TextOf("live_frame_0") + " {0}", song.level));
    row.GetGUI("Title").SetText(SongUtility::GetName(song.mst_song_id));
    typeIconSpritePack_->Paste(int(song.idol_type), row.GetGUI("Type").Image);
    liveCourseSpritePack_->Paste(int(song.course), row.GetGUI("Course").Image);
}

}  // namespace Ovra

DESCRIBE(Ovra::LivePointContent, FIELDS(irSumLp_, irNoMsg, irScroll_))

/*
 * Fills the frame from a Data object and fades it in and out through one group. SetData changes
 * the contents only; Show applies the display type and then fades in. OnWake must have run first,
 * since it gets the group and the rank sprites.
 */
#include "screens/songs/CenterSongFrame.h"

#include "engine/core/SceneObject.h"
#include "engine/motion/Tween.h"
#include "engine/toolkit/Group.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"

namespace Ovra::Lumeth::SongSelect {

void CenterSongFrame::OnWake() {
    canvasGroup_ = Host()->Get<Group>();
    scoreRanks_ = SpritePack::Load("ScoreRankSpritePack");
    comboRanks_ = SpritePack::Load("ComboRankSpritePack");
    clearRanks_ = SpritePack::Load("ClearRankSpritePack");
}

void CenterSongFrame::SetData(const Data& data) {
    irSongLP_->text = TextOf("live_lp_songsel_01", data.songLP);
    new_->SetActive(data.isNew);
    // A new event song shows only the mark for new songs.
    irEventSong_->SetActive(data.songType == Connection::SongType::Event && !data.isNew);
    download_->SetActive(data.isDownload);

    const auto showRank = [](Image& image, const SpritePack& pack, int rank) {
        // Rank 0 hides the image, and no sprite is looked up for it.
        image.Host()->SetActive(rank != 0);
        if (rank != 0) pack.Paste(rank, &image);
    };
    showRank(*irScoreRank_, *scoreRanks_, data.scoreRank);
    showRank(*irComboRank_, *comboRanks_, data.comboRank);
    showRank(*irClearRank_, *clearRanks_, data.clearRank);

    const size_t type = size_t(data.type);
    // Leaves on only the background whose index equals the type; empty entries are passed over.
    for (size_t i = 0; i < irTypeBg_.size(); ++i)
        if (irTypeBg_[i]) irTypeBg_[i]->SetActive(i == type);
    // A type without an entry in the list keeps the colours of the song before.
    if (type < irType2BgColor_.size()) irLpBg_->color = irRankBg_->color = irType2BgColor_[type];

    irEventSchedule_->Host()->SetActive(bool(data.bonusSprite));
    if (data.bonusSprite) irEventSchedule_->sprite = data.bonusSprite;
}

void CenterSongFrame::Refresh() { irSongTarget_->SetActive(displayType_ == DisplayType::Default); }

void CenterSongFrame::Show() {
    // Comes before the fade, so that a type set while the frame was hidden already counts when it
    // appears.
    Refresh();
    Fade(1);
}
void CenterSongFrame::Fade(float alpha) { Tween::Alpha(canvasGroup_.Get(), alpha, fadeTime); }

}  // namespace Ovra::Lumeth::SongSelect

DESCRIBE(Ovra::Lumeth::SongSelect::CenterSongFrame,
         FIELDS(fadeTime, new_, download_, irScoreRank_, irComboRank_, irClearRank_, irSongLP_, irSongTarget_, irTypeBg_, irType2BgColor_,
                irLpBg_, irRankBg_, irEventSchedule_, irEventSong_))

/*
 * Swaps the home's music for the preview cue of a song and brings the home's music back when the
 * preview is stopped. OnPlay fills playBack_ and songLength_ before it calls ShowPlaying(true).
 * OnStop does its work only while isPlay_ is set.
 */
#include "screens/songs/SoundBuyPlayerContent.h"

#include <algorithm>

#include "catalog/SongUtility.h"
#include "shell/scenes/LumethBGMPlayer.h"
#include "sound/SonexSoundUtility.h"
#include "sound/SoundManager.h"

namespace Ovra {

using Lumeth::LumethBGMPlayer;
using Sonex::SoundManager;

void SoundBuyPlayerContent::OnPlay() {
    const std::string sheet = SongUtility::GetCueSheetName(resourceId_);
    // Returns before any music is stopped, so the home's music plays on if the sheet isn't ready.
    if (!IsReady(sheet)) return;
    const auto music = LumethBGMPlayer::Instance();
    music->StopMainBGM();
    music->StopSoundPlayerBGM();
    playBack_ = SoundManager::Instance()->playBack(SoundManager::BGM, sheet, SongUtility::GetCueName(resourceId_) + "_preview", 0, false, true);
    // A negative total becomes 0: -1 gives 0, 90000 stays 90000.
    songLength_ = std::max<int64_t>(0, int64_t(SonexSoundUtility::GetTotalMilliSeconds(playBack_)));
    ShowPlaying(true);
}

void SoundBuyPlayerContent::OnStop() {
    if (!isPlay_) return;
    SoundManager::Instance()->stopBGM();
    ShowPlaying(false);
    const auto music = LumethBGMPlayer::Instance();
    music->StartMainBGM();
    music->PlaySection("navi");
}

}  // namespace Ovra

DESCRIBE(Ovra::SoundBuyPlayerContent)

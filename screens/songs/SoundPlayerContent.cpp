/*
 * Plays the chosen song through LumethBGMPlayer and records on a button click whether it should
 * stay as the home's music. SoundCheckButton reads that record when the song list closes.
 */
#include "screens/songs/SoundPlayerContent.h"

#include "catalog/SongUtility.h"
#include "engine/audio/CueSheet.h"
#include "session/GameData.h"
#include "shell/scenes/LumethBGMPlayer.h"
#include "sound/SoundManager.h"

namespace Ovra {

using Lumeth::LumethBGMPlayer;

void SoundPlayerContent::Initialize() {
    SongPlayerContent::Initialize();
    if (!SongUtility::GetStatus(songId_)) Hidden(PopupAnswer::Cancel);
}

void SoundPlayerContent::OnPlay() {
    const auto [sheet, cue] = LumethBGMPlayer::GetSoundPlayerCue(resourceId_);
    // Leaves the current music alone if the sheet isn't ready.
    if (!IsReady(sheet)) return;
    const auto music = LumethBGMPlayer::Instance();
    music->StopMainBGM();
    music->StartSoundPlayerBGM(songId_);
    // Fetched after the start, since OnStop stops the song through this playback.
    playBack_ = music->GetPlayback();
    const Cue* info = Sonex::SoundManager::getCueInfo(sheet, cue);
    // A cue without info gets length 0.
    songLength_ = info ? info->Milliseconds() : 0;
    ShowPlaying(true);
}

void SoundPlayerContent::OnStop() {
    if (!isPlay_) return;
    playBack_.Stop();
    ShowPlaying(false);
}

void SoundPlayerContent::OnClickButton(PopupAnswer answer) {
    // Written before the base handles the click; a stopped song stores 0.
    GameData::Instance()->playSongId_ = isPlay_ ? songId_ : 0;
    SongPlayerContent::OnClickButton(answer);
}

}  // namespace Ovra

DESCRIBE(Ovra::SoundPlayerContent)

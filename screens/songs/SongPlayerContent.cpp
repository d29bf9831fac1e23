/*
 * Plays a song in a popup and offers a download if its sound file is missing. ShowPlaying switches
 * between the states: it sets isPlay_, the time and the play and stop buttons. It reads whether
 * the download button is active, so dlBtn_ must be updated before each call. While isPlay_ is
 * true, ContentUpdate refreshes the time and notices the end of the song.
 */
#include "screens/songs/SongPlayerContent.h"

#include "catalog/SongUtility.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "shell/popups/MessagePopupUtility.h"
#include "sound/SonexSoundUtility.h"
#include "sound/SoundLoader.h"
#include "sound/SoundManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"

namespace Ovra {

Ref<SongPlayerContent> SongPlayerContent::Show(std::string_view path, HiddenCallback onHidden, DestroyCallback onDestroyed) {
    return PopupManager::Instance()->ShowContent<SongPlayerContent>(path, std::move(onHidden), std::move(onDestroyed));
}

void SongPlayerContent::Initialize() {
    ViewPopupContentBase::Initialize();
    const auto gui = Vyxo::GetGUI(this);
    gui.GetGUI("Title").SetText(SongUtility::GetName(songId_));
    SongUtility::AttachJacketSprite(resourceId_, gui.GetGUI("Jacket/Image").Image);
    gui.GetGUI("Desc/Scroll/Text").SetText(SongUtility::GetDesc(songId_));
    time_ = gui.GetGUI("Time/Text");
    playBtn_ = gui.GetGUI("PlayBtn");
    stopBtn_ = gui.GetGUI("StopBtn");
    dlBtn_ = gui.GetGUI("DLBtn");
    playBtn_.VyxoButton->SetOnClickEvent([this] { OnPlay(); });
    stopBtn_.VyxoButton->SetOnClickEvent([this] { OnStop(); });
    dlBtn_.VyxoButton->SetOnClickEvent([this] { OnDownLoad(); });
    dlBtn_.SetActive(!SongUtility::IsBGMFileExists(resourceId_));
    ShowPlaying(false);
}

// The cue sheet is added only if the file exists. If either step fails, the download button comes
// back in place of play and stop.
bool SongPlayerContent::IsReady(std::string_view sheet) {
    if (SongUtility::IsBGMFileExists(resourceId_) && Sonex::SoundManager::Instance()->AddCueSheet(sheet)) return true;
    dlBtn_.SetActive(true);
    ShowPlaying(false);
    return false;
}

void SongPlayerContent::ShowPlaying(bool isPlaying) {
    isPlay_ = isPlaying;
    SetPlayTime(0, isPlaying ? songLength_ : 0);
    playBtn_.SetActive(!isPlaying && !dlBtn_.Active());
    stopBtn_.SetActive(isPlaying);
}

void SongPlayerContent::ContentUpdate() {
    if (!isPlay_) return;
    if (playBack_.GetStatus() == Playback::Status::Removed) return OnStop();  // the song has ended
    // A length of 0 or less is ignored, so songLength_ keeps its last value until the playback
    // reports a real one.
    if (const auto length = int64_t(SonexSoundUtility::GetTotalMilliSeconds(playBack_)); length > 0) songLength_ = length;
    SetPlayTime(playBack_.Position(), songLength_);
}

void SongPlayerContent::SetPlayTime(int64_t iCur, int64_t length) {
    // Times are in milliseconds: 83456 is split into 1 minute and 23 seconds, and the rest is cut
    // off.
    time_.SetText(TextOf(TimeKey(), iCur / 60000, iCur / 1000 % 60, length / 60000, length / 1000 % 60));
}

void SongPlayerContent::OnDownLoad() {
    // Disabled before the routine starts, so a second tap can't begin another download.
    dlBtn_.VyxoButton->SetEnable(false);
    StartRoutine(Download());
}

Routine SongPlayerContent::Download() {
    // Lasts until the routine ends, thus through the wait for the loader.
    const WindowLock lock(Window);
    const auto sounds = Sonex::SoundManager::Instance();
    const auto loader = sounds->Song3SoundLoader;
    // The loader belongs to the sound manager and outlives this popup, so it is cleared before the
    // new name is set.
    loader->Clear();
    loader->CueSheetName = SongUtility::GetCueSheetName(resourceId_);
    co_await loader->LoadSong3();
    // A finished download isn't enough: the sheet must also be added. Otherwise the button is
    // enabled for another try.
    if (loader->Error.empty() && sounds->AddCueSheet(loader->CueSheetName)) {
        dlBtn_.SetActive(false);
        ShowPlaying(false);
    } else {
        dlBtn_.VyxoButton->SetEnable(true);
        MessagePopupUtility::ShowDownloadErrorPopup();
    }
}

}  // namespace Ovra

DESCRIBE(Ovra::SongPlayerContent)

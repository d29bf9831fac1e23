/*
 * Fills two dropdowns with the registered cue sheets and the cues of the selected one, and plays
 * the selected cue in three ways. Begin prepares the sound system, then the sheet list, then the
 * cue list, and each handler checks how far that has come before it acts. Chosen turns the two
 * dropdown positions into names for all the ways of playing. The three volumes are sent to the
 * sound system in every frame once it is initialized.
 */
#include "debug/DebugSoundPlayer.h"

#include "assets/AssetBundleManager.h"
#include "engine/audio/SoundRegistry.h"
#include "engine/core/Format.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Scenes.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/toolkit/Dropdown.h"
#include "engine/toolkit/Text.h"
#include "sound/GeneralSoundLoader.h"
#include "sound/LiveSoundManager.h"
#include "sound/SoundLists.h"
#include "sound/SoundManager.h"
#include "sound/TavicInterruptWatcher.h"

namespace Ovra {

using Sonex::LiveSoundManager;
using Sonex::SoundManager;

static std::vector<std::string> CuesOf(const std::string& sheet) {
    std::vector<std::string> names;
    // A sheet that isn't registered gives an empty list.
    if (const auto* entry = SoundRegistry::Find(sheet))
        for (const Cue& cue : entry->sheet->Cues()) names.push_back(cue.name);
    return names;
}

Routine DebugSoundPlayer::Begin() {
    sheets_ = Scenes::FindObject("Canvas/Dropdown")->Get<Dropdown>();
    cues_ = Scenes::FindObject("Canvas/CueDropDown")->Get<Dropdown>();
    co_await AssetBundles::AssetBundleManager::InitDefaultSettings();
    const auto sounds = SoundManager::Instance();
    co_await sounds->initialize();
    // From here on OnStep sends the volumes, so they are raised from 0 to 1 in the next line,
    // before the next wait.
    hasSound_ = true;
    LiveTAPVol = LiveSEVol = LiveBGMVol = 1;
    co_await sounds->GeneralSoundLoader->LoadAndAddAll();
    // After a failed load `ops` stays nullopt, which makes the handlers do nothing.
    if (!sounds->GeneralSoundLoader->Error.empty()) co_return;
    ops.emplace();
    for (const std::string& name : SoundRegistry::Names()) ops->emplace_back(Files::NameOf(name));
    sheets_->AddOptions(*ops);
    // Fills the cue list for the sheet selected at the start, without waiting for a choice.
    onChanged();
    WatchOutput();
}

void DebugSoundPlayer::WatchOutput() {
    const Ref<Text> status = Scenes::FindObject("Canvas/Text")->Get<Text>();
    const auto tell = [status](const char* form) {
        // The inner function holds its own copies of the text reference and the form, because it
        // is called long after this method has returned. The text may be gone by then, hence the
        // check.
        return [status, form] {
            if (status) status->text = Format(form, FrameTime::RealTime());
        };
    };
    const auto watcher = SoundManager::Instance()->TavicInterruptWatcher;
    watcher->AddOnStopped(tell("t:{0:f2} stopped"));
    watcher->AddOnResumed(tell("t:{0:f2} resumed"));
}

void DebugSoundPlayer::OnStep() {
    if (!hasSound_) return;
    LiveSoundManager::UpdateLiveBgmCategoryVolume(LiveBGMVol);
    LiveSoundManager::UpdateLiveSECategoryVolume(LiveSEVol);
    LiveSoundManager::UpdateLiveTAPCategoryVolume(LiveTAPVol);
}

void DebugSoundPlayer::onChanged() {
    // The cast turns a negative index into a huge number, so one comparison rejects both ends.
    if (!ops || size_t(sheets_->Index()) >= ops->size()) return;
    cuenames = CuesOf((*ops)[size_t(sheets_->Index())]);
    cues_->ClearOptions();
    cues_->AddOptions(*cuenames);
}

auto DebugSoundPlayer::Chosen() const -> std::optional<Choice> {
    if (!ops || !cuenames || size_t(cues_->Index()) >= cuenames->size()) return {};
    return Choice{(*ops)[size_t(sheets_->Index())], (*cuenames)[size_t(cues_->Index())]};
}

void DebugSoundPlayer::play() {
    const auto chosen = Chosen();
    if (!chosen) return;
    SoundManager::Instance()->stopSE();
    SoundManager::Instance()->playDirectSE(chosen->sheet, chosen->cue);
}

Routine DebugSoundPlayer::playCoroutine() {
    // Allows the lists one more frame; if they are still missing, Chosen returns nothing and no
    // sound is played.
    if (!ops || !cuenames) co_await NextFrame();
    // Chosen copies the names before the wait below, so another selection made while the sounds
    // stop doesn't change what is played.
    const auto chosen = Chosen();
    if (!chosen) co_return;
    co_await SoundManager::Instance()->safeStopAll();
    SoundManager::Instance()->playDirectSE(chosen->sheet, chosen->cue);
}

Routine DebugSoundPlayer::PlayNostopCoroutine() {
    if (!ops || !cuenames) co_await NextFrame();
    if (const auto chosen = Chosen()) SoundManager::Instance()->playOneShot(SoundManager::BGM, chosen->sheet, chosen->cue, 0);
}

void DebugSoundPlayer::TextDumpToTemporaryCachePath() {
    if (!ops) return;
    SonexDump dump;
    // Looks up every sheet anew, so the dump doesn't depend on the selection.
    for (const std::string& sheet : *ops) dump.sonexdumpdatas.push_back({sheet, CuesOf(sheet)});
    Files::Replace(Files::Join(Files::TemporaryFolder(), "sonextesting.json"), Json::Write(dump, Json::Style::Indented));
}

}  // namespace Ovra

DESCRIBE(Ovra::DebugSoundPlayer, FIELDS(LiveSEVol, LiveBGMVol, LiveTAPVol),
         HANDLERS(onChanged, play, runPlay, RunPlayNoStop, TextDumpToTemporaryCachePath))

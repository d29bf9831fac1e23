/*
 * Runs the sounds of a live on nine sources: music, effects, ambience, looping effects and five
 * for singers. Initialize must come first, since it finds or creates the sources that most other
 * methods use unchecked. PlayBack and PlaySong choose a source and hand it to StartCue, while the
 * Update methods set the volumes of mixer categories, apart from those of the sources.
 */
#include "sound/LiveSoundManager.h"

#include <algorithm>
#include <stdexcept>

#include "engine/audio/MixSettings.h"
#include "engine/core/Scenes.h"

namespace Sonex {
namespace {

// The more singers, the quieter each one: a trio gets 0.71. The index is the number of singers
// less one.
constexpr float ParallelSongVolumes[] = {1, 0.89f, 0.71f, 0.67f, 0.59f};  // for 1 to 5 singers

}  // namespace

void LiveSoundManager::Initialize() {
    SceneObject* keeper = Scenes::FindObject("DontDestroyObjects");
    // Without the keeper object the sources stay null.
    if (!keeper) return;
    SceneObject* object = keeper->Find("LiveSoundComponents");
    // The sources are created once, under an object kept for this purpose; later calls find it and
    // use the same ones again.
    if (!object) {
        object = SceneObject::Create("LiveSoundComponents", keeper);
        for (size_t i = 0; i < AllSources().size(); ++i) object->Add<CustomSoundSource>();
    }
    const auto sources = object->GetAll<CustomSoundSource>();
    // The position decides the role: 0 to 3 are the single sources, and the singers start at 4.
    // AllSources lists them in the same order, so change both together.
    SoundSourceBGM = sources.at(0);
    SoundSourceSE = sources.at(1);
    SoundSourceEnv = sources.at(2);
    SoundSourceSELoop = sources.at(3);
    std::copy_n(sources.begin() + 4, SoundSourceSong3Parallel.size(), SoundSourceSong3Parallel.begin());
    // Also undoes the volumes of 0 or 0.8 that MuteSong left on reused sources.
    for (auto* source : sources) source->SetVolume(1);
    SoundSourceSE->AttachFader();
    SoundSourceSE->SetFadeOut(1000);  // milliseconds; applause fades out when the live ends, instead of breaking off
}

void LiveSoundManager::UpdateLiveBgmCategoryVolume(float val) {
    for (const char* category : {"song_option", "vocal_option", "voice_live_option"}) MixSettings::SetCategoryVolume(category, val);
}
void LiveSoundManager::UpdateLiveSECategoryVolume(float val) {
    for (const char* category : {"se_live_option", "crowd_option"}) MixSettings::SetCategoryVolume(category, val);
}
void LiveSoundManager::UpdateLiveTAPCategoryVolume(float val) { MixSettings::SetCategoryVolume("se_tap_option", val); }

void LiveSoundManager::UpdateParallelSongVolume(int num) {
    // Checked before anything is stored, so a wrong number leaves the earlier volume in force.
    if (num < 1 || num > int(std::size(ParallelSongVolumes))) throw std::invalid_argument("unknown param");
    // Kept because PlaySong passes it to StartCue. Set the number of singers before starting their
    // songs.
    vocalProgCategoryVolume = ParallelSongVolumes[num - 1];
    MixSettings::SetCategoryVolume("vocal_prog", vocalProgCategoryVolume);
}

Playback LiveSoundManager::PlayBack(SOUND_SOURCE type, std::string_view cueSheet, std::string_view cueName, int startTime, bool isLoop, bool stop) {
    // Any type other than BGM, ENV and SE lands on the source for looping effects.
    const Ref<CustomSoundSource> source = type == BGM   ? SoundSourceBGM
                                          : type == ENV ? SoundSourceEnv
                                          : type == SE  ? SoundSourceSE
                                                        : SoundSourceSELoop;
    return StartCue(*source, cueSheet, cueName, startTime, isLoop, stop, 1);
}

Playback LiveSoundManager::PlaySong(SONG_SOUND_SOURCE position, std::string_view cueSheet, std::string_view cueName, int startTime, bool isLoop) {
    return StartCue(*SongSource(position), cueSheet, cueName, startTime, isLoop, false, vocalProgCategoryVolume);
}

// Muting leaves the song running, so the singer comes back in time with the others. The volume
// after that is 0.8, not the 1 from Initialize.
void LiveSoundManager::MuteSong(SONG_SOUND_SOURCE position, bool isMute) { SongSource(position)->SetVolume(isMute ? 0 : 0.8f); }

void LiveSoundManager::PlayDirectSE(std::string_view cueSheet, std::string_view cueName) {
    // An empty cue name means no sound. The check of the source allows calls before Initialize.
    if (!cueName.empty() && SoundSourceSE) StartCue(*SoundSourceSE, cueSheet, cueName);
}

// Returns the array's own element, not a copy.
Ref<CustomSoundSource>& LiveSoundManager::SongSource(SONG_SOUND_SOURCE position) { return SoundSourceSong3Parallel[SongSlot(position)]; }

std::array<Ref<CustomSoundSource>, 9> LiveSoundManager::AllSources() const {
    std::array<Ref<CustomSoundSource>, 9> all{SoundSourceBGM, SoundSourceSE, SoundSourceEnv, SoundSourceSELoop};
    std::ranges::copy(SoundSourceSong3Parallel, all.begin() + 4);
    return all;
}

void LiveSoundManager::PauseAll() {
    for (auto& source : AllSources()) source->Pause(true);
}
void LiveSoundManager::ResumeAll() {
    for (auto& source : AllSources()) source->Pause(false);
}

void LiveSoundManager::StopSongSoundSource() {
    for (auto& source : SoundSourceSong3Parallel) {
        // Looping is switched off before the stop, so that it doesn't carry over to the next song
        // on this source.
        source->SetLoop(false);
        source->Stop();
    }
}

void LiveSoundManager::StopAll() {
    for (auto& source : {SoundSourceBGM, SoundSourceSE, SoundSourceEnv}) {
        source->SetLoop(false);
        source->Stop();
    }
    // The looping source is only stopped and keeps its loop setting, unlike the others.
    SoundSourceSELoop->Stop();
    StopSongSoundSource();
}

}  // namespace Sonex

DESCRIBE(CustomSoundSource)
DESCRIBE(Sonex::LiveSoundManager)

/*
 * Plays cues on ten sources, five for kinds of sound and five for singers. A call picks its source
 * with Source or SongSource, and StartCue then sets it up and starts it. Loop, volume and start
 * time belong to the source, so a method that doesn't set them plays with what an earlier call
 * left there. The sources exist only after initialize has run; playDirectSE, stopAll and
 * PitchChangeByTimeScale check for that, while the other methods that play, pause or stop rely on
 * it.
 */
#include "sound/SoundManager.h"

#include <algorithm>
#include <stdexcept>

#include "engine/audio/MixSettings.h"
#include "engine/audio/SoundRegistry.h"
#include "engine/audio/SoundRoot.h"
#include "engine/core/Random.h"
#include "engine/core/Scenes.h"
#include "engine/data/Files.h"
#include "sound/DataLoader.h"
#include "sound/DefaultAmbiLoader.h"
#include "sound/DefaultBGMInstLoader.h"
#include "sound/DefaultCommuVoiceLoader.h"
#include "sound/DefaultSystemSoundLoader.h"
#include "sound/GeneralSoundLoader.h"
#include "sound/IdolCodes.h"
#include "sound/LiveSoundManager.h"
#include "sound/SonexGeneralSoundUtility.h"
#include "sound/SonexSoundUtility.h"
#include "sound/SoundLoader.h"
#include "sound/TavicInterruptWatcher.h"

namespace Sonex {

// ---- start and end ----

std::string SoundManager::SettingsPath() {
    return Files::Join(Files::BuiltInFolder(),
                       Files::Join(Ovra::SonexSoundUtility::RootFolderID, "lumethquay" + std::string(MixSettings::Extension)));
}

// The root, the settings, the sources, the loaders and Live are each made only if they don't exist
// yet, so a second call keeps them and just fills the lists again.
Routine SoundManager::initialize() {
    SoundRoot* root = Scenes::FindFirst<SoundRoot>();
    if (!root) {
        SceneObject* object = SceneObject::Create("SoundRoot");
        object->Keep();
        root = object->Add<SoundRoot>();
    }
    root->settingsPath = SettingsPath();
    if (!MixSettings::IsRegistered(SettingsPath())) {
        MixSettings::Register(SettingsPath());
        MixSettings::AttachBuses("BusSetting_0");
        // After a fresh registration the sources are added one frame later, so a caller has to
        // await this routine before it plays anything.
        co_await NextFrame();
    }
    // SoundSourceBGM stands for all ten sources, since AddSources makes them together.
    if (!SoundSourceBGM) AddSources();
    AddLoaders();

    AddFirstInstall();
    SetupTitleCallList();
    // The assignment replaces the old list, so the name added after it doesn't pile up when
    // initialize runs again.
    WhiteList = Ovra::SonexGeneralSoundUtility::GetCueSheetList();
    WhiteList.emplace_back(FirstInstallCuesheetName);

    if (!Live) {
        Live = Host()->Add<LiveSoundManager>();
        Live->Initialize();
    }
}

void SoundManager::AddSources() {
    for (auto* source : {&SoundSourceBGM, &SoundSourceSE, &SoundSourceVoice, &SoundSourceEnv, &SoundSourceSELoop})
        *source = Host()->Add<SoundSource>();
    // Only music and ambience have a fader from the start. Voices get one through
    // attachFaderVoice.
    for (auto* source : {&SoundSourceBGM, &SoundSourceEnv}) {
        (*source)->AttachFader();
        (*source)->SetFadeOut(300);  // milliseconds
    }
    for (auto& source : SoundSourceSong3Parallel) source = Host()->Add<SoundSource>();
}

void SoundManager::AddLoaders() {
    // The type of the member decides which component is added, so a new loader needs just a field
    // and a line below.
    const auto add = [this](auto& loader) {
        if (!loader) loader = Host()->Add<std::remove_pointer_t<decltype(loader.Get())>>();
    };
    add(Song3SoundLoader);
    add(DefaultCommuVoiceLoader);
    add(DefaultSystemSoundLoader);
    add(DefaultAmbiLoader);
    add(GeneralSoundLoader);
    add(DefaultBGMInstLoader);
    add(TavicInterruptWatcher);
    // No field holds this one, so GetOrAdd has to do the check for an existing one.
    Host()->GetOrAdd<DataLoader>();
}

// The registration of the settings shows whether there is anything to clear, so a second call,
// such as the one from OnDestroyed, returns at once. Sources, loaders and Live stay, and
// initialize uses them again after a reload.
void SoundManager::clear() {
    if (!MixSettings::IsRegistered(SettingsPath())) return;
    // The sheets go while the settings are still registered; after Unregister, the check above
    // would skip them.
    UnloadCuesheetAll();
    MixSettings::Unregister(SettingsPath());
}

Routine SoundManager::reload() {
    clear();
    co_await initialize();
}

// ---- volumes ----

void SoundManager::UpdateSystemBgmCategoryVolume(float volume) {
    MixSettings::SetCategoryVolume("bgm_option", volume);
    // Ambience follows the level of the music.
    MixSettings::SetCategoryVolume("ambi_option", volume);
}
void SoundManager::UpdateSystemSECategoryVolume(float volume) { MixSettings::SetCategoryVolume("se_option", volume); }
void SoundManager::UpdateSystemVoiceCategoryVolume(float volume) { MixSettings::SetCategoryVolume("voice_option", volume); }

// ---- playing ----

Playback SoundManager::playBack(SOUND_SOURCE type, std::string_view cueSheet, std::string_view cueName, int startTime, bool isLoop, bool stop) {
    // Sounds on SoundSourceSELoop play at 0.8, those on the other sources at full volume. The
    // volume is set on each call, so it doesn't depend on what played before.
    return StartCue(*Source(type), cueSheet, cueName, startTime, isLoop, stop, type == SE_LIVE_HOLD || type == SE2 ? 0.8f : 1);
}

// Sets the start time but neither loop nor volume. After playBack with SE2, for example, a
// one-shot on SE2 plays at 0.8 too.
Playback SoundManager::playOneShot(SOUND_SOURCE type, std::string_view cueSheet, std::string_view cueName, int startTime) {
    const Ref<SoundSource> source = Source(type);
    source->SetStartTime(startTime);
    return StartCue(*source, cueSheet, cueName);
}

Playback SoundManager::playSong(SONG_SOUND_SOURCE position, std::string_view cueSheet, std::string_view cueName, int startTime, bool isLoop) {
    return StartCue(*SongSource(position), cueSheet, cueName, startTime, isLoop, false, vocalProgCategoryVolume);
}

void SoundManager::playSection(SOUND_SOURCE source, std::string_view cueSheet, std::string_view cueName, float seconds) {
    // The playback and the time are parameters, not captures: a coroutine keeps copies of its
    // parameters, but captures would be gone with the lambda at the end of this statement. Stop
    // goes to this playback, not to the source, which may have another cue by then.
    StartRoutine([](Playback playback, float seconds) -> Routine {
        co_await Seconds(seconds);
        playback.Stop();
    }(playBack(source, cueSheet, cueName, 0, false, true), seconds));
}

Playback SoundManager::playDirectSE(std::string_view cueSheet, std::string_view cueName) {
    // Before initialize there is no source yet, and the caller gets an empty playback.
    if (cueName.empty() || !SoundSourceSE) return {};
    SoundSourceSE->SetVolume(1);
    return StartCue(*SoundSourceSE, cueSheet, cueName);
}

void SoundManager::playDirectBGM(std::string_view cueSheet, std::string_view cueName, int startTime, bool isLoop) {
    if (!cueName.empty()) playBack(BGM, cueSheet, cueName, startTime, isLoop, true);
}

void SoundManager::playBGMSeamless(std::string_view cueSheet, std::string_view cueName) {
    if (cueName.empty()) return;
    SoundSourceBGM->SetLoop(true);
    // Another sheet or cue starts from the beginning. The same one is started again only if it
    // isn't playing, and music that fades out counts as not playing.
    if (SoundSourceBGM->CueSheetName() != cueSheet || SoundSourceBGM->CueName() != cueName) playDirectBGM(cueSheet, cueName, 0, false);
    else if (!isPlayBGM()) SoundSourceBGM->Play();
}

void SoundManager::playEnv(std::string_view cueSheet, std::string_view cueName, int startTime, bool isLoop) {
    if (!cueName.empty()) playBack(ENV, cueSheet, cueName, startTime, isLoop, true);
}

void SoundManager::playDirectVoice(std::string_view cueSheet, std::string_view cueName) {
    if (cueName.empty()) return;
    // Stops the source directly, because stopVoice would attach a fader to it if it has none.
    SoundSourceVoice->Stop();
    SoundSourceVoice->SetVolume(1);
    StartCue(*SoundSourceVoice, cueSheet, cueName);
}

void SoundManager::playDirectVoiceNoStop(std::string_view cueSheet, std::string_view cueName, int startTime) {
    if (cueName.empty()) return;
    SoundSourceVoice->SetStartTime(startTime);
    SoundSourceVoice->SetVolume(1);
    StartCue(*SoundSourceVoice, cueSheet, cueName);
}

// ---- the sources ----

Ref<SoundSource> SoundManager::Source(SOUND_SOURCE source) const {
    switch (source) {
        case VOICE: return SoundSourceVoice;
        case BGM: return SoundSourceBGM;
        case ENV: return SoundSourceEnv;
        case SE: return SoundSourceSE;
        case SE_LIVE_HOLD:
        case SE2: return SoundSourceSELoop;
    }
    // Reached only with a value outside the enum. The callers here use the result without a check,
    // so they must not be given such a value.
    return nullptr;
}

// The order of the enum isn't that of the array: RIGHT has the value 2 but uses index 3, and
// LEFT_LEFT has 3 but uses index 2.
Ref<SoundSource>& SoundManager::SongSource(SONG_SOUND_SOURCE position) { return SoundSourceSong3Parallel[SongSlot(position)]; }

std::array<Ref<SoundSource>, 10> SoundManager::AllSources() const {
    std::array<Ref<SoundSource>, 10> all{SoundSourceBGM, SoundSourceSE, SoundSourceVoice, SoundSourceEnv, SoundSourceSELoop};
    // The singers' sources take the indexes 5 to 9, behind the five named ones. A further source
    // needs a larger array here and in the header, and another offset.
    std::ranges::copy(SoundSourceSong3Parallel, all.begin() + 5);
    return all;
}

void SoundManager::pauseAll() {
    for (auto& source : AllSources()) source->Pause(true);
}
void SoundManager::resumeAll() {
    for (auto& source : AllSources()) source->Pause(false);
}

void SoundManager::stopVoice() {
    // A fade-out time of 0 means that the voice would break off. In that case a fader with 150 ms
    // is attached for this one stop and taken off again, so that it doesn't act on later voices. A
    // fader that was set before stays.
    const bool hasFader = SoundSourceVoice->FadeOut() > 0;
    if (!hasFader) attachFaderVoice(0, 150);
    SoundSourceVoice->Stop();
    if (!hasFader) detouchFaderVoice();
}

void SoundManager::StopSoundSource(SOUND_SOURCE type) {
    const Ref<SoundSource> source = Source(type);
    // Without this, a later playOneShot on this source would still loop, since it doesn't set the
    // loop itself.
    source->SetLoop(false);
    source->Stop();
}

void SoundManager::StopSongSoundSource() {
    for (auto& source : SoundSourceSong3Parallel) {
        source->SetLoop(false);
        source->Stop();
    }
}

void SoundManager::stopAll() {
    if (!SoundSourceBGM) return;  // there are no sources before initialize
    for (const SOUND_SOURCE source : {BGM, SE, VOICE, ENV}) StopSoundSource(source);
    SoundSourceSELoop->Stop();
    StopSongSoundSource();
}

Routine SoundManager::safeStopAll() {
    stopAll();
    while (std::ranges::any_of(AllSources(), [](auto& source) { return source->GetStatus() != SoundSource::Status::Stop; })) co_await Seconds(0.1);
}

// Changes just the volume, so a muted singer keeps running in time with the others. Unmuting sets
// 0.8, whatever vocalProgCategoryVolume is.
void SoundManager::muteSong(SONG_SOUND_SOURCE position, bool isMute) { SongSource(position)->SetVolume(isMute ? 0 : 0.8f); }

bool SoundManager::IsPlaying(SOUND_SOURCE type) const {
    const Ref<SoundSource> source = Source(type);
    return source->GetStatus() == SoundSource::Status::Playing && !source->IsFadingOut();
}

// The source counts in milliseconds, so 1500 gives 1.5. The result is also 0 while the music fades
// out.
double SoundManager::getBGMTime() const { return isPlayBGM() ? double(SoundSourceBGM->Time()) / 1000 : 0; }

Ref<SoundSource> SoundManager::GetSoundSource(SOUND_SOURCE type) const {
    // Depends on the order of SOUND_SOURCE: whatever comes after SE is refused, so a new kind that
    // callers may ask for has to stand before it.
    if (type > SE) throw std::invalid_argument("unknown type");
    return Source(type);
}

void SoundManager::attachFaderVoice(int fadeinTime, int fadeoutTime) {
    SoundSourceVoice->AttachFader();
    SoundSourceVoice->SetFadeIn(fadeinTime);
    SoundSourceVoice->SetFadeOut(fadeoutTime);
}

void SoundManager::PitchChangeByTimeScale(float timeScale) {
    // The pitch is in cents, 1200 to the octave, and grows evenly with the time scale: 1.5 gives
    // 600.5, 0.5 gives -599.5, and 2 gives 1200.5, which is cut to 1200. There is no lower limit.
    // The singers' sources and SoundSourceSELoop keep their pitch.
    const float cents = std::min((timeScale - 1) * 1200 + 0.5f, 1200.0f);
    for (auto& source : {SoundSourceEnv, SoundSourceBGM, SoundSourceVoice, SoundSourceSE})
        if (source) source->SetPitch(cents);
}

// ---- title calls ----

void SoundManager::SetupTitleCallList() {
    // initialize can run again, and without this the calls would be in the list twice.
    TitleCallCueList.clear();
    for (const std::string_view code : Ovra::IdolCodes) TitleCallCueList.push_back("title_call_" + std::string(code));
    TitleCallCueList.emplace_back("title_call_all");
}

// Needs the list that initialize fills; with an empty list, `at` raises an error.
void SoundManager::PlayTitleCallRandom() { playOneShot(SE, "se_titlecall", TitleCallCueList.at(Random::Int(0, int(TitleCallCueList.size()))), 0); }
void SoundManager::PlayTitleCall(std::string_view idle6id) { playOneShot(SE, "se_titlecall", "title_call_" + std::string(idle6id), 0); }

// ---- information ----

const Cue* SoundManager::getCueInfo(std::string_view cuesheet, std::string_view cuename) { return SoundRegistry::FindCue(cuesheet, cuename); }

std::string SoundManager::GetCuesheetLog() {
    std::string all;
    // The comma goes before each name but the first, so "a" and "b" give "a,b".
    for (const std::string& name : SoundRegistry::Names()) all += (all.empty() ? "" : ",") + name;
    return all;
}

std::string SoundManager::GetMemoryUsageKBytes() { return std::to_string(MixSettings::MemoryBytes() / 1024); }
float SoundManager::getLoad() { return MixSettings::Load(); }
float SoundManager::GetPeakLevels(int busNum) { return MixSettings::PeakLevel(busNum); }

}  // namespace Sonex

DESCRIBE(Sonex::SoundManager)

// Plays music, effects, voices and ambience, each kind on a source of its own. For lives, see LiveSoundManager.
//
//   SoundManager::Instance()->playBack(SoundManager::BGM, "bgm_system", "gacha_in", 0, false, true);
#pragma once
#include <array>

#include "engine/audio/SoundSource.h"
#include "sound/CueSheetBook.h"
#include "sound/SoundBasics.h"
#include "ui/core/SceneBehaviourSingleton.h"

struct Cue;

namespace Sonex {

class DefaultAmbiLoader;
class DefaultBGMInstLoader;
class DefaultCommuVoiceLoader;
class DefaultSystemSoundLoader;
class GeneralSoundLoader;
class LiveSoundManager;
class SoundLoader;
class TavicInterruptWatcher;

class SoundManager : public Vyxo::SceneBehaviourSingleton<SoundManager>, public CueSheetBook {
    COMPONENT(SoundManager, SceneBehaviour)
public:
    // SE_LIVE_HOLD and SE2 are two names of the same source. It plays effects without interrupting those on SE.
    enum SOUND_SOURCE { VOICE, BGM, ENV, SE, SE_LIVE_HOLD, SE2 };
    using enum Sonex::SONG_SOUND_SOURCE;
    using SONG_SOUND_SOURCE = Sonex::SONG_SOUND_SOURCE;

    Ref<SoundSource> SoundSourceBGM, SoundSourceSE, SoundSourceSELoop, SoundSourceVoice, SoundSourceEnv;
    std::array<Ref<SoundSource>, 5> SoundSourceSong3Parallel;
    float vocalProgCategoryVolume = 0;  // volume of the sounds that playSong starts; set it before the first call, since 0 is silent

    Ref<LiveSoundManager> Live;
    Ref<Sonex::TavicInterruptWatcher> TavicInterruptWatcher;

    Ref<SoundLoader> Song3SoundLoader;
    Ref<Sonex::DefaultCommuVoiceLoader> DefaultCommuVoiceLoader;
    Ref<Sonex::DefaultSystemSoundLoader> DefaultSystemSoundLoader;
    Ref<Sonex::DefaultAmbiLoader> DefaultAmbiLoader;
    Ref<Sonex::GeneralSoundLoader> GeneralSoundLoader;
    Ref<Sonex::DefaultBGMInstLoader> DefaultBGMInstLoader;

    // ---- start and end; initialize can be called again ----

    Routine initialize();
    Routine reload();
    void clear();

    // ---- volumes of the player's settings: a level from 0 to 10, or the volume itself ----

    static void UpdateSystemBgmCategoryVolume(int level) { UpdateSystemBgmCategoryVolume(VOL_TABLE.at(level)); }
    static void UpdateSystemBgmCategoryVolume(float volume);  // sets the volume of music and ambience
    static void UpdateSystemSECategoryVolume(int level) { UpdateSystemSECategoryVolume(VOL_TABLE.at(level)); }
    static void UpdateSystemSECategoryVolume(float volume);
    static void UpdateSystemVoiceCategoryVolume(int level) { UpdateSystemVoiceCategoryVolume(VOL_TABLE.at(level)); }
    static void UpdateSystemVoiceCategoryVolume(float volume);

    // ---- playing; start times in milliseconds; from playDirectSE on, calls with an empty cue name are ignored ----

    Playback playBack(SOUND_SOURCE source, std::string_view cueSheet, std::string_view cueName, int startTime, bool isLoop, bool stop);
    Playback playOneShot(SOUND_SOURCE source, std::string_view cueSheet, std::string_view cueName, int startTime);  // stops no other sound
    Playback playSong(SONG_SOUND_SOURCE position, std::string_view cueSheet, std::string_view cueName, int startTime, bool isLoop);
    void playSection(SOUND_SOURCE source, std::string_view cueSheet, std::string_view cueName, float seconds);  // stops after that time

    Playback playDirectSE(std::string_view cueSheet, std::string_view cueName);
    void playDirectBGM(std::string_view cueSheet, std::string_view cueName, int startTime, bool isLoop);
    void playBGMSeamless(std::string_view cueSheet, std::string_view cueName);  // doesn't restart music that plays already
    void playEnv(std::string_view cueSheet, std::string_view cueName, int startTime, bool isLoop);
    void playDirectVoice(std::string_view cueSheet, std::string_view cueName);
    void playDirectVoiceNoStop(std::string_view cueSheet, std::string_view cueName, int startTime);

    void pauseBGM(bool sw) { SoundSourceBGM->Pause(sw); }
    void pauseVoice(bool sw) { SoundSourceVoice->Pause(sw); }
    void pauseSE(bool sw) { SoundSourceSE->Pause(sw); }
    void pauseAll();
    void resumeAll();

    void stopBGM() { SoundSourceBGM->Stop(); }
    void stopSE() { SoundSourceSE->Stop(); }
    void stopVoice();  // fades it out; the next voice can start at once
    void stopEnv() { SoundSourceEnv->Stop(); }
    void StopSoundSource(SOUND_SOURCE source);
    void StopSongSoundSource();
    void stopAll();
    Routine safeStopAll();  // stops this class's own sounds, not those of Live, and waits until they have faded out

    void muteSong(SONG_SOUND_SOURCE position, bool isMute);
    bool IsPlaying(SOUND_SOURCE source) const;  // false while it fades out
    bool isPlayBGM() const { return IsPlaying(BGM); }
    bool isPlayVoice() const { return IsPlaying(VOICE); }
    double getBGMTime() const;                                 // seconds
    Ref<SoundSource> GetSoundSource(SOUND_SOURCE type) const;  // raises an error for SE_LIVE_HOLD and SE2

    void attachFaderVoice(int fadeinTime, int fadeoutTime);  // milliseconds
    void detouchFaderVoice() { SoundSourceVoice->DetachFader(); }
    void PitchChangeByTimeScale(float timeScale);

    // ---- the idols say the game's title ----

    std::vector<std::string> TitleCallCueList;
    void PlayTitleCallRandom();
    void PlayTitleCall(std::string_view idle6id);

    // ---- information ----

    static const Cue* getCueInfo(std::string_view cuesheet, std::string_view cuename);  // null if there is none
    static std::string GetCuesheetLog();
    static std::string GetMemoryUsageKBytes();
    static float getLoad();
    static float GetPeakLevels(int busNum);

    void OnDestroyed() override { clear(); }

private:
    static std::string SettingsPath();
    Ref<SoundSource> Source(SOUND_SOURCE source) const;
    Ref<SoundSource>& SongSource(SONG_SOUND_SOURCE position);
    std::array<Ref<SoundSource>, 10> AllSources() const;
    void AddSources();
    void AddLoaders();
    void SetupTitleCallList();
};

}  // namespace Sonex

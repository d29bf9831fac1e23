// Plays the sounds of lives, except those of AudioPlayer, on sources that outlive the scenes. Reached as SoundManager::Instance()->Live.
#pragma once
#include <array>

#include "sound/CustomSoundSource.h"
#include "sound/SoundBasics.h"

namespace Sonex {

class LiveSoundManager : public SceneBehaviour {
    COMPONENT(LiveSoundManager, SceneBehaviour)
public:
    enum SOUND_SOURCE { BGM, ENV, SE, SE_LIVE_HOLD, SE2 };
    using enum Sonex::SONG_SOUND_SOURCE;
    using SONG_SOUND_SOURCE = Sonex::SONG_SOUND_SOURCE;

    Ref<CustomSoundSource> SoundSourceBGM, SoundSourceSE, SoundSourceSELoop, SoundSourceEnv;
    std::array<Ref<CustomSoundSource>, 5> SoundSourceSong3Parallel;
    float vocalProgCategoryVolume = 0;  // each singer's volume, set by UpdateParallelSongVolume

    void Initialize();  // uses the existing sources, or creates them

    // ---- volumes of the player's live settings; int: a level from 0 to 10, float: the volume itself ----

    static void UpdateLiveBgmCategoryVolume(int live_vol) { UpdateLiveBgmCategoryVolume(VOL_TABLE.at(live_vol)); }
    static void UpdateLiveBgmCategoryVolume(float val);
    static void UpdateLiveSECategoryVolume(int live_vol) { UpdateLiveSECategoryVolume(VOL_TABLE.at(live_vol)); }
    static void UpdateLiveSECategoryVolume(float val);
    static void UpdateLiveTAPCategoryVolume(int live_vol) { UpdateLiveTAPCategoryVolume(VOL_TABLE.at(live_vol)); }
    static void UpdateLiveTAPCategoryVolume(float val);
    void UpdateParallelSongVolume(int num);  // num: how many singers sing at once, 1 to 5

    // ---- playing; start times in milliseconds ----

    Playback PlayBack(SOUND_SOURCE source, std::string_view cueSheet, std::string_view cueName, int startTime, bool isLoop, bool stop);
    Playback PlaySong(SONG_SOUND_SOURCE position, std::string_view cueSheet, std::string_view cueName, int startTime, bool isLoop);
    void MuteSong(SONG_SOUND_SOURCE position, bool isMute);
    void PlayDirectSE(std::string_view cueSheet, std::string_view cueName);

    void PauseBGM(bool sw) { SoundSourceBGM->Pause(sw); }
    void PauseSE(bool sw) { SoundSourceSE->Pause(sw); }
    void PauseAll();
    void ResumeAll();
    void StopBGM() { SoundSourceBGM->Stop(); }
    void StopSE() { SoundSourceSE->Stop(); }
    void StopSongSoundSource();
    void StopAll();
    bool IsPlayBGM() const { return SoundSourceBGM->GetStatus() == SoundSource::Status::Playing; }

private:
    Ref<CustomSoundSource>& SongSource(SONG_SOUND_SOURCE position);
    std::array<Ref<CustomSoundSource>, 9> AllSources() const;
};

}  // namespace Sonex

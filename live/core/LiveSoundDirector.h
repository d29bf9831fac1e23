// Plays the sounds of one live: the song with its singers, the crowd, the effects of the game. It also tells the live's time,
// which follows the music.
#pragma once
#include <array>
#include <functional>
#include <vector>

#include "engine/audio/Playback.h"
#include "live/core/LiveSounds.h"
#include "live/core/MusicClock.h"
#include "session/LiveSceneParameter.h"

namespace Ovra::Live {

class NoteMgr;
struct EventScenarioData;

class LiveSoundDirector : public LiveSounds {
public:
    static inline LiveSoundDirector* instance = nullptr;

    ~LiveSoundDirector() override { End(); }

    Routine LoadCueSheet(SceneBehaviour& caller);  // the sounds that every live needs

    void PlayStartCrowd(float volume, bool playBuzzer);  // called while the live is being loaded
    bool IsBuzzerPlaying() const { return buzzer_.GetStatus() == Playback::Status::Playing; }

    // `onBGMStoppedByExt` is called with true when the system interrupts the music, with false when sound is possible again.
    void Init(Asset<LiveSceneParameterData> param, const NoteMgr& noteMgr, std::function<void(bool)> onBGMStoppedByExt);
    void PostInit();  // unmutes the touch sounds, which Init has muted
    void End();

    // ---- the song ----

    double Job(double masterTime);     // once a frame; returns the live's time
    bool IsBgmPlaying() const;         // while the music plays, the live's time follows it
    int GetMaxDiffSongAndBGM() const;  // the largest difference between a voice and the music, in milliseconds; positive: the voice is ahead
    void Seek(double sec);
    void Pause();
    void Resume();
    void Stop();
    double SongStart() const { return clock_.StartTime(); }  // the live's time at which the music begins

    // ---- effects ----

    void PlaySE(LiveSE se) override;
    void PlayEvalSE(Evaluation eva) override;  // plays a sound only for the first bad judgement after a good one
    void PlayHoldSE(bool hold, bool isVariableHold);
    void OnScenarioEvent(const EventScenarioData& ev);

private:
    enum TouchKind { Tap, AirTap, Flick };

    void StartSong(int startTime);
    void PauseSong(bool pause);
    void SwitchSingers(std::array<bool, 5> sings);
    void PlayCrowd(std::string_view cue);
    void PlayTouch(TouchKind kind);
    float TapVolume() const;
    bool IsRehearsal() const { return param_ && param_->playMode == PlayMode::Rehearsal; }
    bool IsOnSpecialAppeal() const;

    Asset<LiveSceneParameterData> param_;
    std::function<void(bool)> onBGMStoppedByExt_;
    MusicClock clock_;
    bool isPaused_ = false;
    std::vector<Playback> playbacks_;  // the music, then each singer's voice
    Playback specialLoop_, holdSE_, startCrowd_, buzzer_;
    int stageSize_ = 0;
    std::array<bool, 3> hasTouchSounded_{};  // since the latest Job, by kind
    bool hasSkillSounded_ = false;           // since the latest Job
    int evalSeMaskTime_ = 0;                 // for how many more frames PlayEvalSE stays silent
    bool isPlayNormalSE_ = true, isPlayTouchSE_ = true, isPlayEvalSE_ = true;
    bool isComboContinue_ = false, isOpen_ = false;
};

}  // namespace Ovra::Live

// All that is heard of one live: the song with its singers, the crowd, the effects of the game. The live's time follows its
// music.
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
    static inline LiveSoundDirector* instance = nullptr;  // of the running live

    ~LiveSoundDirector() override { End(); }

    Routine LoadCueSheet(SceneBehaviour& caller);  // the sounds that every live counts on

    void PlayStartCrowd(float volume, bool playBuzzer);  // while the live is still being loaded
    bool IsBuzzerPlaying() const { return buzzer_.GetStatus() == Playback::Status::Playing; }

    // `onBGMStoppedByExt`: the device's sound was taken away (true) or came back.
    void Init(Asset<LiveSceneParameterData> param, const NoteMgr& noteMgr, std::function<void(bool)> onBGMStoppedByExt);
    void PostInit();  // a second later, once the touch sounds have been played in silence
    void End();

    // ---- the song ----

    double Job(double masterTime);  // once a frame: the time to go by
    bool IsBgmPlaying() const;      // so the time is the music's
    int GetMaxDiffSongAndBGM() const;  // how far the voice that runs ahead or behind most is from the music, in milliseconds
    void Seek(double sec);
    void Pause();
    void Resume();
    void Stop();

    // ---- effects ----

    void PlaySE(LiveSE se) override;
    void PlayEvalSE(Evaluation eva) override;  // marks the first bad one after good ones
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
    std::array<bool, 3> hasTouchSounded_{};  // in this frame, by kind
    bool hasSkillSounded_ = false;           // in this frame
    int evalSeMaskTime_ = 0;                 // frames for which no judgement sounds
    bool isPlayNormalSE_ = true, isPlayTouchSE_ = true, isPlayEvalSE_ = true;
    bool isComboContinue_ = false, isOpen_ = false;
};

}  // namespace Ovra::Live

// All that is heard of one live: the song with its singers, the crowd, the effects of the game. The live's time follows its
// music.
#pragma once
#include <array>
#include <functional>

#include "engine/audio/Playback.h"
#include "live/core/LiveSceneParameter.h"
#include "live/core/LiveSounds.h"
#include "live/core/MusicClock.h"

namespace Ovra::Live {

class NoteMgr;
struct EventScenarioData;

class LiveSoundDirector : public LiveSounds {
public:
    static inline LiveSoundDirector* instance = nullptr;  // of the running live

    ~LiveSoundDirector() override { End(); }

    Routine LoadCueSheet(SceneBehaviour& caller);  // the sounds that every live counts on
    LoadError GetLastError() const { return error_; }

    void PlayStartCrowd(float volume, bool playBuzzer);  // while the live is still being loaded
    bool IsBuzzerPlaying() const;

    // `onBGMStoppedByExt`: the device's sound was taken away (true) or came back.
    void Init(Asset<LiveSceneParameterData> param, const NoteMgr& noteMgr, double initTime, std::function<void(bool)> onBGMStoppedByExt);
    void PostInit();  // a second later
    void End();

    // ---- the song ----

    double Job(double masterTime);  // once a frame: the time to go by
    bool IsBgmPlaying() const;
    void Seek(double sec);
    void Pause();
    void Resume();
    void Stop();

    // ---- effects ----

    void PlaySE(LiveSE se) override;
    void PlayEvalSE(Evaluation eva) override;
    void PlayHoldSE(bool hold, bool isVariableHold);
    void OnScenarioEvent(const EventScenarioData& ev);

private:
    struct NativeSE;

    void Prepare();
    void StartSong(int position);
    void SwitchSingers(const std::array<bool, 5>& sings);
    void PlayCrowd(std::string_view cue);
    void PlayRhythm(std::string_view cue);
    void PlayTouch(int kind);
    MusicClock::Music Music() const;

    Asset<LiveSceneParameterData> param_;
    std::function<void(bool)> onBGMStoppedByExt_;
    MusicClock clock_;
    Playback music_, specialLoop_, holdSE_, startCrowd_, buzzer_;
    int stageSize_ = 0;
    std::array<int, 3> seMaskTime_{};  // frames for which a touch sound of each kind is not repeated
    int evalSeMaskTime_ = 0;
    float tapVolume_ = 0;
    bool isPlayNormalSE_ = true, isPlayTouchSE_ = true, isPlayEvalSE_ = true;
    bool isComboContinue_ = false, isHoldSEPlaying_ = false, isOpen_ = false;
    LoadError error_ = LoadError::None;
};

}  // namespace Ovra::Live

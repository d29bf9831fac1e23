// The master clock of a live: follows the music while it plays, otherwise a stopwatch. In each frame it passes its time to
// the stage, the chart, the direction and the game, in this order.
#pragma once
#include <functional>
#include <string>

#include "engine/core/Stopwatch.h"
#include "live/core/NoteMgr.h"
#include "live/direction/ScenarioMgr.h"
#include "session/LiveSceneParameter.h"

namespace Ovra::Live {

class LiveSoundDirector;
class ScoreScenarioLoader;
class SequenceListener;

class SequencePlayer {
public:
    static constexpr double INIT_TIME = -1;  // a live begins a second before its song

    SequencePlayer();
    ~SequencePlayer();

    NoteMgr noteMgr;
    ScenarioMgr scenarioMgr{&noteMgr};
    float anime_scale = 0;  // factor for the speed of the audience's glow sticks; 0: ChemicalLightMotion::motion_adjust is used

    // Takes chart and direction from the loader. If `noteMgr` has no chart afterwards, the live can't be played. The time
    // doesn't run until Play.
    Routine InitAsync(Asset<LiveSceneParameterData> param, Ref<ScoreScenarioLoader> loader, LiveSoundDirector* soundDtr,
                      std::function<void(bool)> onBGMStoppedByExt);
    void SetNoteEventListener(SequenceListener* listener);

    void Job();  // once a frame
    bool IsRunning() const { return running_; }
    double GetCurrentTime() const { return currentTime_; }  // seconds; constant during a frame
    double GetCurrentHighPrecisionTime() const;             // at this very moment

    void Play();  // from the beginning
    void Pause();
    void Resume();
    void Seek(double sec);
    void Restart();
    void SyncBGM();  // moves the music to the live's time
    void End();

    void GenerateNoteEvent(double endTime);  // passes the game all notes that come into view up to endTime
    double GetLength() const;
    std::string GetMeterString(double sec) const;  // measure:beat:tick

private:
    void SetRunning(bool isRunning);
    Routine LoadScenario(Ref<ScoreScenarioLoader> loader);
    void UpdateCurrentTime();
    void StartForcedAppeal(double time);
    void OnTempoChanged(double time, double tempo);

    double baseTime_ = INIT_TIME, currentTime_ = INIT_TIME;
    Stopwatch stopwatch_;  // while the live runs: the time since baseTime_
    bool running_ = false, isReady_ = false;
    Asset<LiveSceneParameterData> param_;
    LiveSoundDirector* soundDtr_ = nullptr;
    SequenceListener* gameMgr_ = nullptr;
    double specialAppealTime_ = INIT_TIME;
    bool autoSpecialAppealDone_ = false, isLongNoted_ = false;
};

}  // namespace Ovra::Live

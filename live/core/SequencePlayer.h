// The master clock of a live: runs by a stopwatch and, while music plays, by what is heard. Each frame it hands its time to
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
    float anime_scale = 0;  // of the audience's light sticks; 0: their own

    // Takes chart and direction from the loader; without a chart in the end, the live can't be played. The time stands
    // still until Play.
    Routine InitAsync(Asset<LiveSceneParameterData> param, Ref<ScoreScenarioLoader> loader, LiveSoundDirector* soundDtr,
                      std::function<void(bool)> onBGMStoppedByExt);
    void SetNoteEventListener(SequenceListener* listener);

    void Job();  // once a frame
    bool IsRunning() const { return running_; }
    double GetCurrentTime() const { return currentTime_; }  // seconds; what everyone goes by in this frame
    double GetCurrentHighPrecisionTime() const;             // at this very moment

    void Play();  // from the beginning
    void Pause();
    void Resume();
    void Seek(double sec);
    void Restart();
    void SyncBGM();  // the music goes on where the live is
    void End();

    void GenerateNoteEvent(double endTime);  // all notes that have come into view by then
    double GetLength() const;
    std::string GetMeterString(double sec) const;  // measure:beat:tick

private:
    void SetRunning(bool isRunning);
    Routine LoadScenario(Ref<ScoreScenarioLoader> loader);
    void UpdateCurrentTime();
    void StartForcedAppeal(double time);
    void OnTempoChanged(double time, double tempo);

    double baseTime_ = INIT_TIME, currentTime_ = INIT_TIME;
    Stopwatch stopwatch_;  // since the base time was set
    bool running_ = false, isReady_ = false;
    Asset<LiveSceneParameterData> param_;
    LiveSoundDirector* soundDtr_ = nullptr;
    SequenceListener* gameMgr_ = nullptr;
    double specialAppealTime_ = INIT_TIME;
    bool autoSpecialAppealDone_ = false, isLongNoted_ = false;
};

}  // namespace Ovra::Live

// Runs one rhythm game in a live's scene: owns its rules, its displays and its note field, and controls its phases: play,
// pause, lack of life, the end, the explanation of notes, and the measuring of the player's delay.
#pragma once
#include <memory>
#include <string>

#include "live/core/LaneGeometry.h"
#include "live/core/LifeMgr.h"
#include "live/core/LiveGame.h"
#include "live/core/NoteField.h"
#include "live/core/PlayLog.h"
#include "live/core/RhythmGameInput.h"
#include "live/core/RhythmGameNoteMgr.h"
#include "live/core/ScoreMgr.h"
#include "live/core/SkillMgr.h"
#include "live/hud/GameHud.h"
#include "live/hud/PauseButton.h"

namespace Ovra::Live {

class PausePopup;

class RhythmGameMgr : public LiveGame {
    COMPONENT(RhythmGameMgr, LiveGame)
public:
    using DialogResult = Live::DialogResult;
    // clang-format off
    enum class State {
        PreInit, UIInit, Init,  // while the game is being prepared
        PreStart, Start, GameNormal,
        GameBombAppeal,  // unused: no song has a bomb appeal
        GameSpecialAppeal, Pause, Restart, ShortOfLife,
        ShortOfLifeToPause,  // like ShortOfLife, but the live stays paused after the popup
        EndStart, EndUIFade, End, EndWait, Retire,
        // The notes are explained in four parts, each after a popup and with its own course of the chart.
        TutorialExplainStart, TutorialExplain1Popup, TutorialExplain1, TutorialExplain2Popup, TutorialExplain2, TutorialExplain3Popup,
        TutorialExplain3, TutorialExplain4Popup, TutorialExplain4, TutorialRetryPopup,
        CalibrationStart, CalibrationStartPopup, CalibrationMeasuring, CalibrationStopPopup, CalibrationResultPopup, CalibrationTest,
        CalibrationEndPopup,
    };
    // clang-format on

    static inline Ref<RhythmGameMgr> instance;
    AppearMode appearMode = AppearMode::Point;

    RhythmGameMgr();
    ~RhythmGameMgr() override;

    State state() const { return state_; }
    void OnDialogResult(DialogResult result);  // handles the player's choice in a popup
    const LaneGeometry& Lanes() const { return lanes_; }
    const ScoreMgr& Score() const { return rules_->score; }
    const LifeMgr& Life() const { return rules_->life; }
    const RhythmGameNoteMgr& Judge() const { return rules_->judge; }
    double GetDelayedCurrentTime() const;  // the live's time at this very moment, minus the player's delay (NoteDelay)
    // Where on the screen the target of a lane is touched.
    Vector2 ScreenPointOfLane(double lane) const;

    void OnWake() override;
    void OnStart() override { state_ = State::UIInit; }

    // ---- called by the main loop ----

    void SetInitializeParameter(Asset<LiveSceneParameterData> param, Asset<RhythmGameResultData> result) override;
    void LoadInit(AssetBundleDownloader& downloader) override;
    Routine LoadData(const AssetBundleDownloader& downloader) override;
    bool IsReady() override { return state_ > State::Init; }
    void MainUpdate() override;
    void OnPlayStart() override;
    using LiveGame::OnPause;
    void OnPause() override;
    void OnExternalPauseOnPause() override;
    void OnResume() override;
    bool IsNeedPreResumeCount() override;
    void OnPreResumeCount(float count) override;
    void OnRetire() override;

    // ---- called by the clock ----

    void OnReset(NoteMgr& noteMgr) override;
    void OnUpdate(double curTime) override;
    void OnNoteEvent(const EventNoteData& ev) override;
    void OnScenarioEvent(const EventScenarioData& ev) override;
    void OnSeek(double curTime) override;

private:
    struct Rules {
        ScoreMgr score;
        LifeMgr life;
        SkillMgr skills;
        PlayLog playLog;
        RhythmGameNoteMgr judge;
        RhythmGameInput input;
        Rules(const LaneGeometry& lanes, NoteField& field, GameDisplays& displays, LiveSounds& sounds);
    };

    // ---- set-up; UIInit and Init are called in each frame until they succeed ----
    void UIInit();  // creates the displays, the note field and the rules
    void Init();    // prepares the lanes, the chart and the play record
    void MakeField();
    void MakeRules();
    void FitLanes();  // adapts the lanes to the targets; also called when the window's size changes
    void TakeChart();
    void SetUpRecord();
    std::vector<std::optional<SkillMgr::Card>> Cards() const;
    void SetTiming(float noteDelay);  // milliseconds
    double NoteDelay() const { return param_->rhythmGameData.noteDelay / 1000; }

    // ---- play ----
    bool IsPlaying() const;
    static State Next(State state) { return State(int(state) + 1); }
    void Begin();
    void GoOnFromRecord();
    void Play();
    void WatchTouches();
    std::span<const RhythmGameInput::Finger> TakeFingers(bool canPlay);
    void SpecialAppeal();
    void EndAppeal();
    void FailAppeal();

    // ---- displays ----
    void ShowUI(bool instant);
    void HideUI(bool instant, bool exceptTargetPanel);
    void DimStage(bool dims);

    // ---- pause ----
    void OpenPause();
    void PressPause();
    void OpenPopup(State state);
    void PlayFromBegin(State next);

    // ---- the end ----
    void EndSong();
    void UpdateEnd();
    bool HasBanner() const;
    void Leave(bool isRetired);

    Asset<RhythmGameResultData> result_;
    int songLv_ = 0;
    std::array<Asset<Sprite>, 2> title_;
    std::array<Asset<Sprite>, 5> icons_;
    bool isLoadComplete_ = false;

    State state_ = State::PreInit, stateBackup_ = State::GameNormal;
    float timer_ = 0, unscaledTimer_ = 0;  // seconds. timer_: game time in EndUIFade or End; unscaledTimer_: real time in a pause or Retire
    int shownCount_ = 0;

    Ref<SceneObject> panel_;
    LaneGeometry lanes_;
    GameHud hud_;
    PauseButton pauseButton_;
    std::unique_ptr<NoteField> field_;
    std::unique_ptr<Rules> rules_;
    std::unique_ptr<PausePopup> pausePopup_;
    std::array<RhythmGameInput::Finger, Touches::Most> fingers_;

    NoteMgr* noteMgr_ = nullptr;
    static constexpr double Never = std::numeric_limits<double>::max();
    // Times of the song, in seconds.
    double uiInTime_ = Never, appealPrepareTime_ = Never, appealFailedTime_ = Never, appealEndTime_ = Never;
    double fineTime_ = Never;  // the song's end; the game ends later by the player's delay, so that all notes can be played
    bool awaitsAppeal_ = false;
    SpecialAppealResult appealResult_ = SpecialAppealResult::None;
    int noteDelayForCalibration_ = 0;  // in steps, as in the settings
};

}  // namespace Ovra::Live

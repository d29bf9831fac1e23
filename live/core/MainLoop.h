// The root of a live's scene: loads the live, updates it in each frame, pauses and resumes it, and leaves it.
// The parts of a live find the stage and the clock here.
#pragma once
#include <memory>
#include <vector>

#include "assets/AssetBundleDownloader.h"
#include "frame/data/ViewType.h"
#include "live/core/MainLoopListener.h"
#include "live/hud/Fader.h"
#include "session/LiveSceneParameter.h"

class Button;

namespace Ovra::Live {

class LiveGame;
class LiveSoundDirector;
class SequencePlayer;
class VisualManagerInterface;

class MainLoop : public SceneBehaviour {
    COMPONENT(MainLoop, SceneBehaviour)
public:
    enum class State { Init, PrepareToPlay, Playing, Pause, ResumeCountdown, PauseOnInit, PauseOnPrepare };
    enum class RotationState { Playing, Pause, Finish };
    static constexpr float RESUME_TIMER_MAX = 2;  // seconds

    static inline Ref<MainLoop> instance;
    static inline VisualManagerInterface* visualMgr = nullptr;  // null until the stage is being loaded
    static inline SequencePlayer* player = nullptr;             // null until the chart is being loaded

    MainLoop();
    ~MainLoop() override;

    bool enablePause = true;        // whether the player may pause and resume; set by the game
    bool toPrepareToPause = false;  // pauses the live as soon as play begins; set if a PauseCause, such as the loss of focus, came earlier
    Ref<SceneObject> debugUIObj;    // displays for developers, if the scene has any
    Ref<Button> debugDispButton;    // shows these displays; removed when the song begins

    State state() const { return state_; }
    GameMode GetGameMode() const;  // DevelopViewer if the scene has no settings
    LiveSceneParameterData& param() const { return *param_; }
    bool IsInitOK() const { return initOK_; }
    bool isForbiddenUserResume() const { return pauseBits_ != 0; }  // while a PauseCause lasts, such as the loss of focus

    void ShowDebugDisp(bool show);

    // ---- the player's buttons ----

    void OnPressPauseButton();  // pauses, or resumes
    void OnPressRestartButton();
    void OnPressRetireButton();

    // ---- ways out; all end the live's sound ----

    void RequestTitleSceneJump();
    void RequestLumethSceneJump(ViewType viewType);
    void RequestCommuSceneJump();  // back to the story, which continues

    static void SetDisplayRotation(RotationState state, const LiveSceneParameterData& param);

    void OnWake() override;
    void OnStart() override;
    void OnStep() override;
    void OnDestroyed() override;
    void OnFocus(bool hasFocus) override { OnOutsidePause(!hasFocus, FocusPause); }
    void OnPause(bool isPaused) override { OnOutsidePause(isPaused, AppPause); }
    void OnAuxiliaryPause(std::string);  // pauses the live; can be called by name; the text is ignored

private:
    enum PauseCause { FocusPause = 1, AppPause = 2, SoundPause = 4 };

    Routine Begin();
    RoutineOf<std::string> Load();  // returns why the live can't begin; "" if it can
    RoutineOf<bool> SetUpCharacters();
    RoutineOf<LiveGame*> MakeGame(Asset<SceneObject> blueprint);
    RoutineOf<bool> LoadChart();
    bool Is3D() const;
    void SetupVisualLevel(bool needsSetupCharacter);
    Routine SoundPostInit();
    void ShowLoading();
    void HideLoading();
    std::string GameBlueprint() const;  // empty for modes that have neither a game nor an MV
    void ShowAbortPopup();
    void ProcessAtExit();

    void StartPlay();
    bool HasStalled();
    void StepUnplayed(double time);
    void TogglePause();
    void OnOutsidePause(bool pause, PauseCause cause);
    void PauseFromOutside();

    Asset<LiveSceneParameterData> param_;
    State state_ = State::Init;
    int pauseBits_ = 0;
    bool initOK_ = false, hasPlayStarted_ = false;
    double playedSince_ = 0;  // when the loading screen was removed, by FrameTime::Time
    double worked_ = 0;       // seconds of processor time that the program had used at the latest frame
    float resumeTimer_ = 0;

    std::unique_ptr<LiveSoundDirector> soundDtr_;
    std::unique_ptr<VisualManagerInterface> ownVisualMgr_;
    std::unique_ptr<SequencePlayer> ownPlayer_;
    MainLoopListener* gameMgr_ = nullptr;  // an object of this scene
    AssetBundleDownloader downloader_{Wanted::Needed};
    std::vector<Asset<SceneObject>> heldForLater_;
    Ref<SceneObject> loading_;
    Fader loadingFader_;
};

}  // namespace Ovra::Live

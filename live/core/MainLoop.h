// The root of a live's scene: loads the live, steps it frame by frame, pauses and resumes all of it, and leads out again.
// Everything in a live reaches the scene, the stage and the clock through it.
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
    static inline VisualManagerInterface* visualMgr = nullptr;  // none until the stage is being loaded
    static inline SequencePlayer* player = nullptr;             // likewise

    MainLoop();
    ~MainLoop() override;

    bool enablePause = true;        // the player may pause and resume; the game decides
    bool toPrepareToPause = false;  // something outside asked for a pause before play began
    Ref<SceneObject> debugUIObj;    // displays for developers, if the scene has any
    Ref<Button> debugDispButton;    // for them, too; it goes when the song begins

    State state() const { return state_; }
    GameMode GetGameMode() const;  // DevelopViewer when the scene carries no settings
    LiveSceneParameterData& param() const { return *param_; }
    bool IsInitOK() const { return initOK_; }
    bool isForbiddenUserResume() const { return pauseBits_ != 0; }  // while something outside holds the live

    void ShowDebugDisp(bool show);

    // ---- the player's wishes ----

    void OnPressPauseButton();  // pauses, or resumes
    void OnPressRestartButton();
    void OnPressRetireButton();

    // ---- ways out; all end the live's sound ----

    void RequestTitleSceneJump();
    void RequestLumethSceneJump(ViewType viewType);
    void RequestCommuSceneJump();  // on in the story

    static void SetDisplayRotation(RotationState state, const LiveSceneParameterData& param);

    void OnWake() override;
    void OnStart() override { StartRoutine(Begin()); }
    void OnStep() override;
    void OnDestroyed() override;
    void OnFocus(bool hasFocus) override { OnOutsidePause(!hasFocus, FocusPause); }
    void OnPause(bool isPaused) override { OnOutsidePause(isPaused, AppPause); }
    void OnAuxiliaryPause(std::string);  // a message by name, from whatever else must stop a live; the text means nothing

private:
    enum PauseCause { FocusPause = 1, AppPause = 2, SoundPause = 4 };

    Routine Begin();
    RoutineOf<std::string> Load();  // what keeps the live from beginning; "" when it can
    RoutineOf<bool> SetUpCharacters();
    RoutineOf<LiveGame*> MakeGame(Asset<SceneObject> blueprint);
    RoutineOf<bool> LoadChart();
    bool Is3D() const;
    void SetupVisualLevel(bool needsSetupCharacter);
    Routine SoundPostInit();
    void ShowLoading();
    void HideLoading();
    std::string GameBlueprint() const;  // empty when nobody plays
    void ShowAbortPopup();
    void ProcessAtExit();

    void StartPlay();
    void StepUnplayed(double time);
    void TogglePause();
    void OnOutsidePause(bool pause, PauseCause cause);
    void PauseFromOutside();

    Asset<LiveSceneParameterData> param_;
    State state_ = State::Init;
    int pauseBits_ = 0;
    bool initOK_ = false, hasPlayStarted_ = false;
    float resumeTimer_ = 0;

    std::unique_ptr<LiveSoundDirector> soundDtr_;
    std::unique_ptr<VisualManagerInterface> ownVisualMgr_;
    std::unique_ptr<SequencePlayer> ownPlayer_;
    MainLoopListener* gameMgr_ = nullptr;  // lives in this scene
    AssetBundleDownloader downloader_{Wanted::Needed};
    std::vector<Asset<SceneObject>> heldForLater_;
    Ref<SceneObject> loading_;
    Fader loadingFader_;
};

}  // namespace Ovra::Live

/*
 * Leads a live from loading to its exit. OnStart launches Begin, which loads everything and starts
 * the player; from then on OnStep advances the player each frame, and state_ tells what a frame or
 * a button may do. Pauses come from the button, the system, the sound or a stalled program, and
 * meet in TogglePause, which stops game time and player together. The ways out pass through
 * ProcessAtExit, and OnDestroyed gives back the shared pointers, rotation, time scale and sleep
 * setting.
 */
#include "live/core/MainLoop.h"

#include <algorithm>
#include <ctime>

#include "catalog/SongUtility.h"
#include "chara/runtime/CharacterManager.h"
#include "engine/core/Application.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Log.h"
#include "engine/core/Scenes.h"
#include "engine/data/Resources.h"
#include "engine/device/Headphones.h"
#include "engine/draw/Drawing.h"
#include "engine/toolkit/Button.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/PerformanceController.h"
#include "frame/data/SettingUtility.h"
#include "frame/data/TextManager.h"
#include "frame/data/UserSetting.h"
#include "frame/popups/PopupManager.h"
#include "live/core/AssetBundleLoader.h"
#include "live/core/LiveGame.h"
#include "live/core/LiveParams.h"
#include "live/core/LiveSoundDirector.h"
#include "live/core/RhythmGameResult.h"
#include "live/core/SceneTervel.h"
#include "live/core/ScoreScenarioLoader.h"
#include "live/core/SequencePlayer.h"
#include "live/direction/CameraCtrl.h"
#include "live/direction/VisualManager2d.h"
#include "live/direction/VisualManager3d.h"
#include "shell/boot/ViewConnecter.h"
#include "shell/scenes/SceneTransitionManager.h"
#include "sound/SoundLoader.h"
#include "sound/SoundManager.h"

namespace Ovra::Live {

namespace {

constexpr double PlayStart = 0.1;  // time of the song, in seconds, at which the loading screen is removed
constexpr double SoundWarmUp = 1;
constexpr double FirstFrames = 2;   // seconds of play during which frames may be slow
constexpr double LongestFrame = 1;  // seconds; a longer one may mean that the program has stood still

// The landscape orientation before the latest live in portrait. Lives that end restore it if the player's setting for landscape is Auto.
ScreenOrientation lastLandscape = ScreenOrientation::Unknown;

bool HasTip(PlayMode mode) { return mode == PlayMode::Normal || mode == PlayMode::TutorialSong || mode == PlayMode::Story; }
bool HasCrowd(PlayMode mode) { return HasTip(mode); }

// The cue sheets of the singers, and the one with the preview for song select. Empty if the song has no separate voice tracks.
std::vector<std::string> VoicesOf(const LiveParams& names) {
    std::vector<std::string> voices;
    for (int pos = 0; pos < 5; ++pos)
        if (const std::string voice = names.Get_singVoice(pos); !voice.empty()) voices.push_back(voice);
    // The preview sheet is added only beside real voices, so an empty result still means that
    // there are none.
    if (!voices.empty()) voices.push_back(SongUtility::GetCueSheetName(names.songId));
    return voices;
}

// The choice made for the tutorial wins, then the player's stored setting, then Simple3D; None
// counts as not chosen.
VisualMode TutorialVisualMode() {
    const VisualMode chosen = SettingUtility::GetTutorialVisualMode();
    if (chosen != VisualMode::None) return chosen;
    const VisualMode stored = UserSetting::LoadLiveSetting().liveVisualMode;
    return stored != VisualMode::None ? stored : VisualMode::Simple3D;
}

}  // namespace

MainLoop::MainLoop() = default;
MainLoop::~MainLoop() = default;

void MainLoop::OnWake() {
    instance = this;
    PopupManager::ResetInstance();
}

GameMode MainLoop::GetGameMode() const {
    // Asks the component instead of param_, which stays null until Begin has run.
    const auto settings = Host()->Get<LiveSceneParameter>();
    return settings && settings->data ? settings->data->gameMode : GameMode::DevelopViewer;
}

// ---- loading ----

void MainLoop::OnStart() {
    if (!Application::HasFocus()) OnFocus(false);  // lost before the live was there to be told
    StartRoutine(Begin());
}

Routine MainLoop::Begin() {
    SettingUtility::SetSleepEnable(false);
    Headphones::Instance().Initialize();
    param_ = Host()->Get<LiveSceneParameter>()->data;
    ShowLoading();

    // An empty text means success; any other text is the reason for the log.
    if (const std::string fault = co_await Load(); !fault.empty()) {
        const std::string line = "The live can't begin: " + fault;
        if (downloader_.Result.IsError(false) || AssetBundleLoader::inst().err) {  // the player was told, and returns to the title
            Log::Warning(line);
            ProcessAtExit();
        } else {
            Log::Error(line);
            ShowAbortPopup();
        }
        co_return;
    }
    // The buzzer was started early in Load; the song waits until it has sounded to its end.
    if (param_->specialDirection == SpecialDirection::Buzzer) co_await While([this] { return soundDtr_->IsBuzzerPlaying(); });
    co_await Until([this] { return !gameMgr_ || gameMgr_->IsReady(); });
    Resources::FreeUnused();
    // This may overwrite PauseOnInit. The pause isn't lost, because toPrepareToPause stays set and
    // StartPlay acts on it.
    state_ = State::PrepareToPlay;
    ownPlayer_->Play();
    // Until now OnStep has updated only the game and the fader; now it also advances the player.
    initOK_ = true;
    loadingFader_.Fade(true, 1);
}

RoutineOf<std::string> MainLoop::Load() {
    // Has to come before the first call of Is3D, which reads this mode to choose the kind of
    // stage.
    if (param_->playMode == PlayMode::TutorialSong) param_->liveVisualMode = TutorialVisualMode();
    downloader_.NotFoundContinue = true;  // files that the catalogue doesn't list are left out
    co_await AssetBundles::AssetBundleManager::InitDefaultSettings();
    if (!co_await SetUpCharacters()) co_return "the characters can't be set up";
    LiveParams& names = LiveSettings::inst->live;
    if (!names.Setup(param_)) co_return "it has no song";
    param_->use = false;
    Host()->Get<RhythmGameResult>()->data->Reset();

    // Pictures of the game's screen are unpacked while the sounds are read.
    const std::string blueprintName = GameBlueprint();
    // Only started here and awaited further down, once the stage has its first part. An empty name
    // is never awaited.
    const auto blueprint = Resources::GetInBackground<SceneObject>(blueprintName);
    soundDtr_ = std::make_unique<LiveSoundDirector>();
    co_await soundDtr_->LoadCueSheet(*this);
    if (HasCrowd(param_->playMode)) soundDtr_->PlayStartCrowd(param_->seVolume, param_->specialDirection == SpecialDirection::Buzzer);

    if (Is3D()) ownVisualMgr_ = std::make_unique<VisualManager3d>();
    else ownVisualMgr_ = std::make_unique<VisualManager2d>();
    // Other classes reach the stage through this shared pointer, which doesn't own it. OnDestroyed
    // clears it.
    visualMgr = ownVisualMgr_.get();
    // The first of two passes: the characters don't exist yet, so only the level is set. The
    // second follows when everything is loaded.
    SetupVisualLevel(false);
    // Files of this batch may fail: its result isn't checked, and the live begins without them. A
    // failure in downloader_ ends the loading.
    AssetBundleDownloader optionals(Wanted::Optional);
    for (AssetBundleDownloader* batch : {&downloader_, &optionals}) batch->UseDefaultProgress(loading_ ? loading_->Find("Canvas/TopPanel") : nullptr);
    co_await visualMgr->InitializeOne(*this, *param_, downloader_);
    if (visualMgr->GetLastError() != LoadError::None) co_return "the list of the stage's files is missing";
    AssetBundleLoader::inst().AssetBundleRequest(optionals);

    LiveGame* gameMgr = nullptr;
    if (!blueprintName.empty()) {
        co_await blueprint;
        gameMgr = co_await MakeGame(blueprint.Get());
        gameMgr->LoadInit(optionals);
    }
    const auto songs = Sonex::SoundManager::Instance()->Song3SoundLoader;
    const std::vector<std::string> voices = VoicesOf(names);
    const std::vector<std::string> music = songs->Prepare(downloader_, {names.Get_cueSheetName(-1)}), singers = songs->Prepare(optionals, voices);
    // Voices are optional, but in portrait the first one is also asked for among the required
    // files.
    if (!voices.empty() && param_->screenMode == ScreenMode::Portrait) songs->Prepare(downloader_, {voices.front()});  // the only voice heard

    co_await downloader_.Run();
    // Checked before the optional files are fetched, so a live that can't begin doesn't wait for
    // them.
    if (downloader_.Result.IsError(false)) co_return "its files can't be downloaded";
    co_await optionals.Run();
    AssetBundleLoader::inst().Load(optionals);
    co_await visualMgr->InitializeTwo(*this, downloader_);
    if (visualMgr->GetLastError() != LoadError::None) co_return "the stage can't be built";
    songs->ExtractByDownloader(downloader_, music);
    // Read before the singers are unpacked, so only trouble with the music ends the loading.
    if (!songs->Error.empty()) co_return "the music can't be unpacked: " + songs->Error;
    songs->ExtractByDownloader(optionals, singers);

    if (!co_await LoadChart()) co_return "the chart can't be read";
    // Not awaited: the touch sounds are opened a second later while the loading goes on.
    StartRoutine(SoundPostInit());
    if (Is3D() && names.CheckTate() && CameraCtrl::camCtrl) CameraCtrl::camCtrl->SetTateMode(int(param_->portraitCameraMode));
    if (gameMgr) {
        co_await gameMgr->LoadData(optionals);
        if (gameMgr->GetLastError() != LoadError::None) co_return "the game can't be loaded";
        player->SetNoteEventListener(gameMgr);
        // Assigned only after its data is loaded. OnStep updates any gameMgr_ that it finds, and
        // it would otherwise run a game that is half set up.
        gameMgr_ = gameMgr;
    }
    SetupVisualLevel(true);
    if (gameMgr) Drawing::WarmUp(*gameMgr->Host()->Top());
    if (VisualManager3d* stage = VisualManager3d::instance) {
        co_await Until([stage] { return stage->IsInitializationComplete(); });
        co_await stage->WarmUp();
    }
    co_return "";
}

// Waits for CharacterManager, which knows the names of the dancers' models.
RoutineOf<bool> MainLoop::SetUpCharacters() {
    const auto characters = CharacterManager::Instance();
    // Without a CharacterManager there is nothing to wait for, which counts as success.
    if (!characters) co_return true;
    // CharacterManager needs these files for its set-up, but doesn't ask the player if their download fails.
    downloader_.AddFile({"facial_chara", "chara_soul", "chara_costume_release", "chara_motion", "chara_commu_pose_set"});
    co_await downloader_.Run();
    if (downloader_.Result.IsError(false)) co_return false;
    co_await Until([&] { return characters->IsInitialSetupDone(); });
    co_return characters->GetInitialSetupResult() == CharacterResult::ID::Success;
}

// Creates the game's screen. Sends its pictures, and those of the pause popup and the appeal, to the graphics device before the song.
RoutineOf<LiveGame*> MainLoop::MakeGame(Asset<SceneObject> blueprint) {
    co_await UtilTervel::SendPictures(blueprint);
    for (const char* name : {"Popup/CommonPopup/Content/Live/PauseContent", "Live/AppealEffects"}) {
        const auto later = Resources::GetInBackground<SceneObject>(name);
        co_await later;
        // Keeps a reference, so that the pictures already sent aren't freed before they are
        // needed.
        heldForLater_.push_back(later.Get());
        co_await UtilTervel::SendPictures(later.Get());
    }
    SceneObject* game = Clone(blueprint.Get());
    game->SetName("UICamera");
    LiveGame* gameMgr = game->GetBelow<LiveGame>();
    gameMgr->SetInitializeParameter(param_, Host()->Get<RhythmGameResult>()->data);
    co_await EndOfFrame();
    co_return gameMgr;
}

RoutineOf<bool> MainLoop::LoadChart() {
    ownPlayer_ = std::make_unique<SequencePlayer>();
    player = ownPlayer_.get();
    const auto scores = ScoreScenarioLoader::inst;
    co_await scores->Download(param_);
    if (scores->GetLastError() != LoadError::None) co_return false;
    // Interruptions reported by the sound director arrive as SoundPause, apart from other causes,
    // so that one can end while another lasts.
    co_await player->InitAsync(param_, scores, soundDtr_.get(), [this](bool isStopped) { OnOutsidePause(isStopped, SoundPause); });
    // A download without error isn't enough; a chart that yields no notes object counts as failed.
    co_return player->noteMgr.nobj() != nullptr;
}

// GameMode::MVMode is in 3D even if liveVisualMode is Simple2D. The other modes, MVExtra included,
// follow liveVisualMode.
bool MainLoop::Is3D() const { return param_->gameMode == GameMode::MVMode || param_->liveVisualMode != VisualMode::Simple2D; }

void MainLoop::SetupVisualLevel(bool needsSetupCharacter) {
    if (!Is3D()) return;
    // The cast relies on Is3D giving the same answer as when Load chose the manager, so gameMode
    // and liveVisualMode mustn't change in between.
    auto& stage = static_cast<VisualManager3d&>(*ownVisualMgr_);
    if (needsSetupCharacter) stage.PostSetupCharacter();
    stage.SetupVisualLevel(param_->gameMode, param_->gameMode == GameMode::MVMode ? param_->mvVisualMode : param_->liveVisualMode);
    if (needsSetupCharacter) stage.PostSetupCharacterMaterial();
}

// A rhythm game in portrait gives "Live/RhythmGame_tate". An empty name means no game: gameMgr_
// stays null, and StepUnplayed ends the live.
std::string MainLoop::GameBlueprint() const {
    const std::string side = param_->screenMode == ScreenMode::Portrait ? "_tate" : "_yoko";
    switch (param_->gameMode) {
        case GameMode::RhythmGame: return "Live/RhythmGame" + side;
        case GameMode::MVMode:
        case GameMode::MVExtra: return "Live/MVMode" + side;
        default: return "";
    }
}

Routine MainLoop::SoundPostInit() {
    co_await Seconds(SoundWarmUp);
    soundDtr_->PostInit();
}

void MainLoop::ShowLoading() {
    loading_ = Scenes::FindObject("Loading");
    // The loading screen may be absent; the fader then stays without a target, and HideLoading has
    // nothing to destroy.
    if (!loading_) return;
    const bool hasTip = HasTip(param_->playMode);
    loading_->Find("Canvas/TopPanel/BasePanel")->SetActive(hasTip);
    loading_->Find("Canvas/TopPanel/BasePanelAlt")->SetActive(!hasTip);
    loadingFader_.Initialize(*loading_->Find("Canvas/TopPanel/FaderPanel"));
    loadingFader_.Fade(false, 0.4f);
}

void MainLoop::HideLoading() {
    if (loading_) Destroy(loading_.Get());
    loading_ = nullptr;
}

void MainLoop::ShowAbortPopup() {
    const auto texts = TextManager::Instance();
    PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::Ok, texts->GetGUIText("common_popup_error_title"),
                                               texts->GetText("common_popup_error_msg_0", -1), {}, [this](PopupAnswer) { RequestTitleSceneJump(); });
}

void MainLoop::ShowDebugDisp(bool show) {
    if (debugUIObj) debugUIObj->SetActive(show);
}

// ---- every frame ----

// Whether the whole program has stood still. The music has, too, but all notes in sight would count as missed. During a frame that is only
// slow, the processor works.
bool MainLoop::HasStalled() {
    // Measured in every frame, before the checks, so that the difference covers a single frame.
    // Otherwise the first check after a pause would count all the work done since the last one.
    const double worked = double(std::clock()) / CLOCKS_PER_SEC, workedNow = worked - std::exchange(worked_, worked);
    if (state_ != State::Playing || param_->gameMode != GameMode::RhythmGame || !enablePause) return false;
    const double passed = player->GetCurrentHighPrecisionTime() - player->GetCurrentTime();
    // With 1.6 s passed, 0.1 s of work is below the limit of 0.4 s and counts as a stall; 0.8 s of
    // work is just a slow frame. Slow frames right after the start are let through.
    return passed > LongestFrame && workedNow < passed / 4 && FrameTime::Time() - playedSince_ > FirstFrames;
}

void MainLoop::OnStep() {
    // Comes before player->Job, which would otherwise carry the song over the whole gap in one
    // step.
    if (HasStalled()) OnAuxiliaryPause("");
    if (gameMgr_) gameMgr_->MainUpdate();
    loadingFader_.Update();
    if (!initOK_) return;
    if (state_ == State::ResumeCountdown) {
        // Real time, because the game's time scale is still 0 during the countdown.
        resumeTimer_ -= FrameTime::UnscaledDelta();
        // gameMgr_ isn't null here: TogglePause enters the countdown only when a game asks for it.
        if (resumeTimer_ > 0) return gameMgr_->OnPreResumeCount(resumeTimer_);
        FrameTime::SetScale(1);
        player->Resume();
        gameMgr_->OnResume();
        state_ = State::Playing;
    }
    // Game time stands still in a pause, and the player must not advance.
    if (FrameTime::Delta() == 0) return;
    player->Job();
    const double time = player->GetCurrentTime();
    if (state_ == State::PrepareToPlay && time >= PlayStart) StartPlay();
    if (!gameMgr_) StepUnplayed(time);
    if (debugDispButton && time >= 0) Destroy(debugDispButton->Host());
}

// A live that has neither a game nor an MV ends with its song, or when the player presses the back key.
void MainLoop::StepUnplayed(double time) {
    if (state_ == State::Playing && (time >= player->GetLength() || GeneralUtility::IsPressBackKey()))
        RequestLumethSceneJump(param_->rhythmGameData.exRetuenView);
}

void MainLoop::StartPlay() {
    // OnStep may call this in several frames while a pending pause isn't allowed yet; the loading
    // screen goes and the game is told just once.
    if (!std::exchange(hasPlayStarted_, true)) {
        playedSince_ = FrameTime::Time();
        HideLoading();
        if (gameMgr_) gameMgr_->OnPlayStart();
    }
    if (toPrepareToPause && !enablePause) return;  // tries again in each frame, until pausing is allowed
    // Must be set before the pause, since TogglePause would ignore a request in PrepareToPlay.
    state_ = State::Playing;
    if (toPrepareToPause) OnPressPauseButton();
}

// ---- pause ----

void MainLoop::OnPressPauseButton() {
    // The switch holds for the button only. Pauses from outside call TogglePause directly and
    // aren't held back by it.
    if (enablePause) TogglePause();
}

// Playing leads to Pause, Pause to ResumeCountdown or straight to Playing, and ResumeCountdown
// back to Pause. A caller that wants only to pause must check the state first, as a call during
// Pause resumes.
void MainLoop::TogglePause() {
    if (state_ == State::Playing) {
        SettingUtility::SetSleepEnable(true);
        FrameTime::SetScale(0);
        player->Pause();
        state_ = State::Pause;
        resumeTimer_ = 0;
        SetDisplayRotation(RotationState::Pause, *param_);
        if (gameMgr_) gameMgr_->OnPause();
        return;
    }
    // Time scale and player are still stopped from the first pause, so only the countdown is
    // called off and the game shows its pause again.
    if (state_ == State::ResumeCountdown) {
        SettingUtility::SetSleepEnable(true);
        SetDisplayRotation(RotationState::Pause, *param_);
        resumeTimer_ = 0;
        state_ = State::Pause;
        return gameMgr_->OnPause();
    }
    if (state_ != State::Pause) return;  // before the start there is nothing to pause or resume
    SettingUtility::SetSleepEnable(false);
    SetDisplayRotation(RotationState::Playing, *param_);
    if (gameMgr_ && gameMgr_->IsNeedPreResumeCount()) {
        // Time scale and player stay stopped; OnStep starts both when the countdown has run out.
        resumeTimer_ = RESUME_TIMER_MAX;
        state_ = State::ResumeCountdown;
        return;
    }
    FrameTime::SetScale(1);
    player->Resume();
    state_ = State::Playing;
    if (gameMgr_) gameMgr_->OnResume();
}

// Keeps one bit for each cause. If the focus is lost and then the sound, the first pauses and the
// second only adds its bit; when the focus returns, the sound's bit still prevents a resume. A
// live with a game stays in its pause even after the last bit is gone, until the player resumes
// it.
void MainLoop::OnOutsidePause(bool pause, PauseCause cause) {
    if (!pause) {
        pauseBits_ &= ~cause;
        if (pauseBits_) return;
        if (state_ == State::Pause && !gameMgr_) TogglePause();  // no game, so no pause popup with a button to resume
        if (state_ != State::PauseOnPrepare) return;
        player->Play();
        state_ = State::PrepareToPlay;
        return;
    }
    // The exchange returns the earlier bits, so only the step from no cause to one cause pauses.
    if (!std::exchange(pauseBits_, pauseBits_ | cause)) PauseFromOutside();
}

void MainLoop::PauseFromOutside() {
    switch (state_) {
        // Nothing plays yet, so the wish is only noted for StartPlay. Loading isn't interrupted.
        case State::Init:
            state_ = State::PauseOnInit;
            toPrepareToPause = true;
            break;
        case State::PrepareToPlay:
            // The player already runs behind the loading screen but the game hasn't started, so it
            // is stopped without TogglePause and without a popup.
            player->Pause();
            state_ = State::PauseOnPrepare;
            toPrepareToPause = true;
            break;
        case State::Playing:
        case State::ResumeCountdown: TogglePause(); break;
        case State::Pause:
            if (gameMgr_) gameMgr_->OnExternalPauseOnPause();
            break;
        default: break;
    }
}

void MainLoop::OnAuxiliaryPause(std::string) {
    if (!player) return;
    // The check of the state keeps this from resuming a live that is already paused. The music is
    // brought into step in either case.
    if (state_ == State::Playing || state_ == State::ResumeCountdown) TogglePause();
    player->SyncBGM();
}

void MainLoop::OnPressRestartButton() { player->Restart(); }

void MainLoop::OnPressRetireButton() {
    if (gameMgr_) gameMgr_->OnRetire();
}

// ---- ways out ----

void MainLoop::ProcessAtExit() {
    // Loading may have failed before the player was made, so it can still be null.
    if (player) player->End();
    if (const auto sounds = Sonex::SoundManager::Instance()) sounds->stopAll();
}

void MainLoop::RequestTitleSceneJump() {
    ProcessAtExit();
    GeneralUtility::JumpTitle();
}

void MainLoop::RequestLumethSceneJump(ViewType viewType) {
    ProcessAtExit();
    // Set before the loading starts, so that the new scene finds its first view.
    Lumeth::ViewConnecter::Instance()->InitView = viewType;
    SetEnabled(false);  // no more OnStep while the screens are loaded
    Scenes::LoadInBackground("Lumeth");
}

void MainLoop::RequestCommuSceneJump() {
    ProcessAtExit();
    SetEnabled(false);
    SceneTransitionManager::LoadScene();
}

void MainLoop::OnDestroyed() {
    if (ownVisualMgr_) ownVisualMgr_->OnDestroy();
    // The pointers are shared, so users such as IsOnSpecialAppeal must find null and not a stage
    // that is gone.
    visualMgr = nullptr;
    player = nullptr;
    soundDtr_.reset();
    if (param_) SetDisplayRotation(RotationState::Finish, *param_);  // null if the live was left before OnStart
    // A live left from its pause has a scale of 0, which would freeze the next scene.
    FrameTime::SetScale(1);
    AssetBundles::AssetBundleManager::UnloadAssetBundleTag(AssetBundles::AssetBundleTag::Live_Common);
    Headphones::Instance().Deinitialize();
    SettingUtility::SetSleepEnable(true);
}

// The logical screen stays in landscape: a live in portrait is drawn on its side, and SetTurn turns the finished picture.
void MainLoop::SetDisplayRotation(RotationState state, const LiveSceneParameterData& param) {
    using UserSetting::LandscapeRotationMode, UserSetting::PortraitRotationMode;
    using enum ScreenRotationMode;
    const UserSetting::SystemSetting setting = UserSetting::LoadSystemSetting();
    const bool isPortrait = param.screenMode == ScreenMode::Portrait;
    Screen::SetTurn(isPortrait && state != RotationState::Finish ? 90 : 0);
    // Portrait keeps its rotation during a pause; Playing has already set it.
    if (isPortrait && state == RotationState::Pause) return;
    if (isPortrait && state == RotationState::Playing) {
        // Has to be read before the rotation is changed below, as Finish restores it for players
        // who chose Auto.
        if (const auto performance = PerformanceController::Instance()) lastLandscape = performance->GetLastLandscapeOrientation();
        SettingUtility::SetScreenRotation(setting.portraitRotationMode == PortraitRotationMode::Normal ? LandscapeLeft : LandscapeRight);
        return;
    }
    // Reached by landscape in every state and by portrait at the end, when the screen goes back to
    // the player's landscape setting. With Auto, a rhythm game holds the current direction while
    // it is played, and a pause frees it.
    switch (setting.landscapeRotationMode) {
        case LandscapeRotationMode::Left: SettingUtility::SetScreenRotation(LandscapeLeft); break;
        case LandscapeRotationMode::Right: SettingUtility::SetScreenRotation(LandscapeRight); break;
        case LandscapeRotationMode::Auto:
            if (state == RotationState::Finish) SettingUtility::SetScreenRotation(Auto, lastLandscape);
            else
                SettingUtility::SetScreenRotation(
                    state == RotationState::Playing && param.gameMode == GameMode::RhythmGame ? FixCurrentLandscapeDirection : Auto);
            break;
    }
}

}  // namespace Ovra::Live

DESCRIBE(Ovra::Live::MainLoop, FIELDS(debugUIObj, debugDispButton), HANDLERS(OnAuxiliaryPause))

/*
 * Sets up the story's screen and steers it through loading, start and end. Initialize resets the
 * managers a story uses, collects the cameras and covers the screen with the loading page;
 * BindResource then puts the loaded pictures on the controls, and one of the SetUIAt methods
 * uncovers the story. Interruptions of the sound and answers in popups come back as callbacks,
 * which send events to the state machine or lead to the title. End puts back the display settings
 * that Initialize took over.
 */
#include "story/flow/ADVManager.h"

#include "chara/runtime/CharacterManager.h"
#include "engine/core/Maths.h"
#include "engine/data/Resources.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/motion/StateMachine.h"
#include "engine/toolkit/Button.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/LocalData.h"
#include "frame/data/SettingUtility.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "session/CommuSettings.h"
#include "shell/views/UINowLoading.h"
#include "sound/SoundManager.h"
#include "sound/TavicInterruptWatcher.h"
#include "story/actors/ADV2DBGManager.h"
#include "story/actors/ADVCharaManager.h"
#include "story/actors/ADVParticleManager.h"
#include "story/actors/BackgroundActors.h"
#include "story/actors/CommuHoutMumbleList.h"
#include "story/engine/CommuCommandSequence.h"
#include "story/engine/CommuUtility.h"
#include "story/flow/ADVBacklogManager.h"
#include "story/flow/ADVCinemaCtrlLogic.h"
#include "story/flow/ADVMenuManager.h"
#include "story/flow/ADVUIResourceManager.h"
#include "story/flow/CommuMessageWindowCtrl.h"
#include "story/flow/FadeImage.h"
#include "ui/core/SystemSounds.h"

namespace Ovra {

SceneObject* ADVManager::Find(std::string_view path) const { return canvas->Host()->Find(path); }

Camera* ADVManager::FindCamera(std::string_view name) const {
    // The first camera with the name wins. The list is filled by TakeCameras, so before Initialize
    // nothing is found.
    for (const Ref<Camera>& camera : cameraList)
        if (camera->Host()->Name() == name) return camera;
    return nullptr;
}

void ADVManager::Initialize() {
    TextManager::Instance()->Initialize();
    LocalData::Instance()->Initialize();
    CommuSettings::TARGET_FRAME_RATE = 60;
    CommuSettings::lumethAdvScenario->ClearBeforeScriptStart();
    CommuCommandSequence::Instance()->SetCurrentSequenceID(1);
    ADVBacklogManager::Instance()->init();
    // The menu's buttons send their events to this state machine.
    ADVMenuManager::Instance()->SetUp(scenarioFSM);
    ADVUIResourceManager::Instance()->Init();
    ADVCharaManager::Clear();
    ADV2DBGManager::Clear();
    // The backgrounds are fitted again when the screen changes, for instance in size.
    Screen::Changed().Add(this, FitBackgrounds);
    ADVParticleManager::Instance()->Initialize();
    CommuHoutMumbleList::Instance()->Clear();

    SettingUtility::SetSleepEnable(false);
    // Kept so that End can restore it; End without an earlier Initialize would set the count to 0.
    defaultVSyncCount_ = SettingUtility::GetVSyncCount();
    TakeCameras();

    UINowloading = UINowLoading::Create(canvas->Host());
    UINowloading->Host()->SetName("NowLoading");
    Clone(Curtain.Get(), UINowloading->UIObject)->SetSiblingIndex(0);  // as a background, since nothing else is drawn yet
    // Created only here, and the SetUIAt methods use it without a check, so none of them may be
    // called before Initialize.
    sorting_.emplace(canvas->Host());
    sorting_->SetUIAtLoading();
    // Needs UINowloading, which was created above.
    ShowLoading();
    MaskImage->SetRange(1);
}

void ADVManager::WatchSoundOutput() {
    watcher_ = Sonex::SoundManager::Instance()->TavicInterruptWatcher;
    // Without a watcher the story simply runs without these pauses, and OnStep makes the same
    // check.
    if (!watcher_) return;
    watcher_->Clear();
    // The callbacks hold the state machine rather than this manager, as they need nothing else
    // from it.
    watcher_->AddOnStopped([fsm = scenarioFSM] { fsm->Send("suspend_timer"); });
    watcher_->AddOnResumed([fsm = scenarioFSM] { fsm->Send("resume_timer"); });
}

// While the sound output is interrupted, sends "suspend_timer" in each frame, since some states, such as the backlog, ignore it.
void ADVManager::OnStep() {
    if (watcher_ && watcher_->IsSoundStoppedPrev) scenarioFSM->Send("suspend_timer");
}

void ADVManager::TakeCameras() {
    mainCamera->background = {0, 0, 0, 1};
    // Emptied first, so that cameras of an earlier call don't stay in the list. CharacterManager
    // is given the same cameras below.
    cameraList.clear();
    const std::vector<Camera*> cameras = mainCamera->Host()->GetAllBelow<Camera>();
    cameraList.assign(cameras.begin(), cameras.end());
    CharacterManager::Instance()->RegisterCameras(cameras);
}

void ADVManager::ShowLoading() {
    const CommuUtility::ScenarioInfo story = CommuUtility::GetScenarioInfo();
    // The kind of page is chosen before Show. Stories of the type Others get the tutorial page,
    // and the rest keep None.
    UINowloading->DisplayLoadingType = LoadingType::None;
    if (story.ScenarioType == CommuScenarioType::Others) {
        using enum CommuUtility::TutorialType;
        UINowloading->DisplayLoadingType = LoadingType::Tutorial;
        // BEFORE gives 0, MIDDLE gives 1, and any other value except NONE gives 4. With NONE the
        // page's own TutorialType is left as it is.
        if (story.TutorialType != NONE) UINowloading->TutorialType = story.TutorialType == BEFORE ? 0 : story.TutorialType == MIDDLE ? 1 : 4;
    }
    UINowloading->Show(0.4f);
}

void ADVManager::End() {
    SettingUtility::SetVSyncCount(defaultVSyncCount_);
    SettingUtility::SetSleepEnable(true);
}

void ADVManager::BindResource() {
    // clang-format off
    static constexpr std::pair<const char*, const char*> pictures[] = {
        {"Message/bgImage", "adv_textwindow"},
        {"Message/Image", "adv_textwindow_next"},
        {"Menu/Image", "adv_menu_base_02"},
        {"Menu/MenuDirImage", "adv_menu_dir"},
        {"Menu/SkipButton", "adv_btn_menu_skip"},
        {"Menu/BacklogButton", "adv_btn_menu_log"},
        {"Menu/OffButton", "adv_btn_menu_hide"},
        {"Menu/CinemaButton", "adv_btn_menu_cinema"},
        {"Select1Menu/SelectButton1", "adv_choices"},
        {"Select2Menu/SelectButton1", "adv_choices"},
        {"Select2Menu/SelectButton2", "adv_choices"},
        {"Select3Menu/SelectButton1", "adv_choices"},
        {"Select3Menu/SelectButton2", "adv_choices"},
        {"Select3Menu/SelectButton3", "adv_choices"},
    };
    // clang-format on
    const auto sprites = ADVUIResourceManager::Instance();
    // The paths start below the canvas, and the results aren't checked: each object must exist in
    // the scene and have an Image, so renaming one there means changing the table too.
    for (const auto& [path, name] : pictures) Find(path)->Get<Image>()->sprite = sprites->GetADVUISprite(name);
    CommuMessageWindowCtrl::Instance()->Init();
    // Comes after the loop, which gives the cinema button its picture for the mode being off. Init
    // picks the picture that fits the mode; in the other order the loop would overwrite it.
    ADVCinemaCtrlLogic::Init();
}

void ADVManager::SetUIAtStart() {
    sorting_->SetUIAtStart();
    // The window starts empty, so no name or line from before shows when the loading page goes.
    CommuMessageWindowCtrl::Instance()->SetNameWindow("");
    CommuMessageWindowCtrl::Instance()->SetLine("");
    UINowloading->Hidden(0.2f);
}

void ADVManager::SetUIAtMainBeforeStart() {
    SetUIAtStart();
    // Moved last after the general sorting, so that the sorting can't put it behind again.
    Find("MainTitle")->SetLast();
}

void ADVManager::SetUIAtTutorial() {
    SetUIAtStart();
    SceneObject* skip = Find("TutorialSkipButton");
    skip->Get<Image>()->sprite = ADVUIResourceManager::Instance()->GetADVUISprite("live_btn_skip");
    skip->SetActive(true);
    skip->SetLast();
    // The handlers are cleared before one is added. Otherwise a second call would make one click
    // play the sound twice and ask for the skip twice.
    Event<>& onClick = skip->Get<Button>()->onClick;
    onClick.Clear();
    onClick.Add([] {
        SystemSounds::Play(SEType::Decide);
        ADVMenuManager::Instance()->OnClickTutorialSkipButton();
    });
}

void ADVManager::TellBroken() const {
    MessagePopupParam message;
    message.ButtonType = MessagePopupButtonType::Custom;
    message.Title = TextOf("adv_broken_title");
    message.Message = TextOf("adv_broken_message");
    message.CustomButtonList = {{.ID = PopupAnswer::Ok, .TextKey = "common_popup_btn_title"}};
    // The answer is ignored, since there is only one button: however the popup is answered, the
    // player goes to the title.
    PopupManager::Instance()->ShowMessagePopup(message, nullptr, [](PopupAnswer) { GeneralUtility::JumpTitle(); });
    // The last sibling is drawn in front, so the popup isn't hidden by other parts of the canvas.
    PopupGroup->SetLast();
}

void ADVManager::AskToRetry(const char* titleButton, std::function<void()> onRetry) const {
    MessagePopupParam message;
    message.ButtonType = MessagePopupButtonType::Custom;
    message.Title = TextOf("common_popup_network_error_title");
    message.Message = TextOf("common_popup_network_error_line1");
    // These numbers only have to differ from each other: they tie the buttons to the comparisons
    // in the callback below.
    constexpr PopupAnswer Retry{1}, ToTitle{2};
    message.CustomButtonList = {{.ID = Retry, .TextKey = "common_popup_btn_retry"}, {.ID = ToTitle, .TextKey = titleButton}};
    // onRetry is copied into the callback, because the answer comes after this method has
    // returned. An answer other than these two does nothing.
    PopupManager::Instance()->ShowMessagePopup(message, nullptr, [onRetry](PopupAnswer answer) {
        if (answer == Retry) onRetry();
        if (answer == ToTitle) GeneralUtility::JumpTitle();
    });
    PopupGroup->SetLast();
}

void ADVManager::SetLookatFromCamera(float distance) {
    const Placement& from = mainCamera->Place();
    // With the camera at (0, 1, -5), Forward (0, 0, 1) and a distance of 5, LookAt goes to (0, 1,
    // 0).
    LookAt->place.SetPosition(from.Position() + from.Forward() * distance);
}
// Measures the present distance first and then puts LookAt back on the camera's axis. With the
// camera at the origin, Forward (0, 0, 1) and LookAt at (3, 0, 4), the distance is 5 and LookAt
// moves to (0, 0, 5).
void ADVManager::UpdateLookat() { SetLookatFromCamera(Maths::Length(LookAt->place.Position() - mainCamera->Place().Position())); }

}  // namespace Ovra

DESCRIBE(Ovra::ADVManager,
         FIELDS(canvas, bgCanvas, messageText, nameText, Menu, PopupGroup, MaskImage, scenarioFSM, MenuFSM, mainCamera, LookAt, Curtain))

/*
 * Begin waits until the sound manager is initialized, then InitializeView sets up the other
 * services and jumps to the screen that ViewConnecter names. LoadScene saves the view stack in a
 * static field, which outlasts the scene, and the next InitializeView hands it to ViewManager
 * before the jump.
 */
#include "shell/boot/LumethScene.h"

#include "catalog/SoundUtility.h"
#include "engine/core/Scenes.h"
#include "engine/data/Resources.h"
#include "frame/data/LocalData.h"
#include "frame/data/TextManager.h"
#include "frame/data/UserSetting.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "shell/boot/ViewConnecter.h"
#include "shell/scenes/SceneTransitionManager.h"
#include "shell/views/UIManager.h"
#include "shell/views/ViewManager.h"
#include "sound/SoundManager.h"
#include "ui/controls/VyxoDialogSystem.h"

namespace Ovra::Lumeth {

// TutorialCtrl counts whatever the target is, SceneTransition only if the target is ADV or Live.
static bool LeadsToAnotherScene(ViewType first) {
    using enum SceneTransitionTable::TargetScene;
    const auto target = SceneTransitionManager::Instance()->GetTargetScene();
    return first == ViewType::TutorialCtrl || (first == ViewType::SceneTransition && (target == ADV || target == Live));
}

Routine LumethScene::Begin() {
    co_await StartRoutine(Sonex::SoundManager::Instance()->initialize());
    InitializeView();
}

void LumethScene::InitializeView() {
    const auto dialogs = Vyxo::Dialog::VyxoDialogSystem::Instance();
    // Emptied before the handler is added, so that after a second start of the scene a hidden
    // dialog isn't reported twice.
    dialogs->HiddenEvent = {};
    dialogs->HiddenEvent.Add([](uint32_t id) { PopupManager::Instance()->HiddenPopup(id); });

    const auto frame = UIManager::Instance();
    frame->Initialize();
    frame->Filter->Show(0);
    TextManager::Instance()->Initialize();
    LocalData::Instance()->Initialize();
    ConnectionManager::Instance()->Initialize();
    SoundUtility::SetSystemSoundVolume();
    Resources::FreeUnused();
    UserSetting::SetSystemSetting();

    const ViewType first = ViewConnecter::Instance()->InitView;
    const bool isPassage = LeadsToAnotherScene(first);
    frame->Filter->DarkObject->SetActive(isPassage);  // avoids a bright flash between two dark scenes
    if (isPassage || first == ViewType::Initialize) frame->NowLoading->DisplayLoadingType = LoadingType::None;
    const auto views = ViewManager::Instance();
    // The exchange empties viewStack_, so a saved stack is used once: a later start that doesn't
    // come from LoadScene gets no outdated one. It must happen before JumpView, which then works
    // on the restored stack.
    if (viewStack_) views->SetViewStack(*std::exchange(viewStack_, std::nullopt));
    views->JumpView(first);
}

void LumethScene::LoadScene(std::string_view iSceneName) {
    viewStack_ = ViewManager::Instance()->GetViewStack();
    Scenes::Load(iSceneName);
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::LumethScene)

#include "home/screen/HomeView.h"

#include "assets/AssetBundleManager.h"
#include "chara/runtime/CharItemManager.h"
#include "engine/core/Scenes.h"
#include "engine/data/Resources.h"
#include "engine/toolkit/Touches.h"
#include "frame/data/SequenceManager.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "frame/scenes/GameData.h"
#include "frame/scenes/GeneralUtility.h"
#include "frame/views/UIFooter.h"
#include "frame/views/UIManager.h"
#include "home/scene/LumethBgMask.h"
#include "home/scene/LumethCamera.h"
#include "home/scene/LumethHomeManager.h"
#include "home/scene/LumethLog.h"
#include "home/scene/LumethManager.h"
#include "home/scene/RoomManager.h"
#include "home/scene/RoomObjManager.h"
#include "home/screen/LumethUI.h"
#include "net/UserData.h"
#include "sound/SoundManager.h"

namespace Ovra::Lumeth {

using namespace Home;

namespace {

// What lies over the room, by the layer that holds it.
constexpr struct {
    const char *layer, *blueprint, *name;
} Layers[] = {{"LumethTextWindowLayer", "Home/LumethTextWindow", "LumethTextWindow"},
              {"LumethTextWindowLayer", "Home/IdolAppearanceIcon", "IdolAppearanceIcon"},
              {"LumethBgMaskLayer", "Home/LumethBgMask", "LumethBgMask"},
              {"VelisaNaviWindowLayer", "Home/VelisaNaviWindow", "VelisaNaviWindow"},
              {"SkipButtonLayer", "Home/LumethHomeSkipButton", "LumethHomeSkipButton"}};

}  // namespace

Routine HomeView::OnInitialize() {
    Host()->SetName("HomeView");  // by which the room's camera knows it
    co_await Sonex::SoundManager::Instance()->initialize();
    co_await AssetBundles::AssetBundleManager::InitDefaultSettings();
    if (const auto log = LumethLog::Instance()) log->StartRoutine(log->SendToServer());
    co_await CharItemManager::Init();
    co_await RoomObjManager::Init();
    co_await RoomManager::Init();

    const auto game = GameData::Instance();
    const bool resumes = game->enableHomeManager && LumethManager::Instance();
    co_await game->StartRoutine(game->UpdateLumethGameData(false, resumes));
    if (!Scenes::IsLoaded(LumethHomeManager::SceneName)) co_await Scenes::LoadInBackground(LumethHomeManager::SceneName, LoadMode::Additive);

    for (const auto& [layer, blueprint, name] : Layers) Clone(Resources::Get<SceneObject>(blueprint).Get(), Host()->Find(layer))->SetName(name);
    co_await LumethBgMask::Init();
    const auto ui = LumethUI::Instance();
    co_await ui->StartRoutine(ui->Init());

    const auto manager = LumethManager::Instance();
    if (game->enableHomeManager && manager->IsInitialized()) {
        LumethCamera::SetEnable(true);
        co_await manager->StartRoutine(manager->Resume(game->currentRoomID));
    } else co_await manager->StartRoutine(manager->Init(game->currentRoomID));
    co_await NextFrame();
}

Routine HomeView::OnBeginView() {
    if (const auto sequence = SequenceManager::Instance()) sequence->OnViewStart(SequenceManager::Mode::Home);
    co_await NextFrame();
}

Routine HomeView::OnTerminate() {
    UIManager::Instance()->Footer->FadeIn(0);
    if (GameData::Instance()->enableHomeManager) {
        LumethCamera::SetEnable(false);
        co_await NextFrame();
    } else {
        if (const auto manager = LumethManager::Instance()) co_await manager->StartRoutine(manager->Exit(false));
        if (Scenes::IsLoaded(LumethHomeManager::SceneName)) co_await Scenes::Unload(LumethHomeManager::SceneName);
    }
    if (const auto sounds = Sonex::SoundManager::Instance()) {
        sounds->stopSE();
        sounds->stopEnv();
        sounds->stopVoice();
    }
    Touches::SetMultiTouch(false);
}

void HomeView::OnClickViewReturn() {
    const auto texts = TextManager::Instance();
    PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::YesNo, texts->GetText("navi_back2title_popup_title_00"),
                                               texts->GetText("navi_back2title_popup_msg_00"), [](int id) {
                                                   if (id == 0) GeneralUtility::JumpTitle();
                                                   return true;
                                               });
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::HomeView)

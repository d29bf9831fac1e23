// The controls over the 3D home. Which of them are shown depends on LumethManager's mode.
#pragma once
#include "home/scene/LumethManager.h"
#include "wire/Missions.h"

class Button;

namespace Vyxo::CustomGUI {
class VyxoButton;
}

namespace Ovra::Lumeth::Home {

class ProduceGauge;
class RoomSpecificButtons;
class SoundPlayerButton;

class LumethUI : public Vyxo::SceneBehaviourSingleton<LumethUI> {
    COMPONENT(LumethUI, SceneBehaviour)
public:
    using Mode = LumethManager::Mode;

    Routine Init();
    bool IsInitialized() const { return isInitialized_; }

    void OnClickHudOutButton();  // hides the controls
    void OnClickHudInButton();   // shows them again
    void OnChangeLumethMode(Mode org_mode, Mode new_mode);
    void OnStartMoveRoom();
    void OnFinishMoveRoom();

    void OpenGoToMainStoryPanel();
    void OpenExpireEventPopup(bool jump_title);
    void OpenSoundPlayerButton(int iSongId);
    void StopSoundPlayerButton();

    // ---- banners (HomeBanners.cpp) ----
    Routine InitBanner();
    Routine InitBannerSub(std::vector<Connection::BannerStatus> banner_list, Ref<SceneObject> target_transform, bool fix);
    void BannerSetActive(bool value);

private:
    bool isInitialized_ = false;
    Ref<Button> hudOutButton_;
    Ref<Vyxo::CustomGUI::VyxoButton> hudInButton_, moveRoomButton_;
    Ref<RoomSpecificButtons> roomSpecificButtons_;
    Ref<ProduceGauge> produceGauge_;
    Ref<SoundPlayerButton> soundPlayerButton_;
    Ref<SceneObject> rightSidePanel_;
    Ref<SceneObject> bannerPivotTrans_, bannerPivotTrans2_;  // null until the banner list has arrived; the second stays null without a fixed banner
};

}  // namespace Ovra::Lumeth::Home

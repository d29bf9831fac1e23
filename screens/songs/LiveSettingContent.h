// The settings of lives. Volumes change at once; everything is stored when the player confirms.
#pragma once
#include "frame/data/UserSetting.h"
#include "frame/data/ViewType.h"
#include "frame/popups/ViewPopupContentBase.h"

class ScrollView;
class Slider;
class Text;

namespace Vyxo::CustomGUI {
class VyxoToggle;
class VyxoToggleGroup;
}  // namespace Vyxo::CustomGUI

namespace Ovra {

class LiveSettingContent : public ViewPopupContentBase {
    COMPONENT(LiveSettingContent, ViewPopupContentBase)
public:
    using Toggle = Ref<Vyxo::CustomGUI::VyxoToggle>;
    using ToggleGroup = Ref<Vyxo::CustomGUI::VyxoToggleGroup>;
    using VisualMode = Live::VisualMode;

    enum class InitMode { Visual, Live, Navi, Live_TimingSetting, Num, Begin = Visual };  // Navi: without a song
    enum Button { Cancel, Confirm, Adjust };  // the last one starts the calibration

    static constexpr std::string_view BlueprintPath = "Navi/LiveSettingContent";
    static constexpr float DefaultSpeed = 1, MaxSpeedPercent = 200, MinSpeedPercent = 50;

    // As the controls show it.
    struct LiveParameter {
        float speed = 100;  // percent
        bool check_AllSong = false;
        int timing = 0, iconType = 0, seType = 0, soloCamera = 0, backFilter2D = 0, backFilter3D = 0;
        int volumeSong = 0, volumeSe = 0, volumeTap = 0;
        bool songMute = true, seMute = true, tapMute = true;  // audible
        bool sameLine = true, targetInterval = false, playSe = true, check_MvTitle = true, check_MvText = true;
        VisualMode liveVisualMode = VisualMode::Simple3D, mvVisualMode = VisualMode::Normal3D;
    };

    // ---- the template's ----
    Ref<Text> goSpeed, goTiming, goBgmVolume, goSeVolume, goTapVolume, goSeType;
    Ref<SceneObject> goSpeedPanel, goSpeedContentPanel, goSpeedSimplePanel;
    Ref<Slider> sliderTiming;
    Ref<SceneObject> sliderSong, sliderSe, sliderTap;
    Toggle goBgmMute, goSeMute, goTapMute, goCheck_AllSong, goCheck_MvText, goCheck_MvTitle, goSameLine, goTargetInterval, goSeSetting;
    ToggleGroup goBackFilter2D, goBackFilter3D, goIconType, goDrawingSettingToggle, goMvDrawingSettingToggle, goSoloCameraToggle;
    Ref<ScrollView> goLiveSettingScroller;
    // Without a song the list is shorter by the height, and the parts below the speed move up by the shift.
    float speedPanelHeight = 325, speedPanelShift = 190;

    // iSongId 0: without a song.
    static Ref<LiveSettingContent> ShowPopup(InitMode iMode, int iSongId, HiddenCallback iOnHiddenCallback = {},
                                             DestroyCallback iOnDestroyCallback = {});
    // Starts the live that measures the player's delay. It returns to iReturnView.
    static Routine LoadLiveCalibrationScene(ViewType iReturnView, bool iMemoryViewStack);

    void Initialize() override;
    void OnClickButton(int iButtonID) override;

    // ---- what it binds ----
    void OnClickAdjustButton();
    void OnClickSpeed(int value);
    void OnClickResetSpeed();
    void OnChangeTimingSlider();
    void OnClickTimingButton(int value);
    void OnClickTimingReset();
    void OnSoundResetButton();
    void OnClickSeChange(int value);
    void onChangeMute(Ref<SceneObject> item);
    void OnClickAllSetCheck();
    void OnClickMvCheck();
    void OnClickIconType();
    void OnChangeDrawingSetting();
    void OnChangeSoloCameraSetting();
    void OnChangeBackFilter();
    void OnChangTargetInterval();
    void OnChangSESetting();
    void OnChangSameLine();

    const LiveParameter& Parameter() const { return liveParameter_; }

private:
    void TakeSetting();
    void ShowControls();
    void HideTooRichModes(std::string_view assetTag);
    void ShowMode();
    void ShowSpeed(float speed);
    void OnChangeVolumeSlider();
    void TakeDrawingSetting();
    void PreviewVolumes() const;
    void SaveLiveSetting();

    InitMode initMode_ = InitMode::Live;
    int songId_ = 0;
    UserSetting::LiveSetting liveSetting_;
    LiveParameter liveParameter_;
    bool changeFlg_ = false;
    VisualMode defaultVisualMode_ = VisualMode::Simple3D;  // recommended by the server for this device
};

}  // namespace Ovra

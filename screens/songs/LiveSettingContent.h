// The settings of lives. They are stored when the player confirms them or starts the calibration; volumes can be heard before that.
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
    static constexpr PopupAnswer Adjust{2};  // the caller of ShowPopup starts the calibration

    static constexpr std::string_view BlueprintPath = "Navi/LiveSettingContent";
    static constexpr float DefaultSpeed = 1, MaxSpeedPercent = 200, MinSpeedPercent = 50;

    // The settings as the controls show them.
    struct LiveParameter {
        float speed = 100;  // percent
        bool check_AllSong = false;
        int timing = 0, iconType = 0, seType = 0, soloCamera = 0, backFilter2D = 0, backFilter3D = 0;
        int volumeSong = 0, volumeSe = 0, volumeTap = 0;
        bool songMute = true, seMute = true, tapMute = true;  // true means audible, in spite of the names
        bool sameLine = true, targetInterval = false, playSe = true, check_MvTitle = true, check_MvText = true;
        VisualMode liveVisualMode = VisualMode::Simple3D, mvVisualMode = VisualMode::Normal3D;
    };

    // ---- set in the template ----
    Ref<Text> goSpeed, goTiming, goBgmVolume, goSeVolume, goTapVolume, goSeType;
    Ref<SceneObject> goSpeedPanel, goSpeedContentPanel, goSpeedSimplePanel;
    Ref<Slider> sliderTiming;
    Ref<SceneObject> sliderSong, sliderSe, sliderTap;
    Toggle goBgmMute, goSeMute, goTapMute, goCheck_AllSong, goCheck_MvText, goCheck_MvTitle, goSameLine, goTargetInterval, goSeSetting;
    ToggleGroup goBackFilter2D, goBackFilter3D, goIconType, goDrawingSettingToggle, goMvDrawingSettingToggle, goSoloCameraToggle;
    Ref<ScrollView> goLiveSettingScroller;
    // Without a song, the speed can't be set: the list is shorter by speedPanelHeight, and all settings below move up by speedPanelShift.
    float speedPanelHeight = 325, speedPanelShift = 190;

    // iSongId: the song whose speed can be set; 0 in the mode Navi.
    static Ref<LiveSettingContent> ShowPopup(InitMode iMode, int iSongId, HiddenCallback iOnHiddenCallback = {},
                                             DestroyCallback iOnDestroyCallback = {});
    // Starts the live that measures the player's delay. iReturnView opens afterwards. iMemoryViewStack: whether the view stack is kept.
    static Routine LoadLiveCalibrationScene(ViewType iReturnView, bool iMemoryViewStack);

    void Initialize() override;
    void OnClickButton(PopupAnswer answer) override;

    // ---- called by the template's controls ----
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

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

    // Navi: without a song
    enum class InitMode { Visual, Live, Navi, Live_TimingSetting, Num, Begin = Visual };
    static constexpr PopupAnswer Adjust{2};  // the caller of ShowPopup starts the calibration

    static constexpr std::string_view BlueprintPath = "Navi/LiveSettingContent";
    static constexpr float DefaultSpeed = 1, MaxSpeedPercent = 200, MinSpeedPercent = 50;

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

private:
    void ShowControls();
    void HideTooRichModes(std::string_view assetTag);
    void ShowMode();
    void ShowSpeed(float speed);
    void OnChangeVolumeSlider();
    void TakeDrawingSetting();
    void PreviewVolumes() const;
    void Store();
    void CloseWith(PopupAnswer answer);

    InitMode initMode_ = InitMode::Live;
    int songId_ = 0;
    UserSetting::LiveSetting liveSetting_;                 // as the controls show it, except for the speed
    float speed_ = 100;                                    // percent
    bool isForAllSongs_ = false;                           // the speed is stored for all songs
    VisualMode defaultVisualMode_ = VisualMode::Simple3D;  // recommended by the server for this device
};

}  // namespace Ovra

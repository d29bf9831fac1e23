// The settings of the whole game: sound, orientation, the home's quality, voices, notifications. Volumes change at once. All
// settings are stored if the player confirms, else restored.
#pragma once
#include "frame/data/UserSetting.h"
#include "frame/popups/ViewPopupContentBase.h"

class Slider;
class Text;

namespace Vyxo::CustomGUI {
class VyxoToggle;
class VyxoToggleGroup;
}  // namespace Vyxo::CustomGUI

namespace Ovra {

class SystemSettingContent : public ViewPopupContentBase {
    COMPONENT(SystemSettingContent, ViewPopupContentBase)
public:
    using Toggle = Ref<Vyxo::CustomGUI::VyxoToggle>;
    using ToggleGroup = Ref<Vyxo::CustomGUI::VyxoToggleGroup>;

    Ref<Slider> sliderBgm;
    Ref<SceneObject> sliderSe, sliderVoice;
    Ref<Text> goBgmVolume, goSeVolume, goVoiceVolume;
    Toggle goBgmMute, goSeMute, goVoiceMute;  // on: audible
    ToggleGroup goLandscapeRotationMode, goPortraitRotationMode, goLumethDisplayType;
    Toggle goVoiceDownload, goCheck_Stamina, goCheck_TrainingTicket, goCheck_Room;

    void Initialize() override;
    void OnClickButton(PopupAnswer answer) override;

    void OnClickDownload();
    void OnClickDisplayReverse();
    void OnClickLumethDisplayType();
    void OnClickNotivce(int id, bool param);
    void onChangeMute(Ref<SceneObject> item);
    void OnSoundResetButton();

private:
    void setParameter();
    void OnChangeVolumeSlider();
    void SetSoundVolume();
    Slider& SeSlider() const;
    Slider& VoiceSlider() const;

    UserSetting::SystemSetting systemSetting_;  // as the controls show it
};

}  // namespace Ovra

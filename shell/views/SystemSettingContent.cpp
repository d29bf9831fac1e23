#include "shell/views/SystemSettingContent.h"

#include "engine/toolkit/Image.h"
#include "engine/toolkit/Slider.h"
#include "engine/toolkit/Text.h"
#include "shell/views/SettingSliderSound.h"
#include "shell/views/SoundRow.h"
#include "sound/SoundManager.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"

namespace Ovra {
namespace {

enum Button { Cancel, Confirm };

}  // namespace

Slider& SystemSettingContent::SeSlider() const { return *sliderSe->Get<Slider>(); }
Slider& SystemSettingContent::VoiceSlider() const { return *sliderVoice->Get<Slider>(); }

void SystemSettingContent::Initialize() {
    _systemSetting = UserSetting::LoadSystemSetting();
    setParamater();
    sliderSe->Get<SettingSliderSound>()->SetSoundType(SettingSliderSound::SoundType::Se_Deside);
    sliderVoice->Get<SettingSliderSound>()->SetSoundType(SettingSliderSound::SoundType::Voice_Velisa);
    for (Slider* slider : {&*sliderBgm, &SeSlider(), &VoiceSlider()}) slider->onChanged.Add(this, [this](float) { OnChangeVolumeSlider(); });
    ViewPopupContentBase::Initialize();
}

void SystemSettingContent::OnClickButton(int iButtonID) {
    if (iButtonID == Confirm) UserSetting::SaveSystemSetting(_systemSetting);
    if (iButtonID == Confirm || iButtonID == Cancel) Hidden(iButtonID);
    UserSetting::SetSystemSetting();
}

void SystemSettingContent::setParamater() {
    const auto& setting = _systemSetting;
    goLandscapeRotationMode->Select(int(setting.landscapeRotationMode));
    goPortraitRotationMode->Select(int(setting.portraitRotationMode));
    goLumethDisplayType->Select(int(setting.lumethDisplayType));
    goVoiceDownload->SetOn(setting.VoiceDownload);
    goCheck_Stamina->SetOn(setting.NoticeVitarity);
    goCheck_TrainingTicket->SetOn(setting.NoticeGasha);
    goCheck_Room->SetOn(setting.NoticeLumeth);
    goBgmMute->SetOn(setting.bgmMute);
    goSeMute->SetOn(setting.effectMute);
    goVoiceMute->SetOn(setting.voiceMute);
    const int bgm = setting.bgm, se = setting.effect, voice = setting.voice;  // the sliders write into the setting
    sliderBgm->SetValue(float(bgm));
    SeSlider().SetValue(float(se));
    VoiceSlider().SetValue(float(voice));
    OnChangeVolumeSlider();
    for (const Toggle& toggle : {goBgmMute, goSeMute, goVoiceMute}) onChangeMute(toggle->Host()->Parent());
}

// ---- sound ----

void SystemSettingContent::OnChangeVolumeSlider() {
    _systemSetting.bgm = int(sliderBgm->Value());
    _systemSetting.effect = int(SeSlider().Value());
    _systemSetting.voice = int(VoiceSlider().Value());
    goBgmVolume->text = std::to_string(_systemSetting.bgm);
    goSeVolume->text = std::to_string(_systemSetting.effect);
    goVoiceVolume->text = std::to_string(_systemSetting.voice);
    SetSoundVolume();
}

void SystemSettingContent::onChangeMute(Ref<SceneObject> item) {
    ShowMute(Vyxo::GetGUI(item), "Slider/Background", "Slider/Handle Slide Area/Handle/Handle", "Sound/On", "Sound/Off");
    _systemSetting.bgmMute = goBgmMute->IsOn;
    _systemSetting.effectMute = goSeMute->IsOn;
    _systemSetting.voiceMute = goVoiceMute->IsOn;
    SetSoundVolume();
}

void SystemSettingContent::SetSoundVolume() {
    const auto sounds = Sonex::SoundManager::Instance();
    sounds->UpdateSystemBgmCategoryVolume(_systemSetting.bgmMute ? _systemSetting.bgm * 0.1f : 0);
    sounds->UpdateSystemSECategoryVolume(_systemSetting.effectMute ? _systemSetting.effect * 0.1f : 0);
    sounds->UpdateSystemVoiceCategoryVolume(_systemSetting.voiceMute ? _systemSetting.voice * 0.1f : 0);
}

void SystemSettingContent::OnSoundResetButton() {
    _systemSetting.bgm = _systemSetting.effect = _systemSetting.voice = UserSetting::SystemSetting::defalutVolume;
    _systemSetting.bgmMute = _systemSetting.effectMute = _systemSetting.voiceMute = true;
    setParamater();
}

// ---- the rest ----

void SystemSettingContent::OnClickDownload() { _systemSetting.VoiceDownload = goVoiceDownload->IsOn; }

void SystemSettingContent::OnClickDisplayReverse() {
    _systemSetting.landscapeRotationMode = UserSetting::LandscapeRotationMode(goLandscapeRotationMode->SelectToggleID);
    _systemSetting.portraitRotationMode = UserSetting::PortraitRotationMode(goPortraitRotationMode->SelectToggleID);
}

void SystemSettingContent::OnClickLumethDisplayType() {
    _systemSetting.lumethDisplayType = goLumethDisplayType->SelectToggleID == 0 ? LumethQualityLevel::Normal : LumethQualityLevel::High;
}

void SystemSettingContent::OnClickNotivce(int id, bool param) {
    if (id == 0) _systemSetting.NoticeVitarity = param;
    else if (id == 1) _systemSetting.NoticeGasha = param;
    else if (id == 2) _systemSetting.NoticeLumeth = param;
}

}  // namespace Ovra

DESCRIBE(Ovra::SystemSettingContent,
         FIELDS(sliderBgm, sliderSe, sliderVoice, goBgmVolume, goSeVolume, goVoiceVolume, goBgmMute, goSeMute, goVoiceMute,
                goLandscapeRotationMode, goPortraitRotationMode, goLumethDisplayType, goVoiceDownload, goCheck_Stamina,
                goCheck_TrainingTicket, goCheck_Room),
         HANDLERS(OnClickDownload, OnClickDisplayReverse, OnClickLumethDisplayType, OnClickNotivce, onChangeMute, OnSoundResetButton))

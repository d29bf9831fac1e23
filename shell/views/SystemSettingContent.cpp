/*
 * Lets the player edit a copy of the system settings in a popup. Initialize loads the copy and
 * setParameter shows it in the controls, whose handlers write changes back into the copy. The
 * sound handlers also pass the volumes to SoundManager, so that a change is heard at once.
 * OnClickButton saves the copy on Ok.
 */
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

Slider& SystemSettingContent::SeSlider() const { return *sliderSe->Get<Slider>(); }
Slider& SystemSettingContent::VoiceSlider() const { return *sliderVoice->Get<Slider>(); }

void SystemSettingContent::Initialize() {
    systemSetting_ = UserSetting::LoadSystemSetting();
    setParameter();
    sliderSe->Get<SettingSliderSound>()->SetSoundType(SettingSliderSound::SoundType::Se_Deside);
    sliderVoice->Get<SettingSliderSound>()->SetSoundType(SettingSliderSound::SoundType::Voice_Velisa);
    // Added after setParameter, so filling the sliders for the first time doesn't call the
    // handler.
    for (Slider* slider : {&*sliderBgm, &SeSlider(), &VoiceSlider()}) slider->onChanged.Add(this, [this](float) { OnChangeVolumeSlider(); });
    ViewPopupContentBase::Initialize();
}

void SystemSettingContent::OnClickButton(PopupAnswer answer) {
    if (answer == PopupAnswer::Ok) UserSetting::SaveSystemSetting(systemSetting_);
    Hidden(answer);
    // Runs for each answer. After a cancel it has to replace the volumes that the player tried
    // out.
    UserSetting::SetSystemSetting();
}

void SystemSettingContent::setParameter() {
    const auto& setting = systemSetting_;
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
    const int bgm = setting.bgm, se = setting.effect, voice = setting.voice;  // copies, since moving a slider changes the setting
    // During a reset, moving this slider runs OnChangeVolumeSlider, which writes the old values of
    // the other two sliders into the setting. The copies still hold the new ones.
    sliderBgm->SetValue(float(bgm));
    SeSlider().SetValue(float(se));
    VoiceSlider().SetValue(float(voice));
    // Called directly, since in Initialize the sliders have no handler yet and the texts would
    // stay unset.
    OnChangeVolumeSlider();
    // Each call colours only the row it is given, the parent of the toggle, so the three rows need
    // a call each.
    for (const Toggle& toggle : {goBgmMute, goSeMute, goVoiceMute}) onChangeMute(toggle->Host()->Parent());
}

// ---- sound ----

void SystemSettingContent::OnChangeVolumeSlider() {
    // The cast drops a fraction: 7.9 is shown and kept as 7.
    systemSetting_.bgm = int(sliderBgm->Value());
    systemSetting_.effect = int(SeSlider().Value());
    systemSetting_.voice = int(VoiceSlider().Value());
    goBgmVolume->text = std::to_string(systemSetting_.bgm);
    goSeVolume->text = std::to_string(systemSetting_.effect);
    goVoiceVolume->text = std::to_string(systemSetting_.voice);
    SetSoundVolume();
}

void SystemSettingContent::onChangeMute(Ref<SceneObject> item) {
    ShowMute(Vyxo::GetGUI(item), "Sound/On", "Sound/Off");
    systemSetting_.bgmMute = goBgmMute->IsOn;
    systemSetting_.effectMute = goSeMute->IsOn;
    systemSetting_.voiceMute = goVoiceMute->IsOn;
    SetSoundVolume();
}

void SystemSettingContent::SetSoundVolume() {
    const auto sounds = Sonex::SoundManager::Instance();
    // The mute flags are true while the sound is audible. A volume of 7 is passed on as 0.7 with
    // the flag true and as 0 with it false.
    sounds->UpdateSystemBgmCategoryVolume(systemSetting_.bgmMute ? systemSetting_.bgm * 0.1f : 0);
    sounds->UpdateSystemSECategoryVolume(systemSetting_.effectMute ? systemSetting_.effect * 0.1f : 0);
    sounds->UpdateSystemVoiceCategoryVolume(systemSetting_.voiceMute ? systemSetting_.voice * 0.1f : 0);
}

void SystemSettingContent::OnSoundResetButton() {
    // Changes only the copy; the stored settings stay as they are until the player confirms.
    systemSetting_.bgm = systemSetting_.effect = systemSetting_.voice = UserSetting::SystemSetting::defalutVolume;
    // True turns the three sounds on.
    systemSetting_.bgmMute = systemSetting_.effectMute = systemSetting_.voiceMute = true;
    setParameter();
}

// ---- the rest ----

void SystemSettingContent::OnClickDownload() { systemSetting_.VoiceDownload = goVoiceDownload->IsOn; }

// Reads both groups, whichever was clicked. The ids are cast directly, so they must equal the
// values of the enums, as they must for Select in setParameter.
void SystemSettingContent::OnClickDisplayReverse() {
    systemSetting_.landscapeRotationMode = UserSetting::LandscapeRotationMode(goLandscapeRotationMode->SelectToggleID);
    systemSetting_.portraitRotationMode = UserSetting::PortraitRotationMode(goPortraitRotationMode->SelectToggleID);
}

void SystemSettingContent::OnClickLumethDisplayType() {
    // Id 0 means Normal, and another id High.
    systemSetting_.lumethDisplayType = goLumethDisplayType->SelectToggleID == 0 ? LumethQualityLevel::Normal : LumethQualityLevel::High;
}

// An id other than 0, 1 or 2 changes nothing.
void SystemSettingContent::OnClickNotivce(int id, bool param) {
    if (id == 0) systemSetting_.NoticeVitarity = param;
    else if (id == 1) systemSetting_.NoticeGasha = param;
    else if (id == 2) systemSetting_.NoticeLumeth = param;
}

}  // namespace Ovra

DESCRIBE(Ovra::SystemSettingContent,
         FIELDS(sliderBgm, sliderSe, sliderVoice, goBgmVolume, goSeVolume, goVoiceVolume, goBgmMute, goSeMute, goVoiceMute,
                goLandscapeRotationMode, goPortraitRotationMode, goLumethDisplayType, goVoiceDownload, goCheck_Stamina,
                goCheck_TrainingTicket, goCheck_Room),
         HANDLERS(OnClickDownload, OnClickDisplayReverse, OnClickLumethDisplayType, OnClickNotivce, onChangeMute, OnSoundResetButton))

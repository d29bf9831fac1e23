#include "screens/songs/LiveSettingContent.h"

#include <algorithm>
#include <cmath>

#include "assets/Utility.h"
#include "catalog/ProfileUtility.h"
#include "catalog/SongUtility.h"
#include "catalog/SoundUtility.h"
#include "engine/core/Scenes.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/ScrollView.h"
#include "engine/toolkit/Slider.h"
#include "engine/toolkit/Text.h"
#include "frame/data/SettingUtility.h"
#include "frame/data/TextManager.h"
#include "frame/data/UserSetting.h"
#include "frame/popups/KeyPopup.h"
#include "frame/popups/PopupManager.h"
#include "live/core/LiveLoader.h"
#include "shell/boot/LumethScene.h"
#include "shell/views/SettingSliderSound.h"
#include "shell/views/SoundRow.h"
#include "shell/views/UIManager.h"
#include "sound/AudioPlayer.h"
#include "sound/LiveSoundManager.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"
#include "wire/Account.h"

namespace Ovra {
namespace {

Slider& SliderOf(const Ref<SceneObject>& object) { return *object->Get<Slider>(); }
int ValueOf(const Ref<SceneObject>& object) { return int(SliderOf(object).Value()); }

}  // namespace

Ref<LiveSettingContent> LiveSettingContent::ShowPopup(InitMode iMode, int iSongId, HiddenCallback iOnHiddenCallback,
                                                      DestroyCallback iOnDestroyCallback) {
    const auto content =
        PopupManager::Instance()->ShowContent<LiveSettingContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    content->initMode_ = iMode;
    content->_songId = iSongId;
    return content;
}

void LiveSettingContent::Initialize() {
    const auto self = ProfileUtility::GetSelf();
    if (self) defaultVisualMode = UserSetting::LiveDefS2C(self->default_live_quality);
    _liveSetting = UserSetting::LoadLiveSetting();
    TakeSetting();
    ShowControls();
    sliderSe->Get<SettingSliderSound>()->SetSoundType(SettingSliderSound::SoundType::Se_Crowd);
    sliderTap->Get<SettingSliderSound>()->SetSoundType(SettingSliderSound::SoundType::Se_Tap);
    HideTooRichModes(self ? self->asset_tag : "");
    for (const auto& slider : {sliderSong, sliderSe, sliderTap}) SliderOf(slider).onChanged.Add(this, [this](float) { OnChangeVolumeSlider(); });
    sliderTiming->onChanged.Add(this, [this](float) { OnChangeTimingSlider(); });
    _changeFlg = false;
    OnClickSeChange(0);  // so even what came out of a repair is stored
    ShowMode();
    ViewPopupContentBase::Initialize();
}

void LiveSettingContent::OnClickButton(int iButtonID) {
    if (iButtonID == Confirm && _changeFlg) SaveLiveSetting();
    if (iButtonID == Confirm || iButtonID == Cancel) Hidden(iButtonID);
    sliderTap->Get<SettingSliderSound>()->AudioPlayerDestroy();
    SoundUtility::SetSystemSoundVolume();
}

void LiveSettingContent::OnClickAdjustButton() {
    if (_changeFlg) SaveLiveSetting();
    sliderTap->Get<SettingSliderSound>()->AudioPlayerDestroy();
    Hidden(Adjust);
}

// ---- from the stored setting to the controls ----

void LiveSettingContent::TakeSetting() {
    const UserSetting::LiveSetting& from = _liveSetting;
    const float* ofSong = from.speed.Find(_songId);
    const float factor = initMode_ == InitMode::Navi ? 0 : ofSong ? *ofSong : from.userDefalutSpeed;
    _liveParameter = {.speed = std::round(factor * 100),
                      .timing = from.timing,
                      .iconType = from.iconType,
                      .seType = from.seType,
                      .soloCamera = from.soroCamera,
                      .backFilter2D = from.backFade2D,
                      .backFilter3D = from.backFade3D,
                      .volumeSong = from.volumeSong,
                      .volumeSe = from.volumeSe,
                      .volumeTap = from.volumeTap,
                      .songMute = from.songMute,
                      .seMute = from.seMute,
                      .tapMute = from.tapMute,
                      .sameLine = from.sameLine,
                      .targetInterval = from.targetInterval,
                      .playSe = from.playSe,
                      .check_MvTitle = from.mvTitle,
                      .check_MvText = from.mvText,
                      .liveVisualMode = from.liveVisualMode,
                      .mvVisualMode = from.mvVisualMode};
}

void LiveSettingContent::ShowControls() {
    const LiveParameter shown = _liveParameter;  // sliders write into it
    goSpeed->text = Format("{0}", shown.speed);
    sliderTiming->SetValue(float(shown.timing));
    goTiming->text = std::to_string(shown.timing);
    SliderOf(sliderSong).SetValue(float(shown.volumeSong));
    SliderOf(sliderSe).SetValue(float(shown.volumeSe));
    SliderOf(sliderTap).SetValue(float(shown.volumeTap));
    OnChangeVolumeSlider();
    goSameLine->SetOn(shown.sameLine);
    goCheck_AllSong->SetOn(shown.check_AllSong);
    goCheck_MvTitle->SetOn(shown.check_MvTitle);
    goCheck_MvText->SetOn(shown.check_MvText);
    goTargetInterval->SetOn(shown.targetInterval);
    goSeSetting->SetOn(shown.playSe);
    goIconType->Select(shown.iconType);
    goSoloCameraToggle->Select(shown.soloCamera);
    goBackFilter2D->Select(shown.backFilter2D);
    goBackFilter3D->Select(shown.backFilter3D);
    goDrawingSettingToggle->Select(int(shown.liveVisualMode));
    goMvDrawingSettingToggle->Select(int(shown.mvVisualMode));
    goBgmMute->SetOn(shown.songMute);
    goSeMute->SetOn(shown.seMute);
    goTapMute->SetOn(shown.tapMute);
    for (const Toggle& toggle : {goBgmMute, goSeMute, goTapMute}) onChangeMute(toggle->Host()->Parent());
}

void LiveSettingContent::HideTooRichModes(std::string_view assetTag) {
    const auto hide = [](const ToggleGroup& group, size_t count) {
        for (size_t i = 0; group && i < count; ++i) group->ToggleList.at(i)->Host()->SetActive(false);
    };
    if (assetTag == "iPhone5s") hide(goDrawingSettingToggle, 2);
    if (assetTag == "iPhone6") hide(goDrawingSettingToggle, 1);
    if (SettingUtility::GetMVVisualModeLimit() == VisualMode::Normal3D) hide(goMvDrawingSettingToggle, 1);
}

void LiveSettingContent::ShowMode() {
    SelectTabIndex = initMode_ == InitMode::Visual ? 0 : 1;
    if (initMode_ == InitMode::Live_TimingSetting) goLiveSettingScroller->SetPosition(1, 0.66f);
    if (initMode_ != InitMode::Navi) return;
    goSpeedPanel->SetActive(false);
    goSpeedSimplePanel->SetActive(true);
    Rectangle& panel = *goSpeedContentPanel->place.Rect();
    panel.SetHeight(panel.Height() - speedPanelHeight);
    Vyxo::GetGUI(goSpeedContentPanel.Get(), "Adjust").AddPositionY(speedPanelShift);
}

// ---- notes ----

void LiveSettingContent::ShowSpeed(float speed) {
    _liveParameter.speed = std::clamp(speed, MinSpeedPercent, MaxSpeedPercent);
    goSpeed->text = Format("{0}", _liveParameter.speed);
    _changeFlg = true;
}
void LiveSettingContent::OnClickSpeed(int value) { ShowSpeed(_liveParameter.speed + float(value)); }
void LiveSettingContent::OnClickResetSpeed() { ShowSpeed(DefaultSpeed * 100); }
void LiveSettingContent::OnClickAllSetCheck() {
    _liveParameter.check_AllSong = goCheck_AllSong->IsOn;
    _changeFlg = true;
}

void LiveSettingContent::OnChangeTimingSlider() {
    _liveParameter.timing = int(sliderTiming->Value());
    goTiming->text = std::to_string(_liveParameter.timing);
    _changeFlg = true;
}
void LiveSettingContent::OnClickTimingButton(int value) {
    sliderTiming->SetValue(sliderTiming->Value() + float(value));
    OnChangeTimingSlider();
}
void LiveSettingContent::OnClickTimingReset() {
    sliderTiming->SetValue(0);
    OnChangeTimingSlider();
}

void LiveSettingContent::OnClickIconType() {
    _liveParameter.iconType = goIconType->SelectToggleID;
    _changeFlg = true;
}
void LiveSettingContent::OnChangSameLine() {
    _liveParameter.sameLine = goSameLine->IsOn;
    _changeFlg = true;
}
void LiveSettingContent::OnChangTargetInterval() {
    _liveParameter.targetInterval = goTargetInterval->IsOn;
    _changeFlg = true;
}

// ---- sound ----

void LiveSettingContent::OnChangeVolumeSlider() {
    _liveParameter.volumeSong = ValueOf(sliderSong);
    _liveParameter.volumeSe = ValueOf(sliderSe);
    _liveParameter.volumeTap = ValueOf(sliderTap);
    goBgmVolume->text = std::to_string(_liveParameter.volumeSong);
    goSeVolume->text = std::to_string(_liveParameter.volumeSe);
    goTapVolume->text = std::to_string(_liveParameter.volumeTap);
    _changeFlg = true;
    PreviewVolumes();
}

// The taps are heard through their slider alone.
void LiveSettingContent::PreviewVolumes() const {
    const float song = _liveParameter.songMute ? _liveParameter.volumeSong * 0.1f : 0, se = _liveParameter.seMute ? _liveParameter.volumeSe * 0.1f : 0;
    Sonex::SoundManager::UpdateSystemBgmCategoryVolume(song);
    Sonex::SoundManager::UpdateSystemSECategoryVolume(se);
    Sonex::LiveSoundManager::UpdateLiveSECategoryVolume(se);
}

void LiveSettingContent::onChangeMute(Ref<SceneObject> item) {
    ShowMute(Vyxo::GetGUI(item.Get()), "Slider/Background/image", "Slider/Handle Slide Area/Handle/Image", "SoundOn", "SoundOff");
    _liveParameter.songMute = goBgmMute->IsOn;
    _liveParameter.seMute = goSeMute->IsOn;
    _liveParameter.tapMute = goTapMute->IsOn;
    _changeFlg = true;
    PreviewVolumes();
}

void LiveSettingContent::OnSoundResetButton() {
    for (const auto& slider : {sliderSong, sliderSe, sliderTap}) SliderOf(slider).SetValue(UserSetting::LiveSetting::defalutVolume);
    OnChangeVolumeSlider();
}

void LiveSettingContent::OnClickSeChange(int value) {
    _liveParameter.seType = Vyxo::Loop(_liveParameter.seType + value, 0, int(std::size(AudioPlayer::Taps)) - 1, true);
    goSeType->text = TextOf("live_setting_popup_msg_35", _liveParameter.seType + 1);
    const auto sound = sliderTap->Get<SettingSliderSound>();
    sound->SetTap(_liveParameter.seType);
    if (value) sound->Play();
    _changeFlg = true;
}
void LiveSettingContent::OnChangSESetting() {
    _liveParameter.playSe = goSeSetting->IsOn;
    _changeFlg = true;
}

// ---- pictures ----

void LiveSettingContent::TakeDrawingSetting() {
    _liveParameter.liveVisualMode = VisualMode(goDrawingSettingToggle->SelectToggleID);
    _liveParameter.mvVisualMode = VisualMode(goMvDrawingSettingToggle->SelectToggleID);
    _changeFlg = true;
}

void LiveSettingContent::OnChangeDrawingSetting() {
    const auto chosen = VisualMode(goDrawingSettingToggle->SelectToggleID);
    if (chosen >= defaultVisualMode || chosen == _liveParameter.liveVisualMode) return TakeDrawingSetting();
    KeyPopup::Show("live_setting_chg_popup_00", "live_setting_chg_popup_01", MessagePopupButtonType::YesNo, {}, [self = Ref(this)](int id) {
        if (!self) return true;
        if (id == 1) self->goDrawingSettingToggle->Select(int(self->defaultVisualMode));
        self->TakeDrawingSetting();
        return true;
    });
}

void LiveSettingContent::OnChangeSoloCameraSetting() {
    _liveParameter.soloCamera = goSoloCameraToggle->SelectToggleID;
    _changeFlg = true;
}
void LiveSettingContent::OnChangeBackFilter() {
    _liveParameter.backFilter2D = goBackFilter2D->SelectToggleID;
    _liveParameter.backFilter3D = goBackFilter3D->SelectToggleID;
    _changeFlg = true;
}
void LiveSettingContent::OnClickMvCheck() {
    _liveParameter.check_MvTitle = goCheck_MvTitle->IsOn;
    _liveParameter.check_MvText = goCheck_MvText->IsOn;
    _changeFlg = true;
}

// ---- storing ----

void LiveSettingContent::SaveLiveSetting() {
    const LiveParameter& from = _liveParameter;
    UserSetting::LiveSetting& to = _liveSetting;
    to.timing = from.timing;
    to.iconType = from.iconType;
    to.sameLine = from.sameLine;
    to.targetInterval = from.targetInterval;
    to.volumeSong = from.volumeSong;
    to.volumeSe = from.volumeSe;
    to.volumeTap = from.volumeTap;
    to.songMute = from.songMute;
    to.seMute = from.seMute;
    to.tapMute = from.tapMute;
    to.seType = from.seType;
    to.playSe = from.playSe;
    to.soroCamera = from.soloCamera;
    to.backFade2D = from.backFilter2D;
    to.backFade3D = from.backFilter3D;
    to.liveVisualMode = from.liveVisualMode;
    to.mvVisualMode = from.mvVisualMode;
    to.mvTitle = from.check_MvTitle;
    to.mvText = from.check_MvText;
    if (initMode_ != InitMode::Navi) {
        const float factor = from.speed / 100;
        if (from.check_AllSong) {
            for (const auto& song : SongUtility::GetStatusList()) to.speed[song.mst_song_id] = factor;
            to.userDefalutSpeed = factor;
        } else to.speed[_songId] = factor;
    }
    UserSetting::SaveLiveSetting(to);
}

// ---- calibration ----

Routine LiveSettingContent::LoadLiveCalibrationScene(ViewType iReturnView, bool iMemoryViewStack) {
    const auto parameter = Scenes::FindFirst<Live::LiveSceneParameter>();
    if (!parameter) co_return;
    const auto frame = UIManager::Instance();
    frame->Filter->Show(1, false);
    Sonex::SoundManager::Instance()->Live->StopBGM();
    co_await frame->WaitUIAnim();
    Live::LiveSceneParameterData& live = *parameter->data;
    Live::LiveLoader::SetParameterToCalibrationMode(live);
    live.rhythmGameData.exRetuenView = iReturnView;
    live.use = true;
    if (iMemoryViewStack) Scenes::FindFirst<Lumeth::LumethScene>()->LoadScene("LiveLoader");
    else Scenes::Load("LiveLoader");
    co_await NextFrame();
}

}  // namespace Ovra

DESCRIBE(Ovra::LiveSettingContent,
         FIELDS(goSpeed, goTiming, goBgmVolume, goSeVolume, goTapVolume, goSeType, goSpeedPanel, goSpeedContentPanel, goSpeedSimplePanel,
                sliderTiming, sliderSong, sliderSe, sliderTap, goBgmMute, goSeMute, goTapMute, goCheck_AllSong, goCheck_MvText, goCheck_MvTitle,
                goSameLine, goTargetInterval, goSeSetting, goBackFilter2D, goBackFilter3D, goIconType, goDrawingSettingToggle,
                goMvDrawingSettingToggle, goSoloCameraToggle, goLiveSettingScroller, speedPanelHeight, speedPanelShift),
         HANDLERS(OnClickAdjustButton, OnClickSpeed, OnClickResetSpeed, OnClickTimingButton, OnClickTimingReset, OnSoundResetButton,
                  OnClickSeChange, onChangeMute, OnClickAllSetCheck, OnClickMvCheck, OnClickIconType, OnChangeDrawingSetting,
                  OnChangeSoloCameraSetting, OnChangeBackFilter, OnChangTargetInterval, OnChangSESetting, OnChangSameLine))

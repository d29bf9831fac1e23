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
    content->songId_ = iSongId;
    return content;
}

void LiveSettingContent::Initialize() {
    const auto self = ProfileUtility::GetSelf();
    if (self) defaultVisualMode_ = UserSetting::LiveDefS2C(self->default_live_quality);
    liveSetting_ = UserSetting::LoadLiveSetting();
    TakeSetting();
    ShowControls();
    sliderSe->Get<SettingSliderSound>()->SetSoundType(SettingSliderSound::SoundType::Se_Crowd);
    sliderTap->Get<SettingSliderSound>()->SetSoundType(SettingSliderSound::SoundType::Se_Tap);
    HideTooRichModes(self ? self->asset_tag : "");
    for (const auto& slider : {sliderSong, sliderSe, sliderTap}) SliderOf(slider).onChanged.Add(this, [this](float) { OnChangeVolumeSlider(); });
    sliderTiming->onChanged.Add(this, [this](float) { OnChangeTimingSlider(); });
    changeFlg_ = false;
    OnClickSeChange(0);  // corrects an invalid seType, and sets changeFlg_, so that Confirm stores it
    ShowMode();
    ViewPopupContentBase::Initialize();
}

void LiveSettingContent::OnClickButton(PopupAnswer answer) {
    if (answer == PopupAnswer::Ok && changeFlg_) SaveLiveSetting();
    Hidden(answer);
    sliderTap->Get<SettingSliderSound>()->AudioPlayerDestroy();
    SoundUtility::SetSystemSoundVolume();
}

void LiveSettingContent::OnClickAdjustButton() {
    if (changeFlg_) SaveLiveSetting();
    Hidden(Adjust);
    sliderTap->Get<SettingSliderSound>()->AudioPlayerDestroy();
    SoundUtility::SetSystemSoundVolume();
}

// ---- from the stored setting to the controls ----

void LiveSettingContent::TakeSetting() {
    const UserSetting::LiveSetting& from = liveSetting_;
    const float* ofSong = from.speed.Find(songId_);
    const float factor = initMode_ == InitMode::Navi ? 0 : ofSong ? *ofSong : from.userDefalutSpeed;
    liveParameter_ = {.speed = std::round(factor * 100),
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
    const LiveParameter shown = liveParameter_;  // a copy, since OnChangeVolumeSlider changes liveParameter_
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
    liveParameter_.speed = std::clamp(speed, MinSpeedPercent, MaxSpeedPercent);
    goSpeed->text = Format("{0}", liveParameter_.speed);
    changeFlg_ = true;
}
void LiveSettingContent::OnClickSpeed(int value) { ShowSpeed(liveParameter_.speed + float(value)); }
void LiveSettingContent::OnClickResetSpeed() { ShowSpeed(DefaultSpeed * 100); }
void LiveSettingContent::OnClickAllSetCheck() {
    liveParameter_.check_AllSong = goCheck_AllSong->IsOn;
    changeFlg_ = true;
}

void LiveSettingContent::OnChangeTimingSlider() {
    liveParameter_.timing = int(sliderTiming->Value());
    goTiming->text = std::to_string(liveParameter_.timing);
    changeFlg_ = true;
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
    liveParameter_.iconType = goIconType->SelectToggleID;
    changeFlg_ = true;
}
void LiveSettingContent::OnChangSameLine() {
    liveParameter_.sameLine = goSameLine->IsOn;
    changeFlg_ = true;
}
void LiveSettingContent::OnChangTargetInterval() {
    liveParameter_.targetInterval = goTargetInterval->IsOn;
    changeFlg_ = true;
}

// ---- sound ----

void LiveSettingContent::OnChangeVolumeSlider() {
    liveParameter_.volumeSong = ValueOf(sliderSong);
    liveParameter_.volumeSe = ValueOf(sliderSe);
    liveParameter_.volumeTap = ValueOf(sliderTap);
    goBgmVolume->text = std::to_string(liveParameter_.volumeSong);
    goSeVolume->text = std::to_string(liveParameter_.volumeSe);
    goTapVolume->text = std::to_string(liveParameter_.volumeTap);
    changeFlg_ = true;
    PreviewVolumes();
}

// Leaves out the volume of taps: SettingSliderSound previews it.
void LiveSettingContent::PreviewVolumes() const {
    const float song = liveParameter_.songMute ? liveParameter_.volumeSong * 0.1f : 0, se = liveParameter_.seMute ? liveParameter_.volumeSe * 0.1f : 0;
    Sonex::SoundManager::UpdateSystemBgmCategoryVolume(song);
    Sonex::SoundManager::UpdateSystemSECategoryVolume(se);
    Sonex::LiveSoundManager::UpdateLiveSECategoryVolume(se);
}

void LiveSettingContent::onChangeMute(Ref<SceneObject> item) {
    ShowMute(Vyxo::GetGUI(item.Get()), "Slider/Handle Slide Area/Handle/Image", "SoundOn", "SoundOff");
    liveParameter_.songMute = goBgmMute->IsOn;
    liveParameter_.seMute = goSeMute->IsOn;
    liveParameter_.tapMute = goTapMute->IsOn;
    changeFlg_ = true;
    PreviewVolumes();
}

void LiveSettingContent::OnSoundResetButton() {
    for (const auto& slider : {sliderSong, sliderSe, sliderTap}) SliderOf(slider).SetValue(UserSetting::LiveSetting::defalutVolume);
    OnChangeVolumeSlider();
}

void LiveSettingContent::OnClickSeChange(int value) {
    liveParameter_.seType = Vyxo::Loop(liveParameter_.seType + value, 0, int(std::size(AudioPlayer::Taps)) - 1, true);
    goSeType->text = TextOf("live_setting_popup_msg_35", liveParameter_.seType + 1);
    const auto sound = sliderTap->Get<SettingSliderSound>();
    sound->SetTap(liveParameter_.seType);
    if (value) sound->Play();
    changeFlg_ = true;
}
void LiveSettingContent::OnChangSESetting() {
    liveParameter_.playSe = goSeSetting->IsOn;
    changeFlg_ = true;
}

// ---- pictures ----

void LiveSettingContent::TakeDrawingSetting() {
    liveParameter_.liveVisualMode = VisualMode(goDrawingSettingToggle->SelectToggleID);
    liveParameter_.mvVisualMode = VisualMode(goMvDrawingSettingToggle->SelectToggleID);
    changeFlg_ = true;
}

void LiveSettingContent::OnChangeDrawingSetting() {
    const auto chosen = VisualMode(goDrawingSettingToggle->SelectToggleID);
    if (chosen >= defaultVisualMode_ || chosen == liveParameter_.liveVisualMode) return TakeDrawingSetting();
    KeyPopup::Show("live_setting_chg_popup_00", "live_setting_chg_popup_01", MessagePopupButtonType::YesNo, {}, [self = Ref(this)](PopupAnswer answer) {
        if (!self) return true;
        if (answer != PopupAnswer::Ok) self->goDrawingSettingToggle->Select(int(self->defaultVisualMode_));
        self->TakeDrawingSetting();
        return true;
    });
}

void LiveSettingContent::OnChangeSoloCameraSetting() {
    liveParameter_.soloCamera = goSoloCameraToggle->SelectToggleID;
    changeFlg_ = true;
}
void LiveSettingContent::OnChangeBackFilter() {
    liveParameter_.backFilter2D = goBackFilter2D->SelectToggleID;
    liveParameter_.backFilter3D = goBackFilter3D->SelectToggleID;
    changeFlg_ = true;
}
void LiveSettingContent::OnClickMvCheck() {
    liveParameter_.check_MvTitle = goCheck_MvTitle->IsOn;
    liveParameter_.check_MvText = goCheck_MvText->IsOn;
    changeFlg_ = true;
}

// ---- storing ----

void LiveSettingContent::SaveLiveSetting() {
    const LiveParameter& from = liveParameter_;
    UserSetting::LiveSetting& to = liveSetting_;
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
        } else to.speed[songId_] = factor;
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

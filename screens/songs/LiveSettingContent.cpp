/*
 * Lets the player edit the live settings in a popup. Initialize loads them into liveSetting_ and
 * ShowControls copies them to the controls; after that each handler writes its control back into
 * liveSetting_. Speed is the exception: it is held in speed_ and joins the rest in Store. Nothing
 * is saved until OK or the adjust button calls Store, but volume changes are heard at once, so
 * CloseWith sets the system volume again on every answer. LoadLiveCalibrationScene is a separate
 * static-style step that prepares the scene parameter and opens the live loader.
 */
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
// Cuts off any fraction of the slider's value.
int ValueOf(const Ref<SceneObject>& object) { return int(SliderOf(object).Value()); }

}  // namespace

Ref<LiveSettingContent> LiveSettingContent::ShowPopup(InitMode iMode, int iSongId, HiddenCallback iOnHiddenCallback,
                                                      DestroyCallback iOnDestroyCallback) {
    const auto content =
        PopupManager::Instance()->ShowContent<LiveSettingContent>(BlueprintPath, std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    // Initialize reads the mode and the song, so it has to run after these two are set.
    content->initMode_ = iMode;
    content->songId_ = iSongId;
    return content;
}

void LiveSettingContent::Initialize() {
    const auto self = ProfileUtility::GetSelf();
    // Without a profile, defaultVisualMode_ keeps its initial value and no mode is hidden on
    // account of the asset tag.
    if (self) defaultVisualMode_ = UserSetting::LiveDefS2C(self->default_live_quality);
    liveSetting_ = UserSetting::LoadLiveSetting();
    ShowControls();
    sliderSe->Get<SettingSliderSound>()->SetSoundType(SettingSliderSound::SoundType::Se_Crowd);
    sliderTap->Get<SettingSliderSound>()->SetSoundType(SettingSliderSound::SoundType::Se_Tap);
    HideTooRichModes(self ? self->asset_tag : "");
    // The listeners are added after ShowControls, so filling the sliders there does not call them.
    for (const auto& slider : {sliderSong, sliderSe, sliderTap}) SliderOf(slider).onChanged.Add(this, [this](float) { OnChangeVolumeSlider(); });
    sliderTiming->onChanged.Add(this, [this](float) { OnChangeTimingSlider(); });
    OnClickSeChange(0);  // corrects an invalid seType
    ShowMode();
    ViewPopupContentBase::Initialize();
}

void LiveSettingContent::OnClickButton(PopupAnswer answer) {
    // Any other answer drops the edited copy and leaves the stored setting as it was.
    if (answer == PopupAnswer::Ok) Store();
    CloseWith(answer);
}

void LiveSettingContent::OnClickAdjustButton() {
    // Saves just as OK does; the separate answer lets the caller tell that adjustment was asked
    // for.
    Store();
    CloseWith(Adjust);
}

void LiveSettingContent::CloseWith(PopupAnswer answer) {
    Hidden(answer);
    sliderTap->Get<SettingSliderSound>()->AudioPlayerDestroy();
    // PreviewVolumes has changed the system's sound categories, so the volume is set again even if
    // the player cancelled.
    SoundUtility::SetSystemSoundVolume();
}

// ---- from the stored setting to the controls ----

void LiveSettingContent::ShowControls() {
    // A reference, not a copy: the handlers called below write into the same object that is being
    // read.
    const UserSetting::LiveSetting& shown = liveSetting_;
    const float* ofSong = shown.speed.Find(songId_);
    // Speeds are stored as factors and edited as percentages: a stored 1.25 is shown as 125. A
    // song without a speed of its own takes the player's default.
    ShowSpeed(std::round((ofSong ? *ofSong : shown.userDefalutSpeed) * 100));
    sliderTiming->SetValue(float(shown.timing));
    goTiming->text = std::to_string(shown.timing);
    SliderOf(sliderSong).SetValue(float(shown.volumeSong));
    SliderOf(sliderSe).SetValue(float(shown.volumeSe));
    SliderOf(sliderTap).SetValue(float(shown.volumeTap));
    // Reads all three volume sliders back, so it must come after all of them are set; otherwise it
    // would overwrite a stored volume with an old slider value.
    OnChangeVolumeSlider();
    goSameLine->SetOn(shown.sameLine);
    goCheck_AllSong->SetOn(isForAllSongs_);
    goCheck_MvTitle->SetOn(shown.mvTitle);
    goCheck_MvText->SetOn(shown.mvText);
    goTargetInterval->SetOn(shown.targetInterval);
    goSeSetting->SetOn(shown.playSe);
    goIconType->Select(shown.iconType);
    goSoloCameraToggle->Select(shown.soroCamera);
    goBackFilter2D->Select(shown.backFade2D);
    goBackFilter3D->Select(shown.backFade3D);
    goDrawingSettingToggle->Select(int(shown.liveVisualMode));
    goMvDrawingSettingToggle->Select(int(shown.mvVisualMode));
    goBgmMute->SetOn(shown.songMute);
    goSeMute->SetOn(shown.seMute);
    goTapMute->SetOn(shown.tapMute);
    // onChangeMute reads all three toggles each time, so it may run only once every one of them
    // shows its stored value.
    for (const Toggle& toggle : {goBgmMute, goSeMute, goTapMute}) onChangeMute(toggle->Host()->Parent());
}

void LiveSettingContent::HideTooRichModes(std::string_view assetTag) {
    const auto hide = [](const ToggleGroup& group, size_t count) {
        // Hides the first toggles of the group. They remain in ToggleList, so the positions of the
        // others do not shift. A missing group is skipped.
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
    // In Navi mode a simple panel replaces the speed controls, and Store leaves the speeds alone.
    // The height and position change relative to their current values, so running this twice would
    // shrink and shift the panel twice.
    goSpeedPanel->SetActive(false);
    goSpeedSimplePanel->SetActive(true);
    Rectangle& panel = *goSpeedContentPanel->place.Rect();
    panel.SetHeight(panel.Height() - speedPanelHeight);
    Vyxo::GetGUI(goSpeedContentPanel.Get(), "Adjust").AddPositionY(speedPanelShift);
}

// ---- notes ----

void LiveSettingContent::ShowSpeed(float speed) {
    // Every change of speed passes through here, so a step beyond either limit stops at that
    // limit.
    speed_ = std::clamp(speed, MinSpeedPercent, MaxSpeedPercent);
    goSpeed->text = Format("{0}", speed_);
}
void LiveSettingContent::OnClickSpeed(int value) { ShowSpeed(speed_ + float(value)); }
void LiveSettingContent::OnClickResetSpeed() { ShowSpeed(DefaultSpeed * 100); }
// Only remembers the choice; the other songs change in Store.
void LiveSettingContent::OnClickAllSetCheck() { isForAllSongs_ = goCheck_AllSong->IsOn; }

void LiveSettingContent::OnChangeTimingSlider() {
    liveSetting_.timing = int(sliderTiming->Value());
    goTiming->text = std::to_string(liveSetting_.timing);
}
void LiveSettingContent::OnClickTimingButton(int value) {
    sliderTiming->SetValue(sliderTiming->Value() + float(value));
    // The value is read back from the slider, so setting and label follow whatever it accepted.
    // The direct call keeps them in step without relying on SetValue to raise onChanged.
    OnChangeTimingSlider();
}
void LiveSettingContent::OnClickTimingReset() {
    sliderTiming->SetValue(0);
    OnChangeTimingSlider();
}

void LiveSettingContent::OnClickIconType() { liveSetting_.iconType = goIconType->SelectToggleID; }
void LiveSettingContent::OnChangSameLine() { liveSetting_.sameLine = goSameLine->IsOn; }
void LiveSettingContent::OnChangTargetInterval() { liveSetting_.targetInterval = goTargetInterval->IsOn; }

// ---- sound ----

void LiveSettingContent::OnChangeVolumeSlider() {
    liveSetting_.volumeSong = ValueOf(sliderSong);
    liveSetting_.volumeSe = ValueOf(sliderSe);
    liveSetting_.volumeTap = ValueOf(sliderTap);
    goBgmVolume->text = std::to_string(liveSetting_.volumeSong);
    goSeVolume->text = std::to_string(liveSetting_.volumeSe);
    goTapVolume->text = std::to_string(liveSetting_.volumeTap);
    PreviewVolumes();
}

// Leaves out the volume of taps: SettingSliderSound previews it.
void LiveSettingContent::PreviewVolumes() const {
    // The mute flags mean the reverse of their names: true is audible. A volume of 7 gives 7 * 0.1
    // = 0.7 if the flag is set, and 0 if it is not.
    const float song = liveSetting_.songMute ? liveSetting_.volumeSong * 0.1f : 0, se = liveSetting_.seMute ? liveSetting_.volumeSe * 0.1f : 0;
    Sonex::SoundManager::UpdateSystemBgmCategoryVolume(song);
    Sonex::SoundManager::UpdateSystemSECategoryVolume(se);
    Sonex::LiveSoundManager::UpdateLiveSECategoryVolume(se);
}

void LiveSettingContent::onChangeMute(Ref<SceneObject> item) {
    // Only the icons of the given item change, whereas the flags below are reread from all three
    // toggles.
    ShowMute(Vyxo::GetGUI(item.Get()), "SoundOn", "SoundOff");
    liveSetting_.songMute = goBgmMute->IsOn;
    liveSetting_.seMute = goSeMute->IsOn;
    liveSetting_.tapMute = goTapMute->IsOn;
    PreviewVolumes();
}

void LiveSettingContent::OnSoundResetButton() {
    for (const auto& slider : {sliderSong, sliderSe, sliderTap}) SliderOf(slider).SetValue(UserSetting::LiveSetting::defalutVolume);
    // Brings the stored volumes, labels and preview up to date after the reset. The mute flags
    // stay as they are.
    OnChangeVolumeSlider();
}

void LiveSettingContent::OnClickSeChange(int value) {
    // The result stays between 0 and the last index of the tap sounds. The label counts from 1, so
    // type 0 is shown as 1.
    liveSetting_.seType = Vyxo::Loop(liveSetting_.seType + value, 0, int(std::size(AudioPlayer::Taps)) - 1, true);
    goSeType->text = TextOf("live_setting_popup_msg_35", liveSetting_.seType + 1);
    const auto sound = sliderTap->Get<SettingSliderSound>();
    sound->SetTap(liveSetting_.seType);
    // A value of 0 comes from Initialize, which must not make a sound as the popup opens.
    if (value) sound->Play();
}
void LiveSettingContent::OnChangSESetting() { liveSetting_.playSe = goSeSetting->IsOn; }

// ---- pictures ----

void LiveSettingContent::TakeDrawingSetting() {
    liveSetting_.liveVisualMode = VisualMode(goDrawingSettingToggle->SelectToggleID);
    liveSetting_.mvVisualMode = VisualMode(goMvDrawingSettingToggle->SelectToggleID);
}

void LiveSettingContent::OnChangeDrawingSetting() {
    const auto chosen = VisualMode(goDrawingSettingToggle->SelectToggleID);
    // Asks only if the new live mode has a lower number than the default one and differs from the
    // current one. With a default of 1, choosing 0 asks and choosing 2 does not. If only the MV
    // mode changed, the live mode is still the current one and both are taken at once.
    if (chosen >= defaultVisualMode_ || chosen == liveSetting_.liveVisualMode) return TakeDrawingSetting();
    KeyPopup::Show("live_setting_chg_popup_00", "live_setting_chg_popup_01", MessagePopupButtonType::YesNo, {},
                   [self = Ref(this)](PopupAnswer answer) {
                       // The popup may be gone by the time the answer arrives.
                       if (!self) return true;
                       // Refusing selects the default mode, not the one chosen before.
                       // TakeDrawingSetting then reads the toggles, so it has to come after this.
                       if (answer != PopupAnswer::Ok) self->goDrawingSettingToggle->Select(int(self->defaultVisualMode_));
                       self->TakeDrawingSetting();
                       return true;
                   });
}

void LiveSettingContent::OnChangeSoloCameraSetting() { liveSetting_.soroCamera = goSoloCameraToggle->SelectToggleID; }
void LiveSettingContent::OnChangeBackFilter() {
    // Both filters are read, whichever one changed.
    liveSetting_.backFade2D = goBackFilter2D->SelectToggleID;
    liveSetting_.backFade3D = goBackFilter3D->SelectToggleID;
}
void LiveSettingContent::OnClickMvCheck() {
    liveSetting_.mvTitle = goCheck_MvTitle->IsOn;
    liveSetting_.mvText = goCheck_MvText->IsOn;
}

// ---- storing ----

void LiveSettingContent::Store() {
    if (initMode_ != InitMode::Navi) {
        const float speed = speed_ / 100;
        // The opened song is written first, so it gets its speed even if the status list does not
        // contain it. A speed of 125 is stored as 1.25.
        liveSetting_.speed[songId_] = speed;
        if (isForAllSongs_) {
            for (const auto& song : SongUtility::GetStatusList()) liveSetting_.speed[song.mst_song_id] = speed;
            // Covers songs that have no entry of their own, since ShowControls falls back to this
            // value.
            liveSetting_.userDefalutSpeed = speed;
        }
    }
    UserSetting::SaveLiveSetting(liveSetting_);
}

// ---- calibration ----

Routine LiveSettingContent::LoadLiveCalibrationScene(ViewType iReturnView, bool iMemoryViewStack) {
    const auto parameter = Scenes::FindFirst<Live::LiveSceneParameter>();
    // Without a scene parameter it gives up before the screen or the music is touched.
    if (!parameter) co_return;
    const auto frame = UIManager::Instance();
    frame->Filter->Show(1, false);
    Sonex::SoundManager::Instance()->Live->StopBGM();
    // The parameter is changed only after the UI animation has ended.
    co_await frame->WaitUIAnim();
    Live::LiveSceneParameterData& live = *parameter->data;
    Live::LiveLoader::SetParameterToCalibrationMode(live);
    // Set after the switch to calibration mode, so that call cannot overwrite it. LiveScoreView
    // jumps to the view in this same field.
    live.rhythmGameData.exRetuenView = iReturnView;
    live.use = true;
    // With iMemoryViewStack the load goes through LumethScene; otherwise the scene is loaded
    // directly.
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

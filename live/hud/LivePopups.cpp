#include "live/hud/LivePopups.h"

#include <cmath>

#include "frame/data/TextManager.h"
#include "frame/data/UserSetting.h"
#include "frame/popups/PopupManager.h"
#include "live/core/MainLoop.h"

namespace Ovra::Live {

namespace {

using enum MessagePopupButtonType;

std::string Text(std::string_view key) { return TextManager::Instance()->GetGUIText(key); }
bool IsHeld() { return MainLoop::instance && MainLoop::instance->isForbiddenUserResume(); }

// Each answer has its result; none keeps nothing from closing.
Ref<CommonPopupWindow> Ask(MessagePopupButtonType buttons, std::string_view title, std::string_view message, DialogCallback callback,
                           DialogResult onFirst, DialogResult onSecond, bool firstNeedsFreedom = true) {
    return PopupManager::Instance()->ShowMessagePopup(
        MessagePopupSizeType::Small, buttons, Text(title), Text(message), [=](int id) { return !IsHeld() || (id == 0 && !firstNeedsFreedom); },
        [=](int id) {
            if (id >= 0) callback(id == 0 ? onFirst : onSecond);
        });
}

}  // namespace

// ---- pause ----

PausePopup::PausePopup(std::string songName, DialogCallback callback) : songName_(std::move(songName)), callback_(std::move(callback)) { Open(); }

void PausePopup::Open() {
    MessagePopupParam param;
    param.ButtonType = Custom;
    param.CustomButtonList = {{.ID = 0, .TextKey = "live_play_popup_btn_00"}, {.ID = 1, .Type = PopupButtonType::Red, .TextKey = "live_play_popup_btn_01"}};
    param.Title = Text("live_play_popup_title_00");
    param.Message = songName_;
    param.MessageTextAnchor = TextAnchor::MiddleCentre;
    param.MessageFontSize = 30;
    popup_ = PopupManager::Instance()->ShowMessagePopup(std::move(param), [this](int id) {
        if (id < 0) return true;
        if (id == 0 && IsHeld()) return false;
        popup_ = nullptr;
        if (id == 0) callback_(DialogResult::Resume);
        else Confirm();
        return true;
    });
}

void PausePopup::Confirm() {
    confirm_ = PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, YesNo, Text("live_play_popup_title_00"),
                                                          Text("live_play_popup_msg_00"), [this](int id) {
                                                              if (id < 0) return true;
                                                              confirm_ = nullptr;
                                                              if (id == 0) callback_(DialogResult::Retire);
                                                              else Open();
                                                              return true;
                                                          });
}

void PausePopup::Close() {
    for (auto* window : {&popup_, &confirm_})
        if (*window) (*window)->Hidden(-1);
    popup_ = confirm_ = nullptr;
}

// ---- others ----

namespace LivePopups {

void ShowSkip(bool isMV, DialogCallback callback) {
    Ask(OkCancel, "live_play_popup_title_20", isMV ? "live_play_popup_msg_20_b" : "live_play_popup_msg_20", std::move(callback), DialogResult::Skip,
        DialogResult::Resume, false);
}

void ShowShortOfLife(int, DialogCallback callback) {
    Ask(YesNo, "live_play_popup_title_20", "live_play_popup_msg_10", std::move(callback), DialogResult::Recover, DialogResult::Retire);
}

void ShowTutorial(int part, DialogCallback callback) {
    Ask(Ok, "tutorial_title_0044", "tutorial_text_explain_" + std::to_string(part + 1), std::move(callback), DialogResult::Resume, DialogResult::Resume);
}

void ShowTutorialRetry(DialogCallback callback) {
    Ask(YesNo, "tutorial_title_0044", "tutorial_text_0044", std::move(callback), DialogResult::TutrialRetry, DialogResult::Retire);
}

void ShowCalibrationStart(DialogCallback callback) {
    Ask(YesNo, "live_timing_adjust_10", "live_timing_adjust_11", std::move(callback), DialogResult::CalibrationStartMeasuring,
        DialogResult::CalibrationSkipMeasuring);
}

void ShowCalibrationStop(DialogCallback callback) {
    Ask(OkCancel, "live_timing_adjust_30", "live_timing_adjust_31", std::move(callback), DialogResult::CalibrationAbort, DialogResult::CalibrationStartPopup);
}

void ShowCalibrationResult(float noteDelay, DialogCallback callback, std::function<void(int)> onValueChanged) {
    using UserSetting::LiveSetting;
    const float steps = std::round(noteDelay / LiveSetting::timingRatio);
    const int value = steps >= LiveSetting::timingMin && steps <= LiveSetting::timingMax ? int(steps) : 0;
    onValueChanged(value);
    PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, YesNo, Text("live_timing_adjust_20"),
                                               TextManager::Instance()->GetText("live_timing_adjust_21", value), [](int) { return !IsHeld(); },
                                               [callback](int id) {
                                                   if (id >= 0) callback(id == 0 ? DialogResult::CalibrationStartTest : DialogResult::CalibrationStartPopup);
                                               });
}

void ShowCalibrationEnd(DialogCallback callback) {
    Ask(OkCancel, "live_timing_adjust_40", "live_timing_adjust_41", std::move(callback), DialogResult::CalibrationApplyAndEnd,
        DialogResult::CalibrationStartPopup);
}

}  // namespace LivePopups
}  // namespace Ovra::Live

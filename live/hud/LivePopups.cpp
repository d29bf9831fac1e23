/*
 * Opens the popups of a live and translates the button pressed into a DialogResult for the
 * caller's callback. Most go through Ask or a content class of their own, with a function that
 * runs on the answer: it returns false to refuse the answer while IsHeld, and otherwise reports
 * the result and returns true. Answers builds that function for the calibration popups; the skip
 * and retry popups have their own, since one of their buttons must work even while the live is
 * held.
 */
#include "live/hud/LivePopups.h"

#include <cmath>

#include "frame/data/TextManager.h"
#include "frame/data/UserSetting.h"
#include "frame/popups/How2SlidePopup.h"
#include "frame/popups/PopupManager.h"
#include "live/core/MainLoop.h"
#include "live/core/RhythmGameInput.h"
#include "live/hud/ContinueSong.h"
#include "live/hud/TimingAdjustContent.h"
#include "live/hud/TimingAdjustResultContent.h"
#include "live/hud/UprightScreen.h"
#include "ui/core/VyxoText.h"

namespace Ovra::Live {

using enum MessagePopupButtonType;
using LivePopups::Ask;
using LivePopups::IsHeld;

namespace {

constexpr int QuestionSize = 25;

// The results are those of Cancel, Ok and any further button.
HiddenCallback Answers(DialogCallback callback, std::vector<DialogResult> results) {
    // The answer's number is the index into `results`: Cancel is 0 and Ok is 1. None has no entry,
    // so it is let through without a call. A button without a result would make at() throw.
    return [callback = std::move(callback), results = std::move(results)](PopupAnswer answer) {
        if (IsHeld()) return false;
        if (answer != PopupAnswer::None) callback(results.at(size_t(answer)));
        return true;
    };
}

}  // namespace

// MainLoop::instance is null outside a live, and nothing is held then.
bool LivePopups::IsHeld() { return MainLoop::instance && MainLoop::instance->isForbiddenUserResume(); }

Ref<CommonPopupWindow> LivePopups::Ask(MessagePopupButtonType buttons, std::string_view title, std::string_view message, HiddenCallback onHidden) {
    const auto texts = TextManager::Instance();
    MessagePopupParam param;
    param.SizeType = UprightScreen::IsNeeded() ? MessagePopupSizeType::Vertical : MessagePopupSizeType::Small;
    param.ButtonType = buttons;
    param.Title = texts->GetGUIText(title);
    param.Message = texts->GetGUIText(message);
    param.MessageFontSize = QuestionSize;
    param.MessageTextAnchor = TextAnchor::MiddleCentre;
    return PopupManager::Instance()->ShowMessagePopup(std::move(param), std::move(onHidden));
}

// Skipping is possible even if the live can't continue.
void SkipPopup::Create(DialogCallback callback, Type type) {
    const bool isExercise = type == Type::Exercises;
    const char* question = isExercise ? "tutorial_text_0045" : type == Type::Video ? "live_play_popup_msg_20_b" : "live_play_popup_msg_20";
    Ask(OkCancel, isExercise ? "tutorial_title_0044" : "live_play_popup_title_20", question, [callback = std::move(callback)](PopupAnswer answer) {
        // While the live is held, Ok alone gets through. Cancel would resume the live, and None is
        // refused with it.
        if (answer != PopupAnswer::Ok && IsHeld()) return false;
        if (answer != PopupAnswer::None) callback(answer == PopupAnswer::Ok ? DialogResult::Skip : DialogResult::Resume);
        return true;
    });
}

void ShortOfLifePopup::Create(SceneBehaviour& caller, DialogCallback callback, int numContinue) {
    // The answer arrives later, from a routine run by `caller`. Its second flag is not used here.
    caller.StartRoutine(ContinueSong::Run(
        numContinue, [callback = std::move(callback)](bool continued, bool) { callback(continued ? DialogResult::Recover : DialogResult::Retire); }));
}

void TutrialPopup::Create(SceneBehaviour& caller, Type type, DialogCallback callback) {
    if (type != Type::Retry) {
        const auto keys = RhythmGameInput::NamesOfKeys;
        // Without a touch screen, texts that name keys are added; this must come before the popup
        // is opened.
        if (!Touches::HasScreen()) {
            How2SlidePopup::additions["tap1"] = TextOf("tutorial_keys", keys(2), keys(4), keys(6));
            How2SlidePopup::additions["flick1"] = TextOf("tutorial_flick_keys");
        }
        // Explain1 is 0 and asks for number 1. The first function only decides whether an answer
        // is accepted; the second resumes the live whatever the answer was.
        caller.StartRoutine(How2SlidePopup::ShowPopup(
            int(type) + 1, [](PopupAnswer) { return !IsHeld(); }, [callback = std::move(callback)](PopupAnswer) { callback(DialogResult::Resume); }));
        return;
    }
    MessagePopupParam param;
    param.ButtonType = Custom;
    // Cancel stands for trying again and Ok for ending, so the function below maps them to
    // TutrialRetry and Retire.
    param.CustomButtonList = {{.ID = PopupAnswer::Cancel, .TextKey = "tutorial_popup_btn_0044_retry"},
                              {.ID = PopupAnswer::Ok, .Type = PopupButtonType::Red, .TextKey = "tutorial_popup_btn_0044_end"}};
    param.Title = TextManager::Instance()->GetGUIText("tutorial_title_0044");
    param.Message = TextManager::Instance()->GetGUIText("tutorial_text_0044");
    param.MessageFontSize = QuestionSize;
    param.MessageTextAnchor = TextAnchor::MiddleCentre;
    PopupManager::Instance()->ShowMessagePopup(std::move(param), [callback = std::move(callback)](PopupAnswer answer) {
        // Trying again would continue the live, so it has to wait; ending need not.
        if (answer == PopupAnswer::Cancel && IsHeld()) return false;
        if (answer != PopupAnswer::None) callback(answer == PopupAnswer::Ok ? DialogResult::Retire : DialogResult::TutrialRetry);
        return true;
    });
}

// ---- measuring the player's delay ----

void CalibrationStartPopup::Create(DialogCallback callback) {
    // Cancel goes on without measuring, and Ok starts it.
    TimingAdjustContent::ShowPopup(Answers(std::move(callback), {DialogResult::CalibrationSkipMeasuring, DialogResult::CalibrationStartMeasuring}));
}

void CalibrationStopPopup::Create(DialogCallback callback) {
    Ask(OkCancel, "live_timing_adjust_30", "live_timing_adjust_31",
        Answers(std::move(callback), {DialogResult::CalibrationStartPopup, DialogResult::CalibrationAbort}));
}

void CalibrationEndPopup::Create(DialogCallback callback) {
    Ask(OkCancel, "live_timing_adjust_40", "live_timing_adjust_41",
        Answers(std::move(callback), {DialogResult::CalibrationStartPopup, DialogResult::CalibrationApplyAndEnd}));
}

std::optional<int> CalibrationResultPopup::StepsOf(float noteDelay) {
    using UserSetting::LiveSetting;
    // Rounds to the nearest step: if timingRatio were 5, 12 ms would be 2.4 and give 2.
    const float steps = std::round(noteDelay / LiveSetting::timingRatio);
    // The range is checked before the conversion, as converting a float that doesn't fit an int is
    // undefined. NaN fails both comparisons and gives none.
    return steps >= LiveSetting::timingMin && steps <= LiveSetting::timingMax ? std::optional(int(steps)) : std::nullopt;
}

Ref<CommonPopupWindow> CalibrationResultPopup::Create(std::optional<int> measured, int timing, DialogCallback callback,
                                                      std::function<void(int)> valueChangedCallback) {
    // Both functions below share this number: one stores what the player sets, the other reads it
    // at the end. It starts with the value shown, so an untouched popup still yields a valid one.
    const auto steps = std::make_shared<int>(measured.value_or(timing));
    auto answers =
        Answers(std::move(callback), {DialogResult::CalibrationStartPopup, DialogResult::CalibrationApplyAndEnd, DialogResult::CalibrationStartTest});
    const auto content = TimingAdjustResultContent::ShowPopup(
        *steps,
        [steps, answers = std::move(answers), valueChangedCallback = std::move(valueChangedCallback)](PopupAnswer answer) {
            // Cancel discards the value. The hold is tested here too, because `answers` would
            // refuse the answer only after the value had been passed on.
            if (answer > PopupAnswer::Cancel && !IsHeld()) valueChangedCallback(*steps);
            return answers(answer);
        },
        {}, [steps](float value) { *steps = int(value); });
    if (content && !measured) content->message->TextKey = "live_timing_adjust_26";
    return content ? content->Window : nullptr;
}

}  // namespace Ovra::Live

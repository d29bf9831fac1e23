// How a rhythm game is paused and resumed, and what the player's choices in its popups do.
#include "frame/data/MachineUtility.h"
#include "frame/data/UserSetting.h"
#include "live/core/LiveSoundDirector.h"
#include "live/core/MainLoop.h"
#include "live/core/RhythmGameMgr.h"
#include "live/core/SequencePlayer.h"
#include "live/hud/PausePopup.h"

namespace Ovra::Live {

namespace {

// Decides what the player sees when a rhythm game stops and where play goes on afterwards, with
// state_ as the thread between the steps. OnPause picks a popup by state_, the popup answers
// through OnDialogResult, and that either presses the pause button again to resume or moves state_
// to another popup. OnResume reads state_ once more, to go on where the game stopped or to start
// from the beginning. So state_ must be set before a pause or resume is asked for, and
// stateBackup_ keeps what was being played under an ordinary pause.
LiveSoundDirector& PausedSounds() { return *LiveSoundDirector::instance; }
MainLoop& PausedRoot() { return *MainLoop::instance; }

using State = RhythmGameMgr::State;
// The number of the part that a popup introduces, from 0; 4 for the popup that offers to repeat all parts.
int PartOf(State popup) { return (int(popup) - int(State::TutorialExplain1Popup)) / 2; }

}  // namespace

// Works both ways: OpenPopup uses it to pause, OnDialogResult to resume. OnPause clears
// enablePause, so it's set again before the forced press.
void RhythmGameMgr::PressPause() {
    PausedRoot().enablePause = true;
    pauseButton_.OnPushButtonForce();
}

// OnPause chooses its popup by state_, so that is set first. When one popup leads to another, the
// loop is already paused and no new pause would come, hence the direct call.
void RhythmGameMgr::OpenPopup(State state) {
    state_ = state;
    timer_ = 0;
    if (PausedRoot().state() == MainLoop::State::Playing) PressPause();
    else if (PausedRoot().state() == MainLoop::State::Pause) OnPause();
}

void RhythmGameMgr::OnPause() {
    if (!IsReady()) return;
    PausedRoot().enablePause = false;
    const auto callback = [this](DialogResult result) { OnDialogResult(result); };
    // A pause while measuring or testing moves state_ on first, so the switch below goes by the
    // state that follows, not by the one interrupted.
    if (state_ == State::CalibrationMeasuring || state_ == State::CalibrationTest) {
        PausedSounds().PlaySE(LiveSE::Pause);
        state_ = Next(state_);
    }
    switch (state_) {
        case State::ShortOfLife:
        case State::ShortOfLifeToPause: ShortOfLifePopup::Create(*this, callback, rules_->input.numContinue); break;
        case State::TutorialExplain1Popup:
        case State::TutorialExplain2Popup:
        case State::TutorialExplain3Popup:
        case State::TutorialExplain4Popup:
        // The popup states are two apart, so PartOf gives 0 to 3 for the explanations and 4 for
        // the retry, and TutrialPopup::Type must keep that order.
        case State::TutorialRetryPopup: TutrialPopup::Create(*this, TutrialPopup::Type(PartOf(state_)), callback); break;
        case State::CalibrationStartPopup: CalibrationStartPopup::Create(callback); break;
        case State::CalibrationStopPopup: CalibrationStopPopup::Create(callback); break;
        case State::CalibrationEndPopup: CalibrationEndPopup::Create(callback); break;
        case State::CalibrationResultPopup: {
            const float deviceDelay = float(MachineUtility::GetNoteDelay());
            std::optional<int> steps = noteDelayForCalibration_;
            // The measured time includes the device's own delay, which is taken off before the
            // rest is turned into steps: 65 ms measured with a device delay of 40 leaves 25. If
            // measuring was skipped, the mode is off and the earlier choice is offered instead.
            if (rules_->judge.calibrationMeasuringMode) steps = CalibrationResultPopup::StepsOf(rules_->judge.GetCalibrationResult() - deviceDelay);
            CalibrationResultPopup::Create(steps, noteDelayForCalibration_, callback, [this, deviceDelay](int chosen) {
                noteDelayForCalibration_ = chosen;
                // The way back from steps to a delay: the device's share is added again. The new
                // timing applies at once, but isn't stored until CalibrationApplyAndEnd.
                SetTiming(float(chosen) * UserSetting::LiveSetting::timingRatio + deviceDelay);
            });
            break;
        }
        // A pause during the resume count arrives as Restart. stateBackup_ must stay untouched
        // here, or OnResume would return to Restart instead of to the game.
        case State::Pause:
        case State::Restart: OpenPause(); break;
        default:
            stateBackup_ = state_;
            OpenPause();
            break;
    }
    pauseButton_.SetEnable(state_ == State::Pause && pausePopup_);  // the button can close a PausePopup, but no other popup
    unscaledTimer_ = 0;
    if (rules_->playLog.mode() == PlayLog::Mode::Record) rules_->playLog.WaitQueueEmpty();
}

// Also called by Recover, to put the pause menu in place of the popup for lost life. The modes
// that get a SkipPopup leave before pausePopup_ is touched.
void RhythmGameMgr::OpenPause() {
    state_ = State::Pause;
    hud_.ShowCount(0);
    PausedSounds().PlaySE(LiveSE::Pause);
    const auto callback = [this](DialogResult result) { OnDialogResult(result); };
    if (param_->playMode == PlayMode::TutorialExplain) return SkipPopup::Create(callback, SkipPopup::Type::Exercises);
    if (param_->playMode != PlayMode::Normal && param_->playMode != PlayMode::Rehearsal) return SkipPopup::Create(callback, SkipPopup::Type::Show);
    // A popup that is still open is kept. One that is closing is replaced by a new one.
    if (pausePopup_ && !pausePopup_->IsClosing()) return;
    pausePopup_ = std::make_unique<PausePopup>(PausePopup::Song{songName_, songType_, param_->rhythmGameData.course}, callback);
}

// Makes Recover open the pause menu instead of resuming at once, so the player returns to a live
// that is still paused.
void RhythmGameMgr::OnExternalPauseOnPause() {
    if (state_ == State::ShortOfLife) state_ = State::ShortOfLifeToPause;
}

// Depends on the order of State: TutorialExplain1Popup and all values after it resume without a
// count.
bool RhythmGameMgr::IsNeedPreResumeCount() { return state_ < State::TutorialExplain1Popup; }

void RhythmGameMgr::OnPreResumeCount(float count) {
    // The first call of a count switches to Restart and closes the menu; later calls find the
    // state set and skip this.
    if (state_ != State::Restart) {
        state_ = State::Restart;
        timer_ = 0;
        shownCount_ = 0;
        PausedSounds().PlaySE(LiveSE::Pause);
        pausePopup_.reset();
        pauseButton_.SetEnable(true);
    }
    // Turns the remaining time into 3, 2, 1. The factor is just under 3, so the full time gives
    // int(2.99999) + 1 = 3 and not 4; half of it gives 2, and the last moment 1.
    const int number = int(count / MainLoop::RESUME_TIMER_MAX * 2.99999f) + 1;
    // Without this, the sound would play at each call and not once per number.
    if (number == shownCount_) return;
    hud_.ShowCount(shownCount_ = number);
    PausedSounds().PlaySE(LiveSE::RestartCount);
}

void RhythmGameMgr::OnResume() {
    switch (state_) {
        case State::Pause:
        case State::Restart:
            state_ = stateBackup_;
            timer_ = 0;
            hud_.ShowCount(0);
            pausePopup_.reset();
            // Fingers may have been lifted or moved during the pause, so touches from before it no
            // longer hold.
            rules_->input.ForgetTouches();
            break;
        case State::TutorialExplain1Popup:
        case State::TutorialExplain2Popup:
        case State::TutorialExplain3Popup:
        case State::TutorialExplain4Popup:
            // Must come before PlayFromBegin, which overwrites the state_ that PartOf reads.
            noteMgr_->SwitchCourse(param_->rhythmGameData.laneIndex(), PartOf(state_));
            PlayFromBegin(Next(state_));
            break;
        case State::CalibrationStartPopup:
        case State::CalibrationResultPopup:
            hud_.targets.ShowCalibrationMeasuringInfo(state_ == State::CalibrationStartPopup);
            PlayFromBegin(Next(state_));
            break;
        default: break;
    }
}

// Old notes and touches are dropped before the jump to 0, since they belong to the earlier
// position. The button is enabled again because OnPause disables it for these popups.
void RhythmGameMgr::PlayFromBegin(State next) {
    rules_->judge.Clear();
    rules_->input.ForgetTouches();
    MainLoop::player->Pause();
    MainLoop::player->Seek(0);
    MainLoop::player->Resume();
    pauseButton_.SetEnable(true);
    state_ = next;
    timer_ = 0;
}

void RhythmGameMgr::OnDialogResult(DialogResult result) {
    RhythmGameNoteMgr& judge = rules_->judge;
    switch (result) {
        case DialogResult::Resume: return PressPause();
        case DialogResult::Retire:
        case DialogResult::Skip:
        case DialogResult::CalibrationAbort: return PausedRoot().OnPressRetireButton();
        case DialogResult::Recover: {
            const double time = GetDelayedCurrentTime();
            rules_->playLog.OnEvent(PlayLog::EventType::LifeRecover, time);
            rules_->playLog.FlushWriteBuffer(time);
            // Must be tested before OpenPause, which sets state_ to Pause.
            if (state_ == State::ShortOfLife) return PressPause();
            OpenPause();
            // OnPause had disabled the button for the previous popup, but the pause menu can be
            // closed with it.
            return pauseButton_.SetEnable(true);
        }
        case DialogResult::TutrialRetry: return OpenPopup(State::TutorialExplain1Popup);
        case DialogResult::CalibrationStartPopup: return OpenPopup(State::CalibrationStartPopup);
        case DialogResult::CalibrationStartMeasuring:
            hud_.SetJudgementsShown(false);
            judge.calibrationMeasuringMode = true;
            judge.dispBoundEffect = false;
            judge.StartCalibrationMeasuring();
            // With no correction applied, the taps show the whole delay, from which OnPause later
            // takes the device's share.
            SetTiming(0);
            return PressPause();
        case DialogResult::CalibrationSkipMeasuring: judge.calibrationMeasuringMode = false; return OpenPopup(State::CalibrationResultPopup);
        case DialogResult::CalibrationStartTest:
            hud_.SetJudgementsShown(true);
            judge.calibrationMeasuringMode = false;
            judge.dispBoundEffect = param_->rhythmGameData.boundEffect;
            return PressPause();
        case DialogResult::CalibrationApplyAndEnd: {
            // The stored settings are loaded first, so that saving changes the timing alone.
            UserSetting::LiveSetting setting = UserSetting::LoadLiveSetting();
            setting.timing = noteDelayForCalibration_;
            UserSetting::SaveLiveSetting(setting);
            return PausedRoot().OnPressRetireButton();
        }
    }
}

}  // namespace Ovra::Live

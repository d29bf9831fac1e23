/*
 * Runs a rhythm game from its first frame to the result. MainUpdate moves through the states frame
 * by frame, while OnReset, OnUpdate, OnNoteEvent, OnScenarioEvent and OnSeek bring in the chart
 * and the song's time. Two clocks are in use: the player's, and the judgement's, which has
 * NoteDelay taken off; the special appeal is timed by the second. state_ decides what may act:
 * touches are judged while IsPlaying holds, and UpdateEnd leads from EndStart to EndWait.
 */
#include "live/core/RhythmGameMgr.h"

#include "engine/core/FrameTime.h"
#include "engine/draw/Afterimage.h"
#include "engine/toolkit/Canvas.h"
#include "frame/data/GeneralUtility.h"
#include "live/core/LiveSoundDirector.h"
#include "live/core/MainLoop.h"
#include "live/core/SequencePlayer.h"
#include "live/direction/VisualManagerInterface.h"
#include "live/hud/PausePopup.h"

namespace Ovra::Live {

namespace {

constexpr float PauseLock = 0.5f;  // seconds from the beginning of a pause until the pause button works again
constexpr float BannerSeconds = 3, BlackoutSeconds = 3, LeaveSeconds = 0.4f;
constexpr double FineAfterLastNote = 5;

LiveSoundDirector& Sounds() { return *LiveSoundDirector::instance; }
MainLoop& GameRoot() { return *MainLoop::instance; }

using State = RhythmGameMgr::State;
bool IsExplaining(State state) {
    return state == State::TutorialExplain1 || state == State::TutorialExplain2 || state == State::TutorialExplain3 ||
           state == State::TutorialExplain4;
}

}  // namespace

RhythmGameMgr::RhythmGameMgr() = default;
RhythmGameMgr::~RhythmGameMgr() = default;

void RhythmGameMgr::OnWake() {
    instance = this;
    GameRoot().enablePause = false;
}

// 12.00 on the player's clock and a delay of 0.05 give 11.95 for the judgement and the record. The
// way back to the player adds the delay, as in GoOnFromRecord.
double RhythmGameMgr::GetDelayedCurrentTime() const { return MainLoop::player->GetCurrentHighPrecisionTime() - NoteDelay(); }

// Pauses, popups and the end are left out, so during them touches aren't judged and OnUpdate
// doesn't look for the end of the song.
bool RhythmGameMgr::IsPlaying() const {
    switch (state_) {
        case State::GameNormal:
        case State::GameSpecialAppeal:
        case State::CalibrationMeasuring:
        case State::CalibrationTest: return true;
        default: return IsExplaining(state_);
    }
}

// ---- every frame ----

void RhythmGameMgr::MainUpdate() {
    if (!IsEnabled()) return;  // switched off by a developer's pause button
    if (state_ == State::UIInit) return UIInit();
    if (state_ == State::Init) Init();
    if (!IsReady()) return;
    timer_ += FrameTime::Delta();
    // Goes on when the game's scaled time stands still, so it can measure waits within a pause.
    unscaledTimer_ += FrameTime::UnscaledDelta();
    // Comes before the test of IsPlaying, so that the frame that starts the song also plays it.
    if (state_ == State::Start) Begin();
    if (IsPlaying()) Play();
    else WatchTouches();
    const bool isHeld = state_ == State::Pause || state_ == State::ShortOfLife || state_ == State::ShortOfLifeToPause;
    // Depends on the order of State: this takes the values from TutorialExplain1Popup on, without
    // the explaining steps, which are played.
    const bool isPractice = state_ >= State::TutorialExplain1Popup && !IsExplaining(state_);
    if ((isHeld || isPractice) && unscaledTimer_ >= PauseLock) GameRoot().enablePause = true;
    UpdateEnd();
    hud_.Update();
    pauseButton_.Update();
}

void RhythmGameMgr::Begin() {
    const bool isResumed = param_->rhythmGameData.inputMode == InputMode::Resume;
    if (isResumed) GoOnFromRecord();
    else if (param_->playMode == PlayMode::Calibration) state_ = State::CalibrationStart;
    else if (param_->playMode == PlayMode::TutorialExplain) state_ = State::TutorialExplainStart;
    GameRoot().enablePause = true;
    if (state_ != State::Start) {
        ShowUI(true);
        return OpenPopup(Next(state_));
    }
    state_ = State::GameNormal;
    if (!isResumed) return;
    // The stored events are used up and the player takes over. This must come after
    // GoOnFromRecord, because OnSeek tells the judgement whether the live is being resumed.
    param_->rhythmGameData.inputMode = InputMode::Manual;
    if (param_->playMode == PlayMode::Normal && !rules_->life.IsAlive()) {
        stateBackup_ = State::GameNormal;
        state_ = State::ShortOfLife;
    }
    hud_.targets.EndAnimation();                                       // the pause would stop it halfway
    if (GameRoot().state() == MainLoop::State::Playing) PressPause();  // otherwise the main loop is about to pause by itself
}

void RhythmGameMgr::GoOnFromRecord() {
    SequencePlayer& player = *MainLoop::player;
    // Never later than the end: with a last record at 130 and the end at 125, play goes on from
    // 125. At 0 or less there is nothing to catch up on, and the song starts from its beginning.
    const double start = std::min(rules_->playLog.GetLastRecordTime(), fineTime_);
    if (start > 0) {
        player.Pause();
        hud_.SetJudgementsShown(false);
        // The record's times have the delay taken off, so it is added again for the player.
        rules_->input.Resume([&](double time) { player.GenerateNoteEvent(time + NoteDelay()); });
        // `start` may lie after the last event, so the notes up to it are still to be brought in.
        player.GenerateNoteEvent(start + NoteDelay());
        rules_->judge.OnUpdate(start);
        hud_.SetJudgementsShown(true);  // must come before Seek, since that shows the combo
        player.Seek(start + NoteDelay());
        rules_->judge.UpdateTimingLine(start);
        rules_->judge.OnUpdate(start);
        hud_.HideTitle(true);  // in case the song's beginning has shown it
    }
    // Changed only now, because Resume above needs the mode in which the stored events are read.
    rules_->playLog.SetMode(PlayLog::Mode::Append);
    rules_->skills.SetMode(SkillMgr::Mode::Normal);
}

void RhythmGameMgr::Play() {
    const double time = GetDelayedCurrentTime();
    const bool isManual = param_->rhythmGameData.inputMode == InputMode::Manual;
    // Called when the player doesn't control the notes, too, as it also looks after the pause
    // button.
    const auto fingers = TakeFingers(isManual);
    if (isManual) rules_->input.UpdateTouches(time, fingers, state_ == State::CalibrationMeasuring || state_ == State::CalibrationTest);

    // If the player has just pressed pause, the offer to continue for jewels comes after that pause.
    if (IsPlaying() && param_->playMode == PlayMode::Normal && isManual && !rules_->life.IsAlive()) {
        // Kept before state_ is overwritten, to know what was being played.
        stateBackup_ = state_;
        state_ = State::ShortOfLife;
        rules_->playLog.OnEvent(PlayLog::EventType::ShortOfLife, time);
        PressPause();
    }
    if (param_->rhythmGameData.timingLine) rules_->judge.UpdateTimingLine(time);
    if (state_ == State::CalibrationMeasuring) rules_->judge.UpdateAutoFlash(time);
    if (isManual) {
        const auto keys = RhythmGameInput::ReadKeys(lanes_.maxLane);
        rules_->input.UpdateKeys(time, keys);
        // Comes last, when the touches of fingers and keys are both up to date for this frame.
        rules_->input.UpdateHoldCheck(time, fingers, keys);
    }
    bool isVariable;
    const bool isHolding = rules_->judge.IsAnyHoldTouching(isVariable);
    // Called when nothing is held, too, so that the sound can stop.
    Sounds().PlayHoldSE(isHolding, isVariable);
    rules_->playLog.OnUpdate(time);
    if (GeneralUtility::IsPressBackKey()) pauseButton_.OnPushButton();
}

// The fingers for the judgement; none without `canPlay`. A finger that comes down on the pause button doesn't tap.
std::span<const RhythmGameInput::Finger> RhythmGameMgr::TakeFingers(bool canPlay) {
    size_t count = 0;
    bool isPausePressed = false;
    for (const Touch& touch : Touches::All()) {
        // A finger left out here can turn up in the next frame with a later phase. UpdateTouches
        // then takes it as a touch that can hold and flick but not tap.
        if (touch.phase == TouchPhase::Began && pauseButton_.IsHit(touch.position)) {
            isPausePressed = true;
            continue;
        }
        if (touch.phase == TouchPhase::Began && state_ == State::Pause && pausePopup_) pausePopup_->OnShowButtonClicked();
        if (!canPlay) continue;
        // A touch without a point on the panel is left out. fingers_ must have room for as many
        // touches as can be reported at once.
        if (const auto local = Canvases::ToLocal(*panel_, touch.position))
            fingers_[count++] = {touch.finger, touch.phase, lanes_.FromDisplay(*local)};
    }
    // Done after the loop because it can change state_, which the loop reads: another finger of
    // the same frame could otherwise count as a touch on the pause popup. Two fingers on the
    // button press it once.
    if (isPausePressed) pauseButton_.OnPushButton();
    // Points into fingers_, so the next call overwrites what it shows.
    return {fingers_.data(), count};
}

void RhythmGameMgr::WatchTouches() { TakeFingers(false); }

Vector2 RhythmGameMgr::ScreenPointOfLane(double lane) const {
    const Vector2 local = lanes_.GetTouchPosFromLaneScaled(lane);
    return Canvases::ToScreen(panel_->place.PointToWorld({local.x, local.y}), nullptr);
}

// ---- the clock ----

void RhythmGameMgr::SetTiming(float noteDelay) {
    param_->rhythmGameData.noteDelay = noteDelay;
    // From thousandths of a second to seconds: 50 becomes 0.05.
    noteMgr_->SetSpeedMultipleAndDelay(param_->rhythmGameData.speedMul, noteDelay / 1000);
}

void RhythmGameMgr::OnReset(NoteMgr& noteMgr) {
    noteMgr_ = &noteMgr;
    SetTiming(param_->rhythmGameData.noteDelay);
    // Earlier than that rules_ may not exist yet, and Init takes the chart instead.
    if (IsReady()) TakeChart();
}

void RhythmGameMgr::TakeChart() {
    rules_->judge.OnReset(*noteMgr_, GetDelayedCurrentTime());

    const ScenarioMgr& scenario = MainLoop::player->scenarioMgr;
    const auto timeOf = [&](int type, double otherwise) {
        const EventScenarioData* event = scenario.GetEventByType(type);
        return event ? event->absTime : otherwise;
    };
    const EventNoteData* last = noteMgr_->GetLastNote();
    const double lastTime = last ? last->absTime : 0;
    uiInTime_ = timeOf(EventScenarioData::UI_IN, Never);
    // Without an event of its own, the end comes five seconds after the last note: at 95 for a
    // note at 90, and at 5 in a chart without notes.
    fineTime_ = timeOf(EventScenarioData::FINE_START, lastTime + FineAfterLastNote);
    // These stay at Never in a chart without a special note, so that OnUpdate and OnSeek don't
    // find an appeal.
    appealPrepareTime_ = appealFailedTime_ = appealEndTime_ = Never;
    awaitsAppeal_ = false;
    if (const EventNoteData* special = noteMgr_->GetNoteByType(EventNoteData::SPECIAL)) {
        // With the special note at 60 and a bad window of 0.1, the targets get ready from 58 and
        // the chance is gone at 60.1.
        appealPrepareTime_ = special->absTime - 2;
        appealFailedTime_ = special->absTime + rules_->judge.Windows().bad;
        // The event may be absent or early, but the appeal must not end before it is decided.
        appealEndTime_ = std::max(timeOf(EventScenarioData::APPEAL_END, 0), appealFailedTime_);
        awaitsAppeal_ = true;
    }
    rules_->skills.SetEnableSchedule(timeOf(EventScenarioData::TITLE_LEAVE, 0), timeOf(EventScenarioData::APPEAL_START, 0),
                                     timeOf(EventScenarioData::APPEAL_END, 0), last ? lastTime : Never);
}

void RhythmGameMgr::OnUpdate(double curTime) {
    const double time = curTime - NoteDelay();
    if (IsPlaying() || state_ == State::EndStart || state_ == State::EndUIFade) rules_->judge.OnUpdate(time);
    if (awaitsAppeal_ && time >= appealFailedTime_) FailAppeal();
    if (state_ == State::GameSpecialAppeal && time >= appealEndTime_) EndAppeal();
    // Both clocks must have reached the end, since a negative delay puts the judgement ahead. With
    // a delay of -0.05 and an end at 95, 94.97 on the player's clock is too early, though the
    // judgement is at 95.02.
    if (IsPlaying() && std::min(curTime, time) >= fineTime_) EndSong();
}

void RhythmGameMgr::OnNoteEvent(const EventNoteData& ev) {
    if (ev.endPosx >= 0 && ev.endPosx < float(lanes_.maxLane)) rules_->judge.OnNewNote(ev);
}

void RhythmGameMgr::OnScenarioEvent(const EventScenarioData& ev) {
    switch (ev.type) {
        case EventScenarioData::TITLE_IN: return hud_.ShowTitle();
        case EventScenarioData::TITLE_LEAVE: return hud_.HideTitle(false);
        case EventScenarioData::UI_IN: return ShowUI(false);
        case EventScenarioData::UI_OUT: return hud_.targets.Animate(TargetPanel::AnimationType::SpecialAppealPrepare);
        // OnUpdate also ends the appeal by time, so EndAppeal may run twice. It changes state_
        // only from GameSpecialAppeal.
        case EventScenarioData::APPEAL_END: return EndAppeal();
        default: return;
    }
}

void RhythmGameMgr::OnSeek(double curTime) {
    if (!IsReady()) return;
    using enum TargetPanel::AnimationType;
    const double time = curTime - NoteDelay();
    rules_->judge.OnSeek(time, param_->rhythmGameData.inputMode != InputMode::Resume);
    const bool isDecided = appealResult_ != SpecialAppealResult::None || time >= appealFailedTime_;
    // A seek back to before the decision makes the appeal wait again; one past it must not let it
    // fail once more.
    awaitsAppeal_ = appealFailedTime_ < Never && time < appealFailedTime_;
    // Say UI_IN is at 4 and the appeal lasts from 58 to 70. At 2 the display is hidden, at 65 the
    // appeal's look is set up again, and at 30 or 80 the normal display is shown.
    if (time < uiInTime_ && uiInTime_ < appealPrepareTime_) {
        HideUI(true, false);
    } else if (appealPrepareTime_ <= time && time < appealEndTime_) {
        const bool isSuccess = appealResult_ == SpecialAppealResult::SuccessGorgeous || appealResult_ == SpecialAppealResult::SuccessNormal;
        if (isSuccess) HideUI(true, true);
        else ShowUI(true);
        hud_.targets.Animate(isSuccess ? FadeOutImmediately : isDecided ? SpecialAppealFailed : SpecialAppealPrepare);
        // Must follow ShowUI, which dims the stage. It stays bright once the appeal is decided.
        if (isDecided) DimStage(false);
    } else {
        // ShowUI fades the targets in only from Hide, so they are hidden first, whatever they were
        // showing.
        hud_.targets.Animate(FadeOutImmediately);
        ShowUI(true);
    }
}

// ---- the special appeal ----

void RhythmGameMgr::SpecialAppeal() {
    // Start is accepted because Begin replays the record in that state. The result and the stage
    // are then set, but displays and sounds are left alone.
    if (state_ != State::GameNormal && state_ != State::Start) return;
    const bool isGorgeous = rules_->score.IsFullCombo(false);
    appealResult_ = isGorgeous ? SpecialAppealResult::SuccessGorgeous : SpecialAppealResult::SuccessNormal;
    if (MainLoop::visualMgr) MainLoop::visualMgr->RequestSpecialAppeal(isGorgeous ? SpecialAppealType::Gorgeous : SpecialAppealType::Normal);
    if (state_ != State::GameNormal) return;  // the live is being resumed from its record
    hud_.targets.Animate(TargetPanel::AnimationType::SpecialAppealHit);
    HideUI(true, true);
    for (const LiveSE se : {LiveSE::Special, LiveSE::AppealStart, LiveSE::SpecialLoop}) Sounds().PlaySE(se);
    state_ = State::GameSpecialAppeal;
    timer_ = 0;
}

void RhythmGameMgr::FailAppeal() {
    // Cleared before the checks below, so that OnUpdate doesn't call again in the next frame even
    // if they stop here.
    awaitsAppeal_ = false;
    // Failed counts as open, since a seek back can bring the same note round again.
    const bool isOpen = appealResult_ == SpecialAppealResult::None || appealResult_ == SpecialAppealResult::Failed;
    if (!isOpen || hud_.targets.GetStatus() != TargetPanel::Status::SpecialAppeal) return;
    appealResult_ = SpecialAppealResult::Failed;
    hud_.targets.Animate(TargetPanel::AnimationType::SpecialAppealFailed);
    DimStage(false);
}

void RhythmGameMgr::EndAppeal() {
    if (hud_.targets.GetStatus() != TargetPanel::Status::Normal) ShowUI(false);
    else DimStage(true);  // it has been bright since the special note was missed
    if (state_ == State::GameSpecialAppeal) state_ = State::GameNormal;
    timer_ = 0;
}

// ---- displays ----

void RhythmGameMgr::ShowUI(bool instant) {
    using enum TargetPanel::AnimationType;
    DimStage(true);
    const auto status = hud_.targets.GetStatus();
    if (status == TargetPanel::Status::Hide) hud_.targets.Animate(instant ? FadeInImmediately : FadeIn);
    // Tests the status from before the fade above, so at most one of the two animations starts.
    if (status == TargetPanel::Status::SpecialAppeal) hud_.targets.Animate(SpecialAppealFailed);
    hud_.ShowUI(instant);
    pauseButton_.Show(instant);
}

void RhythmGameMgr::HideUI(bool instant, bool exceptTargetPanel) {
    using enum TargetPanel::AnimationType;
    DimStage(false);
    // Left out when the targets have an animation of their own, as after a hit, or have already
    // faded out for the banner.
    if (!exceptTargetPanel) hud_.targets.Animate(instant ? FadeOutImmediately : FadeOut);
    hud_.HideUI(instant);
    pauseButton_.Hide(instant);
}

// Notes are easier to see on a darker stage; the 2D stage is dark enough.
void RhythmGameMgr::DimStage(bool dims) {
    const bool isDrawn = param_->liveVisualMode == VisualMode::None || param_->liveVisualMode == VisualMode::Simple2D;
    // With bg3dAlwaysFiltered the filter set in OnPlayStart has to stay, so it isn't touched here.
    if (MainLoop::visualMgr && !isDrawn && !param_->bg3dAlwaysFiltered) MainLoop::visualMgr->SetColorFilter(dims ? param_->bg3dBright : 1, 0.5f);
}

void RhythmGameMgr::OnPlayStart() {
    if (param_->bg3dAlwaysFiltered && MainLoop::visualMgr) MainLoop::visualMgr->SetColorFilter(param_->bg3dBright, 0);
    hud_.fader.Fade(false, 0.4f);
    state_ = State::Start;
}

// ---- the end ----

void RhythmGameMgr::EndSong() {
    if (IsExplaining(state_)) return OpenPopup(Next(state_));
    if (state_ == State::CalibrationMeasuring) return OpenPopup(State::CalibrationResultPopup);
    if (state_ == State::CalibrationTest) return OpenPopup(State::CalibrationEndPopup);
    if (!HasSong()) return;
    // Carries the time of the end itself, not that of this update, which may be a little later.
    if (param_->rhythmGameData.inputMode == InputMode::Manual) rules_->playLog.OnEvent(PlayLog::EventType::End, fineTime_);
    state_ = State::EndStart;
    timer_ = 0;
}

// There is no banner only when a normal live ends without life.
bool RhythmGameMgr::HasBanner() const { return param_->playMode != PlayMode::Normal || rules_->life.IsAlive(); }

void RhythmGameMgr::UpdateEnd() {
    switch (state_) {
        case State::EndStart: {
            pauseButton_.Hide(false);
            GameRoot().enablePause = false;
            const bool isFullCombo = rules_->score.IsFullCombo(true);
            if (HasBanner()) {
                hud_.targets.Animate(TargetPanel::AnimationType::FadeOut);  // the banner takes the targets' place
                hud_.ShowResult(isFullCombo ? GameHud::ResultType::FullCombo : GameHud::ResultType::Clear);
                Sounds().PlaySE(isFullCombo ? LiveSE::FullCombo : LiveSE::Clear);
            }
            DimStage(false);
            state_ = State::EndUIFade;
            timer_ = 0;
            break;
        }
        // The banner stays for 3 s and the blackout takes another 3 s, so the scene is left about
        // 6 s after EndStart.
        case State::EndUIFade:
            if (timer_ < BannerSeconds) break;
            if (HasBanner()) hud_.HideResult();
            // With a banner the targets faded out in EndStart; without one they must do so now.
            HideUI(false, HasBanner());
            hud_.fader.Fade(true, 1);
            state_ = State::End;
            timer_ = 0;
            break;
        case State::End:
            if (timer_ < BlackoutSeconds) break;
            // Score and level are handed over only here. Retiring goes straight to Leave, without
            // them.
            result_->songLv = songLv_;
            result_->TakeScore(rules_->score);
            result_->specialAppealResult = appealResult_;
            Leave(false);
            break;
        case State::Retire:
            // Counted in unscaled time, since the scaled time may stand still when the player
            // retires from a pause.
            if (unscaledTimer_ > LeaveSeconds) Leave(true);
            break;
        default: break;
    }
}

void RhythmGameMgr::OnRetire() {
    pausePopup_.reset();
    pauseButton_.SetEnable(false);
    Afterimage::Keep(0, LeaveSeconds);
    HideUI(true, false);
    hud_.fader.Fade(true, LeaveSeconds);
    state_ = State::Retire;
    timer_ = unscaledTimer_ = 0;
}

void RhythmGameMgr::Leave(bool isRetired) {
    // UpdateEnd does nothing in EndWait, so it doesn't call Leave a second time.
    state_ = State::EndWait;
    result_->isRetired = isRetired;
    // Fractions are cut off: 93.8 becomes 93.
    result_->playTime = int(GetDelayedCurrentTime());
    LeaveScene(isRetired);
}

}  // namespace Ovra::Live

DESCRIBE(Ovra::Live::RhythmGameMgr, FIELDS(appearMode))

/*
 * Keeps the time of a live and hands it on frame by frame. InitAsync has to finish with a chart
 * before Job does anything, and Play then seeks to INIT_TIME and lets the clock run. The time is
 * baseTime_ plus the stopwatch; while music plays, each frame moves both to the time given by the
 * sound director, so the stopwatch alone carries the clock only where there is no music. Job takes
 * the time once and passes that same value to the stage, the managers and the game.
 */
#include "live/core/SequencePlayer.h"

#include "chara/model/FigureTime.h"
#include "engine/core/Format.h"
#include "engine/core/FrameTime.h"
#include "engine/device/System.h"
#include "live/core/LiveSoundDirector.h"
#include "live/core/MainLoop.h"
#include "live/core/ScoreScenarioLoader.h"
#include "live/core/SequenceListener.h"
#include "live/direction/VisualManagerInterface.h"

namespace Ovra::Live {

namespace {

constexpr double StepsPerSecond = 20000;
constexpr double LongLive = 150;  // seconds; longer lives are noted with System::Report, to help explain crashes
constexpr double AfterFine = 5;   // seconds; GetLength adds them to the time at which the finale begins

// Cuts the time to steps of 0.05 ms, towards zero: 1.23456 s is 24691.2 steps, so 24691 remain and
// the result is 1.23455 s.
double CutToStep(double time) { return double(int64_t(time * StepsPerSecond)) / StepsPerSecond; }

// Null while there is no stage, so each use tests it first.
VisualManagerInterface* Stage() { return MainLoop::visualMgr; }

}  // namespace

SequencePlayer::SequencePlayer() {
    SetRunning(false);
    // The callback holds `this`, and scenarioMgr holds the address of noteMgr. A copied or moved
    // player would still point to the old one.
    noteMgr.onTempoChangedCallback = [this](double time, double tempo) { OnTempoChanged(time, tempo); };
}

// The flag is static and outlives the player. Without this line it would stay set after a live
// that ended while paused.
SequencePlayer::~SequencePlayer() { FigureTime::isHeld = false; }

void SequencePlayer::SetRunning(bool isRunning) {
    running_ = isRunning;
    FigureTime::isHeld = !isRunning;
}

Routine SequencePlayer::InitAsync(Asset<LiveSceneParameterData> param, Ref<ScoreScenarioLoader> loader, LiveSoundDirector* soundDtr,
                                  std::function<void(bool)> onBGMStoppedByExt) {
    // The clock stands still while the coroutine waits. On the first load isReady_ is also false
    // until the last line, so frames in between pass through Job without effect.
    SetRunning(false);
    param_ = param;
    soundDtr_ = soundDtr;
    if (loader->notesTxt.empty()) noteMgr.SetNoteObj(loader->notesScr, *param);
    else co_await noteMgr.loadScoreAsync(loader->notesTxt, param);
    // Without a chart isReady_ isn't set here and the game gets no OnReset. The texts are dropped
    // in this case too.
    if (!noteMgr.nobj()) co_return loader->ClearTexts();
    noteMgr.CalcAbsoluteTime();

    co_await LoadScenario(loader);
    scenarioMgr.ScenarioLoadFinish();
    loader->ClearTexts();
    co_await NextFrame();

    const EventNoteData* special = noteMgr.GetNoteByType(EventNoteData::SPECIAL);
    // Without a special note this is INIT_TIME, the very start of the live, so the time test in
    // StartForcedAppeal doesn't hold anything back.
    specialAppealTime_ = special ? special->absTime : INIT_TIME;
    autoSpecialAppealDone_ = false;
    if (Stage()) Stage()->Prepare();
    // A listener set earlier already got an OnReset in SetNoteEventListener, perhaps before the
    // chart was there. This call gives it the loaded one.
    if (gameMgr_) gameMgr_->OnReset(noteMgr);
    soundDtr_->Init(param, noteMgr, std::move(onBGMStoppedByExt));
    isReady_ = true;
}

// Takes the direction from the song's bundle if the loader has it, otherwise from the loader's texts.
Routine SequencePlayer::LoadScenario(Ref<ScoreScenarioLoader> loader) {
    // The second object is only an addition to the first. If the first is null, the second isn't
    // used and the texts are read instead.
    if (loader->scenario1Scr) {
        scenarioMgr.SetScenarioObj(*loader->scenario1Scr);
        if (loader->scenario2Scr) scenarioMgr.AppendScenarioObj(*loader->scenario2Scr);
        co_return;
    }
    using Ev = EventScenarioData;
    co_await scenarioMgr.LoadScenarioAsync(loader->scenarioTxt, Ev::EVENT_TRACK);
    co_await scenarioMgr.AppendScenarioAsync(loader->lipTxt, Ev::LIP_TRACK);
    co_await scenarioMgr.AppendScenarioAsync(loader->muteTxt, Ev::MUTE_TRACK);
    for (int place = 0; place < int(loader->facialTxt.size()); ++place) {
        co_await scenarioMgr.AppendScenarioAsync(loader->facialTxt[size_t(place)], place, Ev::FACE_TRACK);
        co_await scenarioMgr.AppendScenarioAsync(loader->eyeTxt[size_t(place)], place, Ev::EYE_TRACK);
    }
    for (const std::string* text : {&loader->mayaCameraTxt, &loader->mayaCameraAPTxt, &loader->cameraTxt})
        co_await scenarioMgr.AppendScenarioAsync(*text, Ev::CAMERA_TRACK);
    co_await scenarioMgr.AppendScenarioAsync(loader->stageTxt, Ev::STAGE_TRACK);
    co_await scenarioMgr.AppendScenarioAsync(loader->lagTxt, Ev::EVENT_TRACK);
}

void SequencePlayer::SetNoteEventListener(SequenceListener* listener) {
    gameMgr_ = listener;
    listener->OnReset(noteMgr);
}

// ---- the clock ----

void SequencePlayer::UpdateCurrentTime() {
    currentTime_ = CutToStep(GetCurrentHighPrecisionTime());
    if (!soundDtr_) return;
    // The stopwatch's time is a proposal, and the director returns the time that counts. With
    // baseTime_ 10.000 and 16 ms elapsed it gets 10.016; if it answers 10.010 while music plays,
    // the next frame counts on from 10.010, so differences can't add up. Without music baseTime_
    // stays and the stopwatch runs on.
    currentTime_ = soundDtr_->Job(currentTime_);
    if (!soundDtr_->IsBgmPlaying()) return;
    baseTime_ = currentTime_;
    stopwatch_.Restart();
}

// While paused the stopwatch may go on counting, so its value is ignored and the last frame's time
// is returned.
double SequencePlayer::GetCurrentHighPrecisionTime() const { return running_ ? baseTime_ + stopwatch_.ElapsedSeconds() : currentTime_; }

void SequencePlayer::Play() {
    FrameTime::SetScale(1);
    Seek(INIT_TIME);
    Resume();
}

void SequencePlayer::Pause() {
    // Goes back to the time of the last frame. If that was 12.000 and the pause comes 8 ms later,
    // the live resumes from 12.000 and not from 12.008.
    baseTime_ = currentTime_;
    SetRunning(false);
    soundDtr_->Pause();
    if (Stage()) Stage()->Pause();
}

void SequencePlayer::Resume() {
    soundDtr_->Resume();
    // Must come before SetRunning(true), otherwise the length of the pause would be added to the
    // time.
    stopwatch_.Restart();
    SetRunning(true);
    if (Stage()) Stage()->Resume();
}

void SequencePlayer::Seek(double sec) {
    // Sets both values, so a seek works while running, when baseTime_ counts, and while paused,
    // when currentTime_ does. Everything below gets the same cut time. soundDtr_ isn't tested, so
    // InitAsync must have set it.
    baseTime_ = currentTime_ = CutToStep(sec);
    stopwatch_.Restart();
    soundDtr_->Seek(currentTime_);
    noteMgr.Seek(currentTime_);
    scenarioMgr.Seek(currentTime_);
    if (Stage()) Stage()->Seek(currentTime_, scenarioMgr);
    if (gameMgr_) gameMgr_->OnSeek(currentTime_);
}

void SequencePlayer::Restart() {
    soundDtr_->Stop();
    if (Stage()) Stage()->Reset();
    Play();
    // Play has already sent the game an OnSeek to INIT_TIME, so OnReset is the last thing it
    // hears.
    if (gameMgr_) gameMgr_->OnReset(noteMgr);
}

void SequencePlayer::SyncBGM() { soundDtr_->Seek(currentTime_); }

void SequencePlayer::End() {
    if (soundDtr_) soundDtr_->End();  // null if the live couldn't be loaded
}

// ---- a frame ----

void SequencePlayer::Job() {
    if (!isReady_) return;
    UpdateCurrentTime();
    // A copy for the whole frame: if a listener calls Seek, currentTime_ changes at once, but the
    // remaining calls of this frame still get the old time.
    const double time = currentTime_;
    if (Stage()) Stage()->OnUpdate(time);
    GenerateNoteEvent(time);
    StartForcedAppeal(time);
    scenarioMgr.OnUpdate(time, [this](const EventScenarioData& ev) {
        soundDtr_->OnScenarioEvent(ev);
        if (Stage()) Stage()->OnScenarioEvent(ev);
        if (gameMgr_) gameMgr_->OnScenarioEvent(ev);
    });
    if (gameMgr_) gameMgr_->OnUpdate(time);
    if (Stage()) Stage()->OnPostUpdate(time);
    // The time is tested first, so the flag stays false until 150 s are reached. After that
    // exchange returns true, and there is one report for each player, even after a Restart.
    if (time >= LongLive && !std::exchange(isLongNoted_, true)) System::Report("Tile Over 150 sec");
}

void SequencePlayer::GenerateNoteEvent(double endTime) {
    noteMgr.OnUpdate(endTime, [this](const EventNoteData& note) {
        if (gameMgr_) gameMgr_->OnNoteEvent(note);
    });
}

void SequencePlayer::StartForcedAppeal(double time) {
    const bool isGorgeous = param_->specialAppealTreatment == SpecialAppealTreatment::ForceOnGorgeous;
    if (autoSpecialAppealDone_ || time < specialAppealTime_) return;
    if (!isGorgeous && param_->specialAppealTreatment != SpecialAppealTreatment::ForceOnNormal) return;
    const ScenarioEvent end = scenarioMgr.sobj ? scenarioMgr.sobj->ap_end : nullptr;
    // The appeal can start from the special note up to, but not including, ap_end. With 60 s and
    // 75 s, a frame at 60.01 starts it, while after a seek to 80 nothing happens and the flag
    // stays false. Without ap_end it doesn't start.
    if (!end || time >= end->absTime) return;
    if (Stage()) Stage()->RequestSpecialAppeal(isGorgeous ? SpecialAppealType::Gorgeous : SpecialAppealType::Normal);
    soundDtr_->PlaySE(LiveSE::AppealStart);
    soundDtr_->PlaySE(LiveSE::SpecialLoop);
    autoSpecialAppealDone_ = true;
}

void SequencePlayer::OnTempoChanged(double time, double tempo) {
    if (Stage()) Stage()->OnTempoChangeEvent(time, tempo);
    if (gameMgr_) gameMgr_->OnTempoChangeEvent(time, tempo);
}

double SequencePlayer::GetLength() const {
    const EventScenarioData* fine = scenarioMgr.GetEventByType(EventScenarioData::FINE_START);
    // A finale at 110 s gives 115 s. Without such an event the length is 120 s.
    return fine ? fine->absTime + AfterFine : 120;
}

std::string SequencePlayer::GetMeterString(double sec) const {
    if (sec >= 0) {
        const EventNoteData* grid = noteMgr.GetPreGridBySec(sec);
        return grid ? Format("{0}:{1}:{2}", grid->measure + 1, grid->beat + 1, noteMgr.SecToTicks(sec) - grid->tick) : "";
    }
    // Before the song there is no grid, so measures are counted backwards with the meter that
    // applies at 0.
    const EventConductorData* meter = noteMgr.GetPreMeterBySec(0);
    if (!meter) return "";
    const int64_t beatTicks = 4 * NoteMgr::TicksPerBeat / meter->tsigDenominator, measureTicks = meter->tsigNumerator * beatTicks;
    const int64_t ticks = noteMgr.SecToTicks(-sec);
    // Rounds up to whole measures before the song, then counts forward from the start of that
    // measure. In 4/4, two beats before the song give 1 measure and a rest of two beats, so
    // "0:3:0". Exactly one measure before gives "0:1:0", and one tick earlier is already in
    // measure -1.
    const int64_t measures = (ticks + measureTicks - 1) / measureTicks, rest = measures * measureTicks - ticks;  // rest: ticks into that measure
    return Format("{0}:{1}:{2}", 1 - measures, rest / beatTicks + 1, rest % beatTicks);
}

}  // namespace Ovra::Live

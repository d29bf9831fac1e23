/*
 * Judges touches against the notes of a running song and passes the results to score, life, sounds
 * and effects. OnNewNote adds a chart note to notes_, the touch methods look there for a note that
 * fits place and time, and CheckMiss counts what ran out. A deleted note is just marked and leaves
 * the list later, so loops and references stay valid while judging. consumed_ remembers what a
 * finger has taken, so one gesture does not take several notes. SetParameter and OnReset must come
 * first, because judging uses their pointers and windows. For holds, ResetHoldCheck, OnTouchHold
 * per finger and DetectHoldBreak belong together in that order.
 */
#include "live/core/RhythmGameNoteMgr.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"
#include "engine/core/Random.h"
#include "live/core/LifeMgr.h"
#include "live/core/NoteField.h"
#include "live/core/NoteMgr.h"
#include "live/core/ScoreMgr.h"
#include "live/core/SkillMgr.h"
#include "session/LiveSceneParameter.h"
#include "session/UtilTervel.h"

namespace Ovra::Live {

namespace {

constexpr float FlickDistance = 25;         // a longer movement is a flick
constexpr float FlickDirectionMargin = 60;  // degrees
constexpr float SparksPerSecond = 12;       // while a finger is on a hold
constexpr double ConsumedFor = 3;           // seconds for which an entry of consumed_ is kept after its lastEventTime
constexpr double LongestMissPause = 0.1;    // the longest time between two checks for missed notes, in seconds
constexpr int FirstCalibrationNote = 4, LeastCalibrationTaps = 5;

// The order matters: FlickOf casts note types and end types straight to these values.
enum class Flick { None, Left, Up, Right };

// FLICK_LEFT gives 0 + 1 = Left, and the types after it must follow as up and right. A hold gives
// the flick at its end, or None.
Flick FlickOf(const EventNoteData& note) {
    if (note.IsFlick()) return Flick(note.type - EventNoteData::FLICK_LEFT + 1);
    return note.IsHold() ? Flick(note.endType) : Flick::None;
}
// The angle between a movement and the direction of a flick, in degrees.
float OffDirection(Flick flick, Vector2 dir) {
    // The difference of angles wraps around, so a movement at -170 degrees is 10 degrees off Left,
    // not 350.
    const float wanted = flick == Flick::Up ? 90 : flick == Flick::Right ? 0 : 180;
    return std::abs(Maths::DeltaAngle(std::atan2(dir.y, dir.x) * Maths::ToDegrees, wanted));
}
// Neighbouring directions overlap: a movement of (20, 20) is about 28 long and 45 degrees off both
// Up and Right, so it passes for either.
bool CheckFlick(const EventNoteData& note, Vector2 dir) {
    const Flick flick = FlickOf(note);
    return flick != Flick::None && Maths::Length(dir) > FlickDistance && OffDirection(flick, dir) < FlickDirectionMargin;
}

// Relies on the order of Evaluation, as do the comparisons with GOOD.
bool IsHit(Evaluation eva) { return eva > Evaluation::MISS; }

}  // namespace

RhythmGameNoteMgr::RhythmGameNoteMgr(const Parts& parts)
    : lanes_(parts.lanes), scoreMgr_(parts.score), lifeMgr_(parts.life), skillMgr_(parts.skills), field_(parts.field), displays_(parts.displays),
      sounds_(parts.sounds), lines_(parts.field) {
    notes_.reserve(2048);
    consumed_.reserve(512);
    calibrationTaps_.reserve(512);
}

void RhythmGameNoteMgr::SetParameter(const LiveSceneParameterData& param) {
    param_ = &param;
    dispBoundEffect = param.rhythmGameData.boundEffect;
}

// Keeps a pointer to noteMgr, which must therefore outlive its use here. The windows come from the
// chart, so they are taken anew at each reset.
void RhythmGameNoteMgr::OnReset(const NoteMgr& noteMgr, double time) {
    noteMgr_ = &noteMgr;
    windows_ = JudgeWindows(noteMgr.GetJudgeRange());
    skillMgr_.OnReset(time);
    prevAutoFlashTime_ = 0;
}

void RhythmGameNoteMgr::Clear() {
    for (LiveNote& note : notes_) DeleteNote(note);
    notes_.clear();
}

void RhythmGameNoteMgr::OnSeek(double curTime, bool isDebug) {
    if (isDebug) {
        for (LiveNote& note : notes_) {
            const double end = noteMgr_->TicksToSec(note.data->tick + note.data->duration), leadTime = note.data->leadTime;
            // A note stays if its head is at most one lead time past and its end at most half a
            // lead time ahead. With a lead time of 2 at 10 s, that means a head from 8 s on and an
            // end up to 11 s.
            if ((note.data->absTime - curTime) / leadTime < -1 || (end - curTime) / leadTime > 0.5) DeleteNote(note);
        }
        skillMgr_.OnReset(curTime);
    }
    // After a jump back, the old time would lie ahead and CheckMiss would skip its work until
    // then.
    nextCheckMissTime_ = curTime;
}

// Keeps a pointer to data, so the chart must outlive the note. Notes stay in order of arrival,
// which decides who gets a touch that fits several. Without a piece, no note is added.
void RhythmGameNoteMgr::OnNewNote(const EventNoteData& data) {
    std::erase_if(notes_, [](const LiveNote& note) { return note.toDelete; });
    const bool isDisp = !calibrationMeasuringMode;
    HoldPiece* hold = data.IsHold() ? field_.CreateHold(data, *noteMgr_, isDisp) : nullptr;
    NotePiece* piece = data.IsHold() ? hold : field_.CreateNote(data, isDisp);
    if (piece) notes_.push_back({.serialNo = noteSerialNo_++, .data = &data, .piece = piece, .hold = hold});
}

void RhythmGameNoteMgr::OnUpdate(double time) {
    UpdateSkills(time);
    CheckMiss(time);
    Draw(time);
    std::erase_if(consumed_, [&](const TapConsumeInfo& info) { return time > info.lastEventTime + ConsumedFor; });
}

// Marked notes must go first, since their pieces have already been destroyed.
void RhythmGameNoteMgr::Draw(double time) {
    std::erase_if(notes_, [](const LiveNote& note) { return note.toDelete; });
    field_.Begin();
    for (const LiveNote& note : notes_) note.piece->UpdateFromGame(note.data->CourseAt(time));
    lines_.Update(time);
    field_.RequestDrawAll();
}

// At 12.3 s, misses are checked as of 12.0, then the skills advance to 12.3, and OnUpdate checks
// the misses of the remaining 0.3 s.
void RhythmGameNoteMgr::UpdateSkills(double time) {
    // Skills start at whole seconds. Notes that were missed earlier must count without them, even if this frame took long. Otherwise a
    // replay of the record would give another score.
    CheckMiss(std::floor(time));
    skillMgr_.OnUpdate(time);
}

void RhythmGameNoteMgr::UpdateTimingLine(double time) { lines_.Join(time, notes_); }

// ---- judging ----

RhythmGameNoteMgr::Target RhythmGameNoteMgr::TargetOf(const LiveNote& note, double time) const {
    const double lane = note.piece->GetTargetLane(note.data->CourseAt(time));
    return {lane, lanes_.GetTouchPosFromLane(lane)};
}

// Skills may change the result here. CheckMiss asks the windows directly, so skills have no say in
// whether a note has run out.
Evaluation RhythmGameNoteMgr::Evaluate(double time, double tgtTime, bool isFlickOrHoldEnd) const {
    return skillMgr_.OverwriteEvaluation(windows_.GetEvaluate(time, tgtTime, isFlickOrHoldEnd, CalibrationAdjust()));
}

// In this mode judging still changes score and life, but sounds and effects are left out.
bool RhythmGameNoteMgr::IsResuming() const { return param_->rhythmGameData.inputMode == InputMode::Resume; }

// Lanes can be fractional. With maxLane 5, lane 2.7 gives 3, while 4.6 rounds to 5 and is clamped
// to 4.
int RhythmGameNoteMgr::LaneIndex(double lane) const { return std::clamp(int(std::nearbyint(lane)), 0, lanes_.maxLane - 1); }

void RhythmGameNoteMgr::Judge(const LiveNote& note, Evaluation eva, double time, bool hasSound) {
    scoreMgr_.Calculate(time, eva, note.data->type);
    lifeMgr_.EffectEvaluation(eva);
    if (hasSound) sounds_.PlayEvalSE(eva);
}

// Pays for the time since prevHoldTime. The caller must then move prevHoldTime on or delete the
// note, or the same span would be paid twice.
void RhythmGameNoteMgr::PayHold(LiveNote& note, double time) {
    if (time > note.prevHoldTime) scoreMgr_.CalculateHold(time, note.prevHoldTime);
}

void RhythmGameNoteMgr::DeleteNote(LiveNote& note) {
    if (note.toDelete) return;
    lines_.Remove(note);
    note.toDelete = true;
    note.piece->Destroy();
}

// Lets notes of one moment sound once. Of two taps at 8.0 s with equal speed, the first gets true
// and marks the other, which gets false when it is tapped. Heads and ends of holds take part too,
// but flicks and non-flicks are kept apart.
bool RhythmGameNoteMgr::TakeSound(LiveNote& note, bool isEnd) {
    if (isEnd ? note.hasEndSounded : note.hasSounded) return false;
    const auto isFlick = [](const LiveNote& one, bool isItsEnd) { return isItsEnd ? one.data->EndsWithFlick() : one.data->IsFlick(); };
    const auto timeOf = [](const LiveNote& one, bool isItsEnd) { return isItsEnd ? one.EndTime() : one.data->absTime; };
    for (LiveNote& other : notes_) {
        if (other.toDelete || !UtilTervel::NearlyEqual(other.data->speed, note.data->speed)) continue;
        for (const bool isOtherEnd : {false, true}) {
            if ((isOtherEnd && !other.hold) || (&other == &note && isOtherEnd == isEnd)) continue;
            if (isFlick(other, isOtherEnd) != isFlick(note, isEnd)) continue;
            if (UtilTervel::NearlyEqual(timeOf(other, isOtherEnd), timeOf(note, isEnd))) (isOtherEnd ? other.hasEndSounded : other.hasSounded) = true;
        }
    }
    return true;
}

void RhythmGameNoteMgr::ShowResult(Evaluation eva, Vector2 at, BoundCourse course, Vector2 dir) {
    const Vector2 pos = lanes_.ToDisplay(at);
    if (eva < Evaluation::GOOD) {
        field_.ShowHit(pos, HitEffectType::Hit2);
        return;
    }
    if (dispBoundEffect) field_.ShowBound(pos, course, dir);
    field_.ShowHit(pos, HitEffectType::Hit);
}

// Does nothing until the earliest time at which a known window can close. With a target at 10.0,
// no adjustment and a bad window of 0.12, a check at 10.05 sets the next one to 10.12 rather than
// 10.15. The cap of 0.1 s also covers notes that arrive after the check.
void RhythmGameNoteMgr::CheckMiss(double time) {
    if (nextCheckMissTime_ > time) return;
    double next = time + LongestMissPause;
    const auto isMissed = [&](double tgtTime) {
        if (windows_.GetEvaluate(time, tgtTime, false, CalibrationAdjust()) == Evaluation::MISS) return true;
        next = std::min(next, std::max(tgtTime + CalibrationAdjust() + windows_.bad, time));
        return false;
    };
    for (LiveNote& note : notes_) {
        if (note.toDelete) continue;
        const bool isMissedHead = isMissed(note.data->absTime);
        if (!note.hold) {
            if (!isMissedHead) continue;
            // While measuring, TakeTouch leaves a tapped note in the list, so it runs out here
            // later. A miss sound would then follow even a good tap. A flick that was touched but
            // never flicked also ends here as a miss.
            Judge(note, Evaluation::MISS, time, !IsResuming() && !(calibrationMeasuringMode && note.data->IsTap()));
            DeleteNote(note);
            continue;
        }
        // A hold is judged twice, at its head and at its end, so one left alone costs two misses.
        // After a missed head it stays in play: it can still earn hold score and a result for its
        // end, but its head takes no more taps.
        if (isMissedHead && note.beginEval == Evaluation::NONE) {
            Judge(note, Evaluation::MISS, time, !IsResuming());
            note.beginEval = Evaluation::MISS;
            note.isTouched = true;
        }
        if (isMissed(note.EndTime())) {
            Judge(note, Evaluation::MISS, time, !IsResuming());
            DeleteNote(note);
        }
    }
    nextCheckMissTime_ = next;
}

// ---- fingers ----

RhythmGameNoteMgr::TapConsumeInfo* RhythmGameNoteMgr::FindConsumed(int touchId) {
    const auto found = std::ranges::find_if(consumed_, [&](const TapConsumeInfo& info) { return info.touchId == touchId; });
    return found == consumed_.end() ? nullptr : &*found;
}

// Misses are settled first, so that results come in order of time. A touch takes one note at most,
// the first that fits. Near another touch it can take just flicks and specials. A flick accepts
// repeated touches, as it is not yet judged.
void RhythmGameNoteMgr::OnTouchDown(double time, Vector2 pos, int touchId, int nearTouchId) {
    CheckMiss(time);
    const bool isNear = nearTouchId >= 0;
    for (LiveNote& note : notes_) {
        const EventNoteData& data = *note.data;
        const bool isSpecial = data.type == EventNoteData::SPECIAL;
        if (note.toDelete || (!data.IsFlick() && (note.isTouched || (isNear && !isSpecial)))) continue;
        const Target target = TargetOf(note, time);
        if (!lanes_.CheckTouchPoint(pos, target.pos, target.lane, isSpecial)) continue;
        const Evaluation eva = Evaluate(time, data.absTime, false);
        if (!IsHit(eva)) continue;
        TakeTouch(note, eva, time, pos, touchId, isNear);
        return;
    }
    if (IsResuming()) return;
    if (!calibrationMeasuringMode) field_.ShowHit(lanes_.ToDisplay(pos), HitEffectType::None);
    if (!isNear) sounds_.PlaySE(LiveSE::AirTap);
}

void RhythmGameNoteMgr::TakeTouch(LiveNote& note, Evaluation eva, double time, Vector2 pos, int touchId, bool isNear) {
    const EventNoteData& data = *note.data;
    const Target target = TargetOf(note, time);
    // A positive difference means that the tap came late.
    if (calibrationMeasuringMode) calibrationTaps_.push_back({note.serialNo, time - data.absTime});
    note.isTouched = true;
    if (data.IsFlick()) {  // it counts only when the flick follows
        note.beginEval = eva;
        if (!IsQuiet() && eva < Evaluation::GOOD) field_.ShowHit(lanes_.ToDisplay(target.pos), HitEffectType::Hit2);
        return;
    }

    Judge(note, eva, time, !IsQuiet());
    const bool isSpecial = data.type == EventNoteData::SPECIAL;
    const bool hasSound = isSpecial || TakeSound(note, false);
    if (note.hold) {
        note.beginEval = eva;
        // Hold score counts from this touch, not from the note's own time.
        note.prevHoldTime = time;
    } else if (isSpecial || !calibrationMeasuringMode) {
        DeleteNote(note);
    }
    consumed_.push_back({touchId, note.hold ? TapConsume::Hold : TapConsume::Press, LaneIndex(target.lane), time});
    if (isSpecial && onSpecialAppeal) onSpecialAppeal();

    if (IsResuming()) return;
    if (hasSound && !isNear) sounds_.PlaySE(LiveSE::Tap);
    if (calibrationMeasuringMode) return;
    if (!isSpecial) ShowResult(eva, target.pos, BoundCourse::Straight, {});
    else if (eva >= Evaluation::GOOD && dispBoundEffect) field_.ShowBound(lanes_.ToDisplay(pos), BoundCourse::Straight, {});
}

// Lets a busy finger take notes again once its movement starts outside the lane, or is long and
// not a repeat of the same flick. After an upward flick, (0, 40) keeps it busy, while (40, 0) is
// 90 degrees off and frees it. After a press, any long movement frees it.
void RhythmGameNoteMgr::FreeIfMovedOn(TapConsumeInfo& consumed, Vector2 pos, Vector2 dir) const {
    const bool hasLeft = !lanes_.CheckTouchPoint(pos - dir, lanes_.GetTouchPosFromLane(consumed.lane), consumed.lane, false);
    const auto isSameFlick = [&] {
        const Flick flick = consumed.consume == TapConsume::FrickLeft ? Flick::Left
                            : consumed.consume == TapConsume::FrickUp ? Flick::Up
                                                                      : Flick::Right;
        return consumed.consume != TapConsume::Press && OffDirection(flick, dir) <= FlickDirectionMargin;
    };
    if (hasLeft || (Maths::Length(dir) > FlickDistance && !isSameFlick())) consumed.consume = TapConsume::None;
}

void RhythmGameNoteMgr::OnTouchMove(double time, Vector2 pos, int touchId, Vector2 dir) {
    CheckMiss(time);
    if (TapConsumeInfo* consumed = FindConsumed(touchId)) {
        if (consumed->IsBusy()) {
            // Even if this frees the finger, the current movement takes no note; the next one can.
            FreeIfMovedOn(*consumed, pos, dir);
            return;
        }
        consumed->lastEventTime = time;
    }
    for (LiveNote& note : notes_) {
        const EventNoteData& data = *note.data;
        const bool isEnd = data.EndsWithFlick();
        // A flick needs no touch on it beforehand, but a flick at a hold's end waits until the
        // head has been judged, be it as a miss.
        if (note.toDelete || !(data.IsFlick() || (isEnd && note.beginEval != Evaluation::NONE))) continue;
        const Evaluation eva = Evaluate(time, isEnd ? note.EndTime() : data.absTime, true);
        if (!IsHit(eva)) continue;
        const Target target = TargetOf(note, time);
        // The place is checked where the movement began, since a swipe may end in another lane.
        if (!lanes_.CheckTouchPoint(pos - dir, target.pos, target.lane, false) || !CheckFlick(data, dir)) continue;
        TakeFlick(note, eva, time, target, touchId, dir);
        return;
    }
}

void RhythmGameNoteMgr::TakeFlick(LiveNote& note, Evaluation eva, double time, const Target& target, int touchId, Vector2 dir) {
    const bool isEnd = note.hold;
    PayHold(note, time);
    Judge(note, eva, time, false);
    if (!IsQuiet()) {
        if (TakeSound(note, isEnd)) sounds_.PlaySE(LiveSE::Flick);
        if (!isEnd) sounds_.PlayEvalSE(eva);
        ShowResult(eva, target.pos, BoundCourse::Curve, dir);
    }
    DeleteNote(note);

    // Marks the finger with this flick, so that the rest of the same swipe does not take the next
    // flick too. The note is still readable here because it was just marked.
    TapConsumeInfo* consumed = FindConsumed(touchId);
    if (!consumed) consumed = &consumed_.emplace_back(TapConsumeInfo{touchId, TapConsume::None, LaneIndex(target.lane), time});
    const Flick flick = FlickOf(*note.data);
    consumed->consume = flick == Flick::Left ? TapConsume::FrickLeft : flick == Flick::Up ? TapConsume::FrickUp : TapConsume::FrickRight;
    consumed->lastEventTime = time;
}

void RhythmGameNoteMgr::OnTouchUp(double time, Vector2 pos, int touchId, Vector2 dir) {
    CheckMiss(time);
    for (LiveNote& note : notes_) {
        if (note.toDelete || !note.data->EndsWithFlick()) continue;
        const Target target = TargetOf(note, time);
        if (lanes_.CheckTouchPoint(pos - dir, target.pos, target.lane, false)) LetGo(note, time, dir);
    }
    if (TapConsumeInfo* consumed = FindConsumed(touchId)) {
        consumed->lastEventTime = time;
        // An entry with something consumed stays after the finger is lifted, until OnUpdate drops
        // it as too old.
        if (consumed->consume == TapConsume::None) consumed_.erase(consumed_.begin() + (consumed - consumed_.data()));
    }
}

// ---- holds ----

void RhythmGameNoteMgr::ResetHoldCheck() {
    for (LiveNote& note : notes_)
        if (note.hold && !note.toDelete) note.hold->isTouching = false;
}

// Marks the hold under a resting finger as touched and pays it up to now. A finger that waits on
// the lane early counts from the perfect window before the head.
void RhythmGameNoteMgr::OnTouchHold(double time, Vector2 pos, int touchId) {
    if (TapConsumeInfo* consumed = FindConsumed(touchId)) {
        if (consumed->IsBusy()) return;
        consumed->lastEventTime = time;
    }
    for (LiveNote& note : notes_) {
        if (note.toDelete || !note.hold) continue;
        if (time < note.data->absTime - windows_.perfect) continue;
        const Target target = TargetOf(note, time);
        if (!lanes_.CheckTouchPoint(pos, target.pos, target.lane, false)) continue;

        note.hold->isTouching = true;
        PayHold(note, time);
        note.prevHoldTime = time;
        if (IsResuming()) return;
        // At 60 frames a second the threshold is 12 / 60 = 0.2. Scaling it by the frame's time
        // keeps the rate of sparks independent of the frame rate.
        if (dispBoundEffect && Random::Value() < FrameTime::Delta() * SparksPerSecond) field_.ShowSparks(lanes_.ToDisplay(pos), 1);
        if (!note.hold->EnableHoldParticle()) displays_.EnableHoldParticle(LaneIndex(target.lane), true);
        return;  // one finger holds one hold
    }
}

// Returns true for a hold let go in time at its end as well, not just for one broken early.
bool RhythmGameNoteMgr::DetectHoldBreak(double time) {
    bool hasBroken = false;
    for (LiveNote& note : notes_) {
        if (note.toDelete || !note.hold || note.hold->isTouching || !note.IsHeld()) continue;
        // Without a movement, a hold that ends with a flick cannot be judged here; it stays in
        // play for OnTouchMove or runs out.
        LetGo(note, time, {});
        hasBroken = true;
    }
    return hasBroken;
}

// Stops the payment first, then judges the end if it is due. With an end at 20.0 and a bad window
// of 0.12, letting go at 19.8 gives no result yet: a finger can pick the hold up again, otherwise
// CheckMiss counts its end as missed.
void RhythmGameNoteMgr::LetGo(LiveNote& note, double time, Vector2 dir) {
    CheckMiss(time);
    // The check just above may have counted this very note as missed.
    if (note.toDelete) return;
    PayHold(note, time);
    note.prevHoldTime = LiveNote::NotHeld;
    if (!note.isTouched) return;  // its head can still be tapped
    const Evaluation eva = Evaluate(time, note.EndTime(), true);
    if (!IsHit(eva)) return;

    const bool isFlick = note.data->EndsWithFlick();
    if (isFlick ? !CheckFlick(*note.data, dir) : time < note.EndTime() - windows_.bad) return;
    const Target target = TargetOf(note, time);
    Judge(note, eva, time, false);
    if (!IsQuiet()) {
        if (isFlick) sounds_.PlaySE(LiveSE::Flick);
        else if (TakeSound(note, true)) sounds_.PlaySE(LiveSE::HoldEnd);
        ShowResult(eva, target.pos, isFlick ? BoundCourse::Curve : BoundCourse::Straight, dir);
    }
    DeleteNote(note);
}

bool RhythmGameNoteMgr::HasHoldNote(double time) const {
    return std::ranges::any_of(notes_, [&](const LiveNote& note) {
        if (note.toDelete || !note.hold) return false;
        return note.hold->isTouching || (note.data->absTime <= time && time <= note.EndTime());
    });
}

// isVariable is overwritten in any case, and becomes true if at least one touched hold is a
// variable one.
bool RhythmGameNoteMgr::IsAnyHoldTouching(bool& isVariable) const {
    bool isAny = isVariable = false;
    for (const LiveNote& note : notes_) {
        if (note.toDelete || !note.hold || !note.hold->isTouching) continue;
        isAny = true;
        isVariable = isVariable || note.data->type == EventNoteData::VARIABLE_HOLD;
    }
    return isAny;
}

// ---- calibration ----

void RhythmGameNoteMgr::StartCalibrationMeasuring() {
    calibrationTaps_.clear();
    // GetCalibrationResult leaves out notes by their number, so counting must restart with the
    // measuring.
    noteSerialNo_ = 1;
}

// The mean delay in milliseconds: taps late by 0.01, 0.02, 0.03, 0.04 and 0.05 s give 30. Notes 1
// to 3 do not count. With fewer than five taps left the result is NaN, which callers must test
// for, as comparing it with a number does not reveal it.
float RhythmGameNoteMgr::GetCalibrationResult() const {
    double sum = 0;
    int count = 0;
    for (const CalibrationTap& tap : calibrationTaps_) {
        if (tap.noteNo < FirstCalibrationNote) continue;  // the first notes are for finding the beat
        sum += tap.diffTime;
        ++count;
    }
    return count >= LeastCalibrationTaps ? float(sum / count * 1000) : std::numeric_limits<float>::quiet_NaN();
}

// Flashes notes whose time lies after the previous call's heard time and up to the present one, so
// each flashes once as time runs on. With a delay of 0.1, calls at 5.10 and 5.12 cover 5.00 to
// 5.02, and a note at 5.01 flashes in the second.
void RhythmGameNoteMgr::UpdateAutoFlash(double time) {
    const double heard = time - deviceNoteDelay;
    for (const LiveNote& note : notes_)
        if (!note.toDelete && heard >= note.data->absTime && note.data->absTime > prevAutoFlashTime_)
            field_.ShowHit(lanes_.ToDisplay(TargetOf(note, heard).pos), HitEffectType::Hit);
    prevAutoFlashTime_ = heard;
}

}  // namespace Ovra::Live

/*
 * Turns the state of fingers and keys into touch events, and judges touch events. The Update
 * methods don't judge a touch themselves: they hand events to the play record, whose callback,
 * OnReplayEvent, tells the judgement and keeps touches_ up to date. UpdateTouches and
 * UpdateHoldCheck look into touches_ in turn to see whether a finger is still followed, so the
 * hold check belongs after both other updates of the frame. Fingers and keys take their touch ids
 * from one counter, so that two presses don't share an id.
 */
#include "live/core/RhythmGameInput.h"

#include <algorithm>
#include <limits>

#include "engine/core/Maths.h"
#include "engine/toolkit/Keys.h"
#include "live/core/LifeMgr.h"
#include "live/core/RhythmGameNoteMgr.h"
#include "live/core/SkillMgr.h"
#include "session/UtilTervel.h"

namespace Ovra::Live {

namespace {

using EventType = PlayLog::EventType;

constexpr float LeastMove = 1;       // shorter movements aren't reported
constexpr double MaxPrevTime = 0.1;  // seconds for which positions are kept
constexpr float NearDistance = 10;   // a new touch closer than this to a recent one can tap only the special note, but it can still flick
constexpr double NearTime = 0.01;    // seconds for which a touch counts as recent after it began or moved
constexpr float KeyFlickDistance = 30.000002f;
// In the order of the keys within a column of KeyTable. UpdateKeys adds the entry to the lane's
// position when the key is released.
constexpr Vector2 KeyFlicks[] = {{}, {-KeyFlickDistance, 0}, {KeyFlickDistance, 0}, {0, KeyFlickDistance}};

// The keyboard's columns, from the left. The keys of each: tap, flick to the left, to the right, up.
constexpr Key KeyTable[6][4] = {
    {Key::X, Key::S, Key::W, Key::Digit2}, {Key::C, Key::D, Key::E, Key::Digit3}, {Key::V, Key::F, Key::R, Key::Digit4},
    {Key::B, Key::G, Key::T, Key::Digit5}, {Key::N, Key::H, Key::Y, Key::Digit6}, {Key::M, Key::J, Key::U, Key::Digit7},
};

// `laneCount` must be at most six, the number of columns in KeyTable. Four lanes give (6 - 4) / 2
// = 1, the columns from C to N.
int FirstColumn(int laneCount) { return (6 - std::max(laneCount, 2)) / 2; }  // fewer than six lanes use the middle columns

}  // namespace

void RhythmGameInput::TouchInfo::AppendPos(double time, Vector2 pos) {
    if (count_ && UtilTervel::NearlyEqual(places_[count_ - 1].time, time) && GetLastPos() == pos) return;
    const auto begin = places_.begin(), end = begin + count_;
    // With places from 0.88, 0.91 and 0.95, a new one at 1.00 drops the first, which is older than
    // 0.1 s.
    auto kept = std::find_if(begin, end, [&](const Place& place) { return place.time >= time - MaxPrevTime; });
    // If all 64 places are recent, the oldest gives way, or the new one would be written past the
    // end of the array.
    if (kept == begin && count_ == int(places_.size())) ++kept;
    count_ = int(std::copy(kept, end, begin) - begin);
    places_[count_++] = {time, pos};
}

// AppendPos is what drops old places, so those of a finger that has rested still count here. A
// finger that went from x = 0 to 30 and is now back at 10 gives -20, the way back, because 30 is
// farther away than 0.
Vector2 RhythmGameInput::TouchInfo::GetMoveDir(Vector2 pos) const {
    Vector2 dir;
    for (int i = count_ - 1; i >= 0; --i)
        if (const Vector2 d = pos - places_[i].pos; Maths::Dot(d, d) > Maths::Dot(dir, dir)) dir = d;
    return dir;
}

// With no places yet, the lowest number makes the touch look very old, so that it can't count as
// recent in OnReplayEvent.
double RhythmGameInput::TouchInfo::GetLastTime() const { return count_ ? places_[count_ - 1].time : std::numeric_limits<double>::lowest(); }

RhythmGameInput::RhythmGameInput(PlayLog& playLog, RhythmGameNoteMgr& judge, SkillMgr& skills, LifeMgr& life)
    : playLog_(playLog), judge_(judge), skills_(skills), life_(life) {
    touches_.reserve(64);
    // The callback keeps `this`, so the object must stay where it is while the play record may
    // still call it.
    playLog_.SetReplayCallback([this](const PlayLog::EventData& evt) { OnReplayEvent(evt); });
}

RhythmGameInput::KeyColumns RhythmGameInput::ReadKeys(int laneCount) {
    // Lanes from `laneCount` on keep the default state, so the Update methods can go through six
    // columns without knowing the number of lanes.
    KeyColumns columns;
    for (int lane = 0; lane < laneCount; ++lane)
        for (int i = 0; i < 4; ++i) {
            const Key key = KeyTable[FirstColumn(laneCount) + lane][i];
            columns[lane][i] = {Keys::IsDown(key), Keys::IsUp(key), Keys::IsHeld(key)};
        }
    return columns;
}

std::string RhythmGameInput::NamesOfKeys(int laneCount) {
    std::string names;
    for (int lane = 0; lane < laneCount; ++lane) names += (lane ? " " : "") + Keys::NameOf(KeyTable[FirstColumn(laneCount) + lane][0]);
    return names;
}

void RhythmGameInput::Move(double t, FingerTouch& finger, Vector2 pos) {
    // lastPos changes only with a report, so slow movement adds up: steps of 0.6 from 0 are
    // reported at 1.2, not at 0.6.
    if (Maths::Distance(pos, finger.lastPos) < LeastMove) return;
    finger.lastPos = pos;
    playLog_.OnTouchEvent(EventType::TouchMove, t, pos, finger.touchId);
}

void RhythmGameInput::UpdateTouches(double t, std::span<const Finger> fingers, bool downsOnly) {
    // A skill that is due starts before the frame's touches are judged, and comes before them in the record.
    judge_.UpdateSkills(t);
    for (const Finger& finger : fingers) {
        if (finger.id < 0 || finger.id >= int(fingers_.size())) continue;
        FingerTouch& touch = fingers_[finger.id];
        if (finger.phase == TouchPhase::Began) {
            touch = {++lastTouchId_, finger.pos};
            playLog_.OnTouchEvent(EventType::TouchDown, t, finger.pos, touch.touchId);
        } else if (!downsOnly) {
            const bool isOver = finger.phase >= TouchPhase::Ended;
            if (FindTouch(touch.touchId)) {
                // A last movement goes before the release, so that it is judged as a move, too.
                Move(t, touch, finger.pos);
                if (isOver) playLog_.OnTouchEvent(EventType::TouchUp, t, finger.pos, touch.touchId);
            } else if (!isOver) {  // how this touch began is unknown, for instance after a pause: it can't tap, but it can hold and flick
                touch = {++lastTouchId_, finger.pos};
                playLog_.OnTouchEvent(EventType::TouchMove, t, finger.pos, touch.touchId);
            }
        }
    }
}

void RhythmGameInput::UpdateKeys(double t, const KeyColumns& keys) {
    for (int lane = 0; lane < int(keys.size()); ++lane)
        for (int i = 0; i < 4; ++i) {
            const KeyState& key = keys[lane][i];
            if (!key.isDown && !key.isUp) continue;
            const Vector2 pos = judge_.Lanes().GetTouchPosFromLane(lane);
            int& touchId = keyTouches_[lane][i];
            if (key.isDown) {
                touchId = ++lastTouchId_;
                playLog_.OnTouchEvent(EventType::TouchDown, t, pos, touchId);
            }
            if (!key.isUp) continue;
            // A flick key moves and lifts its touch in one go. The jump of about 30 units from
            // where the key went down gives GetMoveDir its direction.
            if (i > 0) playLog_.OnTouchEvent(EventType::TouchMove, t, pos + KeyFlicks[i], touchId);
            playLog_.OnTouchEvent(EventType::TouchUp, t, pos + KeyFlicks[i], touchId);
        }
}

void RhythmGameInput::UpdateHoldCheck(double t, std::span<const Finger> fingers, const KeyColumns& keys) {
    // A resting finger sends no events, so a hold note alone is reason enough for a check.
    if (touchHash_ == touchHashPrev_ && !judge_.HasHoldNote(t)) return;
    playLog_.OnEvent(EventType::BeginHoldCheck, t);
    for (const Finger& finger : fingers) {
        const int touchId = finger.id >= 0 && finger.id < int(fingers_.size()) ? fingers_[finger.id].touchId : -1;
        // 0 belongs to no touch, as the counter is raised before it is used. It stands for a
        // finger that isn't followed, such as one whose release has just been handled.
        playLog_.OnTouchEvent(EventType::TouchHold, t, finger.pos, FindTouch(touchId) ? touchId : 0);
    }
    for (int lane = 0; lane < int(keys.size()); ++lane)
        if (keys[lane][0].isHeld) playLog_.OnTouchEvent(EventType::TouchHold, t, judge_.Lanes().GetTouchPosFromLane(lane), keyTouches_[lane][0]);
    playLog_.OnEvent(EventType::EndHoldCheck, t);
    // Read after the check, because its own TouchHold events raise touchHash_ too; otherwise one
    // check would call for the next.
    touchHashPrev_ = touchHash_;
}

void RhythmGameInput::Resume(const std::function<void(double)>& giveNotes) {
    lastTouchId_ = playLog_.GetMaxTouchId() + 1;
    // The loop ends when NextTime has no time left, so it counts on UpdateForResume to get past
    // the events of the given time.
    while (const auto time = playLog_.NextTime()) {
        giveNotes(*time);
        playLog_.UpdateForResume(*time);
    }
    ForgetTouches();  // all fingers may have been lifted meanwhile
}

RhythmGameInput::TouchInfo* RhythmGameInput::FindTouch(int touchId) {
    const auto found = std::ranges::find_if(touches_, [&](const TouchInfo& touch) { return touch.touchId == touchId; });
    return found == touches_.end() ? nullptr : &*found;
}

void RhythmGameInput::OnReplayEvent(const PlayLog::EventData& evt) {
    judge_.CheckMiss(evt.time);  // missed notes up to that time come first
    switch (evt.type) {
        case EventType::TouchDown: {
            // Looked for before the new touch is added, or that touch would find itself. The first
            // match is taken, not the closest: 6 units and 0.005 s away is near, exactly 10 units
            // is not.
            const auto near = std::ranges::find_if(touches_, [&](const TouchInfo& touch) {
                return Maths::Distance(touch.GetLastPos(), evt.pos) < NearDistance && evt.time - touch.GetLastTime() < NearTime;
            });
            judge_.OnTouchDown(evt.time, evt.pos, evt.touchId, near == touches_.end() ? -1 : near->touchId);
            touches_.emplace_back(evt.touchId).AppendPos(evt.time, evt.pos);
            break;
        }
        case EventType::TouchUp: {
            const TouchInfo* touch = FindTouch(evt.touchId);
            if (!touch) return;
            judge_.OnTouchUp(evt.time, evt.pos, evt.touchId, touch->GetMoveDir(evt.pos));
            std::erase_if(touches_, [&](const TouchInfo& one) { return one.touchId == evt.touchId; });
            break;
        }
        case EventType::TouchMove: {
            TouchInfo* touch = FindTouch(evt.touchId);
            if (!touch) touch = &touches_.emplace_back(evt.touchId);
            // Judged before the place is added, since AppendPos would drop older ones: a finger
            // that rested for a second and then jumps 20 units still gets its direction. A touch
            // first seen here has no places and so no direction.
            judge_.OnTouchMove(evt.time, evt.pos, evt.touchId, touch->GetMoveDir(evt.pos));
            touch->AppendPos(evt.time, evt.pos);
            break;
        }
        case EventType::TouchHold: judge_.OnTouchHold(evt.time, evt.pos, evt.touchId); break;
        case EventType::BeginHoldCheck: judge_.ResetHoldCheck(); return;
        case EventType::EndHoldCheck: judge_.DetectHoldBreak(evt.time); return;
        case EventType::SkillOn:
        case EventType::SkillOff: skills_.ReplaySkill(evt.time, evt.idolIndex, evt.skillIndex, evt.type == EventType::SkillOn); return;
        case EventType::LifeRecover:
            life_.Recover(life_.lifeMax());
            ++numContinue;
            return;
        case EventType::Nop:
        case EventType::Bomb:
        case EventType::End:
        case EventType::ShortOfLife:
        case EventType::NullState: return;
    }
    // Touch events get here. The other cases return, so they don't set off a hold check.
    ++touchHash_;
}

}  // namespace Ovra::Live

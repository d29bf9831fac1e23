/*
 * Plays a live by reporting made-up touches. In each step it first moves the fingers that are
 * already down and lifts those that are done, then presses a new one for each note that has come
 * due. Notes are taken in the order of their serial numbers, and last_ keeps them from being
 * handled twice.
 */
#include "debug/AutoPlayer.h"

#include <algorithm>

#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"
#include "engine/core/Scenes.h"
#include "engine/toolkit/Touches.h"
#include "live/core/MainLoop.h"
#include "live/core/RhythmGameMgr.h"
#include "live/core/SequencePlayer.h"

namespace Ovra::Live {

namespace {

constexpr double Ahead = 1 / 60.0;  // seconds by which AutoPlayer touches early, since a touch counts in the frame after it was reported
constexpr float FlickStep = 40;
constexpr int FlickFrames = 2;
constexpr int FirstId = 100;  // so that ids don't collide with real touches

}  // namespace

void AutoPlayer::Begin(float rate) {
    // Removes an earlier player first, so that there are never two pressing the same notes.
    End();
    SceneObject* object = SceneObject::Create("AutoPlayer");
    object->Keep();
    object->Add<AutoPlayer>()->rate_ = rate;
}

void AutoPlayer::End() {
    if (auto* player = Scenes::FindFirst<AutoPlayer>()) DestroyNow(player->Host());
}

int AutoPlayer::FreeId() const {
    // Takes the lowest free id: with 100 and 102 in use, it returns 101.
    int id = FirstId;
    while (std::ranges::any_of(fingers_, [&](const Finger& finger) { return finger.id == id; })) ++id;
    return id;
}

void AutoPlayer::OnStep() {
    const auto game = RhythmGameMgr::instance;
    const bool isThere = game && game->IsReady();
    // Forgets the last note, so that the next live is played from its first one.
    if (!isThere) last_ = 0;
    if (!isThere || FrameTime::Delta() == 0) {  // without a live or in a pause, lifts all fingers
        for (const Finger& finger : fingers_) TouchSource::Lift(finger.id);
        fingers_.clear();
        return;
    }
    const double time = game->GetDelayedCurrentTime() + Ahead;
    std::erase_if(fingers_, [&](Finger& finger) { return !Follow(*game, finger, time); });
    for (const LiveNote& note : game->Judge().Notes()) {
        // A flick is pressed another 1/60 s earlier, because its movement follows the press.
        if (note.serialNo <= last_ || time < note.data->absTime - (note.data->IsFlick() ? Ahead : 0)) continue;
        last_ = note.serialNo;
        // Collects the share until it makes a whole note: at a rate of 0.5, due_ goes from 0.5 to
        // 1, and every second note is played. Skipped notes have passed last_ too, so they aren't
        // counted again.
        due_ += rate_;
        if (due_ < 1) continue;
        due_ -= 1;
        const Finger& finger = fingers_.emplace_back(
            Finger{FreeId(), note.data, note.hold ? note.EndTime() : note.data->absTime, game->ScreenPointOfLane(note.data->endPosx)});
        TouchSource::Press(finger.id, finger.pos);
    }
}

// Moves a finger along its note. False once the finger is lifted.
bool AutoPlayer::Follow(const RhythmGameMgr& game, Finger& finger, double time) {
    if (finger.lift == 0) {
        for (const LiveNote& note : game.Judge().Notes())
            if (note.data == finger.note && note.hold) finger.pos = game.ScreenPointOfLane(note.piece->GetTargetLane(note.data->CourseAt(time)));
        TouchSource::Move(finger.id, finger.pos);
        if (time < finger.end) return true;
    }
    // Both cases give an index into directions: 1 is left, 2 is up, 3 is right, and 0 means no
    // flick. A flick note of type 2 thus goes left.
    const int flick = finger.note->IsFlick() ? finger.note->type - 1 : finger.note->endType;
    if (flick > 0 && finger.lift < FlickFrames) {
        const Vector2 right = Maths::Normalize(game.ScreenPointOfLane(1) - game.ScreenPointOfLane(0));  // portrait lives are rotated
        const Vector2 directions[] = {{}, right * -1, {-right.y, right.x}, right};
        ++finger.lift;
        // Two frames of 40 move the finger by 80 in all; the next call lifts it.
        TouchSource::Move(finger.id, finger.pos += directions[flick] * FlickStep);
        return true;
    }
    TouchSource::Lift(finger.id);
    return false;
}

}  // namespace Ovra::Live

DESCRIBE(Ovra::Live::AutoPlayer)

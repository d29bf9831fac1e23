/*
 * Collects the changes of expression, lids and gaze for a song, and turns them into events of its
 * direction. Read, Show and Look append to one list, in any order of time, so AddEvents must come
 * after the last of them. It sorts the changes of each dancer and handles the song and its appeal
 * as separate timelines, with blinks fitted between the changes of expression. After an appeal,
 * the first dancer gets back the state that the song has reached by then. The events leave here
 * unsorted; DirectionJson puts them in order of time.
 */
#include "tools/concerts/Faces.h"

#include <algorithm>

#include "chara/runtime/FaceCtrl.h"
#include "tools/shared/FaceNames.h"

namespace tools::concerts {

namespace {

using Ovra::FaceCtrl;
// FaceEvent uses a face's number, less one, as an index into facialMenu. This checks only that the
// lengths match; the order must match too.
static_assert(std::size(FaceNames) == FaceCtrl::facialMenu.size());
constexpr std::string_view Blushing = "shy";

constexpr double LidsDown = 0.1;  // seconds that lids need to close
constexpr double BetweenBlinks[] = {3.1, 4.4, 2.7, 4.9, 3.6};
constexpr double Posing = 1.2;        // seconds without blinking at the end of an appeal
constexpr double AfterAppeal = 0.03;  // seconds until the first dancer's face and gaze are set again

JsonPart FaceEvent(int dancer, const std::string& face, bool isClosed) {
    const std::string name(FaceCtrl::facialMenu[size_t(FaceNumber(face) - 1)]);
    JsonPart event{{"type", "FACE_CHANGE"}, {"idol", dancer}, {"str", name}, {"cheeklv", face == Blushing ? 2 : 0}};
    return isClosed ? event.Add("eyeclose", true) : event;
}
JsonPart GazeEvent(int dancer, bool atCamera) {
    return {{"type", "EYE_DIR_CHANGE"}, {"track", EyeTrack}, {"idol", dancer}, {"str", atCamera ? "LookCamera" : "Front"}};
}

}  // namespace

// An appeal that is empty in bars stays empty in seconds, so Exists() gives the same answer for
// both.
Faces::Faces(const charts::Chart& chart, const Appeal& appeal) : chart_(chart), appeal_{chart.Seconds(appeal.begin), chart.Seconds(appeal.end)} {}

// Reads "face smile", "face 2 wink_right", "eyes closed", "eyes 1 open".
bool Faces::Read(const TextLine& line, Moment at) {
    const std::string& what = line.words[0];
    if (what != "face" && what != "eyes") return false;
    // "face smile" has two words and concerns all dancers; in "face 2 wink_right" the second word
    // picks one, and the face moves to index 2.
    const bool isOfOne = line.words.size() > 2;
    const int one = isOfOne ? DancerAt(line, 1, "the dancer") : -1;
    const size_t how = 1 + isOfOne;
    for (int dancer = 0; dancer < Dancers; ++dancer) {
        if (isOfOne && dancer != one) continue;
        if (what == "face") Show(line, dancer, line.Word(how, "how they look"), at);
        else Close(dancer, IsYes(line, how, "closed", "open"), at);
    }
    return true;
}

void Faces::Show(const TextLine& line, int dancer, const std::string& face, Moment at) {
    if (!FaceNumber(face)) line.Fail(NoSuch("face", face, FaceNames, std::identity()));
    // Follows the order of calls, not of time, and includes faces set within an appeal.
    last_[size_t(dancer)] = face;
    changes_.push_back({chart_.Seconds(at.bar), dancer, at.isOfAppeal, face, {}, {}});
}
void Faces::Close(int dancer, bool isClosed, Moment at) { changes_.push_back({chart_.Seconds(at.bar), dancer, at.isOfAppeal, "", isClosed, {}}); }
// A value in atCamera is what marks a change as one of gaze for ChangesOf.
void Faces::Look(int dancer, bool atCamera, Moment at) { changes_.push_back({chart_.Seconds(at.bar), dancer, at.isOfAppeal, "", {}, atCamera}); }

void Faces::AddEvents(std::vector<Event>& events, bool isPortrait) const {
    for (int dancer = 0; dancer < Dancers; ++dancer) {
        AddExpressions(events, dancer, false);
        AddExpressions(events, dancer, true);
        if (!isPortrait) AddGaze(events, dancer);
    }
    if (isPortrait) AddGazeInPortrait(events);
}

std::vector<Faces::Change> Faces::ChangesOf(int dancer, bool ofGaze) const {
    std::vector<Change> own;
    std::ranges::copy_if(changes_, std::back_inserter(own),
                         [&](const Change& change) { return change.dancer == dancer && change.atCamera.has_value() == ofGaze; });
    // Stable, so that of two changes at the same time, the one added later wins.
    std::ranges::stable_sort(own, {}, &Change::time);
    return own;
}

std::vector<Faces::Expression> Faces::ExpressionsOf(int dancer, bool isOfAppeal) const {
    std::vector<Expression> expressions;
    for (const Change& change : ChangesOf(dancer, false)) {
        if (change.isOfAppeal != isOfAppeal) continue;
        // Each change states only what differs, so the rest carries over: after "eyes closed",
        // "face smile" gives a smile with closed eyes. An appeal starts from the defaults, not
        // from the song's state.
        Expression next = expressions.empty() ? Expression() : expressions.back();
        next.time = change.time;
        if (!change.face.empty()) next.face = change.face;
        if (change.isClosed) next.isClosed = *change.isClosed;
        // Changes at one time become a single event: a smile and closed eyes, both at 8 s, leave
        // just the entry that has both.
        if (!expressions.empty() && expressions.back().time == next.time) expressions.pop_back();
        expressions.push_back(next);
    }
    return expressions;
}

void Faces::AddExpressions(std::vector<Event>& events, int dancer, bool isOfAppeal) const {
    const std::vector<Expression> expressions = ExpressionsOf(dancer, isOfAppeal);
    for (const Expression& one : expressions) events.push_back({one.time, FaceEvent(dancer, one.face, one.isClosed), isOfAppeal});
    AddBlinks(events, dancer, expressions, isOfAppeal);
    // After an appeal the game itself restores the faces of all but the first dancer.
    if (isOfAppeal || dancer != 0 || !appeal_.Exists()) return;
    // The song's changes during the appeal count as well, as a gorgeous appeal doesn't play them.
    // If there were none so far, this stays the normal face with open eyes.
    Expression then;
    for (const Expression& one : expressions)
        if (one.time <= appeal_.end) then = one;
    events.push_back({appeal_.end + AfterAppeal, FaceEvent(0, then.face, then.isClosed)});
}

// Each dancer blinks in her own rhythm, but not when an appeal begins or ends: a gorgeous appeal could skip the event that opens her eyes.
void Faces::AddBlinks(std::vector<Event>& events, int dancer, const std::vector<Expression>& expressions, bool isOfAppeal) const {
    // Without an appeal, its end minus Posing lies before this, so the loop below adds nothing.
    const double begin = isOfAppeal ? appeal_.begin + AppealMargin : 0;
    const double end = isOfAppeal ? appeal_.end - Posing : chart_.Seconds(chart_.Score().Bars()) + Applause;
    // Start and rhythm both depend on the dancer: in the song, the first is due to blink at 0.4,
    // 3.5 and 7.9 s, the second at 0.95, 5.35 and 8.05 s. A blink that is skipped is dropped, not
    // postponed.
    size_t count = size_t(dancer);
    for (double time = begin + 0.4 + 0.55 * dancer; time < end; time += BetweenBlinks[count++ % std::size(BetweenBlinks)]) {
        const auto isNear = [&](double other) { return appeal_.Exists() && std::abs(time - other) < AppealMargin; };
        // The expression before `next` is the one in force; before the first one, there is none to
        // blink with.
        const auto next = std::ranges::upper_bound(expressions, time, {}, &Expression::time);
        if (next == expressions.begin() || isNear(appeal_.begin) || isNear(appeal_.end)) continue;
        const Expression& now = *std::prev(next);
        // The event that opens the lids repeats the old face. With a blink at 5 s and a new face
        // at 5.05 s, it would undo the new face at 5.1 s.
        const bool changesSoon = next != expressions.end() && next->time < time + 3 * LidsDown;
        // Eyes that are meant to stay closed would be opened by the blink's second event.
        if (changesSoon || now.isClosed || now.face.starts_with("wink")) continue;
        events.push_back({time, FaceEvent(dancer, now.face, true), isOfAppeal});
        events.push_back({time + LidsDown, FaceEvent(dancer, now.face, false), isOfAppeal});
    }
}

void Faces::AddGaze(std::vector<Event>& events, int dancer) const {
    bool atCamera = false;  // when the appeal ends
    for (const Change& change : ChangesOf(dancer, true)) {
        events.push_back({change.time, GazeEvent(dancer, *change.atCamera), change.isOfAppeal});
        // Changes come in order of time, so the last one that passes is the song's gaze at the
        // appeal's end. Those of the appeal itself don't count.
        if (!change.isOfAppeal && change.time <= appeal_.end) atCamera = *change.atCamera;
    }
    if (dancer == 0 && appeal_.Exists()) events.push_back({appeal_.end + AfterAppeal, GazeEvent(0, atCamera)});
}

// In portrait, the first dancer is the only one visible, so she looks away from the camera just for moments.
void Faces::AddGazeInPortrait(std::vector<Event>& events) const {
    constexpr double Away = 0.9;  // seconds
    events.push_back({0, GazeEvent(0, true)});
    if (appeal_.Exists()) {
        events.push_back({appeal_.begin, GazeEvent(0, true), true});
        events.push_back({appeal_.end + AfterAppeal, GazeEvent(0, true)});
    }
    size_t count = 0;
    for (double time = 6; time < chart_.Seconds(chart_.Score().Bars()) + Applause; time += 2 * BetweenBlinks[count++ % std::size(BetweenBlinks)]) {
        // Skips a glance if any part of it touches the appeal, widened by the margin. With an
        // appeal from 40 to 44 s, one at 38.6 s would last until 39.5 s, past the limit of 39.4 s.
        if (time + Away > appeal_.begin - AppealMargin && time < appeal_.end + AppealMargin) continue;
        events.push_back({time, GazeEvent(0, false)});
        events.push_back({time + Away, GazeEvent(0, true)});
    }
}

}  // namespace tools::concerts

/*
 * Collects input reports between frames and turns them into a list of touches that stays the same
 * for the whole frame. TouchSource queues what fingers do; Update ages the touches of the last
 * frame, then lets Take apply the queue in order, keeping for later whatever would hide a phase
 * from the game. Hover takes effect at once, while wheel turns add up until Update. All functions
 * share one `state` without a lock, so they must be called from one thread.
 */
#include "engine/toolkit/Touches.h"

#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"
#include "engine/toolkit/Switches.h"

namespace {

constexpr double TapSeconds = 0.4;  // Touch::taps goes on counting if the next tap begins within TapSeconds and TapDistance
constexpr float TapDistance = 40;

struct Report {
    enum Kind { Press, Move, Lift, Cancel } kind;
    int64_t finger;
    Vector2 position;
};

struct State {
    std::vector<Report> reports;
    std::vector<Touch> touches;
    // Entry i belongs to touches[i], so both vectors must grow and shrink together.
    std::vector<int64_t> sources;  // the touches' finger numbers in TouchSource
    bool isMultiTouch = true;
    Switches<3> buttons;
    int first = -1;  // the finger that acts as button 0: it came down while no other was down
    Vector2 position;
    std::optional<Vector2> hover;
    float wheel = 0, turned = 0;
    double lastTap = -1;
    Vector2 lastTapPosition;
    int taps = 0;

    State() {
        reports.reserve(256);
        touches.reserve(Touches::Most);
        sources.reserve(Touches::Most);
    }
};
State state;

// Skips touches that are over: a finger may come down again while its ended touch is still listed,
// and its reports then belong to the new one.
Touch* Find(int64_t source) {
    for (size_t i = 0; i < state.touches.size(); ++i)
        if (state.sources[i] == source && !state.touches[i].IsOver()) return &state.touches[i];
    return nullptr;
}

const Touch* First() {
    for (const Touch& touch : state.touches)
        if (touch.finger == state.first) return &touch;
    return nullptr;
}

// With 0 and 2 in use this gives 1. Touches that are over still occupy their number until Update
// removes them.
int LowestFree() {
    int finger = 0;
    while (std::ranges::any_of(state.touches, [&](const Touch& touch) { return touch.finger == finger; })) ++finger;
    return finger;
}

int CountTap(Vector2 position) {
    const double now = FrameTime::UnscaledTime();
    // Each tap is compared with the one before, not with the first: taps at 1.0, 1.3 and 1.6
    // seconds in one place count 1, 2, 3.
    const bool follows = state.lastTap >= 0 && now - state.lastTap < TapSeconds && Maths::Distance(position, state.lastTapPosition) < TapDistance;
    state.lastTap = now;
    state.lastTapPosition = position;
    return state.taps = follows ? state.taps + 1 : 1;
}

// Applies a report, or drops it if that isn't possible. False if it must wait for the next frame.
bool Take(const Report& report, std::span<const Report> waiting) {
    const auto waits = [&](int64_t finger) { return std::ranges::any_of(waiting, [&](const Report& other) { return other.finger == finger; }); };
    // An earlier report of this finger is still waiting. Overtaking it would, for example, apply a
    // new press before the lift that precedes it.
    if (waits(report.finger)) return false;
    Touch* touch = Find(report.finger);
    switch (report.kind) {
        case Report::Press:
            // A second press of a finger that is already down, or one beyond the limit, is
            // dropped; its later moves and lift then find no touch or act on the existing one.
            if (touch || state.touches.size() == Touches::Most) return true;
            // With multi-touch off, a press is dropped while another finger is really held. If the
            // listed touches are over or have their end waiting, the press waits instead, so that
            // a quick second tap isn't lost.
            if (!state.isMultiTouch && !state.touches.empty())
                return std::ranges::any_of(
                    state.touches, [&](const Touch& other) { return !other.IsOver() && !waits(state.sources[&other - state.touches.data()]); });
            // Also true for an empty list. Must precede push_back, so that the number found here
            // is the one the new touch gets.
            if (std::ranges::all_of(state.touches, &Touch::IsOver)) state.first = LowestFree();
            state.touches.push_back(
                {LowestFree(), TouchPhase::Began, report.position, {}, CountTap(report.position), report.finger == TouchSource::Mouse});
            state.sources.push_back(report.finger);
            return true;
        case Report::Move:
            if (touch) {
                // Added up, as several moves may arrive in one frame.
                touch->movement += report.position - touch->position;
                touch->position = report.position;
            }
            return true;
        default:
            if (!touch) return true;
            // A press and lift within one frame would otherwise never show Began. The lift waits,
            // and the next Update has made the phase Stationary by the time it is taken.
            if (touch->phase == TouchPhase::Began) return false;
            touch->phase = report.kind == Report::Lift ? TouchPhase::Ended : TouchPhase::Canceled;
            return true;
    }
}

}  // namespace

namespace Touches {

std::span<const Touch> All() { return state.touches; }
bool IsMultiTouch() { return state.isMultiTouch; }
void SetMultiTouch(bool on) { state.isMultiTouch = on; }

bool IsHeld(int button) {
    if (button) return state.buttons.IsHeld(button);
    const Touch* first = First();
    return first && !first->IsOver();
}
bool IsDown(int button) {
    if (button) return state.buttons.IsDown(button);
    const Touch* first = First();
    return first && first->phase == TouchPhase::Began;
}
bool IsUp(int button) {
    if (button) return state.buttons.IsUp(button);
    const Touch* first = First();
    return first && first->IsOver();
}

Vector2 Position() { return state.position; }
std::optional<Vector2> Hover() { return state.hover; }
float Wheel() { return state.wheel; }

void CancelAll() {
    // Cancel appends to this same vector, so the loop uses indexes and covers only the reports
    // that were there at the start. Presses not yet applied need a cancel too, since they have no
    // entry in sources.
    for (size_t i = state.reports.size(); i-- > 0;)
        if (state.reports[i].kind == Report::Press) TouchSource::Cancel(state.reports[i].finger);
    for (int64_t source : state.sources) TouchSource::Cancel(source);
    for (int button : {1, 2}) state.buttons.Set(button, false);
}

void Update() {
    auto& touches = state.touches;
    // Backwards, so that erasing an entry doesn't shift those still to be visited.
    for (size_t i = touches.size(); i-- > 0;) {
        if (touches[i].IsOver()) {
            if (touches[i].finger == state.first) state.first = -1;
            touches.erase(touches.begin() + i);
            state.sources.erase(state.sources.begin() + i);
        } else {
            touches[i].phase = TouchPhase::Stationary;
            touches[i].movement = {};
        }
    }
    // When multi-touch has been switched off, the oldest remaining touch survives. The others are
    // listed as cancelled for this frame and removed in the next.
    if (!state.isMultiTouch)
        for (size_t i = 1; i < touches.size(); ++i) touches[i].phase = TouchPhase::Canceled;

    // Waiting reports move to the front in their order. `later` never exceeds i, so no unread
    // report is overwritten, and Take sees exactly those that were put off before this one.
    size_t later = 0;
    for (size_t i = 0; i < state.reports.size(); ++i) {
        const Report report = state.reports[i];
        if (!Take(report, {state.reports.data(), later})) state.reports[later++] = report;
    }
    state.reports.resize(later);

    // Only Stationary changes: a touch that began or ended in this frame keeps that phase even if
    // it moved.
    for (Touch& touch : touches)
        if (touch.phase == TouchPhase::Stationary && !(touch.movement == Vector2())) touch.phase = TouchPhase::Moved;

    if (const Touch* first = First()) state.position = first->position;
    else if (state.hover) state.position = *state.hover;

    state.buttons.Update();
    // Hands over the sum since the last Update and starts again from zero.
    state.wheel = std::exchange(state.turned, 0.0f);
}

// Also discards waiting reports and switches multi-touch on again.
void Reset() { state = State(); }

}  // namespace Touches

namespace TouchSource {

void Press(int64_t finger, Vector2 position) { state.reports.push_back({Report::Press, finger, position}); }
void Move(int64_t finger, Vector2 position) { state.reports.push_back({Report::Move, finger, position}); }
void Lift(int64_t finger) { state.reports.push_back({Report::Lift, finger, {}}); }
void Cancel(int64_t finger) { state.reports.push_back({Report::Cancel, finger, {}}); }
void Hover(std::optional<Vector2> position) { state.hover = position; }
void Button(int button, bool isDown) {
    if (button == 1 || button == 2) state.buttons.Set(button, isDown);
}
void Wheel(float notches) { state.turned += notches; }

}  // namespace TouchSource

#include "engine/core/FrameTime.h"

#include <algorithm>
#include <utility>

#include "engine/core/Clock.h"

namespace {
constexpr double Step = 1.0 / 60;

struct State {
    int64_t sampled = 0;  // the clock's time at the latest Sample; 0 before the first one
    int count = 0;
    bool isCounted = false;             // Begin has already counted the frame of the next Sample
    double time = 0, unscaledTime = 0;  // doubles stay precise for days
    double fixedRest = 0;
    float delta = 0, unscaledDelta = 0, smooth = 0;
    float scale = 1;
};
State state;
}  // namespace

namespace FrameTime {

int Count() { return state.count; }
double Time() { return state.time; }
float Delta() { return state.delta; }
double UnscaledTime() { return state.unscaledTime; }
float UnscaledDelta() { return state.unscaledDelta; }
float SmoothDelta() { return state.scale == 0 ? 0 : state.smooth * state.scale; }

float Scale() { return state.scale; }
void SetScale(float scale) { state.scale = std::max(0.0f, scale); }

double RealTime() { return static_cast<double>(Clock::Now()) / Clock::Second; }

// Counts the new frame before Sample does: scenes change between the two calls, and must see the new frame's number.
void Begin() {
    ++state.count;
    state.isCounted = true;
}

void Sample(bool newScene) {
    const int64_t now = Clock::Now();
    double length = static_cast<double>(now - state.sampled) / Clock::Second;
    if (newScene || !state.sampled) length = Step;
    length = std::clamp(length, 0.0, LongestFrame);
    state.sampled = now;
    if (!std::exchange(state.isCounted, false)) ++state.count;

    state.unscaledDelta = static_cast<float>(length);
    state.unscaledTime += length;
    state.delta = static_cast<float>(length) * state.scale;
    state.time += length * state.scale;
    state.fixedRest += length * state.scale;
    state.smooth = state.count == 1 ? state.unscaledDelta : state.smooth + (state.unscaledDelta - state.smooth) * 0.2f;
}

int TakeFixedSteps() {
    // Because of rounding errors, the sum can be slightly below a whole number of steps.
    const int steps = static_cast<int>(state.fixedRest / Step + 1e-6);
    state.fixedRest -= steps * Step;
    return steps;
}

void Reset() { state = {}; }

}  // namespace FrameTime

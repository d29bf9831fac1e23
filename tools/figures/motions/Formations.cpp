// Lets dancers step to the places that the concert gives them: see Dance.h.
#include "tools/figures/motions/Dance.h"

#include "tools/shared/Curve.h"
#include "tools/shared/ReadText.h"

namespace tools::figures {

using namespace Dials;

std::array<std::vector<Shift>, Dancers> ReadShifts(const std::string& direction, float tempo) {
    constexpr float ticksPerBeat = 480;
    std::array<std::vector<Shift>, Dancers> shifts;
    for (const JsonValue& event : ReadJson(direction)["scenario"]) {
        if (event["type"].Text() != "SET_FORMATION" || !event["duration"].Exists() || event["appeal"].Flag()) continue;
        const auto at = [&](int place) {
            float x = 0, z = 0;
            std::sscanf(std::string(event["formation"][size_t(place)].Text()).c_str(), "%f,%*f,%f", &x, &z);
            return Vector2(x, z) * 100;
        };
        const auto begin = float(event["absTime"].Number());
        for (int place = 0; place < Dancers; ++place)
            shifts[size_t(place)].push_back({begin, begin + float(event["duration"].Number()) / ticksPerBeat * 60 / tempo, at(place + Dancers) - at(place)});
    }
    return shifts;
}

namespace {

// Where a foot is on her path, as shares of it, when she has gone these shares. It stands until she has left it half a step behind.
// `phase`: how much of a step it is ahead of the other foot. isFree: whether it is off the floor or on its way somewhere anyway.
std::vector<float> PlacesOfFoot(const std::vector<float>& gone, int steps, float phase, const std::vector<bool>& isFree) {
    const size_t last = gone.size() - 1;
    const auto stepAt = [&](size_t i) { return int(gone[i] * float(steps) + phase); };
    std::vector<float> places;
    for (size_t i = 0; i <= last; ++i) places.push_back(std::clamp((float(stepAt(i)) + 0.5f - phase) / float(steps), 0.0f, 1.0f) * float(stepAt(i) > 0));
    places[last] = 1;
    const auto stands = [&](size_t i) { return i == 0 || i == last || (!isFree[i] && places[i - std::min<size_t>(i, 3)] == places[std::min(i + 3, last)]); };
    for (size_t from = 0, to = 1; from < last; from = to++) {
        while (!stands(to)) ++to;
        for (size_t i = from + 1; i < to; ++i) places[i] = Maths::Lerp(places[from], places[to], Smooth(float(i - from) / float(to - from)));
    }
    return places;
}

}  // namespace

void StepAlong(std::vector<PoseValues>& frames, const Shift& shift) {
    const auto frameAt = [&](float time) { return std::min(size_t(std::lround(time * FramesPerSecond)), frames.size() - 1); };
    const size_t begin = frameAt(shift.begin), count = frameAt(shift.end) - begin;
    const float distance = std::hypot(shift.by.x, shift.by.y);
    if (count < 10 || distance < 8) return;
    const auto speed = [&](size_t i, int side) {
        const PoseValues &now = frames[begin + i], &before = frames[begin + i - 1];
        return std::hypot(now[side + FootOut] - before[side + FootOut], now[side + FootAhead] - before[side + FootAhead]) * FramesPerSecond;
    };
    std::vector<float> gone(count + 1);  // the share of her path, from 0 to 1
    for (size_t i = 1; i <= count; ++i) gone[i] = gone[i - 1] + 0.4f + std::min(speed(i, Left) + speed(i, Right), 60.0f) / 60;
    for (float& share : gone) share /= gone[count];
    const int steps = std::max(1, int(std::lround(distance / 30)));
    for (const int side : Sides) {
        std::vector<bool> isFree(count + 1);
        for (size_t i = 1; i <= count; ++i) isFree[i] = frames[begin + i][side + FootUp] > 1 || speed(i, side) > 12;
        const std::vector<float> places = PlacesOfFoot(gone, steps, side == Left ? 0.25f : 0.75f, isFree);
        for (size_t i = 0; i <= count; ++i) {
            PoseValues& dials = frames[begin + i];
            const float turn = -dials[TravelTurn] * Maths::ToRadians, x = shift.by.x * (places[i] - gone[i]), z = shift.by.y * (places[i] - gone[i]);
            dials[side + FootOut] += SignOf(side) * (x * std::cos(turn) + z * std::sin(turn));
            dials[side + FootAhead] += z * std::cos(turn) - x * std::sin(turn);
            const float moved = i == 0 ? 0 : (places[i] - places[i - 1]) * distance;  // centimetres
            dials[side + FootUp] = std::max(dials[side + FootUp], std::min(2 * moved, 5.0f));
        }
    }
    for (size_t i = 0; i <= count; ++i) {
        const float ahead = gone[i] - float(i) / float(count);
        frames[begin + i][TravelX] += shift.by.x * ahead;
        frames[begin + i][TravelZ] += shift.by.y * ahead;
    }
}

}  // namespace tools::figures

// Lets dancers step to the places that the concert gives them: see Dance.h.
#include <span>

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
            shifts[size_t(place)].push_back(
                {begin, begin + float(event["duration"].Number()) / ticksPerBeat * 60 / tempo, at(place + Dancers) - at(place)});
    }
    return shifts;
}

namespace {

// Where a foot stands on her path, as shares of it, when she has gone these shares. It stands until she has left it half a step behind.
// `phase`: how much of a step it is ahead of the other foot.
std::vector<float> PrintsOf(const std::vector<float>& gone, int steps, float phase) {
    std::vector<float> prints;
    for (const float share : gone) {
        const int taken = int(share * float(steps) + phase);
        prints.push_back(taken == 0 ? 0 : Maths::Clamp01((float(taken) + 0.5f - phase) / float(steps)));
    }
    prints.back() = 1;
    return prints;
}

// Lets the foot go from print to print in several frames. isFree: whether it is off the floor or on its way somewhere anyway.
std::vector<float> WithSwings(std::vector<float> places, const std::vector<bool>& isFree) {
    const size_t last = places.size() - 1;
    const auto stands = [&](size_t i) {
        return i == 0 || i == last || (!isFree[i] && places[i - std::min<size_t>(i, 3)] == places[std::min(i + 3, last)]);
    };
    for (size_t from = 0, to = 1; from < last; from = to++) {
        while (!stands(to)) ++to;
        for (size_t i = from + 1; i < to; ++i) places[i] = Maths::Lerp(places[from], places[to], Smooth(float(i - from) / float(to - from)));
    }
    return places;
}

// How fast a foot moves before each frame, in centimetres a second.
std::vector<float> SpeedsOfFoot(std::span<const PoseValues> frames, int side) {
    std::vector<float> speeds{0};
    for (size_t i = 1; i < frames.size(); ++i) {
        const PoseValues &now = frames[i], &before = frames[i - 1];
        speeds.push_back(std::hypot(now[side + FootOut] - before[side + FootOut], now[side + FootAhead] - before[side + FootAhead]) *
                         FramesPerSecond);
    }
    return speeds;
}

// The share of her path that she has gone in each frame: she goes mostly while her feet move anyway.
std::vector<float> SharesGone(const std::vector<float>& leftSpeeds, const std::vector<float>& rightSpeeds) {
    std::vector<float> gone{0};
    for (size_t i = 1; i < leftSpeeds.size(); ++i) gone.push_back(gone.back() + 0.4f + std::min(leftSpeeds[i] + rightSpeeds[i], 60.0f) / 60);
    const float all = gone.back();
    for (float& share : gone) share /= all;
    return gone;
}

// Moves a foot in the hall's directions, while she may have turned.
void MoveFoot(PoseValues& dials, int side, Vector2 by) {
    const float turn = -dials[TravelTurn] * Maths::ToRadians;
    dials[side + FootOut] += SignOf(side) * (by.x * std::cos(turn) + by.y * std::sin(turn));
    dials[side + FootAhead] += by.y * std::cos(turn) - by.x * std::sin(turn);
}

}  // namespace

void StepAlong(std::vector<PoseValues>& all, const Shift& shift) {
    const auto frameAt = [&](float time) { return std::min(size_t(std::lround(time * FramesPerSecond)), all.size() - 1); };
    const size_t begin = frameAt(shift.begin), last = frameAt(shift.end) - begin;
    const float distance = std::hypot(shift.by.x, shift.by.y);
    if (last < 10 || distance < 8) return;
    const std::span frames(&all[begin], last + 1);
    const std::vector<float> leftSpeeds = SpeedsOfFoot(frames, Left), rightSpeeds = SpeedsOfFoot(frames, Right);
    const std::vector<float> gone = SharesGone(leftSpeeds, rightSpeeds);
    const int steps = std::max(1, int(std::lround(distance / 30)));
    for (const int side : Sides) {
        std::vector<bool> isFree{false};
        for (size_t i = 1; i <= last; ++i) isFree.push_back(frames[i][side + FootUp] > 1 || (side == Left ? leftSpeeds : rightSpeeds)[i] > 12);
        const std::vector<float> places = WithSwings(PrintsOf(gone, steps, side == Left ? 0.25f : 0.75f), isFree);
        for (size_t i = 0; i <= last; ++i) {
            MoveFoot(frames[i], side, shift.by * (places[i] - gone[i]));
            const float moved = i == 0 ? 0 : (places[i] - places[i - 1]) * distance;  // centimetres
            frames[i][side + FootUp] = std::max(frames[i][side + FootUp], std::min(2 * moved, 5.0f));
        }
    }
    // The concert moves her evenly.
    for (size_t i = 0; i <= last; ++i) {
        const float ahead = gone[i] - float(i) / float(last);
        frames[i][TravelX] += shift.by.x * ahead;
        frames[i][TravelZ] += shift.by.y * ahead;
    }
}

}  // namespace tools::figures

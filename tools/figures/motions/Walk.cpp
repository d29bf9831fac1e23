#include "tools/figures/motions/Walk.h"

#include "tools/shared/Curve.h"

namespace tools::figures {

using namespace Dials;

namespace {

struct Print {  // where a foot stands
    float x, z, turn;
};

class Walker {
public:
    Walker(const Walk& walk, const Manner& manner) : walk_(walk), manner_(manner) {
        if (walk.loops)
            for (int turn = -2; turn <= 2; ++turn)
                for (Step step : walk.steps) step.lift += turn * walk.length, step.land += turn * walk.length, steps_.push_back(step);
        else steps_ = walk.steps;
    }

    std::vector<PoseValues> Make() {
        const int count = int(std::lround(walk_.length * walk_.framesPerSecond));
        std::vector<PoseValues> frames;
        for (int i = 0; i <= count; ++i) frames.push_back(At(i / walk_.framesPerSecond));
        return frames;
    }

private:
    // Where a foot stands after a step: beside the body's place halfway between landing and lifting, or at the walk's end after the last step.
    Print Standing(int side, size_t step) const {
        const float landed = steps_[step].land;
        const auto next = std::find_if(steps_.begin() + ptrdiff_t(step) + 1, steps_.end(), [&](const Step& later) { return later.side == side; });
        if (next == steps_.end() && !walk_.loops) return Below(side, walk_.way(walk_.length));
        const float lifted = next == steps_.end() ? landed + walk_.length / 2 : next->lift;
        return Below(side, walk_.way(landed * 0.5f + lifted * 0.5f));
    }
    Print Below(int side, Vector3 body) const {
        const float out = side ? 1.0f : -1.0f, wide = (walk_.start[(side ? Right : Left) + FootOut] + manner_.stance) * (walk_.runs ? 0.4f : 0.62f) + 0.4f;
        const float turn = body.y * Maths::ToRadians;
        return {body.x + out * wide * std::cos(turn), body.z - out * wide * std::sin(turn), body.y};
    }

    // Sets the dials of a foot, which are relative to the moving body. going: how fast she goes, from 0 to 1
    void PlaceFoot(PoseValues& d, int side, float time, Vector3 body, float going) const {
        const int foot = side ? Right : Left;
        const float out = side ? 1.0f : -1.0f;
        int last = -1, next = -1;  // the latest step that has landed, and the one after it, which may have begun
        for (size_t i = 0; i < steps_.size(); ++i) {
            if (steps_[i].side != side) continue;
            if (steps_[i].land <= time) last = int(i);
            else if (next < 0) next = int(i);
        }
        Print from = last >= 0 ? Standing(side, size_t(last)) : Below(side, walk_.way(0));
        if (last < 0 && !walk_.loops) from = {out * (walk_.start[foot + FootOut] + manner_.stance), walk_.start[foot + FootAhead], 0};
        Print at = from;
        float up = 0, heel = 0;
        if (next >= 0) {
            const Step& step = steps_[next];
            const Print to = Standing(side, size_t(next));
            const float t = (time - step.lift) / (step.land - step.lift), raised = (walk_.runs ? 75.0f : 48.0f) * going;
            const float before = 0.22f * (walk_.runs ? 0.6f : 1);
            if (t > 0) {
                const float s = Smooth(t * 0.94f + 0.06f * t * t), far = std::abs(to.x - from.x) + std::abs(to.z - from.z);
                at = {from.x + (to.x - from.x) * s, from.z + (to.z - from.z) * s, from.turn + Maths::DeltaAngle(from.turn, to.turn) * s};
                up = std::sin(Maths::Pi * std::pow(t, 0.8f)) * std::min(walk_.runs ? 16.0f : 7.0f, 3 + far * 0.08f);
                heel = raised * Smooth(1 - t * 1.5f) - 16 * going * SmoothStep(0.55f, 0.95f, t);
            } else if (time > step.lift - before) heel = raised * SmoothStep(step.lift - before, step.lift, time);
        }
        // After landing, the foot rolls from the heel to the toes.
        if (last >= 0) heel -= 16 * going * (1 - SmoothStep(0, 0.09f, time - steps_[last].land));
        const float turn = -body.y * Maths::ToRadians, x = at.x - body.x, z = at.z - body.z;
        d[foot + FootOut] = out * (x * std::cos(turn) + z * std::sin(turn));
        d[foot + FootAhead] = -x * std::sin(turn) + z * std::cos(turn);
        d[foot + FootUp] = up;
        d[foot + Heel] = heel;
        d[foot + Toe] = out * Maths::DeltaAngle(body.y, at.turn) + (4 - manner_.inward * 0.7f);
        d[foot + Knee] = -manner_.inward * 0.5f;
    }

    PoseValues At(float time) const {
        PoseValues d = walk_.start;
        const Vector3 body = walk_.way(time), ahead = walk_.way(time + 0.02f);
        const float speed = std::sqrt((ahead.x - body.x) * (ahead.x - body.x) + (ahead.z - body.z) * (ahead.z - body.z)) / 0.02f;  // cm/s
        const float going = Maths::Clamp01(speed / (walk_.runs ? 250 : 100));
        if (!walk_.loops) d[TravelX] = body.x, d[TravelZ] = body.z, d[TravelTurn] = body.y;
        for (const int side : {0, 1}) PlaceFoot(d, side, time, body, going);

        const float left = d[Left + FootUp], right = d[Right + FootUp], stride = walk_.runs ? 55.0f : 32.0f;
        const float swing = std::clamp((d[Right + FootAhead] - d[Left + FootAhead]) / (2 * stride), -1.1f, 1.1f);  // above 0: the right foot is ahead
        const float energy = manner_.size * going, spread = std::min(1.0f, std::abs(swing));
        d[HipY] += walk_.runs ? -5.0f + 5 * std::max(left, right) / 16 * going : -0.8f - 2.4f * spread * going;
        d[HipX] += (left - right) / 7 * 1.3f * going;
        d[HipTilt] += (right - left) / 7 * -2.2f * going;
        d[HipTurn] += -7 * swing * energy;
        d[HipLean] += (walk_.runs ? 7.0f : 1.5f) * going;
        d[ChestTurn] += 9 * swing * energy;
        d[ChestLean] += (walk_.runs ? 10.0f : 1.0f) * going + manner_.chest;
        d[HeadTurn] += -8 * swing * energy;
        d[HeadNod] += (walk_.runs ? -8.0f : -1.0f) * going - manner_.chest * 0.6f;
        d[HeadTilt] += manner_.tilt;
        if (walk_.carries) return d;
        for (const int arm : Sides) {
            const float forward = (arm == Right ? -1 : 1) * swing * energy;  // each arm swings opposite to the leg on its side
            if (walk_.runs) {
                d[arm + HandOut] = 15 - 4 * std::max(0.0f, forward), d[arm + HandUp] = -21 + 9 * forward, d[arm + HandAhead] = 6 + 20 * forward;
                d[arm + Elbow] = 6;
                for (int finger : {int(Index), int(Middle), int(Outer)}) d[arm + finger] = 0.7f;
            } else {
                d[arm + HandAhead] += 15 * forward + 1;
                d[arm + HandUp] += (forward > 0 ? 5.5f : 1.5f) * forward * forward;
                d[arm + HandOut] -= 2.5f * std::max(0.0f, forward);
            }
        }
        return d;
    }

    const Walk& walk_;
    const Manner& manner_;
    std::vector<Step> steps_;
};

}  // namespace

std::vector<PoseValues> Walked(const Walk& walk, const Manner& manner) { return Walker(walk, manner).Make(); }

float Through(const std::vector<Place>& places, float time) {
    if (time <= places.front().time) return places.front().at + (time - places.front().time) * places.front().speed;
    if (time >= places.back().time) return places.back().at + (time - places.back().time) * places.back().speed;
    size_t i = 0;
    while (time > places[i + 1].time) ++i;
    const Place &from = places[i], &to = places[i + 1];
    const float span = to.time - from.time;
    return Curved(from.at, from.speed * span, to.at, to.speed * span, (time - from.time) / span);
}

std::vector<PoseValues> JoinedToRest(std::vector<PoseValues> frames, const PoseValues& rest, bool isEnd, float framesPerSecond) {
    const PoseValues plain = isEnd ? frames.back() : frames.front();
    for (size_t i = 0; i < frames.size(); ++i) {
        const float share = 1 - SmoothStep(0, 0.6f, (isEnd ? frames.size() - 1 - i : i) / framesPerSecond);
        for (int dial = 0; dial < Count; ++dial)
            if (dial < TravelX || dial >= SeatY) frames[i][dial] += (rest[dial] - plain[dial]) * share;
    }
    return frames;
}

std::vector<PoseValues> Passing(const Manner& manner, const PoseValues& rest, bool isIn, bool isRight, bool runs) {
    const float side = isRight ? -1.0f : 1.0f, far = 170;  // isRight: on the viewer's right, which is at -x
    const float speed = runs ? 260.0f : 115.0f, pace = runs ? 0.31f : 0.5f;
    const float turn = 0.5f, going = far / speed, length = std::ceil((going + turn + 0.35f) * 30) / 30;
    Walk walk{.length = length, .framesPerSecond = FramesPerSecond, .runs = runs};
    walk.way = [=](float time) {
        const float t = isIn ? time : length - time;  // she goes out on the path on which she comes in, backwards in time
        const float x = side * Through({{0, far, -speed}, {going * 0.8f, far * 0.24f, -speed * 0.8f}, {going + turn, 0, 0}, {length, 0, 0}}, t);
        const float heading = isIn ? -90 * side : 90 * side;
        return Vector3(x, heading * (1 - SmoothStep(going * 0.75f, going + turn, t)), 0);
    };
    int foot = 1;
    for (float land = isIn ? pace * 0.4f : 0.2f + pace * 0.7f; land < length - 0.05f; land += pace, foot = 1 - foot)
        walk.steps.push_back({foot, land - pace * (runs ? 1.05f : 0.78f), land});
    return JoinedToRest(Walked(walk, manner), rest, isIn);
}

}  // namespace tools::figures

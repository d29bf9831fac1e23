#include "tools/figures/motions/Walk.h"

#include "tools/shared/Curve.h"

namespace tools::figures {

using namespace Dials;

namespace {

struct Print {  // where a foot stands
    float x, z, turn;
};

// How bodies walk and run. Lengths are in centimetres, angles in degrees.
struct Style {
    float speed;   // centimetres a second at which the movements are full
    float stride;  // from one foot to the other
    float narrow;  // factor for the distance between the feet's tracks
    float footUp;
    float heelUp;     // when a foot lifts off
    float heelEarly;  // seconds by which the heel goes up before the foot
    float hipLean, chestLean, headNod;
};
constexpr Style Walking{
    .speed = 100, .stride = 64, .narrow = 0.62f, .footUp = 7, .heelUp = 48, .heelEarly = 0.22f, .hipLean = 1.5f, .chestLean = 1, .headNod = -1};
constexpr Style Running{
    .speed = 250, .stride = 110, .narrow = 0.4f, .footUp = 16, .heelUp = 75, .heelEarly = 0.22f * 0.6f, .hipLean = 7, .chestLean = 10, .headNod = -8};

class Walker {
public:
    Walker(const Walk& walk, const Manner& manner) : walk_(walk), manner_(manner), style_(walk.runs ? Running : Walking) {
        const int rounds = walk.loops ? 2 : 0;  // a loop's steps also count before and after it
        for (int round = -rounds; round <= rounds; ++round)
            for (const Step& step : walk.steps) steps_.push_back({step.side, step.lift + round * walk.length, step.land + round * walk.length});
    }

    PoseValues At(float time) const {
        PoseValues dials = walk_.start;
        const Vector3 body = walk_.path(time), ahead = walk_.path(time + 0.02f) - body;
        const float speed = Maths::Length(Vector2(ahead.x, ahead.z)) / 0.02f;  // centimetres a second
        const float going = Maths::Clamp01(speed / style_.speed);
        if (!walk_.loops) {
            dials[TravelX] = body.x;
            dials[TravelZ] = body.z;
            dials[TravelTurn] = body.y;
        }
        for (const int side : Sides) SetFoot(dials, side, FootAt(side, time, going), body);
        const float swing = std::clamp((dials[Right + FootAhead] - dials[Left + FootAhead]) / style_.stride, -1.1f, 1.1f);
        MoveTrunk(dials, swing, going);
        if (!walk_.carries) SwingArms(dials, swing * (manner_.size * going));
        return dials;
    }

private:
    // Where a foot stands after a step: beside the body's place halfway between landing and lifting, or at the walk's end after the last step.
    Print PrintAfter(const Step& step) const {
        const auto next = std::ranges::find_if(steps_, [&](const Step& later) { return later.side == step.side && later.land > step.land; });
        if (next == steps_.end() && !walk_.loops) return PrintBeside(walk_.path(walk_.length), step.side);
        const float lifted = next == steps_.end() ? step.land + walk_.length / 2 : next->lift;
        return PrintBeside(walk_.path(step.land * 0.5f + lifted * 0.5f), step.side);
    }
    Print PrintBeside(Vector3 body, int side) const {
        const float outward = SignOf(side) * ((walk_.start[side + FootOut] + manner_.stance) * style_.narrow + 0.4f);
        const float turn = body.y * Maths::ToRadians;
        return {body.x + outward * std::cos(turn), body.z - outward * std::sin(turn), body.y};
    }
    Print FirstPrint(int side) const {
        const Vector3 body = walk_.path(0);
        if (walk_.loops) return PrintBeside(body, side);
        const float outward = SignOf(side) * (walk_.start[side + FootOut] + manner_.stance), ahead = walk_.start[side + FootAhead];
        const float turn = body.y * Maths::ToRadians;
        return {body.x + outward * std::cos(turn) + ahead * std::sin(turn), body.z - outward * std::sin(turn) + ahead * std::cos(turn), body.y};
    }

    // A foot on the floor or in the air. up: in centimetres; heel: how far it is raised, in degrees
    struct Foot {
        Print at;
        float up = 0, heel = 0;
    };
    // going: how fast she goes, from 0 to 1
    Foot FootAt(int side, float time, float going) const {
        const Step *last = nullptr, *next = nullptr;  // the latest step that has landed, and the one after it, which may have begun
        for (const Step& step : steps_) {
            if (step.side != side) continue;
            if (step.land <= time) last = &step;
            else if (!next) next = &step;
        }
        Foot foot{last ? PrintAfter(*last) : FirstPrint(side)};
        if (next) Lift(foot, *next, time, going);
        // After landing, the foot rolls from the heel to the toes.
        if (last) foot.heel -= 16 * going * (1 - SmoothStep(0, 0.09f, time - last->land));
        return foot;
    }
    // Moves a foot from where it stands to where it is in its next step.
    void Lift(Foot& foot, const Step& next, float time, float going) const {
        const float share = (time - next.lift) / (next.land - next.lift), heelUp = style_.heelUp * going, heelLifts = next.lift - style_.heelEarly;
        if (share <= 0) {
            if (time > heelLifts) foot.heel = heelUp * SmoothStep(heelLifts, next.lift, time);
            return;
        }
        const Print from = foot.at, to = PrintAfter(next);
        const float moved = Smooth(share * 0.94f + 0.06f * share * share), distance = std::abs(to.x - from.x) + std::abs(to.z - from.z);
        foot.at = {from.x + (to.x - from.x) * moved, from.z + (to.z - from.z) * moved, from.turn + Maths::DeltaAngle(from.turn, to.turn) * moved};
        foot.up = std::sin(Maths::Pi * std::pow(share, 0.8f)) * std::min(style_.footUp, 3 + distance * 0.08f);
        foot.heel = heelUp * Smooth(1 - share * 1.5f) - 16 * going * SmoothStep(0.55f, 0.95f, share);  // then the toes go up, to land on the heel
    }
    void SetFoot(PoseValues& dials, int side, const Foot& foot, Vector3 body) const {  // dials are relative to the moving body
        const float turn = -body.y * Maths::ToRadians, x = foot.at.x - body.x, z = foot.at.z - body.z;
        dials[side + FootOut] = SignOf(side) * (x * std::cos(turn) + z * std::sin(turn));
        dials[side + FootAhead] = -x * std::sin(turn) + z * std::cos(turn);
        dials[side + FootUp] = foot.up;
        dials[side + Heel] = foot.heel;
        dials[side + Toe] = SignOf(side) * Maths::DeltaAngle(body.y, foot.at.turn) + (4 - manner_.inward * 0.7f);
        dials[side + Knee] = -manner_.inward * 0.5f;
    }

    // swing: from -1, with the left foot ahead, to 1
    void MoveTrunk(PoseValues& dials, float swing, float going) const {
        const float left = dials[Left + FootUp], right = dials[Right + FootUp], energy = manner_.size * going;
        dials[HipY] += walk_.runs ? -5.0f + 5 * std::max(left, right) / 16 * going : -0.8f - 2.4f * std::min(1.0f, std::abs(swing)) * going;
        dials[HipX] += (left - right) / 7 * 1.3f * going;
        dials[HipTilt] += (right - left) / 7 * -2.2f * going;
        dials[HipTurn] += -7 * swing * energy;
        dials[HipLean] += style_.hipLean * going;
        dials[ChestTurn] += 9 * swing * energy;
        dials[ChestLean] += style_.chestLean * going + manner_.chest;
        dials[HeadTurn] += -8 * swing * energy;
        dials[HeadNod] += style_.headNod * going - manner_.chest * 0.6f;
        dials[HeadTilt] += manner_.tilt;
    }
    void SwingArms(PoseValues& dials, float swing) const {
        for (const int side : Sides) {
            const float forward = -SignOf(side) * swing, before = std::max(0.0f, forward);  // each arm swings opposite to the leg on its side
            if (!walk_.runs) {
                AddVector(dials, side + HandOut, {-2.5f * before, (forward > 0 ? 5.5f : 1.5f) * forward * forward, 15 * forward + 1});
                continue;
            }
            dials[side + HandOut] = 15 - 4 * before;
            dials[side + HandUp] = -21 + 9 * forward;
            dials[side + HandAhead] = 6 + 20 * forward;
            dials[side + Elbow] = 6;
            for (const int finger : {int(Index), int(Middle), int(Outer)}) dials[side + finger] = 0.7f;
        }
    }

    const Walk& walk_;
    const Manner& manner_;
    const Style& style_;
    std::vector<Step> steps_;
};

}  // namespace

Frames Walked(const Walk& walk, const Manner& manner) {
    const Walker walker(walk, manner);
    Frames frames{{}, walk.framesPerSecond, walk.loops};
    for (int i = 0; i <= int(std::lround(walk.length * walk.framesPerSecond)); ++i) frames.poses.push_back(walker.At(i / walk.framesPerSecond));
    return frames;
}

float Through(const std::vector<PathPoint>& points, float time) {
    const auto beyond = [&](const PathPoint& end) { return end.at + (time - end.time) * end.speed; };
    if (time <= points.front().time) return beyond(points.front());
    if (time >= points.back().time) return beyond(points.back());
    size_t i = 0;
    while (time > points[i + 1].time) ++i;
    const PathPoint &from = points[i], &to = points[i + 1];
    const float span = to.time - from.time;
    return Curved(from.at, from.speed * span, to.at, to.speed * span, (time - from.time) / span);
}

Frames JoinedToRest(Frames frames, const PoseValues& rest, Joint joint) {
    const size_t last = frames.poses.size() - 1;
    const PoseValues plain = frames.poses[joint == Joint::End ? last : 0];
    for (size_t i = 0; i <= last; ++i) {
        const float share = 1 - SmoothStep(0, 0.6f, (joint == Joint::End ? last - i : i) / frames.perSecond);
        for (int dial = 0; dial < Count; ++dial)
            if (dial < TravelX || dial >= SeatY) frames.poses[i][dial] += (rest[dial] - plain[dial]) * share;
    }
    return frames;
}

Frames Passing(const Passage& passage, const Manner& manner, const PoseValues& rest) {
    const auto [isIn, isRight, runs, distance] = passage;
    const float side = isRight ? -1.0f : 1.0f;  // the viewer's right is at -x
    const float speed = runs ? 260.0f : 115.0f, pace = runs ? 0.31f : 0.5f;
    const float turn = 0.5f, going = distance / speed, length = std::ceil((going + turn + 0.35f) * 30) / 30;  // seconds
    Walk walk{.length = length, .framesPerSecond = FramesPerSecond, .runs = runs};
    walk.path = [=](float time) {
        const float t = isIn ? time : length - time;  // she goes out on the path on which she comes in, backwards in time
        const float x =
            side * Through({{0, distance, -speed}, {going * 0.8f, distance * 0.24f, -speed * 0.8f}, {going + turn, 0, 0}, {length, 0, 0}}, t);
        return Vector3(x, (isIn ? -90 : 90) * side * (1 - SmoothStep(going * 0.75f, going + turn, t)), 0);
    };
    int foot = Right;
    for (float land = isIn ? pace * 0.4f : 0.2f + pace * 0.7f; land < length - 0.05f; land += pace) {
        walk.steps.push_back({foot, land - pace * (runs ? 1.05f : 0.78f), land});
        foot = foot == Right ? Left : Right;
    }
    return JoinedToRest(Walked(walk, manner), rest, isIn ? Joint::End : Joint::Begin);
}

}  // namespace tools::figures

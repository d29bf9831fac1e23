// Lets feet step from place to place instead of sliding, and keeps the hips above them: see Playing.h.
#include "tools/figures/motions/Playing.h"

#include "tools/shared/Curve.h"

namespace tools::figures {

using namespace Dials;

namespace {

// A foot on the floor goes from one place to another between two keys. Times are in seconds, lengths in centimetres.
struct FootStep {
    int side;
    float begin, end, distance;
    PoseValues from, to;
};
std::vector<FootStep> StepsOf(int side, const std::vector<PoseValues>& frames, const Motion& motion) {
    std::vector<float> times{0};
    for (const MotionKey& key : motion.keys)
        if (key.dial == side + FootOut || key.dial == side + FootAhead || key.dial == side + FootUp) times.push_back(key.time);
    std::ranges::sort(times);
    times.erase(std::unique(times.begin(), times.end(), [](float a, float b) { return b - a < 0.01f; }), times.end());
    const auto at = [&](float time) -> const PoseValues& { return frames[std::min(size_t(std::lround(time * FramesPerSecond)), frames.size() - 1)]; };
    std::vector<FootStep> steps;
    for (size_t i = 0; i + 1 < times.size(); ++i) {
        const PoseValues &from = at(times[i]), &to = at(times[i + 1]);
        const float distance = std::hypot(to[side + FootOut] - from[side + FootOut], to[side + FootAhead] - from[side + FootAhead]);
        if (distance >= 0.4f && from[side + FootUp] <= 1 && to[side + FootUp] <= 1)
            steps.push_back({side, times[i], times[i + 1], distance, from, to});
    }
    return steps;
}

// When a foot is on its way, in seconds.
struct Flight {
    float takes, land;
};
// A foot stands still, and steps to its next place shortly before it is needed there. If both are needed at the same time, the one that carries
// less goes first, or else the one that goes less far.
Flight FlightOf(const FootStep& step, const std::vector<FootStep>& otherFoot) {
    const float takes = std::min(step.end - step.begin, 0.36f);
    const auto other = std::ranges::find_if(otherFoot, [&](const FootStep& its) { return std::abs(its.end - step.end) < 0.02f; });
    if (other == otherFoot.end()) return {takes, step.end};
    const float half = std::min(takes, (step.end - std::max(step.begin, other->begin)) / 2);
    const auto heelOf = [](const FootStep& one) { return one.from[one.side + Heel]; };  // a raised heel carries less
    const bool goesFirst = std::tuple(heelOf(*other), step.distance, step.side) < std::tuple(heelOf(step), other->distance, other->side);
    return {half, goesFirst ? step.end - half : step.end};
}

void MakeStep(std::vector<PoseValues>& frames, const FootStep& step, const std::vector<FootStep>& otherFoot) {
    const int side = step.side;
    const auto [takes, land] = FlightOf(step, otherFoot);
    for (size_t frame = size_t(std::ceil(step.begin * FramesPerSecond)); frame < frames.size() && frame / FramesPerSecond < step.end; ++frame) {
        PoseValues& dials = frames[frame];
        const float share = Maths::Clamp01((frame / FramesPerSecond - land) / takes + 1);
        for (const int dial : {side + FootOut, side + FootAhead}) dials[dial] = step.from[dial] + (step.to[dial] - step.from[dial]) * Smooth(share);
        dials[side + FootUp] = std::sin(share * Maths::Pi) * std::min(8.0f, 1.5f + step.distance * 0.28f);
        dials[side + Heel] += std::sin(std::min(1.0f, share * 1.6f) * Maths::Pi) * std::min(30.0f, step.distance * 1.4f);
    }
}

// Where her hips want to be, to the right and ahead: between the feet. A raised foot counts less, and so does one of which only the toes are on
// the floor. Hips on a seat stay there.
Vector2 BalanceOf(const PoseValues& dials) {
    if (dials[SeatY] > 0) return {};
    Vector2 feet;
    float weights = 0;
    for (const int side : {int(Right), int(Left)}) {
        const float weight = 1 / (1 + dials[side + FootUp] * 0.35f + 6 * SmoothStep(15, 45, dials[side + Heel]));
        feet += Vector2(SignOf(side) * dials[side + FootOut], dials[side + FootAhead]) * weight;
        weights += weight;
    }
    return feet * (0.8f / weights);
}

void KeepBalance(std::vector<PoseValues>& frames, bool loops) {
    std::vector<Vector2> wanted;
    for (const PoseValues& dials : frames) wanted.push_back(BalanceOf(dials));
    Vector2 hips = wanted[0];
    const auto follow = [&](size_t i) { hips += (wanted[i] - hips) * 0.30f; };
    for (size_t i = 0; loops && i < frames.size(); ++i) follow(i);  // so that a loop begins as it ends
    for (size_t i = 0; i < frames.size(); ++i) {
        follow(i);
        frames[i][HipX] += hips.x;
        frames[i][HipZ] += hips.y;
    }
}

}  // namespace

void TakeSteps(std::vector<PoseValues>& frames, const Motion& motion) {
    const std::vector<FootStep> left = StepsOf(Left, frames, motion), right = StepsOf(Right, frames, motion);
    for (const FootStep& step : left) MakeStep(frames, step, right);
    for (const FootStep& step : right) MakeStep(frames, step, left);
    KeepBalance(frames, motion.loops);
}

}  // namespace tools::figures

// Lets feet go on where a move holds them: see Dance.h.
#include "tools/figures/motions/Dance.h"

#include <set>

namespace tools::figures {

using namespace Dials;

namespace {

bool IsPlaceOfFoot(int dial) { return dial >= Left && (dial - Left) % PerSide >= FootOut && (dial - Left) % PerSide <= FootUp; }

// Adds steps to a move, from one time at which it places a foot until the next.
class StepAdder {
public:
    StepAdder(Motion& move, const Stepping& stepping) : move_(move), stepping_(stepping), now_(stepping.ready) {}

    void AddSteps(float from, float to) {
        for (; next_ < original_.size() && original_[next_].time <= from; ++next_) now_[original_[next_].dial] = original_[next_].value;
        if (!MayStep(from, to)) return;
        added_.clear();
        stands_ = now_;
        int standing = Bears(Left) > Bears(Right) ? Left : Right;
        for (float time = from + MoveBeat; time < to - 0.6f * MoveBeat; time += MoveBeat) {
            standing = standing == Left ? Right : Left;
            StepOnto(standing, time);
        }
        const auto isTold = [&](int dial) {
            return std::ranges::any_of(original_, [&](const MotionKey& key) { return key.dial == dial && std::abs(key.time - to) < 0.01f; });
        };
        for (const int dial : added_)
            if (!isTold(dial)) move_.keys.push_back({to, dial, now_[dial]});
    }

private:
    // On her knees, in the air and while she turns, her feet have other things to do.
    bool MayStep(float from, float to) const {
        const bool isInAir = std::min(now_[Left + FootUp], now_[Right + FootUp]) > 3;
        const auto turns = [&](const MotionKey& key) { return key.dial == TravelTurn && key.time > from - 0.01f && key.time < to + 0.01f; };
        return !isInAir && now_[HipY] > -15 && std::ranges::none_of(original_, turns);
    }
    // The foot with more of it carries her.
    float Bears(int side) const { return SignOf(side) * now_[HipX] - now_[side + Heel] - 3 * now_[side + FootUp]; }

    // The foot lands halfway. Only then does the other one leave the floor.
    void StepOnto(int side, float time) {
        const float halfway = time - MoveBeat / 2;
        const int other = side == Left ? Right : Left;
        for (const int dial : {other + FootOut, other + FootAhead, other + FootUp}) Add(halfway, dial, stands_[dial]);
        for (const auto& [dial, value] : side == Left ? stepping_.left : stepping_.right) {
            const bool isLanding = dial >= side + FootOut && dial <= side + FootUp;
            Add(isLanding ? halfway : time, dial, value);
            stands_[dial] = value;
        }
        for (const auto& [dial, value] : stepping_.between) Add(halfway, dial, value);
    }
    // Where the move itself tells something at about this time, it is right.
    void Add(float time, int dial, float value) {
        const auto isNear = [&](const MotionKey& key) { return key.dial == dial && std::abs(key.time - time) < 0.4f * MoveBeat; };
        if (std::ranges::any_of(original_, isNear)) return;
        move_.keys.push_back({time, dial, value});
        added_.insert(dial);
    }

    Motion& move_;
    const std::vector<MotionKey> original_ = move_.keys;
    const Stepping& stepping_;
    PoseValues now_;     // what the move has told so far
    PoseValues stands_;  // where its steps have led her
    size_t next_ = 0;    // the first of its keys that isn't in now_
    std::set<int> added_;
};

}  // namespace

bool PlacesFeet(const Motion& move) {
    return std::ranges::any_of(move.keys, [](const MotionKey& key) { return IsPlaceOfFoot(key.dial); });
}

Motion WithSteps(Motion move, const Stepping& stepping) {
    const float end = move.length + MoveBeat;  // the next move begins
    std::set<float> times{MoveBeat, end};
    for (const MotionKey& key : move.keys)
        if (IsPlaceOfFoot(key.dial) && key.time < end) times.insert(key.time);
    StepAdder adder(move, stepping);
    for (auto time = times.begin(); std::next(time) != times.end(); ++time) adder.AddSteps(*time, *std::next(time));
    std::ranges::stable_sort(move.keys, {}, &MotionKey::time);
    return move;
}

}  // namespace tools::figures

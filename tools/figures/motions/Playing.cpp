#include "tools/figures/motions/Playing.h"

#include "tools/shared/Curve.h"

namespace tools::figures {

using namespace Dials;

Manner MannerOf(std::string_view name) {
    if (name == "cool") return {.size = 0.94f, .stance = 1.2f, .inward = -3, .chest = -1.5f};
    if (name == "passion") return {.size = 1.08f, .stance = 2.2f, .inward = -5, .chest = -2.5f};
    return {.size = 0.97f, .stance = -1.4f, .inward = 9, .tilt = 2.5f, .chest = 0.5f};
}

namespace {

// The course of one dial over time: smooth through its keys, constant between two equal keys.
class Track {
public:
    Track(int dial, const Motion& motion) {
        std::ranges::copy_if(motion.keys, std::back_inserter(keys_), [&](const MotionKey& key) { return key.dial == dial; });
        std::ranges::stable_sort(keys_, {}, &MotionKey::time);
        if (keys_.empty() || keys_[0].time > 1e-4f) keys_.insert(keys_.begin(), {0, dial, motion.start[dial]});
        if (motion.loops) Repeat(motion.length);
        slopes_.resize(keys_.size());
        for (size_t i = 1; i + 1 < keys_.size(); ++i) {
            const float before = (keys_[i].value - keys_[i - 1].value) / std::max(keys_[i].time - keys_[i - 1].time, 1e-4f);
            const float after = (keys_[i + 1].value - keys_[i].value) / std::max(keys_[i + 1].time - keys_[i].time, 1e-4f);
            slopes_[i] = before * after <= 0 ? 0 : 2 * before * after / (before + after);
        }
    }
    float At(float time) const {
        if (time <= keys_.front().time) return keys_.front().value;
        if (time >= keys_.back().time) return keys_.back().value;
        const size_t next = size_t(std::ranges::upper_bound(keys_, time, {}, &MotionKey::time) - keys_.begin()), last = next - 1;
        const float span = std::max(keys_[next].time - keys_[last].time, 1e-4f), from = keys_[last].value, to = keys_[next].value;
        const float share = (time - keys_[last].time) / span;
        switch (keys_[next].ease) {
            case MotionKey::Ease::Smooth: return Curved(from, slopes_[last] * span, to, slopes_[next] * span, share);
            case MotionKey::Ease::Hold: return Curved(from, 0, to, 0, Maths::Clamp01((share * span - std::max(span - HoldTakes, 0.0f)) / std::min(span, HoldTakes)));
            case MotionKey::Ease::Snap: return Curved(from, 0, to, 0, Maths::Clamp01(share * span / std::min(span, SnapTakes)));
        }
    }
    bool IsStill() const {
        return std::ranges::all_of(keys_, [&](const MotionKey& key) { return key.value == keys_[0].value; });
    }

private:
    static constexpr float HoldTakes = 0.32f, SnapTakes = 0.22f;  // seconds of the movement itself, at most
    void Repeat(float length) {  // also before the loop
        while (keys_.size() > 1 && keys_.back().time >= length - 1e-4f) keys_.pop_back();
        const std::vector<MotionKey> once = std::exchange(keys_, {});
        for (int round = -2; round <= 2; ++round)
            for (const MotionKey& key : once) keys_.push_back({key.time + round * length, key.dial, key.value, key.ease});
    }

    std::vector<MotionKey> keys_;
    std::vector<float> slopes_;
};

// How a dial follows its target.
struct Spring {
    float speed;    // radians a second; 0: at once
    float damping;  // 1: it doesn't overshoot
};
Spring SpringOf(int dial) {
    if (dial < ChestTurn) return {34, 1.0f};
    if (dial < HeadTurn) return {26, 0.82f};
    if (dial < TravelX) return {17, 0.72f};
    if (dial < Left) return {0, 1};
    const int ofSide = (dial - Left) % PerSide;
    if (ofSide <= HandAhead) return {20, 0.74f};
    if (ofSide <= Aim) return {16, 0.7f};
    if (ofSide <= Shoulder) return {20, 0.9f};
    if (ofSide <= Spread) return {26, 0.9f};
    return {0, 1};  // feet follow their keys at once; MakeStep then adds steps
}

// The values of one dial from the first frame to the last.
std::vector<float> ValuesOf(int dial, const Motion& motion, int last) {
    const Track track(dial, motion);
    const Spring spring = SpringOf(dial);
    std::vector<float> values;
    if (spring.speed == 0 || track.IsStill()) {
        for (int frame = 0; frame <= last; ++frame) values.push_back(track.At(frame / FramesPerSecond));
        return values;
    }
    constexpr int steps = 8;  // in a frame
    constexpr float step = 1 / (FramesPerSecond * steps);
    // The dial aims at where its target will be a moment later, so that it arrives on time. A loop is played twice, to begin as it ends.
    const float speed = spring.speed * motion.speed, damping = spring.damping * motion.settles, lead = 1.7f * damping / speed;
    float time = motion.loops ? -motion.length : 0, value = track.At(motion.loops ? time + lead : time), rate = 0;
    for (int frame = motion.loops ? -last : 0; frame <= last; ++frame) {
        if (frame >= 0) values.push_back(value);
        for (int i = 0; i < steps; ++i) {
            const float wanted = track.At(motion.loops ? time + lead : std::min(time + lead * SmoothStep(0, 0.3f, time), motion.length));
            rate += (speed * speed * (wanted - value) - 2 * damping * speed * rate) * step;
            value += rate * step;
            time += step;
        }
    }
    if (motion.loops) return values;
    // Without a loop, the dial ends exactly at its given value.
    const float missing = track.At(motion.length) - values[last];
    const int tail = std::min(last, int(0.35f * FramesPerSecond));
    for (int i = 0; i <= tail; ++i) values[last - i] += missing * Smooth(1 - float(i) / std::max(tail, 1));
    return values;
}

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
        if (distance >= 0.4f && from[side + FootUp] <= 1 && to[side + FootUp] <= 1) steps.push_back({side, times[i], times[i + 1], distance, from, to});
    }
    return steps;
}

// A foot stands still, and steps to its next place shortly before it is needed there. If both are needed at the same time, the one that carries
// less goes first, or else the one that goes less far.
void MakeStep(std::vector<PoseValues>& frames, const FootStep& step, const std::vector<FootStep>& otherFoot) {
    const int side = step.side;
    float land = step.end, takes = std::min(step.end - step.begin, 0.36f);
    const auto other = std::ranges::find_if(otherFoot, [&](const FootStep& its) { return std::abs(its.end - step.end) < 0.02f; });
    if (other != otherFoot.end()) {
        takes = std::min(takes, (step.end - std::max(step.begin, other->begin)) / 2);
        const float raised = step.from[side + Heel], otherRaised = other->from[other->side + Heel];  // a raised heel carries less
        if (std::tuple(otherRaised, step.distance, side) < std::tuple(raised, other->distance, other->side)) land -= takes;
    }
    for (size_t frame = size_t(std::ceil(step.begin * FramesPerSecond)); frame < frames.size() && frame / FramesPerSecond < step.end; ++frame) {
        PoseValues& dials = frames[frame];
        const float share = Maths::Clamp01((frame / FramesPerSecond - land) / takes + 1);
        for (const int dial : {side + FootOut, side + FootAhead}) dials[dial] = step.from[dial] + (step.to[dial] - step.from[dial]) * Smooth(share);
        dials[side + FootUp] = std::sin(share * Maths::Pi) * std::min(8.0f, 1.5f + step.distance * 0.28f);
        dials[side + Heel] += std::sin(std::min(1.0f, share * 1.6f) * Maths::Pi) * std::min(30.0f, step.distance * 1.4f);
    }
}

// The hips stay between the feet. A raised foot counts less, and so does one of which only the toes are on the floor.
void KeepBalance(std::vector<PoseValues>& frames, bool loops) {
    Vector2 hips;
    for (int pass = loops ? 0 : 1; pass < 2; ++pass)  // a loop is passed twice, to begin as it ends
        for (size_t i = 0; i < frames.size(); ++i) {
            PoseValues& dials = frames[i];
            const float held = dials[SeatY] > 0 ? 0 : 0.8f;  // hips on a seat stay there
            Vector2 feet;
            float weights = 0;
            for (const int side : {int(Right), int(Left)}) {
                const float weight = 1 / (1 + dials[side + FootUp] * 0.35f + 6 * SmoothStep(15, 45, dials[side + Heel]));
                feet += Vector2(SignOf(side) * dials[side + FootOut], dials[side + FootAhead]) * weight;
                weights += weight;
            }
            const Vector2 wanted = feet * (held / weights);
            if (i == 0 && pass == !loops) hips = wanted;
            hips += (wanted - hips) * 0.30f;
            if (pass == 0) continue;
            dials[HipX] += hips.x;
            dials[HipZ] += hips.y;
        }
}

// She breathes and shifts her weight. In a loop both end as they begin; otherwise they are 0 at both ends. share: of the motion's length
void Breathe(PoseValues& dials, const Motion& motion, float share) {
    const float breaths = std::max(1.0f, std::round(motion.length / 3.6f)), sways = std::max(1.0f, std::round(motion.length / 5.2f));
    const float wave = std::sin(share * breaths * 2 * Maths::Pi), weight = std::sin(share * sways * 2 * Maths::Pi);
    const float fade = motion.loops ? 1 : std::sin(share * Maths::Pi), breath = motion.breathe * fade, sway = motion.sway * fade;
    dials[ChestLean] += -1.2f * wave * breath;
    dials[HeadNod] += 0.9f * wave * breath;
    dials[HipX] += weight * sway;
    dials[HipTilt] += 1.1f * weight * sway;
    dials[ChestTilt] += -0.9f * weight * sway;
    dials[HeadTilt] += 0.8f * std::cos(share * sways * 2 * Maths::Pi) * sway;
    dials[HipY] += -0.12f * (1 - wave) * breath;
    for (const int side : Sides) {
        dials[side + Shoulder] += 1.7f * wave * breath;
        dials[side + HandUp] += 0.45f * wave * breath;
    }
}

void Adapt(PoseValues& dials, const Manner& manner) {
    for (const int side : Sides) {
        dials[side + FootOut] += manner.stance * (1 - Maths::Clamp01(dials[side + FootUp] / 5));
        dials[side + Toe] -= manner.inward * 0.9f;
        dials[side + Knee] -= manner.inward * 0.6f;
        const Vector3 hand = VectorAt(dials, side + HandOut);
        const float raised = hand.y + 42;  // centimetres above the lowest place of a hand
        // Hands near the body stay where they are, as they may touch it.
        const float free = Maths::Clamp01(std::max({std::abs(hand.x) - 13, hand.z - 21, hand.y - 28}) / 7), more = (manner.size - 1) * free;
        dials[side + HandUp] += std::max(raised, 0.0f) * more;
        dials[side + HandOut] += 8 * more * Maths::Clamp01(raised / 30);
    }
    dials[HeadTilt] += manner.tilt;
    dials[ChestLean] += manner.chest;
    dials[HeadNod] -= manner.chest * 0.6f;
}

// How many centimetres a hand must move outward to pass beside the body instead of through it.
float BesideBody(const PoseValues& dials, int side) {
    const Vector3 hand = VectorAt(dials, side + HandOut);
    const float ahead = hand.z / 13, rest = 1 - ahead * ahead;  // the body is an ellipse
    const float half = 16 + 5 * SmoothStep(-22, -36, hand.y);   // skirts are wider than waists
    return rest > 0 && hand.y < 0 ? std::max(0.0f, half * std::sqrt(rest) - hand.x) : 0;
}

// Moves hands outward where they would come too near the head, or pass through the body, in an arc that begins early enough.
void PassAround(std::vector<PoseValues>& frames, bool loops) {
    constexpr int reach = 4;
    const int count = int(frames.size());
    const auto near = [&](int i) { return loops ? (i + 2 * (count - 1)) % (count - 1) : std::clamp(i, 0, count - 1); };
    for (const int side : Sides) {
        std::vector<float> needed(frames.size()), next(frames.size());
        for (int i = 0; i < count; ++i) {
            // A moving hand keeps a larger distance from the head than a resting one, which the text has placed there.
            const Vector3 moved = VectorAt(frames[near(i + 2)], side + HandOut) - VectorAt(frames[near(i - 2)], side + HandOut);
            const float speed = Maths::Length(moved) / 4 * FramesPerSecond;  // centimetres a second
            needed[i] = std::max(BesideHead(frames[i], side, 1 + 0.5f * SmoothStep(25, 90, speed)), BesideBody(frames[i], side) * SmoothStep(25, 60, speed));
        }
        if (std::ranges::count(needed, 0) == count) continue;
        for (int pass = 0; pass < 3; ++pass) {
            for (int i = 0; i < count; ++i) {
                float most = 0, sum = 0;
                for (int k = -reach; k <= reach; ++k) {
                    most = std::max(most, needed[near(i + k)]);
                    sum += needed[near(i + k)];
                }
                next[i] = pass == 0 ? most : sum / (2 * reach + 1);
            }
            std::swap(needed, next);
        }
        for (int i = 0; i < count; ++i) frames[i][side + HandOut] += needed[i];
    }
}

}  // namespace

std::vector<PoseValues> PlayedPlain(const Motion& motion) {
    const int last = std::max(1, int(std::lround(motion.length * FramesPerSecond)));
    std::vector<PoseValues> frames(last + 1);
    for (int dial = 0; dial < Count; ++dial) {
        const std::vector<float> values = ValuesOf(dial, motion, last);
        for (int i = 0; i <= last; ++i) frames[i][dial] = values[i];
    }
    const std::vector<FootStep> left = StepsOf(Left, frames, motion), right = StepsOf(Right, frames, motion);
    for (const FootStep& step : left) MakeStep(frames, step, right);
    for (const FootStep& step : right) MakeStep(frames, step, left);
    KeepBalance(frames, motion.loops);
    return frames;
}

std::vector<PoseValues> Played(const Motion& motion, const Manner& manner) {
    std::vector<PoseValues> frames = PlayedPlain(motion);
    for (size_t i = 0; i < frames.size(); ++i) {
        Breathe(frames[i], motion, float(i) / float(frames.size() - 1));
        Adapt(frames[i], manner);
    }
    if (motion.loops) {
        frames.back() = frames.front();
        // A loop in which she walks doesn't end where it began.
        for (const MotionKey& key : motion.keys)
            if (key.dial >= TravelX && key.dial <= TravelTurn && key.time >= motion.length - 1e-3f) frames.back()[key.dial] = key.value;
    }
    PassAround(frames, motion.loops);
    return frames;
}

}  // namespace tools::figures

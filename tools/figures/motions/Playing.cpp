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
            case MotionKey::Ease::Hold:
                return Curved(from, 0, to, 0, Maths::Clamp01((share * span - std::max(span - HoldTakes, 0.0f)) / std::min(span, HoldTakes)));
            case MotionKey::Ease::Snap: return Curved(from, 0, to, 0, Maths::Clamp01(share * span / std::min(span, SnapTakes)));
        }
    }
    bool IsStill() const {
        return std::ranges::all_of(keys_, [&](const MotionKey& key) { return key.value == keys_[0].value; });
    }

private:
    static constexpr float HoldTakes = 0.32f, SnapTakes = 0.22f;  // seconds of the movement itself, at most
    // Repeats the keys every `length` seconds, also before the loop.
    void Repeat(float length) {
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
    if (dial < ChestTurn) return {34, 1.0f};  // hips
    if (dial < HeadTurn) return {26, 0.82f};  // chest
    if (dial < TravelX) return {17, 0.72f};   // head
    if (dial < Left) return {0, 1};           // where she has walked, and her seat
    const int ofSide = (dial - Left) % PerSide;
    if (ofSide <= HandAhead) return {20, 0.74f};
    if (ofSide <= Aim) return {16, 0.7f};
    if (ofSide <= Shoulder) return {20, 0.9f};
    if (ofSide <= Spread) return {26, 0.9f};
    return {0, 1};  // feet follow their keys at once; TakeSteps() then adds steps
}

// Lets a dial follow its track as if a spring pulled it. It aims at where the track will be a moment later, so that it arrives on time.
std::vector<float> Pulled(const Track& track, const Spring& spring, const Motion& motion, int last) {
    constexpr int steps = 8;  // in a frame
    constexpr float step = 1 / (FramesPerSecond * steps);
    const float speed = spring.speed * motion.speed, damping = spring.damping * motion.settles, lead = 1.7f * damping / speed;
    const auto target = [&](float time) {
        return track.At(motion.loops ? time + lead : std::min(time + lead * SmoothStep(0, 0.3f, time), motion.length));
    };
    float time = motion.loops ? -motion.length : 0;  // a loop is played twice, to begin as it ends
    float value = target(time), rate = 0;
    std::vector<float> values;
    for (int frame = motion.loops ? -last : 0; frame <= last; ++frame) {
        if (frame >= 0) values.push_back(value);
        for (int i = 0; i < steps; ++i) {
            rate += (speed * speed * (target(time) - value) - 2 * damping * speed * rate) * step;
            value += rate * step;
            time += step;
        }
    }
    return values;
}

// The values of one dial from the first frame to the last.
std::vector<float> ValuesOf(int dial, const Motion& motion, int last) {
    const Track track(dial, motion);
    const Spring spring = SpringOf(dial);
    if (spring.speed == 0 || track.IsStill()) {
        std::vector<float> values;
        for (int frame = 0; frame <= last; ++frame) values.push_back(track.At(frame / FramesPerSecond));
        return values;
    }
    std::vector<float> values = Pulled(track, spring, motion, last);
    if (motion.loops) return values;
    // Without a loop, the dial ends exactly at its given value.
    const float missing = track.At(motion.length) - values[last];
    const int tail = std::min(last, int(0.35f * FramesPerSecond));
    for (int i = 0; i <= tail; ++i) values[last - i] += missing * Smooth(1 - float(i) / std::max(tail, 1));
    return values;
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

// A motion's frames by number. A loop goes on before the first one and after the last one; else the figure stands still there.
struct Numbering {
    int count;
    bool loops;
    size_t operator()(int i) const { return size_t(loops ? (i + 2 * (count - 1)) % (count - 1) : std::clamp(i, 0, count - 1)); }
};

// How far outward a hand must move in each frame, in centimetres. A moving one keeps a larger distance from the head than a resting one, which
// the text has placed there.
std::vector<float> NeededOutward(const std::vector<PoseValues>& frames, int side, const Numbering& number) {
    std::vector<float> needed;
    for (int i = 0; i < number.count; ++i) {
        const Vector3 moved = VectorAt(frames[number(i + 2)], side + HandOut) - VectorAt(frames[number(i - 2)], side + HandOut);
        const float speed = Maths::Length(moved) / 4 * FramesPerSecond;  // centimetres a second
        needed.push_back(
            std::max(BesideHead(frames[i], side, 1 + 0.5f * SmoothStep(25, 90, speed)), BesideBody(frames[i], side) * SmoothStep(25, 60, speed)));
    }
    return needed;
}

// The largest value near each frame, or the mean of the values there.
enum class Near { Most, Mean };
std::vector<float> Widened(const std::vector<float>& values, Near kind, const Numbering& number) {
    constexpr int reach = 4;
    std::vector<float> widened;
    for (int i = 0; i < number.count; ++i) {
        float most = 0, sum = 0;
        for (int k = -reach; k <= reach; ++k) {
            most = std::max(most, values[number(i + k)]);
            sum += values[number(i + k)];
        }
        widened.push_back(kind == Near::Most ? most : sum / (2 * reach + 1));
    }
    return widened;
}

// Moves hands outward where they would come too near the head, or pass through the body, in an arc that begins early enough.
void PassAround(std::vector<PoseValues>& frames, bool loops) {
    const Numbering number{int(frames.size()), loops};
    for (const int side : Sides) {
        std::vector<float> needed = NeededOutward(frames, side, number);
        if (std::ranges::count(needed, 0) == number.count) continue;
        for (const Near kind : {Near::Most, Near::Mean, Near::Mean}) needed = Widened(needed, kind, number);
        for (int i = 0; i < number.count; ++i) frames[i][side + HandOut] += needed[i];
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
    TakeSteps(frames, motion);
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

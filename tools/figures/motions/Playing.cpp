#include "tools/figures/motions/Playing.h"

#include "tools/shared/Curve.h"

namespace tools::figures {

using namespace Dials;

Manner MannerOf(std::string_view name) {
    if (name == "cool") return {0.94f, 1.2f, -3, 0, -1.5f};
    if (name == "passion") return {1.08f, 2.2f, -5, 0, -2.5f};
    return {0.97f, -1.4f, 9, 2.5f, 0.5f};
}

namespace {

// The course of one dial over time: smooth through its keys, constant between two equal keys.
class Track {
public:
    Track(std::vector<MotionKey> keys, float start, float length, bool loops) : keys_(std::move(keys)) {
        std::stable_sort(keys_.begin(), keys_.end(), [](const MotionKey& a, const MotionKey& b) { return a.time < b.time; });
        if (keys_.empty() || keys_[0].time > 1e-4f) keys_.insert(keys_.begin(), {0, 0, start});
        if (loops) {
            // Repeats the loop's keys before and after it.
            while (keys_.size() > 1 && keys_.back().time >= length - 1e-4f) keys_.pop_back();
            const std::vector<MotionKey> once = keys_;
            std::vector<MotionKey> all;
            for (int turn = -2; turn <= 2; ++turn)
                for (MotionKey key : once) key.time += turn * length, all.push_back(key);
            keys_ = std::move(all);
        }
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
        const size_t next = size_t(std::ranges::upper_bound(keys_, time, {}, &MotionKey::time) - keys_.begin()), i = next - 1;
        const float span = std::max(keys_[next].time - keys_[i].time, 1e-4f);
        float t = (time - keys_[i].time) / span, a = slopes_[i], b = slopes_[next];
        if (keys_[next].ease == MotionKey::Ease::Hold) t = Maths::Clamp01((t * span - std::max(span - 0.32f, 0.0f)) / std::min(span, 0.32f)), a = b = 0;
        if (keys_[next].ease == MotionKey::Ease::Snap) t = Maths::Clamp01(t * span / std::min(span, 0.22f)), a = b = 0;
        return Curved(keys_[i].value, a * span, keys_[next].value, b * span, t);
    }
    bool IsStill() const {
        for (const MotionKey& key : keys_)
            if (key.value != keys_[0].value) return false;
        return true;
    }

private:
    std::vector<MotionKey> keys_;
    std::vector<float> slopes_;
};

// How a dial follows its target, like a spring: speed in radians a second (0: at once), and damping (1: it doesn't overshoot).
struct Follow {
    float speed, damping;
};
Follow FollowOf(int dial) {
    if (dial < ChestTurn) return {34, 1.0f};
    if (dial < HeadTurn) return {26, 0.82f};
    if (dial < TravelX) return {17, 0.72f};
    if (dial < Left) return {0, 1};
    const int side = (dial - Left) % PerSide;
    if (side <= HandAhead) return {20, 0.74f};
    if (side <= Aim) return {16, 0.7f};
    if (side <= Shoulder) return {20, 0.9f};
    if (side <= Spread) return {26, 0.9f};
    return {0, 1};  // feet follow their keys at once; MakeStep then adds steps
}

// A foot on the floor goes from one place to another between two keys. Times are in seconds, lengths in centimetres.
struct FootStep {
    float begin, end, far;
    PoseValues from, to;
};
std::vector<FootStep> StepsOf(int side, const std::vector<PoseValues>& frames, const Motion& motion) {
    std::vector<float> times{0};
    for (const MotionKey& key : motion.keys)
        if (key.dial == side + FootOut || key.dial == side + FootAhead || key.dial == side + FootUp) times.push_back(key.time);
    std::sort(times.begin(), times.end());
    times.erase(std::unique(times.begin(), times.end(), [](float a, float b) { return b - a < 0.01f; }), times.end());
    const auto at = [&](float time) -> const PoseValues& { return frames[std::min(size_t(std::lround(time * FramesPerSecond)), frames.size() - 1)]; };
    std::vector<FootStep> steps;
    for (size_t i = 0; i + 1 < times.size(); ++i) {
        const PoseValues &from = at(times[i]), &to = at(times[i + 1]);
        const float far = std::hypot(to[side + FootOut] - from[side + FootOut], to[side + FootAhead] - from[side + FootAhead]);
        if (far >= 0.4f && from[side + FootUp] <= 1 && to[side + FootUp] <= 1) steps.push_back({times[i], times[i + 1], far, from, to});
    }
    return steps;
}

// Feet don't slide: a foot stands still, and steps to its next place shortly before it is needed there. If both are needed at the same
// time, the one that carries less goes first, or the one with the shorter way. Hips follow the feet.
void MakeStep(std::vector<PoseValues>& frames, const Motion& motion) {
    const std::array<std::vector<FootStep>, 2> steps{StepsOf(Left, frames, motion), StepsOf(Right, frames, motion)};
    for (size_t foot : {0, 1}) {
        const int side = foot ? Right : Left, otherSide = foot ? Left : Right;
        for (const FootStep& step : steps[foot]) {
            float land = step.end, takes = std::min(step.end - step.begin, 0.36f);
            const auto other = std::ranges::find_if(steps[1 - foot], [&](const FootStep& its) { return std::abs(its.end - step.end) < 0.02f; });
            if (other != steps[1 - foot].end()) {
                takes = std::min(takes, (step.end - std::max(step.begin, other->begin)) / 2);
                const float carries = other->from[otherSide + Heel] - step.from[side + Heel];
                if (carries < 0 || (carries == 0 && (step.far < other->far || (step.far == other->far && side == Left)))) land -= takes;
            }
            for (size_t frame = size_t(std::ceil(step.begin * FramesPerSecond)); frame < frames.size() && frame / FramesPerSecond < step.end; ++frame) {
                const float t = Maths::Clamp01((frame / FramesPerSecond - land) / takes + 1), s = Smooth(t);
                PoseValues& d = frames[frame];
                for (int dial : {side + FootOut, side + FootAhead}) d[dial] = step.from[dial] + (step.to[dial] - step.from[dial]) * s;
                d[side + FootUp] = std::sin(t * Maths::Pi) * std::min(8.0f, 1.5f + step.far * 0.28f);
                d[side + Heel] += std::sin(std::min(1.0f, t * 1.6f) * Maths::Pi) * std::min(30.0f, step.far * 1.4f);
            }
        }
    }
    // The hips stay between the feet. A raised foot counts less, and so does one of which only the toes are on the floor.
    float x = 0, z = 0;
    for (int pass = motion.loops ? 0 : 1; pass < 2; ++pass)
        for (size_t i = 0; i < frames.size(); ++i) {
            PoseValues& d = frames[i];
            const auto weight = [&](int side) { return 1 / (1 + d[side + FootUp] * 0.35f + 6 * SmoothStep(15, 45, d[side + Heel])); };
            const float left = weight(Left), right = weight(Right);
            const float held = d[SeatY] > 0 ? 0 : 0.8f;  // hips on a seat stay there
            const float share = held / (left + right);
            const float wantedX = (d[Right + FootOut] * right - d[Left + FootOut] * left) * share;
            const float wantedZ = (d[Right + FootAhead] * right + d[Left + FootAhead] * left) * share;
            if (i == 0 && pass == !motion.loops) x = wantedX, z = wantedZ;
            x += (wantedX - x) * 0.30f, z += (wantedZ - z) * 0.30f;
            if (pass == 1) d[HipX] += x, d[HipZ] += z;
        }
}

// How she breathes and shifts her weight, and the manner in which she moves.
void Enliven(std::vector<PoseValues>& frames, const Motion& motion, const Manner& manner) {
    const int count = int(frames.size()) - 1;
    // Adds breathing and shifts of weight. In a loop they end as they begin; otherwise they are 0 at both ends.
    const float breaths = std::max(1.0f, std::round(motion.length / 3.6f)), sways = std::max(1.0f, std::round(motion.length / 5.2f));
    for (int i = 0; i <= count; ++i) {
        PoseValues& d = frames[i];
        const float t = float(i) / count, wave = std::sin(t * breaths * 2 * Maths::Pi);
        const float slow = std::sin(t * sways * 2 * Maths::Pi), slower = std::cos(t * sways * 2 * Maths::Pi);
        const float fade = motion.loops ? 1 : std::sin(t * Maths::Pi);
        const float breath = motion.breathe * fade, sway = motion.sway * fade;
        d[ChestLean] += -1.2f * wave * breath;
        d[HeadNod] += 0.9f * wave * breath;
        d[HipX] += slow * sway;
        d[HipTilt] += 1.1f * slow * sway;
        d[ChestTilt] += -0.9f * slow * sway;
        d[HeadTilt] += 0.8f * slower * sway;
        d[HipY] += -0.12f * (1 - wave) * breath;
        for (int side : Sides) {
            d[side + Shoulder] += 1.7f * wave * breath;
            d[side + HandUp] += 0.45f * wave * breath;
            // Stance, knees and the size of gestures follow the manner.
            const float still = 1 - Maths::Clamp01(d[side + FootUp] / 5);
            d[side + FootOut] += manner.stance * still;
            d[side + Toe] -= manner.inward * 0.9f;
            d[side + Knee] -= manner.inward * 0.6f;
            const float raised = d[side + HandUp] + 42;  // centimetres above the lowest place of a hand
            // Hands near the body stay where they are, as they may touch it.
            const float free = Maths::Clamp01(std::max({std::abs(d[side + HandOut]) - 13, d[side + HandAhead] - 21, d[side + HandUp] - 28}) / 7);
            const float more = (manner.size - 1) * free;
            d[side + HandUp] += std::max(raised, 0.0f) * more;
            d[side + HandOut] += 8 * more * Maths::Clamp01(raised / 30);
        }
        d[HeadTilt] += manner.tilt;
        d[ChestLean] += manner.chest;
        d[HeadNod] -= manner.chest * 0.6f;
    }
    if (motion.loops) frames[count] = frames[0];
    // A loop in which she walks doesn't end where it began.
    if (motion.loops)
        for (int dial : {TravelX, TravelZ, TravelTurn})
            for (const MotionKey& key : motion.keys)
                if (key.dial == dial && key.time >= motion.length - 1e-3f) frames[count][dial] = key.value;
}

// How far a hand must move outward to pass beside the body instead of through it.
float BesideBody(const PoseValues& dials, int side) {
    const float up = dials[side + HandUp], ahead = dials[side + HandAhead] / 13, wide = 1 - ahead * ahead;
    const float half = 16 + 5 * SmoothStep(-22, -36, up);  // skirts are wider than waists
    return wide > 0 && up < 0 ? std::max(0.0f, half * std::sqrt(wide) - dials[side + HandOut]) : 0;
}

// Moves hands outward where they would come too near the head, or pass through the body, in an arc that begins early enough.
void PassAround(std::vector<PoseValues>& frames, bool loops) {
    constexpr int reach = 4;
    const int count = int(frames.size());
    const auto place = [&](int i) { return loops ? (i + 2 * (count - 1)) % (count - 1) : std::clamp(i, 0, count - 1); };
    for (int side : Sides) {
        std::vector<float> aside(frames.size()), next(frames.size());
        for (int i = 0; i < count; ++i) {
            // A moving hand keeps a larger distance from the head than a resting one, which the text has placed there.
            const PoseValues &before = frames[place(i - 2)], &after = frames[place(i + 2)];
            const auto moved = [&](int dial) { return after[side + dial] - before[side + dial]; };
            const float speed = Maths::Length(Vector3(moved(HandOut), moved(HandUp), moved(HandAhead))) / 4 * FramesPerSecond;  // centimetres a second
            aside[i] = std::max(BesideHead(frames[i], side, 1 + 0.5f * SmoothStep(25, 90, speed)), BesideBody(frames[i], side) * SmoothStep(25, 60, speed));
        }
        if (std::all_of(aside.begin(), aside.end(), [](float far) { return far == 0; })) continue;
        for (int pass = 0; pass < 3; ++pass) {
            for (int i = 0; i < count; ++i) {
                float most = 0, sum = 0;
                for (int k = -reach; k <= reach; ++k) most = std::max(most, aside[place(i + k)]), sum += aside[place(i + k)];
                next[i] = pass == 0 ? most : sum / (2 * reach + 1);
            }
            std::swap(aside, next);
        }
        for (int i = 0; i < count; ++i) frames[i][side + HandOut] += aside[i];
    }
}

}  // namespace

std::vector<PoseValues> PlayedPlain(const Motion& motion) {
    const int count = std::max(1, int(std::lround(motion.length * FramesPerSecond)));
    std::vector<PoseValues> frames(count + 1);
    for (int dial = 0; dial < Count; ++dial) {
        std::vector<MotionKey> keys;
        for (const MotionKey& key : motion.keys)
            if (key.dial == dial) keys.push_back(key);
        const Track track(std::move(keys), motion.start[dial], motion.length, motion.loops);
        const Follow follow = FollowOf(dial);
        if (follow.speed == 0 || track.IsStill()) {
            for (int i = 0; i <= count; ++i) frames[i][dial] = track.At(i / FramesPerSecond);
            continue;
        }
        // The dial follows its target like a spring. It aims at where the target will be a moment later, so that it arrives on time.
        const float speed = follow.speed * motion.speed, lead = 1.7f * follow.damping / speed;
        constexpr int steps = 8;
        const float step = 1 / (FramesPerSecond * steps);
        float time = motion.loops ? -motion.length : 0, value = track.At(time + (motion.loops ? lead : 0)), rate = 0;
        int frame = motion.loops ? -count : 0;
        for (int i = 0; frame <= count; ++i) {
            if (i % steps == 0) {
                if (frame >= 0) frames[frame][dial] = value;
                ++frame;
            }
            // In motions without a loop, the dial starts and ends exactly at its given values.
            const float ahead = motion.loops ? lead : lead * SmoothStep(0, 0.3f, time);
            const float wanted = track.At(std::min(time + ahead, motion.loops ? 1e9f : motion.length));
            rate += (speed * speed * (wanted - value) - 2 * follow.damping * speed * rate) * step;
            value += rate * step;
            time += step;
        }
        if (!motion.loops) {
            const float rest = track.At(motion.length) - frames[count][dial];
            const int tail = std::min(count, int(0.35f * FramesPerSecond));
            for (int i = 0; i <= tail; ++i) frames[count - i][dial] += rest * Smooth(1 - float(i) / std::max(tail, 1));
        }
    }

    MakeStep(frames, motion);
    return frames;
}

std::vector<PoseValues> Played(const Motion& motion, const Manner& manner) {
    std::vector<PoseValues> frames = PlayedPlain(motion);
    Enliven(frames, motion, manner);
    if (frames.size() > 1) PassAround(frames, motion.loops);
    return frames;
}

}  // namespace tools::figures

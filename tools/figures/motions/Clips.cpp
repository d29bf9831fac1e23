#include "tools/figures/motions/Clips.h"

#include <bit>

#include "engine/motion/ClipFile.h"
#include "tools/shared/WriteFile.h"

namespace tools::figures {

namespace {

// The frames of a clip. A loop goes on before the first one and after the last one; else the figure stands still there.
struct PosedFrames {
    std::vector<Pose> poses;
    float perSecond;
    bool loops;

    int Last() const { return int(poses.size()) - 1; }
    size_t Index(int frame) const { return size_t(loops ? (frame + 2 * Last()) % Last() : std::clamp(frame, 0, Last())); }
};

// Where a palm changes from one side to the other, or a hand passes near the shoulder, the arm turns over several frames instead of one.
void TurnArmsSlowly(PosedFrames& frames) {
    constexpr float fastest = 720;  // degrees a second
    // The least product of two neighbouring turns.
    const float least = std::cos(fastest / frames.perSecond / 2 * Maths::ToRadians);
    for (const int bone : {Bones::UpperArmL, Bones::ForearmL, Bones::HandL, Bones::UpperArmR, Bones::ForearmR, Bones::HandR}) {
        const auto at = [&](int i) -> Quaternion& { return frames.poses[frames.Index(i)].turns[bone]; };
        const auto isFast = [&](int i) { return std::abs(Maths::Dot(at(i), at(i + 1))) < least; };
        bool isCalm = false;
        for (int pass = 0; pass < 40 && !isCalm; ++pass) {
            isCalm = true;
            for (int i = frames.loops ? 0 : 1; i < frames.Last(); ++i) {
                if (!isFast(i - 1) && !isFast(i)) continue;
                at(i) = Maths::Slerp(at(i - 1), at(i + 1), 0.5f);
                isCalm = false;
            }
        }
        if (frames.loops) frames.poses.back().turns[bone] = frames.poses[0].turns[bone];
    }
}

// A straight knee begins to bend a little before a landing or a lift needs it: otherwise it would snap within one frame.
void BendKneesEarly(PosedFrames& frames) {
    const int reach = std::max(1, int(std::lround(0.1f * frames.perSecond)));
    for (const int side : {0, 1}) {
        const int thigh = Bones::Side(Bones::ThighL, side), knee = Bones::Side(Bones::ShinL, side), foot = Bones::Side(Bones::FootL, side);
        std::vector<float> bends;
        for (const Pose& pose : frames.poses)
            bends.push_back(std::remainder(-2 * std::atan2(pose.turns[knee].z, pose.turns[knee].w) * Maths::ToDegrees, 360.0f));
        for (int i = 0; i <= frames.Last(); ++i) {
            float sum = 0, shares = 0;
            for (int offset = -reach; offset <= reach; ++offset) {
                const float share = 1 - std::abs(offset) / (reach + 1.0f);
                sum += bends[frames.Index(i + offset)] * share;
                shares += share;
            }
            const float more = sum / shares - bends[i];
            if (more <= 0) continue;
            std::vector<Quaternion>& turns = frames.poses[i].turns;
            const Quaternion half = Maths::AngleAxis(more / 2, {0, 0, 1});
            turns[thigh] = turns[thigh] * half;
            turns[knee] = turns[knee] * Maths::AngleAxis(-more, {0, 0, 1});
            turns[foot] = half * turns[foot];
        }
    }
}

// The bone's path in the program.
std::string PathOf(int bone) {
    const std::string path = Skeleton::Standard().PathOf(bone);
    constexpr std::string_view root = "MODEL_00/BASE";
    return path.starts_with(root) ? "MODEL_00/BODY_SCALE" + path.substr(root.size() - 5) : path;
}

float Difference(Vector3 a, Vector3 b) { return Maths::Distance(a, b); }
float Difference(const Quaternion& a, const Quaternion& b) { return 1 - std::abs(Maths::Dot(a, b)); }

// The track of a bone's turns or places. Frames that interpolation between others gives don't become keys.
template <class Value>
Clip::Track TrackOf(int bone, std::vector<Value> Pose::* values, const PosedFrames& frames) {
    constexpr bool turns = std::is_same_v<Value, Quaternion>;
    constexpr float tolerance = turns ? 1 - 0.9999976f : 0.0006f;  // a quarter of a degree, or 0.6 mm
    constexpr float still = turns ? 1 - 0.9999999f : 1e-5f;
    const auto at = [&](int i) { return (frames.poses[i].*values)[bone]; };
    const auto fits = [&](int from, int to) {
        for (int i = from + 1; i < to; ++i)
            if (Difference(Maths::Lerp(at(from), at(to), float(i - from) / (to - from)), at(i)) >= tolerance) return false;
        return true;
    };
    Clip::Track track{PathOf(bone), turns ? Clip::Drive::Rotation : Clip::Drive::Position, {}, {}, Clip::Shape::Linear, {}};
    const auto addKey = [&](int i) {
        track.keys.push_back(i / frames.perSecond);
        for (const float number : std::bit_cast<std::array<float, turns ? 4 : 3>>(at(i))) track.keys.push_back(number);
    };
    addKey(0);
    const int last = frames.Last();
    for (int from = 0, to; from < last; from = to) {
        for (to = from + 1; to < std::min(last, from + 24) && fits(from, to + 1);) ++to;
        if (from > 0 || to < last || Difference(at(0), at(last)) >= still) addKey(to);  // else nothing moves
    }
    return track;
}

}  // namespace

Asset<Clip> MakeClip(const std::string& name, const Frames& played) {
    PosedFrames frames{{}, played.perSecond, played.loops};
    for (const PoseValues& dials : played.poses) frames.poses.push_back(MakePose(Skeleton::Standard(), dials));
    if (frames.poses.size() > 2) {
        TurnArmsSlowly(frames);
        BendKneesEarly(frames);
    }
    const Asset<Clip> clip = Clip::Make(name, frames.Last() / frames.perSecond, frames.loops);
    for (int bone = 0; bone < Bones::Helpers; ++bone) {
        if (bone != Bones::ScalePoint) clip->AddTrack(TrackOf(bone, &Pose::turns, frames));
        if (bone <= Bones::Root || bone == Bones::Base) clip->AddTrack(TrackOf(bone, &Pose::moves, frames));
    }
    return clip;
}

void WriteClip(const std::string& folder, const std::string& name, const Frames& frames) {
    WriteFile(folder + "/" + name + ".clip", ClipFile::PackSmall(*MakeClip(name, frames), 1 / frames.perSecond));
}

}  // namespace tools::figures

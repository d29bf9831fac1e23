#include "tools/figures/motions/Clips.h"

#include <bit>

#include "engine/motion/ClipFile.h"
#include "tools/shared/WriteFile.h"

namespace tools::figures {

namespace {

// Where a palm changes from one side to the other, or a hand passes near the shoulder, the arm turns over several frames instead of one.
void TurnArmsSlowly(std::vector<Pose>& poses, float framesPerSecond, bool loops) {
    const float most = std::cos(720 / framesPerSecond / 2 * Maths::ToRadians);  // 720 degrees a second
    const int last = int(poses.size()) - 1;
    for (int bone : {int(Bones::UpperArmL), int(Bones::ForearmL), int(Bones::HandL), int(Bones::UpperArmR), int(Bones::ForearmR), int(Bones::HandR)}) {
        const auto at = [&](int i) -> Quaternion& { return poses[loops ? (i + last) % last : std::clamp(i, 0, last)].turns[bone]; };
        const auto isFast = [&](int i) { return std::abs(Maths::Dot(at(i), at(i + 1))) < most; };
        bool isCalm = false;
        for (int pass = 0; pass < 40 && !isCalm; ++pass) {
            isCalm = true;
            for (int i = loops ? 0 : 1; i < last; ++i)
                if (isFast(i - 1) || isFast(i)) at(i) = Maths::Slerp(at(i - 1), at(i + 1), 0.5f), isCalm = false;
        }
        if (loops) poses[last].turns[bone] = poses[0].turns[bone];
    }
}

// A straight knee begins to bend a little before a landing or a lift needs it: otherwise it would snap within one frame.
void BendKneesEarly(std::vector<Pose>& poses, float framesPerSecond, bool loops) {
    const int last = int(poses.size()) - 1, reach = std::max(1, int(std::lround(0.1f * framesPerSecond)));
    for (int side : {0, 1}) {
        const int thigh = Bones::Side(Bones::ThighL, side), knee = Bones::Side(Bones::ShinL, side), foot = Bones::Side(Bones::FootL, side);
        std::vector<float> bends;
        for (const Pose& pose : poses) bends.push_back(std::remainder(-2 * std::atan2(pose.turns[knee].z, pose.turns[knee].w) * Maths::ToDegrees, 360.0f));
        for (int i = 0; i <= last; ++i) {
            float sum = 0, shares = 0;
            for (int off = -reach; off <= reach; ++off) {
                const float share = 1 - std::abs(off) / (reach + 1.0f);
                sum += bends[loops ? (i + off + 2 * last) % last : std::clamp(i + off, 0, last)] * share, shares += share;
            }
            const float more = sum / shares - bends[i];
            if (more <= 0) continue;
            std::vector<Quaternion>& turns = poses[i].turns;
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

float Apart(Vector3 a, Vector3 b) { return Maths::Distance(a, b); }
float Apart(const Quaternion& a, const Quaternion& b) { return 1 - std::abs(Maths::Dot(a, b)); }

// The track of a bone's turns or places. Frames that interpolation between others gives don't become keys.
template <class Value>
Clip::Track TrackOf(int bone, std::vector<Value> Pose::* values, const std::vector<Pose>& poses, float framesPerSecond) {
    constexpr bool turns = std::is_same_v<Value, Quaternion>;
    constexpr float near = turns ? 1 - 0.9999976f : 0.0006f, same = turns ? 1 - 0.9999999f : 1e-5f;  // near: a quarter of a degree, or 0.6 mm
    const int last = int(poses.size()) - 1;
    const auto at = [&](int i) { return (poses[i].*values)[bone]; };
    const auto fits = [&](int from, int to) {
        for (int i = from + 1; i < to; ++i)
            if (Apart(Maths::Lerp(at(from), at(to), float(i - from) / (to - from)), at(i)) >= near) return false;
        return true;
    };
    Clip::Track track{PathOf(bone), turns ? Clip::Drive::Rotation : Clip::Drive::Position, {}, {}, Clip::Shape::Linear, {}};
    const auto addKey = [&](int i) {
        track.keys.push_back(i / framesPerSecond);
        for (const float number : std::bit_cast<std::array<float, turns ? 4 : 3>>(at(i))) track.keys.push_back(number);
    };
    addKey(0);
    for (int from = 0, to; from < last; from = to) {
        for (to = from + 1; to < std::min(last, from + 24) && fits(from, to + 1);) ++to;
        if (from > 0 || to < last || Apart(at(0), at(last)) >= same) addKey(to);  // else nothing moves
    }
    return track;
}

}  // namespace

Asset<Clip> MakeClip(const std::string& name, const std::vector<PoseValues>& frames, float framesPerSecond, bool loops) {
    std::vector<Pose> poses;
    for (const PoseValues& frame : frames) poses.push_back(MakePose(Skeleton::Standard(), frame));
    if (poses.size() > 2) TurnArmsSlowly(poses, framesPerSecond, loops), BendKneesEarly(poses, framesPerSecond, loops);
    const Asset<Clip> clip = Clip::Make(name, (frames.size() - 1) / framesPerSecond, loops);
    for (int bone = 0; bone < Bones::Helpers; ++bone) {
        if (bone != Bones::ScalePoint) clip->AddTrack(TrackOf(bone, &Pose::turns, poses, framesPerSecond));
        if (bone <= Bones::Root || bone == Bones::Base) clip->AddTrack(TrackOf(bone, &Pose::moves, poses, framesPerSecond));
    }
    return clip;
}

void WriteClip(const std::string& folder, const std::string& name, const std::vector<PoseValues>& frames, float framesPerSecond, bool loops) {
    const Asset<Clip> clip = MakeClip(name, frames, framesPerSecond, loops);
    WriteFile(folder + "/" + name + ".clip", ClipFile::PackSmall(*clip, 1 / framesPerSecond));
}

}  // namespace tools::figures

/*
 * Builds motions from poses by setting keys, each of which gives one dial its value at one time.
 * Between is the base of the computed visits, which go into a pose and back, and Into replaces the
 * way back of a visit by a way into another pose. Staying and Visit prefer a motion from the
 * texts, so callers needn't know whether there is one.
 */
#include "tools/figures/motions/Transitions.h"

#include "tools/figures/motions/Playing.h"

namespace tools::figures {

using namespace Dials;

std::vector<std::string> HoldingPoses(const MotionBook& book) {
    std::vector<std::string> names;
    for (const auto& [name, pose] : book.poses)
        if (name.starts_with("hold_")) names.push_back(name);
    return names;
}

// The head goes first, then the body; the hands follow.
Motion Between(const PoseValues& from, const PoseValues& to, float seconds) {
    Motion motion{.length = seconds, .start = from, .breathe = 0, .sway = 0};
    for (int dial = 0; dial < Count; ++dial) {
        if (from[dial] == to[dial]) continue;
        // Each side has PerSide dials from Left on, those of the arm before FootOut, so the
        // remainder finds the arms of both sides. In 0.7 seconds, the head arrives after 0.50, the
        // body and legs after 0.57, and the arms, which start at 0.05, after 0.63.
        const bool isHead = dial >= HeadTurn && dial < TravelX, isArm = dial >= Left && (dial - Left) % PerSide < FootOut;
        motion.keys.push_back({isArm ? seconds * 0.07f : 0, dial, from[dial]});
        motion.keys.push_back({seconds * (isHead ? 0.72f : isArm ? 0.9f : 0.82f), dial, to[dial]});
    }
    return motion;
}

// The degrees are relative to the starting pose. The last ones must be 0 for the head to return to
// it.
static Motion MoveHead(const PoseValues& from, int dial, const std::array<float, 4>& degrees) {
    constexpr float times[] = {0.24f, 0.48f, 0.7f, 0.95f};
    Motion motion{.length = 1.2f, .start = from, .keys = {{0, dial, from[dial]}}};
    for (size_t i = 0; i < degrees.size(); ++i) motion.keys.push_back({times[i], dial, from[dial] + degrees[i]});
    return motion;
}

Motion Nod(const PoseValues& from) {
    Motion motion = MoveHead(from, HeadNod, {13, -2, 9, 0});
    motion.keys.push_back({0.24f, ChestLean, from[ChestLean] + 2});
    motion.keys.push_back({0.95f, ChestLean, from[ChestLean]});
    return motion;
}

Motion ShakeHead(const PoseValues& from) { return MoveHead(from, HeadTurn, {-14, 13, -9, 0}); }

Motion Staying(const MotionBook& book, const std::string& name) {
    if (const Motion* own = book.Find(name + "_lop")) return *own;
    const PoseValues& pose = book.GetPose(name);
    // The head tilts for two seconds, and the loop leads it back in the other two.
    return {.length = 4, .loops = true, .start = pose, .keys = {{0, HeadTilt, pose[HeadTilt]}, {2, HeadTilt, pose[HeadTilt] + 2.5f}}};
}

Motion Visit(const MotionBook& book, const std::string& name) {
    if (const Motion* own = book.Find(name + "_act")) return *own;
    const PoseValues pose = PlayedPlain(Staying(book, name))[0], rest = book.GetPose("stand");
    Motion motion = Between(rest, pose, 0.7f);
    motion.length = 2.6f;
    for (int dial = 0; dial < Count; ++dial) {
        if (pose[dial] == rest[dial]) continue;
        // These keys repeat the pose to hold it until 1.7 seconds; without them she would start
        // back as soon as she arrives.
        motion.keys.push_back({1.7f, dial, pose[dial]});
        motion.keys.push_back({2.4f, dial, rest[dial]});
    }
    return motion;
}

Motion Into(const MotionBook& book, const std::string& action, const std::string& pose) {
    Motion motion = Visit(book, action);
    const PoseValues last = PlayedPlain(Staying(book, pose))[0];
    // The last keys lead back to rest. Those of the pose take their place.
    float atRest = 0;
    for (const MotionKey& key : motion.keys)
        if (key.time < motion.length * 0.97f) atRest = std::max(atRest, key.time);  // keys at the very end only keep her there
    // In a computed visit of 2.6 seconds, keys before 2.52 count, so she is at rest at 2.4. The
    // keys from then on go, those at 1.7 stay, and the new pose is reached at 2.5 of 2.7 seconds.
    std::erase_if(motion.keys, [&](const MotionKey& key) { return key.time >= atRest; });
    motion.length = atRest + 0.3f;
    for (int dial = 0; dial < Count; ++dial)
        if (std::ranges::count(motion.keys, dial, &MotionKey::dial) || last[dial] != motion.start[dial])
            motion.keys.push_back({atRest + 0.1f, dial, last[dial]});
    return motion;
}

}  // namespace tools::figures

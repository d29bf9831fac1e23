// The poses that one idol can take in a story, each with the bundle and the clips that show it.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "chara/actors/CharacterManager_Commu.h"
#include "engine/core/OrderedMap.h"

namespace Ovra {

struct CommuPose {
    enum class Private { None, Action, Pose, Switch, Etc };  // motions that only this idol has

    std::string id;           // "p05", "a10_p11", "p18_e02"
    std::string number;       // the number in the names of its clips: "05"
    std::string bundle_pose;  // the pose whose bundle has the clips
    std::string bundle_vari;  // that bundle's variation; "z" for the idle pose
    bool is_valid = false;    // it is among the poses to load, and its clips exist
    bool has_loop = false;    // the pose is held
    bool has_yes_no = false;
    bool is_action = false;              // done once, then she returns to the idle pose; for Private::Etc, see etc instead
    std::string switch_from, switch_to;  // for a switch, the action and the pose that it connects; otherwise empty
    Private private_pose = Private::None;
    PrivatePoseEtcInfo etc;

    bool IsSwitch() const { return !switch_to.empty(); }
    bool IsPrivate() const { return private_pose != Private::None; }
    std::string Stem() const;  // the names of its states in the controller begin with this
};

class CommuPoseTable {
public:
    static constexpr std::string_view Idle = "p01", Costume = "a19", Private = "p18";
    // Beginning of the names of poses with something in her hand, such as "hold_cup", and of those in which drawn idols appear.
    static constexpr std::string_view Holding = "hold_";
    using Poses = std::optional<std::vector<std::string>>;  // the poses to load, besides the idle pose; nullopt: all but "hold_..."

    CommuPoseTable() = default;
    CommuPoseTable(std::string chr_id, const CommuPoseSet& pose_set, const Poses& use_poses);

    // Adds the poses that switches lead to.
    static Poses WithTargets(const Poses& use_poses);

    CommuPose* Find(const std::string& id) { return poses_.Find(id); }
    const CommuPose* Find(const std::string& id) const { return poses_.Find(id); }
    auto begin() { return poses_.begin(); }
    auto end() { return poses_.end(); }
    auto begin() const { return poses_.begin(); }
    auto end() const { return poses_.end(); }

    std::vector<std::string> RequiredBundles() const;
    std::string BundleOf(const CommuPose& pose) const;

    // The controller's placeholder clips, and their replacements.
    using Clips = std::vector<std::pair<std::string, std::string>>;
    Clips ClipsOf(const CommuPose& pose) const;
    Clips WaysInAndOut() const;  // the clips for walking in and out; the idle pose's bundle has them

private:
    void Fill(const CommuPoseSet& pose_set);
    void FindBundle(CommuPose& pose, const CommuPoseSet& pose_set);

    std::string chrId_;
    CharacterCommuMotionCategory category_{};
    std::vector<std::string> required_;
    OrderedMap<std::string, CommuPose> poses_;
};

}  // namespace Ovra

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
    enum class Private { None, Action, Pose, Switch, Etc };  // what no other idol has

    std::string id;           // "p05", "a10_p11", "p18_e02"
    std::string number;       // as clips have it: "05"
    std::string bundle_pose;  // the pose whose bundle has the clips
    std::string bundle_vari;  // that bundle's variation; "z" for the idle pose
    bool is_valid = false;    // can be asked for
    bool has_loop = false;    // is held
    bool has_yes_no = false;
    bool is_action = false;   // done once, then she returns to the idle pose
    std::string switch_from, switch_to;  // the action and the pose that it connects
    Private private_pose = Private::None;
    PrivatePoseEtcInfo etc;

    bool IsSwitch() const { return !switch_to.empty(); }
    bool IsPrivate() const { return private_pose != Private::None; }
};

class CommuPoseTable {
public:
    static constexpr std::string_view Idle = "p01", Costume = "a19", Private = "p18";
    static constexpr std::string_view Holding = "hold_";  // followed by the name of a thing; these poses are loaded only on request
    using Poses = std::optional<std::vector<std::string>>;  // the poses that will be used; none: all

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
    Clips WaysInAndOut() const;  // walking in and out; from the idle pose's bundle

private:
    void Fill(const CommuPoseSet& pose_set);
    void Resolve(CommuPose& pose, const CommuPoseSet& pose_set);

    std::string chrId_;
    CharacterCommuMotionCategory category_{};
    std::vector<std::string> required_;
    OrderedMap<std::string, CommuPose> poses_;
};

}  // namespace Ovra

// The motions for stories: the poses, the variations of each for every temper (cute, cool, passion), their bundles, and the
// motions of single idols.
#pragma once
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "chara/actors/CharaCommuPoseSet.h"
#include "chara/actors/CommuPoseSet.h"
#include "engine/core/Routine.h"

namespace Ovra {

// A special motion of one idol, apart from her own action, pose and the switch between them.
struct PrivatePoseEtcInfo {
    enum class Type { None = -1, OneShot, Pose, Num };
    Type type = Type::None;
    std::string state_name, anim_name;  // parts of the names of states and clips
    bool terminate_motion = false;      // she stays as she is at its end
};
struct PrivatePoseInfo {
    bool is_has_action = false, is_has_pose = false, is_has_switch = false, is_has_yes_no = false;
    std::vector<PrivatePoseEtcInfo> etcs;
};

class CharacterManager_Commu {
public:
    using Category = CharacterCommuMotionCategory;

    // ---- the pose sets, downloaded ----

    Routine LoadPoseSets();
    bool HasPoseSets() const { return hasPoseSets_; }
    void ReleasePoseSets() { hasPoseSets_ = false; }
    void SetPoseSets(std::string_view json);
    std::shared_ptr<CommuPoseSet> GetPoseSet(std::string_view character_id) const;  // a new copy; null if she has none

    // ---- poses: "p02" is held, "a10" is done once, "a10_p11" leads from a10 to p11, "p18_..." belongs to one idol ----

    struct Pose {
        std::string_view name, label;
    };
    static std::span<const Pose> GetPoses();
    static std::string_view GetPoseNameFromPoseNumber(std::string_view number);  // "05", "10_11"; "" if there is none
    static std::vector<std::string> ListValidPoses(Category category, std::string_view variation);
    static std::vector<std::string> ListValidVariation(Category category, std::string_view pose);
    static std::vector<CommuPoseSet> GetDefaultPoseSets(Category category);  // for tests, one variation each: "all_a" to "all_d", "a19_5", "a19_6"
    static PrivatePoseInfo GetPrivatePoseInfo(std::string_view character_id);
    static int GetPrivateEtcPoseIndex(std::string_view pose_name);  // "p18_e01": 0; -1 for others

    // ---- where clips lie ----

    static std::string_view GetCategoryShortName(Category category);  // "cut", "col", "pas"
    static std::string GetBundleName(Category category, std::string_view variation, std::string_view pose);
    static std::string GetBundleNameCostume(Category category, std::string_view variation);
    static std::string GetBundleNamePrivate(std::string_view character_id);

private:
    CharaCommuPoseSet::Internal::Data poseSetData_;
    bool hasPoseSets_ = false;
};

}  // namespace Ovra

// The motions for stories: the poses, their variations in each category (cute, cool, passion), the bundles that contain them, and
// the motions that only one idol has.
#pragma once
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "chara/actors/CharaCommuPoseSet.h"
#include "chara/actors/CommuPoseNames.h"
#include "chara/actors/CommuPoseSet.h"
#include "engine/core/Routine.h"

namespace Ovra {

// A special motion of one idol, apart from her own action, pose and the switch between them.
struct PrivatePoseEtcInfo {
    enum class Type { None = -1, OneShot, Pose, Num };
    Type type = Type::None;
    std::string state_name, anim_name;  // parts of the names of states and clips
    bool terminate_motion = false;      // OneShot only. true: she keeps the motion's last pose; false: she returns to the idle pose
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

    // ---- poses ----

    static std::span<const CommuPoseName> GetPoses();
    static std::string_view GetPoseNameFromPoseNumber(std::string_view number);  // "a10_p11" for "10_11"; "" if no pose has this number
    static std::vector<std::string> ListValidPoses(Category category, std::string_view variation);
    static std::vector<std::string> ListValidVariation(Category category, std::string_view pose);
    static std::vector<CommuPoseSet> GetDefaultPoseSets(Category category);  // for trials: one for each variation, and two with only "a19"
    static PrivatePoseInfo GetPrivatePoseInfo(std::string_view character_id);
    static int GetPrivateEtcPoseIndex(std::string_view pose_name);  // 0 for "p18_e01", 1 for "p18_e02"; -1 for other poses

    // ---- the bundles of the clips ----

    static std::string_view GetCategoryShortName(Category category);  // "cut", "col", "pas"
    static std::string GetBundleName(Category category, std::string_view variation, std::string_view pose);
    static std::string GetBundleNameCostume(Category category, std::string_view variation);
    static std::string GetBundleNamePrivate(std::string_view character_id);

private:
    CharaCommuPoseSet::Internal::Data poseSetData_;
    bool hasPoseSets_ = false;
};

}  // namespace Ovra

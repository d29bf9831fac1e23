/*
 * Holds the tables of bone paths that the figures share, and reads, blends, writes and exports
 * poses. The tables are built on first use from short chains of names, and later entries are
 * completed from earlier ones. CharacterMotion takes its bones from these tables, while the pose
 * functions work on whatever objects lie below the one they are given. A Pose keeps references to
 * those objects, so capturing and applying need no search by name.
 */
#include "chara/model/CharacterSkeleton.h"

#include <algorithm>
#include <array>

#include "chara/model/CalcBone.h"
#include "chara/model/CharacterMotion.h"
#include "chara/model/SwayBone.h"
#include "chara/model/SwayManager.h"
#include "chara/runtime/Character.h"
#include "engine/core/DateTime.h"
#include "engine/core/Maths.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"

namespace Ovra {

namespace {

using Names = std::span<const std::string_view>;

// Each entry is "PARENT/BONE", or "BONE" if the previous entry is its parent. '#' stands for the side, L or R.
constexpr std::string_view Arm[] = {"MUNE2/SAKOTSU_#", "KATA_#",  "UDE_#",   "TE_#",         "TE_#/OYA3_#", "OYA2_#",  "OYA1_#",
                                    "TE_#/HITO3_#",    "HITO2_#", "HITO1_#", "TE_#/NAKA3_#", "NAKA2_#",     "NAKA1_#", "TE_#/KUKO_#",
                                    "KUKO_#/KUSU3_#",  "KUSU2_#", "KUSU1_#", "KUKO_#/KO3_#", "KO2_#",       "KO1_#"};
// For L, the first entry becomes "MODEL_00/BODY_SCALE/BASE/KOSHI/MOMO_L", and "HIZA_L" is then
// appended to that path.
constexpr std::string_view Leg[] = {"KOSHI/MOMO_#", "HIZA_#", "ASHI_#", "TSUMASAKI_#"};

// The helper bones, each as "PARENT/BONE". A group is added for the left side, then for the right; a bone without '#' is added once.
constexpr std::array<std::string_view, 2> Helpers[] = {
    {"KOSHI/HIPCREASE_#__slerp_MOMO_#__i70_x0"},
    {"MOMO_#/HIZAKOZO_#__rot_HIZA_#__z50"},
    {"KOSHI/SHIRI_#__slerp_MOMO_#__i50_x0"},
    {"KATA_#/HIJI_#__rot_UDE_#__z50", "SAKOTSU_#/WAKI_#__slerp_KATA_#__i30_x0"},
    {"MOMO_#/MOMO_MD_#__twist_x50", "MOMO_#/MOMO_RT_#__twist_x0"},
    {"KATA_#/KATA_MD_#__twist_x50", "KATA_#/KATA_RT_#__twist_x0"},
    {"KUBI/KUBI_RT__twist_x0"},
    {"MUNE2/MUNE_#__const_KATA_#__rot_SAKOTSU_#__x0"},
    {"MUNE2/SAKOTSU_RT_#__const_KATA_#__rot_SAKOTSU_#__x0"},
    {"HIZA_#/ASHIKUBI_#__rot_ASHI_#__x100"},
    {"UDE_#/TEKUBI_#__rot_TE_#__x100", "UDE_#/UDE_MD_#__rot_TE_#__x50"},
};

// The tables must be filled in the order animated, assist, deletable, because PathOf finds just
// the entries that exist already.
struct Tables {
    std::vector<CharacterSkeleton::AnimatedBone> animated;
    std::vector<CharacterSkeleton::AssistBone> assist;
    std::vector<std::string> deletable;

    Tables() {
        const std::string base = "MODEL_00/BODY_SCALE/BASE";
        // These three have position and angle. The bones that AddChain adds have an angle only, so
        // motions can't change their distance from the parent.
        animated = {{"POSITION", true, true}, {"MODEL_00", true, true}, {base, true, true}};
        AddChain(std::array<std::string_view, 2>{"BASE/MUNE1", "MUNE2"});
        // Needs MUNE2 from the line above. The chain's first entry names its parent, so the right
        // side starts from MUNE2 again and not from the last bone of the left side.
        for (const char* side : {"L", "R"}) AddChain(Arm, side);
        // Puts KOSHI into the table, which the leg chains and several helpers look up as their
        // parent.
        AddChain(std::array<std::string_view, 3>{"MUNE2/KUBI", "ATAMA", "BASE/KOSHI"});
        for (const char* side : {"L", "R"}) AddChain(Leg, side);
        // Changes position but not angle, so it can't go through AddChain.
        animated.push_back({"POSITION/SCALE_POINT", true, false});

        // The order of the loops sets the order of the table: a group of two gives both left
        // bones, then both right ones. Motions pair bones by index, so a change here shifts the
        // entries of frames that are captured from then on.
        for (const auto& group : Helpers)
            for (const char* side : {"L", "R"})
                for (std::string_view helper : group) {
                    // "KUBI/KUBI_RT__twist_x0" is the same for both sides and would be added twice
                    // without this test. Groups with one helper leave the second array element
                    // empty, and that is skipped, too.
                    const bool isInMiddle = helper.find('#') == std::string_view::npos;
                    if (!helper.empty() && (!isInMiddle || *side == 'L')) assist.push_back({PathOf(Strings::Replace(helper, "#", side))});
                }

        // Some of these hang below helper bones, whose full names PathOf fills in:
        // "SHIRI_L/KETSU_L1__null" becomes the path of "SHIRI_L__slerp_MOMO_L__i50_x0" followed by
        // "/KETSU_L1__null".
        for (std::string_view end : {"TSUMASAKI_L/tsumasaki_l__null",
                                     "TSUMASAKI_R/tsumasaki_r__null",
                                     "SHIRI_L/KETSU_L1__null",
                                     "SHIRI_R/KETSU_R1__null",
                                     "MUNE_L/joint2__null",
                                     "MUNE_R/joint3__null",
                                     "HITO1_L/hito_l__null",
                                     "KO1_L/ko_l__null",
                                     "KUSU1_L/kusu_l__null",
                                     "NAKA1_L/naka_l__null",
                                     "OYA1_L/oya_l__null",
                                     "TEKUBI_L/wrist_L_GP/wrist_L0/wrist_L1",
                                     "HITO1_R/hito_r__null",
                                     "KO1_R/ko_r__null",
                                     "KUSU1_R/kusu_r__null",
                                     "NAKA1_R/naka_r__null",
                                     "OYA1_R/oya_r__null",
                                     "TEKUBI_R/wrist_R_GP/wrist_R0/wrist_R1",
                                     "SAKOTSU_RT_L/joint5__null",
                                     "SAKOTSU_RT_R/joint6__null"})
            deletable.push_back(PathOf(end));
    }

    // Appends the bones in order, so animated must not be empty when the first name has no parent.
    void AddChain(Names bones, std::string_view side = {}) {
        for (std::string_view bone : bones) {
            const std::string name = Strings::Replace(bone, "#", side);
            const bool namesParent = name.find('/') != std::string::npos;
            // After "SAKOTSU_L", the plain name "KATA_L" extends that path by one level. A name
            // with '/' starts a new branch from a bone that is already known, as "TE_L/HITO3_L"
            // does after the previous finger chain.
            animated.push_back({namesParent ? PathOf(name) : animated.back().bone + "/" + name, false, true});
        }
    }
    // Completes a path that begins with a bone's name. Of a helper bone's name, only the part before "__" is given.
    std::string PathOf(std::string_view below) const {
        // rest keeps its leading '/', so it can be appended directly. Without a '/', bone is the
        // whole text and rest is empty.
        const std::string_view bone = below.substr(0, below.find('/')), rest = below.substr(bone.size());
        for (const auto& known : animated)
            if (Files::NameOf(known.bone) == bone) return known.bone + std::string(rest);
        for (const auto& known : assist) {
            const std::string_view name = Files::NameOf(known.bone);
            if (name.substr(0, name.find("__")) == bone) return known.bone + std::string(rest);
        }
        // A name found in neither table gives the text back unchanged.
        return std::string(below);
    }
};

const Tables& TheTables() {
    // Built at the first call and kept until the program ends, so the spans that the getters
    // return stay valid.
    static const Tables tables;
    return tables;
}

struct ExportedBone {
    RECORD(ExportedBone)
    std::string name;
    Vector3 position, angle;
};
struct ExportedPose {
    RECORD(ExportedPose)
    std::string date, kind;
    std::vector<ExportedBone> bones;
};
struct ExportedPoses {
    RECORD(ExportedPoses)
    std::vector<ExportedPose> poses;
};

// Stores the bare object name, not a path, and takes the angles from the live object, so the
// pose's objects must still exist.
ExportedPose Export(const CharacterSkeleton::Pose& pose) {
    ExportedPose exported{DateTime::Now().Text(), "pose", {}};
    for (const CharacterSkeleton::Bone& bone : pose.bones)
        exported.bones.push_back({bone.go->Name(), bone.go->place.LocalPosition(), bone.go->place.LocalEuler()});
    return exported;
}

}  // namespace

std::span<const CharacterSkeleton::AnimatedBone> CharacterSkeleton::GetAnimatedBones() { return TheTables().animated; }
std::span<const CharacterSkeleton::AssistBone> CharacterSkeleton::GetAssistBones() { return TheTables().assist; }
std::span<const std::string> CharacterSkeleton::GetDeletableBones() { return TheTables().deletable; }

bool CharacterSkeleton::IsMotionBone(const SceneObject& go) {
    // Compares with the last part of each path, so an object of the same name elsewhere in the
    // tree matches, too.
    return std::ranges::any_of(GetAnimatedBones(), [&](const AnimatedBone& row) { return Files::NameOf(row.bone) == go.Name(); });
}

bool CharacterSkeleton::IsAssistBone(const SceneObject& go) {
    // Each name in Helpers contains one of these marks. "HIZAKOZO_L__rot_HIZA_L__z50" matches, but
    // "KETSU_L1__null" doesn't.
    constexpr std::string_view Marks[] = {"__slerp", "__twist", "__const", "__rot"};
    return std::ranges::any_of(Marks, [&](std::string_view mark) { return go.Name().find(mark) != std::string::npos; });
}

bool CharacterSkeleton::IsSwayBone(const SceneObject& go, bool is_include_manager, bool is_include_collider) {
    // Looks one level up, so a grandchild of a swaying bone doesn't count unless it or its parent
    // has a SwayBone. The root has no parent, hence the check.
    return (is_include_manager && go.Part<BoneLib::SwayManager>()) || go.Part<BoneLib::SwayBone>() ||
           (is_include_collider && go.Part<BoneLib::SwayCollider>()) || (go.Parent() && go.Parent()->Part<BoneLib::SwayBone>());
}

std::vector<SceneObject*> CharacterSkeleton::GetAssistBones(SceneObject& go) {
    std::vector<SceneObject*> found;
    go.Walk(Search::All, [&](SceneObject& node) {
        if (IsAssistBone(node)) found.push_back(&node);
        // False lets the walk go on to the next object.
        return false;
    });
    return found;
}

void CharacterSkeleton::SetAssistBoneEnable(SceneObject& go, bool is_enable) {
    for (BoneLib::CalcBone* solver : go.GetAllBelow<BoneLib::CalcBone>(Search::ActiveOnly)) solver->SetEnabled(is_enable);
    // When enabled, the solvers work out the rotations themselves. When disabled, the last solved
    // rotations would stay in place, so they are cleared below; positions are left as they are.
    if (is_enable) return;
    for (SceneObject* bone : GetAssistBones(go)) bone->place.SetLocalRotation({});
}

void CharacterSkeleton::DeleteUnusedBones(SceneObject& model00_go) {
    for (std::string_view path : GetDeletableBones()) {
        const std::string& root = model00_go.Name();
        // The table's paths begin with "MODEL_00/", but Find searches below that object, so its
        // own name is cut off. Testing for the '/' as well keeps a root whose name is just the
        // beginning of the first part from matching. Only the local view is shortened, not the
        // table.
        if (path.starts_with(root) && path.substr(root.size()).starts_with('/')) path.remove_prefix(root.size() + 1);
        // Bones that the figure lacks are skipped, so a second call does no harm.
        if (SceneObject* bone = model00_go.Find(path)) DestroyNow(bone);
    }
}

std::string CharacterSkeleton::GetFullPath(const SceneObject* go, const SceneObject* root_go) {
    std::string path;
    // Builds the path from the end upwards and leaves out the root's name. If go is root_go or
    // null, the path is empty; if root_go isn't above go, it runs up to the top of the tree.
    for (; go && go != root_go; go = go->Parent()) path = path.empty() ? go->Name() : go->Name() + "/" + path;
    return path;
}

void CharacterSkeleton::TRS::Lerp(const TRS& trs0, const TRS& trs1, float t) {
    position = Maths::Lerp(trs0.position, trs1.position, t);
    rotation = Maths::Slerp(trs0.rotation, trs1.rotation, t);
}

void CharacterSkeleton::Pose::Lerp(const Pose& pose0, const Pose& pose1, float t) {
    // The number of bones comes from this pose, so it must be filled beforehand, for example with
    // CreateClone; an empty one stays empty. Both sources need at least as many bones, in the same
    // order.
    for (size_t i = 0; i < bones.size(); ++i) bones[i].trs.Lerp(pose0.bones[i].trs, pose1.bones[i].trs, t);
}

CharacterSkeleton::Pose CharacterSkeleton::CreatePose(SceneObject& go) {
    Pose pose;
    // The comma expression adds the object and then returns false, so the walk continues through
    // the whole tree.
    go.Walk(Search::All, [&](SceneObject& node) { return pose.bones.push_back({&node, {}}), false; });
    CapturePose(pose);
    return pose;
}

void CharacterSkeleton::CapturePose(Pose& pose) {
    // Refreshes the values but not the list of bones. Objects added to the tree later need a new
    // pose from CreatePose.
    for (Bone& bone : pose.bones) bone.trs = {bone.go->place.LocalPosition(), bone.go->place.LocalRotation()};
}

void CharacterSkeleton::ApplyPose(const Pose& pose, bool apply_sway) {
    for (const Bone& bone : pose.bones) {
        // Skipping them leaves their present movement alone instead of pulling them back to the
        // saved pose.
        if (!apply_sway && IsSwayBone(*bone.go, false, false)) continue;
        bone.go->place.SetLocalPosition(bone.trs.position);
        bone.go->place.SetLocalRotation(bone.trs.rotation);
    }
}

CharacterMotion CharacterSkeleton::CreateMotion(const Character& chr) {
    CharacterMotion motion;
    // If a bone is missing, the returned motion has an empty skeleton.
    motion.Create(*chr.GetModel00Node()->Parent(), true);
    return motion;
}

std::string CharacterSkeleton::SerializePose(const Pose& pose) { return Json::Write(Export(pose), Json::Style::Indented); }

std::string CharacterSkeleton::SerializePoses(const std::vector<Pose>& poses) {
    ExportedPoses exported;
    for (const Pose& pose : poses) exported.poses.push_back(Export(pose));
    return Json::Write(exported, Json::Style::Indented);
}

}  // namespace Ovra

DESCRIBE(Ovra::ExportedBone, FIELDS(name, position, angle))
DESCRIBE(Ovra::ExportedPose, FIELDS(date, kind, bones))
DESCRIBE(Ovra::ExportedPoses, FIELDS(poses))

/*
 * Records poses of a figure's bones as frames, plays them back, and converts the motion to and
 * from JSON. Create or DeSerializeMotion must first fill the skeleton with bones found in a
 * figure; Capture, Apply and CloneTo then work through those object references. A frame has no
 * bone names: entry i of a pose belongs to bone i of the skeleton, so the two lists must keep the
 * same order and length. Both loading paths build a local skeleton and move it into the member
 * after the last check.
 */
#include "chara/model/CharacterMotion.h"

#include <algorithm>

#include "chara/model/CharacterSkeleton.h"
#include "engine/core/DateTime.h"
#include "engine/core/Log.h"
#include "engine/data/Json.h"

namespace Ovra {

namespace {

// The text form of a Bone. It leaves out the object reference, which Find sets again from the path
// after loading.
struct ExportedMotionBone {
    RECORD(ExportedMotionBone)
    std::string name;  // the bone's path from the model's root
    bool has_position = false, has_angle = false;
    Vector3 position, angle;
};
struct ExportedSkeleton {
    RECORD(ExportedSkeleton)
    std::vector<ExportedMotionBone> bones;
};
struct ExportedMotion {
    RECORD(ExportedMotion)
    std::string date, kind;
    ExportedSkeleton skeleton;
    std::vector<CharacterMotion::Pose> poses;
};

// Finds the figure's objects for the bones; false if one is missing.
bool Find(std::vector<CharacterMotion::Bone>& bones, SceneObject& go) {
    // Stops at the first missing bone, when earlier entries already point to objects. Callers
    // therefore pass a local list, not the member.
    for (CharacterMotion::Bone& bone : bones) {
        bone.transform = go.Find(bone.full_path);
        if (bone.transform) continue;
        Log::Warning("motion: " + go.Name() + " has no " + bone.full_path);
        return false;
    }
    return true;
}

}  // namespace

bool CharacterMotion::Create(SceneObject& go, bool is_create_assist_bone) {
    Skeleton found;
    for (const auto& row : CharacterSkeleton::GetAnimatedBones()) found.bones.push_back({row.bone, nullptr, row.has_position, row.has_angle});
    // Helper bones get has_position false and has_angle true, so Apply turns them but doesn't move
    // them.
    if (is_create_assist_bone)
        for (const auto& row : CharacterSkeleton::GetAssistBones()) found.bones.push_back({row.bone, nullptr, false, true});
    if (!Find(found.bones, go)) return false;
    for (Bone& bone : found.bones) {
        bone.position = bone.transform->place.LocalPosition();
        bone.angle = bone.transform->place.LocalEuler();
    }
    skeleton = std::move(found);
    // Old frames were indexed by the old skeleton and wouldn't fit the new one.
    poses.clear();
    return true;
}

void CharacterMotion::Capture() {
    Pose& pose = poses.emplace_back();
    pose.trs.reserve(skeleton.bones.size());
    // Stores position and angle whatever the bone's flags say, which keeps the indices aligned;
    // Apply checks the flags.
    for (const Bone& bone : skeleton.bones) pose.trs.push_back({bone.transform->place.LocalPosition(), bone.transform->place.LocalEuler()});
}

void CharacterMotion::Apply(int frame) const {
    // at() throws std::out_of_range for a frame outside the list, including a negative one, which
    // becomes a huge index.
    const Pose& pose = poses.at(frame);
    for (size_t i = 0; i < skeleton.bones.size(); ++i) {
        const Bone& bone = skeleton.bones[i];
        if (bone.has_position) bone.transform->place.SetLocalPosition(pose.trs[i].position);
        if (bone.has_angle) bone.transform->place.SetLocalEuler(pose.trs[i].angle);
    }
}

void CharacterMotion::CloneTo(const CharacterMotion& target) const {
    // Bones are paired by index, not by path, so both skeletons must list them in the same order.
    // If one has more bones, its surplus is ignored.
    const size_t count = std::min(skeleton.bones.size(), target.skeleton.bones.size());
    for (size_t i = 0; i < count; ++i) {
        const Bone& from = skeleton.bones[i];
        Placement& to = target.skeleton.bones[i].transform->place;
        if (from.has_angle) to.SetLocalRotation(from.transform->place.LocalRotation());
        if (from.has_position) to.SetLocalPosition(from.transform->place.LocalPosition());
    }
}

std::string CharacterMotion::Serialize() const {
    ExportedMotion motion{DateTime::Now().Text(), "motion", {}, poses};
    for (const Bone& bone : skeleton.bones)
        motion.skeleton.bones.push_back({bone.full_path, bone.has_position, bone.has_angle, bone.position, bone.angle});
    return Json::Write(motion, Json::Style::Indented);
}

bool CharacterMotion::DeSerializeMotion(std::string_view text, SceneObject& go) {
    ExportedMotion motion = Json::Read<ExportedMotion>(text);
    Skeleton found;
    for (ExportedMotionBone& bone : motion.skeleton.bones)
        found.bones.push_back({std::move(bone.name), nullptr, bone.has_position, bone.has_angle, bone.position, bone.angle});
    // Apply indexes trs without a check, so a pose of another length is refused here: with 3
    // bones, a pose of 2 entries fails. A motion without frames passes.
    const bool isWhole =
        !found.bones.empty() && std::ranges::all_of(motion.poses, [&](const Pose& pose) { return pose.trs.size() == found.bones.size(); });
    if (!isWhole) Log::Warning("motion: the file is incomplete");
    if (!isWhole || !Find(found.bones, go)) return false;
    skeleton = std::move(found);
    poses = std::move(motion.poses);
    return true;
}

}  // namespace Ovra

DESCRIBE(Ovra::CharacterMotion::TR, FIELDS(position, angle))
DESCRIBE(Ovra::CharacterMotion::Pose, FIELDS(trs))
DESCRIBE(Ovra::ExportedMotionBone, FIELDS(name, has_position, has_angle, position, angle))
DESCRIBE(Ovra::ExportedSkeleton, FIELDS(bones))
DESCRIBE(Ovra::ExportedMotion, FIELDS(date, kind, skeleton, poses))

// The common skeleton of all figures, and functions to save and restore poses. Paths lead from the model's root, the parent of MODEL_00.
#pragma once
#include <span>
#include <string>
#include <vector>

#include "engine/core/SceneObject.h"

namespace Ovra {

class Character;
class CharacterMotion;

class CharacterSkeleton {
public:
    struct AnimatedBone {
        std::string bone;                              // the bone's path
        bool has_position = false, has_angle = false;  // whether motions change its position and angle
    };
    struct AssistBone {
        std::string bone;
    };
    static std::span<const AnimatedBone> GetAnimatedBones();
    static std::span<const AssistBone> GetAssistBones();      // helper bones, which CalcBone rotates
    static std::span<const std::string> GetDeletableBones();  // end bones, which no motion moves

    // The next two functions check only the object's name.
    static bool IsMotionBone(const SceneObject& go);
    static bool IsAssistBone(const SceneObject& go);
    // True for swaying bones and their direct children; on request, for their managers and colliders, too.
    static bool IsSwayBone(const SceneObject& go, bool is_include_manager, bool is_include_collider);

    static std::vector<SceneObject*> GetAssistBones(SceneObject& go);  // searches go and all objects below it
    // False disables CalcBone and sets the local rotations of the assist bones to 0.
    static void SetAssistBoneEnable(SceneObject& go, bool is_enable);
    static void DeleteUnusedBones(SceneObject& model00_go);
    static std::string GetFullPath(const SceneObject* go, const SceneObject* root_go);

    struct TRS {
        Vector3 position;
        Quaternion rotation;
        static TRS identity() { return {}; }
        void Lerp(const TRS& trs0, const TRS& trs1, float t);
    };
    struct Bone {
        Ref<SceneObject> go;
        TRS trs;
    };
    // The pose of an object and all objects below it, in the order of the tree. Blend only poses of the same object.
    struct Pose {
        std::vector<Bone> bones;
        Pose CreateClone() const { return *this; }
        void Lerp(const Pose& pose0, const Pose& pose1, float t);
    };
    // A bone for CreateSkeletonMetrics, which uses only go1.
    struct BoneDetail {
        Ref<SceneObject> go0, go1;
        BoneDetail* parent = nullptr;
        std::vector<BoneDetail*> children;
    };

    static Pose CreatePose(SceneObject& go);
    static void CapturePose(Pose& pose);  // updates it from the model
    // Without apply_sway, swaying bones and their direct children aren't changed.
    static void ApplyPose(const Pose& pose, bool apply_sway);

    static CharacterMotion CreateMotion(const Character& chr);

    // As JSON: the present positions and rotations of the pose's objects, not those saved in the pose.
    static std::string SerializePose(const Pose& pose);
    static std::string SerializePoses(const std::vector<Pose>& poses);
};

}  // namespace Ovra

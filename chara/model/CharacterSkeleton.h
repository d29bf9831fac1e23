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
        std::string bone;  // its path
        bool has_position = false, has_angle = false;  // which motions drive
    };
    struct AssistBone {
        std::string bone;
    };
    static std::span<const AnimatedBone> GetAnimatedBones();
    static std::span<const AssistBone> GetAssistBones();          // CalcBone turns them
    static std::span<const std::string> GetDeletableBones();      // end bones that only mark a length

    // By the object's name alone.
    static bool IsMotionBone(const SceneObject& go);
    static bool IsAssistBone(const SceneObject& go);
    // Swaying bones and their direct children; with the option, the colliders and managers that steer them, too.
    static bool IsSwayBone(const SceneObject& go, bool is_include_manager, bool is_include_collider);

    static std::vector<SceneObject*> GetAssistBones(SceneObject& go);  // at and below it
    // When off, they keep their rest position.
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
    // Of a whole model, in the order of its tree. Poses of one model can be blended.
    struct Pose {
        std::vector<Bone> bones;
        Pose CreateClone() const { return *this; }
        void Lerp(const Pose& pose0, const Pose& pose1, float t);
    };
    // Details of a model's tree, for statistics.
    struct BoneDetail {
        Ref<SceneObject> go0, go1;
        BoneDetail* parent = nullptr;
        std::vector<BoneDetail*> children;
    };

    static Pose CreatePose(SceneObject& go);
    static void CapturePose(Pose& pose);  // anew
    // Without sway: hair and cloth continue to swing.
    static void ApplyPose(const Pose& pose, bool apply_sway);

    static CharacterMotion CreateMotion(const Character& chr);

    // For tools: the present state of the pose's objects as text.
    static std::string SerializePose(const Pose& pose);
    static std::string SerializePoses(const std::vector<Pose>& poses);
};

}  // namespace Ovra

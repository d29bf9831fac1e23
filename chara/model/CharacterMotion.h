// A motion recorded frame by frame from a figure. It can be played, or saved as text and loaded for another figure.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/SceneObject.h"

namespace Ovra {

class CharacterMotion {
public:
    struct Bone {
        std::string full_path;  // from the model's root
        Ref<SceneObject> transform;
        bool has_position = false, has_angle = false;  // whether frames change the bone's position and angle
        Vector3 position, angle;                       // local values at the time when the motion was created; angles in degrees
        std::string name() const { return transform ? transform->Name() : std::string(); }
    };
    struct Skeleton {
        std::vector<Bone> bones;
    };
    struct TR {
        RECORD(TR)
        Vector3 position, angle;  // local; angles in degrees
    };
    struct Pose {
        RECORD(Pose)
        std::vector<TR> trs;  // one for each bone
    };

    std::string name;  // name of the recorded clip
    Skeleton skeleton;
    std::vector<Pose> poses;  // the frames

    // Finds the bones below the model's root and removes all frames. False, without any change, if a bone isn't found.
    // Detach IK::TurnFace first, as it changes the paths of bones. is_create_assist_bone: also records the helper bones (CalcBone).
    bool Create(SceneObject& go, bool is_create_assist_bone);
    void Capture();  // adds the present pose as a frame
    void Apply(int frame) const;
    // Copies the present pose of this motion's figure to the target's figure, without using the frames.
    void CloneTo(const CharacterMotion& target) const;

    std::string Serialize() const;
    // False, without any change, if the motion is incomplete or uses a bone that the figure lacks. Throws JsonError if the text isn't JSON.
    bool DeSerializeMotion(std::string_view text, SceneObject& go);
};

}  // namespace Ovra

// A motion recorded frame by frame from a figure. It can be played, copied to another figure, or saved as text.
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
        bool has_position = false, has_angle = false;  // what frames drive
        Vector3 position, angle;                       // at rest; angles in degrees
        std::string name() const { return transform ? transform->Name() : std::string(); }
    };
    struct Skeleton {
        std::vector<Bone> bones;
    };
    struct TR {
        RECORD(TR)
        Vector3 position, angle;  // local; degrees
    };
    struct Pose {
        RECORD(Pose)
        std::vector<TR> trs;  // one for each bone
    };

    std::string name;  // of the clip that it was made from
    Skeleton skeleton;
    std::vector<Pose> poses;  // the frames

    // Finds the bones below the model's root and removes all frames. False, without any change, if the figure lacks a bone: a
    // face that is turned to something (IK::TurnFace) must be detached first.
    bool Create(SceneObject& go, bool is_create_assist_bone);
    void Capture();  // one more frame
    void Apply(int frame) const;
    // Copies this figure's present pose to the bones that both have.
    void CloneTo(const CharacterMotion& target) const;

    std::string Serialize() const;
    // False, without any change, if the text isn't a motion of such a figure.
    bool DeSerializeMotion(std::string_view text, SceneObject& go);
};

}  // namespace Ovra

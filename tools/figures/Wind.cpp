/*
 * Turns the figure and the camera by the same rotation about the origin, so that she looks upright
 * in the picture while hair and skirts fall aside. SetPose and Leaning therefore need the same
 * lean from LeanIn.
 */
#include "tools/figures/Wind.h"

namespace Figures {

// A sideways wind of 1 pulls as hard as the weight and gives 45 degrees.
Quaternion LeanIn(Vector3 wind) { return Maths::Arc(Vector3(0, -1, 0) + wind, {0, -1, 0}); }

void SetPose(PosedFigure& figure, const Skeleton& skeleton, const PoseValues& dials, const Quaternion& lean) {
    constexpr float falling = 1.3f;  // seconds
    Pose pose = MakePose(skeleton, dials);
    pose.turns[Bones::Root] = lean * pose.turns[Bones::Root];
    // Without this, she would turn about her root instead of the origin, and leave the camera's
    // view.
    pose.moves[Bones::Root] = lean * pose.moves[Bones::Root];
    const Asset<Clip> clip = Clip::Make("leaning", 1);
    for (int bone = 0; bone < Bones::Helpers; ++bone) {
        const Quaternion& q = pose.turns[bone];
        const Vector3& at = pose.moves[bone];
        clip->AddTrack({skeleton.bones[bone].name, Clip::Drive::Rotation, {}, {}, Clip::Shape::Linear, {0, q.x, q.y, q.z, q.w}});
        clip->AddTrack({skeleton.bones[bone].name, Clip::Drive::Position, {}, {}, Clip::Shape::Linear, {0, at.x, at.y, at.z}});
    }
    figure.SetPose(*clip, 0, falling);
}

View Leaning(const View& upright, const Quaternion& lean) {
    View view = upright;
    view.eye = lean * upright.eye, view.target = lean * upright.target, view.light = lean * upright.light;
    const auto sideways = [](const View& of) { return Maths::Normalize(Maths::Cross({0, 1, 0}, of.target - of.eye)); };
    const Vector3 ahead = Maths::Normalize(view.target - view.eye), level = sideways(view), leaning = lean * sideways(upright);
    // Eye and target can't express a roll about the line of sight, so its signed angle, from level
    // to leaning, goes into the tilt.
    view.tilt += std::atan2(Maths::Dot(Maths::Cross(level, leaning), ahead), Maths::Dot(level, leaning)) * Maths::ToDegrees;
    return view;
}

}  // namespace Figures

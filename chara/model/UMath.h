// Geometry for sway physics. Lines are given by their middle, a unit direction and half their length.
#pragma once
#include "engine/core/Maths.h"

namespace Ovra::BoneLib::UMath {

// How deep two shapes overlap, and the direction from the first to the second.
struct Hit {
    Vector3 hit_nv;
    float depth = 0;
    explicit operator bool() const { return depth > 0; }
    Vector3 Push() const { return hit_nv * depth; }
};

Hit hit_capsule_sphere(Vector3 line_org, Vector3 line_dir, Vector3 sphere_center, float line_half, float radius);
Hit hit_line_line(Vector3 line_org, Vector3 line_dir, Vector3 mine_org, Vector3 mine_dir, float line_half, float mine_half, float radius);

// The point at the distance `length` from `from`, in the direction of `through`, or of `otherwise` if `from` equals `through`.
Vector3 adjust_length(Vector3 from, Vector3 through, float length, Vector3 otherwise);
// Turns about z first, then about y; in degrees.
Quaternion make_quaternion_euler(float y, float z);

}  // namespace Ovra::BoneLib::UMath

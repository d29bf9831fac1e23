/*
 * Finds overlaps of capsules and spheres by reducing each pair to the two nearest points on their
 * middle lines. Between then compares the distance of these points with one radius, which
 * therefore has to be the sum of both shapes' radii. The remaining functions place a point at a
 * fixed distance and build a rotation from two angles.
 */
#include "chara/model/UMath.h"

namespace Ovra::BoneLib::UMath {
namespace {

// Any direction perpendicular to the line. Used when the nearest points of two shapes are the same and so give no direction.
Vector3 Across(Vector3 line) {
    // A cross product with a parallel vector is zero, so a steep line is crossed with x instead of
    // y.
    const Vector3 across = Maths::Cross(line, std::abs(line.y) < 0.9f ? Vector3(0, 1, 0) : Vector3(1, 0, 0));
    return across == Vector3() ? Vector3(0, 1, 0) : Maths::Normalize(across);
}

Hit Between(Vector3 first, Vector3 second, float radius, Vector3 line) {
    const Vector3 way = second - first;
    const float distance = Maths::Length(way);
    // Shapes that just touch don't count as a hit. With radius 0.5 and distance 0.3 the depth is
    // 0.2, and moving the second shape by Push() makes them just touch.
    if (distance >= radius) return {};
    return {distance > 1e-6f ? way / distance : Across(line), radius - distance};
}

}  // namespace

Hit hit_capsule_sphere(Vector3 line_org, Vector3 line_dir, Vector3 sphere_center, float line_half, float radius) {
    const float along = std::clamp(Maths::Dot(sphere_center - line_org, line_dir), -line_half, line_half);
    return Between(line_org + line_dir * along, sphere_center, radius, line_dir);
}

Hit hit_line_line(Vector3 line_org, Vector3 line_dir, Vector3 mine_org, Vector3 mine_dir, float line_half, float mine_half, float radius) {
    const Vector3 apart = line_org - mine_org;
    // Cheap way out: with their middles this far apart, the shapes can't overlap at any angle.
    if (Maths::Length(apart) >= line_half + mine_half + radius) return {};
    const float slant = Maths::Dot(line_dir, mine_dir);
    const float a = Maths::Dot(line_dir, apart), b = Maths::Dot(mine_dir, apart);
    // The squared sine of the angle between the lines. Near 0 they are parallel and the division
    // below would blow up, so s then starts at the middle.
    const float straight = 1 - slant * slant;
    // The nearest points of the infinite lines, clamped to the ends. Clamping one point moves the other.
    float s = straight > 1e-6f ? std::clamp((slant * b - a) / straight, -line_half, line_half) : 0;
    const float t = std::clamp(slant * s + b, -mine_half, mine_half);
    s = std::clamp(slant * t - a, -line_half, line_half);
    return Between(line_org + line_dir * s, mine_org + mine_dir * t, radius, line_dir);
}

Vector3 adjust_length(Vector3 from, Vector3 through, float length, Vector3 otherwise) {
    const Vector3 way = through - from;
    const float distance = Maths::Length(way);
    return from + (distance > 1e-6f ? way * (length / distance) : otherwise * length);
}

Quaternion make_quaternion_euler(float y, float z) {
    const float halfY = y * Maths::ToRadians / 2, halfZ = z * Maths::ToRadians / 2;
    const float cy = std::cos(halfY), sy = std::sin(halfY), cz = std::cos(halfZ), sz = std::sin(halfZ);
    // The product of the turn about y and the turn about z, in the order x, y, z, w.
    return {sy * sz, sy * cz, cy * sz, cy * cz};
}

}  // namespace Ovra::BoneLib::UMath

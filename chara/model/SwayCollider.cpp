/*
 * Finds out whether a bone's tip, or the line between two neighbouring tips, touches a body shape
 * and where it has to go instead. Both tests rely on ExecUpdate, which places the shape in the
 * world at most once a frame, so many bones can share that work. Check leaves the corrected tip in
 * newpos, CheckSideLine leaves a shift in pushOutV. Either result belongs to the latest hit, so it
 * counts only after a return of true and has to be used before the next test.
 */
#include "chara/model/SwayCollider.h"

#include "chara/model/SwayBone.h"
#include "chara/model/SwayManager.h"
#include "chara/model/UMath.h"
#include "engine/core/FrameTime.h"
#include "engine/core/SceneObject.h"

namespace Ovra::BoneLib {

DESCRIBE_ENUM(SwayCollider::types, Sphere, Capsule, Plane, Bridge)
DESCRIBE_ENUM(SwayCollider::typeaxis1, X, Y, Z)
DESCRIBE_ENUM(SwayCollider::typeaxis2, plusX, minusX, plusY, minusY, plusZ, minusZ)

void SwayCollider::OnWake() {
    bodyScale_ = FindBodyScale(*Host());
    scale_ = BodyScaleOf(bodyScale_);
}

// ExecUpdate refreshes scale_ but leaves radius alone, so a new n_radius or body scale needs this
// call to reach the sphere test. With n_radius 0.1 and a body scale of 0.9, radius becomes 0.09.
void SwayCollider::SetScale() {
    scale_ = BodyScaleOf(bodyScale_);
    radius = n_radius * scale_;
}

void SwayCollider::ExecUpdate() {
    // A collider on an inactive node stays where it was.
    if (execFrame_ == FrameTime::Count() || (execFrame_ >= 0 && !IsRunning())) return;
    execFrame_ = FrameTime::Count();
    scale_ = BodyScaleOf(bodyScale_);
    switch (type) {
        case types::Bridge: CalcBridge(); break;
        case types::Capsule: {
            const Vector3 axes[] = {{1, 0, 0}, {0, 1, 0}, {0, 0, 1}};
            wCenter_ = Place().PointToWorld(offset);
            wDir_ = Place().DirectionToWorld(axes[axis == typeaxis1::Y ? 1 : axis == typeaxis1::Z ? 2 : 0]);
            cullingR_ = radius + distance * 0.5f;
            break;
        }
        case types::Sphere: wCenter_ = Place().PointToWorld(offset); break;
        case types::Plane: break;
    }
}

void SwayCollider::CalcBridge() {
    if (!bridgetgt) return;
    const Vector3 from = Place().Position(), way = bridgetgt->place.Position() - from;
    // Kept in model units, since CapsuleTest multiplies by scale_ again: nodes 0.4 apart at scale
    // 0.8 give 0.5, and 0.5 * 0.5 * 0.8 returns the half length 0.2.
    distance = Maths::Length(way) / scale_;
    offset = {distance * 0.5f, 0, 0};
    wDir_ = Maths::Normalize(way);
    wCenter_ = from + way * 0.5f;
}

bool SwayCollider::Check(const SwayBone& bone) {
    ExecUpdate();
    switch (type) {
        case types::Sphere: {
            const float reach = radius + bone.radius;
            const Vector3 way = bone.curTipPos - wCenter_;
            const float squared = Maths::Dot(way, way);
            if (squared > reach * reach) return false;
            newpos = UMath::adjust_length(wCenter_, bone.curTipPos, reach, {0, -1, 0});
            return true;
        }
        case types::Capsule: return CapsuleHit(bone);
        case types::Plane: return CheckPlane(bone);
        case types::Bridge: return CapsuleTest(bone, bone.curTipPos);
    }
    return false;
}

bool SwayCollider::CapsuleHit(const SwayBone& bone) {
    Vector3 tip = bone.curTipPos;
    const Vector3 way = tip - wCenter_;
    const float near = cullingR_ + 2 * bone.radius;
    if (Maths::Dot(way, way) > near * near) return false;
    // If a leg has passed through the skirt, this moves the tip back to the leg's outer side.
    bool isHeld = false;
    if (useSkirtBarrier && bone.isSkirt && Maths::Dot(bone.skirtDir, wDir_) > 0.1f) {
        // Takes the part along the axis out of the skirt's normal, so the tip moves straight away
        // from the axis. A tip 0.03 on the inner side, with a bone radius of 0.02 and no offset,
        // gives past = -0.05 and ends 0.02 on the outer side.
        const Vector3 out = Maths::Normalize(bone.skirtNormal - wDir_ * Maths::Dot(bone.skirtNormal, wDir_));
        const float past = Maths::Dot(way, out) - bone.radius - radius * skirtGuardOffset;
        if (past < 0) {
            newpos = tip = tip - out * past;
            isHeld = true;
        }
    }
    // CapsuleTest has to stand first: with isHeld in front, || would skip it and a tip moved by
    // the barrier could stay within the capsule. If it misses, newpos keeps the barrier's result.
    return CapsuleTest(bone, tip) || isHeld;
}

bool SwayCollider::CapsuleTest(const SwayBone& bone, Vector3 tip) {
    const UMath::Hit hit = UMath::hit_capsule_sphere(wCenter_, wDir_, tip, distance * 0.5f * scale_, scale_ * n_radius + bone.radius);
    if (hit) newpos = tip + hit.Push();
    return bool(hit);
}

bool SwayCollider::CheckPlane(const SwayBone& bone) {
    // Works in the node's own space, hence n_radius below. For plusX the solid side is x > 0, so
    // with r = 0.02 a tip at x = 0.01 goes back to -0.02 and one at -0.03 is left alone; minusX
    // mirrors this.
    Vector3 tip = Place().PointToLocal(bone.curTipPos) - offset;
    if (planeRotOn) tip = Maths::Inverse(planeRotQ) * tip;
    const float r = bone.n_radius;
    const auto hold = [](float& place, float limit, bool isBelow) {
        if (isBelow ? place <= limit : place >= limit) return false;
        place = limit;
        return true;
    };
    bool isHit = false;
    switch (planeAxis) {
        case typeaxis2::plusX: isHit = hold(tip.x, -r, true); break;
        case typeaxis2::minusX: isHit = hold(tip.x, r, false); break;
        case typeaxis2::plusY: isHit = hold(tip.y, -r, true); break;
        case typeaxis2::minusY: isHit = hold(tip.y, r, false); break;
        case typeaxis2::plusZ: isHit = hold(tip.z, -r, true); break;
        case typeaxis2::minusZ: isHit = hold(tip.z, r, false); break;
    }
    if (isHit) newpos = Place().PointToWorld(offset + (planeRotOn ? planeRotQ * tip : tip));
    return isHit;
}

bool SwayCollider::CheckSideLine(const SwayBone& bone) {
    if (type == types::Plane) return false;  // planes only push tips
    ExecUpdate();
    // The bone must have a sideLink, as it is used without a test.
    const SwayBone& neighbour = *bone.sideLink;
    const Vector3 middle = (bone.curTipPos + neighbour.curTipPos) * 0.5f, line = bone.curTipPos - neighbour.curTipPos;
    const float length = Maths::Length(line), near = std::min(bone.radius, neighbour.radius) * SIDE_LINE_R + n_radius * scale_;
    // Tips that coincide give no direction, so X stands in and a division by zero is avoided.
    const Vector3 along = length > 1e-6f ? line / length : Vector3(1, 0, 0);
    if (type == types::Sphere) {
        const UMath::Hit hit = UMath::hit_capsule_sphere(middle, along, wCenter_, length, near);
        // Here the line is the capsule and the collider is the sphere being pushed, so the sign is
        // turned to move the line instead.
        if (hit) pushOutV = hit.Push() * -1;
        return bool(hit);
    }
    const float half = type == types::Capsule ? length * 0.5f : length;
    const UMath::Hit hit = UMath::hit_line_line(wCenter_, wDir_, middle, along, distance * 0.5f * scale_, half, near);
    if (hit) pushOutV = hit.Push();
    return bool(hit);
}

}  // namespace Ovra::BoneLib

DESCRIBE(Ovra::BoneLib::SwayCollider,
         FIELDS(type, axis, planeAxis, on, n_radius, distance, offset, CapsuleSphere1, CapsuleSphere2, useSkirtBarrier, bridgetgt),
         FIELDS(planeRotOn, planeRotEuler, planeRotQ, id, skirtGuardOffset))
DESCRIBE(Ovra::BoneLib::SwayColliderSet, FIELDS(c, path, n))

/*
 * Simulates a bone by moving a point at its tip, then turning the bone towards that point. InitSub
 * measures the length and the rest direction; each step then moves the tip by its forces, pushes
 * it out of colliders and ends in FinishRotate, which restores the length and sets the rotation.
 * The tip's speed is not stored: it is the difference between curTipPos and prevTipPos, so code
 * that shifts one without the other changes the speed. Skirt bones also read their neighbours'
 * stretch and hits, which must be computed before SwayMove and SwayHit use them.
 */
#include "chara/model/SwayBone.h"

#include "chara/model/SwayManager.h"
#include "chara/model/UMath.h"
#include "engine/core/SceneObject.h"

namespace Ovra::BoneLib {
namespace {

constexpr float ReferenceStep = 0.016f;  // seconds; forces are given for a step of this length
constexpr float LeastStretch = 0.001f;

}  // namespace

DESCRIBE_ENUM(SwayBone::hittypes, Sphere, Line)
DESCRIBE_ENUM(SwayBone::reftypes, Manager, Self)

void SwayBone::OnWake() {
    bodyScale_ = FindBodyScale(*Host(), true);
    // Taken before any sway, as this rotation is the rest pose that all later steps pull towards.
    initialLocalRotation = Place().LocalRotation();
    Init();
}

void SwayBone::Init() {
    for (SwayColliderSet& entry : colliders) {
        if (!entry.c) continue;
        const std::vector<SwayCollider*> there = entry.c->Host()->GetAll<SwayCollider>();
        // Replaces the collider by the one at place n on the same object; a place out of range
        // clears the entry.
        entry.c = entry.n >= 0 && entry.n < int(there.size()) ? there[entry.n] : nullptr;
    }
    RefreshCollidersEnable();
    InitSub();
}

void SwayBone::Init(Quaternion rot) {
    initialLocalRotation = rot;
    Place().SetLocalRotation(rot);  // before InitSub, which measures the distance between neighbouring tips
    InitSub();
}

void SwayBone::RefreshCollidersEnable() {
    // Runs parallel to `colliders` and is read by the same index, so call this after each change
    // to that list.
    colliders_enable.assign(colliders.size(), false);
    for (size_t i = 0; i < colliders.size(); ++i) colliders_enable[i] = bool(colliders[i].c);
}

void SwayBone::InitSub() {
    lastBasePos = Place().Position();
    tipTrs = Host()->Child(0);
    TakeTip();
    radius = n_radius * BodyScaleOf(bodyScale_);
    for (size_t i = 0; i < colliders.size(); ++i)
        if (colliders_enable[i]) colliders[i].c->SetScale();
    sideLineInitialDist_ = 0.1f;
    SceneObject* other = sideLink ? sideLink->Host()->Child(0) : nullptr;
    if (other && tipTrs) sideLineInitialDist_ = Maths::Distance(other->place.Position(), tipTrs->place.Position());
}

// Takes the tip's present position, and computes the bone's length and direction from it.
void SwayBone::TakeTip() {
    if (!tipTrs) return;
    const Vector3 tip = tipTrs->place.LocalPosition() + colliderOffset;
    curTipPos = prevTipPos = Place().PointToWorld(tip);
    swayLength = Maths::Length(tip);
    aimVector = Maths::Normalize(tip);
    // Brings the rest direction to -x, the axis from which CalcRotate measures its angles.
    offsetRot_ = Maths::Arc(aimVector, {-1, 0, 0});
}

void SwayBone::AdjustColliderOffset(Vector3 v) {
    colliderOffset = v;
    TakeTip();
}

void SwayBone::AdjustSkirt(float r) {
    isSkirt = limitAngle = true;
    minYAngle = -5;
    maxYAngle = 5;
    minZAngle = -150;
    maxZAngle = 150;
    if (r <= n_radius) return;
    // Must come before n_radius changes. From 0.05 to 0.08 the centre moves up by 0.03, so the
    // lower edge stays at -0.05.
    AdjustColliderOffset({0, r - n_radius, 0});
    n_radius = r;
    radius = BodyScaleOf(bodyScale_) * r;
}

Quaternion SwayBone::RestRotation() const {
    const SceneObject* parent = Host()->Parent();
    return parent ? parent->place.Rotation() * initialLocalRotation : initialLocalRotation;
}

void SwayBone::CalcSideLineDistance() {
    if (!isSkirt || sideSpringForce <= 0 || !sideLink || !sideLink->tipTrs || !tipTrs) return;
    const Vector3 way = sideLink->tipTrs->place.Position() - tipTrs->place.Position();
    // Stretch beyond the allowed distance. With a rest distance of 0.1 and a tolerance of 1.5,
    // tips 0.13 apart give -0.02, and SwayMove adds no pull.
    sideLineDist_ = Maths::Length(way) - sideSpringTorelance * sideLineInitialDist_;
    sideLineForce_ = Maths::Normalize(way) * (sideLineDist_ * sideSpringForce);
}

Vector3 SwayBone::SwayMove(float dt) {
    // Displacement from a force grows with the square of the time: a step of 0.032 gives 4.
    const float k = (dt / ReferenceStep) * (dt / ReferenceStep);
    if (followForce != 0) {
        const Vector3 taken = (Place().Position() - lastBasePos) * followForce;
        // Moving both positions carries the tip along with the base without adding speed.
        curTipPos += taken;
        prevTipPos += taken;
    }
    Vector3 force = RestRotation() * (aimVector * stiffnessForce);
    // Divided by k here because the return multiplies by k. With a drag of 0.4, the tip keeps 60%
    // of its last movement.
    force += (curTipPos - prevTipPos) * ((1 - dragForce) / k);
    force += gravity;
    if (isSkirt) {
        // Neighbours that are too far apart pull each other back.
        if (sideLink && sideSpringForce > 0 && sideLineDist_ > LeastStretch) force += sideLineForce_;
        // The neighbour's force points from its tip to this one, so subtracting it pulls this tip
        // towards the neighbour.
        if (const SwayBone* other = sideLink2; other && other->sideSpringForce > 0 && other->sideLineDist_ > LeastStretch)
            force -= other->sideLineForce_;
        skirtNormal = Place().Up();
        skirtDir = Place().Right();
    }
    // The old position is saved here, so the caller must store the result in curTipPos to complete
    // the step.
    prevTipPos = curTipPos;
    return curTipPos + force * k;
}

void SwayBone::CalcSideLineHit() {
    if (!isSkirt || !useLinkHit) return;
    // Cleared first, so that a hit from an earlier step doesn't push again.
    sideLineHitDepth_ = 0;
    sideLineHitNv_ = {0, 1, 0};
    if (!sideLink) return;
    for (size_t i = 0; i < colliders.size(); ++i) {
        if (!colliders_enable[i]) continue;
        SwayCollider* collider = colliders[i].c;
        if (!collider || !collider->on || !collider->CheckSideLine(*this)) continue;
        const float depth = Maths::Length(collider->pushOutV);
        if (depth <= 0) continue;
        sideLineHitDepth_ = depth;
        sideLineHitNv_ = collider->pushOutV / depth;
    }
}

// Of all hits, on the tip and on the lines to its neighbours, the one with the largest effect counts.
Vector3 SwayBone::SwayHit(Vector3 newPos) {
    // Set before the checks, because the colliders get the bone itself and not newPos.
    curTipPos = newPos;
    sphereHitF = false;
    float best = 0;
    Vector3 result = newPos;
    if (isSkirt && useLinkHit)
        for (const SwayBone* line : {static_cast<const SwayBone*>(sideLink ? this : nullptr), static_cast<const SwayBone*>(sideLink2.Get())})
            if (line && line->sideLineHitDepth_ > best) {
                best = line->sideLineHitDepth_;
                result = curTipPos + line->sideLineHitNv_ * best;
                sphereHitF = true;
            }
    for (size_t i = 0; i < colliders.size(); ++i) {
        if (!colliders_enable[i]) continue;
        SwayCollider* collider = colliders[i].c;
        if (!collider || !collider->on || !collider->Check(*this)) continue;
        const float pushed = Maths::Distance(collider->newpos, curTipPos);
        // Compares how far each hit moves the tip; on a tie the earlier one stays.
        if (pushed <= best) continue;
        best = pushed;
        result = collider->newpos;
        sphereHitF = true;
    }
    return result;
}

Vector3 SwayBone::AdjustLength(Vector3 pos) const {
    const Vector3 base = Place().Position(), way = pos - base;
    if (Maths::Dot(way, way) > 1e-12f) return UMath::adjust_length(base, pos, swayLength, {});
    return base + RestRotation() * aimVector * swayLength;  // the tip is at the bone's base: takes the rest direction
}

void SwayBone::FinishRotate() {
    // A push out of a collider can change the distance to the base, so the length is restored
    // before the bone is turned.
    curTipPos = AdjustLength(curTipPos);
    CalcRotate();
    lastBasePos = Place().Position();
    // With a rate of 1 both positions become equal and the tip stops; 0.5 halves its speed.
    if (HitMuteForce && sphereHitF) prevTipPos = curTipPos * HitMuteRate + prevTipPos * (1 - HitMuteRate);
}

void SwayBone::CalcRotate() {
    // The direction to the tip as seen from the rest pose, so no sway gives aimVector.
    const Vector3 way = Maths::Inverse(RestRotation()) * (curTipPos - Place().Position());
    if (!limitAngle) return Place().SetLocalRotation(initialLocalRotation * Maths::Arc(aimVector, way));

    const Vector3 w = offsetRot_ * way;
    const float yaw = std::atan2(w.z, -w.x) * Maths::ToDegrees;
    // Negated, so a tip towards +y has a negative angle: w = (-1, 1, 0) gives -45, which the
    // default limits hold at -10.
    const float pitch = std::atan2(w.y, std::sqrt(w.x * w.x + w.z * w.z)) * -Maths::ToDegrees;
    const float heldYaw = std::min(std::max(yaw, minYAngle), maxYAngle), heldPitch = std::min(std::max(pitch, minZAngle), maxZAngle);
    // Turns into the -x frame, applies the held angles there, and turns back.
    const Quaternion turn = Maths::Inverse(offsetRot_) * UMath::make_quaternion_euler(heldYaw, heldPitch) * offsetRot_;
    Place().SetLocalRotation(initialLocalRotation * turn);
    // At a limit the tip moves to where the bone really points and loses its speed; otherwise it
    // would keep pressing beyond the limit. The rotation must be set first, as PointToWorld uses
    // it.
    if (heldYaw != yaw || heldPitch != pitch) curTipPos = prevTipPos = Place().PointToWorld(tipTrs->place.LocalPosition() + colliderOffset);
}

void SwayBone::UpdateSway(float dt) {
    if (!IsUsable()) return;
    curTipPos = SwayMove(dt);
    // Restores the length before the hit test, so colliders see a tip that the bone can reach.
    curTipPos = AdjustLength(curTipPos);
    curTipPos = SwayHit(curTipPos);
    FinishRotate();
}

void SwayBone::ResetRot() {
    Place().SetLocalRotation(initialLocalRotation);
    if (tipTrs) prevTipPos = curTipPos = tipTrs->place.Position();
}

void SwayBone::ResetTipPos() {
    lastBasePos = Place().Position();
    if (tipTrs) curTipPos = prevTipPos = tipTrs->place.Position();
}

void SwayBone::MoveTipPos(Vector3 off) {
    // The base moves too, so the next SwayMove doesn't take the jump for movement to follow.
    lastBasePos += off;
    curTipPos += off;
    prevTipPos += off;
}

SwayManager* SwayBone::GetParentSwayManager(SceneObject* t) { return t ? t->GetAbove<SwayManager>() : nullptr; }

}  // namespace Ovra::BoneLib

DESCRIBE(Ovra::BoneLib::SwayBone, FIELDS(type, n_radius, HitMuteForce, HitMuteRate, isSkirt, sideLinkPath, sideLink),
         FIELDS(sideSpringForce, sideSpringTorelance, hitTwice, useLinkHit, limitAngle, useBindDir, minYAngle, maxYAngle, minZAngle, maxZAngle),
         FIELDS(refParam, stiffnessForce, dragForce, gravity, followForce, colliders, colliderOffset))

/*
 * Moves the bones below a node step by step and supplies what they share: forces, limits, wind and
 * a smoothed time step. Init has to run first, as it gathers the bones, links neighbours and
 * records the figure's position; OnLateStep then takes the usable bones through each phase
 * together. HasJumped compares the figure with its place at the previous check, and a jump resets
 * the tips before any swaying is computed.
 */
#include "chara/model/SwayManager.h"

#include "chara/model/FigureTime.h"
#include "chara/model/SwayBone.h"
#include "chara/model/SwayWind.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Stopwatch.h"

namespace Ovra::BoneLib {
namespace {

// In metres and degrees. A figure that moves farther in one step was placed elsewhere, or hasn't been updated for long.
constexpr float JumpLength = 0.6f, JumpAngle = 75;

}  // namespace

// Tries BODY_SCALE on the node and all its ancestors before BASE is considered, so a BASE nearby
// can't hide a BODY_SCALE higher up. Without orBase the search ends after the first path.
SceneObject* FindBodyScale(SceneObject& node, bool orBase) {
    for (const char* path : {"MODEL_00/BODY_SCALE", "MODEL_00/BASE"}) {
        for (SceneObject* above = &node; above; above = above->Parent())
            if (SceneObject* found = above->At(path)) return found;
        if (!orBase) break;
    }
    return nullptr;
}

float BodyScaleOf(const Ref<SceneObject>& bodyScale) {
    const SceneObject* node = bodyScale;
    return node ? node->place.LocalScale().x : 1;
}

void SwayManager::OnWake() { BodyScale = FindBodyScale(*Host()); }

// Parents come before their children in swayBones, and the phases in OnLateStep follow this order.
void SwayManager::Gather(SceneObject& node) {
    for (SceneObject* child : node.Children()) {
        if (child->Part<SwayManager>()) continue;  // that manager moves the bones below it
        if (SwayBone* bone = child->Part<SwayBone>()) {
            bone->mgr = this;
            swayBones.push_back(bone);
        }
        Gather(*child);
    }
}

void SwayManager::Init(SceneObject& figure) {
    m_delta_time = FIXED_DELTA;
    if (Host()->Part<SwayBone>()) return;
    swayBones.clear();
    Gather(*Host());
    for (const Ref<SwayBone>& bone : swayBones) {
        // The path is looked up once and then cleared, so a later Init keeps the link it found.
        if (!bone->sideLinkPath.empty()) {
            SceneObject* neighbour = figure.Find(bone->sideLinkPath);
            bone->sideLink = neighbour ? neighbour->Get<SwayBone>() : nullptr;
            bone->sideLinkPath.clear();
        }
        if (bone->sideLink) bone->sideLink->sideLink2 = bone;
    }
    AdjustScaleLine(lineMoveLimit);
    AdjustScaleSideLine(sidelineMoveLimit);
    UpdateParameters();
    lastPosition_ = Place().Position();
    lastRotation_ = Place().Rotation();
}

void SwayManager::UpdateParameters() {
    if (!on) return;
    for (const Ref<SwayBone>& bone : swayBones) {
        if (bone->refParam != SwayBone::reftypes::Manager) continue;
        bone->stiffnessForce = stiffnessForce;
        bone->dragForce = dragForce;
        bone->followForce = followForce;
        bone->gravity = gravity;
    }
}

// Squared so that it can be compared with squared lengths: 0.1 at a body scale of 0.5 gives 0.05,
// stored as 0.0025.
void SwayManager::AdjustScaleLine(float val) {
    const float limit = BodyScaleOf(BodyScale) * val;
    sqrLineMoveLimit = limit * limit;
}
void SwayManager::AdjustScaleSideLine(float val) {
    const float limit = BodyScaleOf(BodyScale) * val;
    sqrSidelineMoveLimit = limit * limit;
}

void SwayManager::setActive(bool f) {
    for (const Ref<SwayBone>& bone : swayBones)
        if (bone) bone->Host()->SetActive(f);
}

// Both stored values are replaced before the comparison, so one jump is reported once. At a body
// scale of 0.5 a move of more than 0.3 counts.
bool SwayManager::HasJumped() {
    const Vector3 position = Place().Position(), before = std::exchange(lastPosition_, position);
    const Quaternion rotation = Place().Rotation(), turnedBefore = std::exchange(lastRotation_, rotation);
    return Maths::Distance(position, before) > JumpLength * BodyScaleOf(BodyScale) || Maths::Angle(rotation, turnedBefore) > JumpAngle;
}

void SwayManager::OnLateStep() {
    if (FigureTime::isHeld) return;
    const float dt = FrameTime::Delta();
    // Each step covers the share dt of the gap, so a single slow frame changes little: from 0.02,
    // a dt of 0.1 leads to 0.02 + 0.08 * 0.1 = 0.028 before clamping.
    m_delta_time = std::clamp(m_delta_time + (dt - m_delta_time) * dt, FIXED_DELTA, MAX_DELTA);
    if (!on || swayBones.empty()) return;
    const int64_t begin = Stopwatch::Timestamp();

    static std::vector<SwayBone*> bones;  // those that can sway
    bones.clear();
    for (const Ref<SwayBone>& bone : swayBones)
        if (SwayBone* there = bone; there && there->IsUsable()) bones.push_back(there);

    // After a jump, everything that sways moves with the figure and continues from there.
    if (HasJumped())
        for (SwayBone* bone : bones) bone->ResetTipPos();
    for (SwayBone* bone : bones) bone->CalcSideLineDistance();
    // Each phase is finished for all bones before the next starts, so CalcSideLineHit finds every
    // tip moved but not yet corrected by SwayHit.
    for (SwayBone* bone : bones) bone->curTipPos = bone->SwayMove(m_delta_time);
    for (SwayBone* bone : bones) bone->CalcSideLineHit();
    for (SwayBone* bone : bones) {
        bone->curTipPos = bone->SwayHit(bone->curTipPos);
        if (!bone->hitTwice) continue;
        const bool wasHit = bone->sphereHitF;
        bone->curTipPos = bone->SwayHit(bone->curTipPos);
        bone->sphereHitF |= wasHit;  // avoids trembling when the tip rests on a collider
    }
    for (SwayBone* bone : bones) bone->FinishRotate();
    // The time spent, as a share of a sixtieth of a second: 2 ms gives 0.12.
    updateSwayTime = float(Stopwatch::Timestamp() - begin) * 60 / Stopwatch::Frequency;
}

Vector3 SwayManager::GetWind(Vector3 position) const {
    Vector3 sum;
    for (const Ref<SwayWind>& wind : winds)
        if (wind) sum += wind->GetWind(position);
    return sum;
}

// A null wind empties the slot, since GetWind skips it.
bool SwayManager::SetWind(SwayWind* wind, int idx) {
    if (idx < 0 || idx >= WIND_MAX) return false;
    winds[idx] = wind;
    return true;
}

}  // namespace Ovra::BoneLib

DESCRIBE(Ovra::BoneLib::SwayManager, FIELDS(on, stiffnessForce, dragForce, followForce, gravity, lineMoveLimit, sidelineMoveLimit, fileName))

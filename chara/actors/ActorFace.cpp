// The part of CharacterActorBase that controls the face, and where the eyes look.
#include "chara/actors/CharacterActorBase.h"
#include "chara/runtime/Character.h"
#include "chara/runtime/EyeTracking.h"
#include "chara/runtime/FaceCtrl.h"
#include "engine/core/Maths.h"

namespace Ovra {

DESCRIBE_ENUM(CharacterEyeMode, None, Blink, Open, Close)
DESCRIBE_ENUM(CharacterLipMode, None, LipSync, Mumble, Open, Close, Corvault)

namespace {

// Gaze points lie on a plane at this distance, so an offset of LookDistance * tan(angle) turns the
// eyes by that angle.
constexpr float LookDistance = EyeTracking::frontDepth;
// How far the eyes can look sideways and up or down, measured on a plane at LookDistance.
const Vector2 LookLimit{LookDistance * std::tan(30 * Maths::ToRadians), LookDistance* std::tan(10 * Maths::ToRadians)};

// Converts between the eye node's axes (-x is forward) and axes with x sideways, y up and z forward.
Vector3 ToFace(Vector3 v) { return {-v.y, v.z, -v.x}; }
// The inverse of ToFace. Straight ahead, (0, 0, 1), becomes (-1, 0, 0), which is the eye node's
// forward axis.
Vector3 FromFace(Vector3 v) { return {-v.z, -v.x, v.y}; }
// The node's forward is its local -x, hence the opposite of Right, in world space.
Vector3 Ahead(const SceneObject& eye) { return -eye.place.Right(); }

}  // namespace

// ---- expression, mouth, cheeks, eyelids ----

void CharacterActorBase::SetExpression(int expressionId, bool isInterpolate) {
    expressionId_ = expressionId;
    FaceCtrl* face = chr_.GetFaceCtrl();
    if (!face) return;
    // Expression ids count from 1 and faces from 0: id 1 is face 0 and id 28 is face 27. Zero and
    // negative ids are passed on unchanged.
    const int index = expressionId > 0 ? expressionId - 1 : expressionId;
    if (isInterpolate) face->SetFace(index);
    else face->SetFaceDirectNow(index);
}

void CharacterActorBase::SetLipMode(CharacterLipMode mode, bool isInterpolate) {
    lipMode_ = mode;
    FaceCtrl* face = chr_.GetFaceCtrl();
    if (!face || mode <= CharacterLipMode::None || mode >= CharacterLipMode::Num) return;
    // Called for each valid mode, so that leaving Corvault switches the test lip off again.
    face->SetTestLipEnable(mode == CharacterLipMode::Corvault);
    if (mode == CharacterLipMode::Corvault) return face->SetTestLip(0);
    face->SetTalking(mode == CharacterLipMode::Mumble);
    // Only Open and Close can jump to their position. LipSync and Mumble ease the mouth shut even
    // when isInterpolate is false.
    const bool isOpen = mode == CharacterLipMode::Open, isAtOnce = !isInterpolate && (isOpen || mode == CharacterLipMode::Close);
    if (isAtOnce) face->SetLipOpenDirect(isOpen);
    else face->SetLipOpen(isOpen);
}

void CharacterActorBase::SetLip(int n) {
    if (FaceCtrl* face = chr_.GetFaceCtrl()) face->SetLip(n);
}

void CharacterActorBase::SetHoutLip(float value) {
    if (FaceCtrl* face = chr_.GetFaceCtrl()) face->SetTestLip(value);
}

// Passes level 2 or 0 straight to the face. cheekReddenLevel_ keeps what the overload with a level
// last stored.
void CharacterActorBase::SetCheekRedden(bool enable) {
    if (FaceCtrl* face = chr_.GetFaceCtrl()) face->SetCheek(enable ? 2 : 0);
}

void CharacterActorBase::SetCheekRedden(int level) {
    cheekReddenLevel_ = level;
    if (FaceCtrl* face = chr_.GetFaceCtrl()) face->SetCheek(level);
}

void CharacterActorBase::SetEyeMode(CharacterEyeMode mode, bool isInterpolate) {
    eyeMode_ = mode;
    FaceCtrl* face = chr_.GetFaceCtrl();
    if (!face) return;
    if (mode == CharacterEyeMode::Blink) face->SetLastEyesClose(false);
    // None and Num leave the blinking as it was, but the call below still opens the eyelids for
    // them, as for any mode other than Close.
    if (mode > CharacterEyeMode::None && mode < CharacterEyeMode::Num) face->eyesBlink = mode == CharacterEyeMode::Blink;
    const bool isClosed = mode == CharacterEyeMode::Close;
    if (isInterpolate) face->SetEyeClose(isClosed);
    else face->SetEyeCloseDirect(isClosed);
}

// ---- gaze ----

SceneObject* CharacterActorBase::EyeNode() const { return chr_.GetEyeNode(); }

void CharacterActorBase::AimEyes(Vector2 point) {
    if (EyeTracking* eyes = chr_.GetEyeTracking()) eyes->SetTarget(EyeTracking::eyedirtype::FaceRel, point.x, point.y);
}

void CharacterActorBase::SetEyeTarget(SceneObject* target, float duration) {
    const SceneObject* eye = EyeNode();
    if (!target || !eye) return;
    using enum CharacterEyeDirectionMode;
    // In these modes eyeLookAt_.current holds the direction of the look in progress, so the new
    // turn starts there without a jump. From any other mode it starts straight ahead.
    const bool isTurned = eyeDirMode_ == Interest || eyeDirMode_ == OneShot || eyeDirMode_ == Revert;
    eyeDirMode_ = Interest;
    eyeDirRate_ = eyeTargetPos_ = {};
    eyeLookAt_.target = target;
    eyeLookAt_.duration = duration;
    eyeLookAt_.time = 0;
    if (!isTurned) eyeLookAt_.current = Ahead(*eye);
    eyeLookAt_.start = eyeLookAt_.current;
    eyeLookAt_.goal = Maths::Normalize(target->place.Position() - eye->place.Position());
}

void CharacterActorBase::SetEyeTargetOneShot(SceneObject* target, float duration) {
    SetEyeTarget(target, duration);
    // SetEyeTarget has already worked out the goal. In this mode execute_eye_control doesn't renew
    // it, so the eyes keep the direction even if the target moves.
    eyeDirMode_ = CharacterEyeDirectionMode::OneShot;
}

void CharacterActorBase::SetEyeDirectionByRate(float hRate, float vRate) {
    eyeDirRate_ = {hRate, vRate};
    // A rate of 1 reaches the limit of 30 degrees sideways. The rate scales the offset on the
    // plane and not the angle, so 0.5 gives about 16 degrees. A positive vRate gives a negative y.
    eyeTargetPos_ = {LookLimit.x * std::clamp(hRate, -1.0f, 1.0f), -LookLimit.y * std::clamp(vRate, -1.0f, 1.0f)};
    eyeDirMode_ = CharacterEyeDirectionMode::Rate;
}

void CharacterActorBase::StopEyeDirectionControl(float duration) {
    const SceneObject* eye = EyeNode();
    if (!eye) return;
    eyeDirRate_ = eyeTargetPos_ = {};
    eyeLookAt_.target = nullptr;
    eyeLookAt_.duration = duration;
    eyeLookAt_.time = 0;
    // Without a look in progress there is nothing to turn back from, so the eyes go straight ahead
    // at once and duration has no effect.
    if (eyeDirMode_ == CharacterEyeDirectionMode::Off || eyeDirMode_ == CharacterEyeDirectionMode::Rate) {
        eyeDirMode_ = CharacterEyeDirectionMode::Off;
        return AimEyes({});
    }
    eyeDirMode_ = CharacterEyeDirectionMode::Revert;
    // The movement starts at the present visible direction, which is limited to the eyes' range.
    Vector3 seen = ToFace(eye->place.DirectionToLocal(eyeLookAt_.current));
    // The lower bound avoids a division by zero when the direction is square to forward. The sign
    // of z is kept, so a direction behind her stays behind.
    seen = seen / std::max(std::abs(seen.z), 1e-6f);
    const float yaw = std::clamp(std::atan2(seen.x, seen.z) * Maths::ToDegrees, EyeTrackParam::EyeDirLimRight, EyeTrackParam::EyeDirLimLeft);
    const float pitch =
        std::clamp(-std::atan2(seen.y, std::hypot(seen.x, seen.z)) * Maths::ToDegrees, EyeTrackParam::EyeDirLimDown, EyeTrackParam::EyeDirLimUp);
    // Turns straight ahead by the limited angles, then converts to the eye's axes and to world
    // space. Setting start and current alike lets look_at begin exactly here.
    eyeLookAt_.start = eyeLookAt_.current = eye->place.DirectionToWorld(FromFace(Maths::Euler(pitch, yaw, 0) * Vector3(0, 0, 1)));
    eyeLookAt_.goal = Ahead(*eye);
}

void CharacterActorBase::execute_eye_control(float delta_time) {
    const SceneObject* eye = EyeNode();
    switch (eyeDirMode_) {
        case CharacterEyeDirectionMode::Interest:
            if (!eye || !eyeLookAt_.target) return;
            // The goal is renewed on each call, since both the target and her head can move.
            eyeLookAt_.goal = Maths::Normalize(eyeLookAt_.target->place.Position() - eye->place.Position());
            return look_at(delta_time);
        case CharacterEyeDirectionMode::OneShot:
            if (eye && eyeLookAt_.target) look_at(delta_time);
            return;
        case CharacterEyeDirectionMode::Off:
        case CharacterEyeDirectionMode::Rate: return AimEyes(eyeTargetPos_ + (eyeGlances_ ? eyeGlances_->After(delta_time) : Vector2()));
        case CharacterEyeDirectionMode::Revert:
            // look_at caps the time at the duration, so this test is met once the turn is done. A
            // duration of 0 or less ends it on the first call.
            if (eyeLookAt_.duration <= eyeLookAt_.time) {
                eyeDirMode_ = CharacterEyeDirectionMode::Off;
                return AimEyes({});
            }
            if (!eye) return;
            eyeLookAt_.goal = Ahead(*eye);
            return look_at(delta_time);
        default: return;
    }
}

void CharacterActorBase::look_at(float delta_time) {
    auto& look = eyeLookAt_;
    // Starts fast and slows down toward the goal.
    const float rest = look.duration <= 0 ? 0 : 1 - Maths::Clamp01(look.time / look.duration), weight = 1 - rest * rest * rest * rest;
    // Turns from the fixed start and not from the last direction, so the share of the way depends
    // on time alone. Halfway through, rest is 0.5 and weight 1 - 0.0625 = 0.9375, so a turn of 40
    // degrees has covered 37.5.
    look.current = Maths::Normalize(Maths::TurnToward(look.start, look.goal, weight * Maths::Angle(look.start, look.goal)));
    const Vector3 seen = ToFace(EyeNode()->place.DirectionToLocal(look.current));
    // Stretches the direction until its depth is LookDistance: (0.3, 0.1, 0.6) becomes 0.5 and
    // about 0.17 times LookDistance.
    AimEyes(Vector2(seen) * (LookDistance / std::max(std::abs(seen.z), 1e-6f)));
    // Once the time has reached the duration the weight stays 1, and in Interest mode the eyes
    // then follow the target without delay.
    look.time = std::min(look.time + delta_time, look.duration);
}

}  // namespace Ovra

/*
 * Each step places the component's own object at the point to look at, measures the direction to
 * it as seen from the eye node, and shifts the eye textures by the limited angles. Init has to
 * supply the model first; without an eye node OnStep does nothing. SetTarget chooses the point,
 * and the material setters choose what is shifted.
 */
#include "chara/runtime/EyeTracking.h"

#include "chara/model/DanceIdolInfo.h"
#include "chara/model/JointBodyHead.h"
#include "engine/core/Maths.h"
#include "engine/draw/Shape.h"

namespace Ovra {
namespace {
constexpr float ChestDistance = 100;
}

void EyeTracking::Init(const Live::DanceIdolInfo& info0) {
    model_ = info0.model;
    if (const auto joint = model_.lock()) {
        eyeBase_ = joint->Eye;
        if (SceneObject* eyes = joint->body ? joint->body->Find("obj_head_GP/eyes") : nullptr) rendEye_ = eyes->Get<Shape>();
    }
    type_ = eyedirtype::Front;
    initf_ = true;
}

void EyeTracking::SetTarget(eyedirtype type0, float offX0, float offY0) {
    type_ = type0;
    // Other types keep the old offsets, so GetOffset can return values that have no effect at
    // present.
    if (type_ == eyedirtype::Fixed || type_ == eyedirtype::FaceRel) {
        offX_ = offX0;
        offY_ = offY0;
    }
}

void EyeTracking::SetMaterials(Material* material_eyeR, Material* material_eyeL) {
    eyeMats_ = {material_eyeR, material_eyeL};
    useEyeMats_ = true;
}

void EyeTracking::SetMaterial(Material* material_eye) {
    eyeMats_ = {material_eye};
    useEyeMats_ = true;
}

void EyeTracking::SetVisible(bool sw) {
    if (Host()->IsActive() != sw) Host()->SetActive(sw);
}

// Needs eyeBase_, which OnStep checks before. If a camera or joint is missing, the object stays at
// its last position.
void EyeTracking::PlaceTarget() {
    const auto joint = model_.lock();
    const float height = eyeBase_->place.Position().y;
    switch (type_) {
        case eyedirtype::Front: return Place().SetPosition({0, height, frontDepth});
        case eyedirtype::Camera:
            if (SceneObject* camera = liveCamera ? liveCamera() : nullptr) Place().SetPosition(camera->place.Position());
            return;
        case eyedirtype::RFinger:
            if (joint && joint->RFinger) Place().SetPosition(joint->RFinger->place.Position());
            return;
        case eyedirtype::BustDir:
            if (joint && joint->Mune2) Place().SetPosition(joint->Mune2->place.Position() + joint->Mune2->place.Up() * ChestDistance);
            return;
        // With the eyes at height 1.5 and offY_ 0.2, the target's y is 3.2.
        case eyedirtype::Fixed: return Place().SetPosition({offX_, 2 * height + offY_, frontDepth});
        // In eyeBase_'s space -x is forward, so the sideways offset goes to y and the upward one
        // to z. An offX_ of 20 gives -45 degrees in OnStep, which is limited to -30.
        case eyedirtype::FaceRel: return Place().SetPosition(eyeBase_->place.PointToWorld({-frontDepth, -offX_, offY_}));
    }
}

void EyeTracking::OnStep() {
    if (!initf_ || !eyeBase_) return;
    PlaceTarget();

    // The face looks along eyeBase_'s -x.
    using P = EyeTrackParam;
    const Vector3 target = eyeBase_->place.PointToLocal(Place().Position());
    // Negating x makes straight ahead 0 degrees. A target behind her exceeds 90 degrees and so
    // ends at a limit.
    eye_rx = std::clamp(std::atan2(target.y, -target.x) * Maths::ToDegrees, P::EyeDirLimRight, P::EyeDirLimLeft);
    eye_ry = std::clamp(std::atan2(target.z, -target.x) * Maths::ToDegrees, P::EyeDirLimDown, P::EyeDirLimUp);

    static const NameId textures[] = {"_MainTex", "_SubTex"};
    // At the limit of 30 degrees the texture moves by -0.12. With on false the offset is zero, but
    // the angles are still updated.
    const Vector2 offset = on ? Vector2(eye_rx, eye_ry) * -P::EyeDirScale : Vector2();
    const auto move = [&](Material* material) {
        if (!material) return;
        for (const NameId texture : textures) {
            material->SetOffset(texture, offset);
            if (on) material->SetTiling(texture, {scale, scale});
        }
    };
    if (useEyeMats_) {
        for (const Ref<Material>& material : eyeMats_) move(material);
    } else if (rendEye_) {
        for (size_t i = 0; i < std::min<size_t>(2, rendEye_->Materials().size()); ++i) move(rendEye_->Materials()[i]);
    }
}

}  // namespace Ovra

DESCRIBE(Ovra::EyeTracking)

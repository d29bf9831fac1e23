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
    model = info0.model;
    if (const auto joint = model.lock()) {
        eye_base = joint->Eye;
        if (SceneObject* eyes = joint->body ? joint->body->Find("obj_head_GP/eyes") : nullptr) rendEye = eyes->Get<Shape>();
    }
    type = eyedirtype::Front;
    initf = true;
}

void EyeTracking::SetTarget(eyedirtype type0, float offX0, float offY0) {
    type = type0;
    if (type == eyedirtype::Fixed || type == eyedirtype::FaceRel) {
        offX = offX0;
        offY = offY0;
    }
}

void EyeTracking::SetMaterials(Material* material_eyeR, Material* material_eyeL) {
    eyeMats = {material_eyeR, material_eyeL};
    useEyeMats = true;
}

void EyeTracking::SetMaterial(Material* material_eye) {
    eyeMats = {material_eye};
    useEyeMats = true;
}

void EyeTracking::SetVisible(bool sw) {
    if (Host()->IsActive() != sw) Host()->SetActive(sw);
}

void EyeTracking::PlaceTarget() {
    const auto joint = model.lock();
    const float height = eye_base->place.Position().y;
    switch (type) {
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
        case eyedirtype::Fixed: return Place().SetPosition({offX, 2 * height + offY, frontDepth});
        case eyedirtype::FaceRel: return Place().SetPosition(eye_base->place.PointToWorld({-frontDepth, -offX, offY}));
    }
}

void EyeTracking::OnStep() {
    if (!initf || !eye_base) return;
    PlaceTarget();

    // The face looks along the anchor's -x.
    using P = EyeTrackParam;
    const Vector3 target = eye_base->place.PointToLocal(Place().Position());
    eye_rx = std::clamp(std::atan2(target.y, -target.x) * Maths::ToDegrees, P::EyeDirLimRight, P::EyeDirLimLeft);
    eye_ry = std::clamp(std::atan2(target.z, -target.x) * Maths::ToDegrees, P::EyeDirLimDown, P::EyeDirLimUp);

    static const NameId textures[] = {"_MainTex", "_SubTex"};
    const Vector2 offset = on ? Vector2(eye_rx, eye_ry) * -P::EyeDirScale : Vector2();
    const auto move = [&](Material* material) {
        if (!material) return;
        for (const NameId texture : textures) {
            material->SetOffset(texture, offset);
            if (on) material->SetTiling(texture, {scale, scale});
        }
    };
    if (useEyeMats) {
        for (const Ref<Material>& material : eyeMats) move(material);
    } else if (rendEye) {
        for (size_t i = 0; i < std::min<size_t>(2, rendEye->Materials().size()); ++i) move(rendEye->Materials()[i]);
    }
}

}  // namespace Ovra

DESCRIBE(Ovra::EyeTracking)

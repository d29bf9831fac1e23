/*
 * Keeps a copy of an object's local and world placement, with its parent's, and computes one from
 * the other without touching the scene. Setting a world value updates the local ones, and setting
 * a local value or the parent updates the world ones, so both sides agree after each of these
 * calls.
 */
#include "chara/model/CheapTransform.h"

#include "engine/core/SceneObject.h"

// Reads both sides from the node, so nothing is calculated here. The parent's scale isn't read
// from the scene; the caller must supply it.
void CheapTransform::Set(const SceneObject& node, float scale) {
    localPosition_ = node.place.LocalPosition();
    localRotation_ = node.place.LocalRotation();
    worldPosition_ = node.place.Position();
    worldRotation_ = node.place.Rotation();
    invWorldRotation_ = Maths::Inverse(worldRotation_);
    const SceneObject* parent = node.Parent();
    parentPosition_ = parent ? parent->place.Position() : Vector3();
    parentRotation_ = parent ? parent->place.Rotation() : Quaternion();
    SetParentScale(scale);
}

void CheapTransform::SetParent(Vector3 position, Quaternion rotation, float scale) {
    parentPosition_ = position;
    parentRotation_ = rotation;
    SetParentScale(scale);
    // The local values are kept, so the object moves along with its parent.
    CalcLocal2World();
}

void CheapTransform::SetParentScale(float scale) {
    parentScale_ = scale;
    // A scale of 0 or less gives the inverse 0, which avoids a division by zero; local positions
    // calculated from world ones then become 0.
    parentScaleInv_ = scale > 0 ? 1 / scale : 0;
}

void CheapTransform::SetPosition(Vector3 value) {
    worldPosition_ = value;
    CalcWorld2Local();
}
void CheapTransform::SetRotation(Quaternion value) {
    worldRotation_ = value;
    CalcWorld2Local();
}
void CheapTransform::SetLocalPosition(Vector3 value) {
    localPosition_ = value;
    CalcLocal2World();
}
void CheapTransform::SetLocalRotation(Quaternion value) {
    localRotation_ = value;
    CalcLocal2World();
}

void CheapTransform::CalcWorld2Local() {
    const Quaternion back = Maths::Inverse(parentRotation_);
    invWorldRotation_ = Maths::Inverse(worldRotation_);
    localRotation_ = back * worldRotation_;
    // Undoes CalcLocal2World in reverse order: shift, rotation, scale. With an unrotated parent at
    // x = 10 and scale 2, world x = 14 gives (14 - 10) * 0.5 = 2, and 2 * 2 + 10 leads back to 14.
    localPosition_ = (back * (worldPosition_ - parentPosition_)) * parentScaleInv_;
}

void CheapTransform::CalcLocal2World() {
    // The parent's rotation stands on the left; quaternion products depend on the order.
    worldRotation_ = parentRotation_ * localRotation_;
    invWorldRotation_ = Maths::Inverse(worldRotation_);
    worldPosition_ = parentRotation_ * (localPosition_ * parentScale_) + parentPosition_;
}

// A copy of a node's position and rotation, for computing without changing the scene. The parent's scale must be equal on all axes.
#pragma once
#include "engine/core/Maths.h"

class SceneObject;

class CheapTransform {
public:
    CheapTransform() = default;
    CheapTransform(const SceneObject& node, float scale) { Set(node, scale); }
    void Set(const SceneObject& node, float scale);
    void SetParent(Vector3 position, Quaternion rotation, float scale);  // moves the parent, and the node with it

    Vector3 position() const { return worldPosition_; }
    Quaternion rotation() const { return worldRotation_; }
    Vector3 eulerAngles() const { return Maths::EulerAngles(worldRotation_); }
    Vector3 localPosition() const { return localPosition_; }
    Quaternion localRotation() const { return localRotation_; }
    Vector3 localEulerAngles() const { return Maths::EulerAngles(localRotation_); }
    void SetPosition(Vector3 value);
    void SetRotation(Quaternion value);
    void SetLocalPosition(Vector3 value);
    void SetLocalRotation(Quaternion value);

    // Conversions of vectors and points apply the parent's scale; the two matrices and conversions of directions ignore it.
    Matrix localToWorldMatrix() const { return Maths::Transform(worldPosition_, worldRotation_, {1, 1, 1}); }
    Matrix worldToLocalMatrix() const { return Maths::Inverse(localToWorldMatrix()); }

    Vector3 TransformDirection(Vector3 d) const { return worldRotation_ * d; }
    Vector3 TransformVector(Vector3 v) const { return worldRotation_ * (v * parentScale_); }
    Vector3 TransformPoint(Vector3 p) const { return TransformVector(p) + worldPosition_; }
    Vector3 InverseTransformDirection(Vector3 d) const { return invWorldRotation_ * d; }
    Vector3 InverseTransformVector(Vector3 v) const { return (invWorldRotation_ * v) * parentScaleInv_; }
    Vector3 InverseTransformPoint(Vector3 p) const { return InverseTransformVector(p - worldPosition_); }

private:
    void SetParentScale(float scale);
    void CalcWorld2Local();
    void CalcLocal2World();

    Vector3 parentPosition_, localPosition_, worldPosition_;
    Quaternion parentRotation_, localRotation_, worldRotation_, invWorldRotation_;
    float parentScale_ = 1, parentScaleInv_ = 1;
};

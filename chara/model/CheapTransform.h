// The place of a node as plain numbers, to be moved about without touching the scene. Its parent has one scale for all axes.
#pragma once
#include "engine/core/Maths.h"

class SceneObject;

class CheapTransform {
public:
    CheapTransform() = default;
    CheapTransform(const SceneObject& node, float scale) { Set(node, scale); }
    void Set(const SceneObject& node, float scale);
    void SetParent(Vector3 position, Quaternion rotation, float scale);  // the node goes along

    Vector3 position() const { return m_world_position; }
    Quaternion rotation() const { return m_world_rotation; }
    Vector3 eulerAngles() const { return Maths::EulerAngles(m_world_rotation); }
    Vector3 localPosition() const { return m_local_position; }
    Quaternion localRotation() const { return m_local_rotation; }
    Vector3 localEulerAngles() const { return Maths::EulerAngles(m_local_rotation); }
    void SetPosition(Vector3 value);
    void SetRotation(Quaternion value);
    void SetLocalPosition(Vector3 value);
    void SetLocalRotation(Quaternion value);

    // These leave the parent's scale out; the conversions below take it in.
    Matrix localToWorldMatrix() const { return Maths::Transform(m_world_position, m_world_rotation, {1, 1, 1}); }
    Matrix worldToLocalMatrix() const { return Maths::Inverse(localToWorldMatrix()); }

    Vector3 TransformDirection(Vector3 d) const { return m_world_rotation * d; }
    Vector3 TransformVector(Vector3 v) const { return m_world_rotation * (v * m_parent_scale); }
    Vector3 TransformPoint(Vector3 p) const { return TransformVector(p) + m_world_position; }
    Vector3 InverseTransformDirection(Vector3 d) const { return m_inv_world_rotation * d; }
    Vector3 InverseTransformVector(Vector3 v) const { return (m_inv_world_rotation * v) * m_parent_scale_inv; }
    Vector3 InverseTransformPoint(Vector3 p) const { return InverseTransformVector(p - m_world_position); }

private:
    void SetParentScale(float scale);
    void CalcWorld2Local();
    void CalcLocal2World();

    Vector3 m_parent_position, m_local_position, m_world_position;
    Quaternion m_parent_rotation, m_local_rotation, m_world_rotation, m_inv_world_rotation;
    float m_parent_scale = 1, m_parent_scale_inv = 1;
};

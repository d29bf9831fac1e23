#include "chara/model/CheapTransform.h"

#include "engine/core/SceneObject.h"

void CheapTransform::Set(const SceneObject& node, float scale) {
    m_local_position = node.place.LocalPosition();
    m_local_rotation = node.place.LocalRotation();
    m_world_position = node.place.Position();
    m_world_rotation = node.place.Rotation();
    m_inv_world_rotation = Maths::Inverse(m_world_rotation);
    const SceneObject* parent = node.Parent();
    m_parent_position = parent ? parent->place.Position() : Vector3();
    m_parent_rotation = parent ? parent->place.Rotation() : Quaternion();
    SetParentScale(scale);
}

void CheapTransform::SetParent(Vector3 position, Quaternion rotation, float scale) {
    m_parent_position = position;
    m_parent_rotation = rotation;
    SetParentScale(scale);
    CalcLocal2World();
}

void CheapTransform::SetParentScale(float scale) {
    m_parent_scale = scale;
    m_parent_scale_inv = scale > 0 ? 1 / scale : 0;
}

void CheapTransform::SetPosition(Vector3 value) {
    m_world_position = value;
    CalcWorld2Local();
}
void CheapTransform::SetRotation(Quaternion value) {
    m_world_rotation = value;
    CalcWorld2Local();
}
void CheapTransform::SetLocalPosition(Vector3 value) {
    m_local_position = value;
    CalcLocal2World();
}
void CheapTransform::SetLocalRotation(Quaternion value) {
    m_local_rotation = value;
    CalcLocal2World();
}

void CheapTransform::CalcWorld2Local() {
    const Quaternion back = Maths::Inverse(m_parent_rotation);
    m_inv_world_rotation = Maths::Inverse(m_world_rotation);
    m_local_rotation = back * m_world_rotation;
    m_local_position = (back * (m_world_position - m_parent_position)) * m_parent_scale_inv;
}

void CheapTransform::CalcLocal2World() {
    m_world_rotation = m_parent_rotation * m_local_rotation;
    m_inv_world_rotation = Maths::Inverse(m_world_rotation);
    m_world_position = m_parent_rotation * (m_local_position * m_parent_scale) + m_parent_position;
}

// A node inserted between a bone and its parent, to turn the bone in addition to its motion.
#pragma once
#include "engine/core/SceneObject.h"

namespace Ovra::CharaInternal::IK {

struct IKNode {
    Ref<SceneObject> node;  // next to the bone while detached
    Ref<SceneObject> parent, child;
    Vector3 init_child_local_translation;
    Quaternion init_child_local_rotation;  // the bone's rest

    explicit IKNode(std::string name) : node(SceneObject::Create(std::move(name))) {}
    void Attach(SceneObject* bone);  // the bone keeps its place in the world
    void Detach();
    void ResetNodeTransform();  // unturned
};

}  // namespace Ovra::CharaInternal::IK

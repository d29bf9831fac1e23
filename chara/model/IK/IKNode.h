// A node put between a bone and its parent, so that the bone can be turned beside its motion.
#pragma once
#include "engine/core/SceneObject.h"

namespace Ovra::CharaInternal::IK {

struct IKNode {
    Ref<SceneObject> node;  // lies beside the bone while detached
    Ref<SceneObject> parent, child;
    Vector3 init_child_local_translation;
    Quaternion init_child_local_rotation;  // the bone's rest

    explicit IKNode(std::string name) : node(SceneObject::Create(std::move(name))) {}
    void Attach(SceneObject* bone);  // which keeps its place in the world
    void Detach();
    void ResetNodeTransform();  // unturned
};

}  // namespace Ovra::CharaInternal::IK

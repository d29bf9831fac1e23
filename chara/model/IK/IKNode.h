// A node inserted between a bone and its parent, to turn the bone independently of its motion.
#pragma once
#include "engine/core/SceneObject.h"

namespace Ovra::CharaInternal::IK {

struct IKNode {
    Ref<SceneObject> node;  // the inserted node; a sibling of the bone after Detach
    Ref<SceneObject> parent, child;
    Vector3 init_child_local_translation;
    Quaternion init_child_local_rotation;  // the bone's rotation when it was attached, used as its rest rotation

    explicit IKNode(std::string name) : node(SceneObject::Create(std::move(name))) {}
    void Attach(SceneObject* bone);  // the bone keeps its place in the world
    void Detach();
    void ResetNodeTransform();  // puts the node back at the bone's place, without rotation
};

}  // namespace Ovra::CharaInternal::IK

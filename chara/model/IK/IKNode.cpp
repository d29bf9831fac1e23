/*
 * Slips a helper node between a bone and its parent: the node takes over the bone's local
 * position, the bone keeps its local rotation, and Detach folds both rotations back into the bone.
 */
#include "chara/model/IK/IKNode.h"

#include "engine/core/Maths.h"

namespace Ovra::CharaInternal::IK {

void IKNode::Attach(SceneObject* bone) {
    child = bone;
    parent = bone->Parent();
    init_child_local_translation = bone->place.LocalPosition();
    init_child_local_rotation = bone->place.LocalRotation();
    node->SetParent(parent);
    ResetNodeTransform();
    // The bone's local rotation stays as it was under a node without rotation, so only its
    // position must be cleared.
    bone->SetParent(node, false);
    bone->place.SetLocalPosition({});
}

void IKNode::Detach() {
    if (!child || !parent) return;
    // Read before the bone leaves the node, so the bone keeps the pose it was turned to.
    const Quaternion rotation = node->place.LocalRotation() * child->place.LocalRotation();
    child->SetParent(parent, false);
    child->place.SetLocalPosition(init_child_local_translation);
    child->place.SetLocalRotation(rotation);
}

void IKNode::ResetNodeTransform() {
    node->place.SetLocalPosition(init_child_local_translation);
    node->place.SetLocalRotation({});
    node->place.SetLocalScale({1, 1, 1});
}

}  // namespace Ovra::CharaInternal::IK

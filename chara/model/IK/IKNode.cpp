#include "chara/model/IK/IKNode.h"

namespace Ovra::CharaInternal::IK {

void IKNode::Attach(SceneObject* bone) {
    child = bone;
    parent = bone->Parent();
    init_child_local_translation = bone->place.LocalPosition();
    init_child_local_rotation = bone->place.LocalRotation();
    node->SetParent(parent);
    ResetNodeTransform();
    bone->SetParent(node);
}

void IKNode::Detach() {
    if (!child || !parent) return;
    child->SetParent(parent);
    child->place.SetLocalPosition(init_child_local_translation);
}

void IKNode::ResetNodeTransform() {
    node->place.SetLocalPosition(init_child_local_translation);
    node->place.SetLocalRotation({});
    node->place.SetLocalScale({1, 1, 1});
}

}  // namespace Ovra::CharaInternal::IK

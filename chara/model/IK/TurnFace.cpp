/*
 * Turns the head, neck and two chest bones toward a target through one inserted IKNode per bone.
 * Create finds the bones and must run first, as the nodes exist only from then on. Execute reads
 * the target's place, stores weighted angles for the four bones, and then writes the nodes'
 * rotations, leaving the bones' own rotations to their motion.
 */
#include "chara/model/IK/TurnFace.h"

#include <array>

#include "chara/model/IK/TRS.h"

namespace Ovra::CharaInternal::IK {

namespace {

constexpr Vector3 Right{1, 0, 0}, Up{0, 1, 0}, Forward{0, 0, 1};

// The vector from the bone's parent to a point, in the axes that the bone has at rest.
Vector3 WayTo(Vector3 point, const IKNode& node) {
    // Starting from the parent and the stored rest rotation leaves out the node's own turn, so
    // last frame's result for this bone doesn't feed back into its angle.
    const TRS parent{node.parent->place.Position(), node.parent->place.Rotation()};
    return (parent * TRS{{}, node.init_child_local_rotation}).inverse().transformPosition(point);
}

float Degrees(float y, float x) { return std::atan2(y, x) * Maths::ToDegrees; }

}  // namespace

void TurnFace::Weight::Normalize() {
    head = Maths::Clamp01(head);
    pitch = Maths::Clamp01(pitch);
}

void TurnFace::Weights::Normalize() {
    for (Weight* weight : {&atama, &kubi, &mune2, &mune1}) weight->Normalize();
}

void TurnFace::Create() {
    kubi_ = figure_->FindBelow("KUBI");
    mune2_ = figure_->FindBelow("MUNE2");
    mune1_ = figure_->FindBelow("MUNE1");
    atama_ = figure_->FindBelow("ATAMA");
    nodes_.emplace();
    weights_.Default();
    angleRange_.Default();
    Attach();
}

void TurnFace::Attach() {
    // A second Attach would record the inserted node as the bone's parent and then hang the node
    // below itself.
    if (isAttached_) return;
    nodes_->mune1.Attach(mune1_);
    nodes_->mune2.Attach(mune2_);
    nodes_->kubi.Attach(kubi_);
    nodes_->atama.Attach(atama_);
    isAttached_ = true;
}

void TurnFace::Detach() {
    if (!isAttached_) return;
    isAttached_ = false;
    for (IKNode* node : {&nodes_->mune1, &nodes_->mune2, &nodes_->kubi, &nodes_->atama}) node->Detach();
}

void TurnFace::SetActive(bool value) {
    isActive_ = value;
    // Runs for both values, so switching off removes the last turn at once, and switching on
    // starts without one.
    for (IKNode* node : {&nodes_->mune1, &nodes_->mune2, &nodes_->kubi, &nodes_->atama}) node->ResetNodeTransform();
}

void TurnFace::Execute(float) {
    if (!isAttached_ || !isActive_ || !lookTarget_) return;
    const Vector3 point = lookTarget_->place.Position();

    // Computes all angles first, as turning one bone moves the next.
    const Vector3 way = WayTo(point, nodes_->atama);
    // Both angles are 0 when the target lies along negative X. For way = (-1, 1, 0) and weight 1,
    // Degrees(-1, 1) is -45, so head becomes 45.
    angles_.atama.head = -Degrees(-way.y, -way.x) * weights_.atama.head;
    angles_.atama.pitch = -Degrees(way.z, Maths::Length(Vector2(way.x, way.y))) * weights_.atama.pitch;
    struct Lower {
        IKNode& node;
        Angle& angle;
        const Weight& weight;
    };
    const std::array<Lower, 3> lower{{{nodes_->kubi, angles_.kubi, weights_.kubi},
                                      {nodes_->mune2, angles_.mune2, weights_.mune2},
                                      {nodes_->mune1, angles_.mune1, weights_.mune1}}};
    for (const Lower& bone : lower) {
        const Vector3 way = WayTo(point, bone.node);
        // These bones count from positive Y instead, so their arguments and turning axes differ
        // from the head's.
        bone.angle = {Degrees(way.z, way.y) * bone.weight.head, Degrees(way.x, Maths::Length(Vector2(way.y, way.z))) * bone.weight.pitch};
    }

    // The bone is turned from its rest position; its motion is ignored.
    const auto turn = [](IKNode& node, const Quaternion& by) {
        // Node times child then gives rest * by, which cancels the motion. With weights of 0 the
        // bone is held at rest, not released to its motion.
        node.node->place.SetLocalRotation(node.init_child_local_rotation * by * Maths::Inverse(node.child->place.LocalRotation()));
    };
    turn(nodes_->atama, Maths::AngleAxis(-angles_.atama.head, Forward) * Maths::AngleAxis(-angles_.atama.pitch, Up));
    for (const Lower& bone : lower) turn(bone.node, Maths::AngleAxis(bone.angle.head, Right) * Maths::AngleAxis(-bone.angle.pitch, Forward));
}

}  // namespace Ovra::CharaInternal::IK

#include "chara/model/IK/TurnFace.h"

#include <array>

#include "chara/model/IK/TRS.h"

namespace Ovra::CharaInternal::IK {

namespace {

constexpr Vector3 Right{1, 0, 0}, Up{0, 1, 0}, Forward{0, 0, 1};

// The way to a point as the bone sees it at rest, from where its parent is.
Vector3 WayTo(Vector3 point, const IKNode& node) {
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
    kubi = figure_->FindBelow("KUBI");
    mune2 = figure_->FindBelow("MUNE2");
    mune1 = figure_->FindBelow("MUNE1");
    atama = figure_->FindBelow("ATAMA");
    nodes.emplace();
    weights.Default();
    angle_range.Default();
    Attach();
}

void TurnFace::Attach() {
    if (is_attached) return;
    nodes->mune1.Attach(mune1);
    nodes->mune2.Attach(mune2);
    nodes->kubi.Attach(kubi);
    nodes->atama.Attach(atama);
    is_attached = true;
}

void TurnFace::Detach() {
    if (!is_attached) return;
    is_attached = false;
    for (IKNode* node : {&nodes->mune1, &nodes->mune2, &nodes->kubi, &nodes->atama}) node->Detach();
}

void TurnFace::SetActive(bool value) {
    is_active = value;
    for (IKNode* node : {&nodes->mune1, &nodes->mune2, &nodes->kubi, &nodes->atama}) node->ResetNodeTransform();
}

void TurnFace::Execute(float) {
    if (!is_attached || !is_active || !look_target) return;
    const Vector3 point = look_target->place.Position();

    // All angles first: turning one bone moves the next.
    const Vector3 way = WayTo(point, nodes->atama);
    angles.atama.head = -Degrees(-way.y, -way.x) * weights.atama.head;
    angles.atama.pitch = -Degrees(way.z, Maths::Length(Vector2(way.x, way.y))) * weights.atama.pitch;
    struct Lower {
        IKNode& node;
        Angle& angle;
        const Weight& weight;
    };
    const std::array<Lower, 3> lower{{{nodes->kubi, angles.kubi, weights.kubi},
                                      {nodes->mune2, angles.mune2, weights.mune2},
                                      {nodes->mune1, angles.mune1, weights.mune1}}};
    for (const Lower& bone : lower) {
        const Vector3 way = WayTo(point, bone.node);
        bone.angle = {Degrees(way.z, way.y) * bone.weight.head, Degrees(way.x, Maths::Length(Vector2(way.y, way.z))) * bone.weight.pitch};
    }

    // The bone then stands at its rest, turned, whatever its motion does.
    const auto turn = [](IKNode& node, const Quaternion& by) {
        node.node->place.SetLocalRotation(node.init_child_local_rotation * by * Maths::Inverse(node.child->place.LocalRotation()));
    };
    turn(nodes->atama, Maths::AngleAxis(-angles.atama.head, Forward) * Maths::AngleAxis(-angles.atama.pitch, Up));
    for (const Lower& bone : lower)
        turn(bone.node, Maths::AngleAxis(bone.angle.head, Right) * Maths::AngleAxis(-bone.angle.pitch, Forward));
}

}  // namespace Ovra::CharaInternal::IK

// Turns a figure's head toward a target, and also its neck and chest if they have weights.
//
//   TurnFace face(figure);
//   face.Create();
//   face.SetLookTarget(target);
//   face.SetActive(true);
//   face.Execute(delta);  // each frame
//
// It inserts nodes into the skeleton: code that finds bones by their paths (binding of motions, CharacterMotion) must detach it first.
#pragma once
#include <optional>

#include "chara/model/IK/IKNode.h"

namespace Ovra::CharaInternal::IK {

class TurnFace {
public:
    struct Angle {
        float head = 0, pitch = 0;  // in degrees; head: to the side, pitch: up or down
    };
    struct Angles {
        Angle atama, kubi, mune2, mune1;  // head, neck, upper and lower chest
        void Clear() { *this = {}; }
    };
    struct Weight {
        float head = 0, pitch = 0;
        void Normalize();  // limits both to 0..1
    };
    struct Weights {
        Weight atama, kubi, mune2, mune1;
        void Reset() { *this = {.atama = {1, 1}}; }
        void Default() { Reset(); }
        void SetAtama(Weight w) { atama = w; }
        void SetKubi(Weight w) { kubi = w; }
        void SetMune2(Weight w) { mune2 = w; }
        void SetMune1(Weight w) { mune1 = w; }
        void Normalize();
    };
    struct MinMax {
        float min = 0, max = 0;
    };
    struct AngleRange {
        float head = 0;  // largest angle to either side
        MinMax pitch;
        void Default() { *this = {90, {-90, 90}}; }
    };

    explicit TurnFace(SceneObject* figure) : figure_(figure) {}

    void Create();
    void Attach();
    void Detach();
    bool IsAttached() const { return isAttached_; }
    // When off, the bones follow only their motion.
    void SetActive(bool is_active);
    bool IsActive() const { return isActive_; }
    void SetLookTarget(SceneObject* target) { lookTarget_ = target; }
    SceneObject* GetLookTarget() const { return lookTarget_; }

    const Weights& GetWeights() const { return weights_; }
    void SetWeights(const Weights& value) { weights_ = value; }
    const AngleRange& GetAngleRange() const { return angleRange_; }
    void SetAngleRange(const AngleRange& value) { angleRange_ = value; }  // stored, but not used
    const Angles& GetAngles() const { return angles_; }

    IKNode& GetIKNodeAtama() { return nodes_->atama; }
    IKNode& GetIKNodeKubi() { return nodes_->kubi; }
    IKNode& GetIKNodeMune2() { return nodes_->mune2; }
    IKNode& GetIKNodeMune1() { return nodes_->mune1; }

    void Execute(float delta_time);
    void LateExecute(float delta_time) {}

private:
    struct Nodes {
        Nodes() : atama("ik_atama"), kubi("ik_kubi"), mune2("ik_mune2"), mune1("ik_mune1") {}
        IKNode atama, kubi, mune2, mune1;
    };

    Ref<SceneObject> figure_;
    Ref<SceneObject> atama_, kubi_, mune2_, mune1_;
    std::optional<Nodes> nodes_;
    Ref<SceneObject> lookTarget_;
    bool isAttached_ = false, isActive_ = false;
    Angles angles_;
    Weights weights_;
    AngleRange angleRange_;
};

}  // namespace Ovra::CharaInternal::IK

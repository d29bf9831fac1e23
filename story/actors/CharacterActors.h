// The idols' positions, costumes and visibility. All changes but those of CharaDoRotateActor happen at once.
#pragma once
#include "engine/core/Vector.h"
#include "story/actors/TweenActor.h"

namespace Ovra {

// Shows the idol whom CharacterCreateBeforeScript has created for this row. The actor lasts half a second.
class CreateCharacterActor : public ICutActorInterface {
public:
    explicit CreateCharacterActor(const Sequences& row) : ICutActorInterface(row), sceneObjectName_(row.arg5) {}
    void onEnter() override;

private:
    std::string sceneObjectName_;
};

struct LoadCharacterActor : ICutActorInterface {  // only keeps taps from skipping its cut: idols are loaded before the story begins
    using ICutActorInterface::ICutActorInterface;
};

class VisibleCharacterActor : public ICutActorInterface {
public:
    explicit VisibleCharacterActor(const Sequences& row) : ICutActorInterface(row), idle6id_(row.arg4), visible_(row.arg5) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    std::string idle6id_, visible_;  // visible_: "on" or "off"
};

class SetPositionActor : public ICutActorInterface {  // moves her models in all costumes
public:
    explicit SetPositionActor(const Sequences& row) : ICutActorInterface(row), sceneObjectName_(row.arg4), localPosition_(row.Vector(5)) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    std::string sceneObjectName_;
    Vector3 localPosition_;
};

class SetRotationActor : public ICutActorInterface {
public:
    explicit SetRotationActor(const Sequences& row) : ICutActorInterface(row), idle6id_(row.arg4), localEuler_(row.Vector(5)) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    std::string idle6id_;
    Vector3 localEuler_;
};

// Turns her to the given angles, or by them.
class CharaDoRotateActor : public TweenActor<> {
public:
    explicit CharaDoRotateActor(const Sequences& row)
        : TweenActor(row), sceneObjectName_(row.arg4), rotateVector_(row.Vector(5)), easingType_(row.arg8), moveWay_(row.arg9) {}
    void onEnter() override;

private:
    std::string sceneObjectName_;
    Vector3 rotateVector_, endVector_;
    std::string easingType_, moveWay_;  // moveWay_: "relative" or "abs"
};

// Puts her on one of the places for one, two or three idols: "solo", "duo", "trio", "solo_sit".
class CharacterSetPositionPresetActor : public ICutActorInterface {
public:
    explicit CharacterSetPositionPresetActor(const Sequences& row)
        : ICutActorInterface(row), idle6id_(row.arg4), presetId_(row.arg5), locationId_(row.Int(6)) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    std::string idle6id_, presetId_;
    int locationId_;  // number of the place, from 1 on
};

class ChangeCostumeActor : public ICutActorInterface {  // doesn't change her visibility
public:
    explicit ChangeCostumeActor(const Sequences& row) : ICutActorInterface(row), idleId_(row.arg4), setId_(row.Int(5)) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    std::string idleId_;
    int setId_;
};

class IdolLayerActor : public ICutActorInterface {
public:
    explicit IdolLayerActor(const Sequences& row) : ICutActorInterface(row), sceneObjectName_(row.arg4), layerName_(row.arg5) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    std::string sceneObjectName_, layerName_;
};

class ResetSwayActor : public ICutActorInterface {
public:
    explicit ResetSwayActor(const Sequences& row) : ICutActorInterface(row), idle6id_(row.arg4) {}
    void onEnter() override;
    void onBreak() override { onEnter(); }
    void onSkip() override { onEnter(); }

private:
    std::string idle6id_;
};

// Sets a trigger in the animation of an object below "Character", where the idols are, too.
class AnimrigTriggerActor : public ICutActorInterface {
public:
    explicit AnimrigTriggerActor(const Sequences& row) : ICutActorInterface(row), blueprintName_(row.arg4), triggerName_(row.arg5) { seqId = 0; }
    void onEnter() override;

private:
    std::string blueprintName_, triggerName_;
};

}  // namespace Ovra

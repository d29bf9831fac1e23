// Where idols stand, what they wear, and whether they are seen. All but turning happens at once.
#pragma once
#include "engine/core/Vector.h"
#include "story/actors/TweenActor.h"

namespace Ovra {

// One who was made for the cut, by her object's name: she appears, and stays for half a second.
class CreateCharacterActor : public ICutActorInterface {
public:
    explicit CreateCharacterActor(const Sequences& row) : ICutActorInterface(row), sceneObjectName(row.arg5) {}
    void onEnter() override;

private:
    std::string sceneObjectName;
};

struct LoadCharacterActor : ICutActorInterface {  // has been done before the story began
    using ICutActorInterface::ICutActorInterface;
};

class VisibleCharacterActor : public ICutActorInterface {
public:
    explicit VisibleCharacterActor(const Sequences& row) : ICutActorInterface(row), idle6id(row.arg4), Visible(row.arg5) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    std::string idle6id, Visible;  // "on" or "off"
};

class SetPositionActor : public ICutActorInterface {  // in all her costumes
public:
    explicit SetPositionActor(const Sequences& row) : ICutActorInterface(row), mSceneObjectName(row.arg4), localPosition(row.Vector(5)) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    std::string mSceneObjectName;
    Vector3 localPosition;
};

class SetRotationActor : public ICutActorInterface {
public:
    explicit SetRotationActor(const Sequences& row) : ICutActorInterface(row), idle6id(row.arg4), localEuler(row.Vector(5)) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    std::string idle6id;
    Vector3 localEuler;
};

// Turns her to angles, or by them.
class CharaDoRotateActor : public TweenActor<> {
public:
    explicit CharaDoRotateActor(const Sequences& row)
        : TweenActor(row), mSceneObjectName(row.arg4), rotateVector(row.Vector(5)), EasingType(row.arg8), moveWay(row.arg9) {}
    void onEnter() override;

private:
    std::string mSceneObjectName;
    Vector3 rotateVector, endVector;
    std::string EasingType, moveWay;  // "relative" or "abs"
};

// To one of the places for one, two or three: "solo", "duo", "trio", "solo_sit".
class CharacterSetPositionPresetActor : public ICutActorInterface {
public:
    explicit CharacterSetPositionPresetActor(const Sequences& row)
        : ICutActorInterface(row), idle6id(row.arg4), presetId(row.arg5), locationId(row.Int(6)) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    std::string idle6id, presetId;
    int locationId;  // from 1
};

class ChangeCostumeActor : public ICutActorInterface {  // shows and hides nobody
public:
    explicit ChangeCostumeActor(const Sequences& row) : ICutActorInterface(row), idleId(row.arg4), SetId(row.Int(5)) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    std::string idleId;
    int SetId;
};

class IdolLayerActor : public ICutActorInterface {
public:
    explicit IdolLayerActor(const Sequences& row) : ICutActorInterface(row), SceneObjectName(row.arg4), layerName(row.arg5) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    std::string SceneObjectName, layerName;
};

class ResetSwayActor : public ICutActorInterface {
public:
    explicit ResetSwayActor(const Sequences& row) : ICutActorInterface(row), idle6id(row.arg4) {}
    void onEnter() override;
    void onBreak() override { onEnter(); }
    void onSkip() override { onEnter(); }

private:
    std::string idle6id;
};

// Of the animation of an object among the figures.
class AnimrigTriggerActor : public ICutActorInterface {
public:
    explicit AnimrigTriggerActor(const Sequences& row) : ICutActorInterface(row), blueprintName(row.arg4), triggerName(row.arg5) { seqId = 0; }
    void onEnter() override;

private:
    std::string blueprintName, triggerName;
};

}  // namespace Ovra

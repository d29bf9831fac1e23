// The story's camera: where it stands, what it looks at, and how it gets there. The point that it looks at is an object of its
// own, so that one can move without the other.
#pragma once
#include "engine/core/Vector.h"
#include "story/actors/TweenActor.h"

namespace Ovra {

// ---- at once; the view is narrow afterwards ----

class CameraSetPositionActor : public ICutActorInterface {
public:
    explicit CameraSetPositionActor(const Sequences& row) : ICutActorInterface(row), cpos1(row.Vector(5)) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    Vector3 cpos1;
};

class CameraSetPositionLookAtActor : public ICutActorInterface {
public:
    explicit CameraSetPositionLookAtActor(const Sequences& row) : ICutActorInterface(row), position(row.Vector(5)), lookatPosition(row.Vector(8)) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    Vector3 position, lookatPosition;
};

class CameraSetRotationActor : public ICutActorInterface {
public:
    explicit CameraSetRotationActor(const Sequences& row) : ICutActorInterface(row), crot1(row.Vector(5)) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    Vector3 crot1;
};

// As suits one, two or three idols: "solo", "duo", "trio", "solo_sit".
class CameraSetTransformPresetActor : public ICutActorInterface {
public:
    explicit CameraSetTransformPresetActor(const Sequences& row) : ICutActorInterface(row), PresetId(row.arg5) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    std::string PresetId;
};

class CameraBackgroundColorActor : public ICutActorInterface {
public:
    explicit CameraBackgroundColorActor(const Sequences& row);
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    Color color_;
};

// ---- over time ----

class CameraTurn : public TweenActor<> {
public:
    void onEnter() override;
    void update() override;
    void onExit() override;

protected:
    CameraTurn(const Sequences& row, std::string_view easing, const std::string& way);

private:
    Vector3 vector_;  // to these angles, or by them
    float seconds_;
    EaseType ease_;
    std::string moveWay;  // "fast", "fast360", "world" or "local"; else she looks on
};

struct CameraDoRotateActor : CameraTurn {  // always evenly
    explicit CameraDoRotateActor(const Sequences& row) : CameraTurn(row, "", row.arg8) {}
};
struct CameraDoRotateV2Actor : CameraTurn {
    explicit CameraDoRotateV2Actor(const Sequences& row) : CameraTurn(row, row.arg8, row.arg9) {}
};

// Moves the camera, what it looks at, or both.
class CameraMoveEaseActor : public TweenActor<> {
public:
    explicit CameraMoveEaseActor(const Sequences& row);
    void onEnter() override;
    void update() override;
    void onExit() override;

private:
    enum class Target { Camera, LookAt, Both, Unknown };
    float seconds;
    Vector3 vector;
    EaseType ease_;
    std::string moveWay;  // "relative" or "pos"
    Target moveTarget;
    float distance_ = 0;  // from the camera to what it looks at
};

}  // namespace Ovra

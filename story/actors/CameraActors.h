// The story's camera: where it stands, what it looks at, and how it gets there. The point that it looks at is an object of its
// own, so that one can move without the other.
#pragma once
#include "engine/core/Vector.h"
#include "story/actors/TweenActor.h"

namespace Ovra {

// ---- immediate changes; all actors but CameraBackgroundColorActor also set a narrow field of view ----

class CameraSetPositionActor : public ICutActorInterface {
public:
    explicit CameraSetPositionActor(const Sequences& row) : ICutActorInterface(row), cpos1_(row.Vector(5)) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    Vector3 cpos1_;
};

class CameraSetPositionLookAtActor : public ICutActorInterface {
public:
    explicit CameraSetPositionLookAtActor(const Sequences& row) : ICutActorInterface(row), position_(row.Vector(5)), lookatPosition_(row.Vector(8)) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    Vector3 position_, lookatPosition_;
};

class CameraSetRotationActor : public ICutActorInterface {
public:
    explicit CameraSetRotationActor(const Sequences& row) : ICutActorInterface(row), crot1_(row.Vector(5)) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    Vector3 crot1_;
};

// Presets for one, two or three idols: "solo", "duo", "trio", "solo_sit".
class CameraSetTransformPresetActor : public ICutActorInterface {
public:
    explicit CameraSetTransformPresetActor(const Sequences& row) : ICutActorInterface(row), presetId_(row.arg5) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    std::string presetId_;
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
    Vector3 vector_;  // the angles to reach, or to turn by: see moveWay_
    float seconds_;
    EaseType ease_;
    std::string moveWay_;  // "fast", "fast360": turns to vector_; "world", "local": turns by it; anything else: doesn't turn
};

struct CameraDoRotateActor : CameraTurn {  // always at an even speed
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
    float seconds_;
    Vector3 vector_;
    EaseType ease_;
    std::string moveWay_;  // "relative" or "pos"
    Target moveTarget_;
    float distance_ = 0;  // from the camera to what it looks at
};

}  // namespace Ovra

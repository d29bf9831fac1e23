// Facial expressions, blinking, blushes, and where idols look. Each change lasts until the next one.
#pragma once
#include "engine/core/Vector.h"
#include "story/engine/ICutActorInterface.h"

namespace Ovra {

class FacialActor : public ICutActorInterface {
public:
    explicit FacialActor(const Sequences& row) : ICutActorInterface(row), sceneObjectName_(row.arg4), facialId_(row.Int(5)) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    std::string sceneObjectName_;
    int facialId_;  // 1 to 28
};

class EyeBlinkActor : public ICutActorInterface {
public:
    explicit EyeBlinkActor(const Sequences& row) : ICutActorInterface(row), sceneObjectName_(row.arg4), eyeMode_(row.arg5) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    std::string sceneObjectName_, eyeMode_;  // eyeMode_: "blink", "open" or "close"
};

// Moves the eyes at an even speed. The row gives the final direction in percent of the eyes' range.
class EyeDirectionActor : public ICutActorInterface {
public:
    explicit EyeDirectionActor(const Sequences& row)
        : ICutActorInterface(row), sceneObjectName_(row.arg4), end_{row.Int(5) / 100.0f, row.Int(6) / 100.0f} {}
    void onEnter() override;
    void update() override;
    void onExit() override;
    void onBreak() override { onExit(); }
    void onSkip() override { onExit(); }

private:
    std::string sceneObjectName_;
    Vector2 end_, step_;
};

// Makes an idol look at the camera, or straight ahead again.
class EyeDirectionCtrl : public ICutActorInterface {
public:
    explicit EyeDirectionCtrl(const Sequences& row) : ICutActorInterface(row), sceneObjectName_(row.arg4), mode_(row.arg5) {}
    void onEnter() override;
    void onBreak() override { Look(0); }
    void onSkip() override { Look(0); }

private:
    void Look(float seconds);
    std::string sceneObjectName_, mode_;  // mode_: "camera" follows the camera, "oneshot" looks where it was at the start, "default" looks ahead
};

class CheekActor : public ICutActorInterface {
public:
    explicit CheekActor(const Sequences& row) : ICutActorInterface(row), sceneObjectName_(row.arg4), state_(row.arg5) {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    // state_: a level from "0" to "2"; "ON", "OFF" look like 2, 0, but CharacterActorBase::GetCheekRedden keeps the old level
    std::string sceneObjectName_, state_;
};

}  // namespace Ovra

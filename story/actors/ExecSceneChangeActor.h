// Covers the screen with a wipe, and uncovers it again. If the screen isn't covered after 30 frames, the wipe jumps to the moment when it is.
#pragma once
#include "story/engine/ICutActorInterface.h"

namespace Ovra {

class SceneChangeEffect;

class ExecSceneChangeActor : public ICutActorInterface {
public:
    explicit ExecSceneChangeActor(const Sequences& row) : ICutActorInterface(row), ctype_(row.arg5), dir_(row.arg6) {}
    void onEnter() override;
    void update() override;
    void OnPause() override { SetSpeed(0); }
    void OnResume() override { SetSpeed(1); }

private:
    void SetSpeed(float speed);

    std::string ctype_;  // "2" for the second wipe
    std::string dir_;    // "1" for the opposite direction
    std::shared_ptr<SceneChangeEffect> effect_;
    int frame_ = 0;
};

}  // namespace Ovra

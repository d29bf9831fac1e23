// Wipes the screen. It opens again half a second after the wipe has begun, at the earliest.
#pragma once
#include "story/engine/ICutActorInterface.h"

namespace Ovra {

class SceneChangeEffect;

class ExecSceneChangeActor : public ICutActorInterface {
public:
    explicit ExecSceneChangeActor(const Sequences& row) : ICutActorInterface(row), ctype(row.arg5), Dir(row.arg6) {}
    void onEnter() override;
    void update() override;
    void OnPause() override { SetSpeed(0); }
    void OnResume() override { SetSpeed(1); }

private:
    void SetSpeed(float speed);

    std::string ctype;  // "2" for the second wipe
    std::string Dir;    // "1" for the way back
    std::shared_ptr<SceneChangeEffect> Effect;
    int frame = 0;
};

}  // namespace Ovra

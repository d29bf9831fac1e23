// Shakes the camera, the message window or the background. Neither a skip nor a pause stops it.
#pragma once
#include "story/engine/ICutActorInterface.h"

namespace Ovra {

class DOShakePosActor : public ICutActorInterface {
public:
    explicit DOShakePosActor(const Sequences& row) : ICutActorInterface(row), target_(row.arg5), strength_(row.Float(6)), vibrate_(row.Int(7)) {}
    void onEnter() override;

private:
    std::string target_;  // "camera", "mw" (the message window) or "bg2d"
    float strength_;
    int vibrate_;
};

}  // namespace Ovra

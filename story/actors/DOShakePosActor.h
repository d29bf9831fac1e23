// Shakes the camera, the message window or the background. Once started, it runs to its end by itself.
#pragma once
#include "story/engine/ICutActorInterface.h"

namespace Ovra {

class DOShakePosActor : public ICutActorInterface {
public:
    explicit DOShakePosActor(const Sequences& row) : ICutActorInterface(row), target_(row.arg5), strength_(row.Float(6)), vibrate_(row.Int(7)) {}
    void onEnter() override;

private:
    std::string target_;  // "camera", "mw" or "bg2d"
    float strength_;
    int vibrate_;
};

}  // namespace Ovra

// A simple player for 2D effects. Of the commands that FlipstageInstance knows, it executes only "stop();".
#pragma once
#include "engine/motion/SpriteMotion.h"

namespace Ovra {

class FlipstageController {
public:
    void Initialize(SpriteMotion& root);
    void Play(std::string_view iLabel = {}) const { flipstageRoot_->Play(flipstageRoot_->Label(iLabel)); }
    void Stop(std::string_view iLabel = {}) const;  // the picture stays as it is; a label only changes SpriteMotion::Frame()
    bool IsPlay() const { return flipstageRoot_ && flipstageRoot_->IsPlaying(); }
    Routine WaitAnimation() const;

private:
    Ref<SpriteMotion> flipstageRoot_;
};

}  // namespace Ovra

// Plays a 2D effect without the rest of FlipstageInstance. Of commands on frames only "stop();" works.
#pragma once
#include "engine/motion/SpriteMotion.h"

namespace Ovra {

class FlipstageController {
public:
    void Initialize(SpriteMotion& root);
    void Play(std::string_view iLabel = {}) const { flipstageRoot_->Play(flipstageRoot_->Label(iLabel)); }
    void Stop(std::string_view iLabel = {}) const;  // from a label on, whose beginning is then shown
    bool IsPlay() const { return flipstageRoot_ && flipstageRoot_->IsPlaying(); }
    Routine WaitAnimation() const;

private:
    Ref<SpriteMotion> flipstageRoot_;
};

}  // namespace Ovra

// Plays a 2D effect without the rest of FlipstageInstance. Of commands on frames only "stop();" works.
#pragma once
#include "engine/motion/SpriteMotion.h"

namespace Ovra {

class FlipstageController {
public:
    void Initialize(SpriteMotion& root);
    void Play(std::string_view iLabel = {}) const { mFlipstageRoot->Play(mFlipstageRoot->Label(iLabel)); }
    void Stop(std::string_view iLabel = {}) const;  // from a label on, whose beginning is then shown
    bool IsPlay() const { return mFlipstageRoot && mFlipstageRoot->IsPlaying(); }
    Routine WaitAnimation() const;

private:
    Ref<SpriteMotion> mFlipstageRoot;
};

}  // namespace Ovra

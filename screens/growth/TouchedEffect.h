// Base of the 2D effects of lessons, awakenings and coin gashas. A touch ends the part of the animation that is playing.
#pragma once
#include "engine/draw/Afterimage.h"
#include "ui/effects/FlipstageEffectBase.h"

namespace Ovra {

class TouchedEffect : public FlipstageEffectBase {
public:
    void StartTouchAction() {
        isTouchAction_ = false;
        if (!effectListener_) effectListener_ = AddTouchListener([this] { isTouchAction_ = true; }, 0);
    }
    void FinishTouchAction() {
        Afterimage::Keep(0, 0.2f);  // the latest frame fades out over the next part
        RemoveTouchListener(std::exchange(effectListener_, nullptr));
    }
    bool IsTouchAction() const { return isTouchAction_; }

protected:
    void OnTerminate() override { effectListener_ = nullptr; }  // the base class has removed the listener

    // Plays from a label to the end, or until the player touches the screen.
    Routine PlayScene(std::shared_ptr<FlipstageInstance> instance, std::string label) {
        instance->Play(label);
        StartTouchAction();
        while (instance->IsPlay() && !isTouchAction_) co_await EndOfFrame();
        FinishTouchAction();
    }

private:
    bool isTouchAction_ = false;
    Listener effectListener_;
};

}  // namespace Ovra

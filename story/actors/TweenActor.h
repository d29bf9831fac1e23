// Base of actors that move something over time. The movement pauses with the story.
#pragma once
#include "engine/motion/Tween.h"
#include "story/engine/ICutActorInterface.h"

namespace Ovra {

template <class Base = ICutActorInterface>
class TweenActor : public Base {
public:
    void onExit() override { tweener_.Complete(); }
    void onBreak() override { this->onExit(); }
    void onSkip() override { this->onEnter(), this->onExit(); }
    void OnPause() override { tweener_.Pause(); }
    void OnResume() override { tweener_.GoOn(); }

protected:
    using Base::Base;
    Tween tweener_;
};

}  // namespace Ovra

// Covers and uncovers the screen with a mask.
#pragma once
#include "engine/core/Vector.h"
#include "story/engine/ICutActorInterface.h"

namespace Ovra {

// "black_fadein_in_ui": white or black; in or out; with the message window or without it, "ex_ui".
class FadeActor : public ICutActorInterface {
public:
    std::string FadeType;
    explicit FadeActor(const Sequences& row);

    void onEnter() override;
    void update() override;
    void onExit() override;
    void onBreak() override { onExit(); }
    void onSkip() override { onExit(); }

private:
    Color color_{0, 0, 0, 1};
    bool isFadeout_ = false, excludeUI_ = false;
    double startSeconds_ = 0;
    float fadeTime_ = 3;
};

// How every story begins, unless it asks for something else.
class OpenCutAutoFadeInActor : public ICutActorInterface {
public:
    void onEnter() override;
    void update() override;
    void onExit() override;
    void onBreak() override { onExit(); }
    void onSkip() override { onExit(); }

private:
    double startSeconds_ = 0;
    float fadeTime_ = 3;
};

}  // namespace Ovra

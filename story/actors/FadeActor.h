// Covers and uncovers the screen with a mask.
#pragma once
#include "engine/core/Vector.h"
#include "story/engine/ICutActorInterface.h"

namespace Ovra {

// FadeType has three parts, as in "black_fadein_in_ui": white or black; fadein or fadeout; with the message window (in_ui) or not (ex_ui).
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

// The fade with which a story begins, unless its cut "open" has an AutoFadeinOffActor.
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

// A line without a voice, typed at half the speed of a TextActor.
#pragma once
#include "story/engine/ICutActorInterface.h"

namespace Ovra {

class NVTextActor : public ICutActorInterface {
public:
    std::string MessagerName, comment;
    std::string characterId;

    explicit NVTextActor(const Sequences& row);
    void DispName() const;

    void onEnter() override;
    void update() override;
    void onExit() override;
    void onBreak() override { onExit(); }
    void onSkip() override { onExit(); }

private:
    int frameCount_ = 0;
};

}  // namespace Ovra

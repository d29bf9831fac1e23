// Actors that do nothing themselves, or hardly anything.
#pragma once
#include "story/engine/ICutActorInterface.h"

namespace Ovra {

struct WaitActor : ICutActorInterface {  // makes the cut last at least until this actor's end
    using ICutActorInterface::ICutActorInterface;
};
struct DebugPrintActor : ICutActorInterface {
    using ICutActorInterface::ICutActorInterface;
};
struct AutoFadeinOffActor : ICutActorInterface {  // in the cut "open": the story starts without a fade
    using ICutActorInterface::ICutActorInterface;
};

// Shows or hides the loading page: "on", "off". Only developers' stories use it.
class DispLoadingActor : public ICutActorInterface {
public:
    explicit DispLoadingActor(const Sequences& row) : ICutActorInterface(row), active_(row.arg5 == "on") {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    bool active_;
};

}  // namespace Ovra

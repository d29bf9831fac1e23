// Actors that do nothing themselves, or hardly anything.
#pragma once
#include "story/engine/ICutActorInterface.h"

namespace Ovra {

struct WaitActor : ICutActorInterface {  // a cut lasts as long as it
    using ICutActorInterface::ICutActorInterface;
};
struct DebugPrintActor : ICutActorInterface {
    using ICutActorInterface::ICutActorInterface;
};
struct AutoFadeinOffActor : ICutActorInterface {  // in the cut "open": the story is there at once
    using ICutActorInterface::ICutActorInterface;
};

// The page of the loading, before the stage or gone: "on", "off". Only developers' stories have it.
class DispLoadingActor : public ICutActorInterface {
public:
    explicit DispLoadingActor(const Sequences& row) : ICutActorInterface(row), active_(row.arg5 == "on") {}
    void onEnter() override;
    void onSkip() override { onEnter(); }

private:
    bool active_;
};

}  // namespace Ovra

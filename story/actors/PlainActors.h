// Actors that do nothing themselves.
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

}  // namespace Ovra

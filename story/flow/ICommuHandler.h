// Interface of handlers: they start and end a story, and open what follows it.
#pragma once
#include "engine/core/Routine.h"

namespace Ovra {

class ICommuHandler {
public:
    virtual ~ICommuHandler() = default;
    virtual void initialize() = 0;
    virtual Routine StartCommu() = 0;
    virtual void end() = 0;
};

}  // namespace Ovra

// Watches whether headphones are connected. On a desktop it does nothing, as the sound system handles them.
#pragma once
#include <memory>

#include "engine/device/Service.h"

class Headphones : public Service<Headphones> {
public:
    virtual void Initialize() = 0;
    virtual void Deinitialize() = 0;

    static std::unique_ptr<Headphones> MakeStandIn();
};

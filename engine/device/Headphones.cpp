/*
 * Supplies an implementation with empty methods, so callers can use it without conditions.
 */
#include "engine/device/Headphones.h"

namespace {
class NoHeadphones : public Headphones {
    void Initialize() override {}
    void Deinitialize() override {}
};
}  // namespace

std::unique_ptr<Headphones> Headphones::MakeStandIn() { return std::make_unique<NoHeadphones>(); }

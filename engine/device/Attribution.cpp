/*
 * Supplies an implementation with empty methods, so callers need no check for the platform.
 */
#include "engine/device/Attribution.h"

namespace {
class NoAttribution : public Attribution {
    void Start(const std::string&, bool, bool) override {}
    void Track(const Event&) override {}
};
}  // namespace

std::unique_ptr<Attribution> Attribution::MakeStandIn() { return std::make_unique<NoAttribution>(); }

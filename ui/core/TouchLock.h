// Blocks touches on the view, the header and the footer until it is destroyed, which also happens when its routine is stopped.
//
//   TouchLock lock;
//   co_await ...
#pragma once
#include <utility>

#include "ui/core/TouchGate.h"

namespace Ovra {

class TouchLock {
public:
    TouchLock() : gate_(TouchGate::Instance()) {
        if (gate_) gate_->SetEnableCollisionUIDisplay(false);
    }
    TouchLock(TouchLock&& other) noexcept : gate_(std::exchange(other.gate_, nullptr)) {}
    TouchLock& operator=(TouchLock&& other) noexcept {
        std::swap(gate_, other.gate_);
        return *this;
    }
    ~TouchLock() { Release(); }

    void Release() {
        if (gate_) gate_->SetEnableCollisionUIDisplay(true);
        gate_ = nullptr;
    }

private:
    Ref<TouchGate> gate_;  // also becomes empty when its scene ends: then there is nothing to unlock
};

}  // namespace Ovra

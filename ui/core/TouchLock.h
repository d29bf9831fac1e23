// Keeps touches from the screen frame for as long as it lives, also when the routine that holds it is stopped.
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
    Ref<TouchGate> gate_;  // one that has gone with its scene needs no unlocking
};

}  // namespace Ovra

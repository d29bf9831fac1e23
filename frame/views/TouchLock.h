// Keeps touches from the screen frame for as long as it lives, also when the routine that holds it is stopped.
//
//   TouchLock lock;
//   co_await ...
#pragma once
#include <utility>

#include "frame/views/UIManager.h"

namespace Ovra {

class TouchLock {
public:
    TouchLock() : manager_(UIManager::Instance()) {
        if (manager_) manager_->SetEnableCollisionUIDisplay(false);
    }
    TouchLock(TouchLock&& other) noexcept : manager_(std::exchange(other.manager_, nullptr)) {}
    TouchLock& operator=(TouchLock&& other) noexcept {
        std::swap(manager_, other.manager_);
        return *this;
    }
    ~TouchLock() { Release(); }

    void Release() {
        if (manager_) manager_->SetEnableCollisionUIDisplay(true);
        manager_ = nullptr;
    }

private:
    Ref<UIManager> manager_;  // one that has gone with its scene needs no unlocking
};

}  // namespace Ovra

// Blocks touches on an object and all below it until the lock is destroyed, which also happens when the routine that holds it fails
// or is stopped. TouchLock blocks view, header and footer, WindowLock a popup's window.
//
//   const AreaLock lock(Host());
//   co_await ...
#pragma once
#include "engine/core/SceneObject.h"
#include "engine/toolkit/Group.h"

namespace Ovra {

class AreaLock {
public:
    explicit AreaLock(SceneObject* area) : group_(area->GetOrAdd<Group>()) { ++group_->locks; }
    AreaLock(const AreaLock&) = delete;
    ~AreaLock() {
        if (group_) --group_->locks;
    }

private:
    Ref<Group> group_;
};

}  // namespace Ovra

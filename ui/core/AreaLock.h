// Keeps touches from an object and all below it for as long as it lives, also when the routine that holds it fails or is
// stopped. TouchLock does so for the whole screen, WindowLock for a popup's window.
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

/*
 * Keeps a list of objects that are still being waited for and answers whether it is empty. The
 * static calls act on the current instance; without one, Add, Remove and Clear do nothing, while
 * IsNeedWait reports true. Settled polls IsNeedWait until the list is empty or its time is up.
 */
#include "rooms/WaitMonitor.h"

#include <algorithm>

#include "engine/core/FrameTime.h"

namespace Ovra::Lumeth::Home {

void WaitMonitor::Add(const Object* object) {
    if (const auto monitor = Instance()) monitor->waitObjList_.push_back(object);
}

void WaitMonitor::Remove(const Object* object, float delay_time) {
    const auto monitor = Instance();
    if (!monitor) return;
    if (delay_time > 0) {
        monitor->StartRoutine(monitor->RemoveLater(object, delay_time));
        return;
    }
    auto& list = monitor->waitObjList_;
    // Erases one entry, so an object that was added twice stays in the list until a second Remove.
    if (const auto found = std::ranges::find(list, Ref<const Object>(object)); found != list.end()) list.erase(found);
}

Routine WaitMonitor::RemoveLater(Ref<const Object> object, float delay_time) {
    co_await Seconds(delay_time);
    // Searches after the wait, because the list may have changed in the meantime.
    if (const auto found = std::ranges::find(waitObjList_, object); found != waitObjList_.end()) waitObjList_.erase(found);
}

bool WaitMonitor::IsNeedWait() {
    const auto monitor = Instance();
    if (!monitor) return true;
    std::erase_if(monitor->waitObjList_, [](const Ref<const Object>& object) { return !object; });  // removes objects that were destroyed
    return !monitor->waitObjList_.empty();
}

Routine WaitMonitor::Settled() {
    constexpr double Patience = 5;  // seconds
    // Without an instance IsNeedWait stays true, so this deadline is what ends the wait.
    const double end = FrameTime::RealTime() + Patience;
    co_await Until([end] { return !IsNeedWait() || FrameTime::RealTime() > end; });
}

void WaitMonitor::Clear() {
    if (const auto monitor = Instance()) monitor->waitObjList_.clear();
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::WaitMonitor)

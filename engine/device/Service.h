// Base class of the device's services. Each has one instance: the desktop's stand-in, or one that a test has set.
#pragma once
#include <functional>
#include <memory>
#include <utility>

#include "engine/core/MainQueue.h"

// T has a "static std::unique_ptr<T> MakeStandIn()". All services are used on the main thread. Their callbacks are called
// in the frame's phase Results, never inside the call that requested them.
template <class T>
class Service {
public:
    static T& Instance() {
        if (!Current()) Current() = T::MakeStandIn();
        return *Current();
    }
    static void Replace(std::unique_ptr<T> other) { Current() = std::move(other); }  // null: the next Instance() makes a new stand-in

    Service(const Service&) = delete;
    Service& operator=(const Service&) = delete;
    virtual ~Service() = default;

protected:
    Service() = default;

    // Makes the call in the next phase Results, unless the service has been replaced by then.
    void Later(std::function<void()> call) {
        MainQueue::Post([alive = std::weak_ptr<int>(alive_), call = std::move(call)] {
            if (!alive.expired()) call();
        });
    }

private:
    std::shared_ptr<int> alive_ = std::make_shared<int>();

    static std::unique_ptr<T>& Current() {
        static auto& current = *new std::unique_ptr<T>;  // never destroyed: objects may still use it at the program's end
        return current;
    }
};

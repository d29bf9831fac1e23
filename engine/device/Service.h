// Gives a service of the device its one instance: the desktop's stand-in, or what a test puts in its place.
#pragma once
#include <functional>
#include <memory>
#include <utility>

#include "engine/core/MainQueue.h"

// T offers "static std::unique_ptr<T> MakeStandIn()". All services are used on the main thread, and their callbacks
// come where the frame takes in results, never inside the call that asked.
template <class T>
class Service {
public:
    static T& Instance() {
        if (!Current()) Current() = T::MakeStandIn();
        return *Current();
    }
    static void Replace(std::unique_ptr<T> other) { Current() = std::move(other); }  // none: a new stand-in

    Service(const Service&) = delete;
    Service& operator=(const Service&) = delete;
    virtual ~Service() = default;

protected:
    Service() = default;

    // Answers a caller in a later frame, unless the service has been replaced by then.
    void Later(std::function<void()> call) {
        MainQueue::Post([alive = std::weak_ptr<int>(alive_), call = std::move(call)] {
            if (!alive.expired()) call();
        });
    }

private:
    std::shared_ptr<int> alive_ = std::make_shared<int>();

    static std::unique_ptr<T>& Current() {
        static auto& current = *new std::unique_ptr<T>;  // users that end late may still call it
        return current;
    }
};

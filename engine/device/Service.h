// Gives a service of the device its one instance: the desktop's stand-in, or what a test puts in its place.
#pragma once
#include <memory>
#include <utility>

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

private:
    static std::unique_ptr<T>& Current() {
        static std::unique_ptr<T> current;
        return current;
    }
};

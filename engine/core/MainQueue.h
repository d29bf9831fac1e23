// Hands results of other threads and of devices to the main thread, in order of arrival.
#pragma once
#include <functional>

namespace MainQueue {

// From any thread. The call is made in the frame's third phase, never inside Post.
void Post(std::function<void()> call);

// Makes the calls that had arrived when it began. Only the frame loop and tests call it.
void Run();

// While a wait like this exists, the test clock does not run ahead of real time: something outside the
// frame loop (a request, a worker, a background load) is still to answer.
class Pending {
public:
    Pending();
    Pending(const Pending&) : Pending() {}
    Pending& operator=(const Pending&) { return *this; }
    ~Pending();
    static bool Any();
};

}  // namespace MainQueue

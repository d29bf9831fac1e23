// Hands results of other threads and of devices to the main thread, in order of arrival.
#pragma once
#include <functional>

namespace MainQueue {

// Any thread may post a function. The main thread runs it in the frame's phase Results, never inside Post.
void Post(std::function<void()> call);

// Runs the functions that were posted before this call. Only the frame loop and tests call it.
void Run();

// Keep one while you wait for something outside the frame loop: a request, a worker or a background load.
// As long as one exists, the test clock doesn't run ahead of real time.
class Pending {
public:
    Pending();
    Pending(const Pending&) : Pending() {}
    Pending& operator=(const Pending&) { return *this; }
    ~Pending();
    static bool Any();
};

}  // namespace MainQueue

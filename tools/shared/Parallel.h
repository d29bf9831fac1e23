// Divides work between threads.
#pragma once
#include <atomic>
#include <functional>
#include <future>
#include <vector>

namespace tools {

// Calls the function for each number below `count`. After an error, the rest is left out.
inline void InParallel(size_t count, size_t threads, const std::function<void(size_t)>& work) {
    std::atomic<size_t> next = 0;
    std::vector<std::future<void>> running;
    for (size_t i = 0; i < threads; ++i)
        running.push_back(std::async(std::launch::async, [&] {
            try {
                for (size_t at; (at = next++) < count;) work(at);
            } catch (...) {
                next = count;
                throw;
            }
        }));
    for (std::future<void>& each : running) each.get();
}

}  // namespace tools

// Calls Move on all running components of a class in each frame, in the order in which they began to run. They may
// be added, removed and destroyed meanwhile.
#pragma once
#include <algorithm>
#include <vector>

#include "engine/core/Event.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/FrameTime.h"

template <class T>
class Stepped {
public:
    static void Add(T& component) { all_.push_back(&component); }
    static void Remove(T& component) { std::ranges::replace(all_, &component, nullptr); }

    // Sets the phase of the frame in which StepAll runs. Within a phase, smaller orders come first.
    static bool Register(FrameLoop::Phase phase, int order) {
        FrameLoop::Add(phase, StepAll, order);
        return true;
    }

    static void StepAll() {
        const double delta = FrameTime::Delta();
        for (size_t i = 0; i < all_.size(); ++i) {
            T* component = all_[i];
            if (!component) continue;
            try {
                component->Move(delta);
            } catch (...) {
                LogFailure("animation", component);
            }
        }
        std::erase(all_, nullptr);
    }

private:
    static inline std::vector<T*> all_;
};

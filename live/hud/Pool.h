// Reusable objects for notes, created before the live begins. The pool grows if more are needed, such as when a live is resumed.
#pragma once
#include <deque>

namespace Ovra::Live {

template <class T>
class Pool {
public:
    explicit Pool(size_t size) : all_(size) {}

    // The first object not in use.
    T& Take() {
        for (T& one : all_)
            if (!one.isActive) return one;
        const size_t made = all_.size();
        all_.resize(made * 2);
        return all_[made];
    }

    auto begin() { return all_.begin(); }
    auto end() { return all_.end(); }

private:
    std::deque<T> all_;
};

}  // namespace Ovra::Live

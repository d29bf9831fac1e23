// Things that come and go with the notes, made before the live begins. It grows when a live that is taken up again brings
// more of them at once than ever fit on the screen.
#pragma once
#include <deque>

namespace Ovra::Live {

template <class T>
class Pool {
public:
    explicit Pool(size_t size) : all_(size) {}

    // The first one that isn't active.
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

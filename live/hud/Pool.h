// Things that come and go with the notes, made before the live begins. It grows when a live that is taken up again brings
// more of them at once than ever fit on the screen.
#pragma once
#include <deque>

namespace Ovra::Live {

template <class T>
class Pool {
public:
    explicit Pool(size_t size) : all_(size) {}

    // The next one in turn that isn't active.
    T& Take() {
        for (size_t looked = 0; looked < all_.size(); ++looked) {
            if (next_ >= all_.size()) next_ = 0;
            if (T& one = all_[next_++]; !one.isActive) return one;
        }
        next_ = all_.size();
        all_.resize(all_.size() * 2);
        return all_[next_++];
    }

    auto begin() { return all_.begin(); }
    auto end() { return all_.end(); }

private:
    std::deque<T> all_;
    size_t next_ = 0;
};

}  // namespace Ovra::Live

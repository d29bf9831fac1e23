// The state of keys or buttons in a frame. A key changes at most once a frame, so one that is pressed and released
// between two frames is down in one frame and up in the next.
#pragma once
#include <bitset>
#include <vector>

template <size_t N>
class Switches {
public:
    void Set(size_t index, bool isDown) { changes_.push_back({index, isDown}); }
    void ReleaseAll() {
        for (size_t i = 0; i < N; ++i) Set(i, false);
    }
    void Update() {
        down_.reset();
        up_.reset();
        std::bitset<N> changed;
        size_t later = 0;
        for (size_t i = 0; i < changes_.size(); ++i) {
            const Change change = changes_[i];
            if (changed[change.index]) {
                changes_[later++] = change;
            } else if (held_[change.index] != change.isDown) {
                changed.set(change.index);
                held_.set(change.index, change.isDown);
                (change.isDown ? down_ : up_).set(change.index);
            }
        }
        changes_.resize(later);
    }

    bool IsHeld(size_t index) const { return index < N && held_[index]; }
    bool IsDown(size_t index) const { return index < N && down_[index]; }
    bool IsUp(size_t index) const { return index < N && up_[index]; }

private:
    struct Change {
        size_t index;
        bool isDown;
    };
    std::bitset<N> held_, down_, up_;
    std::vector<Change> changes_;
};

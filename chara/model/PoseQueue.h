// The poses that an actor will take next.
#pragma once
#include <algorithm>
#include <array>
#include <string>

namespace Ovra::CharaInternal {

class PoseQueue {
public:
    static constexpr int MAX_COUNT = 10;

    struct Pose {
        std::string id;  // such as "p01"
        int variation = -1;
        bool is_direct = false;  // skips the transition into the pose
        bool operator==(const Pose&) const = default;
    };

    int GetCount() const { return count_; }
    Pose get_front() const { return count_ ? poses_[0] : Pose(); }
    Pose get_last() const { return count_ ? poses_[count_ - 1] : Pose(); }
    // Ignores the pose if the queue is full.
    void push_back(Pose pose) {
        if (count_ < MAX_COUNT) poses_[count_++] = std::move(pose);
    }
    void push_back(std::string pose_id, bool is_direct) { push_back({std::move(pose_id), -1, is_direct}); }
    void pop_front() {
        if (!count_) return;
        std::move(poses_.begin() + 1, poses_.begin() + count_, poses_.begin());
        --count_;
    }
    void clear() { count_ = 0; }
    void MakeDirect() {
        for (int i = 0; i < count_; ++i) poses_[i].is_direct = true;
    }

private:
    std::array<Pose, MAX_COUNT> poses_;
    int count_ = 0;
};

}  // namespace Ovra::CharaInternal

// The order in which the loops of an act are played.
#pragma once
#include <memory>
#include <vector>

namespace Ovra::CharaLumethActScript {

struct Act;

struct ActSequence {
    struct Unit {
        int loop_index = 0;
        int count = -1;  // how many times in a row the loop is played; below 1: for ever
        bool operator==(const Unit&) const = default;
    };
    std::vector<Unit> units{Unit()};

    ActSequence() = default;  // repeats the first loop for ever
    // Plays the base loops in turn, each twice in a row, and inserts the action loops in their order at random places.
    explicit ActSequence(const Act& act);

    // Different random numbers below max, in ascending order.
    static std::vector<int> make_unique_randoms(int max, int count);
};
using ActSequencePtr = std::shared_ptr<const ActSequence>;

// Steps through a sequence.
class ActPlayer {
public:
    void Start(ActSequencePtr value) {
        Clear();
        sequence_ = std::move(value);
    }
    void Clear() { *this = {}; }
    bool IsValid() const { return bool(sequence_); }
    void Progress();  // call it whenever a loop has been played once
    int GetLoopIndex() const { return loopIndex_; }
    const ActSequencePtr& GetSequence() const { return sequence_; }

private:
    ActSequencePtr sequence_;
    int loopIndex_ = 0, loopCount_ = 0;
    size_t unitIndex_ = 0;
};

}  // namespace Ovra::CharaLumethActScript

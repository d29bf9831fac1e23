// The order in which the loops of an act are played.
#pragma once
#include <memory>
#include <vector>

namespace Ovra::CharaLumethActScript {

struct Act;

struct ActSequence {
    struct Unit {
        int loop_index = 0;
        int count = -1;  // passes in a row; below 1: for ever
        bool operator==(const Unit&) const = default;
    };
    std::vector<Unit> units{Unit()};

    ActSequence() = default;  // the first loop for ever
    // Base loops twice each, with the action loops between them in their order but at places of chance.
    explicit ActSequence(const Act& act);

    // Different numbers below max, the smallest first.
    static std::vector<int> make_unique_randoms(int max, int count);
};
using ActSequencePtr = std::shared_ptr<const ActSequence>;

// Walks through a sequence.
class ActPlayer {
public:
    void Start(ActSequencePtr value) {
        Clear();
        sequence_ = std::move(value);
    }
    void Clear() { *this = {}; }
    bool IsValid() const { return bool(sequence_); }
    void Progress();  // a pass has ended
    int GetLoopIndex() const { return loopIndex_; }
    const ActSequencePtr& GetSequence() const { return sequence_; }

private:
    ActSequencePtr sequence_;
    int loopIndex_ = 0, loopCount_ = 0;
    size_t unitIndex_ = 0;
};

}  // namespace Ovra::CharaLumethActScript

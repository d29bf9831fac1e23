// Chooses one of several entries at random, by their weights.
#pragma once
#include <vector>

#include "engine/core/Random.h"

namespace Ovra::Lumeth::Home {

template <class T>
class Lottery {
public:
    void Add(T entry, float weight) {
        if (weight > 0) entries_.push_back({std::move(entry), total_ += weight});
    }
    bool IsEmpty() const { return entries_.empty(); }
    float Total() const { return total_; }

    T Draw(T nobody) const { return At(Random::Float(0, total_), std::move(nobody)); }
    // A number equal to Total() belongs to no entry.
    T At(float number, T nobody) const {
        for (const auto& [entry, range] : entries_)
            if (range > number) return entry;
        return nobody;
    }

private:
    struct Entry {
        T entry;
        float range;  // the sum of the weights up to and including this one
    };
    std::vector<Entry> entries_;
    float total_ = 0;
};

}  // namespace Ovra::Lumeth::Home

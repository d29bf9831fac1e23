// The loaded ranking entries, in runs of consecutive ranks. Runs that overlap or adjoin are merged.
#pragma once
#include <map>
#include <span>

#include "wire/Events.h"

namespace Ovra::Lumeth {

class EventRankingStatusChain {
public:
    using RankingStatus = Connection::RankingStatus;

    struct Run {
        int first = 1, last = 0;  // ranks
        int Count() const { return last - first + 1; }
        bool Contains(int rank) const { return first <= rank && rank <= last; }
    };

    // Adds one run. Lists with gaps or duplicate ranks are ignored. Newer entries replace older ones.
    void AddRankingStatus(std::span<const RankingStatus> statuses);
    Run RunAround(int rank) const;            // empty when the rank isn't loaded
    const RankingStatus& At(int rank) const;  // the rank must be loaded

private:
    using ChainGroup = std::map<int, RankingStatus>;  // by rank
    std::map<int, ChainGroup> chainGroupList_;        // by the group's first rank
};

}  // namespace Ovra::Lumeth

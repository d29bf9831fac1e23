// Ranking entries as they have been loaded: runs of ranks without a gap, which grow and join.
#pragma once
#include <map>
#include <span>
#include <vector>

#include "net/wire/Events.h"

namespace Ovra::Lumeth {

class EventRankingStatusChain {
public:
    using RankingStatus = Connection::RankingStatus;

    // One run, too. Others, with gaps or ranks told twice, are passed over. Newer entries win.
    void AddRankingStatus(std::span<const RankingStatus> statuses);
    // The whole run that holds the rank, in order; empty when it isn't loaded.
    std::vector<RankingStatus> GetRankingStatuses(int rank) const;

private:
    using ChainGroup = std::map<int, RankingStatus>;  // by rank
    std::map<int, ChainGroup> _chainGroupList;        // by their first ranks
};

}  // namespace Ovra::Lumeth

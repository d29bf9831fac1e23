/*
 * Keeps the loaded ranks as separate runs that neither overlap nor touch, so that each rank lies
 * in at most one run.
 */
#include "screens/events/EventRankingStatusChain.h"

namespace Ovra::Lumeth {

void EventRankingStatusChain::AddRankingStatus(std::span<const RankingStatus> statuses) {
    ChainGroup run;
    for (const RankingStatus& status : statuses) run.emplace(status.rank, status);
    // Ranks 5, 6, 8 span 4 but are only 3 entries, so they are dropped. A duplicate makes the run
    // smaller than the list.
    if (run.empty() || run.size() != statuses.size() || run.rbegin()->first - run.begin()->first + 1 != int(run.size())) return;

    // Merges the new run with the loaded ones that overlap or adjoin it.
    const int front = run.begin()->first, back = run.rbegin()->first;
    for (auto group = chainGroupList_.begin(); group != chainGroupList_.end();) {
        // A run of 11 to 20 joins one of 1 to 10, since 10 >= 11 - 1.
        const bool joins = group->second.begin()->first <= back + 1 && group->second.rbegin()->first >= front - 1;
        if (joins) run.merge(group->second);  // for ranks that are in both runs, the new entries stay
        group = joins ? chainGroupList_.erase(group) : std::next(group);
    }
    const int first = run.begin()->first;
    chainGroupList_.emplace(first, std::move(run));
}

EventRankingStatusChain::Run EventRankingStatusChain::RunAround(int rank) const {
    // Finds the first run that starts after the rank; only the one before it can contain the rank.
    const auto behind = chainGroupList_.upper_bound(rank);
    if (behind == chainGroupList_.begin()) return {};
    const Run run{std::prev(behind)->first, std::prev(behind)->second.rbegin()->first};
    return run.Contains(rank) ? run : Run();
}

const Connection::RankingStatus& EventRankingStatusChain::At(int rank) const { return std::prev(chainGroupList_.upper_bound(rank))->second.at(rank); }

}  // namespace Ovra::Lumeth

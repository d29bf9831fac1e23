/*
 * Loads one ranking from the server and keeps it for display. Initialize must run its steps in
 * this order, because the player's own ranking also brings RecordVal, the number of participants,
 * on which the work with the borders depends. LoadRanking adds further entries to statusChain_,
 * while the border scores are fetched one by one and kept apart from it. If a ranking request made
 * by Initialize gets no reply, GiveUp is thrown.
 */
#include "screens/events/EventCRankingData.h"

#include <algorithm>

#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "net/ConnectionManager.h"

namespace Ovra::Lumeth {

using Connection::RankingCompareType;

Routine EventCRankingData::Initialize(EventCRankingDataParameter parameter) {
    eventID_ = parameter.EventID;
    textPrefix_ = parameter.TextPrefix;
    type_ = parameter.RankingType;
    InfomationLabel = TextOf(parameter.InfomationLabelKey);
    ScrollLabel = TextOf(parameter.ScrollLabelKey);
    co_await _InitializeMyRanking();
    co_await _InitializePickUpBorder(parameter.Borders);
    EnableBorders = FindEnableBorders(parameter.Borders, RecordVal);
}

Routine EventCRankingData::_InitializeMyRanking() {
    const Connection::GetMyRankingArgs args{RankingCompareType::Individual, type_, eventID_, "", true};
    const auto reply = co_await ConnectionManager::Instance()->Require([&](auto& server) { return server.GetMyRanking(args); });
    auto& kept = Connection::Connection::Instance()->freeCache;  // the event's top screen shows these ranks from the cache
    // Every type other than Point shares the high score slot.
    auto& own = type_ == Connection::RankingType::Point ? kept.myPointRanking : kept.myHighScoreRanking;
    own = std::make_shared<RankingStatus>(reply->ranking_status);
    own->mst_event_id = eventID_;
    // A player who hasn't joined gets the default rank 0, which IsJoinRanking reads as none.
    MyRanking = reply->is_join ? Place{reply->ranking_status.rank, reply->ranking_status.score} : Place();
    RecordVal = reply->summary_count;
    const DateTime summed = TimeUtility::LocalTime(reply->summary_date);
    LastUpdate = TextOf(textPrefix_ + "rank_sub_limit", summed.Month(), summed.Day(), summed.Hour(), summed.Minute());
    // For a player at rank 57 this asks for 30 entries from rank 56 on. Without participants there
    // is nothing to load.
    if (RecordVal > 0 && !co_await LoadRanking(FirstRank())) throw GiveUp();
}

Routine EventCRankingData::_InitializePickUpBorder(std::vector<Border> borders) {
    std::vector<int> ranks;
    for (const Border& border : borders)
        if (border.IsPickUp) ranks.push_back(border.Lower);
    std::ranges::sort(ranks);
    // Added after the sort, so PickUpBorders starts with the top rank and goes on from better to
    // worse.
    ranks.insert(ranks.begin(), 1);
    PickUpBorders.clear();
    for (const int rank : ranks) {
        // With 80 participants, rank 100 gets -1 without a request.
        if (rank > RecordVal) {
            PickUpBorders.push_back({rank, -1});
            continue;
        }
        const auto reply = co_await _LoadRanking(rank, 1, true);
        if (!reply) throw GiveUp();
        PickUpBorders.push_back({rank, reply->ranking_list.empty() ? 0 : reply->ranking_list.front().score});
    }
}

std::vector<EventCRankingData::Border> EventCRankingData::FindEnableBorders(std::vector<Border> borders, int recordVal) {
    if (recordVal <= 0) return {};
    // A range with Lower -1 can't fail the first test, so it goes only if it starts after the last
    // rank.
    std::erase_if(borders, [recordVal](const Border& border) { return border.Lower >= recordVal || border.Upper > recordVal; });
    std::ranges::stable_sort(borders, {}, &Border::Upper);
    // With 250 participants and the ranges 1-10, 11-100 and 101-300, the last one was removed
    // above, so 101 and all later ranks are added as an open range. If no range is left, the open
    // one starts at 1; if the list already ends with an open range, nothing is added.
    if (borders.empty() || borders.back().Lower >= 0) borders.push_back({borders.empty() ? 1 : borders.back().Lower + 1, -1});
    return borders;
}

std::string EventCRankingData::RankLabel(const std::string& rank) const { return TextOf(textPrefix_ + "rank_rank_label", rank); }

RoutineOf<bool> EventCRankingData::LoadRanking(int startRank) {
    const auto reply = co_await _LoadRanking(startRank, LimitGetValue, false);
    // Without a reply the chain stays as it was.
    if (reply) statusChain_.AddRankingStatus(reply->ranking_list);
    co_return bool(reply);
}

RoutineOf<std::shared_ptr<Connection::GetRankingReply>> EventCRankingData::_LoadRanking(int startRank, int limit, bool onlyRanking) {
    Connection::GetRankingArgs args;
    args.ranking_compare_type = RankingCompareType::Individual;
    args.ranking_type = type_;
    args.mst_event_id = eventID_;
    args.offset_rank = startRank;
    args.limit = limit;
    args.only_use_ranking_data = onlyRanking;
    // The lambda copies args because this function isn't a coroutine: it returns at once, and a
    // reference to the local would dangle while the request runs.
    return ConnectionManager::Instance()->Request([args](auto& server) { return server.GetRanking(args); });
}

}  // namespace Ovra::Lumeth

// One ranking of an event: the player's rank, the scores needed for some rewards (borders), and the ranks loaded so far.
#pragma once
#include <functional>
#include <string>

#include "engine/core/Routine.h"
#include "screens/events/EventRankingStatusChain.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth {

struct EventCRankingDataParameter {
    struct Border {
        int Upper = 0, Lower = 0;  // the best and the worst rank that get the same reward; Lower -1: all ranks from Upper on
        bool IsPickUp = false;     // whether EventCRankingInfomation shows the score of rank Lower
        bool operator==(const Border& other) const { return Upper == other.Upper && Lower == other.Lower; }
    };
    int EventID = 0;
    std::string TextPrefix;                          // prefix of the text keys for this kind of event
    std::string InfomationLabelKey, ScrollLabelKey;  // text keys of the labels in EventCRankingInfomation and beside each score
    Connection::RankingType RankingType = Connection::RankingType::None;
    std::vector<Border> Borders;  // without duplicates
};

class EventCRankingData {
public:
    using Border = EventCRankingDataParameter::Border;
    using RankingStatus = Connection::RankingStatus;
    static constexpr int LimitGetValue = 30;  // entries per request

    struct Place {
        int Rank = 0;
        double Score = 0;
    };

    Routine Initialize(EventCRankingDataParameter parameter);
    RoutineOf<bool> LoadRanking(int startRank);  // returns whether there was a reply
    const EventRankingStatusChain& Loaded() const { return statusChain_; }
    std::string RankLabel(const std::string& rank) const;
    std::string RankLabel(int rank) const { return RankLabel(Vyxo::NumberFormat(rank)); }

    std::string InfomationLabel, ScrollLabel, LastUpdate;
    Place MyRanking;                   // rank 0: none
    int RecordVal = 0;                 // number of participants
    std::vector<Place> PickUpBorders;  // scores of rank 1 and of the borders with IsPickUp; Score -1: nobody has this rank
    std::vector<Border> EnableBorders;
    bool IsJoinRanking() const { return MyRanking.Rank > 0; }
    int FirstRank() const { return std::max(1, MyRanking.Rank - 1); }  // the rank to show first: one better than the player's, or 1

    // Returns the ranges that end before the last rank, recordVal, then one for all later ranks (Lower is -1). Empty if recordVal is 0.
    static std::vector<Border> FindEnableBorders(std::vector<Border> borders, int recordVal);

private:
    Routine _InitializeMyRanking();
    Routine _InitializePickUpBorder(std::vector<Border> borders);
    RoutineOf<std::shared_ptr<Connection::GetRankingReply>> _LoadRanking(int startRank, int limit, bool onlyRanking);

    int eventID_ = 0;
    std::string textPrefix_;
    Connection::RankingType type_ = Connection::RankingType::None;
    EventRankingStatusChain statusChain_;
};

}  // namespace Ovra::Lumeth

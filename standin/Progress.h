// What players have done and whom they know: the state behind missions, titles, friends and comments.
#pragma once
#include "engine/core/OrderedMap.h"
#include "net/Records.h"

namespace StandIn {

using namespace Ovra::Connection;

// What missions of a class count: a name that MeasureOf knows, or that of a call.
struct MissionClass {
    RECORD(MissionClass)
    int mst_mission_class_id = 0;
    std::string measure;
};

struct MissionWorld {
    RECORD(MissionWorld)
    std::vector<MissionClass> class_list;
    std::vector<MissionScheduleStatus> schedule_list;  // daily and weekly ones begin anew by themselves
    std::vector<MissionStatus> idol_mission_list;
    std::vector<PanelMissionSheetStatus> panel_sheet_list;
    std::vector<AchievementStatus> achievement_list;
    std::vector<ProducerRankStatus> producer_rank_list;
};

struct Progress {
    RECORD(Progress)
    OrderedMap<std::string, double> deeds;     // calls and the like, by name
    OrderedMap<std::string, double> measured;  // what classes of missions had come to when they were last counted
    std::vector<MissionScheduleStatus> schedule_list;
    std::vector<MissionStatus> idol_mission_list;
    std::vector<PanelMissionSheetStatus> panel_sheet_list;
    std::vector<int> achievement_list;
    std::vector<MissionStatus> untold_list;    // completed, for the next result that the client shows
};

// What another producer and the player are to each other.
struct Acquaintance {
    RECORD(Acquaintance)
    std::string user_id;
    FriendState state = FriendState::None;
    std::string apply_date, accept_date;
};
struct FlowerStand {
    RECORD(FlowerStand)
    std::string user_id;
    bool is_recv = false;
    std::string sent_date;
};
struct CommentNote {
    RECORD(CommentNote)
    std::string user_id, create_date, text;
};

struct Community {
    RECORD(Community)
    std::vector<Acquaintance> acquaintance_list;
    std::vector<FlowerStand> flower_list;  // these two the newest first
    std::vector<CommentNote> comment_list;
    std::vector<CommentNote> answer_list;  // on their way, with the moments when they arrive
    std::string lived_until;               // what others have done since is still to happen
    int visits = 0, answers = 0;           // of others, so far
    std::vector<std::string> recommended_list;  // who was recommended last
    bool keeps_recommended = false;             // since somebody was asked, or let go
};

}  // namespace StandIn

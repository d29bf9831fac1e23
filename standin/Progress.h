// What players have done and whom they know. This is the state behind missions, titles, friends and comments.
#pragma once
#include "engine/core/OrderedMap.h"
#include "net/Records.h"

namespace StandIn {

using namespace Ovra::Connection;

// What missions of a class count: a value such as "level", or how often a call or another action happened.
struct MissionClass {
    RECORD(MissionClass)
    int mst_mission_class_id = 0;
    std::string measure;
};

struct MissionWorld {
    RECORD(MissionWorld)
    std::vector<MissionClass> class_list;
    std::vector<MissionScheduleStatus> schedule_list;  // the dates of daily and weekly missions are set by the server
    std::vector<MissionStatus> idol_mission_list;
    std::vector<PanelMissionSheetStatus> panel_sheet_list;
    std::vector<AchievementStatus> achievement_list;
    std::vector<ProducerRankStatus> producer_rank_list;
};

struct Progress {
    RECORD(Progress)
    // Numbers of calls and of some other actions; "stamina": the sum of prices paid, which decides on rare drops.
    OrderedMap<std::string, double> counters;
    OrderedMap<std::string, double> measured;  // the measures' values when missions were last counted
    std::vector<MissionScheduleStatus> schedule_list;
    std::vector<MissionStatus> idol_mission_list;
    std::vector<PanelMissionSheetStatus> panel_sheet_list;
    std::vector<int> achievement_list;
    std::vector<MissionStatus> untold_list;  // completed, but not reported to the client yet
};

// The relation between the player and another producer.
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
    std::vector<FlowerStand> flower_list;  // this list and the next one start with the newest
    std::vector<CommentNote> comment_list;
    std::vector<CommentNote> answer_list;       // answers that will arrive later, with their times
    std::string lived_until;                    // the actions of other players are simulated up to this time
    int visits = 0, answers = 0;                // numbers of the next simulated visit and answer
    std::vector<std::string> recommended_list;  // the producers who were recommended most recently
    bool keeps_recommended = false;             // the next list has the same producers; set when the player invites, befriends or removes one
};

}  // namespace StandIn

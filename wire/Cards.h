// Records of the calls for cards, idols, units, lessons and jobs.
#pragma once
#include "wire/Common.h"

namespace Ovra::Connection {

// ---- CardService ----

struct GetCardListArgs {
    RECORD(GetCardListArgs)
};

// These are owned cards, so two entries can have the same mst_card_id and still differ in card_id.
struct GetCardListReply {
    RECORD(GetCardListReply)
    std::vector<CardStatus> card_list;
};

struct GetAlbumListArgs {
    RECORD(GetAlbumListArgs)
};

// Describes a kind of card and not an owned one: there is no card_id, so an entry can't be passed
// to a call that wants one.
struct AlbumStatus {
    RECORD(AlbumStatus)
    int mst_card_id = 0, mst_idol_id = 0, sort_id = 0;
    bool is_awakened = false, is_released = false;
};

struct GetAlbumListReply {
    RECORD(GetAlbumListReply)
    std::vector<AlbumStatus> album_list;
    std::vector<CostumeStatus> costume_list;
};

// ---- IdolService ----

struct GetIdolListArgs {
    RECORD(GetIdolListArgs)
};

// Four flat lists instead of a tree. Their entries all carry mst_idol_id, by which a reader
// collects what belongs to one idol.
struct GetIdolListReply {
    RECORD(GetIdolListReply)
    std::vector<IdolStatus> idol_list;
    std::vector<MemorialStatus> memorial_list;
    std::vector<EpisodeStatus> episode_list;
    std::vector<CostumeAdvStatus> costume_adv_list;
};

// ---- JobService ----

struct CancelJobArgs {
    RECORD(CancelJobArgs)
};

// The arguments name no job, so this flag is all that the pair of records tells about what was
// cancelled.
struct CancelJobReply {
    RECORD(CancelJobReply)
    bool is_event_tour = false;
};

struct GetJobArgs {
    RECORD(GetJobArgs)
    int mst_job_id = 0;
};

struct GetJobReply {
    RECORD(GetJobReply)
    JobStatus job;
};

struct GetJobListArgs {
    RECORD(GetJobListArgs)
};

// Both lists have the same type. A search for an mst_job_id that may be in either has to go
// through both.
struct GetJobListReply {
    RECORD(GetJobListReply)
    std::vector<JobStatus> job_list, job_special_list;
};

// The reply repeats mst_job_id, but not is_event_tour or tour_count. A caller that needs those
// when the job ends must keep them itself.
struct StartJobArgs {
    RECORD(StartJobArgs)
    int mst_job_id = 0;
    bool is_event_tour = false;
    int tour_count = 0;
};

struct StartJobReply {
    RECORD(StartJobReply)
    std::string token;  // must be sent back when the job ends
    bool is_chance = false;
    int mst_job_id = 0, mst_idol_id = 0;
    std::string text_scenario_id, adv_scenario_id;
    // The answer_key texts in these entries are of the kind that FinishJobArgs sends back in
    // answer_key_list.
    std::vector<JobAnswerStatus> answer_list;
};

// Names the job only by the token from StartJobReply, without mst_job_id. If the token is lost,
// these arguments can't be filled in.
struct FinishJobArgs {
    RECORD(FinishJobArgs)
    std::string token;
    Evaluation evaluation = Evaluation::None;
    std::vector<std::string> answer_key_list;
};

// Brings together all that the job changed. The result_... records mostly hold values before and
// after, for showing the change, while the updated_... lists hold whole records with which a
// client can replace its own copies.
struct FinishJobReply {
    RECORD(FinishJobReply)
    ResultUser result_user;
    ResultIdol result_idol;
    LiveResultDropReward result_drop_reward;
    ResultGashaMedal result_gasha_medal;
    int reward_live_ticket = 0, substitute_live_ticket = 0, reward_money = 0, release_mst_main_story_id = 0, mst_room_id = 0;
    OverCapacityInfo over_capacity_info;
    std::vector<MissionStatus> mission_list;
    std::vector<CardStatus> card_status_list;
    // Uses the record for medals a second time, for tickets. The two members have the same type,
    // so mixing them up isn't caught by the compiler.
    ResultGashaMedal result_gasha_ticket;
    std::vector<IdolStatus> updated_idol_list;
    std::vector<ItemStatus> updated_item_list;
    ResultEventTour result_event_tour;
    ResultEventPoint result_event_point;
    int release_mst_event_story_id = 0, mst_event_id = 0;
    EventType event_type = EventType::None;
    std::vector<MstEventRankingPointRewardStatus> event_point_reward_list;
};

// ---- LessonService ----

struct AwakeLessonArgs {
    RECORD(AwakeLessonArgs)
    std::string card_id;
};

// Both cards are complete records. What the lesson changed is found by comparing them, and
// after_card can replace the client's copy with the same card_id.
struct AwakeLessonReply {
    RECORD(AwakeLessonReply)
    CardStatus before_card, after_card;
    int mst_idol_id = 0;
    std::vector<MissionStatus> mission_list;
};

struct NormalLessonArgs {
    RECORD(NormalLessonArgs)
    std::string card_id;
    // Four counts, one for each rarity of ticket. The spelling s_s_r_ticket is the name on the
    // wire and has to stay.
    int s_s_r_ticket = 0, s_r_ticket = 0, r_ticket = 0, n_ticket = 0;
};

// The cards are called before_card_status and after_card_status here, but before_card and
// after_card in the other two lessons. These are names on the wire, so don't make them uniform.
struct NormalLessonReply {
    RECORD(NormalLessonReply)
    CardStatus before_card_status, after_card_status;
    int lesson_result = 0;  // 2: a great success
    bool level_up = false, skill_level_up = false;
    std::vector<MissionStatus> mission_list;
};

struct MasterLessonArgs {
    RECORD(MasterLessonArgs)
    std::string card_id;
    // Pairs of item and amount, in the same form as MasterLessonConfig::required_item_list, so a
    // requirement can be copied into the call as it is.
    std::vector<LessonTicket> ticket_list;
};

struct MasterLessonReply {
    RECORD(MasterLessonReply)
    CardStatus before_card, after_card;
    std::vector<MissionStatus> mission_list;
    RewardItemStatus reward_item;
};

// ---- UnitService ----

struct GetUnitListArgs {
    RECORD(GetUnitListArgs)
};

struct GetUnitListReply {
    RECORD(GetUnitListReply)
    std::vector<UnitStatus> unit_list;
};

// Both lists have five entries, one for each idol in the unit: her card, and the costume that she wears.
struct SetUnitParam {
    RECORD(SetUnitParam)
    int unit_num = 0;
    // The two lists are matched by index: the idol with card_id_list[2] wears
    // mst_costume_id_list[2]. Sorting or removing entries in just one of them would give idols the
    // wrong costumes. UnitStatus in the reply joins each pair into one UnitIdolStatus.
    std::vector<std::string> card_id_list;
    std::vector<int> mst_costume_id_list;
    std::string name;
};

// One call can store several units. Each entry names its unit by unit_num, so its place in the
// list isn't needed for that.
struct SetUnitArgs {
    RECORD(SetUnitArgs)
    std::vector<SetUnitParam> param_list;
};

struct SetUnitReply {
    RECORD(SetUnitReply)
    std::vector<UnitStatus> unit_list;
    std::vector<MissionStatus> mission_list;
};

}  // namespace Ovra::Connection

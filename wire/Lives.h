// Records of the calls for songs, lives and their results.
#pragma once
#include "wire/Common.h"

namespace Ovra::Connection {

// ---- LiveService ----

struct BreakRehearsalArgs {
    // Declares the record's Info(), which the JsonResponse template defines by hand in
    // wire/JsonResponse.h; the fields of this record are listed in wire/Lives.cpp.
    RECORD(BreakRehearsalArgs)
    int score = 0, score_rank = 0, combo = 0, combo_rank = 0;
    std::vector<int> count_list;
    // The Finish records carry max_combo where this one has combo_rank, and add is_full_combo and
    // sp_appeal_success, so the two can't be filled by the same code.
    int life = 0, seconds = 0;
};

struct BreakRehearsalReply {
    RECORD(BreakRehearsalReply)
    bool is_event_tour = false;
};

// It has the same members as BreakRehearsalArgs but must be a type of its own, because CALL in
// wire/Methods.h builds the type's name from the name of the call.
struct BreakSongArgs {
    RECORD(BreakSongArgs)
    int score = 0, score_rank = 0, combo = 0, combo_rank = 0;
    std::vector<int> count_list;
    int life = 0, seconds = 0;
};

struct BreakSongReply {
    RECORD(BreakSongReply)
    bool is_event_tour = false;
};

// The count travels both ways: the reply has a retry_count of its own. Rehearsals have no such
// call.
struct ContinueSongArgs {
    RECORD(ContinueSongArgs)
    int retry_count = 0;
};

struct ContinueSongReply {
    RECORD(ContinueSongReply)
    int retry_count = 0;
};

struct FinishRehearsalArgs {
    RECORD(FinishRehearsalArgs)
    int score = 0, score_rank = 0, combo = 0, max_combo = 0;
    std::vector<int> count_list;
    bool is_full_combo = false;
    int life = 0, seconds = 0;
    bool sp_appeal_success = false;
};

// A rehearsal brings back the song's state but no rewards, ranks or updated cards, which
// FinishSongReply has.
struct FinishRehearsalReply {
    RECORD(FinishRehearsalReply)
    SongStatus song;
    bool is_event_tour = false;
};

// count_list: the numbers of PERFECT, GREAT, GOOD, SLOW, FAST, MISS. max_combo: the chart's longest combo. life: the player's stamina.
struct FinishSongArgs {
    RECORD(FinishSongArgs)
    int score = 0, score_rank = 0, combo = 0, max_combo = 0;
    // The position gives each count its meaning, so zeros must not be left out. A live of 300
    // notes with 290 PERFECT, 8 GREAT and 2 MISS is 290, 8, 0, 0, 0, 2. The type doesn't fix the
    // length, and a new record starts with an empty list.
    std::vector<int> count_list;
    bool is_full_combo = false;
    int life = 0, seconds = 0;
    bool sp_appeal_success = false;
};

// One step of a reward list. The same type serves the score, combo and clear lists, so the list
// that holds an item tells what its rank and threshold refer to.
struct SongRewardItem {
    RECORD(SongRewardItem)
    int rank = 0;
    RewardItemStatus reward;
    int threshold = 0, status = 0;
};

struct CourseRewardStatus {
    RECORD(CourseRewardStatus)
    std::vector<SongRewardItem> score_reward_item_list, combo_reward_item_list, clear_reward_item_list;
};

struct LiveResultReward {
    // Ranks come in pairs of before and after, so a change is found by comparing the two; equal
    // values mean that the rank stayed the same.
    RECORD(LiveResultReward)
    int before_score_rank = 0, after_score_rank = 0, before_combo_rank = 0, after_combo_rank = 0, before_clear_rank = 0, after_clear_rank = 0;
    std::vector<SongRewardItem> score_reward_item_list, combo_reward_item_list, clear_reward_item_list;
    // This holds three more lists with the same names as those directly above, so code must be
    // clear about which set it reads.
    CourseRewardStatus course_reward;
};

// The gain isn't sent but follows from the two totals: 120 before and 155 after make 35.
struct ResultMacaroon {
    RECORD(ResultMacaroon)
    int mst_event_id = 0, before_macaroon = 0, after_macaroon = 0;
};

struct FinishSongReply {
    RECORD(FinishSongReply)
    ResultUser result_user;
    std::vector<ResultIdol> result_idol_list;
    ResultGashaMedal result_gasha_medal;
    LiveResultReward live_result_reward;
    LiveResultDropReward live_result_drop_reward;
    SongStatus song;
    // Without a starting value, an enum member of a default-constructed record would be
    // indeterminate; the records here start such members at None.
    LiveResultRank live_result_rank = LiveResultRank::None;
    LivePlayRank live_play_rank = LivePlayRank::None;
    int combo_rank = 0;
    std::vector<int> count_list;
    bool is_full_combo = false, is_new_record = false;
    UserSummary guest;
    IdolType guest_idol_type = IdolType::None;
    int release_mst_main_story_id = 0, mst_room_id = 0;
    UnitStatus unit;
    std::vector<MissionStatus> mission_list;
    OverCapacityInfo over_capacity_info;
    // Tickets share the type of result_gasha_medal above, so the compiler won't notice if the two
    // are swapped.
    ResultGashaMedal result_gasha_ticket;
    int awake_gauge_total = 0;
    bool is_ticket = false;
    ResultMacaroon result_macaroon;
    ResultEventTour result_event_tour;
    ResultEventPoint result_event_point;
    int release_mst_event_story_id = 0, mst_event_id = 0;
    EventType event_type = EventType::None;
    std::vector<MstEventRankingPointRewardStatus> event_point_reward_list;
    bool is_event_tour = false;
    std::vector<CardStatus> card_list;
    std::vector<IdolStatus> updated_idol_list;
    std::vector<ItemStatus> updated_item_list;
};

// Empty, but still needed: a Call names a type for its arguments even if the call takes none.
struct GetGuestListArgs {
    RECORD(GetGuestListArgs)
};

struct GetGuestListReply {
    RECORD(GetGuestListReply)
    std::vector<UserSummary> guest_list;
};

struct GetRandomGuestListArgs {
    RECORD(GetRandomGuestListArgs)
};

struct GetRandomGuestListReply {
    RECORD(GetRandomGuestListReply)
    std::vector<UserSummary> guest_list;
};

struct StartRehearsalArgs {
    RECORD(StartRehearsalArgs)
    int unit_num = 0, mst_song_id = 0;
    LiveMode mode = LiveMode::None;
    LiveCourse course = LiveCourse::None;
    // is_line_support is an int among the other numbers, unlike is_event_tour, which is a bool in
    // these records.
    int appeal = 0, unit_appeal = 0, support_appeal = 0, speed = 0, timing = 0, note_design = 0, is_line_support = 0;
    LiveQuality user_live_quality = LiveQuality::None;
    MvQuality user_mv_quality = MvQuality::None;
};

struct StartRehearsalReply {
    RECORD(StartRehearsalReply)
    int mst_song_id = 0;
    // The arguments call this mode and give the course as a LiveCourse; the reply says live_mode
    // and gives course_id as a plain int.
    LiveMode live_mode = LiveMode::None;
    int course_id = 0;
    std::string start_date, guest_user_id;
    int unit_num = 0;
};

// speed: the speed of the notes in percent, rounded to tens. The client leaves user_live_view empty.
struct StartSongArgs {
    RECORD(StartSongArgs)
    int unit_num = 0, mst_song_id = 0;
    LiveMode mode = LiveMode::None;
    LiveCourse course = LiveCourse::None;
    // These costs, the guest and the tour flag are what a song has beyond the arguments of a
    // rehearsal.
    int live_ticket = 0, live_ticket_count = 0, macaroon_count = 0, tour_count = 0;
    std::string guest_user_id;
    int appeal = 0, unit_appeal = 0, support_appeal = 0, speed = 0, timing = 0, note_design = 0, is_line_support = 0;
    std::string user_live_view;
    LiveQuality user_live_quality = LiveQuality::None;
    MvQuality user_mv_quality = MvQuality::None;
    IdolType guest_idol_type = IdolType::None;
    bool is_event_tour = false;
};

struct StartSongReply {
    RECORD(StartSongReply)
    int mst_song_id = 0;
    LiveMode live_mode = LiveMode::None;
    int course_id = 0;
    std::string start_date, guest_user_id;
    int unit_num = 0, threshold = 0;
    // StartRehearsalReply has neither threshold nor this list, so code shared by both replies
    // can't rely on them.
    std::vector<int> threshold_list;
};

// ---- SongService ----

struct BuySongArgs {
    // The price has an id of its own, which SalesSongStatus also carries, so a purchase names both
    // the song on sale and its price.
    RECORD(BuySongArgs)
    int mst_sales_song_id = 0, mst_sales_song_price_id = 0;
};

struct BuySongReply {
    RECORD(BuySongReply)
    SongStatus song;
};

struct GetCourseArgs {
    RECORD(GetCourseArgs)
    int mst_song_id = 0;
    LiveCourse course = LiveCourse::None;
};

struct GetCourseReply {
    // In the arguments course is a LiveCourse, but here the same name holds a whole CourseStatus.
    RECORD(GetCourseReply)
    CourseStatus course;
    CourseRewardStatus course_reward;
};

struct GetSalesSongListArgs {
    RECORD(GetSalesSongListArgs)
};

struct SalesSongStatus {
    RECORD(SalesSongStatus)
    int id = 0, mst_song_id = 0, mst_sales_song_price_id = 0;
    std::string resource_id;
    IdolType idol_type = IdolType::None;
    SalesType sales_type = SalesType::None;
    int price = 0;
    std::string comment;
    bool has_song = false;
    std::string begin_date;
};

struct GetSalesSongListReply {
    RECORD(GetSalesSongListReply)
    std::vector<SalesSongStatus> sales_song_list;
};

struct GetSongListArgs {
    RECORD(GetSongListArgs)
};

struct GetSongListReply {
    RECORD(GetSongListReply)
    std::vector<SongStatus> song_list;
};

// ---- UserService ----

struct GetPendingDataArgs {
    RECORD(GetPendingDataArgs)
};

// A live that has neither been finished nor cancelled; mst_song_id is 0 if there is none.
struct PendingSong {
    RECORD(PendingSong)
    int unit_num = 0, mst_song_id = 0;
    LiveMode mode = LiveMode::None;
    LiveCourse course = LiveCourse::None;
    std::string guest_user_id;
    UserSummary user_summary;
    std::string start_date;
    // is_rehearsal matters to whoever ends the live, because rehearsals and songs have separate
    // Break and Finish calls.
    bool is_available = false, is_expired = false, is_rehearsal = false, is_event_tour = false;
    IdolType guest_idol_type = IdolType::None;
};

// The record is held by value, so it exists even if no live is pending; test mst_song_id before
// using the rest.
struct GetPendingDataReply {
    RECORD(GetPendingDataReply)
    PendingSong pending_song;
};

}  // namespace Ovra::Connection

// Records of the calls for events, rankings and login bonuses.
#pragma once
#include "wire/Common.h"
#include "wire/StoryEnds.h"

namespace Ovra::Connection {

// ---- EventService ----

struct CastCoinGashaArgs {
    // RECORD is given the name of the struct it stands in. When a record is copied to start a new
    // one, this name has to change together with the struct's.
    RECORD(CastCoinGashaArgs)
    int times = 0, mst_coin_gasha_id = 0;
};

// Held by value in CastCoinGashaReply and in GetEventType2Reply, so a field added here appears in
// both. The record's own id is text, while the event's id is a number.
struct EventCoinStatus {
    RECORD(EventCoinStatus)
    std::string event_coin_id, user_id;
    // `amount` and `consumption` are stored side by side. Nothing here derives one from the other,
    // so changing one leaves the other as it was.
    int mst_event_id = 0, amount = 0, consumption = 0;
    std::string create_date;
};

// The cast reply and the history reply both carry rows of this type, so code that shows one can
// show the other.
struct EventCoinGashaHistoryStatus {
    RECORD(EventCoinGashaHistoryStatus)
    std::string event_coin_gasha_history_id, user_id;
    // Each row has room for an item id and a card id. One that is not filled in stays 0, so test
    // for 0 before looking it up.
    int mst_event_id = 0, mst_item_id = 0, mst_card_id = 0;
    std::string resource_id;
    IdolType idol_type = IdolType::None;
    ExType ex_type = ExType::None;
    int amount = 0;
    std::string comment, create_date;
};

// One result holds a list of rewards, which makes coin_gasha_result_list in the cast reply a list
// of lists. Two results with 3 and 2 rewards give 5 entries to show.
struct EventCoinGashaResult {
    RECORD(EventCoinGashaResult)
    int sequence = 0;
    std::vector<EventRewardItemStatus> event_coin_gasha_reward_item_list;
    bool is_infinity = false;
};

// Ties a consumption figure to its rewards. CastCoinGashaReply keeps these apart from the draw
// results, so a walk through coin_gasha_result_list alone does not reach them.
struct EventCoinConsumptionRewardResult {
    RECORD(EventCoinConsumptionRewardResult)
    std::vector<EventRewardItemStatus> event_coin_gasha_reward_item_list;
    int consumption = 0;
};

struct CastCoinGashaReply {
    RECORD(CastCoinGashaReply)
    EventCoinStatus event_coin;
    std::vector<EventCoinGashaHistoryStatus> event_coin_gasha_history_list;
    std::vector<ItemStatus> item_list;
    std::vector<PresentStatus> present_list;
    int free_jewel_count = 0;
    std::vector<EventCoinGashaResult> coin_gasha_result_list;
    std::vector<EventCoinConsumptionRewardResult> coin_consumption_reward_result_list;
    EventBoxGrade box_grade = EventBoxGrade::None;
};

struct FinishEventStoryReply {
    RECORD(FinishEventStoryReply)
    std::vector<RewardItemStatus> reward_item_status_list;
    // Test this before using next_mst_event_story_id, which is 0 when no next story was filled in.
    bool is_release_next = false;
    int next_mst_event_story_id = 0, mst_event_id = 0;
};

struct GetCoinGashaArgs {
    RECORD(GetCoinGashaArgs)
    int mst_coin_gasha_id = 0;
};

struct EventCoinGashaStatus {
    RECORD(EventCoinGashaStatus)
    int mst_event_id = 0, mst_coin_gasha_id = 0;
    std::string begin_date, end_date;
    // The value for ten draws is a field of its own and is not computed from draw1_coin_value. The
    // pair can be 300 and 2700 as well as 300 and 3000, so show what is stored instead of
    // multiplying.
    int draw1_coin_value = 0, draw10_coin_value = 0, coin_amount = 0, coin_consumption = 0;
};

struct GetCoinGashaReply {
    RECORD(GetCoinGashaReply)
    EventCoinGashaStatus event_coin_gasha;
};

struct GetCoinGashaHistoryArgs {
    RECORD(GetCoinGashaHistoryArgs)
    int mst_event_id = 0;
    std::string cursor;
};

struct GetCoinGashaHistoryReply {
    RECORD(GetCoinGashaHistoryReply)
    std::vector<EventCoinGashaHistoryStatus> event_coin_gasha_history_list;
    // Has the type and the empty default of the cursor in the args, so it can be copied into the
    // next request as it is. Copying an empty one repeats the very first request, so a paging loop
    // has to stop there.
    std::string cursor;
};

struct GetCoinGashaRewardListArgs {
    RECORD(GetCoinGashaRewardListArgs)
    int mst_coin_gasha_id = 0;
};

struct EventCoinGashaRewardStatus {
    RECORD(EventCoinGashaRewardStatus)
    int mst_coin_gasha_reward_id = 0;
    std::vector<EventRewardItemStatus> event_coin_gasha_reward_item_list;
    // Read this before the stock figures below: when it is true, a `stock` of 0 need not mean that
    // the reward has run out.
    bool is_infinity = false;
    int max_stock = 0, stock = 0;
};

// Unlike EventCoinConsumptionRewardResult, this has an id and a received flag, so one list can
// show rewards already received beside those still to come.
struct MstCoinGashaConsumptionRewardStatus {
    RECORD(MstCoinGashaConsumptionRewardStatus)
    int mst_coin_consumption_reward_id = 0, mst_event_id = 0;
    std::vector<EventRewardItemStatus> event_coin_gasha_reward_item_list;
    int consumption = 0;
    bool is_received = false;
};

struct GetCoinGashaRewardListReply {
    RECORD(GetCoinGashaRewardListReply)
    std::vector<EventCoinGashaRewardStatus> event_coin_gasha_reward_list;
    std::vector<MstCoinGashaConsumptionRewardStatus> event_coin_consumption_list;
};

struct GetEventListArgs {
    RECORD(GetEventListArgs)
};

// page_...: when the event's screens are open. From boost_begin_date on, players can pay a multiple of the price of the event's
// song, or of a tour's live or job, for more event points. boost_end_date ends this only for tours. Equal boost dates: never.
struct EventStatus {
    RECORD(EventStatus)
    int mst_event_id = 0;
    // All six dates are kept as text, so they have to be parsed before they are compared with a
    // clock. An unset date is an empty string, which a parser must be ready for.
    std::string begin_date, end_date, page_begin_date, page_end_date, boost_begin_date, boost_end_date;
    EventType event_type = EventType::None;
    std::string cue_sheet, cue_name;
};

// GetEventListReply holds one of these for today, and GetEventScheduleListReply holds a list of
// them.
struct EventScheduleStatus {
    RECORD(EventScheduleStatus)
    int mst_event_id = 0, mst_event_schedule_id = 0;
    EventScheduleType event_schedule_type = EventScheduleType::None;
    bool is_finished = false;
    std::string begin_date, end_date, resource_id;
};

struct GetEventListReply {
    RECORD(GetEventListReply)
    std::vector<EventStatus> event_list;
    // A value and not a pointer, so it exists even when nothing is scheduled. An untouched one has
    // mst_event_id 0 and the type None, and that is the state to test for.
    EventScheduleStatus today_event_schedule;
};

struct GetEventLiveInfoArgs {
    RECORD(GetEventLiveInfoArgs)
};

// One cost for one live_course. To price a course, search the list in EventLiveInfoStatus for its
// live_course, and allow for no match, since the list starts empty.
struct MstEventMacaroonCostStatus {
    RECORD(MstEventMacaroonCostStatus)
    int mst_event_macaroon_cost_id = 0;
    LiveCourse live_course = LiveCourse::None;
    int cost = 0;
};

// Used by GetEventLiveInfoReply and by the replies for event types 3 and 4, so a change here
// reaches three calls.
struct EventLiveInfoStatus {
    RECORD(EventLiveInfoStatus)
    int mst_event_id = 0, mst_song_id = 0, mst_item_id = 0;
    std::vector<MstEventMacaroonCostStatus> mst_event_macaroon_cost_list;
    // 0 is the unfilled state. Used as a factor, it would wipe out the result, as 100 * 0 is 0.
    double ratio = 0;
    bool is_boost = false;
};

struct GetEventLiveInfoReply {
    RECORD(GetEventLiveInfoReply)
    EventLiveInfoStatus event_live_info;
};

struct GetEventMacaroonArgs {
    RECORD(GetEventMacaroonArgs)
};

struct EventMacaroonStatus {
    RECORD(EventMacaroonStatus)
    std::string event_macaroon_id, user_id;
    int mst_event_id = 0, amount = 0;
    std::string create_date;
};

struct GetEventMacaroonReply {
    RECORD(GetEventMacaroonReply)
    EventMacaroonStatus event_macaroon;
};

struct GetEventPointArgs {
    RECORD(GetEventPointArgs)
};

// Reached through GetEventPointReply and through the replies for event types 3 and 4, so each of
// them can refresh the same displayed points.
struct EventPointStatus {
    RECORD(EventPointStatus)
    std::string event_point_id, user_id;
    int mst_event_id = 0, point = 0;
    std::string create_date, update_date;
};

struct GetEventPointReply {
    RECORD(GetEventPointReply)
    EventPointStatus event_point;
};

struct GetEventRankingRewardListArgs {
    RECORD(GetEventRankingRewardListArgs)
};

struct MstEventRankingRewardStatus {
    RECORD(MstEventRankingRewardStatus)
    int mst_event_ranking_reward_id = 0, mst_event_id = 0;
    std::vector<EventRewardItemStatus> event_ranking_reward_item_list;
    // The two bounds describe a band of ranks that shares one reward list. pick_up is an int and
    // not a bool, so values above 1 fit.
    int upper_rank = 0, lower_rank = 0, pick_up = 0;
};

// Has the same shape as MstEventRankingRewardStatus, but its id and its list have other names.
// Code for both kinds needs two branches or an adapter.
struct MstEventHighScoreRankingRewardStatus {
    RECORD(MstEventHighScoreRankingRewardStatus)
    int mst_event_high_score_ranking_reward_id = 0, mst_event_id = 0;
    std::vector<EventRewardItemStatus> event_high_score_ranking_reward_item_list;
    int upper_rank = 0, lower_rank = 0, pick_up = 0;
};

struct GetEventRankingRewardListReply {
    RECORD(GetEventRankingRewardListReply)
    std::vector<MstEventRankingRewardStatus> event_ranking_reward_list;
    std::vector<MstEventHighScoreRankingRewardStatus> event_high_score_ranking_reward_list;
    std::vector<MstEventRankingPointRewardStatus> event_ranking_point_reward_list;
};

struct GetEventScheduleListArgs {
    RECORD(GetEventScheduleListArgs)
};

struct GetEventScheduleListReply {
    RECORD(GetEventScheduleListReply)
    std::vector<EventScheduleStatus> event_schedule_list;
};

struct GetEventStoryListArgs {
    RECORD(GetEventStoryListArgs)
};

struct EventStoryStatus {
    RECORD(EventStoryStatus)
    int mst_event_story_id = 0;
    std::vector<int> mst_idol_id_list;
    int mst_event_id = 0, number = 0, release_event_point = 0;
    std::string released_date, begin_date, end_date, page_begin_date, page_end_date;
    // Two independent flags: a story can be released and still unread, so test both when marking
    // new ones.
    bool is_released = false, is_read = false;
    std::vector<RewardItemStatus> reward_item_list;
};

struct GetEventStoryListReply {
    RECORD(GetEventStoryListReply)
    std::vector<EventStoryStatus> event_story_status_list;
};

struct GetEventTourArgs {
    RECORD(GetEventTourArgs)
};

// Holds a song and a job by value, so both are there whichever one the item is about. Use
// event_tour_item_type to tell which to read; the other may hold just its defaults.
struct EventTourItemStatus {
    RECORD(EventTourItemStatus)
    SongStatus song_status;
    JobStatus job_status;
    double point_scale = 0;
    // The points are given as a range. An item that always gives 200 would carry 200 in both
    // fields.
    int gain_min_event_point = 0, gain_max_event_point = 0;
    EventTourItemType event_tour_item_type = EventTourItemType::None;
};

// Returned whole by GetEventTourReply, PrepareEventTourReply and GetEventType4Reply, so a holder
// can replace its copy from any of them instead of patching single fields.
struct EventTourStatus {
    RECORD(EventTourStatus)
    std::string event_tour_id, user_id;
    int mst_event_id = 0, selected_course = 0;
    std::vector<EventTourItemStatus> event_tour_item_list;
    bool is_open = false;
    int total_count = 0, playable_count = 0, playable_count_required_step = 0, playable_count_step = 0;
};

struct GetEventTourReply {
    RECORD(GetEventTourReply)
    EventTourStatus event_tour;
};

struct PrepareEventTourArgs {
    // The request names just the course. The resulting list of tour items and the play counts come
    // back in the reply's EventTourStatus.
    RECORD(PrepareEventTourArgs)
    int selected_course = 0;
};

struct PrepareEventTourReply {
    RECORD(PrepareEventTourReply)
    EventTourStatus event_tour;
};

// ---- EventLoginBonusService ----

struct ExecuteEventLoginBonusArgs {
    RECORD(ExecuteEventLoginBonusArgs)
    int mst_event_id = 0;
};

// The element type for event login bonuses, for the days of an event and for the ordinary login
// bonus. Each entry carries its own `day` and state, so it can be shown without its parent.
struct LoginBonusItemStatus {
    RECORD(LoginBonusItemStatus)
    int mst_item_id = 0;
    ItemType item_type = ItemType::None;
    int amount = 0, day = 0;
    RewardItemState reward_item_state = RewardItemState::None;
};

struct ExecuteEventLoginBonusReply {
    RECORD(ExecuteEventLoginBonusReply)
    std::vector<LoginBonusItemStatus> login_bonus_item_list;
};

// ---- EventType1Service ----

struct GetEventType1Args {
    RECORD(GetEventType1Args)
    int mst_event_id = 0;
};

// `day` is stored here and again in each item of the list. Nothing in the record makes the two
// agree, so use one of them consistently.
struct EventDayStatus {
    RECORD(EventDayStatus)
    int day = 0;
    std::vector<LoginBonusItemStatus> login_bonus_item_list;
};

// The replies for event types 1 to 4 all have `data`, mission_list and event_day_list under the
// same names, so a template can handle that part for all four. Keep the names equal when changing
// one.
struct GetEventType1Reply {
    RECORD(GetEventType1Reply)
    EventStatus data;
    std::vector<MissionStatus> mission_list;
    std::vector<EventDayStatus> event_day_list;
    std::vector<int> mst_coin_gasha_id_list;
};

// ---- EventType2Service ----

struct GetEventType2Args {
    RECORD(GetEventType2Args)
    int mst_event_id = 0;
};

// The type 1 reply plus the player's event coins.
struct GetEventType2Reply {
    RECORD(GetEventType2Reply)
    EventStatus data;
    EventCoinStatus event_coin;
    std::vector<MissionStatus> mission_list;
    std::vector<EventDayStatus> event_day_list;
    std::vector<int> mst_coin_gasha_id_list;
};

// ---- EventType3Service ----

struct GetEventType3Args {
    RECORD(GetEventType3Args)
    int mst_event_id = 0;
};

// is_next and is_acquired are set per card, so the card to aim for is found by searching the list.
// There may be none, as both flags start false.
struct EventRewardCardStatus {
    RECORD(EventRewardCardStatus)
    int mst_card_id = 0;
    std::string resource_id;
    int master_rank = 0;
    Rarity rarity = Rarity::None;
    IdolType idol_type = IdolType::None;
    ExType ex_type = ExType::None;
    int next_rank_point = 0;
    bool is_next = false, is_acquired = false;
};

struct GetEventType3Reply {
    RECORD(GetEventType3Reply)
    EventStatus data;
    EventMacaroonStatus event_macaroon;
    EventPointStatus event_point;
    std::vector<MissionStatus> mission_list;
    std::vector<EventDayStatus> event_day_list;
    EventLiveInfoStatus event_live_info;
    std::vector<int> mst_event_ranking_id_list;
    RankingReleaseState ranking_release_state = RankingReleaseState::None;
    bool is_receive_event_reward_present = false;
    std::vector<EventRewardCardStatus> event_reward_card_list;
};

// ---- EventType4Service ----

struct GetEventType4Args {
    RECORD(GetEventType4Args)
    int mst_event_id = 0;
};

// The same course and cost pair as in MstEventMacaroonCostStatus but without an id. The types are
// separate, so one cannot be passed for the other.
struct CourseCostStatus {
    RECORD(CourseCostStatus)
    LiveCourse live_course = LiveCourse::None;
    int cost = 0;
};

// Follows the type 3 reply, with event_tour in place of event_macaroon and a list of course costs
// added at the end. Fields common to both should be changed in both.
struct GetEventType4Reply {
    RECORD(GetEventType4Reply)
    EventStatus data;
    EventTourStatus event_tour;
    EventPointStatus event_point;
    std::vector<MissionStatus> mission_list;
    std::vector<EventDayStatus> event_day_list;
    EventLiveInfoStatus event_live_info;
    std::vector<int> mst_event_ranking_id_list;
    RankingReleaseState ranking_release_state = RankingReleaseState::None;
    bool is_receive_event_reward_present = false;
    std::vector<EventRewardCardStatus> event_reward_card_list;
    std::vector<CourseCostStatus> course_cost_status_list;
};

// ---- LoginBonusService ----

struct ExecuteLoginBonusArgs {
    // Besides asking for the bonus, the call reports the player's view and quality settings.
    // Settings the caller leaves alone go out as empty text or None.
    RECORD(ExecuteLoginBonusArgs)
    std::string user_live_view;
    LiveQuality user_live_quality = LiveQuality::None;
    std::string user_lumeth_view;
    LumethQuality user_lumeth_quality = LumethQuality::None;
    MvQuality user_mv_quality = MvQuality::None;
};

// Belongs to one bonus schedule. ExecuteLoginBonusReply holds a list of these, so a single login
// can bring several bonuses to show one after another.
struct LoginBonusStatus {
    RECORD(LoginBonusStatus)
    int mst_login_bonus_schedule_id = 0;
    std::vector<LoginBonusItemStatus> login_bonus_item_list;
    bool is_last_day = false;
    std::string resource_id, cue_name1, cue_name2;
};

struct ExecuteLoginBonusReply {
    RECORD(ExecuteLoginBonusReply)
    std::vector<LoginBonusStatus> login_bonus_list;
    std::vector<MissionStatus> mission_list;
    std::string next_login_date;
    LumethPosterStatus lumeth_poster;
};

// ---- RankingService ----

struct GetMyRankingArgs {
    RECORD(GetMyRankingArgs)
    RankingCompareType ranking_compare_type = RankingCompareType::None;
    RankingType ranking_type = RankingType::None;
    int mst_event_id = 0;
    std::string ranking_period_id;
    bool only_use_ranking_data = false;
};

// Has room for a user and for a lounge, and ranking_member_type tells the kinds of row apart.
// user_summary is a value and so is present in lounge rows too.
struct RankingStatus {
    RECORD(RankingStatus)
    std::string user_id, lounge_id;
    UserSummary user_summary;
    RankingType ranking_type = RankingType::None;
    std::string ranking_period_id;
    RankingMemberType ranking_member_type = RankingMemberType::None;
    // A double holds whole numbers exactly up to 2^53, which is 9007199254740992. Beyond that,
    // neighbouring scores can become equal.
    double score = 0;
    int rank = 0, mst_event_id = 0;
};

struct GetMyRankingReply {
    RECORD(GetMyRankingReply)
    RankingStatus ranking_status;
    // Check this before reading ranking_status, which exists either way and shows rank 0 and score
    // 0 when it was not filled.
    bool is_join = false;
    std::string summary_date;
    int summary_count = 0;
};

// Requests `limit` entries from the rank offset_rank on. The client leaves the cursor empty.
struct GetRankingArgs {
    RECORD(GetRankingArgs)
    RankingCompareType ranking_compare_type = RankingCompareType::None;
    RankingType ranking_type = RankingType::None;
    int mst_event_id = 0;
    std::string cursor;
    // An offset_rank of 101 with a limit of 50 asks for 50 entries beginning at rank 101. Both
    // start at 0, and a limit of 0 asks for no entries, so the caller has to set it.
    int offset_rank = 0, limit = 0;
    std::string ranking_period_id;
    std::vector<std::string> lounge_id_list;
    bool only_use_ranking_data = false;
};

// Entries are RankingStatus, the same type as the player's own row in GetMyRankingReply, so one
// drawing routine serves both.
struct GetRankingReply {
    RECORD(GetRankingReply)
    std::vector<RankingStatus> ranking_list;
    std::string summary_date;
    int summary_count = 0;
    std::string cursor;
};

}  // namespace Ovra::Connection

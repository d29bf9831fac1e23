// Records that several services share. Fields are named and ordered as on the wire. Dates are texts in UTC: 2021-03-04T15:00:00+0000.
#pragma once
#include "wire/Enums.h"

namespace Ovra::Connection {

struct CenterEffect {
    // The macro is given the name of the struct in which it stands. When a record is copied to
    // start a new one, this name has to change too.
    RECORD(CenterEffect)
    int mst_center_effect_id = 0, effect_id = 0;
    IdolType idol_type = IdolType::None;
    int attribute = 0, value = 0;
};

struct CardSkill {
    RECORD(CardSkill)
    int mst_card_skill_id = 0, effect_id = 0, duration = 0, evaluation = 0, interval = 0, probability = 0, value = 0;
};

// card_id is one owned card, mst_card_id its kind. The values vocal, dance and visual follow from three members each: ..._base is the
// value at level 1, ..._diff what each further level adds, ..._master_bonus what each master rank adds.
struct CardStatus {
    RECORD(CardStatus)
    std::string card_id;
    int mst_card_id = 0, mst_idol_id = 0, mst_costume_id = 0, bonus_costume_id = 0;
    std::string resource_id;
    Rarity rarity = Rarity::None;
    IdolType idol_type = IdolType::None;
    int exp = 0, level = 0, level_max = 0, life = 0, vocal = 0, vocal_base = 0;
    // Growth per level may have a fraction, while base and bonus are whole numbers. With
    // vocal_base 1000, vocal_diff 50.5, vocal_master_bonus 30, level 11 and master_rank 2, the
    // parts are 1000 + 10 * 50.5 + 2 * 30 = 1565. Level 1 adds nothing, so the factor is level -
    // 1.
    double vocal_diff = 0;
    int vocal_master_bonus = 0, dance = 0, dance_base = 0;
    double dance_diff = 0;
    int dance_master_bonus = 0, visual = 0, visual_base = 0;
    double visual_diff = 0;
    int visual_master_bonus = 0, skill_level = 0, skill_level_max = 0;
    bool is_awakened = false;
    int awakening_gauge = 0, awakening_gauge_max = 0, master_rank = 0, master_rank_max = 0, cheer_point = 0;
    // A plain member, so it exists in each card. In a default one the ids are 0 and the type is
    // IdolType::None.
    CenterEffect center_effect;
    // May be empty, so check before taking the first skill.
    std::vector<CardSkill> card_skill_list;
    ExType ex_type = ExType::None;
    std::string create_date;
    int variation = 0;
};

struct CostumeStatus {
    RECORD(CostumeStatus)
    int mst_costume_id = 0, mst_idol_id = 0;
    std::string resource_id, costume_name;
    int costume_number = 0, sort_id = 0;
    std::string release_date;
};

struct IdolStatus {
    RECORD(IdolStatus)
    std::string idol_id;
    int mst_idol_id = 0;
    std::string resource_id;
    IdolType idol_type = IdolType::None;
    int64_t fan = 0;
    int affection = 0, tension = 0;
    bool is_best_condition = false;
    Area area = Area::None;
    OfferType offer_type = OfferType::None;
    int mst_costume_id = 0;
    // Only the ids of costumes. The list below has the full records, so the two differ in type and
    // can't stand in for each other.
    std::vector<int> having_costume_list;
    std::vector<CostumeStatus> costume_list;
};

// The form in which units are read. For writing, SetUnitParam splits the same two values into two
// parallel lists.
struct UnitIdolStatus {
    RECORD(UnitIdolStatus)
    std::string card_id;
    int mst_costume_id = 0;
};

struct UnitStatus {
    RECORD(UnitStatus)
    int unit_num = 0;
    std::string name;
    std::vector<UnitIdolStatus> idol_list;
};

// An item and how many of it. It serves both for what a lesson requires, in the settings, and for
// what the player hands in, in MasterLessonArgs.
struct LessonTicket {
    RECORD(LessonTicket)
    int mst_item_id = 0, amount = 0;
};

struct JobStatus {
    RECORD(JobStatus)
    int mst_job_id = 0;
    std::string resource_id;
    int vitality_cost = 0;
    JobType job_type = JobType::None;
    IdolType idol_type = IdolType::None;
    int reward_exp = 0;
    // 64 bits, like IdolStatus::fan, so that the two can be added without narrowing.
    int64_t reward_fan = 0;
    int reward_affection = 0, reward_money = 0, reward_live_ticket = 0;
    std::string begin_date, end_date;
};

struct JobAnswerStatus {
    RECORD(JobAnswerStatus)
    std::string scenario_id, answer_key;
    int count = 0;
};

// Describes the song itself. What the player has done with it, such as courses, clears and lp, is
// in SongStatus, which contains one of these.
struct MstSongStatus {
    RECORD(MstSongStatus)
    int mst_song_id = 0, sort_id = 0;
    std::string resource_id;
    IdolType idol_type = IdolType::None;
    SongType song_type = SongType::None;
    int kind = 0;  // who sings and dances: LiveParams::SongType
    int stage_id = 0, stage_ts_id = 0, bpm = 0;
};

struct CourseStatus {
    // The course is a plain int here, but a LiveCourse in LpSongStatus, so comparing the two may
    // need a conversion.
    RECORD(CourseStatus)
    int course_id = 0, cost = 0, level = 0, appeal = 0, score = 0, combo = 0, clear = 0, score_rank = 0, combo_rank = 0, clear_rank = 0;
};

struct SongStatus {
    RECORD(SongStatus)
    std::string song_id;
    int mst_song_id = 0;
    // Many of these values, such as resource_id, kind and bpm, are also direct members of
    // SongStatus. They are separate copies: changing one doesn't change the other.
    MstSongStatus mst_song;
    SongType song_type = SongType::None;
    int sort_id = 0;
    std::vector<int> released_course_list;
    std::vector<CourseStatus> course_list;
    bool is_released_mv = false, is_released_horizontal_mv = false, is_released_vertical_mv = false;
    std::string resource_id;
    IdolType idol_type = IdolType::None;
    int kind = 0, stage_id = 0, stage_ts_id = 0, bpm = 0;
    bool is_cleared = false;
    // Empty in a default record, so look at is_cleared before reading this as a date.
    std::string first_cleared_date;
    bool is_played = false;
    int lp = 0;
    bool is_visible = false;
};

// One record for several sorts of reward, with an id for each sort. The ids start at 0, so a
// reader has to find out which one is filled in before looking it up.
struct RewardItemStatus {
    RECORD(RewardItemStatus)
    RewardType reward_type = RewardType::None;
    int mst_card_id = 0, mst_item_id = 0;
    ItemType item_type = ItemType::None;
    int mst_costume_id = 0, mst_achievement_id = 0, amount = 0;
    bool is_new = false;
};

// A box holds one reward and a list of substitutes, which may be empty.
struct DropRewardBoxStatus {
    RECORD(DropRewardBoxStatus)
    RewardItemStatus drop_reward_item;
    std::vector<RewardItemStatus> substitute_list;
    DropRewardGroupType drop_reward_group_type = DropRewardGroupType::None;
};

// In spite of its name it isn't only for lives: FinishJobReply uses it for the rewards of a job.
struct LiveResultDropReward {
    RECORD(LiveResultDropReward)
    std::vector<DropRewardBoxStatus> drop_reward_box_list;
};

// Gives values before and after side by side, so a result screen can show the change without the
// client's old state. With before_money 500 and after_money 800, for example, the gain is 300.
struct ResultUser {
    RECORD(ResultUser)
    bool level_up = false;
    int before_level = 0, after_level = 0;
    bool rank_up = false;
    int before_rank = 0, after_rank = 0;
    // Exists even if rank_up is false. A default one has RewardType::None and amount 0.
    RewardItemStatus rank_reward;
    int before_vitality = 0, after_vitality = 0, before_max_vitality = 0, after_max_vitality = 0, before_live_ticket = 0, after_live_ticket = 0,
        before_max_friend = 0, after_max_friend = 0;
    int64_t before_lumeth_fan = 0, after_lumeth_fan = 0;
    int before_live_point = 0, after_live_point = 0, before_song_live_point = 0, after_song_live_point = 0, before_money = 0, after_money = 0,
        before_exp = 0, after_exp = 0, before_exp_gauge = 0, after_exp_gauge = 0;
};

struct ResultIdol {
    RECORD(ResultIdol)
    int mst_idol_id = 0, before_awake_gauge = 0, after_awake_gauge = 0, max_awake_gauge = 0, max_master_gauge = 0, current_master_gauge = 0;
    int before_fun = 0;  // unused; the wire has both this misspelt field and before_fan
    int64_t before_fan = 0, after_fan = 0;
    int before_affection = 0, after_affection = 0, mst_memorial_id = 0;
};

struct ResultGashaMedal {
    RECORD(ResultGashaMedal)
    int before_gauge = 0, after_gauge = 0, get_point = 0, count = 0;
    std::string expire_date;
    bool is_over = false;
};

struct ResultEventPoint {
    RECORD(ResultEventPoint)
    int mst_event_id = 0, before_event_point = 0, after_event_point = 0;
};

struct ResultEventTour {
    RECORD(ResultEventTour)
    int mst_event_id = 0, before_playable_count = 0, after_playable_count = 0, playable_count_required_step = 0, playable_count_step = 0,
        before_playable_count_step = 0, after_playable_count_step = 0;
};

// Whether a reward went over the player's maximum.
struct OverCapacityInfo {
    RECORD(OverCapacityInfo)
    bool money = false, live_ticket = false;
};

// The scenario_id is a text, but the memorial's own id is an int. Look up the state by
// mst_memorial_id, since an idol can have several memorials.
struct MemorialStatus {
    RECORD(MemorialStatus)
    int mst_memorial_id = 0;
    std::string scenario_id;
    int mst_idol_id = 0, release_affection = 0, number = 0;
    bool is_released = false, is_read = false;
    std::string released_date;
    std::vector<RewardItemStatus> reward_item_list;
};

// Has no id of its own, unlike MemorialStatus and CostumeAdvStatus. An episode is found by
// mst_card_id, the kind of card to which it belongs.
struct EpisodeStatus {
    RECORD(EpisodeStatus)
    int mst_card_id = 0, mst_idol_id = 0;
    bool is_released = false, is_read = false;
    std::string released_date;
    std::vector<RewardItemStatus> reward_item_list;
};

struct CostumeAdvStatus {
    RECORD(CostumeAdvStatus)
    int mst_lumeth_costume_blog_id = 0, mst_card_id = 0, mst_idol_id = 0;
    bool is_released = false, is_read = false;
    std::string released_date;
    std::vector<RewardItemStatus> reward_item_list;
};

struct LumethPosterStatus {
    RECORD(LumethPosterStatus)
    int mst_lumeth_poster_id = 0;
    std::string resource_id, begin_date, end_date;
};

// item_id is one owned stack. Stamina items give value1 points, or max_vitality * 100 / value2 if value1 is 0.
struct ItemStatus {
    RECORD(ItemStatus)
    std::string item_id;
    int mst_item_id = 0;
    std::string name;
    int amount = 0, max_amount = 0;
    ItemType item_type = ItemType::None;
    // An example of the second case: with value1 0, value2 200 and max_vitality 120, the item
    // gives 120 * 100 / 200 = 60 points. Test value1 first, since value2 is a divisor there and
    // may be 0 otherwise.
    int sort_id = 0, value1 = 0, value2 = 0;
    std::string expire_date;
    std::vector<std::string> expire_date_list;
};

struct ItemDay {
    RECORD(ItemDay)
    IdolType idol_type = IdolType::None;
    std::string begin_date, end_date;
};

struct AchievementStatus {
    RECORD(AchievementStatus)
    int mst_achievement_id = 0;
    std::string resource_id;
    bool is_released = false;
};

struct PresentStatus {
    RECORD(PresentStatus)
    std::string present_id, comment, end_date, create_date;
    int amount = 0;
    PresentType present_type = PresentType::None;
    // Item, card and achievement are all full members, whatever present_type says. The ones that
    // aren't filled in have ids of 0 and empty texts, so don't take their presence for a gift.
    ItemStatus item;
    CardStatus card;
    AchievementStatus achievement;
    PresentState present_state = PresentState::None;
    std::vector<ItemStatus> exchange_item_list;  // if not empty, the player receives these items instead of the card
};

// Unlike PresentStatus, this puts the values of an item and of a card into one flat record. There
// is no owned id in it, only kinds.
struct EventRewardItemStatus {
    RECORD(EventRewardItemStatus)
    int mst_item_id = 0, mst_card_id = 0, mst_achievement_id = 0, amount = 0;
    ItemType item_type = ItemType::None;
    std::string resource_id;
    int master_rank = 0;
    Rarity rarity = Rarity::None;
    IdolType idol_type = IdolType::None;
    ExType ex_type = ExType::None;
    std::vector<CostumeStatus> costume_list;
};

// A reward step: value belongs to the step as a whole, and several items can be given for it.
struct MstEventRankingPointRewardStatus {
    RECORD(MstEventRankingPointRewardStatus)
    int mst_event_ranking_point_reward_id = 0, mst_event_id = 0;
    std::vector<EventRewardItemStatus> event_ranking_point_reward_item_list;
    int value = 0;
    bool is_received = false;
};

struct BlogStatus {
    RECORD(BlogStatus)
    std::string blog_id, user_id;
    int mst_blog_id = 0, mst_idol_id = 0, mst_card_id = 0;
    BlogType blog_type = BlogType::None;
    BlogState blog_state = BlogState::None;
    std::string release_date, create_date;
    int blog_label = 0;
};

struct HelperCardStatus {
    RECORD(HelperCardStatus)
    IdolType idol_type = IdolType::None;
    // A whole card, so a list of helpers can be shown without another call.
    CardStatus card;
};

// Contains two full cards and a list of more, each with texts and lists of its own. Copying it is
// costly, so pass it by reference where possible.
struct UserSummary {
    RECORD(UserSummary)
    std::string user_id, name;
    int mst_achievement_id = 0;
    std::string comment;
    int level = 0, lp = 0;
    CardStatus helper_card;
    // A list of pairs with their idol_type. Search it by that type and allow for none being found.
    // helper_card above is a separate member.
    std::vector<HelperCardStatus> helper_card_list;
    CardStatus favorite_card;
    bool favorite_card_before_awake = false;
    ProducerRank producer_rank = ProducerRank::None;
    bool is_friend = false;
    std::string lounge_id;
    LoungeUserState lounge_user_state = LoungeUserState::None;
    std::string lounge_name, create_date, last_login_date;
};

struct MissionRewardStatus {
    RECORD(MissionRewardStatus)
    int mst_item_id = 0, item_type_id = 0, amount = 0, mst_card_id = 0, mst_achievement_id = 0, mst_song_id = 0;
    std::string resource_id;
};

struct MissionStatus {
    RECORD(MissionStatus)
    MissionType mission_type = MissionType::None;
    int mst_mission_id = 0, mst_panel_mission_id = 0, mst_idol_mission_id = 0, mst_mission_class_id = 0;
    // Like progress, a double, so it can hold fractions as well as counts beyond the range of int.
    // Whole numbers are exact up to 2 to the power of 53.
    double goal = 0;
    std::string option;
    std::vector<int> premise_mst_mission_id_list;
    std::vector<MissionRewardStatus> mission_reward_list;
    std::string create_date, update_date, finish_date;
    double progress = 0;
    // A field of its own, not computed here from progress and goal.
    MissionState mission_state = MissionState::None;
    int sort_id = 0;
    std::string jump_type;  // a ViewType and that screen's arguments, separated by commas
};

struct MissionSummaryStatus {
    // The state is a plain int, not a MissionState, and belongs to the sheet, not to a single
    // mission.
    RECORD(MissionSummaryStatus)
    int current_mst_panel_mission_sheet_id = 0, current_panel_mission_sheet_state = 0;
};

}  // namespace Ovra::Connection

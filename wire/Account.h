// Records of the calls for accounts, versions, settings and the player.
#pragma once
#include "wire/Common.h"

namespace Ovra::Connection {

// ---- AuthService ----

struct GetTransferURLArgs {
    RECORD(GetTransferURLArgs)
    std::string platform, platform_user_id, device_name;
};

// The url is the whole result. It comes back for the platform, platform_user_id and device_name
// that were sent.
struct GetTransferURLReply {
    RECORD(GetTransferURLReply)
    std::string url;
};

struct RegisterArgs {
    RECORD(RegisterArgs)
    std::string country, platform, platform_user_id, device_name, promotion_code;
};

// LoginArgs has the same two fields, user_id and secret, so a client that wants to log in later
// must keep both. LoginReply can replace the secret, but it has no field for a new user_id.
struct RegisterReply {
    RECORD(RegisterReply)
    std::string user_id, secret;
};

struct LoginArgs {
    RECORD(LoginArgs)
    std::string user_id, secret, device_name, os_name, os_version;
};

struct LoginReply {
    RECORD(LoginReply)
    std::string token;
    std::string secret;  // after an account transfer: the new secret, to be stored; otherwise empty
};

// ---- AssetService ----

struct GetAssetVersionArgs {
    RECORD(GetAssetVersionArgs)
    std::string os_name, engine_version, environment;
};

// The address of the bundles' catalogue is asset_url + asset_index_name.
struct GetAssetVersionReply {
    RECORD(GetAssetVersionReply)
    std::string asset_url, asset_index_name, asset_version;
};

// ---- GameService ----

struct GetVersionArgs {
    RECORD(GetVersionArgs)
};

// game_url and webview_url end in "/". support_client_version is the lowest client version still served.
struct GetVersionReply {
    RECORD(GetVersionReply)
    std::string support_client_version, game_url, webview_url, store_url, policy_last_update_date, terms_url, policy_url, title_image_url,
        title_cue_name;
};

// ---- GameSettingService ----

struct GetItemDaysArgs {
    RECORD(GetItemDaysArgs)
};

// A list of ItemDay records, which pair an IdolType with a begin and an end date. An empty list
// means that there are no such periods.
struct GetItemDaysReply {
    RECORD(GetItemDaysReply)
    std::vector<ItemDay> item_day_list;
};

struct GetSettingArgs {
    RECORD(GetSettingArgs)
};

// An entry is chosen by two keys, rarity and idol_type, so a search that compares only the rarity
// can stop at the entry of another type.
struct AwakeningConfig {
    RECORD(AwakeningConfig)
    Rarity rarity = Rarity::None;
    IdolType idol_type = IdolType::None;
    std::vector<LessonTicket> required_item_list;
};

// Unlike AwakeningConfig this has no idol_type: the items can differ by rarity, but not by the
// type of the idol.
struct MasterLessonConfig {
    RECORD(MasterLessonConfig)
    Rarity rarity = Rarity::None;
    std::vector<LessonTicket> required_item_list;
};

struct LessonMoneyConfig {
    RECORD(LessonMoneyConfig)
    Rarity rarity = Rarity::None;
    // The amount and the item's id are both 0 until set, so 0 in mst_item_id stands for no item
    // and must not be looked up.
    int money = 0, mst_item_id = 0;
};

// The value belongs to a pair of skill_level and rarity. For skill_level 3 and Rarity::SR, for
// example, both have to match, since other entries may share one of the two.
struct LessonSkillLevelUpConfig {
    RECORD(LessonSkillLevelUpConfig)
    int skill_level = 0;
    Rarity rarity = Rarity::None;
    int value = 0;
};

// An amount with the period in which it holds. The dates are texts of fixed width in UTC, so two
// of them in the same form compare as texts in the order of time: "2021-03-04T15:00:00+0000" is
// less than "2021-03-05T00:00:00+0000".
struct RequireJewel {
    RECORD(RequireJewel)
    int amount = 0;
    std::string begin_date, end_date;
};

// The configurations of lessons are flat lists, not maps. A reader has to search them by the keys
// in their entries and must be ready for the case that no entry matches.
struct GameSetting {
    RECORD(GameSetting)
    std::vector<AwakeningConfig> awakening_config_list;
    std::vector<MasterLessonConfig> master_lesson_config_list;
    std::vector<LessonMoneyConfig> lesson_money_config_list;
    std::vector<LessonSkillLevelUpConfig> lesson_skill_level_up_config_list;
    int awakening_bonus_level = 0, max_master_rank = 0, master_rank_bonus = 0, card_lv_base = 0, card_lv_diff = 0, user_lv_base = 0, user_lv_diff = 0,
        user_lv_max = 0;
    // Two separate lists of the same type, so passing the wrong one compiles without a warning.
    // Each can hold several periods, and the date decides which amount counts.
    std::vector<RequireJewel> recover_jewel, continue_jewel;
    bool enable_lounge = false;
    int rehearsal_cost = 0;
    bool enable_sale = false;
};

struct GetSettingReply {
    RECORD(GetSettingReply)
    GameSetting game_setting;
    // The poster stands beside the settings, not inside GameSetting, so code that keeps only
    // game_setting loses it.
    LumethPosterStatus lumeth_poster;
};

// ---- VarniskService ----

struct AppBootArgs {
    RECORD(AppBootArgs)
};

// The reply has no fields. Whether the call succeeded can't be read from this record.
struct AppBootReply {
    RECORD(AppBootReply)
};

// Takes a list, so that one call can report several performances.
struct CompletePerformanceArgs {
    RECORD(CompletePerformanceArgs)
    std::vector<int> performance_id_list;
};

struct CompletePerformanceReply {
    RECORD(CompletePerformanceReply)
};

// Reports touches on idols in the 3D home. The two dates end in "Z", not in "+0000" as elsewhere on the wire.
struct TouchReactionArgs {
    RECORD(TouchReactionArgs)
    int touch_count = 0;
    // Because of the different ending these texts must not be compared with other dates of the
    // wire. For the same second, "...00Z" and "...00+0000" are unequal, and the one with "Z" sorts
    // last.
    std::string start_date, end_date;
};

struct TouchReactionReply {
    RECORD(TouchReactionReply)
};

// ---- LastUpdateDateService ----

struct GetLastUpdateDateListArgs {
    RECORD(GetLastUpdateDateListArgs)
};

// One date for one LastUpdateDateType. The reply holds these in a list, so a reader finds a date
// by its type and not by its position.
struct LastUpdateDateStatus {
    RECORD(LastUpdateDateStatus)
    LastUpdateDateType last_update_date_type = LastUpdateDateType::None;
    std::string last_update_date;
};

// The reply holds exactly one of these, with no flag for its absence. A default one has an empty
// link and AnnounceType::None, which a reader has to check before it opens anything.
struct AnnouncePopUpStatus {
    RECORD(AnnouncePopUpStatus)
    std::string announce_web_view_link;
    AnnounceType announce_type = AnnounceType::None;
    std::string last_update_date;
};

struct MobileUnreadStatus {
    RECORD(MobileUnreadStatus)
    bool is_new_mail = false, is_new_blog = false;
};

struct GetLastUpdateDateListReply {
    RECORD(GetLastUpdateDateListReply)
    std::vector<LastUpdateDateStatus> last_update_date_list;
    AnnouncePopUpStatus announce_pop_up_status;
    MobileUnreadStatus mobile_unread_status;
};

// ---- TutorialService ----

struct FinishTutorialArgs {
    RECORD(FinishTutorialArgs)
    std::string name, comment;
    IdolType idol_type = IdolType::None;
};

// The lists use the same records as the ordinary lists of cards, units and items, so code that
// takes in those can take in these too.
struct FinishTutorialReply {
    RECORD(FinishTutorialReply)
    std::vector<CardStatus> tutorial_result_card;
    std::vector<UnitStatus> tutorial_result_unit;
    std::vector<ItemStatus> tutorial_result_item;
};

// Reports the step of the tutorial that the player has completed.
struct SetTutorialProgressArgs {
    RECORD(SetTutorialProgressArgs)
    int phase_id = 0;
    bool is_finished = false;
    std::string type_name;
};

// Has the same three fields as the arguments, so the caller can compare the step in the reply with
// the one it sent.
struct SetTutorialProgressReply {
    RECORD(SetTutorialProgressReply)
    int phase_id = 0;
    bool is_finished = false;
    std::string type_name;
};

// ---- UserService ----

struct GetConnectURLArgs {
    RECORD(GetConnectURLArgs)
};

// The two fields are independent members: url may be empty, and connected says nothing about that
// by itself.
struct GetConnectURLReply {
    RECORD(GetConnectURLReply)
    bool connected = false;
    std::string url;
};

struct GetProducerRankListArgs {
    RECORD(GetProducerRankListArgs)
};

struct ProducerRankStatus {
    RECORD(ProducerRankStatus)
    int mst_producer_rank_id = 0;
    // Numbers of fans are held in 64 bits. An int ends at 2,147,483,647, so don't narrow them when
    // adding or copying.
    int64_t fan = 0;
    bool is_released = false;
    RewardItemStatus reward_item;
};

struct GetProducerRankListReply {
    RECORD(GetProducerRankListReply)
    std::vector<ProducerRankStatus> producer_rank_list;
};

struct GetRecordTimeListArgs {
    RECORD(GetRecordTimeListArgs)
};

// The kind is the key, the same text that RecordTimeArgs sends. GetRecordTimeListReply returns
// many of these pairs, RecordTimeReply just one.
struct RecordTimeStatus {
    RECORD(RecordTimeStatus)
    std::string kind, time;
};

struct GetRecordTimeListReply {
    RECORD(GetRecordTimeListReply)
    std::vector<RecordTimeStatus> record_time_list;
};

struct GetSelfArgs {
    RECORD(GetSelfArgs)
};

// The level and lp belong to a song in one course, so mst_song_id alone isn't enough to tell two
// entries apart if a song is listed with several courses.
struct LpSongStatus {
    RECORD(LpSongStatus)
    int mst_song_id = 0;
    LiveCourse course = LiveCourse::None;
    int level = 0, lp = 0;
    bool is_playable = false;
    IdolType idol_type = IdolType::None;
    std::string resource_id;
    int sort_id = 0;
};

struct ChallengeSongStatus {
    RECORD(ChallengeSongStatus)
    int daily_challenge_mst_song_id = 0;
    std::string update_date;
};

// A snapshot of the player. Several values come as a pair of current value and maximum, such as
// vitality and max_vitality. Later replies, such as those of the recover calls, report changes to
// some of these values, so a copy kept by the client has to be updated from them.
struct GetSelfReply {
    RECORD(GetSelfReply)
    std::string user_id, search_id, name;
    int money = 0, max_money = 0, vitality = 0, max_vitality = 0, live_ticket = 0, max_live_ticket = 0, exp = 0, next_exp = 0, level = 0,
        max_level = 0, lp = 0;
    // The entries have their own lp. The field lp above is a separate number in the reply, not
    // computed here from the list.
    std::vector<LpSongStatus> lp_list;
    int64_t lumeth_fan = 0;
    std::string last_login_date, next_login_date;
    // False in a default record. A reply that was never filled in therefore looks like a player
    // who still has the tutorial to do.
    bool is_tutorial_finished = false;
    std::string lounge_id, lounge_name;
    LoungeUserState lounge_user_state = LoungeUserState::None;
    ProducerRank producer_rank = ProducerRank::None;
    std::string full_recover_date;  // when the stamina is full again
    int auto_recover_interval = 0;
    std::string first_time_date;
    int produce_gauge = 0, max_friend = 0;
    ChallengeSongStatus challenge_song;
    MissionSummaryStatus mission_summary;
    bool is_connected_zelqid = false;
    // A double, so it can carry a fraction. Converting it to int would drop that.
    double user_recognition = 0;
    LiveQuality default_live_quality = LiveQuality::None;
    LumethQuality default_lumeth_quality = LumethQuality::None;
    MvQuality default_mv_quality = MvQuality::None;
    int mv_quality_limit = 0;
    // Kept apart from default_live_quality, so that the tutorial can run at another quality than
    // ordinary lives.
    LiveQuality tutorial_live_quality = LiveQuality::None;
    std::string asset_tag;  // selects the variant of bundles for this device; empty or unknown: the normal one
};

// The item is named by item_id, the owned stack, and not by mst_item_id, its kind. There is no
// field for an amount, so the caller can't ask for several at once.
struct RecoverVitalityByItemArgs {
    RECORD(RecoverVitalityByItemArgs)
    std::string item_id;
};

// Gives the values before and after, so the change is a difference: before_vitality 20 and
// after_vitality 80 mean 60 points more. Stamina and live tickets both have their pair, and a pair
// with equal values shows that this one didn't change. mst_item_id is the kind of the item used,
// not the stack from the arguments.
struct RecoverVitalityByItemReply {
    RECORD(RecoverVitalityByItemReply)
    int before_vitality = 0, after_vitality = 0, before_live_ticket = 0, after_live_ticket = 0, mst_item_id = 0;
    ItemType item_type = ItemType::None;
    int before_item_amount = 0, after_item_amount = 0;
};

struct RecordTimeArgs {
    RECORD(RecordTimeArgs)
    std::string kind;  // the name of a one-time notice, which the player has now seen
};

struct RecordTimeReply {
    RECORD(RecordTimeReply)
    RecordTimeStatus record_time;
};

// Has no fields: the caller can't state a price or an amount. What was paid shows only in the
// reply, as before_jewel minus after_jewel.
struct RecoverVitalityByJewelArgs {
    RECORD(RecoverVitalityByJewelArgs)
};

// The pairs for stamina and live tickets are named as in RecoverVitalityByItemReply, but jewels
// take the place of the item. With before_jewel 300 and after_jewel 250, for example, the call
// cost 50.
struct RecoverVitalityByJewelReply {
    RECORD(RecoverVitalityByJewelReply)
    int before_vitality = 0, after_vitality = 0, before_live_ticket = 0, after_live_ticket = 0, before_jewel = 0, after_jewel = 0;
};

}  // namespace Ovra::Connection

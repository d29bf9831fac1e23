// Records of the calls for stories and the home.
#pragma once
#include "wire/Common.h"
#include "wire/StoryEnds.h"

namespace Ovra::Connection {

// ---- NaviService ----

struct GetNaviListArgs {
    // RECORD repeats the name of the struct it stands in, so a struct that is renamed or copied
    // needs the new name here and in its DESCRIBE_WHOLE entry too.
    RECORD(GetNaviListArgs)
};

struct NaviStatus {
    RECORD(NaviStatus)
    int mst_navi_id = 0;
    // The dates are kept as text and start out empty. Code that compares them has to parse them
    // first and must be ready for an empty string.
    std::string voice, text_label, resource_id, begin_date, end_date;
};

struct GetNaviListReply {
    RECORD(GetNaviListReply)
    std::vector<NaviStatus> navi_list;
};

// ---- OfferService ----

struct GetMapLevelArgs {
    RECORD(GetMapLevelArgs)
};

struct GetMapLevelReply {
    RECORD(GetMapLevelReply)
    int user_map_level = 0;
    // Recognition is a double while the level beside it is an int, so a fraction of recognition is
    // kept and would be lost in an int.
    double user_recognition = 0;
    int actual_map_level = 0;
    double actual_recognition = 0;
};

struct UpdateMapLevelArgs {
    RECORD(UpdateMapLevelArgs)
};

// Carries the state on both sides of the update, so a caller can show the change without having
// kept the old values. is_level_up is a field of its own; nothing here derives it from the two
// levels.
struct UpdateMapLevelReply {
    RECORD(UpdateMapLevelReply)
    bool is_level_up = false;
    int before_user_map_level = 0;
    double before_user_recognition = 0;
    int after_user_map_level = 0;
    double after_user_recognition = 0;
    std::vector<MissionStatus> mission_list;
};

// ---- StoryService ----

struct FinishCostumeAdvReply {
    RECORD(FinishCostumeAdvReply)
    std::vector<RewardItemStatus> reward_item_status_list;
};

struct FinishEpisodeReply {
    RECORD(FinishEpisodeReply)
    std::vector<RewardItemStatus> reward_item_status_list;
};

// The reply to FinishMainStoryArgs. song and release_blog are held by value, so they exist as
// default objects even when nothing has filled them in; there is no null to test for.
struct FinishMainStoryReply {
    RECORD(FinishMainStoryReply)
    std::vector<RewardItemStatus> reward_item_status_list;
    int reward_mst_song_id = 0;
    SongStatus song;
    BlogStatus release_blog;
    bool is_release_next = false;
    // Both stay 0 until filled in. next_chapter is a plain int, while chapter in
    // FinishMainStoryArgs and MainStoryStatus is the enum Chapter, so passing it on to those needs
    // a cast.
    int next_mst_main_story_id = 0, next_chapter = 0;
    std::vector<MissionStatus> mission_list;
};

struct FinishMemorialReply {
    RECORD(FinishMemorialReply)
    std::vector<RewardItemStatus> reward_item_status_list;
    std::vector<MissionStatus> mission_list;
};

struct FinishSpecialStoryReply {
    RECORD(FinishSpecialStoryReply)
    std::vector<RewardItemStatus> reward_item_status_list;
};

struct GetSpecialListArgs {
    RECORD(GetSpecialListArgs)
};

struct SpecialStatus {
    RECORD(SpecialStatus)
    int mst_special_id = 0;
    std::string begin_date, end_date;
};

struct GetSpecialListReply {
    RECORD(GetSpecialListReply)
    std::vector<SpecialStatus> special_list;
};

struct GetSpecialStoryListArgs {
    RECORD(GetSpecialStoryListArgs)
};

struct SpecialStoryStatus {
    RECORD(SpecialStoryStatus)
    int mst_special_story_id = 0, mst_special_id = 0;
    // One story can name several idols, hence a list of ids, where TopicsStatus has a single
    // mst_idol_id.
    std::vector<int> mst_idol_id_list;
    std::string cue_name;
    int number = 0;
    bool is_released = false, is_read = false;
    std::vector<RewardItemStatus> reward_item_list;
    std::string begin_date, end_date;
};

struct GetSpecialStoryListReply {
    RECORD(GetSpecialStoryListReply)
    std::vector<SpecialStoryStatus> special_story_status_list;
};

struct GetStoryListArgs {
    RECORD(GetStoryListArgs)
};

struct MainStoryStatus {
    RECORD(MainStoryStatus)
    int mst_main_story_id = 0;
    std::vector<int> mst_idol_id_list;
    int release_level = 0, release_song_id = 0;
    std::string released_date;
    int reward_song_id = 0;
    MstSongStatus reward_song;
    int number = 0;
    // Chapter is an enum and starts as None, so a record that was not filled in differs from one
    // with a real chapter. FinishMainStoryArgs has a field of the same type, so the value can be
    // passed on unchanged.
    Chapter chapter = Chapter::None;
    bool is_released = false, is_read = false;
    std::vector<RewardItemStatus> reward_item_list;
};

// Four kinds of story come in one reply, in separate lists with separate element types. A list
// with no entries is just an empty vector.
struct GetStoryListReply {
    RECORD(GetStoryListReply)
    std::vector<MainStoryStatus> main_story_list;
    std::vector<MemorialStatus> memorial_list;
    std::vector<EpisodeStatus> episode_list;
    std::vector<CostumeAdvStatus> costume_adv_list;
};

struct GetTopicsListArgs {
    RECORD(GetTopicsListArgs)
};

struct TopicsStatus {
    RECORD(TopicsStatus)
    int mst_topics_id = 0;
    // Category and type are separate enums, and both start as None rather than as a real kind.
    TopicsCategoryType topics_category = TopicsCategoryType::None;
    TopicsType topics_type = TopicsType::None;
    int mst_idol_id = 0, mst_topics_icon_id = 0;
    std::string scenario_id;
    int number = 0;
    std::string release_date;
};

struct GetTopicsListReply {
    RECORD(GetTopicsListReply)
    std::string recent_release_date;
    std::vector<TopicsStatus> topics_status_list;
};

// ---- LumethService ----

struct RoomIdolStatus {
    RECORD(RoomIdolStatus)
    int mst_idol_id = 0;
    std::string position_id, motion_id, reaction_id;
};

// A contact (a talk or story) that idols offer in a room. If there is none, its ids are 0; room_idol_list may still have idols.
struct BalloonStatus {
    RECORD(BalloonStatus)
    LumethContactCategoryType lumeth_contact_category_type = LumethContactCategoryType::None;
    std::vector<RoomIdolStatus> room_idol_list;
    std::string resource_id;
    // Six of these ids also appear in FinishContactArgs under the same names, along with the
    // category. mst_costume_id, mst_event_story_id and mst_event_id do not. Each name needs its
    // own "= 0": an initializer covers only the one variable it follows, and an int added without
    // it would start with an indeterminate value.
    int mst_lumeth_contact_schedule_id = 0, mst_lumeth_contact_id = 0, mst_lumeth_main_story_id = 0, mst_lumeth_blog_id = 0,
        mst_lumeth_costume_blog_id = 0, mst_costume_id = 0, mst_lumeth_event_story_id = 0, mst_event_story_id = 0, mst_event_id = 0;
};

struct LumethRoomStatus {
    RECORD(LumethRoomStatus)
    int mst_room_id = 0;
    // Held by value, so a room has exactly one balloon, also when no contact is on offer.
    BalloonStatus balloon;
};

struct LumethStatus {
    RECORD(LumethStatus)
    std::vector<LumethRoomStatus> room_list;
    std::vector<int> idol_booking_list;
};

// Brings a complete LumethStatus, the same type that GetLumethReply holds, so code that takes in
// the one can take in the other. The rewards come in groups: those for the contact itself, those
// for a full produce gauge, and result_drop_reward.
struct FinishContactReply {
    RECORD(FinishContactReply)
    LumethStatus lumeth;
    std::vector<ResultIdol> result_idol_list;
    int before_produce_gauge = 0, after_produce_gauge = 0;
    LiveResultDropReward contact_drop_reward;
    ResultGashaMedal contact_gasha_medal;
    LiveResultDropReward produce_gauge_max_drop_reward;
    ResultGashaMedal produce_gauge_max_gasha_medal;
    LiveResultDropReward result_drop_reward;
    std::vector<MissionStatus> mission_list;
    // Tickets use the same type as the medals above, so only the field name tells them apart.
    ResultGashaMedal contact_gasha_ticket, produce_gauge_max_gasha_ticket;
};

struct GetLumethArgs {
    RECORD(GetLumethArgs)
};

struct GetLumethReply {
    RECORD(GetLumethReply)
    LumethStatus lumeth;
};

}  // namespace Ovra::Connection

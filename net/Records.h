// Records of the server's calls, as far as the screen frame reads and fills them. Fields are named as on the wire; times
// are server time texts.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace Ovra::Connection {

enum class LumethContactCategoryType { None, Constant, MainStory, EventStory, CostumeBlog, Blog };
enum class LastUpdateDateType { None, Present, Friend, FriendRequest, FriendComment, FlowerStand, LoungeInvitation, LoungeApply, Announce, SalesSong, Num };

// ---- player ----

struct GetSelfReply {
    std::string user_id, name;
    int level = 0, max_level = 0, exp = 0, next_exp = 0;
    int money = 0;
    int max_vitality = 0, auto_recover_interval = 0;
    std::string full_recover_date;
    int64_t lumeth_fan = 0;
    int produce_gauge = 0;
};
struct GashaMedalStatus {
    std::vector<std::string> expire_date_list;
};
struct GetGashaMedalReply {
    GashaMedalStatus gasha_medal;
    int gasha_medal_max = 0;
};
struct JewelStatus {
    int free_jewel_amount = 0, paid_jewel_amount = 0;
};
struct GetJewelReply {
    JewelStatus jewel;
};
struct UserSummary {
    std::string user_id, name;
};
struct GetRecommendUserListReply {
    std::vector<UserSummary> user_summary_list;
};

// ---- what the frame shows ----

struct LumethPosterStatus {
    int mst_lumeth_poster_id = 0;
    std::string resource_id, begin_date, end_date;
};
struct GetSettingReply {
    LumethPosterStatus lumeth_poster;
};
struct CampaignStatus {
    int mst_campain_id = 0;
    std::vector<int> footer_button;
    std::string start_date;
};
struct GetCampaignListReply {
    std::vector<CampaignStatus> campaign_list;
};
struct TopicsStatus {
    int mst_topics_id = 0, topics_category = 0, mst_topics_icon_id = 0;  // 1 rumour, 2 comic, 3 tip
};
struct GetTopicsListReply {
    std::vector<TopicsStatus> topics_status_list;
};
struct RecordTimeArgs {
    std::string kind;
};
struct RecordTimeReply {};
struct RecordTimeStatus {
    std::string kind, time;
};
struct GetRecordTimeListReply {
    std::vector<RecordTimeStatus> record_time_list;
};
struct LastUpdateDateStatus {
    LastUpdateDateType last_update_date_type = LastUpdateDateType::None;
    std::string last_update_date;
};
struct GetLastUpdateDateListReply {
    std::vector<LastUpdateDateStatus> last_update_date_list;
};
struct FlowerStandCountStatus {
    int send_count = 0, recv_count = 0, all_recv_count = 0;
};
struct GetFlowerStandCountReply {
    FlowerStandCountStatus flower_stand_count;
};
struct LumethStatus {};
struct GetLumethReply {
    LumethStatus lumeth;
};

// ---- songs and stories ----

struct CourseStatus {
    int course_id = 0, level = 0;
};
struct SongStatus {
    std::string song_id;
    int mst_song_id = 0;
    std::string resource_id;
    int idol_type = 0, song_type = 0, kind = 0, stage_id = 0, stage_ts_id = 0, bpm = 0;
    std::vector<CourseStatus> course_list;
    bool is_cleared = false;
};
struct GetSongListReply {
    std::vector<SongStatus> song_list;
};
struct MstSongStatus {
    int mst_song_id = 0, sort_id = 0;
    std::string resource_id;
    int idol_type = 0, song_type = 0, kind = 0, stage_id = 0, stage_ts_id = 0, bpm = 0;
};
struct MainStoryStatus {
    int mst_main_story_id = 0, number = 0, chapter = 0;
    std::vector<int> mst_idol_id_list;
    int reward_song_id = 0;
    MstSongStatus reward_song;
};
struct GetStoryListReply {
    std::vector<MainStoryStatus> main_story_list;
};

// ---- ends of stories ----

struct FinishContactArgs {
    LumethContactCategoryType lumeth_contact_category_type = LumethContactCategoryType::None;
    int mst_lumeth_contact_schedule_id = 0, mst_lumeth_contact_id = 0, mst_lumeth_main_story_id = 0, mst_lumeth_blog_id = 0;
    int mst_lumeth_costume_blog_id = 0, mst_lumeth_event_story_id = 0;
};
struct FinishContactReply {};
struct FinishEventStoryArgs {
    int mst_event_story_id = 0;
};
struct FinishEventStoryReply {};
struct FinishMainStoryArgs {
    int mst_main_story_id = 0, chapter = 0;
    bool is_live_skip = false;
};
struct FinishMainStoryReply {
    SongStatus song;
};
struct FinishCostumeAdvArgs {
    int mst_lumeth_costume_blog_id = 0;
};
struct FinishCostumeAdvReply {};
struct ReadMailReply {};
struct ExecuteLoginBonusReply {};

}  // namespace Ovra::Connection

// The data of the game server: what all players share, and the state of each player.
#pragma once
#include <algorithm>

#include "engine/core/Format.h"
#include "engine/core/OrderedMap.h"
#include "net/Records.h"
#include "standin/Calendar.h"
#include "standin/Lounges.h"
#include "standin/Progress.h"

namespace StandIn {

using namespace Ovra::Connection;

// An idol as content/server describes her. `cards` has the rarity of each of her cards.
struct IdolMaster {
    RECORD(IdolMaster)
    int mst_idol_id = 0;
    std::string resource_id, name;
    IdolType idol_type = IdolType::None;
    Area area = Area::None;
    OfferType offer_type = OfferType::None;
    std::vector<Rarity> cards;
};

// A costume for some or all idols. Each idol has a copy of her own: its mst_costume_id is first_id plus the idol's number.
struct CostumeMaster {
    RECORD(CostumeMaster)
    int first_id = 0;
    std::string resource_id, costume_name;
    int costume_number = 0, sort_id = 0;
    std::string release_date;
    std::vector<int> idols;            // empty: all
    Rarity comes_with = Rarity::None;  // cards of this rarity bring it; idols for whom the game has no such card can win it like other costumes
    bool is_given = false;             // every player gets it at the login

    bool IsFor(int idol) const { return idols.empty() || std::ranges::count(idols, idol); }
    // The copy for one idol. Its pictures show her.
    CostumeStatus Of(int idol) const {
        return {first_id + idol, idol, Format("{0}_{1:D3}", resource_id, idol), costume_name, costume_number, sort_id, release_date};
    }
};

// The highest possible combo of a song, for each course from 1 on. The build computes it from the charts.
struct SongCombos {
    RECORD(SongCombos)
    std::string resource_id;
    std::vector<int> combo_list;
};

// A purchase that a player has begun. The store's receipt for it is credited once.
struct Receipt {
    RECORD(Receipt)
    std::string receipt_id, product_id, create_date;
    double price = 0;
    int amount = 0;  // number of jewels; 0 if an older version wrote this entry
    bool is_credited = false;
};

// The text of a job, and the story that sometimes follows it.
struct JobStory {
    RECORD(JobStory)
    int mst_job_id = 0, mst_idol_id = 0;
    std::string text_scenario_id, adv_scenario_id;
    OrderedMap<std::string, int> answer_count_list;  // for each answer in that story ("choice1_2"), how many simulated players chose it
};

// The talks at home that the player finished on `day`, and `told`: the rooms and idols that the client received most recently.
struct FinishedTalks {
    RECORD(FinishedTalks)
    std::string day;
    std::vector<int> contact_list;  // mst_lumeth_contact_id
    std::vector<LumethRoomStatus> told;
};

// A gasha: the part that the client receives (GashaStatus), and what only the server needs.
struct GashaMaster : GashaStatus {
    RECORD_OF(GashaMaster, GashaStatus)
    int ssr_rate = 30, sr_rate = 180;          // SSR cards per thousand draws, and SR cards per thousand of the other draws. The rest are R cards
    IdolType idol_type = IdolType::None;       // only cards of this type can be drawn; None: all types
    std::vector<int> pickup_list;              // mst_card_id of featured cards; half of their rarity's share is reserved for them
    std::vector<int> limited_list;             // mst_card_id of limited cards: only gashas that list them here can bring them
    std::vector<int> ticket_list;              // mst_item_id of tickets, each for one draw. A ticket's value1 is the lowest rarity that it can bring
    std::vector<int> costume_list;             // first_id of costumes that can be drawn in place of R cards
    std::vector<RewardItemStatus> bonus_list;  // sent to the present box with each draw of ten
    bool is_double = false;                    // a card that the player already has is exchanged for two items, not one
    std::string about;
};

struct DrawnCard : GashaCardHistoryStatus {
    RECORD_OF(DrawnCard, GashaCardHistoryStatus)
    int number = 0;
};

// A selection ticket. The player exchanges it for a card of her choice, of one of these rarities.
struct SelectionTicketMaster {
    RECORD(SelectionTicketMaster)
    int mst_selection_ticket_id = 0, mst_item_id = 0;
    std::vector<Rarity> rarity_list;
};

// A gasha that is paid with event coins. Its box holds a limited number of most rewards; the others never run out.
struct CoinGashaMaster {
    RECORD(CoinGashaMaster)
    int mst_coin_gasha_id = 0, draw1_coin_value = 0;
    std::vector<EventCoinGashaRewardStatus> reward_list;
    std::vector<MstCoinGashaConsumptionRewardStatus> consumption_list;  // extra rewards for coins spent, smallest amount first
};

// An event. In most events, players earn points or coins. Some events have a theme for each day, others a song of their own that is
// paid for with the event's items.
struct EventMaster {
    RECORD(EventMaster)
    // Days from the beginning until play ends, results come, and the pages close.
    static constexpr int DaysOfPlay = 5, DaysUntilResults = 6, DaysOfPages = 7;

    EventStatus event;        // its dates and those of schedule_list are computed from `turn`
    int turn = 0;             // the week of each season in which it is held, from 0 on
    std::string name, about;  // about: the rules, for the event's web page
    std::string banner;       // picture at home that links to the event
    // The title screen's picture and music during the event; "": the usual ones. title_cue works only with a title_image.
    std::string title_image, title_cue;
    std::vector<EventScheduleStatus> schedule_list;
    std::vector<MissionStatus> mission_list;  // available only during the event
    CoinGashaMaster coin_gasha;
    int mst_song_id = 0, mst_item_id = 0, mst_card_id = 0;            // mst_card_id: a reward; each further copy raises the card's master rank
    std::vector<LoginBonusItemStatus> login_bonus_item_list;          // one entry for each day on which the player logs in; the last one repeats
    std::vector<MstEventRankingPointRewardStatus> point_reward_list;  // smallest value first
    std::vector<MstEventRankingRewardStatus> ranking_reward_list;     // this list and the next one start with the best ranks
    std::vector<MstEventHighScoreRankingRewardStatus> high_score_reward_list;
    int rival_count = 0, best_point = 0, best_score = 0;  // simulated players: their number and best results
};

// What the player paid for a live or a job, and when. Her rewards depend on it. They are those of the day on which she paid, even if she
// finishes on another day. If she cancels the job, or the live before it begins, she gets the payment back.
struct Payment {
    RECORD(Payment)
    std::string date;
    int price = 0, times = 1;  // price: in stamina, even if other items paid for it; times: factor for what she earns
    int stamina = 0, live_ticket = 0, money = 0, jewel = 0;
    bool is_tour = false;
    int macaroon = 0, tour_ticket = 0;  // items of the event
    int continue_count = 0;             // how often she paid jewels to go on after losing all life

    DateTime Date(DateTime now) const { return DateTime::Parse(date).value_or(now); }  // older versions wrote no date
};

// How often a reward has been drawn from the box of an event's coin gasha.
struct DrawnCount {
    RECORD(DrawnCount)
    int mst_coin_gasha_reward_id = 0, count = 0;
};

// A player's results in an event. She gets a new record each time it is held.
struct EventRecord {
    RECORD(EventRecord)
    int mst_event_id = 0;
    std::string begin_date;
    int earlier_copies = 0;  // copies of the event's card that the player had when the event began
    int macaroon = 0, point = 0, high_score = 0, login_days = 0, received_count = 0;  // received_count: point rewards received so far
    int coin = 0, coin_consumption = 0, consumption_received_count = 0;
    std::vector<DrawnCount> drawn_list;
    std::string next_login_date;
    std::string point_tally_date, score_tally_date;  // when the rankings that the player sees were counted
    EventTourStatus event_tour;                      // the songs and the job that the player can choose now, and her tickets
    bool is_paid = false, has_news = false;          // is_paid: the rewards for final ranks were sent; has_news: the player hasn't been told of them
    int point_rank = 0, score_rank = 0;              // the places for which rewards were sent
};

// How often a player has drawn from a gasha, or bought an offer.
struct Count {
    RECORD(Count)
    std::string what, since, day;
    int today = 0, total = 0;
};

// Mails and blog entries, and what triggers them. `value` depends on `unlock`: the hours since the player's start, a number of fans, or the
// id of another mail. This mail then comes `hours` after the player has answered the other one. A mail whose text names the time of day
// has a `clock`, such as "07:30": it comes when the player's clock shows this time.
struct MailMaster {
    RECORD(MailMaster)
    static constexpr std::string_view ClockForm = "HH:mm";
    int mst_mail_id = 0, mst_idol_id = 0, mst_character_id = 0;
    std::string mail_label;
    int reply_count = 0;
    MailUnlockType unlock = MailUnlockType::None;
    int value = 0, hours = 0;
    std::string clock;
    int affection = 0;  // affection that the idol gains when the player reads the mail
};
struct BlogMaster {
    RECORD(BlogMaster)
    int mst_blog_id = 0, mst_idol_id = 0, mst_card_id = 0;  // mst_card_id, if set: the entry comes when the player gets this card
    BlogType blog_type = BlogType::None;
    int blog_label = 0;
    MailUnlockType unlock = MailUnlockType::None;
    int value = 0;
};

// Extra stories, and news of the theatre. Each opens `day` days after the player's first day.
struct SpecialStoryMaster : SpecialStoryStatus {
    RECORD_OF(SpecialStoryMaster, SpecialStoryStatus)
    int day = 0;
};
struct TopicsMaster : TopicsStatus {
    RECORD_OF(TopicsMaster, TopicsStatus)
    int day = 0;
};

struct BannerMaster : BannerStatus {
    RECORD_OF(BannerMaster, BannerStatus)
    int mst_item_id = 0;  // shown only to owners of this item; 0: to everybody
};

// A call that changed the player's state. A retry gets the same reply. `body` is the start of the encrypted body, or a finished job's token.
struct AnsweredCall {
    RECORD(AnsweredCall)
    std::string call, body, reply;
};

// One account.
struct Player {
    RECORD(Player)
    std::string secret, token;                // token: that of the last login
    std::string transfer_secret;              // valid for one login: that of the device to which the account moves
    std::string moving_secret;                // the last transfer secret used, kept until the new device has received its own secret
    std::vector<AnsweredCall> answered_list;  // the newest calls, at most one of each method
    Progress progress;
    Community community;
    LoungeLife lounges;
    GetSelfReply self;
    JewelStatus jewel;
    GashaMedalStatus gasha_medal;
    std::vector<GashaMedalHistoryStatus> gasha_medal_history;  // tickets used or expired, newest first
    std::vector<Count> count_list;
    std::vector<CardStatus> card_list;
    std::vector<ItemStatus> item_list;
    std::vector<IdolStatus> idol_list;
    std::vector<SongStatus> song_list;
    std::vector<UnitStatus> unit_list;
    std::vector<MainStoryStatus> main_story_list;
    std::vector<MemorialStatus> memorial_list;
    std::vector<EpisodeStatus> episode_list;
    std::vector<CostumeAdvStatus> costume_adv_list;
    std::vector<EventStoryStatus> event_story_list;
    std::vector<SpecialStoryStatus> special_story_list;
    std::vector<RecordTimeStatus> record_time_list;
    std::vector<PresentStatus> present_list;            // the oldest first
    std::vector<PresentHistoryStatus> present_history;  // this list and the next one start with the newest
    std::vector<DrawnCard> gasha_card_history;
    std::vector<Receipt> receipt_list;
    std::vector<MailStatus> mail_list;
    std::vector<BlogStatus> blog_list;
    GetMapLevelReply map_level;
    GetSelfProfileReply profile;
    PendingSong pending_song;
    Payment live_payment, job_payment;         // for the live and the job that are under way
    std::string job_token;                     // token of the running job
    JobStory running_job_story;                // text and story of the running job; those of the previous job if none runs
    std::vector<std::string> job_answer_list;  // all answers ever given in job stories
    int login_days = 0;
    FinishedTalks finished_talks;
    std::vector<EventRecord> event_record_list;
    std::vector<GalleryEventStatus> event_result_list;  // places in events whose records older versions have replaced
    int last_id = 0;                                    // last number given to a card, present or other numbered thing
};

// The master data. Each file in content/server gives some of these members.
struct World {
    RECORD(World)
    DateTime day;                                  // the day for which content/server was read; its dates depend on the day
    OrderedMap<int, std::string> card_title_list;  // by mst_card_id
    GetVersionReply version;
    GameSetting game_setting;
    MissionWorld missions;
    std::vector<std::string> greeting_list;                                 // comments that simulated players write to the player
    std::vector<std::string> answer_list, friend_answer_list, thanks_list;  // answers to a comment, a friend request and flowers
    std::vector<std::string> bad_word_list;                                 // lower case; names and messages that contain one are refused
    std::vector<Lounge> lounge_list;
    std::vector<std::string> lounge_talk_list;     // conversations between two simulated members
    std::vector<LoungeAnswer> lounge_answer_list;  // answers to the player; the first match is used
    std::vector<std::string> lounge_welcome_list, lounge_newcomer_list;
    std::vector<IdolMaster> idol_list;
    std::vector<CostumeMaster> costume_list;
    std::vector<SongStatus> song_list;
    std::vector<SongCombos> song_combo_list;
    CourseRewardStatus course_reward;              // mastery rewards, the same for all courses; score and combo thresholds are computed
    std::vector<RewardItemStatus> live_drop_list;  // gifts of lives, jobs and talks, drawn at random
    std::vector<SalesSongStatus> sales_song_list;
    std::vector<ItemStatus> item_list;
    std::vector<MainStoryStatus> main_story_list;  // players have copies of this list and the next five, with their progress
    std::vector<MemorialStatus> memorial_list;
    std::vector<EpisodeStatus> episode_list;
    std::vector<CostumeAdvStatus> costume_adv_list;
    std::vector<EventStoryStatus> event_story_list;
    std::vector<SpecialStoryMaster> special_story_list;
    std::vector<JobStatus> job_list, job_special_list;
    std::vector<JobStory> job_story_list;
    std::vector<GashaMaster> gasha_list;
    std::vector<SalesTicketPriceStatus> sales_ticket_price_list;
    std::vector<SelectionTicketMaster> selection_ticket_list;
    std::vector<TopicsMaster> topics_status_list;
    std::vector<CampaignStatus> campaign_list;
    std::vector<BannerMaster> banner_list;  // pictures are given by file name; the server adds the address
    BannerStatus fixed_banner;
    AnnouncePopUpStatus announce;  // the page is given by its path; the server adds the address
    std::vector<MailMaster> mail_list;
    std::vector<BlogMaster> blog_list;
    std::vector<EventMaster> event_master_list;
    std::vector<LoginBonusStatus> login_bonus_list;  // each gives one item a day, in the order of its list
    std::vector<ShopItemStatus> shop_item_list;
    int monthly_limit = 0;                          // yen that a player may spend in a month; 0: only minors have a limit
    std::vector<UserSummary> user_list;             // other players; of their cards only mst_card_id is given
    std::vector<std::string> rival_name_list;       // players who appear only in rankings
    std::vector<LumethRoomStatus> room_list;        // idols without an mst_idol_id are chosen anew each day
    std::vector<LumethRoomStatus> story_room_list;  // where each story is told, and the idols' places there, first that of the idol who tells it
    std::vector<NaviStatus> navi_list;
    Player start;  // a new player. Cards need only mst_card_id and what differs from a new card, items only mst_item_id and amount

    // Dates in the folder's files can be relative to the calendar: "season+14d", "today-3d". Only a new player's state may use "now".
    static World Load(const std::string& folder, const Calendar& calendar);
    void ReadOver(const std::string& folder, const Calendar& calendar);  // members that the folder's files don't set keep their values
};

bool IsEpilogue(const World& world, const EventStoryStatus& story);  // the last story of an event, which opens when the event is over

}  // namespace StandIn

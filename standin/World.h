// All data of the game server: what all players share, and the state of each player.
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

// An idol as the content texts describe her, and the rarities of her cards.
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
    std::vector<int> idols;             // empty: all
    Rarity comes_with = Rarity::None;   // comes with cards of this rarity; idols without such a card can win it like other costumes
    bool is_given = false;              // to every new player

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

// A purchase that a player has begun. The store's receipt for it is accepted once.
struct Receipt {
    RECORD(Receipt)
    std::string receipt_id, product_id, create_date;
    double price = 0;
    int amount = 0;  // jewels; 0 in old entries
    bool is_credited = false;
};

// What a job plays: its own text, and sometimes a random story after it.
struct JobStory {
    RECORD(JobStory)
    int mst_job_id = 0, mst_idol_id = 0;
    std::string text_scenario_id, adv_scenario_id;
    OrderedMap<std::string, int> answer_count_list;  // how often players elsewhere chose each answer in that story: "choice1_2"
};

// Conversations at home that are finished for today, and the idols last reported in the rooms.
struct FinishedTalks {
    RECORD(FinishedTalks)
    std::string day;
    std::vector<int> contact_list;  // mst_lumeth_contact_id
    std::vector<LumethRoomStatus> told;
};

// A gasha with its odds.
struct GashaMaster : GashaStatus {
    RECORD_OF(GashaMaster, GashaStatus)
    int ssr_rate = 30, sr_rate = 180;    // per thousand; the rest is R
    IdolType idol_type = IdolType::None; // it has only cards of this type; None: all types
    std::vector<int> pickup_list;        // mst_card_id of featured cards; together they make up half of their rarity's share
    std::vector<int> limited_list;       // mst_card_id; nowhere else
    std::vector<int> ticket_list;        // tickets accepted, one for each draw. An item's value1 is the lowest rarity that it draws
    std::vector<int> costume_list;       // first_id of costumes that can be drawn in place of R cards
    std::vector<RewardItemStatus> bonus_list;  // sent to the present box with each draw of ten
    bool is_double = false;              // duplicates give twice as much
    std::string about;
};

struct DrawnCard : GashaCardHistoryStatus {
    RECORD_OF(DrawnCard, GashaCardHistoryStatus)
    int number = 0;
};

// What a selection ticket can be exchanged for.
struct SelectionTicketMaster {
    RECORD(SelectionTicketMaster)
    int mst_selection_ticket_id = 0, mst_item_id = 0;
    std::vector<Rarity> rarity_list;
};

// A draw for event coins. Its box holds a limited number of each thing, and some without a limit.
struct CoinGashaMaster {
    RECORD(CoinGashaMaster)
    int mst_coin_gasha_id = 0, draw1_coin_value = 0;
    std::vector<EventCoinGashaRewardStatus> reward_list;
    std::vector<MstCoinGashaConsumptionRewardStatus> consumption_list;  // extra rewards for coins spent, smallest amount first
};

// An event. Lives earn points or coins in it. Some events have a theme for each day, or a song of their own that is paid for with
// their items.
struct EventMaster {
    RECORD(EventMaster)
    static constexpr int DaysOfPlay = 5, DaysUntilResults = 6, DaysOfPages = 7;  // results come after one day of counting

    EventStatus event;  // its dates, and those of its days, are computed from `turn`
    int turn = 0;       // the week of each season in which it is held, from 0 on
    std::string name, about;  // the rules, for the event's web page
    std::string banner;       // picture at home that links to the event
    std::string title_image, title_cue;  // picture and music of the title screen during the event; "": the usual ones
    std::vector<EventScheduleStatus> schedule_list;
    std::vector<MissionStatus> mission_list;  // available only during the event
    CoinGashaMaster coin_gasha;
    int mst_song_id = 0, mst_item_id = 0, mst_card_id = 0;  // the card is a reward, once for each master rank
    std::vector<LoginBonusItemStatus> login_bonus_item_list;  // by day; the last one repeats
    std::vector<MstEventRankingPointRewardStatus> point_reward_list;          // by value
    std::vector<MstEventRankingRewardStatus> ranking_reward_list;             // this list and the next one start with the best ranks
    std::vector<MstEventHighScoreRankingRewardStatus> high_score_reward_list;
    int rival_count = 0, best_point = 0, best_score = 0;  // the other players
};

// What the player paid for a live or a job. Exactly this is given back if she cancels it before it starts, and the earnings at
// its end depend on it.
struct Payment {
    RECORD(Payment)
    int price = 0, times = 1;  // in stamina, even if a ticket paid for it; times: the multiplier chosen
    int stamina = 0, live_ticket = 0, money = 0, jewel = 0;
    bool is_tour = false;
    int macaroon = 0, tour_ticket = 0;  // of this event:
    int mst_event_id = 0;
    std::string event_begin_date;
    int continue_count = 0;  // how often she continued the live for jewels
};

// How often a thing has been drawn.
struct DrawnCount {
    RECORD(DrawnCount)
    int mst_coin_gasha_reward_id = 0, count = 0;
};

// A player's results in an event, the last time it was held.
struct EventRecord {
    RECORD(EventRecord)
    int mst_event_id = 0;
    std::string begin_date;
    int macaroon = 0, point = 0, high_score = 0, login_days = 0, received_count = 0;  // rewards received so far, in order
    int coin = 0, coin_consumption = 0, consumption_received_count = 0;
    std::vector<DrawnCount> drawn_list;
    std::string next_login_date;
    EventTourStatus event_tour;  // the cards dealt now, and the tickets
    bool is_paid = false, has_news = false;  // is_paid: the final rewards are sent; has_news: the player hasn't been told
};

// How often a player has drawn from a gasha, or bought an offer.
struct Count {
    RECORD(Count)
    std::string what, since, day;
    int today = 0, total = 0;
};

// Mails and blog entries by idols, and what triggers them. The trigger's value is hours since the player's first day, a number of
// fans, or the mail that must have been answered that many hours ago.
struct MailMaster {
    RECORD(MailMaster)
    int mst_mail_id = 0, mst_idol_id = 0, mst_character_id = 0;
    std::string mail_label;
    int reply_count = 0;
    MailUnlockType unlock = MailUnlockType::None;
    int value = 0, hours = 0;
    int affection = 0;  // for reading it
};
struct BlogMaster {
    RECORD(BlogMaster)
    int mst_blog_id = 0, mst_idol_id = 0, mst_card_id = 0;  // about this card, and sent when the player gets it
    BlogType blog_type = BlogType::None;
    int blog_label = 0;
    MailUnlockType unlock = MailUnlockType::None;
    int value = 0;
};

// News of the theatre and extra stories, which open a number of days after the player's first one.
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
    int mst_item_id = 0;  // opens only for owners of this item; 0: for everybody
};

// A call that changed something: its name, the beginning of its body (or another key) and the answer, which a repeated call gets again.
struct AnsweredCall {
    RECORD(AnsweredCall)
    std::string call, body, reply;
};

// One account.
struct Player {
    RECORD(Player)
    std::string secret, token;    // the token of the last login
    std::string transfer_secret;  // valid for one login: that of the device to which the account moves
    std::string moving_secret;    // the last transfer secret used, kept until the new device has received its own secret
    std::vector<AnsweredCall> answered_list;  // the last one of each call, newest first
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
    std::vector<PresentStatus> present_list;             // the oldest first
    std::vector<PresentHistoryStatus> present_history;   // this list and the next one start with the newest
    std::vector<DrawnCard> gasha_card_history;
    std::vector<Receipt> receipt_list;
    std::vector<MailStatus> mail_list;
    std::vector<BlogStatus> blog_list;
    GetMapLevelReply map_level;
    GetSelfProfileReply profile;
    PendingSong pending_song;
    Payment live_payment, job_payment;  // for what is under way
    std::string job_token;              // of the job under way
    JobStory running_job_story;         // the last one played, once it is over
    std::vector<std::string> job_answer_list;  // all answers ever given in job stories
    int login_days = 0;
    FinishedTalks finished_talks;
    std::vector<EventRecord> event_record_list;
    int last_id = 0;  // last number given to a card, present or other numbered thing
};

// The master data. Each file in content/server gives some of these members.
struct World {
    RECORD(World)
    DateTime day;  // the day for which the texts were read; dates differ on the next one
    OrderedMap<int, std::string> card_title_list;  // by mst_card_id, from the game's own texts
    GetVersionReply version;
    GameSetting game_setting;
    MissionWorld missions;
    std::vector<std::string> greeting_list;  // what other players write
    std::vector<std::string> answer_list, thanks_list;  // answers to a comment, and thanks for flowers
    std::vector<std::string> bad_word_list;  // lower case; names and messages that contain one are refused
    std::vector<Lounge> lounge_list;
    std::vector<std::string> lounge_talk_list;  // conversations between two other members
    std::vector<LoungeAnswer> lounge_answer_list;  // answers to the player; the first match is used
    std::vector<std::string> lounge_welcome_list, lounge_newcomer_list;
    std::vector<IdolMaster> idol_list;
    std::vector<CostumeMaster> costume_list;
    std::vector<SongStatus> song_list;
    std::vector<SongCombos> song_combo_list;
    CourseRewardStatus course_reward;              // for every course, by rank; the thresholds are numbers of clears
    std::vector<RewardItemStatus> live_drop_list;  // each live drops some of these
    std::vector<SalesSongStatus> sales_song_list;
    std::vector<ItemStatus> item_list;
    std::vector<MainStoryStatus> main_story_list;  // this list and the next five hold all that is written; players have copies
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
    std::vector<BannerMaster> banner_list;  // only the picture's name is given
    BannerStatus fixed_banner;
    AnnouncePopUpStatus announce;  // only the page's path is given
    std::vector<MailMaster> mail_list;
    std::vector<BlogMaster> blog_list;
    std::vector<EventMaster> event_master_list;
    std::vector<LoginBonusStatus> login_bonus_list;  // one item a day, in turn
    std::vector<ShopItemStatus> shop_item_list;
    int monthly_limit = 0;  // yen that a player may spend in a month; 0: no limit but that for minors
    std::vector<UserSummary> user_list;  // other players; of their cards only mst_card_id is given
    std::vector<std::string> rival_name_list;  // players who appear only in rankings
    std::vector<LumethRoomStatus> room_list;  // idols without a number change daily
    std::vector<LumethRoomStatus> story_room_list;  // where and how each kind of story is told; the first place is the narrator's
    std::vector<NaviStatus> navi_list;
    Player start;  // a new player; her lists are completed from those above. Cards need mst_card_id and what is special, items the amount

    // Dates in the texts are relative to the calendar: "season+14d", "today-3d". Only a new player's state may use "now".
    static World Load(const std::string& folder, const Calendar& calendar);
    void ReadOver(const std::string& folder, const Calendar& calendar);  // members that the texts don't give keep their values
};

bool IsEpilogue(const World& world, const EventStoryStatus& story);  // the last story of an event opens when the event is over

}  // namespace StandIn

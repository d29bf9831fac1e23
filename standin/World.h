// The game that the server runs: what all players share, and what each has.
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

// An idol as the texts give her, and the rarities of her cards.
struct IdolMaster {
    RECORD(IdolMaster)
    int mst_idol_id = 0;
    std::string resource_id, name;
    IdolType idol_type = IdolType::None;
    Area area = Area::None;
    OfferType offer_type = OfferType::None;
    std::vector<Rarity> cards;
};

// A costume that some idols have, or all. Each has her own: mst_costume_id is first_id and her number together.
struct CostumeMaster {
    RECORD(CostumeMaster)
    int first_id = 0;
    std::string resource_id, costume_name;
    int costume_number = 0, sort_id = 0;
    std::string release_date;
    std::vector<int> idols;             // empty: all
    Rarity comes_with = Rarity::None;   // cards of this rarity; who has none of them gets it as all others
    bool is_given = false;              // to every new player

    bool IsFor(int idol) const { return idols.empty() || std::ranges::count(idols, idol); }
    // Pictures show her in it, so each has her own.
    CostumeStatus Of(int idol) const {
        return {first_id + idol, idol, Format("{0}_{1:D3}", resource_id, idol), costume_name, costume_number, sort_id, release_date};
    }
};

// The longest combos that a song can have, by course from 1 on. The build counts them in the charts.
struct SongCombos {
    RECORD(SongCombos)
    std::string resource_id;
    std::vector<int> combo_list;
};

// A purchase that a player has begun; the store's receipt for it counts once.
struct Receipt {
    RECORD(Receipt)
    std::string receipt_id, product_id, create_date;
    double price = 0;
    int amount = 0;  // of jewels; older ones don't tell
    bool is_credited = false;
};

// What a job plays: its text, and for some a story that follows it by chance.
struct JobStory {
    RECORD(JobStory)
    int mst_job_id = 0, mst_idol_id = 0;
    std::string text_scenario_id, adv_scenario_id;
    OrderedMap<std::string, int> answer_count_list;  // of the second one, by players elsewhere: "choice1_2"
};

// Talks at home that are over for the day, and who was in the rooms when the player last heard of them.
struct FinishedTalks {
    RECORD(FinishedTalks)
    std::string day;
    std::vector<int> contact_list;  // mst_lumeth_contact_id
    std::vector<LumethRoomStatus> told;
};

// A gasha with its odds.
struct GashaMaster : GashaStatus {
    RECORD_OF(GashaMaster, GashaStatus)
    int ssr_rate = 30, sr_rate = 180;    // of a thousand; the rest is R
    IdolType idol_type = IdolType::None; // whose cards it has; None: all
    std::vector<int> pickup_list;        // mst_card_id; half of their rarity
    std::vector<int> limited_list;       // mst_card_id; nowhere else
    std::vector<int> ticket_list;        // items that it takes, one for a draw. Their value1 is the least rarity
    std::vector<int> costume_list;       // first_id of costumes that may come in place of R cards
    std::vector<RewardItemStatus> bonus_list;  // with each draw of ten, into the present box
    bool is_double = false;              // duplicates are worth twice as much
    std::string about;
};

struct DrawnCard : GashaCardHistoryStatus {
    RECORD_OF(DrawnCard, GashaCardHistoryStatus)
    int number = 0;
};

// What a selection ticket can be given for.
struct SelectionTicketMaster {
    RECORD(SelectionTicketMaster)
    int mst_selection_ticket_id = 0, mst_item_id = 0;
    std::vector<Rarity> rarity_list;
};

// A draw for coins. Its box holds so many of each thing, and some that never run out.
struct CoinGashaMaster {
    RECORD(CoinGashaMaster)
    int mst_coin_gasha_id = 0, draw1_coin_value = 0;
    std::vector<EventCoinGashaRewardStatus> reward_list;
    std::vector<MstCoinGashaConsumptionRewardStatus> consumption_list;  // what used coins bring besides; the fewest first
};

// An event. Lives bring points or coins, and some have a theme for each day, or a song of their own that is played for their items.
struct EventMaster {
    RECORD(EventMaster)
    static constexpr int DaysOfPlay = 5, DaysUntilResults = 6, DaysOfPages = 7;  // after the last day of play, one passes with counting

    EventStatus event;  // its dates, and those of its days, follow from the turn
    int turn = 0;       // the week of each season that is its own, from 0 on
    std::string name, about;  // its rules, for the page that tells them
    std::string banner;       // the picture that leads to it from the home
    std::string title_image, title_cue;  // what the title wears while it lasts; "" for nothing special
    std::vector<EventScheduleStatus> schedule_list;
    std::vector<MissionStatus> mission_list;  // that are there while it lasts
    CoinGashaMaster coin_gasha;
    int mst_song_id = 0, mst_item_id = 0, mst_card_id = 0;  // the card is among the rewards, once for each master rank
    std::vector<LoginBonusItemStatus> login_bonus_item_list;  // by day; the last one comes again
    std::vector<MstEventRankingPointRewardStatus> point_reward_list;          // by value
    std::vector<MstEventRankingRewardStatus> ranking_reward_list;             // of these two the best ranks first
    std::vector<MstEventHighScoreRankingRewardStatus> high_score_reward_list;
    int rival_count = 0, best_point = 0, best_score = 0;  // the other players
};

// What a show or a job has cost. Just that comes back when it is given up unplayed, and its end reads from it what it brings.
struct Payment {
    RECORD(Payment)
    int price = 0, times = 1;  // in stamina, whatever has paid for it, and how many times over
    int stamina = 0, live_ticket = 0, money = 0, jewel = 0;
    bool is_tour = false;
    int macaroon = 0, tour_ticket = 0;  // of this event:
    int mst_event_id = 0;
    std::string event_begin_date;
    int continue_count = 0;  // how often she has gone on, for jewels
};

// How many pieces of a thing have been drawn.
struct DrawnCount {
    RECORD(DrawnCount)
    int mst_coin_gasha_reward_id = 0, count = 0;
};

// How far a player has come in one, the last time that it was held.
struct EventRecord {
    RECORD(EventRecord)
    int mst_event_id = 0;
    std::string begin_date;
    int macaroon = 0, point = 0, high_score = 0, login_days = 0, received_count = 0;  // rewards, from the first one on
    int coin = 0, coin_consumption = 0, consumption_received_count = 0;
    std::vector<DrawnCount> drawn_list;
    std::string next_login_date;
    EventTourStatus event_tour;  // the cards that are dealt, and the tickets
    bool is_paid = false, has_news = false;  // what her final places bring: sent, and not told yet
};

// How often a player has drawn from a gasha, or bought an offer.
struct Count {
    RECORD(Count)
    std::string what, since, day;
    int today = 0, total = 0;
};

// What idols write: mails and blog entries, and what brings them. The value is hours since the player's first day, fans, or the
// mail that must be answered so many hours before.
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
    int mst_blog_id = 0, mst_idol_id = 0, mst_card_id = 0;  // it is about that card, and comes with it
    BlogType blog_type = BlogType::None;
    int blog_label = 0;
    MailUnlockType unlock = MailUnlockType::None;
    int value = 0;
};

// What one hears of the theatre, and stories beside all others: so many days after the player's first one.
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
    int mst_item_id = 0;  // for those who have one; 0: for everybody
};

// A call that has changed something: its name, the begin of its body or what else tells it apart, and what was answered.
struct AnsweredCall {
    RECORD(AnsweredCall)
    std::string call, body, reply;
};

// One account.
struct Player {
    RECORD(Player)
    std::string secret, token;    // the token of the last login
    std::string transfer_secret;  // good for one login: that of a device to which the account moves
    std::string moving_secret;    // the last one that was used, until that device has heard of its new secret
    std::vector<AnsweredCall> answered_list;  // the last of each call, and of these the newest
    Progress progress;
    Community community;
    LoungeLife lounges;
    GetSelfReply self;
    JewelStatus jewel;
    GashaMedalStatus gasha_medal;
    std::vector<GashaMedalHistoryStatus> gasha_medal_history;  // tickets that are gone, the newest first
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
    std::vector<PresentHistoryStatus> present_history;   // these two the newest first
    std::vector<DrawnCard> gasha_card_history;
    std::vector<Receipt> receipt_list;
    std::vector<MailStatus> mail_list;
    std::vector<BlogStatus> blog_list;
    GetMapLevelReply map_level;
    GetSelfProfileReply profile;
    PendingSong pending_song;
    Payment live_payment, job_payment;  // for what is under way
    std::string job_token;              // of the job under way
    JobStory running_job_story;         // the last one, once it is over
    std::vector<std::string> job_answer_list;  // all that were ever given in jobs' stories
    int login_days = 0;
    FinishedTalks finished_talks;
    std::vector<EventRecord> event_record_list;
    int last_id = 0;  // of cards, presents and all else that is numbered as it comes
};

// What stands in the texts of content/server: each file gives some of these members.
struct World {
    RECORD(World)
    DateTime day;  // for which it has been read; the next one brings other times
    OrderedMap<int, std::string> card_title_list;  // by mst_card_id, from the game's own texts
    GetVersionReply version;
    GameSetting game_setting;
    MissionWorld missions;
    std::vector<std::string> greeting_list;  // what other players write
    std::vector<std::string> answer_list, thanks_list;  // to a comment, and for flowers
    std::vector<std::string> bad_word_list;  // in small letters; no name or message may hold them
    std::vector<Lounge> lounge_list;
    std::vector<std::string> lounge_talk_list;  // what two of them say in turn
    std::vector<LoungeAnswer> lounge_answer_list;  // to the player; the first one that fits
    std::vector<std::string> lounge_welcome_list, lounge_newcomer_list;
    std::vector<IdolMaster> idol_list;
    std::vector<CostumeMaster> costume_list;
    std::vector<SongStatus> song_list;
    std::vector<SongCombos> song_combo_list;
    CourseRewardStatus course_reward;              // of every course, by rank; thresholds are those of clears
    std::vector<RewardItemStatus> live_drop_list;  // each live brings some of them
    std::vector<SalesSongStatus> sales_song_list;
    std::vector<ItemStatus> item_list;
    std::vector<MainStoryStatus> main_story_list;  // these six: all that are written; each player has them in her own state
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
    std::vector<BannerMaster> banner_list;  // of pictures only the names
    BannerStatus fixed_banner;
    AnnouncePopUpStatus announce;  // of the page only the path
    std::vector<MailMaster> mail_list;
    std::vector<BlogMaster> blog_list;
    std::vector<EventMaster> event_master_list;
    std::vector<LoginBonusStatus> login_bonus_list;  // given in turn, one item a day
    std::vector<ShopItemStatus> shop_item_list;
    int monthly_limit = 0;  // of what a player may buy, in yen; 0: none but the one for the young
    std::vector<UserSummary> user_list;  // other players; of their cards only mst_card_id is given
    std::vector<std::string> rival_name_list;  // of those who only stand in rankings
    std::vector<LumethRoomStatus> room_list;  // idols without a number: another one each day
    std::vector<LumethRoomStatus> story_room_list;  // where stories of each kind are told, and how; the first place is the teller's
    std::vector<NaviStatus> navi_list;
    Player start;  // a new player; her lists are filled up from those above. Of her cards the kind and what makes them special, of her items the amount

    // Times in the texts are told by the calendar: "season+14d", "today-3d". Only what a new player starts with may say "now".
    static World Load(const std::string& folder, const Calendar& calendar);
    void ReadOver(const std::string& folder, const Calendar& calendar);  // what its texts don't give stays
};

bool IsEpilogue(const World& world, const EventStoryStatus& story);  // the last one of its event: it opens when that is over

}  // namespace StandIn

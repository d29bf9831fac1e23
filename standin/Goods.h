// What a player can own: cards, items, songs, stories. Functions to give, take and pay.
#pragma once
#include "standin/Calls.h"

namespace StandIn {

// ---- cards, costumes and titles ----

int CardKind(int idol, size_t which);  // returns the mst_card_id; `which` is the card's index in IdolMaster::cards
int IdolOf(int mst_card_id);
// The cards that can be drawn. IdolType::None means all types. Limited cards are only included if their own gasha is given.
std::vector<int> KindsOf(const World& world, Rarity rarity, IdolType type, const GashaMaster* gasha = nullptr);
std::string CardResource(const World& world, int mst_card_id);  // part of the names of its pictures and voices; "" for an unknown card
CardStatus NewCard(const World& world, Player& player, int mst_card_id);
void Grow(const World& world, CardStatus& card);              // computes all values that follow from level, awakening, master rank and skill level
void Train(const World& world, CardStatus& card, int level);  // gives it this level, at most its highest one, as lessons would do
int TotalExp(const World& world, int level);                  // experience that a card needs to get from level 1 to this one
int Between(int begin, int end, int number);                  // a value from `begin` to `end` - 1, which depends only on `number`
int MasterPiece(Rarity rarity);                               // mst_item_id of the item that raises the master rank of cards of this rarity
int AlbumCount(const Player& player);                         // pictures in the player's album: an awakened card has two
std::optional<CostumeStatus> CostumeOf(const World& world, int mst_costume_id, int mst_idol_id);
void GiveTitle(Player& player, int mst_achievement_id);
void GiveCostume(Player& player, const CostumeStatus& costume);  // to its idol, if she lacks it
// Whether the idol lacks the costume, may wear it, and gets it from no card.
bool CanWin(const World& world, const IdolStatus& idol, const CostumeMaster& costume);
std::vector<CostumeStatus> CostumesToWin(const World& world, const Player& player, const std::function<bool(int mst_idol_id, int first_id)>& isAsked);
void GiveStart(const World& world, Player& player);  // a new player's idols, costumes, cards and units

constexpr int JewelItem = 1;
SongStatus GiveSong(const World& world, Player& player, int mst_song_id);
std::vector<SalesSongStatus> SongsForSale(const Session& session);  // those whose sale has begun
int PriceOf(const World& world, int mst_song_id);                   // in jewels; 0 unless its sales_type is Jewel

template <class Story>
int ReadCount(const std::vector<Story>& stories) {
    return int(std::ranges::count(stories, true, &Story::is_read));
}
int StoriesRead(const Player& player);  // of all kinds

// ---- amounts. Taking more than the player has raises a CallError. ----

const ItemStatus& ItemMaster(const World& world, int mst_item_id);  // raises an error for an unknown item
void Give(const World& world, Player& player, int mst_item_id, int amount);
bool HasRoom(const World& world, const Player& player, int mst_item_id, int amount);  // false: the player would have more than the maximum
void Take(Player& player, int mst_item_id, int amount);
void Take(Player& player, const std::vector<LessonTicket>& items);
void TakeMoney(Player& player, int amount);
void TakeJewels(Player& player, int amount, bool paidOnly = false);  // free ones first

void Pay(Session& session, Payment& payment, Payment price);  // first gives back the old payment, which was for an unfinished live or job
void GiveBack(Session& session, Payment& payment);

int VitalityNow(const Player& player, DateTime now);
void SetVitality(Player& player, DateTime now, int vitality);
void TakeVitality(Session& session, int amount);
ItemStatus& Stack(Player& player, int mst_item_id);  // the entry in item_list; raises an error if the player has none for this item
// The player's items for the client, live tickets included. Removes expired items first.
std::vector<ItemStatus> ListItems(Session& session);

// Puts a present into the present box. For a card or an item, its master id is enough.
void SendPresent(const World& world, Player& player, PresentStatus present, DateTime now);
struct ItemGift {
    int mst_item_id, amount;
};
void SendItem(const World& world, Player& player, ItemGift gift, std::string comment, DateTime now);

// ---- at login: updates what the player owns to the present master data and adds what is new. Her progress is kept. ----

void RenewIdols(const World& world, Player& player);
void RenewGoods(const World& world, Player& player);  // cards and items, also those in the present box
void RenewSongs(const World& world, Player& player, DateTime now);
void GiveStories(const World& world, Player& player, DateTime now);

constexpr int FirstRoom = 1;  // the room where main stories begin
// Both open the next story if the player may read it, and return its id, or 0 if none opens.
// Needs a certain level, a cleared song, and the previous story to be read.
int ReleaseMainStory(Player& player, DateTime now);
// Needs enough affection of the idol.
int ReleaseMemorial(Player& player, const IdolStatus& idol, DateTime now);
constexpr int MostMedals = 10;                               // a player can hold at most this many gasha tickets earned with points
void DropExpiredMedals(Session& session);                    // moves them to the history
ResultGashaMedal RewardMedal(Session& session, int points);  // 100 points make a ticket

void AddCommunityNews(Session& session, std::vector<LastUpdateDateStatus>& news);  // about friends, comments and flowers

int ExperienceFor(const GameSetting& rule, int level);         // total experience needed for a level
void RaiseLevel(const GameSetting& rule, GetSelfReply& self);  // to the level that her experience allows

bool IsOffered(const Session& session, const auto& offer) { return Calendar{session.now}.IsWithin(offer.begin_date, offer.end_date); }

// What a live earns for its price. If it was paid with live tickets, it earns no `exp` or `money`. Jobs use only `stamina` and `portions`.
struct Gain {
    int stamina;  // the price in stamina; also how many awakening points, gasha ticket points and event coins a live earns, before bonuses
    int exp, money;
    int portions;  // factor for affection and for the extra items of special days
};
constexpr Gain GainOf(int price, int times) { return {price * times, price * times * 4, price * times * 60, std::max((price / 5 - 1) * times, 1)}; }

// Adds the earnings of a live or a job, and raises level and rank. A new level refills the stamina.
ResultUser Earn(Session& session, int exp, int money, int64_t fans);

double RecognitionOf(const Player& player);  // percent of people who know the theatre; never less than in the latest reply to GetSelf

}  // namespace StandIn

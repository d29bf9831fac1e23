// What a player can own: cards, items, songs, stories. Functions to give, take and pay.
#pragma once
#include "standin/Calls.h"

namespace StandIn {

// ---- cards: their values follow from rarity, type and level ----

int CardKind(int idol, size_t which);  // mst_card_id of an idol's card, in the order of her rarities
int IdolOf(int mst_card_id);
// The cards that can be drawn. Type None: of all types. Limited cards come only from their own gasha.
std::vector<int> KindsOf(const World& world, Rarity rarity, IdolType type, const GashaMaster* gasha = nullptr);
std::string CardResource(const World& world, int mst_card_id);  // what its pictures are called; "" for no card
CardStatus NewCard(const World& world, Player& player, int mst_card_id);
void Grow(const World& world, CardStatus& card);  // all that follows from its level, awakening, master rank and skill level
int TotalExp(const World& world, int level);      // of a card, from the first level to this one
int MasterPiece(Rarity rarity);  // the item given instead of a card that the player already has
int AlbumCount(const Player& player);  // pictures in the player's album: an awakened card has two
std::optional<CostumeStatus> CostumeOf(const World& world, int mst_costume_id, int mst_idol_id);
void GiveTitle(Player& player, int mst_achievement_id);
void GiveCostume(Player& player, const CostumeStatus& costume);  // to an idol who lacks it
bool CanWin(const World& world, const IdolStatus& idol, const CostumeMaster& costume);  // she lacks it, and no card of hers includes it
std::vector<CostumeStatus> CostumesToWin(const World& world, const Player& player, const std::function<bool(int mst_idol_id, int first_id)>& isAsked);
void GiveStart(const World& world, Player& player);  // a new player's idols, costumes, cards and units

constexpr int JewelItem = 1;
SongStatus GiveSong(const World& world, Player& player, int mst_song_id);
std::vector<SalesSongStatus> SongsForSale(const Session& session);  // from their first day on
int PriceOf(const World& world, int mst_song_id);  // in jewels; 0 if the song isn't sold

template <class Story>
int ReadCount(const std::vector<Story>& stories) { return int(std::ranges::count(stories, true, &Story::is_read)); }

// ---- amounts. Taking more than the player has raises the CallError for it. ----

const ItemStatus& ItemMaster(const World& world, int mst_item_id);  // raises an error for an unknown item
void Give(const World& world, Player& player, int mst_item_id, int amount);
bool HasRoom(const World& world, const Player& player, int mst_item_id, int amount);  // false: a part of it would be lost
void Take(Player& player, int mst_item_id, int amount);
void Take(Player& player, const std::vector<LessonTicket>& items);
void TakeMoney(Player& player, int amount);
void TakeJewels(Player& player, int amount, bool paidOnly = false);  // free ones first

void Pay(Session& session, Payment& payment, Payment price);  // gives back an unfinished former payment first
void GiveBack(Session& session, Payment& payment);

int VitalityNow(const Player& player, DateTime now);
void SetVitality(Player& player, DateTime now, int vitality);
void TakeVitality(Session& session, int amount);
ItemStatus& Stack(Player& player, int mst_item_id);  // raises an error without one
// All items that a reply lists, live tickets included. Removes expired tickets first.
std::vector<ItemStatus> ListItems(Session& session);

// Puts it into the present box. For a card or item its master id is enough.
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

constexpr int FirstRoom = 1;                                          // the room where main stories begin
int ReleaseMainStory(Player& player, DateTime now);                 // the next one, once level and song are reached; 0: none
int ReleaseMemorial(Player& player, const IdolStatus& idol, DateTime now);  // the next one, once her affection is enough; 0: none
constexpr int MostMedals = 10;                              // gasha tickets that a player can hold
void DropExpiredMedals(Session& session);                    // into their history
ResultGashaMedal RewardMedal(Session& session, int points);  // points add up to tickets

void AddCommunityNews(Session& session, std::vector<LastUpdateDateStatus>& news);  // updates about friends, comments and flowers

int ExperienceFor(const GameSetting& rule, int level);  // total experience for a level
void RaiseLevel(const GameSetting& rule, GetSelfReply& self);  // to the level that her experience allows

// Whether an offer is available now: only between its dates, if it has any.
bool IsOffered(const Session& session, const auto& offer) { return Calendar{session.now}.IsWithin(offer.begin_date, offer.end_date); }

// What a live or a job earns for the stamina paid, or for a ticket in its place. A good result earns extra, counted elsewhere.
struct Gain {
    int stamina;   // equals the points for awakening and for the gasha, and the event coins
    int exp, money;
    int portions;  // factor for what is counted in pieces: affection and gifts
};
constexpr Gain GainOf(int price, int times) { return {price * times, price * times * 4, price * times * 60, std::max((price / 5 - 1) * times, 1)}; }

// Ends a live or a job: adds the earnings and raises levels. A new level refills the stamina.
ResultUser Earn(Session& session, int exp, int money, int64_t fans);

double RecognitionOf(int64_t fans);  // percent of people who know the theatre
double RecognitionOf(const Player& player);  // never falls below the value last reported

}  // namespace StandIn

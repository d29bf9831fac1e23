// What a player can gain and spend.
#pragma once
#include "standin/Calls.h"

namespace StandIn {

// ---- cards: their values follow from rarity, type and level ----

int CardKind(int idol, size_t which);  // mst_card_id of an idol's card, in the order of her rarities
int IdolOf(int mst_card_id);
// That can be had, None: of all types. Limited ones come in their own gashas alone.
std::vector<int> KindsOf(const World& world, Rarity rarity, IdolType type, const GashaMaster* gasha = nullptr);
std::string CardResource(const World& world, int mst_card_id);  // what its pictures are called; "" for no card
CardStatus NewCard(const World& world, Player& player, int mst_card_id);
void Grow(const World& world, CardStatus& card);  // all that follows from its level, awakening, master rank and skill level
int TotalExp(const World& world, int level);      // of a card, from the first level to this one
int MasterPiece(Rarity rarity);  // that comes in place of a card which the player has
int AlbumCount(const Player& player);  // pictures of cards that she has seen: an awakened card has two
std::optional<CostumeStatus> CostumeOf(const World& world, int mst_costume_id, int mst_idol_id);
void GiveTitle(Player& player, int mst_achievement_id);
void GiveCostume(Player& player, const CostumeStatus& costume);  // to an idol who lacks it
bool CanWin(const World& world, const IdolStatus& idol, const CostumeMaster& costume);  // she lacks it, and no card of hers brings it
std::vector<CostumeStatus> CostumesToWin(const World& world, const Player& player, const std::function<bool(int mst_idol_id, int first_id)>& isAsked);
void GiveStart(const World& world, Player& player);  // a new player's idols, costumes, cards and units

constexpr int JewelItem = 1;
SongStatus GiveSong(const World& world, Player& player, int mst_song_id);
std::vector<SalesSongStatus> SongsForSale(const Session& session);  // from their day on
int PriceOf(const World& world, int mst_song_id);  // in jewels; 0 for a song that isn't sold for them

template <class Story>
int ReadCount(const std::vector<Story>& stories) { return int(std::ranges::count(stories, true, &Story::is_read)); }

// ---- amounts. Taking more than there is raises the fitting CallError. ----

const ItemStatus& ItemMaster(const World& world, int mst_item_id);  // raises an error for an unknown item
void Give(const World& world, Player& player, int mst_item_id, int amount);
bool HasRoom(const World& world, const Player& player, int mst_item_id, int amount);  // what doesn't fit is lost when given
void Take(Player& player, int mst_item_id, int amount);
void Take(Player& player, const std::vector<LessonTicket>& items);
void TakeMoney(Player& player, int amount);
void TakeJewels(Player& player, int amount, bool paidOnly = false);  // free ones first

void Pay(Session& session, Payment& payment, Payment price);  // what it takes the place of is given back: its client has never heard of that
void GiveBack(Session& session, Payment& payment);

int VitalityNow(const Player& player, DateTime now);
void SetVitality(Player& player, DateTime now, int vitality);
void TakeVitality(Session& session, int amount);
ItemStatus& Stack(Player& player, int mst_item_id);  // raises an error without one
// All that a reply tells of: live tickets are among them, expired tickets are taken away first.
std::vector<ItemStatus> ListItems(Session& session);

// Into the box. Of what it holds the kind is enough.
void SendPresent(const World& world, Player& player, PresentStatus present, DateTime now);
struct ItemGift {
    int mst_item_id, amount;
};
void SendItem(const World& world, Player& player, ItemGift gift, std::string comment, DateTime now);

// ---- an account at its login: what it holds of the game's master data is as written now, and what is new comes. What the player
// has made of it stays hers. ----

void RenewIdols(const World& world, Player& player);
void RenewGoods(const World& world, Player& player);  // cards and items, also those in the present box
void RenewSongs(const World& world, Player& player, DateTime now);
void GiveStories(const World& world, Player& player, DateTime now);

constexpr int FirstRoom = 1;                                          // the room where main stories begin
int ReleaseMainStory(Player& player, DateTime now);                 // when its level and song have been reached; 0: none
int ReleaseMemorial(Player& player, const IdolStatus& idol, DateTime now);  // an idol's story opens with her affection; 0: none
constexpr int MostMedals = 10;                              // gasha tickets that a player can hold
void DropExpiredMedals(Session& session);                    // into their history
ResultGashaMedal RewardMedal(Session& session, int points);  // which add up to such tickets

void AddCommunityNews(Session& session, std::vector<LastUpdateDateStatus>& news);  // of friends, comments and flowers

int ExperienceFor(const GameSetting& rule, int level);  // all of it, from the first level on
void RaiseLevel(const GameSetting& rule, GetSelfReply& self);  // as far as her experience goes

// What has a time of its own is there within it alone.
bool IsOffered(const Session& session, const auto& offer) { return Calendar{session.now}.IsWithin(offer.begin_date, offer.end_date); }

// What the stamina for a live or a job brings, or whatever pays for it in its place. How well it goes is counted besides.
struct Gain {
    int stamina;   // as many points of awakening and of the gasha, and event coins
    int exp, money;
    int portions;  // of what comes by the piece: affection and gifts
};
constexpr Gain GainOf(int price, int times) { return {price * times, price * times * 4, price * times * 60, std::max((price / 5 - 1) * times, 1)}; }

// The end of a live or a job: levels rise, and with them the stamina, which is full again.
ResultUser Earn(Session& session, int exp, int money, int64_t fans);

double RecognitionOf(int64_t fans);  // of a hundred people, how many know the theatre
double RecognitionOf(const Player& player);  // never less than it was told before

}  // namespace StandIn

/*
 * Turns master data into the cards, costumes and items that a player owns, and keeps the accounts
 * of what she earns and spends. Cards are built from their id, and Grow derives their values from
 * level, awakening and master rank. Give and Take change stacks of items, while jewels, money and
 * live tickets are plain numbers with limits of their own. Pay records what a live or job has
 * cost, so that GiveBack can return it. Earn adds what was gained and raises level and rank.
 * Whatever can't be paid or found is reported by throwing a CallError.
 */
#include "standin/Goods.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Format.h"
#include "standin/EventRules.h"
#include "wire/CardNames.h"

namespace StandIn {
namespace {

constexpr int CardsPerIdol = 10;

struct RarityRule {
    int levels, awakenedLevels, appeal;  // appeal: the sum of vocal, dance and visual of a new card
    double growth;                       // how much the appeal grows with each level
    int life, skillLevels;
};
// The rows follow the numbers of the rarities, from 1. The clamp gives Rarity::None the first row
// instead of reading before the table.
const RarityRule& RuleOf(Rarity rarity) {
    static constexpr RarityRule rules[] = {
        {30, 40, 2400, 60, 60, 0}, {40, 50, 3600, 75, 65, 5}, {60, 70, 5400, 90, 70, 10}, {80, 90, 7800, 105, 75, 10}};
    return rules[std::clamp(int(rarity) - 1, 0, 3)];
}

// An idol's cards from R on share a kind of skill: more points, combo bonus, recovery, guard, kept combo or better judgement. All kinds occur in each
// idol type.
CardSkill SkillOf(const CardStatus& card) {
    struct Kind {
        int evaluation, value;  // evaluation: an EvaluationCondition (live/core/SkillMgr.h); value: strength before the factor for rarity
    };
    static constexpr Kind kinds[] = {{2, 10}, {0, 25}, {1, 1}, {0, 0}, {5, 0}, {4, 0}};
    // The idol's id alone decides the kind and the pace, so all her cards have these in common.
    // Idol 8 has kind 2 and pace 3. With grade 3 and skill level 1, her skill gets the id 300 + 30
    // + 3 = 333, a duration of 8, an interval of 12, a chance of 35 and the value 1 * 3 = 3.
    const int idol = card.mst_idol_id, kind = idol / 3 % 6, grade = int(card.rarity), pace = idol % 5;
    // The duration is never longer than the interval, so a skill has ended when it can start again.
    const int duration = 5 + grade, interval = 9 + pace, chance = 33 + 2 * card.skill_level;
    return {(kind + 1) * 100 + pace * 10 + grade, kind + 1, duration, kinds[kind].evaluation, interval, chance, kinds[kind].value * grade};
}

// The effect raises the main value of idols of the card's type. With some SR and SSR cards, those idols' skills start more often instead.
CenterEffect CenterEffectOf(const CardStatus& card) {
    constexpr int Skills = 6;
    const int grade = int(card.rarity), type = int(card.idol_type);
    // Adding 100 keeps these ids apart from those of the other effects, which stay below 100. The
    // value is 80 for grade 3 and 120 for grade 4.
    if (card.rarity >= Rarity::SR && card.mst_idol_id % 5 == 0) return {100 + grade * 10 + type, 1, card.idol_type, Skills, 40 * (grade - 1)};
    return {grade * 10 + type, 1, card.idol_type, type, 10 * grade};
}

}  // namespace

// Card 2, counted from 0, of idol 35 has the id 353. IdolOf and the lookups by last digit reverse
// this, so an idol can have nine cards at most: a tenth would end in 0 and seem to belong to the
// next idol.
int CardKind(int idol, size_t which) { return idol * CardsPerIdol + int(which) + 1; }
int IdolOf(int mst_card_id) { return mst_card_id / CardsPerIdol; }

static bool IsOfEvent(const World& world, int kind) { return std::ranges::count(world.event_master_list, kind, &EventMaster::mst_card_id) > 0; }

// Event cards come only from events, and limited cards only from their own gasha.
static bool IsElsewhere(const World& world, int kind, const GashaMaster* gasha) {
    const auto isLimitedTo = [kind](const GashaMaster& owner) { return std::ranges::count(owner.limited_list, kind) > 0; };
    // This test comes first, so a gasha can bring its own limited cards even if another one lists
    // them too. Without a gasha, all limited cards count as elsewhere.
    if (gasha && isLimitedTo(*gasha)) return false;
    return IsOfEvent(world, kind) || std::ranges::any_of(world.gasha_list, isLimitedTo);
}

// The order is that of the idols in the master data, then of each one's cards. IdolType::None
// stands for all types.
std::vector<int> KindsOf(const World& world, Rarity rarity, IdolType type, const GashaMaster* gasha) {
    std::vector<int> kinds;
    for (const IdolMaster& idol : world.idol_list)
        for (size_t i = 0; i < idol.cards.size(); ++i)
            if (const int kind = CardKind(idol.mst_idol_id, i);
                idol.cards[i] == rarity && (type == IdolType::None || idol.idol_type == type) && !IsElsewhere(world, kind, gasha))
                kinds.push_back(kind);
    return kinds;
}

std::string CardResource(const World& world, int mst_card_id) {
    const auto master = std::ranges::find(world.idol_list, IdolOf(mst_card_id), &IdolMaster::mst_idol_id);
    // For an id that ends in 0, this wraps around to a huge number, which the comparison with the
    // number of cards then rejects.
    const size_t which = size_t(mst_card_id % CardsPerIdol - 1);
    if (master == world.idol_list.end() || which >= master->cards.size()) return "";
    return CardResourceId(master->resource_id, which, RarityNames[size_t(master->cards[which])]);
}

// A card as it is when the player gets it; none for an unknown id.
static std::optional<CardStatus> CardMaster(const World& world, int mst_card_id) {
    const int idol = IdolOf(mst_card_id);
    const size_t which = size_t(mst_card_id % CardsPerIdol - 1);
    const auto master = std::ranges::find(world.idol_list, idol, &IdolMaster::mst_idol_id);
    if (master == world.idol_list.end() || which >= master->cards.size()) return std::nullopt;

    CardStatus card;
    card.mst_card_id = mst_card_id;
    card.mst_idol_id = idol;
    card.rarity = master->cards[which];
    card.idol_type = master->idol_type;
    if (IsOfEvent(world, mst_card_id)) card.ex_type = ExType::PST;
    card.resource_id = CardResource(world, mst_card_id);
    card.level = 1;
    card.awakening_gauge_max = 100;
    card.master_rank_max = world.game_setting.max_master_rank;
    card.variation = 1;
    // The comparison gives 1 from R on and 0 below, where cards have no skill.
    card.skill_level = card.rarity >= Rarity::R;
    // A costume's id is the first id of its series plus the idol's id. The card keeps 0 or its
    // default if no costume comes with its rarity.
    for (const CostumeMaster& costume : world.costume_list)
        if (costume.comes_with == card.rarity && costume.IsFor(idol)) card.mst_costume_id = costume.first_id + idol;
    // This must come last, since it reads the rarity, type, level and skill level set above.
    Grow(world, card);
    return card;
}

static void GiveCostumeOf(const World& world, Player& player, const CardStatus& card) {
    if (const auto costume = CostumeOf(world, card.mst_costume_id, card.mst_idol_id)) GiveCostume(player, *costume);
}

// Gives the costume at once but doesn't add the card to the player's list, which is left to the
// caller. Cards and presents draw their numbers from the same counter, last_id.
CardStatus NewCard(const World& world, Player& player, int mst_card_id) {
    std::optional<CardStatus> card = CardMaster(world, mst_card_id);
    if (!card) throw CallError{Error::InvalidMasterdata};
    card->card_id = Format("card-{0}", ++player.last_id);
    card->create_date = Time(DateTime::UtcNow());
    GiveCostumeOf(world, player, *card);
    return *card;
}

// Starts from the current master data and carries over only what the player has achieved. Fields
// that aren't copied here return to their initial values, so a new field for progress has to be
// added to this list. A card that the master data no longer has stays as it is.
static void Renew(const World& world, CardStatus& own) {
    std::optional<CardStatus> card = CardMaster(world, own.mst_card_id);
    if (!card) return;
    card->card_id = own.card_id;
    card->create_date = own.create_date;
    card->exp = own.exp;
    card->level = own.level;
    card->skill_level = std::max(own.skill_level, card->skill_level);
    card->is_awakened = own.is_awakened;
    card->awakening_gauge = own.awakening_gauge;
    card->master_rank = own.master_rank;
    card->cheer_point = own.cheer_point;
    card->bonus_costume_id = own.bonus_costume_id;
    // The values from CardMaster are those of level 1, so they must be computed again for the
    // level, awakening and master rank just copied.
    Grow(world, *card);
    own = std::move(*card);
}

static void Renew(const World& world, ItemStatus& own) {
    const auto master = std::ranges::find(world.item_list, own.mst_item_id, &ItemStatus::mst_item_id);
    if (master == world.item_list.end()) return;
    ItemStatus item = *master;
    item.item_id = own.item_id;
    item.amount = own.amount;
    // The player's date is kept only while the master item has one. If it has none any more, the
    // item no longer expires.
    if (!item.expire_date.empty()) item.expire_date = own.expire_date;
    own = std::move(item);
}

void RenewGoods(const World& world, Player& player) {
    for (CardStatus& card : player.card_list) {
        Renew(world, card);
        // Renew may have brought the card a costume that it didn't have before. For one already
        // owned, this changes nothing. Cards in presents are left out here, since their costume
        // comes when the present is taken.
        GiveCostumeOf(world, player, card);
    }
    for (ItemStatus& item : player.item_list) Renew(world, item);
    for (PresentStatus& present : player.present_list) {
        if (present.present_type == PresentType::Card) Renew(world, present.card);
        if (present.present_type == PresentType::Item) Renew(world, present.item);
    }
}

int MasterPiece(Rarity rarity) { return 39 + int(rarity); }

// The list of ids and the list of costumes must stay in step, so both grow together here. Nothing
// happens for an idol that the player doesn't have or a costume that she has already.
void GiveCostume(Player& player, const CostumeStatus& costume) {
    const auto idol = std::ranges::find(player.idol_list, costume.mst_idol_id, &IdolStatus::mst_idol_id);
    if (idol == player.idol_list.end() || std::ranges::count(idol->having_costume_list, costume.mst_costume_id)) return;
    idol->having_costume_list.push_back(costume.mst_costume_id);
    idol->costume_list.push_back(costume);
}

bool CanWin(const World& world, const IdolStatus& idol, const CostumeMaster& costume) {
    if (!costume.IsFor(idol.mst_idol_id) || std::ranges::count(idol.having_costume_list, costume.first_id + idol.mst_idol_id)) return false;
    const auto master = std::ranges::find(world.idol_list, idol.mst_idol_id, &IdolMaster::mst_idol_id);
    // A costume that comes with a rarity can be won only by an idol without a card of that rarity,
    // as the others get it with the card.
    return costume.comes_with == Rarity::None || master == world.idol_list.end() || !std::ranges::count(master->cards, costume.comes_with);
}

std::vector<CostumeStatus> CostumesToWin(const World& world, const Player& player,
                                         const std::function<bool(int mst_idol_id, int first_id)>& isAsked) {
    std::vector<CostumeStatus> costumes;
    for (const IdolStatus& idol : player.idol_list)
        for (const CostumeMaster& costume : world.costume_list)
            if (isAsked(idol.mst_idol_id, costume.first_id) && CanWin(world, idol, costume)) costumes.push_back(costume.Of(idol.mst_idol_id));
    return costumes;
}

// The sum of all steps up to the level, where each step costs card_lv_diff more than the one
// before. With a base of 100 and a difference of 10, level 4 needs 3 * (200 + 20) / 2 = 330, which
// is 100 + 110 + 120. Level 1 needs 0.
int TotalExp(const World& world, int level) {
    const GameSetting& rule = world.game_setting;
    return (level - 1) * (2 * rule.card_lv_base + (level - 2) * rule.card_lv_diff) / 2;
}

// Computes everything from the card's rarity, type, level, awakening, master rank and skill level,
// and never from its own earlier results. It can be repeated without harm, and has to be called
// after each change of one of these.
void Grow(const World& world, CardStatus& card) {
    const RarityRule& rule = RuleOf(card.rarity);
    card.level_max = card.is_awakened ? rule.awakenedLevels : rule.levels;
    card.skill_level_max = rule.skillLevels;
    card.life = rule.life;
    const auto grow = [&](IdolType strong, int& value, int& base, double& diff, int& masterBonus) {
        // The shares are 0.4 for the type's main value and 0.3 for each of the others, so together
        // they make up the whole appeal.
        const double share = (card.idol_type == strong ? 0.4 : 0.3) * (card.is_awakened ? 1.1 : 1);
        base = int(rule.appeal * share);
        diff = rule.growth * share;
        // Rounding the whole growth once keeps losses from adding up level by level. For an appeal
        // of 7800, a growth of 105 and a share of 0.4, level 11 gives 3120 + 42 * 10 = 3540. If
        // master_rank_bonus is 3, each master rank adds 106.
        const int plain = base + int(std::floor(diff * (card.level - 1)));
        masterBonus = plain * world.game_setting.master_rank_bonus / 100;  // what each master rank adds
        value = plain + masterBonus * card.master_rank;
    };
    grow(IdolType::Princess, card.vocal, card.vocal_base, card.vocal_diff, card.vocal_master_bonus);
    grow(IdolType::Fairy, card.dance, card.dance_base, card.dance_diff, card.dance_master_bonus);
    grow(IdolType::Angel, card.visual, card.visual_base, card.visual_diff, card.visual_master_bonus);
    if (card.rarity < Rarity::R) return;
    card.center_effect = CenterEffectOf(card);
    card.card_skill_list = {SkillOf(card)};
}

// Picks a place in the range that looks random but is the same for the same number. For 330, 460
// and 353, the remainder is 61, so the result is 330 + 130 * 61 / 100 = 409. As the remainder is
// at most 99, a range that isn't empty never yields its end. The number must not be negative.
int Between(int begin, int end, int number) { return begin + (end - begin) * (number * 37 % 100) / 100; }

void Train(const World& world, CardStatus& card, int level) {
    Grow(world, card);  // an awakened card has more levels
    card.level = std::clamp(level, 1, card.level_max);
    const int begin = TotalExp(world, card.level);
    // At the highest level there is no next one to lead up to, so the experience stays at the
    // level's start. Otherwise it lies somewhere within the level.
    card.exp = card.level == card.level_max ? begin : Between(begin, TotalExp(world, card.level + 1), card.mst_card_id);
    if (card.is_awakened) card.awakening_gauge = card.awakening_gauge_max;
    // The first call was for level_max. This one brings the values in line with the new level.
    Grow(world, card);
}

int AlbumCount(const Player& player) {
    // An awakened card counts twice, once for each of its two forms.
    return int(player.card_list.size() + size_t(std::ranges::count(player.card_list, true, &CardStatus::is_awakened)));
}

std::optional<CostumeStatus> CostumeOf(const World& world, int mst_costume_id, int mst_idol_id) {
    // Reverses the sum of first id and idol: costume 535 of idol 35 belongs to the series that
    // starts at 500. The idol must be the costume's own, or the difference points elsewhere.
    const auto costume = std::ranges::find(world.costume_list, mst_costume_id - mst_idol_id, &CostumeMaster::first_id);
    return costume == world.costume_list.end() ? std::nullopt : std::optional(costume->Of(mst_idol_id));
}

void GiveTitle(Player& player, int mst_achievement_id) {
    auto& titles = player.progress.achievement_list;
    if (!std::ranges::count(titles, mst_achievement_id)) titles.push_back(mst_achievement_id);
}

const ItemStatus& ItemMaster(const World& world, int mst_item_id) {
    const auto master = std::ranges::find(world.item_list, mst_item_id, &ItemStatus::mst_item_id);
    if (master == world.item_list.end()) throw CallError{Error::InvalidMasterdata};
    return *master;
}

// What exceeds a limit is lost without an error, so callers that want to avoid this ask HasRoom
// first. Free jewels have no limit here, though HasRoom checks one.
void Give(const World& world, Player& player, int mst_item_id, int amount) {
    const ItemStatus& master = ItemMaster(world, mst_item_id);
    switch (master.item_type) {
        case ItemType::Jewel: player.jewel.free_jewel_amount += amount; return;
        case ItemType::Money: player.self.money = std::min(player.self.money + amount, player.self.max_money); return;
        case ItemType::LiveTicket: player.self.live_ticket = std::min(player.self.live_ticket + amount, player.self.max_live_ticket); return;
        default: break;
    }
    auto stack = std::ranges::find(player.item_list, mst_item_id, &ItemStatus::mst_item_id);
    if (stack == player.item_list.end()) {
        // insert may move the list, so the iterator must be replaced by the one that it returns.
        // The new stack is a copy of the master item, whose amount must not count as the player's.
        stack = player.item_list.insert(stack, master);
        stack->item_id = Format("item-{0}", mst_item_id);
        stack->amount = 0;
    }
    // The dates are compared as text, which gives the right order as long as they are written in
    // the same format. An empty one counts as the earliest.
    stack->expire_date = std::max(stack->expire_date, master.expire_date);  // the latest date counts for the whole stack
    stack->amount = std::min(stack->amount + amount, stack->max_amount);
}

std::vector<ItemStatus> ListItems(Session& session) {
    Player& player = session.You();
    // An item without a readable date is treated as if it expired right now, which isn't before
    // now, so it stays.
    std::erase_if(player.item_list, [&](const ItemStatus& item) { return DateTime::Parse(item.expire_date).value_or(session.now) < session.now; });
    std::vector<ItemStatus> list = player.item_list;
    for (ItemStatus item : session.world.item_list) {  // the player's list has no live tickets: only their number is stored
        if (item.item_type != ItemType::LiveTicket) continue;
        item.item_id = Format("item-{0}", item.mst_item_id);
        item.amount = player.self.live_ticket;
        item.max_amount = player.self.max_live_ticket;
        list.push_back(std::move(item));
    }
    return list;
}

// Must treat the types of items as Give does, each with the same place for its amount. A stack
// that doesn't exist yet counts as 0.
bool HasRoom(const World& world, const Player& player, int mst_item_id, int amount) {
    const ItemStatus& master = ItemMaster(world, mst_item_id);
    switch (master.item_type) {
        case ItemType::Jewel: return player.jewel.free_jewel_amount + amount <= master.max_amount;
        case ItemType::Money: return player.self.money + amount <= player.self.max_money;
        case ItemType::LiveTicket: return player.self.live_ticket + amount <= player.self.max_live_ticket;
        default: break;
    }
    const auto stack = std::ranges::find(player.item_list, mst_item_id, &ItemStatus::mst_item_id);
    return (stack == player.item_list.end() ? 0 : stack->amount) + amount <= master.max_amount;
}

void SendItem(const World& world, Player& player, ItemGift gift, std::string comment, DateTime now) {
    SendPresent(world, player,
                {.comment = std::move(comment), .amount = gift.amount, .present_type = PresentType::Item, .item = {.mst_item_id = gift.mst_item_id}},
                now);
}

void SendPresent(const World& world, Player& player, PresentStatus present, DateTime now) {
    present.present_id = Format("present-{0}", ++player.last_id);
    present.create_date = Time(now);
    present.present_state = PresentState::Arrival;
    if (present.end_date.empty()) present.end_date = "2099-12-31T15:00:00+0000";
    if (present.present_type == PresentType::Item) {
        // The caller needs to fill in only the item's id and the present's amount. Everything else
        // about the item is replaced from the master data.
        present.item = ItemMaster(world, present.item.mst_item_id);
        present.item.item_id = Format("item-{0}", present.item.mst_item_id);
        present.item.amount = present.amount;
    } else if (present.present_type == PresentType::Card) {
        Player nobody;  // NewCard also gives a costume, which the player gets only when she takes the present
        present.card = NewCard(world, nobody, present.card.mst_card_id);
    }
    player.present_list.push_back(std::move(present));
}

// A missing stack raises the same error as one that is too small. The reference is valid only
// until the player's list of items changes.
ItemStatus& Stack(Player& player, int mst_item_id) {
    const auto stack = std::ranges::find(player.item_list, mst_item_id, &ItemStatus::mst_item_id);
    if (stack == player.item_list.end()) throw CallError{Error::ItemAmountNotEnough};
    return *stack;
}

void Take(Player& player, int mst_item_id, int amount) {
    ItemStatus& stack = Stack(player, mst_item_id);
    // A negative amount would add to the stack, so it is refused. A stack that reaches 0 stays in
    // the list.
    if (amount < 0 || stack.amount < amount) throw CallError{Error::ItemAmountNotEnough};
    stack.amount -= amount;
}

void Take(Player& player, const std::vector<LessonTicket>& items) {
    for (const LessonTicket& item : items) Take(player, item.mst_item_id, item.amount);
}

void TakeMoney(Player& player, int amount) {
    if (player.self.money < amount) throw CallError{Error::MoneyAmountNotEnough};
    player.self.money -= amount;
}

void TakeJewels(Player& player, int amount, bool paidOnly) {
    JewelStatus& jewel = player.jewel;
    // Free jewels go first: for a price of 250, a player with 100 free and 500 paid ones gives 100
    // and 150. The check comes before either number changes, so an error takes nothing.
    const int free = paidOnly ? 0 : std::min(amount, jewel.free_jewel_amount);
    if (amount - free > jewel.paid_jewel_amount) throw CallError{Error::JewelAmountNotEnough};
    jewel.free_jewel_amount -= free;
    jewel.paid_jewel_amount -= amount - free;
}

void Pay(Session& session, Payment& payment, Payment price) {
    // An earlier payment that is still open is returned first, so what it held can be used for the
    // new price. A price in jewels is only recorded below, not taken here, yet GiveBack returns
    // it, so it must have been taken already.
    GiveBack(session, payment);
    GetSelfReply& self = session.You().self;
    if (price.stamina) TakeVitality(session, price.stamina);
    if (self.live_ticket < price.live_ticket) throw CallError{Error::LiveTicketNotEnough};
    self.live_ticket -= price.live_ticket;
    TakeMoney(session.You(), price.money);
    if (price.macaroon || price.tour_ticket) {
        // A price in macaroons or tour tickets requires a running event, since the result of
        // EventNow is used without a test for null.
        EventRecord& record = RecordOf(session, *EventNow(session));
        if (record.macaroon < price.macaroon) throw CallError{Error::EventNotEnoughMacaroon};
        if (record.event_tour.playable_count < price.tour_ticket) throw CallError{Error::EventNotEnoughPlayableCount};
        record.macaroon -= price.macaroon;
        record.event_tour.playable_count -= price.tour_ticket;
    }
    payment = std::move(price);
    // The date tells later which event and which day the payment belongs to.
    payment.date = Time(session.now);
}

void GiveBack(Session& session, Payment& payment) {
    // Emptying the payment before anything is returned means that a second call gives nothing
    // back.
    const Payment paid = std::exchange(payment, {});
    Player& player = session.You();
    GetSelfReply& self = player.self;
    if (paid.stamina) SetVitality(player, session.now, VitalityNow(player, session.now) + paid.stamina);
    self.live_ticket = std::min(self.live_ticket + paid.live_ticket, self.max_live_ticket);
    self.money = std::min(self.money + paid.money, self.max_money);
    // Jewels come back as free ones, whichever kind was spent.
    player.jewel.free_jewel_amount += paid.jewel;
    // Once the event's results are final there is no event here, and its macaroons and tour
    // tickets aren't returned.
    if (const EventMaster* master = EventOf(session, paid)) {
        EventRecord& record = RecordOf(session, *master);
        record.macaroon += paid.macaroon;
        record.event_tour.playable_count += paid.tour_ticket;
    }
}

// The stamina grows with time, so it is computed from the moment when it will be full, not read
// from self.vitality. With a maximum of 60, an interval of 300 seconds and 700 seconds left, three
// points are missing, so the result is 60 - 1 - 2 = 57. A date that can't be read counts as full.
int VitalityNow(const Player& player, DateTime now) {
    const double rest = (DateTime::Parse(player.self.full_recover_date).value_or(now) - now).TotalSeconds();
    if (rest < 1) return player.self.max_vitality;
    return std::max(0, player.self.max_vitality - 1 - int(rest) / player.self.auto_recover_interval);
}

void SetVitality(Player& player, DateTime now, int vitality) {
    GetSelfReply& self = player.self;
    const double rest = (DateTime::Parse(self.full_recover_date).value_or(now) - now).TotalSeconds();
    // Seconds since the stamina last grew by a point.
    const double grown = rest < 1 ? 0 : self.auto_recover_interval - std::fmod(rest, self.auto_recover_interval);
    self.vitality = std::clamp(vitality, 0, self.max_vitality);
    const int missing = self.max_vitality - self.vitality;
    self.full_recover_date = Time(now.AddSeconds(missing ? missing * self.auto_recover_interval - grown : 0));
}

void TakeVitality(Session& session, int amount) {
    const int vitality = VitalityNow(session.You(), session.now);
    if (vitality < amount) throw CallError{Error::VitalityNotEnough};
    SetVitality(session.You(), session.now, vitality - amount);
}

// Releases one memorial at most, the first in the list whose affection is reached, and returns its
// id, or 0 if there is none. Others that are due wait for further calls.
int ReleaseMemorial(Player& player, const IdolStatus& idol, DateTime now) {
    for (MemorialStatus& memorial : player.memorial_list)
        if (memorial.mst_idol_id == idol.mst_idol_id && !memorial.is_released && memorial.release_affection <= idol.affection) {
            memorial.is_released = true;
            memorial.released_date = Time(now);
            return memorial.mst_memorial_id;
        }
    return 0;
}

ResultGashaMedal RewardMedal(Session& session, int points) {
    // Expired tickets have to go first, or they would count in the gauge and take up room.
    DropExpiredMedals(session);
    GashaMedalStatus& medal = session.You().gasha_medal;
    constexpr int PointsForTicket = 100, TicketDays = 30;
    // The client's gauge starts at before_gauge and rises by after_gauge. Each whole ticket counts as 100 points.
    const int before = int(medal.expire_date_list.size()) * PointsForTicket + medal.point_amount;
    // With the maximum of tickets, the gauge still rises, but only to 99 of 100 points.
    const int fitting = std::min(points, MostMedals * PointsForTicket + PointsForTicket - 1 - before);
    ResultGashaMedal result{.before_gauge = before, .after_gauge = fitting, .get_point = points, .is_over = fitting < points};
    medal.point_amount += fitting;
    // Each date in the list is one ticket. With 60 points before and 80 new ones, 140 become one
    // ticket and 40 points.
    for (; medal.point_amount >= PointsForTicket; medal.point_amount -= PointsForTicket) {
        medal.expire_date_list.push_back(result.expire_date = Time(session.now.AddDays(TicketDays)));
        ++result.count;
    }
    return result;
}

namespace {

// The producer's rank depends on the number of fans, and each new rank brings its reward.
void RaiseRank(Session& session, ResultUser& result) {
    GetSelfReply& self = session.You().self;
    int amount = 0;
    for (const ProducerRankStatus& rank : session.world.missions.producer_rank_list) {
        // Sets the rank step by step, so the list has to be sorted by rank. When the fans suffice
        // for several ranks, none of their rewards is skipped.
        if (rank.mst_producer_rank_id <= int(self.producer_rank) || rank.fan > self.lumeth_fan) continue;
        self.producer_rank = ProducerRank(rank.mst_producer_rank_id);
        result.rank_reward = rank.reward_item;
        // The reply has room for one reward, so it shows the last item with the sum of all
        // amounts: 50 and 100 are reported as 150. The presents are sent one by one with their own
        // amounts.
        result.rank_reward.amount = amount += rank.reward_item.amount;
        SendItem(session.world, session.You(), {rank.reward_item.mst_item_id, rank.reward_item.amount}, "A new rank", session.now);
    }
    result.after_rank = int(self.producer_rank);
    result.rank_up = result.after_rank > result.before_rank;
}

}  // namespace

// The total experience needed for a level, 0 for level 1. With a base of 100 and a difference of
// 10, level 2 needs 90 and level 3 needs 280.
int ExperienceFor(const GameSetting& rule, int level) { return (level * rule.user_lv_base - 2 * rule.user_lv_diff) * (level - 1) / 2; }

// Can rise several levels at once, each with one more point of maximum stamina. Filling the
// stamina up is left to the caller, as Earn does.
void RaiseLevel(const GameSetting& rule, GetSelfReply& self) {
    while (self.level < self.max_level && self.exp >= ExperienceFor(rule, self.level + 1)) ++self.level, ++self.max_vitality;
}

ResultUser Earn(Session& session, int exp, int money, int64_t fans) {
    Player& player = session.You();
    GetSelfReply& self = player.self;
    // Read before the level rises: VitalityNow counts down from the maximum, so afterwards it
    // would report a point too many for each new level.
    const int vitality = VitalityNow(player, session.now);
    ResultUser result{.before_level = self.level,
                      .before_rank = int(self.producer_rank),
                      .after_rank = int(self.producer_rank),
                      .before_vitality = vitality,
                      .after_vitality = vitality,
                      .before_max_vitality = self.max_vitality,
                      .before_live_ticket = self.live_ticket,
                      .after_live_ticket = self.live_ticket,
                      .before_max_friend = self.max_friend,
                      .after_max_friend = self.max_friend,
                      .before_lumeth_fan = self.lumeth_fan,
                      .before_money = self.money,
                      .before_exp = self.exp};
    self.exp += exp;
    self.money = std::min(self.money + money, self.max_money);
    self.lumeth_fan += fans;
    RaiseLevel(session.world.game_setting, self);
    result.level_up = self.level > result.before_level;
    if (result.level_up) {  // the remaining stamina becomes live tickets
        // With 12 points of stamina and 5 live tickets, the player has 17 tickets afterwards, and
        // her stamina is full again at the new maximum. Tickets over their limit are lost.
        self.live_ticket = result.after_live_ticket = std::min(self.live_ticket + vitality, self.max_live_ticket);
        SetVitality(player, session.now, result.after_vitality = self.max_vitality);
    }
    // Has to follow the addition of the fans, which decide the rank.
    RaiseRank(session, result);
    result.after_level = self.level;
    result.after_max_vitality = self.max_vitality;
    result.after_max_friend = self.max_friend;
    result.after_lumeth_fan = self.lumeth_fan;
    result.after_money = self.money;
    result.after_exp = self.exp;
    return result;
}

double RecognitionOf(const Player& player) {
    constexpr double Everybody = 200'000;
    // Rises quickly at first and then ever more slowly towards 100: 0 without fans, about 63 with
    // 200,000 and about 86 with 400,000. The stored value counts if it is higher.
    const double known = 100 * (1 - std::exp(-double(player.self.lumeth_fan) / Everybody));
    return std::max(player.self.user_recognition, known);
}

}  // namespace StandIn

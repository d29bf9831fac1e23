// Answers the calls for gashas, gasha tickets, and selection tickets, which buy a card of the player's choice.
#include <algorithm>

#include "engine/core/Format.h"
#include "standin/GashaOdds.h"
#include "standin/Goods.h"

namespace StandIn {
namespace {

using namespace Method;

constexpr size_t MostRemembered = 500;  // limit for each history: drawn cards, and used or expired tickets
// Besides capping a call, this number marks a full set: Pay then charges draw10_jewel_value, the
// last draw is at least SR, and CastGasha adds the bonus items. Changing it shifts all of these
// together.
constexpr int MostDraws = 10;

// Puts the entry at the front, so the lists run from newest to oldest and the one that falls off
// the end is the oldest. One pop_back is enough because a list grows by one entry per call.
template <class T>
void Remember(std::vector<T>& list, T entry) {
    list.insert(list.begin(), std::move(entry));
    if (list.size() > MostRemembered) list.pop_back();
}

// How often the player has drawn from a gasha or bought an offer. The count starts again at 0 when `since`, its begin_date, has changed.
Count& CountOf(Player& player, const std::string& what, const std::string& since, DateTime now) {
    auto count = std::ranges::find(player.count_list, what, &Count::what);
    // A first use appends an entry. The returned reference points into count_list, so a caller
    // must not keep it across a call that could append another one.
    if (count == player.count_list.end()) count = player.count_list.insert(count, {.what = what});
    // The fresh entry also has an empty day, so the comparison below treats it as one from another
    // day.
    if (count->since != since) *count = {.what = what, .since = since};
    const std::string today = Time(Calendar{now}.Today());
    // Only today's count ends with the day; the total goes on until begin_date changes. This
    // happens on reading too, so even listing the gashas brings the entry up to date.
    if (count->day != today) count->today = 0;
    count->day = today;
    return *count;
}
// The prefix keeps the two kinds of ids apart in the one list: gasha 7 is counted as "gasha-7",
// offer 7 as "sale-7".
Count& CountOf(Session& session, const GashaStatus& gasha) {
    return CountOf(session.You(), Format("gasha-{0}", gasha.mst_gasha_id), gasha.begin_date, session.now);
}
Count& CountOf(Session& session, const SalesTicketPriceStatus& offer) {
    return CountOf(session.You(), Format("sale-{0}", offer.mst_sales_ticket_price_id), offer.begin_date, session.now);
}

// ---- one card ----

GashaCardStatus Shown(const World& world, const CardStatus& card) {
    GashaCardStatus shown{.mst_card_id = card.mst_card_id,
                          .mst_idol_id = card.mst_idol_id,
                          .resource_id = card.resource_id,
                          .rarity = card.rarity,
                          .level_max = card.level_max,
                          .idol_type = card.idol_type,
                          .life = card.life,
                          .vocal_max = card.vocal,
                          .dance_max = card.dance,
                          .visual_max = card.visual,
                          .sort_id = card.mst_card_id};
    // The name is "title - idol", or only the idol's name if the card has no title. If the idol is
    // unknown, it stays empty.
    const auto idol = std::ranges::find(world.idol_list, card.mst_idol_id, &IdolMaster::mst_idol_id);
    const std::string* title = world.card_title_list.Find(card.mst_card_id);
    if (idol != world.idol_list.end()) shown.card_name = (title ? *title + " - " : "") + idol->name;
    // Only SSR cards are sent with their costume. With any other card, the client would think that the costume was drawn in place of a card.
    if (card.rarity == Rarity::SSR) shown.costume = CostumeOf(world, card.mst_costume_id, card.mst_idol_id).value_or(CostumeStatus());
    return shown;
}

// If the player has the card already, she gets a master piece of its rarity instead, or two if `isDouble` is set.
GashaCardStatus GiveDrawn(Session& session, int kind, bool isDouble, CastGashaReply& reply) {
    Player& player = session.You();
    // Must be asked before the card is added below, or every card would seem to be a duplicate.
    const bool isNew = std::ranges::count(player.card_list, kind, &CardStatus::mst_card_id) == 0;
    // Built for a duplicate as well, since the client is shown the card in both cases and its
    // rarity decides which piece is given. Only a new one is stored.
    const CardStatus card = NewCard(session.world, player, kind);
    GashaCardStatus shown = Shown(session.world, card);
    shown.is_new = isNew;
    if (isNew) {
        player.card_list.push_back(card);
        reply.new_card_list.push_back(card);
    } else {
        const int piece = MasterPiece(card.rarity);
        Give(session.world, player, piece, isDouble ? 2 : 1);
        // This is a copy of the player's stack, so the amount set on the next line changes only
        // what is sent, not what she owns.
        shown.item_list = {Stack(player, piece)};
        shown.item_list[0].amount = 1;  // the client doubles it if is_double is set
        shown.is_double = isDouble;
    }
    return shown;
}

// Picks by weight. The shares need not add up to a fixed sum: with shares 2, 3 and 5, `at` lies
// between 0 and 10, and a value of 4 passes the first (4 - 2 = 2) and stops at the second, as 2 <
// 3. The last entry is taken if rounding leaves a remainder. `odds` must not be empty and must
// outlive the returned reference.
const GashaChance& Pick(Session& session, const std::vector<GashaChance>& odds) {
    double whole = 0;
    for (const GashaChance& chance : odds) whole += chance.share;
    double at = std::uniform_real_distribution<double>(0, whole)(session.chance);
    auto chance = odds.begin();
    while (at >= chance->share && chance + 1 != odds.end()) at -= chance++->share;
    return *chance;
}

// Picks a card. If `drawn` already has one of the same idol, picks another idol's card of the same rarity instead, if there is one.
GashaChance PickOther(Session& session, std::vector<GashaChance> odds, const std::vector<GashaCardStatus>& drawn) {
    // Entries without a card id are costumes won earlier in the same call; they don't count as an
    // appearance of the idol.
    const auto hasCome = [&](const GashaChance& chance) {
        return std::ranges::any_of(drawn,
                                   [&](const GashaCardStatus& card) { return card.mst_card_id && card.mst_idol_id == IdolOf(chance.mst_card_id); });
    };
    // A copy, not a reference, because the entry may be erased from `odds` below.
    const GashaChance first = Pick(session, odds);
    if (!hasCome(first)) return first;
    // Keeping only the first pick's rarity means that avoiding a repeated idol doesn't change how
    // often each rarity comes. The remaining cards keep their shares relative to each other. If no
    // other idol is left, the repeat stands.
    std::erase_if(odds, [&](const GashaChance& chance) { return chance.rarity != first.rarity || !chance.mst_card_id || hasCome(chance); });
    return odds.empty() ? first : Pick(session, odds);
}

// Makes one draw and appends it to reply.card_list. PickOther reads that same list, so the draws
// of one call must share one reply for repeated idols to be avoided.
void Draw(Session& session, const GashaMaster& gasha, CastGashaReply& reply, Rarity least) {
    // Looked up anew for each draw, as an earlier draw of the same call may have given one of
    // them.
    const std::vector<CostumeStatus> costumes =
        CostumesToWin(session.world, session.You(), [&](int, int costume) { return std::ranges::count(gasha.costume_list, costume) > 0; });
    // The last argument tells whether a costume can be won at all. The costume branch below relies
    // on it, since it takes an index up to costumes.size() - 1 and so needs at least one.
    const std::vector<GashaChance> odds = OddsOf(session.world, gasha, least, !costumes.empty());
    if (odds.empty()) throw CallError{Error::InvalidMasterdata};
    const GashaChance chance = PickOther(session, odds, reply.card_list);
    GashaCardStatus shown;
    // A chance without a card id stands for a costume.
    if (chance.mst_card_id) {
        shown = GiveDrawn(session, chance.mst_card_id, gasha.is_double, reply);
        shown.is_pickup = chance.is_pickup;
        Player& player = session.You();
        // Only cards enter this history; a costume leaves no entry. The raised last_id gives each
        // entry a number of its own.
        Remember(
            player.gasha_card_history,
            {{.mst_gasha_id = gasha.mst_gasha_id, .create_date = Time(session.now), .gasha_card = shown, .comment = gasha.name}, ++player.last_id});
    } else {
        const CostumeStatus& costume = costumes[std::uniform_int_distribution<size_t>(0, costumes.size() - 1)(session.chance)];
        GiveCostume(session.You(), costume);
        // A costume travels in the same structure as a card, but without a card id, which is how
        // hasCome tells them apart.
        shown = {.mst_idol_id = costume.mst_idol_id, .rarity = Rarity::R, .is_new = true, .costume = costume};
        shown.card_name = costume.resource_id;
    }
    shown.mst_gasha_id = gasha.mst_gasha_id;
    reply.card_list.push_back(std::move(shown));
}

// ---- what is offered ----

GashaStatus Offered(Session& session, const GashaMaster& gasha) {
    const Player& player = session.You();
    // Copies only the GashaStatus part of the master entry; the player's own counts and tickets
    // are filled in below.
    GashaStatus status = gasha;
    const Count& count = CountOf(session, gasha);
    status.today_count = count.today;
    status.total_count = count.total;
    status.has_limited = !gasha.limited_list.empty();
    // The reply lists the tickets that the player holds for this gasha, with her amounts, so
    // whatever came with the master entry is removed first.
    status.ticket_item_list.clear();
    for (const ItemStatus& item : player.item_list)
        if (item.amount > 0 && std::ranges::count(gasha.ticket_list, item.mst_item_id)) status.ticket_item_list.push_back(item);
    return status;
}

// An unknown id and a gasha outside its dates give the same error. The result refers to the entry
// in the world's list, not to a copy.
const GashaMaster& OpenGasha(const Session& session, int mst_gasha_id) {
    const auto gasha = std::ranges::find(session.world.gasha_list, mst_gasha_id, &GashaStatus::mst_gasha_id);
    if (gasha == session.world.gasha_list.end() || !Calendar{session.now}.IsWithin(gasha->begin_date, gasha->end_date))
        throw CallError{Error::GashaSchedule};
    return *gasha;
}

// ---- tickets of the medal gasha, each with its own date ----

void TakeMedals(Session& session, int count) {
    Player& player = session.You();
    // Must come first, so that expired medals can't pay for a draw.
    DropExpiredMedals(session);
    auto& dates = player.gasha_medal.expire_date_list;
    // Checked before any medal is touched: either all of them are taken or none.
    if (int(dates.size()) < count) throw CallError{Error::GashaTicketAmountNotEnough};
    // The medals that expire soonest are used first. The dates are compared as text, so their
    // format must sort in the order of time.
    std::ranges::sort(dates);
    for (int i = 0; i < count; ++i)
        Remember(player.gasha_medal_history, {Format("medal-{0}", ++player.last_id), dates[size_t(i)], GashaMedalState::Closed, Time(session.now)});
    dates.erase(dates.begin(), dates.begin() + count);
}

// ---- draws ----

void Pay(Session& session, const GashaMaster& gasha, const CastGashaArgs& args) {
    // The caller may only pay in a currency that the gasha lists.
    const auto takes = [&](CurrencyType currency) { return std::ranges::count(gasha.currency_type_list, currency) > 0; };
    if (args.times < 1 || args.times > MostDraws || !takes(args.currency_type)) throw CallError{Error::CommonValidate};
    if (args.currency_type == CurrencyType::PointTicket) return TakeMedals(session, args.times);
    // Tickets, like medals, cost one per draw, so any number from 1 to 10 is possible with them.
    if (args.currency_type == CurrencyType::ItemTicket) return Take(session.You(), gasha.draw1_mst_item_id, args.times);
    // Jewels buy either one draw or ten. Any other number, such as 5, gets price 0 and is refused
    // below, as is a size for which the gasha has no price.
    const int price = args.times == 1 ? gasha.draw1_jewel_value : args.times == MostDraws ? gasha.draw10_jewel_value : 0;
    if (price <= 0) throw CallError{Error::CommonValidate};
    TakeJewels(session.You(), price, gasha.is_paid_jewel_only);
}

CastGashaReply CastGasha(Session& session, const CastGashaArgs& args) {
    Player& player = session.You();
    const GashaMaster& gasha = OpenGasha(session, args.mst_gasha_id);
    // This reference stays in use until the counts are raised, so nothing in between may add to
    // count_list.
    Count& count = CountOf(session, gasha);
    // A limit of 0 means that there is none.
    if (gasha.daily_limit && count.today >= gasha.daily_limit) throw CallError{Error::GashaDailyLimitCount};
    if (gasha.total_limit && count.total >= gasha.total_limit) throw CallError{Error::GashaTotalLimitCount};
    Pay(session, gasha, args);
    // Counts calls, not cards: ten draws at once raise each count by 1. It follows Pay, so a call
    // that can't be paid uses up nothing of the limits.
    ++count.today, ++count.total;

    CastGashaReply reply;
    // Only the tenth draw of a set is raised to SR: i is 9 there, and 9 + 1 equals MostDraws. With
    // fewer draws, every one starts at R.
    for (int i = 0; i < args.times; ++i) Draw(session, gasha, reply, i + 1 == MostDraws ? Rarity::SR : Rarity::R);
    if (!gasha.pickup_list.empty()) reply.notify_num = session.now.Month();
    if (args.times == MostDraws)
        for (const RewardItemStatus& bonus : gasha.bonus_list) {
            SendPresent(
                session.world, player,
                {.comment = gasha.name, .amount = bonus.amount, .present_type = PresentType::Item, .item = {.mst_item_id = bonus.mst_item_id}},
                session.now);
            // Relies on SendPresent having put the new present at the end of the list.
            reply.gasha_bonus_present_list.push_back(player.present_list.back());
        }
    return reply;
}

// A draw by ticket neither checks nor raises the counts of CastGasha, and brings no bonus items.
CastGashaReply CastGashaTicket(Session& session, const CastGashaTicketArgs& args) {
    const GashaMaster& gasha = OpenGasha(session, args.mst_gasha_id);
    if (args.times != 1 || !std::ranges::count(gasha.ticket_list, args.ticket_item_id)) throw CallError{Error::CommonValidate};
    // The ticket's value1 is the lowest rarity that it can draw. It is read before the ticket is
    // taken.
    const auto least = Rarity(Stack(session.You(), args.ticket_item_id).value1);
    Take(session.You(), args.ticket_item_id, 1);
    CastGashaReply reply;
    Draw(session, gasha, reply, least);
    return reply;
}

// ---- tickets for a card of one's choice ----

SalesTicketPriceStatus OnSale(Session& session, SalesTicketPriceStatus offer) {
    // `offer` is the function's own copy, so the player's numbers don't get into the world's list.
    offer.count = CountOf(session, offer).total;
    offer.is_within_time = Calendar{session.now}.IsWithin(offer.begin_date, offer.end_date);
    for (ItemStatus& item : offer.item_list) {
        // The entry is replaced by the item's full master data, which would otherwise overwrite
        // the amount on sale.
        const int amount = item.amount;
        item = ItemMaster(session.world, item.mst_item_id);
        item.amount = amount;
    }
    return offer;
}

BuyTicketReply BuyTicket(Session& session, const BuyTicketArgs& args) {
    Player& player = session.You();
    const auto master =
        std::ranges::find(session.world.sales_ticket_price_list, args.mst_sales_ticket_price_id, &SalesTicketPriceStatus::mst_sales_ticket_price_id);
    if (master == session.world.sales_ticket_price_list.end()) throw CallError{Error::GashaSalesTicketInvalidPrice};
    const SalesTicketPriceStatus offer = OnSale(session, *master);
    if (!offer.is_within_time) throw CallError{Error::GashaSchedule};
    if (offer.count >= offer.limit) throw CallError{Error::GashaSalesTicketBuyLimit};
    TakeJewels(player, offer.price, true);
    // Raised only after the jewels are taken, so a failed payment doesn't count against the limit.
    ++CountOf(session, offer).total;
    BuyTicketReply reply;
    for (const ItemStatus& item : offer.item_list) {
        Give(session.world, player, item.mst_item_id, item.amount);
        // What is sent is the whole stack after the purchase, not just the part bought.
        const auto stack = std::ranges::find(player.item_list, item.mst_item_id, &ItemStatus::mst_item_id);
        reply.item_list.push_back(stack == player.item_list.end() ? item : *stack);  // jewels, money and live tickets have no entry in item_list
    }
    // Made again from the master entry so that it includes this purchase: an offer bought twice
    // before is now sent with count 3.
    reply.sales_ticket_price = OnSale(session, *master);
    return reply;
}

GetSelectionTicketListReply GetSelectionTicketList(Session& session, const GetSelectionTicketListArgs&) {
    GetSelectionTicketListReply reply;
    // The cards are only for show, so they are made for an empty player and the real one stays
    // untouched.
    Player nobody;
    for (const SelectionTicketMaster& ticket : session.world.selection_ticket_list) {
        SelectionTicketStatus status{.mst_selection_ticket_id = ticket.mst_selection_ticket_id};
        const auto& items = session.You().item_list;
        const auto held = std::ranges::find(items, ticket.mst_item_id, &ItemStatus::mst_item_id);
        if (held != items.end()) status.ticket_item = *held;
        // Set even when she holds none, so the client still learns which item the ticket is.
        status.ticket_item.mst_item_id = ticket.mst_item_id;
        for (const Rarity rarity : ticket.rarity_list)
            for (const int kind : KindsOf(session.world, rarity, IdolType::None)) status.card_list.push_back(NewCard(session.world, nobody, kind));
        reply.selection_ticket_list.push_back(std::move(status));
    }
    return reply;
}

CastGashaReply UseSelectionTicket(Session& session, const UseSelectionTicketArgs& args) {
    const auto& tickets = session.world.selection_ticket_list;
    const auto ticket = std::ranges::find(tickets, args.mst_selection_ticket_id, &SelectionTicketMaster::mst_selection_ticket_id);
    if (ticket == tickets.end()) throw CallError{Error::SelectionTicket};
    // Uses the same KindsOf call as GetSelectionTicketList. The two must stay alike, or a card
    // shown there could be refused here.
    const bool isOffered = std::ranges::any_of(
        ticket->rarity_list, [&](Rarity rarity) { return std::ranges::count(KindsOf(session.world, rarity, IdolType::None), args.mst_card_id) > 0; });
    if (!isOffered) throw CallError{Error::CommonValidate};
    const auto& items = session.You().item_list;
    const auto held = std::ranges::find(items, ticket->mst_item_id, &ItemStatus::mst_item_id);
    if (held == items.end() || held->amount < 1) throw CallError{Error::SelectionTicketAmountNotEnough};
    Take(session.You(), ticket->mst_item_id, 1);
    CastGashaReply reply;
    // A card she already has brings a single piece. Unlike the cards from Draw, this one isn't
    // entered in the history of drawn cards.
    reply.card_list.push_back(GiveDrawn(session, args.mst_card_id, false, reply));
    return reply;
}

}  // namespace

// Nothing removes medals at the moment they expire, so this has to run before the medals or their
// history are read.
void DropExpiredMedals(Session& session) {
    Player& player = session.You();
    std::erase_if(player.gasha_medal.expire_date_list, [&](const std::string& date) {
        // A date that can't be read counts as the present moment and is therefore not over; that
        // medal stays, as does one whose date is exactly now.
        const bool isOver = DateTime::Parse(date).value_or(session.now) < session.now;
        if (isOver) Remember(player.gasha_medal_history, {Format("medal-{0}", ++player.last_id), date, GashaMedalState::Expired, ""});
        return isOver;
    });
}

void AddGashaCalls(Calls& calls) {
    calls.On(GashaService::GetGashaList, [](Session& session, const GetGashaListArgs&) {
        GetGashaListReply reply;
        for (const GashaMaster& gasha : session.world.gasha_list)
            if (Calendar{session.now}.IsWithin(gasha.begin_date, gasha.end_date)) reply.gasha_list.push_back(Offered(session, gasha));
        return reply;
    });
    calls.On(GashaService::GetGasha,
             [](Session& session, const GetGashaArgs& args) { return GetGashaReply{Offered(session, OpenGasha(session, args.mst_gasha_id))}; });
    calls.On(GashaService::CastGasha, CastGasha);
    calls.On(GashaService::CastGashaTicket, CastGashaTicket);
    calls.On(GashaMedalService::GetGashaMedal, [](Session& session, const GetGashaMedalArgs&) {
        DropExpiredMedals(session);
        return GetGashaMedalReply{session.You().gasha_medal, MostMedals};
    });
    calls.On(GashaMedalService::GetGashaMedalHistory, [](Session& session, const GetGashaMedalHistoryArgs&) {
        // Adds the medals that have expired since the last call, which would otherwise be absent
        // from the list sent.
        DropExpiredMedals(session);
        return GetGashaMedalHistoryReply{session.You().gasha_medal_history};
    });
    // Offers outside their dates are sent too, marked by is_within_time; BuyTicket refuses them.
    calls.On(SelectionTicketService::GetSalesTicketPriceList, [](Session& session, const GetSalesTicketPriceListArgs&) {
        GetSalesTicketPriceListReply reply;
        for (const SalesTicketPriceStatus& offer : session.world.sales_ticket_price_list)
            reply.sales_ticket_price_list.push_back(OnSale(session, offer));
        return reply;
    });
    calls.On(SelectionTicketService::GetSelectionTicketList, GetSelectionTicketList);
    calls.On(SelectionTicketService::BuyTicket, BuyTicket);
    calls.On(SelectionTicketService::UseSelectionTicket, UseSelectionTicket);
}

}  // namespace StandIn

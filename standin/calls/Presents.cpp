// The present box, the history of presents taken out of it, and the history of drawn cards.
#include <algorithm>

#include "engine/core/Format.h"
#include "standin/Goods.h"
#include "standin/Pages.h"

namespace StandIn {
namespace {

using namespace Method;

// Lists the presents in the player's box and moves those she takes into her possessions and the
// history. ReceivePresent() treats each id by itself, so one that has expired or finds no room
// doesn't stop the others. What a card becomes is decided in GiveCard(), which also changes the
// present so that the reply and the history show what she really got. The history has its newest
// entry first, and both its limit and the answer to a repeated request build on it.
constexpr size_t MostPresentsRemembered = 500;
// Presents that end in the year NeverEnds or later count as unlimited: an end in 2098 is limited,
// one in 2099 isn't.
constexpr int PresentsPageSize = 100, NeverEnds = 2099;

// A limit of 30 gives pages of 30; zero or a negative limit gives the usual 100.
size_t SizeOf(int limit) { return size_t(limit > 0 ? limit : PresentsPageSize); }

// An end_date that can't be parsed counts as now, and now isn't over yet, so such a present
// doesn't expire.
bool IsOver(const PresentStatus& present, DateTime now) { return DateTime::Parse(present.end_date).value_or(now) < now; }

bool IsWanted(const PresentStatus& present, const GetPresentListArgs& args) {
    const bool isLimited = DateTime::Parse(present.end_date).value_or(DateTime()).Year() < NeverEnds;
    if (args.present_end_date_type == PresentEndDateType::Limited && !isLimited) return false;
    if (args.present_end_date_type == PresentEndDateType::UnLimited && isLimited) return false;
    // Money is stored as an item, too, so the filter for items has to leave it out.
    const bool isItem = present.present_type == PresentType::Item, isMoney = isItem && present.item.item_type == ItemType::Money;
    switch (args.present_filter_type) {
        case PresentFilterType::Idol: return present.present_type == PresentType::Card;
        case PresentFilterType::Money: return isMoney;
        case PresentFilterType::Item: return isItem && !isMoney;
        case PresentFilterType::Other: return !isItem && present.present_type != PresentType::Card;
        default: return true;
    }
}

GetPresentListReply GetPresentList(Session& session, const GetPresentListArgs& args) {
    Player& player = session.You();
    // Expired presents are removed from the player's box itself, while the filter below only
    // chooses what this reply shows.
    std::erase_if(player.present_list, [&](const PresentStatus& present) { return IsOver(present, session.now); });
    std::vector<PresentStatus> list;
    std::ranges::copy_if(player.present_list, std::back_inserter(list), [&](const PresentStatus& present) { return IsWanted(present, args); });
    GetPresentListReply reply;
    reply.present_list = Page(std::move(list), {args.cursor, SizeOf(args.limit), args.is_sort_asc}, reply.cursor,
                              [](const PresentStatus& present) { return Place{present.create_date, NumberOf(present.present_id)}; });
    return reply;
}

// If the player already has the card, she gets a master piece of its rarity and some lesson tickets instead. But if the
// card is a reward of an event, the player's copy gains a master rank, until it has the highest.
void GiveCard(const World& world, Player& player, PresentStatus& present) {
    constexpr int LessonTicket = 200, Lessons = 3;
    const auto owned = std::ranges::find(player.card_list, present.card.mst_card_id, &CardStatus::mst_card_id);
    if (owned == player.card_list.end()) {
        // The present receives a copy of the complete new card, since the reply needs more than
        // its number.
        present.card = player.card_list.emplace_back(NewCard(world, player, present.card.mst_card_id));
        return;
    }
    // With a highest rank of 4, a copy at rank 3 rises to 4, and the next one is exchanged like
    // any other card.
    if (owned->ex_type != ExType::None && owned->master_rank < owned->master_rank_max) {
        ++owned->master_rank;
        // The card must grow before it is copied into the present, or the reply would show the
        // values of the old rank.
        Grow(world, *owned);
        present.card = *owned;
        return;
    }
    for (const auto& [item, amount] : {std::pair(MasterPiece(present.card.rarity), 1), std::pair(LessonTicket, Lessons)}) {
        Give(world, player, item, amount);
        present.exchange_item_list.push_back(Stack(player, item));
        // The entry tells how many were given now, not how many the player holds.
        present.exchange_item_list.back().amount = amount;
    }
}

ReceivePresentReply ReceivePresent(Session& session, const ReceivePresentArgs& args) {
    Player& player = session.You();
    ReceivePresentReply reply;
    session.actionCount = 0;
    for (const std::string& id : args.id_list) {
        const auto found = std::ranges::find(player.present_list, id, &PresentStatus::present_id);
        if (found == player.present_list.end()) {  // a client that has lost the answer asks again
            // Presents already taken are reported again from the history but not given again, and
            // they don't count in actionCount.
            const auto taken = std::ranges::find(player.present_history, id, [](auto& past) { return past.present.present_id; });
            if (taken != player.present_history.end()) reply.present_list.push_back(taken->present);
            continue;  // one that is in neither list has expired
        }
        if (IsOver(*found, session.now)) continue;  // the others are still taken
        // A copy is needed, because the entry in the box is erased below while the present goes on
        // to the history and the reply.
        PresentStatus present = *found;
        // Room is checked anew for each present, after the earlier ones of this call were given.
        // One without room stays in the box and is reported as OverLimited.
        if (present.present_type == PresentType::Item && !HasRoom(session.world, player, present.item.mst_item_id, present.amount)) {
            present.present_state = PresentState::OverLimited;
            reply.present_list.push_back(std::move(present));
            continue;
        }
        if (present.present_type == PresentType::Item) Give(session.world, player, present.item.mst_item_id, present.amount);
        if (present.present_type == PresentType::Card) GiveCard(session.world, player, present);
        if (present.present_type == PresentType::Achievement) GiveTitle(player, present.achievement.mst_achievement_id);
        present.present_state = PresentState::Received;
        ++session.actionCount;
        player.present_list.erase(found);
        player.present_history.insert(player.present_history.begin(), {Format("received-{0}", ++player.last_id), present, Time(session.now)});
        reply.present_list.push_back(std::move(present));
    }
    // This is reached with an empty reply only if each id was expired or unknown. An empty id_list
    // is no error.
    if (reply.present_list.empty() && !args.id_list.empty()) throw CallError{Error::PresentExpired};
    // New entries are inserted at the front, so this drops the oldest.
    if (player.present_history.size() > MostPresentsRemembered) player.present_history.resize(MostPresentsRemembered);
    return reply;
}

}  // namespace

void AddPresentCalls(Calls& calls) {
    calls.On(PresentService::GetPresentList, GetPresentList);
    calls.On(PresentService::ReceivePresent, ReceivePresent);
    calls.On(PresentService::GetPresentHistory, [](Session& session, const GetPresentHistoryArgs& args) {
        GetPresentHistoryReply reply;
        reply.present_history = Page(session.You().present_history, {args.cursor, SizeOf(args.limit)}, reply.cursor,
                                     [](const PresentHistoryStatus& past) { return Place{past.create_date, NumberOf(past.present_history_id)}; });
        return reply;
    });
    calls.On(GashaService::GetGashaCardHistory, [](Session& session, const GetGashaCardHistoryArgs& args) {
        GetGashaCardHistoryReply reply;
        const auto page = Page(session.You().gasha_card_history, {args.cursor, PresentsPageSize}, reply.cursor,
                               [](const DrawnCard& card) { return Place{card.create_date, card.number}; });
        // The number is used only to order the cards; assign turns each DrawnCard into the type
        // that the reply lists.
        reply.gasha_card_history_list.assign(page.begin(), page.end());
        return reply;
    });
}

}  // namespace StandIn

// The gasha of an event that has coins: its box of rewards, and presents for the coins that have been used.
#include <algorithm>

#include "engine/core/Format.h"
#include "standin/EventRules.h"

namespace StandIn {
namespace {

using namespace Method;

// Sells draws from a box whose limited rewards run out, and pays further rewards as the total of
// used coins grows. Each gasha call first gets the event from MasterOf, which refuses a wrong id,
// and then the player's progress from RecordOf. The record stores how many pieces were drawn, not
// how many are left, so Draw works out the remaining stock from the master data. CastCoinGasha
// takes the coins, draws one piece at a time, then sends the rewards for used coins. The master
// data stays unchanged; replies complete their own copies.
constexpr int MostCoinDraws = 10;
constexpr int EndlessPieces = 25;                  // the box always contains this many of each unlimited reward
constexpr EventBoxGrade SilverBox{1}, GoldBox{2};  // the client shows these values as silver and gold

const EventMaster& MasterOf(const Session& session, int mst_coin_gasha_id) {
    const EventMaster* master = EventOpen(session);
    // An id of 0 is refused even if the open event has 0 as its gasha id.
    if (!master || !mst_coin_gasha_id || master->coin_gasha.mst_coin_gasha_id != mst_coin_gasha_id) throw CallError{Error::CoinGashaEventNotFound};
    return *master;
}

EventCoinStatus Coins(Session& session, const EventMaster& master) {
    const EventRecord& record = RecordOf(session, master);
    return {Format("coin-{0}", record.mst_event_id), session.You().self.user_id, record.mst_event_id, record.coin, record.coin_consumption};
}

// ---- the box ----

int& DrawnOf(EventRecord& record, const EventCoinGashaRewardStatus& reward) {
    auto drawn = std::ranges::find(record.drawn_list, reward.mst_coin_gasha_reward_id, &DrawnCount::mst_coin_gasha_reward_id);
    if (drawn == record.drawn_list.end()) drawn = record.drawn_list.insert(drawn, {reward.mst_coin_gasha_reward_id});
    return drawn->count;
}

const EventCoinGashaRewardStatus& Draw(Session& session, const CoinGashaMaster& gasha, EventRecord& record) {
    const auto pieces = [&](const EventCoinGashaRewardStatus& reward) {
        return reward.is_infinity ? EndlessPieces : reward.max_stock - DrawnOf(record, reward);
    };
    int all = 0;
    for (const auto& reward : gasha.reward_list) all += pieces(reward);
    // A box with nothing left must stop here, because the distribution below needs a range that is
    // not empty. One unlimited reward is enough to keep the box from running out.
    if (all <= 0) throw CallError{Error::InvalidMasterdata};
    int place = std::uniform_int_distribution(0, all - 1)(session.chance);
    // Each reward takes as much of the range as it has pieces. With 25, 3 and 2 pieces, `place`
    // lies between 0 and 29. For 26, the first reward leaves 1 and the second brings it to -2, so
    // the second is drawn. As `place` starts below the sum, a reward is always found.
    const auto drawn = std::ranges::find_if(gasha.reward_list, [&](const auto& reward) { return (place -= pieces(reward)) < 0; });
    // Unlimited rewards are not counted, so their weight stays at EndlessPieces while limited ones
    // become rarer with each draw.
    if (!drawn->is_infinity) ++DrawnOf(record, *drawn);
    return *drawn;
}

// Items are given at once; everything else goes to the present box.
void GiveDrawn(Session& session, const EventCoinGashaRewardStatus& reward, CastCoinGashaReply& reply) {
    for (const EventRewardItemStatus& item : reward.event_coin_gasha_reward_item_list) {
        if (item.mst_item_id) {
            Give(session.world, session.You(), item.mst_item_id, item.amount);
            // The grade belongs to the whole cast, so std::max keeps silver from replacing an
            // earlier gold. An item from a limited reward with 10 pieces counts as silver; with 11
            // it adds no grade.
            reply.box_grade = std::max(reply.box_grade, reward.is_infinity || reward.max_stock > MostCoinDraws ? EventBoxGrade::None : SilverBox);
        } else {
            SendReward(session, item, "Drawn for coins.");
            // Relies on SendReward having put the new present at the end of the list.
            reply.present_list.push_back(session.You().present_list.back());
            reply.box_grade = GoldBox;
        }
    }
}

CastCoinGashaReply CastCoinGasha(Session& session, const CastCoinGashaArgs& args) {
    const EventMaster& master = MasterOf(session, args.mst_coin_gasha_id);
    const CoinGashaMaster& gasha = master.coin_gasha;
    // This check must precede the price: a negative count would give a negative price and add
    // coins.
    if (args.times < 1 || args.times > MostCoinDraws) throw CallError{Error::CommonValidate};
    EventRecord& record = RecordOf(session, master);
    const int price = gasha.draw1_coin_value * args.times;
    if (record.coin < price) throw CallError{Error::CoinGashaNotEnoughCoin};
    record.coin -= price;
    // Grows by the amount just paid and is not lowered here. The rewards for used coins depend on
    // this total, not on the coins left.
    record.coin_consumption += price;

    CastCoinGashaReply reply;
    for (int i = 1; i <= args.times; ++i) {
        // Draws run one after another, so a piece taken by one is already missing from the box for
        // the next.
        const EventCoinGashaRewardStatus& reward = Draw(session, gasha, record);
        GiveDrawn(session, reward, reply);
        reply.coin_gasha_result_list.push_back({i, reward.event_coin_gasha_reward_item_list, reward.is_infinity});
        for (EventRewardItemStatus& item : reply.coin_gasha_result_list.back().event_coin_gasha_reward_item_list) CompleteCard(session.world, item);
    }
    // consumption_received_count is also the index of the next reward, so the list must be in
    // rising order of consumption. With rewards at 100, 300 and 500, a total that goes from 90 to
    // 320 sends the first two and stops at the third. A total that exactly equals the limit is
    // enough.
    while (size_t(record.consumption_received_count) < gasha.consumption_list.size()) {
        const auto& reached = gasha.consumption_list[size_t(record.consumption_received_count)];
        if (reached.consumption > record.coin_consumption) break;
        ++record.consumption_received_count;
        auto& told = reply.coin_consumption_reward_result_list.emplace_back(
            EventCoinConsumptionRewardResult{reached.event_coin_gasha_reward_item_list, reached.consumption});
        for (EventRewardItemStatus& item : told.event_coin_gasha_reward_item_list) {
            SendReward(session, item, Format("For {0:#,0} coins used.", reached.consumption));
            CompleteCard(session.world, item);
        }
    }
    reply.event_coin = Coins(session, master);
    reply.item_list = session.You().item_list;
    reply.free_jewel_count = session.You().jewel.free_jewel_amount;
    return reply;
}

GetCoinGashaReply GetCoinGasha(Session& session, const GetCoinGashaArgs& args) {
    const EventMaster& master = MasterOf(session, args.mst_coin_gasha_id);
    const EventRecord& record = RecordOf(session, master);
    const int price = master.coin_gasha.draw1_coin_value;
    return {{record.mst_event_id, args.mst_coin_gasha_id, master.event.begin_date, master.event.page_end_date, price, price * 10, record.coin,
             record.coin_consumption}};
}

GetCoinGashaRewardListReply GetCoinGashaRewardList(Session& session, const GetCoinGashaRewardListArgs& args) {
    const EventMaster& master = MasterOf(session, args.mst_coin_gasha_id);
    EventRecord& record = RecordOf(session, master);
    GetCoinGashaRewardListReply reply{master.coin_gasha.reward_list, master.coin_gasha.consumption_list};
    for (auto& reward : reply.event_coin_gasha_reward_list) {
        // This is the number of drawn pieces, the same count that Draw subtracts from max_stock.
        // For unlimited rewards it is not raised by draws.
        reward.stock = DrawnOf(record, reward);
        for (EventRewardItemStatus& item : reward.event_coin_gasha_reward_item_list) CompleteCard(session.world, item);
    }
    for (auto& reward : reply.event_coin_consumption_list) {
        reward.mst_event_id = record.mst_event_id;
        // Worked out from the used coins, which agrees with the received count because
        // CastCoinGasha sends reached rewards before it replies.
        reward.is_received = reward.consumption <= record.coin_consumption;
        for (EventRewardItemStatus& item : reward.event_coin_gasha_reward_item_list) CompleteCard(session.world, item);
    }
    return reply;
}

}  // namespace

void AddCoinGashaCalls(Calls& calls) {
    calls.On(EventType2Service::GetEventType2, [](Session& session, const GetEventType2Args& args) {
        // Found by event id, since the client learns from this reply the gasha id that the other
        // calls require.
        const EventMaster& master = EventById(session, args.mst_event_id);
        return GetEventType2Reply{master.event, Coins(session, master), {}, {}, {master.coin_gasha.mst_coin_gasha_id}};
    });
    calls.On(EventService::GetCoinGasha, GetCoinGasha);
    calls.On(EventService::GetCoinGashaRewardList, GetCoinGashaRewardList);
    calls.On(EventService::CastCoinGasha, CastCoinGasha);
}

}  // namespace StandIn

// Answers the calls that refill the stamina, by an item or for jewels.
#include <algorithm>

#include "engine/core/Format.h"
#include "standin/Goods.h"

namespace StandIn {
namespace {

using namespace Method;

// Adds points to the stamina. What goes above the maximum becomes live tickets.
template <class Reply>
Reply Recover(Session& session, int points) {
    Player& player = session.You();
    Reply reply;
    reply.before_vitality = VitalityNow(player, session.now);
    // SetVitality decides how much really fits, so the new value is read back from the player
    // instead of being added up here.
    SetVitality(player, session.now, reply.before_vitality + points);
    reply.after_vitality = player.self.vitality;
    reply.before_live_ticket = player.self.live_ticket;
    // The rest is what the stamina did not take up. With a maximum of 60, a stamina of 50 and 30
    // points, 10 fill the stamina and 20 are left for tickets. What exceeds max_live_ticket after
    // that is lost.
    const int rest = points - (reply.after_vitality - reply.before_vitality);
    reply.after_live_ticket = player.self.live_ticket = std::min(player.self.live_ticket + rest, player.self.max_live_ticket);
    return reply;
}

// Both checks come before Take, so a refused call costs no item.
RecoverVitalityByItemReply RecoverByItem(Session& session, const RecoverVitalityByItemArgs& args) {
    Player& player = session.You();
    const auto item = std::ranges::find(player.item_list, args.item_id, &ItemStatus::item_id);
    if (item == player.item_list.end() || item->item_type != ItemType::Recover) throw CallError{Error::ItemNotRecoverItem};
    if (VitalityNow(player, session.now) >= player.self.max_vitality) throw CallError{Error::UserVitalityIsFull};
    const int before = item->amount;
    Take(player, item->mst_item_id, 1);
    // An item gives either fixed points (value1) or, if value1 is 0, a part of the maximum. With a
    // maximum of 120 and a value2 of 200, that is 120 * 100 / 200 = 60 points. The test for 0
    // prevents a division by zero.
    const int share = item->value2 ? player.self.max_vitality * 100 / item->value2 : 0;
    auto reply = Recover<RecoverVitalityByItemReply>(session, item->value1 ? item->value1 : share);
    reply.mst_item_id = item->mst_item_id;
    reply.item_type = item->item_type;
    reply.before_item_amount = before;
    // The iterator is used again after Take, so this relies on Take leaving the entry in
    // item_list, even at an amount of 0.
    reply.after_item_amount = item->amount;
    return reply;
}

RecoverVitalityByJewelReply RecoverByJewel(Session& session, const RecoverVitalityByJewelArgs&) {
    Player& player = session.You();
    if (VitalityNow(player, session.now) >= player.self.max_vitality) throw CallError{Error::UserVitalityIsFull};
    // Adds up free and paid jewels at the moment it is called, so the same lambda serves before
    // and after the payment.
    const auto jewels = [&] { return player.jewel.free_jewel_amount + player.jewel.paid_jewel_amount; };
    const int before = jewels();
    // Without a price in the settings, the refill is free.
    if (!session.world.game_setting.recover_jewel.empty()) TakeJewels(player, session.world.game_setting.recover_jewel[0].amount);
    // Gives the whole maximum as points, whatever is left. With 20 of 60, Recover fills up 40 and
    // turns the other 20 into tickets.
    auto reply = Recover<RecoverVitalityByJewelReply>(session, player.self.max_vitality);
    reply.before_jewel = before;
    reply.after_jewel = jewels();
    return reply;
}

}  // namespace

void AddItemCalls(Calls& calls) {
    calls.On(UserService::RecoverVitalityByItem, RecoverByItem);
    calls.On(UserService::RecoverVitalityByJewel, RecoverByJewel);
}

}  // namespace StandIn

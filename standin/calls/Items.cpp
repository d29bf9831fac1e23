// Gasha and stamina.
#include <algorithm>

#include "engine/core/Format.h"
#include "standin/Goods.h"

namespace StandIn {
namespace {

using namespace Method;

constexpr size_t MostRemembered = 300;  // drawn cards

GashaCardStatus Shown(const World& world, const CardStatus& card, bool isNew) {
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
                          .is_new = isNew,
                          .sort_id = card.mst_card_id};
    const auto idol = std::ranges::find(world.idol_list, card.mst_idol_id, &IdolMaster::mst_idol_id);
    if (idol != world.idol_list.end()) shown.card_name = idol->name;
    return shown;
}

// One card by the usual odds; the last of ten is SR at least. One that the player has brings a master piece instead.
void Draw(Session& session, const GashaStatus& gasha, CastGashaReply& reply, bool isLastOfTen) {
    Player& player = session.You();
    const int luck = std::uniform_int_distribution(0, 999)(session.chance);
    const Rarity rarity = luck < 30 ? Rarity::SSR : luck < 150 || isLastOfTen ? Rarity::SR : Rarity::R;
    std::vector<int> kinds;
    for (const IdolMaster& idol : session.world.idol_list)
        for (size_t i = 0; i < idol.cards.size(); ++i)
            if (idol.cards[i] == rarity) kinds.push_back(CardKind(idol.mst_idol_id, i));
    if (kinds.empty()) throw CallError{Error::InvalidMasterdata};
    const int kind = kinds[std::uniform_int_distribution<size_t>(0, kinds.size() - 1)(session.chance)];

    const bool isNew = std::ranges::find(player.card_list, kind, &CardStatus::mst_card_id) == player.card_list.end();
    const CardStatus card = NewCard(session.world, player, kind);
    GashaCardStatus shown = Shown(session.world, card, isNew);
    if (isNew) {
        player.card_list.push_back(card);
        reply.new_card_list.push_back(card);
    } else {
        const int piece = MasterPiece(card.rarity);
        Give(session.world, player, piece, 1);
        shown.item_list = {Stack(player, piece)};
        shown.item_list[0].amount = 1;
    }
    player.gasha_card_history.insert(player.gasha_card_history.begin(), {.create_date = Time(session.now), .gasha_card = shown, .comment = gasha.name});
    if (player.gasha_card_history.size() > MostRemembered) player.gasha_card_history.pop_back();
    reply.card_list.push_back(std::move(shown));
}

CastGashaReply CastGasha(Session& session, const CastGashaArgs& args) {
    Player& player = session.You();
    const auto gasha = std::ranges::find(session.world.gasha_list, args.mst_gasha_id, &GashaStatus::mst_gasha_id);
    if (gasha == session.world.gasha_list.end()) throw CallError{Error::GashaSchedule};
    const int times = args.times >= 10 ? 10 : 1;
    if (args.currency_type == CurrencyType::PointTicket) {
        auto& medals = player.gasha_medal.expire_date_list;
        if (int(medals.size()) < times) throw CallError{Error::GashaTicketAmountNotEnough};
        medals.erase(medals.begin(), medals.begin() + times);
    } else if (args.currency_type == CurrencyType::ItemTicket) {
        Take(player, args.mst_gasha_ticket_item_id, times);
    } else {
        TakeJewels(player, times == 10 ? gasha->draw10_jewel_value : gasha->draw1_jewel_value, gasha->is_paid_jewel_only);
    }
    CastGashaReply reply;
    for (int i = 0; i < times; ++i) Draw(session, *gasha, reply, i == 9);
    return reply;
}

// What both ways of drinking share. What finds no room in the stamina becomes live tickets.
template <class Reply>
Reply Recover(Session& session, int points) {
    Player& player = session.You();
    Reply reply;
    reply.before_vitality = VitalityNow(player, session.now);
    SetVitality(player, session.now, reply.before_vitality + points);
    reply.after_vitality = player.self.vitality;
    reply.before_live_ticket = player.self.live_ticket;
    const int rest = points - (reply.after_vitality - reply.before_vitality);
    reply.after_live_ticket = player.self.live_ticket = std::min(player.self.live_ticket + rest, player.self.max_live_ticket);
    return reply;
}

RecoverVitalityByItemReply RecoverByItem(Session& session, const RecoverVitalityByItemArgs& args) {
    Player& player = session.You();
    const auto item = std::ranges::find(player.item_list, args.item_id, &ItemStatus::item_id);
    if (item == player.item_list.end() || item->item_type != ItemType::Recover) throw CallError{Error::ItemNotRecoverItem};
    if (VitalityNow(player, session.now) >= player.self.max_vitality) throw CallError{Error::UserVitalityIsFull};
    const int before = item->amount;
    Take(player, item->mst_item_id, 1);
    auto reply = Recover<RecoverVitalityByItemReply>(session, item->value1 ? item->value1 : player.self.max_vitality);
    reply.mst_item_id = item->mst_item_id;
    reply.item_type = item->item_type;
    reply.before_item_amount = before;
    reply.after_item_amount = item->amount;
    return reply;
}

RecoverVitalityByJewelReply RecoverByJewel(Session& session, const RecoverVitalityByJewelArgs&) {
    Player& player = session.You();
    if (VitalityNow(player, session.now) >= player.self.max_vitality) throw CallError{Error::UserVitalityIsFull};
    const auto jewels = [&] { return player.jewel.free_jewel_amount + player.jewel.paid_jewel_amount; };
    const int before = jewels();
    if (!session.world.game_setting.recover_jewel.empty()) TakeJewels(player, session.world.game_setting.recover_jewel[0].amount);
    auto reply = Recover<RecoverVitalityByJewelReply>(session, player.self.max_vitality);
    reply.before_jewel = before;
    reply.after_jewel = jewels();
    return reply;
}

}  // namespace

void AddItemCalls(Calls& calls) {
    calls.On(GashaService::GetGashaList, +[](Session& session, const GetGashaListArgs&) {
        return GetGashaListReply{session.world.gasha_list};
    });
    calls.On(GashaService::CastGasha, CastGasha);
    calls.On(UserService::RecoverVitalityByItem, RecoverByItem);
    calls.On(UserService::RecoverVitalityByJewel, RecoverByJewel);
}

}  // namespace StandIn

// Answers the calls for cards, idols and their costumes, the album and units.
#include <algorithm>

#include "engine/core/Format.h"
#include "standin/Goods.h"

namespace StandIn {
namespace {

using namespace Method;

// Fills a player's idols, cards and units, and answers the calls that read or change them. The
// handlers share the Player that session.You() gives, and read her lists directly. GiveStart
// builds a new player in a fixed order: idols, cards, dates, then units, because Strongest picks
// the units from the finished card list. RenewIdols repeats the first two steps for a player who
// already has progress. SetUnit replaces units at the player's request, and AddCardCalls connects
// the handlers to their services.
constexpr int Units = 9;
constexpr size_t Slots = 5;

// The five strongest cards of different idols, those of `type` first. Leaves out the first `skip` idols, whom earlier units have.
std::vector<UnitIdolStatus> Strongest(const Player& player, IdolType type, size_t skip) {
    std::vector<const CardStatus*> cards;
    for (const CardStatus& card : player.card_list) cards.push_back(&card);
    const auto appeal = [](const CardStatus* card) { return card->vocal + card->dance + card->visual; };
    // The sort is stable, so cards of equal appeal keep their order in the card list and the same
    // cards give the same unit.
    std::ranges::stable_sort(cards, [&](auto* a, auto* b) {
        if ((a->idol_type == type) != (b->idol_type == type)) return a->idol_type == type;
        return appeal(a) > appeal(b);
    });
    std::vector<UnitIdolStatus> slots;
    std::vector<int> idols;
    for (const CardStatus* card : cards) {
        if (slots.size() == Slots) break;
        if (std::ranges::count(idols, card->mst_idol_id)) continue;
        idols.push_back(card->mst_idol_id);
        // The idol is noted before this test, so skipped idols count too. With a skip of 5, the
        // first five different idols only fill `idols`, and the sixth is the first to get a slot.
        // A player with too few idols gets a shorter or empty unit.
        if (idols.size() <= skip) continue;
        // A card without a costume of its own wears the one whose id equals the idol's id, the
        // same default that UpdateIdols gives a new idol.
        slots.push_back({card->card_id, card->mst_costume_id ? card->mst_costume_id : card->mst_idol_id});
    }
    return slots;
}

SetUnitReply SetUnit(Session& session, const SetUnitArgs& args) {
    Player& player = session.You();
    // The changes are made on a copy. If a later parameter is refused, the throw leaves the
    // player's units as they were, including those that earlier parameters would have changed.
    std::vector<UnitStatus> units = player.unit_list;
    for (const SetUnitParam& change : args.param_list) {
        const auto unit = std::ranges::find(units, change.unit_num, &UnitStatus::unit_num);
        // The loop below indexes both lists up to Slots, so their sizes must be checked first. A
        // unit number that the player does not have is refused, not added.
        if (unit == units.end() || change.card_id_list.size() != Slots || change.mst_costume_id_list.size() != Slots) throw CallError{Error::Unit};
        unit->name = change.name;
        unit->idol_list.clear();
        for (size_t i = 0; i < Slots; ++i) {
            const std::string& card = change.card_id_list[i];
            // The count includes the card itself, so 1 is the normal result and 2 means that it
            // fills two slots.
            const bool isTwice = std::ranges::count(change.card_id_list, card) > 1;
            if (isTwice || !std::ranges::count(player.card_list, card, &CardStatus::card_id)) throw CallError{Error::Unit};
            unit->idol_list.push_back({card, change.mst_costume_id_list[i]});
        }
    }
    player.unit_list = std::move(units);
    return {player.unit_list, {}};
}

// All cards of the game, each in its plain and its awakened form, and all costumes that an idol can get.
GetAlbumListReply GetAlbumList(Session& session, const GetAlbumListArgs&) {
    const Player& player = session.You();
    GetAlbumListReply reply;
    for (const IdolMaster& idol : session.world.idol_list) {
        for (size_t i = 0; i < idol.cards.size(); ++i) {
            const int kind = CardKind(idol.mst_idol_id, i);
            const auto owned = std::ranges::find(player.card_list, kind, &CardStatus::mst_card_id);
            const bool has = owned != player.card_list.end();
            reply.album_list.push_back({kind, idol.mst_idol_id, kind, false, has});
            // `has` must come first: without an owned card, `owned` is the end of the list and
            // must not be read.
            reply.album_list.push_back({kind, idol.mst_idol_id, kind, true, has && owned->is_awakened});
        }
        for (const CostumeMaster& costume : session.world.costume_list)
            if (costume.IsFor(idol.mst_idol_id)) reply.costume_list.push_back(costume.Of(idol.mst_idol_id));
    }
    return reply;
}

// Gives the player the first card of each idol, unless this card is in `others`.
void GiveFirstCards(const World& world, Player& player, const std::vector<CardStatus>& others) {
    // `others` may be player.card_list itself, as in RenewIdols. The count is finished before
    // push_back changes the list, and no iterator into it is kept.
    for (const IdolMaster& master : world.idol_list)
        if (const int kind = CardKind(master.mst_idol_id, 0); !std::ranges::count(others, kind, &CardStatus::mst_card_id))
            player.card_list.push_back(NewCard(world, player, kind));
}

// Gives the player all idols, with the costumes that everybody has. Updates those that she has already.
void UpdateIdols(const World& world, Player& player) {
    for (const IdolMaster& master : world.idol_list) {
        const int id = master.mst_idol_id;
        auto idol = std::ranges::find(player.idol_list, id, &IdolStatus::mst_idol_id);
        // The insertion can move the elements, so `idol` takes the returned iterator, which points
        // to the new entry.
        if (idol == player.idol_list.end())
            idol = player.idol_list.insert(idol, {.idol_id = Format("idol-{0}", id), .mst_idol_id = id, .mst_costume_id = id});
        // These fields are copied again on each run, so changed master data reaches idols that the
        // player already has. Her chosen costume is not overwritten here.
        idol->resource_id = master.resource_id;
        idol->idol_type = master.idol_type;
        idol->area = master.area;
        idol->offer_type = master.offer_type;
        // A costume that CostumeOf does not find keeps the data the player had.
        for (CostumeStatus& own : idol->costume_list) own = CostumeOf(world, own.mst_costume_id, id).value_or(own);
        for (const CostumeMaster& costume : world.costume_list)
            if (costume.is_given && costume.IsFor(id)) GiveCostume(player, costume.Of(id));
    }
}

}  // namespace

void RenewIdols(const World& world, Player& player) {
    UpdateIdols(world, player);
    GiveFirstCards(world, player, player.card_list);
}

void GiveStart(const World& world, Player& player) {
    UpdateIdols(world, player);
    std::vector<CardStatus> special = std::move(player.card_list);  // the cards that content/server lists
    player.card_list.clear();
    // Kinds in `special` are left out here because the loop below adds them with their listed
    // progress. Otherwise the player would get them twice.
    GiveFirstCards(world, player, special);
    for (const CardStatus& given : special) {
        CardStatus card = NewCard(world, player, given.mst_card_id);
        // A listed skill level below that of a new card has no effect; the higher one wins.
        card.skill_level = std::max(given.skill_level, card.skill_level);
        card.master_rank = given.master_rank;
        card.is_awakened = given.is_awakened;
        card.awakening_gauge = given.awakening_gauge;
        Train(world, card, given.level);
        player.card_list.push_back(card);
    }
    // All cards have different dates, so that sorting by date keeps this order.
    const DateTime now = DateTime::UtcNow();
    // Three cards get dates 3, 2 and 1 seconds before now. The conversion to double comes before
    // the subtraction, which would wrap around in size_t.
    for (size_t i = 0; i < player.card_list.size(); ++i)
        player.card_list[i].create_date = Time(now.AddSeconds(double(i) - double(player.card_list.size())));

    const IdolType types[] = {IdolType::None, IdolType::Princess, IdolType::Fairy, IdolType::Angel};
    for (int number = 1; number <= Units; ++number) {
        auto unit = std::ranges::find(player.unit_list, number, &UnitStatus::unit_num);
        if (unit == player.unit_list.end()) unit = player.unit_list.insert(unit, {number, Format("Unit {0}", number)});
        // The types repeat every four units, and each further round skips five more idols. Units 1
        // to 4 skip none, units 5 to 8 skip 5, and unit 9 skips 10. Unit 6 has index 5, so it
        // takes the second type and skips 5. The division must come before the multiplication,
        // since it rounds down to the round.
        unit->idol_list = Strongest(player, types[(number - 1) % 4], size_t(number - 1) / 4 * Slots);
    }
}

void AddCardCalls(Calls& calls) {
    calls.On(CardService::GetCardList, [](Session& session, const GetCardListArgs&) { return GetCardListReply{session.You().card_list}; });
    calls.On(CardService::GetAlbumList, GetAlbumList);
    calls.On(IdolService::GetIdolList, [](Session& session, const GetIdolListArgs&) {
        Player& player = session.You();
        GiveStories(session.world, player, session.now);  // a new card may have opened stories
        return GetIdolListReply{player.idol_list, player.memorial_list, player.episode_list, player.costume_adv_list};
    });
    calls.On(UnitService::GetUnitList, [](Session& session, const GetUnitListArgs&) { return GetUnitListReply{session.You().unit_list}; });
    calls.On(UnitService::SetUnit, SetUnit);
}

}  // namespace StandIn

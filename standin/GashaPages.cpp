/*
 * Builds HTML pages about gashas and selection tickets from the master data alone, without regard
 * to a player. GashaPage splits the path, looks up the gasha by the id in it, and picks the
 * function for the page by the path's last part. Those functions join a few building blocks: Offer
 * for prices and limits, Rates for probabilities, and Cards for pictures under headings. Rates
 * takes its numbers from OddsOf, so the page follows the same list as the odds themselves.
 */
#include "standin/GashaPages.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "standin/CardPictures.h"
#include "standin/GashaOdds.h"
#include "standin/Goods.h"

namespace StandIn {
namespace {

std::string Percent(double share) { return Format("{0:F3}%", share * 100); }

bool Takes(const GashaMaster& gasha, CurrencyType currency) { return std::ranges::count(gasha.currency_type_list, currency) > 0; }

// `least`: the lowest rarity that the draw can bring.
std::string Rates(const World& world, const GashaMaster& gasha, Rarity least, bool isTenAtOnce) {
    // The page is the same for all players, so it assumes that a costume is still lacking. The
    // text below tells what happens otherwise.
    const std::vector<GashaChance> odds = OddsOf(world, gasha, least, true);
    double shares[std::size(RarityNames)] = {};
    std::string lists;
    for (const GashaChance& chance : odds) {
        double& share = shares[int(chance.rarity)];
        // A share of zero means that this is the first chance of its rarity. That gives one
        // heading for each only because OddsOf lists the chances of a rarity in one run.
        if (!share) lists += Format("<h2>{0}</h2>", RarityNames[int(chance.rarity)]);
        share += chance.share;
        lists += chance.mst_card_id ? CardFigure(world, chance.mst_card_id, (chance.is_pickup ? "★ " : "") + Percent(chance.share))
                                    : Format("<p>A costume that one of your idols lacks: {0}. Once they have them all, R cards take its share.</p>",
                                             Percent(chance.share));
    }
    std::string page = "<h2>By rarity</h2>";
    for (const int rarity : {4, 3, 2})
        if (shares[rarity] > 0) page += Format("<p>{0}: {1}</p>", RarityNames[rarity], Percent(shares[rarity]));
    if (isTenAtOnce) page += "<p>Ten draws never bring two cards of one idol. The tenth is SR at least.</p>";
    return page + lists;
}

// The cards, with a heading for each rarity.
std::string Cards(const World& world, const std::vector<int>& kinds) {
    std::string page;
    Rarity last = Rarity::None;
    for (const int kind : kinds) {
        const auto idol = std::ranges::find(world.idol_list, IdolOf(kind), &IdolMaster::mst_idol_id);
        if (idol == world.idol_list.end()) continue;
        // The last digit of a card's id is its place among the idol's cards, counted from 1: 353
        // is cards[2] of idol 35. The place isn't checked, so the ids must be those of existing
        // cards.
        const Rarity rarity = idol->cards[size_t(kind % 10 - 1)];
        // A heading comes with each change of rarity, so a list that isn't sorted by rarity
        // repeats headings.
        if (rarity != last) page += Format("<h2>{0}</h2>", RarityNames[int(rarity)]);
        page += CardFigure(world, kind);
        last = rarity;
    }
    return page;
}

// ---- the pages ----

std::string Notes(const World&, const GashaMaster& gasha) {
    std::string page =
        "<ul><li>A card that you have already becomes master pieces of its rarity.</li>"
        "<li>Cards join your collection at once, also when the connection is lost on the way.</li>";
    if (Takes(gasha, CurrencyType::Jewel))
        page +=
            "<li>Free jewels are used first, unless a draw takes paid ones only.</li><li>Rates tells what a draw can bring, and how likely it "
            "is.</li>";
    return page + "</ul>";
}

// Rarity::None sets no lower limit, so the gasha's own rates apply. The note about ten draws
// appears only if ten can be bought at once.
std::string RatesOfDraws(const World& world, const GashaMaster& gasha) { return Rates(world, gasha, Rarity::None, gasha.draw10_jewel_value > 0); }

std::string Offer(const World& world, const GashaMaster& gasha) {
    std::string page = Format("<h2>{0}</h2><p>{1}</p>", gasha.name, gasha.about);
    const char* jewels = gasha.is_paid_jewel_only ? "paid jewels" : "jewels";
    if (gasha.draw1_jewel_value) page += Format("<p>One draw: {0:#,0} {1}</p>", gasha.draw1_jewel_value, jewels);
    if (gasha.draw10_jewel_value) page += Format("<p>Ten draws: {0:#,0} {1}</p>", gasha.draw10_jewel_value, jewels);
    // A limit of 0 means that there is none, and adds no line. Of the two texts, only the second
    // has a place for the number.
    const auto limit = [&](int times, std::string_view once, std::string_view more) {
        if (times) page += Format("<p>{0}</p>", times == 1 ? std::string(once) : Format(more, times));
    };
    limit(gasha.daily_limit, "Once a day", "{0} times a day");
    limit(gasha.total_limit, "Once a week", "Up to {0} times");
    if (gasha.bonus_list.empty()) return page;
    page += "<p>With every ten draws, in your present box:</p><ul>";
    for (const RewardItemStatus& bonus : gasha.bonus_list)
        page += Format("<li>{0} {1}</li>", ItemMaster(world, bonus.mst_item_id).name, bonus.amount);
    return page + "</ul>";
}

// The offer, and all others of the same gasha. The client links the page "rate" only for gashas that take jewels, so those that take points
// tell their rates here.
std::string Detail(const World& world, const GashaMaster& asked) {
    std::string page = Offer(world, asked);
    // The comparison of addresses keeps the asked offer from appearing twice. It works because
    // Find returns a pointer into this same list, so a copy of the gasha must not be passed here.
    for (const GashaMaster& gasha : world.gasha_list)
        if (&gasha != &asked && gasha.mst_gasha_kind_id == asked.mst_gasha_kind_id) page += Offer(world, gasha);
    return page + (Takes(asked, CurrencyType::PointTicket) ? Rates(world, asked, Rarity::None, true) : "");
}

std::string NewFaces(const World& world, const GashaMaster& gasha) {
    // Gashas for item tickets show their full rates here. Others show their featured cards or, if
    // they have none, all SSR cards that they can bring.
    if (Takes(gasha, CurrencyType::ItemTicket)) return Rates(world, gasha, Rarity::None, false);
    if (gasha.pickup_list.empty()) return Cards(world, KindsOf(world, Rarity::SSR, gasha.idol_type, &gasha));
    return "<p>These come more often than others of their rarity.</p>" + Cards(world, gasha.pickup_list);
}

std::string Limited(const World& world, const GashaMaster& gasha) { return "<p>Only this gasha brings:</p>" + Cards(world, gasha.limited_list); }

// The key is the last part of the path. All functions need the same signature to stand in this
// table, so Notes takes a world that it doesn't use.
constexpr std::pair<std::string_view, std::string (*)(const World&, const GashaMaster&)> Pages[] = {
    {"detail", Detail}, {"notes", Notes}, {"rate", RatesOfDraws}, {"new_idol", NewFaces}, {"limited_idol", Limited}};

const GashaMaster* Find(const World& world, int id) {
    const auto gasha = std::ranges::find(world.gasha_list, id, &GashaStatus::mst_gasha_id);
    return gasha == world.gasha_list.end() ? nullptr : &*gasha;
}

std::string SelectionPage(const World& world, int id, std::string_view what) {
    if (what == "notes")
        return "<ul><li>A ticket is worth one card of your choice.</li><li>It doesn't expire.</li><li>Only paid jewels can buy it.</li></ul>";
    // For this page the id is that of a price, while the list of idols below takes it as the id of
    // a selection ticket. A price that isn't found falls through to that list.
    if (what == "detail")
        for (const SalesTicketPriceStatus& offer : world.sales_ticket_price_list)
            if (offer.mst_sales_ticket_price_id == id)
                return Format("<h2>{0}</h2><p>{1}</p><p>{2:#,0} paid jewels, {3} for each producer</p>", offer.name, offer.comment, offer.price,
                              offer.limit);
    std::string page = "<p>One wish, one card. These idols may come:</p>";
    // The test of the id is part of the inner loop's condition, so other tickets add nothing. The
    // rarities are taken from the last to the first.
    for (const SelectionTicketMaster& ticket : world.selection_ticket_list)
        for (auto rarity = ticket.rarity_list.rbegin(); ticket.mst_selection_ticket_id == id && rarity != ticket.rarity_list.rend(); ++rarity)
            page += Cards(world, KindsOf(world, *rarity, IdolType::None));
    return page;
}

}  // namespace

std::string GashaPage(const World& world, std::string_view path) {
    const std::vector<std::string> parts = Strings::Split(path, "/");
    // An id that is missing or isn't a number becomes 0. For "gasha/12/rate", the id is 12 and the
    // page is "rate".
    const int id = parts.size() > 1 ? Numbers::ParseInt(parts[1]).value_or(0) : 0;
    const std::string what = parts.empty() ? "" : parts.back();
    if (parts.size() < 3) return "";
    if (parts[0] == "selection_ticket") return SelectionPage(world, id, what);
    const GashaMaster* gasha = parts[0] == "gasha" || parts[0] == "ticket_gasha" ? Find(world, id) : nullptr;
    if (!gasha) return "";
    // A path such as "gasha/12/gasha_ticket/7/rate" asks for the rates of gasha 12 when item 7
    // pays for the draw. The item's value1 holds the lowest rarity that it can bring. This must
    // come before the search in Pages, which would take the last part alone and ignore the ticket.
    if (parts.size() == 5 && parts[2] == "gasha_ticket") {
        const auto ticket = std::ranges::find(world.item_list, Numbers::ParseInt(parts[3]).value_or(0), &ItemStatus::mst_item_id);
        return ticket == world.item_list.end() ? "" : Rates(world, *gasha, Rarity(ticket->value1), false);
    }
    const auto page = std::ranges::find(Pages, what, [](const auto& entry) { return entry.first; });
    return page == std::end(Pages) ? "" : page->second(world, *gasha);
}

}  // namespace StandIn

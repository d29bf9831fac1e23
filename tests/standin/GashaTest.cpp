/*
 * Tests drawing cards: what a draw costs, what it brings, and whether the odds and pages agree
 * with it. The fixture wraps the service calls, so a test can buy jewels, cast and then compare
 * the reply with what the player holds. Within a test the steps build on each other, as jewels,
 * tickets and counts of earlier casts carry over to later checks. The tests of pages and odds work
 * on a loaded World alone.
 */
#include <algorithm>
#include <set>

#include "engine/draw/PictureFile.h"
#include "engine/link/Codecs.h"
#include "standin/CardPictures.h"
#include "standin/GashaOdds.h"
#include "standin/GashaPages.h"
#include "standin/Goods.h"
#include "tests/standin/ServerPlayer.h"

namespace {

// The price of ten draws is also what a new player holds in jewels, which is why later checks
// compare Jewels() with it. The other two are item ids for Amount.
constexpr int Jewels10 = 2500, StarTicket = 71, Cracker = 61;

struct GashaServer : StandInServer {
    // error is the code that the call is expected to end with, and 0 stands for success.
    CastGashaReply Cast(int gasha, int times, int error = 0, CurrencyType currency = CurrencyType::Jewel) {
        return Call(GashaService::CastGasha, CastGashaArgs{.currency_type = currency, .times = times, .mst_gasha_id = gasha}, error);
    }
    GashaStatus Offer(int gasha) { return Call(GashaService::GetGasha, GetGashaArgs{gasha}).gasha; }
    // An item that isn't in the list counts as 0, so callers needn't tell "none left" from "never
    // had".
    int Amount(int item) {
        for (const ItemStatus& status : Call(ItemService::GetItemList).item_list)
            if (status.mst_item_id == item) return status.amount;
        return 0;
    }
    // Each round buys the offer with the most jewels in three steps: prepare a receipt, build its
    // text around the id received, and have it verified.
    void BuyJewels(int times) {
        for (int i = 0; i < times; ++i) {
            const auto shop = Call(ShopService::GetShopItemList).shop_item_list;
            const std::string product = std::ranges::max_element(shop, {}, &ShopItemStatus::amount)->product_id;
            const auto id = Call(PaymentService::PrepareReceipt, PaymentPrepareReceiptArgs{.product_id = product, .birthday = "19900101"}).receipt_id;
            // With id a and product b the text is {"developerPayload":"a","productId":"b"}. The id
            // links it to the receipt prepared before.
            const std::string receipt = R"({"developerPayload":")" + id + R"(","productId":")" + product + "\"}";
            // The signature is made from the very text that is sent, so any change to receipt has
            // to come before this call.
            Call(PaymentService::VerifyReceipt,
                 PaymentVerifyReceiptArgs{.receipt_id = id, .receipt_data = receipt, .data_signature = Codecs::ToBase64(Codecs::Md5(receipt))});
        }
    }
};

TEST_F(GashaServer, DrawsNewCardsAndTurnsOthersIntoPieces) {
    const GashaStatus double_gasha = Offer(5);
    ASSERT_EQ(double_gasha.draw10_jewel_value, Jewels10);
    // Four casts cost 4 * 2500 = 10000 jewels, more than a new player has.
    BuyJewels(2);
    ASSERT_TRUE(server->Order("luck 1"));  // an idol can come twice if all with a card of that rarity have come
    bool hasChanged = false;
    for (int round = 0; round < 4; ++round) {
        const size_t cards = Cards().size();
        const auto drawn = Cast(5, 10);
        ASSERT_EQ(drawn.card_list.size(), 10u);
        EXPECT_GE(drawn.card_list.back().rarity, Rarity::SR);  // the tenth card is always SR or better
        // Only new cards add to the collection; a repeated one must leave its size alone.
        EXPECT_EQ(Cards().size(), cards + drawn.new_card_list.size());
        EXPECT_EQ(std::ranges::count(drawn.card_list, true, &GashaCardStatus::is_new), std::ssize(drawn.new_card_list));
        // The set starts empty in each round, so an idol may come again in a later cast.
        std::set<int> idols;
        for (const GashaCardStatus& card : drawn.card_list) {
            EXPECT_EQ(card.idol_type, IdolType::Fairy);
            EXPECT_TRUE(idols.insert(card.mst_idol_id).second);  // no idol comes twice in ten draws, though there are only 17 fairies
            // A repeated card brings exactly one item in its place, and a new card brings none.
            ASSERT_EQ(card.item_list.size(), card.is_new ? 0u : 1u);
            if (card.is_new) continue;
            hasChanged = true;
            EXPECT_TRUE(card.is_double);
            EXPECT_EQ(card.item_list[0].amount, 1);  // is_double doubles this amount
        }
    }
    EXPECT_TRUE(hasChanged);  // 40 draws repeat some cards: fairies have only 17 R cards
}

TEST_F(GashaServer, DrawsByTheOddsThatItsPageTells) {
    constexpr int Wardrobe = 7, Casts = 220;
    const std::string page = GashaPage(World::Load(Files::Join(Files::BuiltInFolder(), "server"), Calendar{DateTime::UtcNow()}), "gasha/7/rate");
    // Reads the percentage behind a label as a fraction, so "3%" becomes 0.03; atof stops at the
    // first character that isn't part of the number. A missing label gives 0, which the checks for
    // more than 0 turn into a failure.
    const auto told = [&](std::string_view line) {
        const size_t at = page.find(line);
        return at == page.npos ? 0.0 : std::atof(page.c_str() + at + line.size()) / 100;
    };
    // Counts on 8400 jewels a purchase. 220 * 2500 / 8400 is 65 in whole numbers, and the added 1
    // covers the rest: 66 purchases bring 554400 for the 550000 needed.
    BuyJewels(Casts * Jewels10 / 8400 + 1);
    int draws = 0, ssr = 0, sr = 0, costumes = 0;
    for (int i = 0; i < Casts; ++i) {
        const auto drawn = Cast(Wardrobe, 10).card_list;
        // Nine of each ten cards count, which makes 220 * 9 = 1980 draws.
        for (size_t n = 0; n + 1 < drawn.size(); ++n, ++draws) {  // the tenth has odds of its own
            ssr += drawn[n].rarity == Rarity::SSR;
            sr += drawn[n].rarity == Rarity::SR;
            costumes += drawn[n].costume.mst_costume_id != 0 && drawn[n].rarity == Rarity::R;
        }
    }
    // The tag belongs to the label: a search for "SR: " alone would also match inside "SSR: ".
    for (const auto& [line, count] : {std::pair("<p>SSR: ", ssr), {"<p>SR: ", sr}}) {
        const double share = told(line);
        EXPECT_GT(share, 0) << line;
        // The leeway is five times the root of the expected count, so that chance alone hardly
        // ever fails the test. A share of 0.03 expects 59.4 cards in 1980 draws and allows about
        // 38.5 either way.
        EXPECT_NEAR(count, share * draws, 5 * std::sqrt(share * draws)) << line;
    }
    EXPECT_GT(told("lacks: "), 0);
    EXPECT_GT(costumes, 0);
}

TEST(GashaPages, ShowCardsByIconAndTitle) {
    const World world = World::Load(Files::Join(Files::BuiltInFolder(), "server"), Calendar{DateTime::UtcNow()});
    const std::string page = GashaPage(world, "gasha/1/new_idol");
    EXPECT_NE(page.find("/pictures/icon_001mir0044.png"), page.npos);
    EXPECT_NE(page.find("Mirea<br>Queen of the Curtain Call<"), page.npos);
    const ContentFiles content(Files::Join(Files::BuiltInFolder(), "bundles"));
    const std::string icon = CardIcon(content, "icon_001mir0044.png").value_or("");
    // The picture is decoded from the bytes held by icon, so icon has to stay alive during the
    // call.
    const auto picture = DecodePicture({reinterpret_cast<const uint8_t*>(icon.data()), icon.size()});
    ASSERT_TRUE(picture);
    EXPECT_EQ(picture->width, picture->height);
    // CardIcon must return nothing for a name without a card, a path that leaves the folder and a
    // file that isn't an icon.
    for (const char* name : {"icon_none.png", "icon_../../server/cards.png", "cards.txt"}) EXPECT_FALSE(CardIcon(content, name)) << name;
}

// A gasha's page also describes the other offers with the same mst_gasha_kind_id.
TEST(GashaPages, TellWhatABouquetHolds) {
    const World world = World::Load(Files::Join(Files::BuiltInFolder(), "server"), Calendar{DateTime::UtcNow()});
    const std::string page = GashaPage(world, "gasha/1/detail");
    const auto bouquet =
        std::ranges::find_if(world.gasha_list, [](const GashaMaster& gasha) { return gasha.mst_gasha_kind_id == 1 && !gasha.bonus_list.empty(); });
    ASSERT_NE(bouquet, world.gasha_list.end());
    EXPECT_NE(page.find(Format("Up to {0} times", bouquet->total_limit)), page.npos) << page;
    for (const RewardItemStatus& bonus : bouquet->bonus_list)
        EXPECT_NE(page.find(Format("{0} {1}", ItemMaster(world, bonus.mst_item_id).name, bonus.amount)), page.npos) << page;
}

// If a gasha had no cards of a rarity, its odds would add up to less than 1.
TEST(GashaOdds, MakeAWholeForEachGasha) {
    const World world = World::Load(Files::Join(Files::BuiltInFolder(), "server"), Calendar{DateTime::UtcNow()});
    for (const GashaMaster& gasha : world.gasha_list)
        for (const Rarity least : {Rarity::None, Rarity::SR, Rarity::SSR})
            for (const bool lacksCostumes : {false, true}) {
                double whole = 0;
                for (const GashaChance& chance : OddsOf(world, gasha, least, lacksCostumes)) {
                    whole += chance.share;
                    EXPECT_GE(chance.rarity, least) << gasha.name;
                }
                // Shares are doubles, and adding many of them leaves tiny rounding errors, hence
                // the narrow leeway.
                EXPECT_NEAR(whole, 1, 1e-9) << gasha.name;
            }
}

TEST_F(GashaServer, TakesWhatItCostsOrNothing) {
    const size_t cards = Cards().size();
    Cast(3, 1, Error::JewelAmountNotEnough);  // this gasha takes only paid jewels
    Cast(1, 5, Error::CommonValidate);
    Cast(1, 1, Error::CommonValidate, CurrencyType::PointTicket);
    Cast(99, 1, Error::GashaSchedule);
    // Four refused casts must have taken no jewels and added no cards.
    EXPECT_EQ(Jewels(), Jewels10);
    EXPECT_EQ(Cards().size(), cards);

    BuyJewels(1);
    Cast(3, 1);
    EXPECT_EQ(Offer(3).today_count, 1);
    // The first cast used up the day's limit, so the same call now fails although nothing else has
    // changed.
    Cast(3, 1, Error::GashaDailyLimitCount);
    Cast(9, 10);
    Cast(9, 10, Error::GashaTotalLimitCount);
    EXPECT_EQ(Jewels(), Jewels10);  // the free jewels are still there

    const auto bouquet = Cast(4, 10);
    // Has to stop the test if the list is short, as its first entry is read below.
    ASSERT_EQ(bouquet.gasha_bonus_present_list.size(), 3u);
    const auto presents = Call(PresentService::GetPresentList).present_list;
    EXPECT_TRUE(std::ranges::count(presents, bouquet.gasha_bonus_present_list[0].present_id, &PresentStatus::present_id));

    // Gasha 9 sells ten draws at a low price, once a week.
    Start();
    LogIn();
    // The count must outlast the restart, or the limit could be passed by starting again.
    EXPECT_EQ(Offer(9).total_count, 1);
    // Seven days always reach into the next week, whatever weekday the test runs on.
    ASSERT_TRUE(server->Order("time now+7d"));
    EXPECT_EQ(Offer(9).total_count, 0);
}

TEST_F(GashaServer, TakesTicketsTheOldestFirst) {
    const auto medals = [&] { return Call(GashaMedalService::GetGashaMedal).gasha_medal.expire_date_list; };
    const auto before = medals();
    ASSERT_EQ(before.size(), 3u);
    // Four are asked for and three are held. The refusal must take none of them, as the next cast
    // and the check after it count on all three.
    Cast(2, 4, Error::GashaTicketAmountNotEnough, CurrencyType::PointTicket);
    Cast(2, 2, 0, CurrencyType::PointTicket);
    // The two that expire first are spent, so of three dates only the latest is left.
    EXPECT_EQ(medals(), std::vector{*std::ranges::max_element(before)});
    const auto history = Call(GashaMedalService::GetGashaMedalHistory).gasha_medal_history_list;
    ASSERT_EQ(history.size(), 2u);
    EXPECT_EQ(history[0].state, GashaMedalState::Closed);

    const auto cast = [&](int gasha, int ticket, int error = 0) {
        return Call(GashaService::CastGashaTicket, CastGashaTicketArgs{.mst_gasha_id = gasha, .ticket_item_id = ticket, .times = 1}, error);
    };
    cast(5, 52, Error::CommonValidate);  // this gasha doesn't take the ticket
    // The refused cast above must not have used the ticket. Exactly one is held: this cast
    // succeeds and the next fails for lack of it.
    EXPECT_GE(cast(1, 52).card_list.at(0).rarity, Rarity::SR);
    cast(1, 52, Error::ItemAmountNotEnough);
    EXPECT_EQ(Jewels(), Jewels10);
    const int crackers = Amount(Cracker);
    // The player may hold no crackers, and the expected result follows from that: with 3, the cast
    // works and leaves 2; with 0, it fails and leaves 0.
    Cast(61, 1, crackers ? 0 : int(Error::ItemAmountNotEnough), CurrencyType::ItemTicket);
    EXPECT_EQ(Amount(Cracker), std::max(crackers - 1, 0));
}

TEST_F(GashaServer, SellsTicketsForACardOfOnesChoice) {
    const auto buy = [&](int error = 0) { return Call(SelectionTicketService::BuyTicket, BuyTicketArgs{.mst_sales_ticket_price_id = 1}, error); };
    const auto use = [&](int card, int error = 0) {
        return Call(SelectionTicketService::UseSelectionTicket, UseSelectionTicketArgs{.mst_selection_ticket_id = 1, .mst_card_id = card}, error);
    };
    // The jewels of a new player don't pay for this ticket, so the first attempt has to come
    // before BuyJewels.
    buy(Error::JewelAmountNotEnough);
    BuyJewels(1);
    const int held = Amount(StarTicket);
    EXPECT_EQ(buy().sales_ticket_price.count, 1);
    buy();
    buy(Error::GashaSalesTicketBuyLimit);
    EXPECT_EQ(Amount(StarTicket), held + 2);

    const auto offered = Call(SelectionTicketService::GetSelectionTicketList).selection_ticket_list.at(0).card_list;
    const auto owned = Cards();
    // Picks an SSR card that the player lacks, so that the first ticket brings it as new and the
    // second as a repeat.
    const auto greatest = std::ranges::find_if(offered, [&](const CardStatus& card) {
        return card.rarity == Rarity::SSR && !std::ranges::count(owned, card.mst_card_id, &CardStatus::mst_card_id);
    });
    ASSERT_NE(greatest, offered.end());
    // An unknown card must not cost a ticket, or the count of uses below would run out early.
    use(99999, Error::CommonValidate);
    const auto first = use(greatest->mst_card_id), again = use(greatest->mst_card_id);
    EXPECT_TRUE(first.card_list.at(0).is_new);
    EXPECT_EQ(first.new_card_list.at(0).mst_card_id, greatest->mst_card_id);
    EXPECT_EQ(again.card_list.at(0).item_list.size(), 1u);
    // There were held + 2 tickets and two are gone, so held more uses empty the stock. With 1 held
    // at first, the fourth use is the one that fails.
    for (int i = 0; i < held; ++i) use(greatest->mst_card_id);
    use(greatest->mst_card_id, Error::SelectionTicketAmountNotEnough);
}

}  // namespace

/*
 * Checks how a draw is priced, carried out and presented. The price tests use the account on the
 * server of ServerScene and pass a SequenceArgs along, in which the list, the argument and the
 * result gather step by step. The others build replies by hand with Card and Drawn and look at
 * what the effect, the result list, the notices and the sorting make of them.
 */
#include "catalog/ItemUtility.h"
#include "screens/gasha/GashaEffectCard.h"
#include "screens/gasha/GashaNoticePopup.h"
#include "screens/gasha/GashaResultView.h"
#include "screens/gasha/GashaUtility.h"
#include "screens/gasha/SelectionCardSortFilterInfo.h"
#include "tests/scenes/ServerScene.h"
#include "wire/Items.h"

using namespace Ovra;
using namespace Ovra::GashaUtility;
using Connection::CardStatus, Connection::CastGashaReply, Connection::IdolType, Connection::Rarity;
using Lumeth::Gasha::GashaResultView;

namespace {

// All cards share the ID 7, so tests tell them apart by rarity, costume and items. A costume other
// than 0 says that the draw brought a costume.
GashaCardStatus Card(Rarity rarity, int costume = 0, std::vector<Connection::ItemStatus> pieces = {}, bool isDouble = false) {
    GashaCardStatus card{.mst_card_id = 7, .rarity = rarity, .is_double = isDouble, .item_list = std::move(pieces)};
    card.costume.mst_costume_id = costume;
    return card;
}
Connection::ItemStatus Piece(int id) { return {.mst_item_id = id}; }

ExecuteResult Drawn(std::vector<GashaCardStatus> cards) {
    CastGashaReply reply;
    reply.card_list = std::move(cards);
    return {std::make_shared<CastGashaReply>(reply), GashaUtility::GashaResult::Success};
}

struct GashaPrices : ServerScene {
    // The list holds a single draw with the ID 1, so any other ID can't be found in it.
    SequenceArgs Of(GashaStatusDisplayCategory category) {
        SequenceArgs args;
        args.list = std::make_shared<ExecuteList>();
        args.list->listReply = std::make_shared<Connection::GetGashaListReply>();
        args.list->listReply->gasha_list = {
            {.mst_gasha_id = 1, .display_category = int(category), .draw1_jewel_value = 250, .draw10_jewel_value = 2500}};
        return args;
    }
    // A failed draw tells the player about it in a popup and waits for an answer, so the popups
    // are answered in every frame while the routine runs. A routine that is still not done after
    // 3000 frames fails the test.
    static void FinishClosingPopups(Routine routine) {
        const RoutineHandle run = ConnectionManager::Instance()->StartRoutine(std::move(routine));
        for (int i = 0; i < 3000 && run.IsRunning(); ++i) {
            Frames(1);
            AnswerPopups();
        }
        ASSERT_TRUE(run.IsDone());
    }
};

TEST_F(GashaPrices, AreComparedWithWhatPaysForThem) {
    Finish(ConnectionUtility::MakeCache(Connection::Connection::MakeCacheFlag::All, true, true, 3));
    // What the account owns after the cache has been filled; the table below names one of these as
    // the means of payment for each category.
    constexpr int free = 2500, paid = 0, tickets = 3;
    using enum GashaStatusDisplayCategory;
    const struct {
        GashaStatusDisplayCategory category;
        int count;
        GashaUtility::GashaType type;
        int holdings, price;
    } cases[] = {
        {Platinum, 1, GashaUtility::GashaType::PlatinumOne, free, 250}, {Platinum, 10, GashaUtility::GashaType::PlatinumTen, free, 2500},
        {Type, 10, GashaUtility::GashaType::PlatinumTen, free, 2500},   {Ticket, 1, GashaUtility::GashaType::PlatinumOne, free, 250},
        {Platinum1L, 1, GashaUtility::GashaType::Daily, paid, 250},     {PlatinumLGift, 10, GashaUtility::GashaType::PlatinumGift, paid, 2500},
        {Wrapup1stL, 10, GashaUtility::GashaType::Wrapup, paid, 2500},  {Medal, 3, GashaUtility::GashaType::Medal, tickets, 3},
        {Medal, 4, GashaUtility::GashaType::Medal, tickets, 4},
    };
    for (const auto& expected : cases) {
        SCOPED_TRACE(int(expected.category));
        const auto made = CreateExecuteArgument(Of(expected.category), 1, expected.count);
        ASSERT_TRUE(made);
        EXPECT_EQ(made->gashaType, expected.type);
        EXPECT_EQ(made->itemTakeAmount, expected.holdings);
        EXPECT_EQ(made->itemNeedAmount, expected.price);
        // Holding exactly the price is enough: 2500 jewels pay for ten draws and 3 tickets for
        // three, but not for four.
        EXPECT_EQ(made->isOK, expected.holdings >= expected.price);
    }
    EXPECT_FALSE(CreateExecuteArgument(Of(Invalid), 1, 1));
    EXPECT_FALSE(CreateExecuteArgument(Of(Platinum), 2, 1));
}

TEST_F(GashaPrices, AFailedDrawKeepsItsErrorCode) {
    const auto args = std::make_shared<SequenceArgs>(Of(GashaStatusDisplayCategory::Medal));
    // Nine draws are more than the three tickets allow. The argument is set directly, without
    // CreateExecuteArgument, so that the request goes out all the same.
    args->argument = std::make_shared<ExecuteArgument>(ExecuteArgument{.gashaMstId = 2, .count = 9, .gashaType = GashaUtility::GashaType::Medal});
    FinishClosingPopups(ExecuteCastGasha(args));
    EXPECT_TRUE(args->IsError());
    EXPECT_EQ(args->result->errorCode, ErrorCodeMedal);
    // The routine writes into the shared args, so the error code is there afterwards although no
    // reply is.
    EXPECT_FALSE(args->Reply());
}

TEST(GashaCards, KnowWhetherAnSSRIsStillToCome) {
    CastGashaReply reply;
    reply.card_list = {Card(Rarity::R), Card(Rarity::SSR, 5), Card(Rarity::R, 5), Card(Rarity::SSR), Card(Rarity::SR)};
    const GashaEffectCard cards(reply);
    ASSERT_EQ(cards.Count(), 5);
    EXPECT_EQ(cards.FirstSSR(), 1);
    // A card's flag looks only at the cards behind it: index 2 still has the SSR at index 3 ahead,
    // but that SSR itself has none. The SSR at index 1 has a costume and yet isn't marked as one,
    // unlike the R at index 2.
    const bool toCome[] = {true, true, true, false, false}, costumes[] = {false, false, true, false, false};
    for (size_t i = 0; i < 5; ++i) {
        EXPECT_EQ(cards.CardInfoArray[i].is_need_ssr, toCome[i]) << i;
        EXPECT_EQ(cards.CardInfoArray[i].is_costume, costumes[i]) << i;
    }
}

TEST(GashaResult, ListsCardsCostumesAndWhatDuplicatesBecame) {
    CastGashaReply reply;
    reply.card_list = {Card(Rarity::R), Card(Rarity::SR, 0, {Piece(202)}, true), Card(Rarity::R, 305), Card(Rarity::SSR, 0, {}, true)};
    reply.card_list[0].is_new = true;
    const auto list = GashaResultView::CreateResultList(reply);
    ASSERT_EQ(list.size(), 4u);
    EXPECT_TRUE(list[0].isNew);
    // The duplicate lists the item it was turned into, and is marked as doubled because there is
    // one.
    EXPECT_EQ(list[1].changeItem, std::vector{202});
    EXPECT_TRUE(list[1].isChangeDouble);
    EXPECT_TRUE(list[2].isCostume);
    // For a costume the entry holds the costume's ID, not the 7 of the card.
    EXPECT_EQ(list[2].mstId, 305);
    EXPECT_FALSE(list[3].isChangeDouble);  // there is nothing to double
    reply.card_list.resize(14, Card(Rarity::R));
    // Of the 14 cards, only ten are listed.
    EXPECT_EQ(GashaResultView::CreateResultList(reply).size(), 10u);
}

TEST(GashaNotices, NeverPromiseMoreThanWasDrawn) {
    // The notice is drawn by chance, so one call proves little. The highest of 400 shows the
    // limit, which needs the enumerators to be in ascending order.
    const auto worst = [](const ExecuteResult& result) {
        auto most = GashaNoticeType::None;
        for (int i = 0; i < 400; ++i) most = std::max(most, GetGashaNoticeType(&result));
        return most;
    };
    EXPECT_EQ(worst(Drawn({Card(Rarity::R), Card(Rarity::R)})), GashaNoticeType::None);
    EXPECT_EQ(worst(Drawn({Card(Rarity::R), Card(Rarity::SR)})), GashaNoticeType::Type3);
    EXPECT_EQ(worst(Drawn({Card(Rarity::SSR), Card(Rarity::SR)})), GashaNoticeType::Type4);
    EXPECT_EQ(worst(Drawn({Card(Rarity::SR, 5)})), GashaNoticeType::None);  // a costume doesn't count as a card
    EXPECT_EQ(GetGashaNoticeType(nullptr), GashaNoticeType::None);
    EXPECT_EQ(GashaNoticePopup::GetMessageKey(GashaNoticeType::Monthly, 13), "gasha_notice_r");
}

TEST(SelectionCards, AreSortedByTypeThenValue) {
    const auto card = [](int id, IdolType type, int vocal) { return CardStatus{.mst_card_id = id, .idol_type = type, .vocal = vocal}; };
    const std::vector<CardStatus> cards{card(1, IdolType::Princess, 50), card(2, IdolType::Fairy, 10), card(3, IdolType::Angel, 90),
                                        card(4, IdolType::Fairy, 70)};
    // The second argument of Sort holds only card 1; with `without` set, the cards in it are left
    // out.
    const auto sorted = [&](IdolType first, bool without = false) {
        SelectionCardSortFilterInfo info{first, SelectionCardSortFilterInfo::Status::Vocal, without};
        std::vector<int> ids;
        for (const CardStatus& one : info.Sort(cards, std::span(cards).first(1))) ids.push_back(one.mst_card_id);
        return ids;
    };
    // Without a preferred type the value alone decides: 90, 70, 50, 10. With Fairy in front, cards
    // 4 and 2 come first although card 3 has the highest value.
    EXPECT_EQ(sorted(IdolType::None), (std::vector{3, 4, 1, 2}));
    EXPECT_EQ(sorted(IdolType::Fairy), (std::vector{4, 2, 3, 1}));
    EXPECT_EQ(sorted(IdolType::Angel, true), (std::vector{3, 4, 2}));
}

}  // namespace

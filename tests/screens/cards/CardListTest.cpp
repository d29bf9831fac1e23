/*
 * Checks how card and costume lists sort and filter their entries, and the rules for card levels,
 * stored sort orders and the costume that a card wears. The fixture puts empty card and idol
 * replies into a connection's cache and keeps pointers to them, so that records added by a test
 * are also in the cache. Fill() turns the cards into list entries, and Order() writes what the
 * list returns as one line of text. A test therefore adds its cards first, then fills the list,
 * then sets its sort and filter fields.
 */
#include "catalog/CardUtility.h"
#include "catalog/CostumeUtility.h"
#include "frame/data/LocalData.h"
#include "net/Connection.h"
#include "screens/cards/CardIconParamList.h"
#include "screens/cards/CardSelectViewBase.h"
#include "screens/cards/CardSortFilterContent.h"
#include "screens/cards/CostumeIconParamList.h"
#include "tests/frame/Tables.h"
#include "wire/Cards.h"

using namespace Ovra;
using Connection::CardStatus;

namespace {

struct CardLists : TableTest {
    void SetUp() override {
        TableTest::SetUp();
        auto* connection = Make<Connection::Connection>();
        cards = connection->cache.getCardListReply = std::make_shared<Connection::GetCardListReply>();
        idols = connection->cache.getIdolListReply = std::make_shared<Connection::GetIdolListReply>();
    }
    // The tens of `kind` give both the idol and its type, so 21 is a card of idol 2 with type 2.
    // `date` is a single digit, the day of the month. Use the returned reference before the next
    // Add(), since a growing list can move its records.
    CardStatus& Add(int kind, Connection::Rarity rarity, int level, int vocal, const char* date) {
        CardStatus& card = cards->card_list.emplace_back();
        card.mst_card_id = kind;
        card.mst_idol_id = kind / 10;
        card.resource_id = std::to_string(kind);
        card.idol_type = Connection::IdolType(kind / 10);
        card.rarity = rarity, card.level = level, card.vocal = vocal;
        card.create_date = Format("2021-03-0{0}T00:00:00+0000", date);
        return card;
    }
    void Fill() {
        // Appends without clearing, so a second call puts the same cards into the list again.
        for (const CardStatus& card : cards->card_list) list.CardParamList.emplace_back(card, false);
    }
    std::string Order() const {
        std::string order;
        // An awakened card gets a star, which tells apart two entries with the same id.
        for (const CardParam& card : list.GetParamList()) order += (order.empty() ? "" : " ") + card.CardID + (card.Awakening ? "*" : "");
        return order;
    }

    std::shared_ptr<Connection::GetCardListReply> cards;
    std::shared_ptr<Connection::GetIdolListReply> idols;
    CardIconParamList list;
};

TEST_F(CardLists, SortByAValueThenByRarityLevelAndAge) {
    using enum Connection::Rarity;
    // Each card differs from 11 in what decides its place by Vocal: 31 is newer, 21 has a higher
    // level, 12 a higher rarity and 32 a higher vocal. The later keys count less, so the ascending
    // order is 11 31 21 12 32.
    Add(11, N, 5, 100, "1");
    Add(12, R, 5, 100, "1");
    Add(21, N, 9, 100, "1");
    Add(31, N, 5, 100, "2");
    Add(32, N, 5, 300, "1");
    Fill();
    // An entry made without a CardStatus. Sorting by Vocal or Get leaves it out, while the list's
    // own order keeps it.
    CardParam unowned;
    unowned.CardID = "99";
    list.CardParamList.push_back(unowned);

    list.SortType = SortType::Vocal;
    EXPECT_EQ(Order(), "11 31 21 12 32");
    list.DescFlg = true;
    // The whole order is reversed, including the keys that only decide between equal values.
    EXPECT_EQ(Order(), "32 12 21 31 11");
    list.SortType = SortType::Get;  // cards of the same day are sorted by their id
    EXPECT_EQ(Order(), "31 32 21 12 11");
    list.SortType = SortType::None;  // the list's own order, reversed by DescFlg
    EXPECT_EQ(Order(), "99 32 31 21 12 11");

    list.SortType = SortType::Default;
    // DescFlg is still set here, so the filtered cards come out in descending order until Reset()
    // clears the sort and the filters.
    list.FilterType = FilterType::Angel;
    EXPECT_EQ(Order(), "32 31");
    list.FilterType = FilterType::None;
    list.FilterIdolID = 1;
    EXPECT_EQ(Order(), "12 11");
    list.Reset();
    EXPECT_EQ(Order(), "11 12 21 31 32 99");
}

TEST_F(CardLists, BothPicturesOfACardStandSideBySide) {
    Add(11, Connection::Rarity::N, 1, 1, "1").is_awakened = true;
    Fill();
    // The second Fill() gives the card two entries. With the first one set to not awakened, they
    // differ only in their picture, which must then decide their order in both directions.
    Fill();
    list.CardParamList[0].Awakening = false;
    list.SortType = SortType::TotalAppeal;
    EXPECT_EQ(Order(), "11 11*");
    list.DescFlg = true;
    EXPECT_EQ(Order(), "11* 11");
}

TEST_F(CardLists, IdolsAreFoundByTheirProfiles) {
    // Heights are in tenths of a centimetre. Idol 1 with 1510 is just inside the range of 1510 to
    // 1550, and idol 2 with 1551 is just outside. Idol 3 has no entry, and must not match either.
    // The table has to be built before Initialize() reads it.
    BuildIn("LocalData/BMD.mld", "<ssp>idol_height_1<cn>1510<sp>idol_height_2<cn>1551<sp>idol_birthday_month_1<cn>3");
    Make<LocalData>()->Initialize();
    for (const int kind : {11, 21, 31}) Add(kind, Connection::Rarity::N, 1, 1, "1");
    Fill();
    CardSortFilterContentDef::ProfileInfo profile;
    profile.SettingParamIndexList[CardSortFilterContentDef::Height] = 2;  // 151 to 155 cm
    profile.SetToCardParamList(list);
    EXPECT_EQ(list.CheckHeightList, (CardIconParamList::Range{1510, 1550}));
    EXPECT_EQ(Order(), "11");
    list.Reset();
    profile = {};
    profile.SettingParamIndexList[CardSortFilterContentDef::BirthdayMonth] = 3;
    profile.SetToCardParamList(list);
    EXPECT_EQ(Order(), "11");
}

TEST(CardLevels, FollowTheCurve) {
    // Level 2 begins at 10 points and level 3 at 40, so 9 and 39 still belong to the level below.
    // Negative points give level 0.
    for (const auto& [exp, level] : std::initializer_list<std::pair<int, int>>{{-190, 0}, {0, 1}, {9, 1}, {10, 2}, {39, 2}, {40, 3}})
        EXPECT_EQ(CardUtility::GetLv(exp), level) << exp;
    for (int level = 1; level <= 90; ++level) {
        EXPECT_EQ(CardUtility::GetLv(CardUtility::GetTotalExp(level)), level);
        // GetTotalExp() must be the lowest number of points that reaches a level, so one point
        // less falls back to the level before.
        if (level > 1) EXPECT_EQ(CardUtility::GetLv(CardUtility::GetTotalExp(level) - 1), level - 1);
    }
}

TEST(StoredSorts, KeepTheirDirection) {
    using Lumeth::StoredSort;
    // The sign holds the direction: positive numbers are descending and negative ones ascending.
    // This leaves 0 without a meaning, so it reads as no value, as does 13, which is past the last
    // sort type.
    EXPECT_EQ((StoredSort{SortType::TotalAppeal, true}.Number()), 1);
    const auto dance = StoredSort::Read(-3);
    ASSERT_TRUE(dance);
    EXPECT_EQ(dance->type, SortType::Dance);
    EXPECT_FALSE(dance->isDesc);
    EXPECT_EQ(StoredSort::Read(12)->type, SortType::Default);
    EXPECT_FALSE(StoredSort::Read(0));
    EXPECT_FALSE(StoredSort::Read(13));
}

TEST_F(CardLists, CostumesByReleaseAndKind) {
    auto& idol = idols->idol_list.emplace_back();
    idol.mst_idol_id = 1;
    idol.idol_type = Connection::IdolType::Fairy;
    const auto add = [&](int id, int sort, const char* date) {
        idol.costume_list.push_back({.mst_costume_id = id, .mst_idol_id = 1, .resource_id = "c", .sort_id = sort, .release_date = date});
    };
    // By release the order is 3, 1, 2, and by sort_id (40, 1001, 3002) it is 2, 1, 3. The
    // descending order by sort_id thus gives the same "312" as the default, though by another
    // rule.
    add(1, 1001, "2021-01-01T00:00:00+0000");
    add(2, 40, "");  // without a date, it counts as the newest
    add(3, 3002, "2020-01-01T00:00:00+0000");
    CostumeIconParamList costumes;
    for (const auto& costume : idol.costume_list) costumes.CostumeParams.emplace_back(costume);
    const auto order = [&] {
        std::string all;
        for (const CostumeParam& costume : costumes.GetParams()) all += std::to_string(costume.CostumeID);
        return all;
    };
    EXPECT_EQ(order(), "312");
    costumes.IsSortDefault = false;
    EXPECT_EQ(order(), "213");
    costumes.IsDesc = true;
    EXPECT_EQ(order(), "312");
    costumes.FilterCategory = 2;
    EXPECT_EQ(order(), "3");
    // The costumes belong to a Fairy idol, so this filter leaves none, even though costume 3 still
    // passes the category filter.
    costumes.FilterType = FilterType::Princess;
    EXPECT_EQ(order(), "");

    // A card wears its bonus costume at its highest master rank, and otherwise its own costume. Without either, it wears the idol's.
    CardStatus card;
    card.mst_idol_id = 1;
    card.mst_costume_id = 3;
    // Rank 0 must lie below the highest rank, or the card would already count as being at its
    // highest.
    card.master_rank_max = 4;
    EXPECT_EQ(CostumeUtility::GetCardDefaultStatus(card)->mst_costume_id, 3);
    card.bonus_costume_id = 2;
    card.master_rank = 4;
    EXPECT_EQ(CostumeUtility::GetCardDefaultStatus(card)->mst_costume_id, 2);
    // Clears both costume ids, so only the idol is left to decide. The highest rank is set again
    // for the same reason as above.
    card = {.mst_idol_id = 1};
    card.master_rank_max = 4;
    EXPECT_EQ(CostumeUtility::GetCardDefaultStatus(card)->mst_costume_id, 1);
}

}  // namespace

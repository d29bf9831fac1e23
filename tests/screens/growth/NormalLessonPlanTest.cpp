/*
 * Checks how spending tickets on a card is previewed, limited and recommended, without opening a
 * screen. The fixture keeps the card, the rules, the tickets and the money as plain fields; a test
 * changes them and asks a fresh plan again. The chosen counts travel through UseVal: previews and
 * limits read it from the tickets, and a recommendation writes it back there.
 */
#include "screens/growth/NormalLessonPlan.h"

#include "catalog/CardUtility.h"
#include "tests/scenes/ServerScene.h"

using namespace Ovra;
using Lumeth::LessonItemInfo;
using Lumeth::NormalLessonPlan;
using Ovra::Connection::CardStatus;
using Ovra::Connection::GameSetting;
using Ovra::Connection::Rarity;

struct LessonPlans : ServerScene {
    void SetUp() override {
        ServerScene::SetUp();
        Finish(ConnectionUtility::MakeCache(Connection::Connection::MakeCacheFlag::All, true, true, 3));
        card.rarity = Rarity::R;
        card.level = 1;
        card.level_max = 10;
        card.skill_level = 1;
        card.skill_level_max = 5;
        // An R card needs 40 points for skill level 2, so four of the second kind, with 10 points
        // each, are enough.
        rules.lesson_skill_level_up_config_list = {{.skill_level = 2, .rarity = Rarity::R, .value = 40}};
        // The price goes by the ticket's mst_item_id: 100 for kind 200 and 500 for kind 202.
        rules.lesson_money_config_list = {
            {.rarity = Rarity::N, .money = 100, .mst_item_id = 200},
            {.rarity = Rarity::SR, .money = 500, .mst_item_id = 202},
        };
        tickets = {Ticket(200, 30, 100, 0), Ticket(202, 30, 200, 10)};
        // The exp of the card's last level. The tests place card.exp relative to it, so they don't
        // depend on the level table.
        last = CardUtility::GetTotalExp(card.level_max);
    }
    static LessonItemInfo Ticket(int id, int amount, int exp, int points) {
        LessonItemInfo ticket;
        ticket.Status.mst_item_id = id;
        ticket.Status.amount = amount;
        ticket.Status.value1 = exp;
        ticket.Status.value2 = points;
        return ticket;
    }
    // The plan works on the fixture's own tickets, so what Recommend sets can be read from them
    // afterwards.
    NormalLessonPlan Plan() { return {card, rules, tickets, money}; }

    CardStatus card;
    GameSetting rules;
    std::vector<LessonItemInfo> tickets;  // the first kind gives 100 exp, the second 200 exp and 10 points for the skill
    int last = 0, money = 100'000;
};

TEST_F(LessonPlans, TellWhatTicketsDo) {
    EXPECT_EQ(Plan().Preview().exp, 0);
    EXPECT_EQ(Plan().Preview().skillPercent, 0);

    tickets[0].UseVal = 1;
    tickets[1].UseVal = 3;
    NormalLessonPlan::Result result = Plan().Preview();
    // 100 + 3 * 200 exp cost 100 + 3 * 500, and 3 * 10 of the 40 points are 75 percent.
    EXPECT_EQ(result.exp, 700);
    EXPECT_EQ(result.cost, 1600);
    EXPECT_EQ(result.skillPercent, 75);
    EXPECT_EQ(result.level, CardUtility::GetLv(700));
    EXPECT_EQ(result.next, CardUtility::GetTotalExp(result.level + 1) - 700);
    EXPECT_GE(result.progress, 0);
    EXPECT_LT(result.progress, 1);

    // Of the 700 exp one still fits, and 699 are lost.
    card.exp = last - 1;  // what exceeds the last level is lost
    result = Plan().Preview();
    EXPECT_EQ(result.level, card.level_max);
    EXPECT_EQ(result.next, 0);
    EXPECT_FLOAT_EQ(result.progress, 1);
    EXPECT_EQ(result.lost, 699);

    // Nine tickets bring 90 points where 40 are needed, so the percentage is capped.
    tickets[1].UseVal = 9;
    EXPECT_EQ(Plan().Preview().skillPercent, 100);
    card.skill_level = card.skill_level_max;
    EXPECT_EQ(Plan().Preview().skillPercent, 0);
    card.rarity = Rarity::N;
    EXPECT_LT(Plan().Preview().skillPercent, 0);  // N cards have no skill
}

TEST_F(LessonPlans, TakeNoMoreThanHelps) {
    card.exp = last - 150;
    // 150 exp are missing: one ticket of 100 falls short, so a second is allowed although half of
    // it is lost.
    EXPECT_EQ(Plan().GetMaxUseableItemVal(tickets[0]), 2);
    EXPECT_EQ(Plan().GetMaxUseableItemVal(tickets[1]), 4);  // the card's skill can still rise
    // Without the skill just the missing 150 exp count, and one ticket of 200 covers them.
    card.skill_level = card.skill_level_max;
    EXPECT_EQ(Plan().GetMaxUseableItemVal(tickets[1]), 1);
    card.exp = last;
    EXPECT_EQ(Plan().GetMaxUseableItemVal(tickets[0]), 0);

    card.exp = 0;
    card.level_max = 90;
    // Both kinds share one limit. The 15 tickets chosen here reduce what the other kind may take,
    // but not what their own kind may.
    tickets[0].UseVal = 15;
    EXPECT_EQ(Plan().GetMaxUseableItemVal(tickets[0]), NormalLessonPlan::MostTickets);
    EXPECT_EQ(Plan().GetMaxUseableItemVal(tickets[1]), NormalLessonPlan::MostTickets - 15);
    tickets[1].Status.amount = 3;
    EXPECT_EQ(Plan().GetMaxUseableItemVal(tickets[1]), 3);
}

TEST_F(LessonPlans, AreRecommended) {
    card.exp = last - 350;
    Plan().Recommend(false, true);  // the weakest tickets first, without those for the skill
    // 4 * 100 exp cover the missing 350.
    EXPECT_EQ(tickets[0].UseVal, 4);
    EXPECT_EQ(tickets[1].UseVal, 0);
    card.skill_level = card.skill_level_max;
    Plan().Recommend(true, false);  // the strongest first
    EXPECT_EQ(tickets[0].UseVal, 0);
    EXPECT_EQ(tickets[1].UseVal, 2);
    money = 700;  // enough for only one strong ticket, which costs 500
    Plan().Recommend(true, false);
    EXPECT_EQ(tickets[1].UseVal, 1);
    // The strong ticket leaves 200 money for two weak ones, and 200 + 2 * 100 exp still cover the
    // 350.
    EXPECT_EQ(tickets[0].UseVal, 2);

    // Three weak tickets give just 300 of the 1000 exp that are missing below.
    tickets = {Ticket(200, 3, 100, 0), Ticket(203, 9, 2000, 0)};
    card.exp = last - 1000;
    Plan().Recommend(false, false);  // a strong ticket is needed anyway, and is enough alone
    EXPECT_EQ(tickets[0].UseVal, 0);
    EXPECT_EQ(tickets[1].UseVal, 1);
    card.exp = last - 90;
    Plan().Recommend(true, false);  // a weak one is enough
    EXPECT_EQ(tickets[0].UseVal, 1);
    EXPECT_EQ(tickets[1].UseVal, 0);
}

/*
 * Checks the rules behind some item screens without opening them: how a drink is split up, which
 * birthdays are accepted, which lines a list of claimed presents gets and how dropped rewards are
 * sorted. The tests build their input by hand and call one function each. Only the presents need a
 * fixture, which comes from TableTest.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "catalog/purse/BirthDayRegistContent.h"
#include "catalog/purse/RecoverStamina.h"
#include "screens/items/DropReward.h"
#include "screens/items/PresentResultContents.h"
#include "tests/frame/Tables.h"

using namespace Ovra;

// What exceeds the stamina limit goes to the tickets, and what exceeds theirs is lost. With 60 at
// stamina 20, 40 fill the stamina and 20 become tickets. With 30 at 60 and 90 tickets, 10 become
// tickets and 20 are lost. Stamina that is already above its limit, as 70 is, gains 0 and not a
// negative amount.
TEST(RecoverStamina, FillsTheStaminaFirstThenTickets) {
    constexpr struct {
        int gain, vitality, tickets;  // the limit is 60 for stamina and 100 for tickets
        int stamina, more, lost;      // stamina and more: what is added to stamina and to tickets
    } cases[] = {{30, 20, 5, 30, 0, 0}, {60, 20, 5, 40, 20, 0}, {30, 60, 90, 0, 10, 20}, {30, 60, 100, 0, 0, 30}, {30, 70, 5, 0, 30, 0}};
    for (const auto& item : cases) {
        const auto preview = RecoverStamina::Preview::Of(item.gain, item.vitality, 60, item.tickets, 100);
        EXPECT_EQ(preview.vitalityGain, item.stamina) << item.gain << " at " << item.vitality;
        EXPECT_EQ(preview.ticketGain, item.more) << item.gain << " at " << item.vitality;
        EXPECT_EQ(preview.lost, item.lost) << item.gain << " at " << item.vitality;
    }
}

TEST(BirthDay, IsADayInThePast) {
    const DateTime today(2024, 3, 1);
    // The last one is both a leap day and the day before today.
    for (const char* fine : {"20000229", "19980425", "20240229"}) EXPECT_TRUE(BirthDayRegistContent::_CheckInputText(fine, today)) << fine;
    // Besides a wrong length or a letter, this rejects days that don't exist (April 31, and
    // February 29 in 2001), the day after today and a year too far back.
    for (const char* wrong : {"", "1998425", "19980431", "20010229", "20240302", "18000101", "1998042a", "199804250"})
        EXPECT_FALSE(BirthDayRegistContent::_CheckInputText(wrong, today)) << wrong;
}

struct Presents : TableTest {};

TEST_F(Presents, NoneIsLeftOutWhenAllAreClaimed) {
    MakeTexts("");
    std::vector<Connection::PresentStatus> presents;
    const auto add = [&](Connection::PresentType kind, Connection::ItemType item = {}) {
        Connection::PresentStatus& present = presents.emplace_back();
        present.present_type = kind;
        present.item.item_type = item;
        present.item.mst_item_id = int(presents.size());
        present.amount = 1;
    };
    using Connection::ItemType, Connection::PresentType;
    // Goes through the enum up to Num, so a kind of item that is added later is tested without a
    // change here.
    for (int item = int(ItemType::Jewel); item < int(ItemType::Num); ++item) add(PresentType::Item, ItemType(item));
    for (const PresentType kind : {PresentType::Card, PresentType::Achievement, PresentType::Costume}) add(kind);
    EXPECT_EQ(ReceiveAllItemContent::Lines(presents).size(), presents.size());
}

TEST(DropReward, ShowsCardsThenCostumesThenItems) {
    using Connection::DropRewardBoxStatus;
    using Connection::RewardType;
    // Sets one of the three ids and leaves the others at 0, so that their sum below is the id of
    // the reward.
    const auto box = [](RewardType type, int id, bool isNew = false) {
        DropRewardBoxStatus box;
        auto& item = box.drop_reward_item;
        item.reward_type = type;
        (type == RewardType::Card ? item.mst_card_id : type == RewardType::Costume ? item.mst_costume_id : item.mst_item_id) = id;
        item.is_new = isNew;
        return box;
    };
    std::vector boxes{box(RewardType::Item, 31), box(RewardType::Card, 7),       box(RewardType::Costume, 2),
                      box(RewardType::Item, 11), box(RewardType::Card, 7, true), box(RewardType::Card, 3)};
    // Card 7 comes in twice, the new one second. A stable sort would keep that order if the two
    // compared equal, so the expected "7new 7" shows that the comparison itself puts new cards
    // first.
    std::ranges::stable_sort(boxes, [](auto& a, auto& b) { return Lumeth::DropReward::CompareByID(a, b) < 0; });
    std::string order;
    for (const auto& [item, substitutes, group] : boxes)
        order += std::to_string(item.mst_card_id + item.mst_costume_id + item.mst_item_id) + (item.is_new ? "new " : " ");
    EXPECT_EQ(order, "3 7new 7 2 11 31 ");
}

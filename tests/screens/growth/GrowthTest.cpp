/*
 * Checks which cards the awakening screen lists and how a started job is kept. The first test
 * passes cards, items and recipes straight to List and needs no scene. The second writes a job
 * into the preferences, reads it back as another player, after damage and after a deletion, and so
 * depends on the order of its steps.
 */
#include "catalog/JobUtility.h"
#include "frame/data/PlayerPrefsKey.h"
#include "screens/growth/IdolAwakeningView.h"
#include "session/GameData.h"
#include "tests/scenes/ServerScene.h"
#include "wire/Cards.h"

using namespace Ovra;
using namespace Ovra::Lumeth;
using Connection::AwakeningConfig;
using Connection::CardStatus;
using Connection::IdolType;
using Connection::ItemStatus;
using Connection::Rarity;

TEST(Awakening, ListsCardsWhoseItemsAreKnown) {
    const auto card = [](int id, Rarity rarity, int gauge, bool isAwakened = false) {
        CardStatus card;
        card.mst_card_id = id;
        card.rarity = rarity;
        card.idol_type = IdolType::Fairy;
        card.awakening_gauge = gauge;
        card.awakening_gauge_max = 100;
        card.is_awakened = isAwakened;
        return card;
    };
    const auto item = [](int id, int amount) {
        ItemStatus item;
        item.mst_item_id = id;
        item.amount = amount;
        return item;
    };
    // Each card tests one condition: 1 lacks a point of its gauge, 2 has everything, 3 needs three
    // of item 32 but finds two. Card 4 needs the item 99, which isn't in the list, 5 is awakened
    // already, and 6 has a recipe only for another type.
    const std::vector cards{card(1, Rarity::N, 99),   card(2, Rarity::N, 100),       card(3, Rarity::R, 100),
                            card(4, Rarity::SR, 100), card(5, Rarity::N, 100, true), card(6, Rarity::SSR, 100)};
    const std::vector items{item(31, 5), item(32, 2)};
    const std::vector recipes{AwakeningConfig{.rarity = Rarity::N, .idol_type = IdolType::Fairy, .required_item_list = {{31, 5}}},
                              AwakeningConfig{.rarity = Rarity::R, .idol_type = IdolType::Fairy, .required_item_list = {{31, 5}, {32, 3}}},
                              AwakeningConfig{.rarity = Rarity::SR, .idol_type = IdolType::Fairy, .required_item_list = {{31, 1}, {99, 1}}},
                              AwakeningConfig{.rarity = Rarity::SSR, .idol_type = IdolType::Angel, .required_item_list = {{31, 1}}}};
    std::string found;
    for (const auto& info : IdolAwakeningView::List(cards, items, recipes))
        found += Format("{0}{1} ", info.CardStatus.mst_card_id, info.EnableAwakeningFlg ? " is ready;" : " waits;");
    // The first three are listed, ready or not, with the R card before the N cards; cards 4 to 6
    // don't appear at all.
    EXPECT_EQ(found, "3 waits; 2 is ready; 1 waits; ");
}

struct Jobs : ServerScene {};

TEST_F(Jobs, AreTakenUpAgain) {
    EXPECT_FALSE(JobUtility::GetJobStartData());
    LumethADVScenario ticket;
    ticket.JobMstId = 3;
    ticket.ScenarioType = CommuScenarioType::JobText;
    ticket.scenarioFileName = "job_text_005rin_1";
    ticket.bJobChance = true;
    ticket.JobStoryScenarioID = "job_story_005rin_1";
    ticket.token = "job-17";
    JobUtility::SetJobSetting(ticket);
    const auto kept = JobUtility::GetJobStartData();
    ASSERT_TRUE(kept);
    EXPECT_EQ(kept->JobMstId, 3);
    EXPECT_EQ(kept->ScenarioType, CommuScenarioType::JobText);
    EXPECT_EQ(kept->scenarioFileName, ticket.scenarioFileName);
    EXPECT_TRUE(kept->bJobChance);
    EXPECT_EQ(kept->JobStoryScenarioID, ticket.JobStoryScenarioID);
    EXPECT_EQ(kept->token, "job-17");

    // Remembers the account before Register puts another one in its place, as the way back leads
    // through these two values.
    const auto [user, secret] = ConnectionUtility::StoredAccount();
    Register();
    EXPECT_FALSE(JobUtility::GetJobStartData());  // the stored job belongs to another player
    ConnectionUtility::StoreAccount(user, secret);
    // The job was only hidden from the other player, not deleted.
    EXPECT_TRUE(JobUtility::GetJobStartData());

    // A text that can't be parsed counts as no job and must not stop the game.
    Preferences::SetString(PlayerPrefsKey::JobStartData, "{broken");
    EXPECT_FALSE(JobUtility::GetJobStartData());
    JobUtility::SetJobSetting(ticket);
    JobUtility::DeleteJobSetting();
    // Reads the preferences again from where they are stored, so a deletion that had happened only
    // in memory would bring the job back.
    Preferences::Reload();  // as after a power cut
    EXPECT_FALSE(JobUtility::GetJobStartData());
}

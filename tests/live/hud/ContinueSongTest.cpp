// The offer to continue when life has run out, and the measuring of the player's delay.
#include "catalog/ItemUtility.h"
#include "frame/data/TimeUtility.h"
#include "live/core/PlayLog.h"
#include "live/hud/ContinueSong.h"
#include "live/hud/LivePopups.h"
#include "live/hud/TimingAdjustResultContent.h"
#include "tests/scenes/ServerScene.h"
#include "wire/Account.h"
#include "wire/Lives.h"

using namespace Ovra;

namespace {

constexpr const char *Past = "2020-01-01T00:00:00+0000", *Past2 = "2020-02-01T00:00:00+0000", *Future = "2090-01-01T00:00:00+0000";

TEST(ContinuePrice, TheOneThatHoldsNow) {
    using Prices = std::vector<Connection::RequireJewel>;
    const struct {
        Prices prices;
        std::optional<int> price;
    } cases[] = {{{}, {}}, {{{50, Past, Past2}}, 50}, {{{50, Past, Past2}, {30, Past2, Future}}, 30}, {{{50, Past, Future}, {30, Past, Future}}, 50}};
    // The moment is fixed in 2025, after Past2 and before Future, so the cases don't depend on
    // today's date. A price that has run out still applies if it's the sole one, but gives way to
    // a current one. Of two current prices, the first in the list wins.
    for (const auto& [prices, price] : cases) EXPECT_EQ(ContinueSong::PriceAt(prices, TimeUtility::GetDateTime("2025-01-01T00:00:00+0000")), price);
}

TEST(CalibrationSteps, OfMilliseconds) {
    // A step is a sixtieth of a second, rounded to the nearest: 55 ms are 3.3 steps and give 3,
    // -508 ms are -30.48 and give -30. 510 ms are 30.6, which would round to 31, and that gives no
    // result, as does a delay that isn't a number.
    const std::pair<float, std::optional<int>> cases[] = {{55, 3}, {-508, -30}, {510, {}}, {std::nanf(""), {}}, {-8, 0}};
    for (const auto& [delay, steps] : cases) EXPECT_EQ(Live::CalibrationResultPopup::StepsOf(delay), steps) << delay;
}

struct Continues : ServerScene {
    void SetUp() override {
        ServerScene::SetUp();
        Finish(ConnectionUtility::MakeCache(Connection::Connection::MakeCacheFlag::All, true, true, 1));
    }
    // Answers one popup after the other, and returns the outcome.
    std::string Run(std::vector<PopupAnswer> answers, int count = 1) {
        std::string outcome;
        // The callback writes into a local variable, so the wait below must last until the routine
        // has ended. An empty outcome means that it didn't end within 3000 frames.
        ConnectionManager::Instance()->StartRoutine(ContinueSong::Run(count, [&](bool continued, bool error) {
            outcome = error ? "error" : continued ? "continued" : "given up";
        }));
        for (const PopupAnswer answer : answers) Answer(answer);
        for (int i = 0; i < 3000 && outcome.empty(); ++i) Frames(1);
        // The Answer below would otherwise hide the one of the base, which the tests use for
        // server replies.
        return outcome;
    }
    using ServerScene::Answer;
    // Waits for a popup to become active, closes it with the given answer as if a button had been
    // pressed, and waits until it is gone. Without that last wait, the next call could find the
    // same popup again.
    static void Answer(PopupAnswer answer) {
        const auto dialogs = Vyxo::Dialog::VyxoDialogSystem::Instance();
        for (int i = 0; i < 600 && !dialogs->GetForegroundDialog(Vyxo::Dialog::DialogStatus::Active); ++i) Frames(1);
        const auto dialog = dialogs->GetForegroundDialog(Vyxo::Dialog::DialogStatus::Active);
        ASSERT_TRUE(dialog);
        Cast<PopupBase>(dialog)->Hidden(answer);
        for (int i = 0; i < 600 && dialog; ++i) Frames(1);
    }
};

TEST_F(Continues, OfferedUntilPaidOrGivenUp) {
    using enum PopupAnswer;
    // Declining takes two answers: Cancel refuses the offer, and Ok confirms giving up.
    EXPECT_EQ(Run({Cancel, Ok}), "given up");
    Answer<Connection::StartSongReply>(Server().StartSong({.unit_num = 1, .mst_song_id = 1, .course = Connection::LiveCourse::TwoMixHorizontal}));
    const int jewels = ItemUtility::GetQuilvarJewelAmount();
    // Cancel at the confirmation leads back to the offer, which Ok then accepts.
    EXPECT_EQ(Run({Cancel, Cancel, Ok}), "continued");
    EXPECT_LT(ItemUtility::GetQuilvarJewelAmount(), jewels);

    Connection::Connection::Instance()->GetJewelFromCache()->jewel = {};
    // Ok without jewels leads to the shop question. Refusing that returns to the offer, which is
    // then declined and confirmed as before.
    EXPECT_EQ(Run({Ok, Cancel, Cancel, Ok}), "given up");  // the player could buy jewels, but doesn't
}

TEST_F(Continues, WhoTapsOnWhenLifeRunsOutPaysNothing) {
    Answer<Connection::StartSongReply>(Server().StartSong({.unit_num = 1, .mst_song_id = 1, .course = Connection::LiveCourse::TwoMixHorizontal}));
    const int jewels = ItemUtility::GetQuilvarJewelAmount();
    ConnectionManager::Instance()->StartRoutine(ContinueSong::Run(1, [](bool, bool) {}));
    const auto tapFor = [](int frames) {
        for (int i = 0; i < frames; ++i) {
            Frames(1);
            // One tap every eight frames imitates a player who is still hitting notes when the
            // popup appears.
            if (auto* popup = Scenes::FindFirst<CommonPopupWindow>(); popup && i % 8 == 0) popup->OnClickButton(1);
        }
    };
    // Taps during the first 60 frames must not buy anything. The same tapping kept up for 120 more
    // does, so the button isn't dead for good.
    tapFor(60);
    EXPECT_EQ(ItemUtility::GetQuilvarJewelAmount(), jewels);
    tapFor(120);
    EXPECT_LT(ItemUtility::GetQuilvarJewelAmount(), jewels);
}

TEST_F(Continues, ALostConnectionCostsNeitherTheLiveNorJewelsTwice) {
    constexpr PopupAnswer TryAgain{200};
    Answer<Connection::StartSongReply>(Server().StartSong({.unit_num = 1, .mst_song_id = 1, .course = Connection::LiveCourse::TwoMixHorizontal}));
    const int jewels = ItemUtility::GetQuilvarJewelAmount();
    ASSERT_TRUE(server->Order("fail LiveService.ContinueSong drop"));  // the call never arrives
    // Nothing was charged for the dropped call, so trying again pays once. The difference gives
    // the price for the checks below.
    EXPECT_EQ(Run({PopupAnswer::Ok, TryAgain}), "continued");
    const int price = jewels - ItemUtility::GetQuilvarJewelAmount();
    EXPECT_GT(price, 0);
    ASSERT_TRUE(server->Order("fail LiveService.ContinueSong lost"));  // only the answer is lost
    // Here the server has already charged when the answer is lost. The second try must be
    // recognised as the same continue, so the total is two prices and not three.
    EXPECT_EQ(Run({PopupAnswer::Ok, TryAgain}, 2), "continued");
    EXPECT_EQ(ItemUtility::GetQuilvarJewelAmount(), jewels - 2 * price);

    Live::PlayLog::SetRecovery(2);  // the live was interrupted before the answer came
    // No answers are passed, so a popup would leave the routine waiting and the outcome empty. The
    // recovery mark is used up by this, as the last check shows.
    EXPECT_EQ(Run({}, 2), "continued") << "she isn't asked again";
    EXPECT_EQ(ItemUtility::GetQuilvarJewelAmount(), jewels - 2 * price);
    EXPECT_EQ(Live::PlayLog::GetRecovery(), 0);
}

TEST_F(Continues, ADelayIsHandedOverBeforeItIsApplied) {
    std::string told;
    Live::CalibrationResultPopup::Create(
        3, 0, [&](Live::DialogResult result) { told += result == Live::DialogResult::CalibrationApplyAndEnd ? "apply" : "other"; },
        [&](int steps) { told += std::to_string(steps) + " "; });
    Frames(60);
    auto* content = Scenes::FindFirst<TimingAdjustResultContent>();
    ASSERT_TRUE(content);
    // The content starts with the 3 steps given to Create. Moving it to 4 reports nothing yet.
    EXPECT_EQ(content->GetSlicerValue(), 3);
    content->OnAddSlicerValue(1);
    EXPECT_EQ(told, "");
    Answer(PopupAnswer::Ok);
    // The steps arrive first and the result second, so whoever handles the result already knows
    // the new value.
    EXPECT_EQ(told, "4 apply");
}

}  // namespace

/*
 * Checks the calculations behind the results screens by calling them directly, without opening a
 * screen. A play result becomes the arguments sent to the server, two states of a song are
 * compared for what has opened, and static functions choose quarters, voice labels and ranks. The
 * tutorial's reply is built from a local result and the live's setting instead of coming from a
 * server.
 */
#include <gtest/gtest.h>

#include "screens/results/LiveReport.h"
#include "screens/results/LiveResultIdolStatus.h"
#include "screens/results/LiveResultSongReward.h"
#include "screens/results/TutorialLiveResultView.h"
#include "session/LiveSceneParameter.h"

using namespace Ovra;
using namespace Ovra::Lumeth::LiveResult;
using namespace Ovra::Connection;

namespace {

TEST(LiveReport, TellsTheServerOfAFinishedLive) {
    Live::RhythmGameResultData result;
    result.score = 123456;
    result.rank = Live::ScoreRank::A;
    result.combo = 17;
    result.totalNotes = 25;
    result.evaluation = {1, 3, 2, 4, 5, 10, 7};  // miss, slow, fast, good, great, perfect, bombed
    result.playTime = 84;
    // The counts go out from perfect down to miss, but not as a plain reversal: slow (3) still
    // comes before fast (2), and the 7 bombed notes are left out.
    const auto args = FinishArgs<FinishSongArgs>(result, 31);
    EXPECT_EQ(args.count_list, (std::vector{10, 5, 4, 3, 2, 1}));
    EXPECT_EQ(args.score_rank, 4);
    EXPECT_EQ(args.combo, 17);
    EXPECT_EQ(args.max_combo, 25);  // the longest combo that the chart allows
    EXPECT_EQ(args.life, 31);
    EXPECT_TRUE(args.sp_appeal_success);  // there was no special appeal that could fail

    result.specialAppealResult = Live::SpecialAppealResult::Failed;
    EXPECT_FALSE(FinishArgs<FinishRehearsalArgs>(result, 0).sp_appeal_success);
    // Leaving a live reports no score and no counts, although the result still holds 123456
    // points. The time played is kept.
    const auto left = BreakArgs<BreakSongArgs>(result, 31);
    EXPECT_EQ(left.score, 0);
    EXPECT_TRUE(left.count_list.empty());
    EXPECT_EQ(left.seconds, 84);
}

TEST(LiveReport, FindsWhatIsNew) {
    SongStatus before, after;
    before.released_course_list = {1, 2};
    after.released_course_list = {5, 2, 1, 4};
    after.is_released_horizontal_mv = after.is_released_vertical_mv = true;
    Releases releases = FindReleases(before, after);
    // What is left keeps the order of the later list, so 5 stays before 4.
    EXPECT_EQ(releases.courses, (std::vector{5, 4}));
    EXPECT_TRUE(releases.horizontalMV);
    // Both videos are released in `after`, but the vertical one counts as new only if the
    // horizontal one was there before.
    EXPECT_FALSE(releases.verticalMV);
    before.is_released_horizontal_mv = true;
    EXPECT_TRUE(FindReleases(before, after).verticalMV);
}

TEST(LiveResult, SpeaksOfTheHighestQuarterPassed) {
    // From 10 to 80 of 100 passes 25, 50 and 75, and the highest is returned. Landing on a quarter
    // is enough (75 of 150 is 50), reaching the maximum gives 0, and so does a maximum of 0.
    const struct {
        int begin, end, max, quarter;
    } cases[] = {{10, 20, 100, 0},  {10, 40, 100, 25}, {20, 45, 100, 25}, {30, 60, 100, 50},
                 {10, 80, 100, 75}, {75, 100, 100, 0}, {0, 75, 150, 50},  {0, 0, 0, 0}};
    for (const auto& one : cases)
        EXPECT_EQ(LiveResultIdolStatus::PassedQuarter(one.begin, one.end, one.max), one.quarter) << one.begin << " to " << one.end;
}

TEST(LiveResult, SpeaksOfTheLastMasteryThatRose) {
    using Panel = LiveResultSongReward;
    EXPECT_FALSE(Panel::HasRisen({}));
    EXPECT_EQ(Panel::VoiceLabel({.after_score_rank = 4}), "result_stamp_score_001");
    EXPECT_EQ(Panel::VoiceLabel({.after_score_rank = 4, .after_clear_rank = 1}), "result_stamp_times_002");
}

TEST(TutorialLiveResult, RanksScoresAndCombos) {
    const auto rank = TutorialLiveResultView::CalcPlayRank;
    EXPECT_EQ(rank(9'999), LivePlayRank::None);
    EXPECT_EQ(rank(10'000), LivePlayRank::D);
    EXPECT_EQ(rank(89'999), LivePlayRank::A);
    EXPECT_EQ(rank(90'000), LivePlayRank::S);

    Live::RhythmGameResultData result;
    Live::LiveSceneParameterData setting;
    setting.numIdol = 3;
    setting.idolIds = {7, 8, 9};
    result.totalNotes = 108;
    result.combo = 107;
    FinishSongReply reply = TutorialLiveResultView::MakeReply(result, setting);
    // One note short of 108 still earns combo rank 3, while a full combo needs `combo` to equal
    // `totalNotes`.
    EXPECT_EQ(reply.combo_rank, 3);
    EXPECT_FALSE(reply.is_full_combo);
    ASSERT_EQ(reply.result_idol_list.size(), 3u);
    EXPECT_EQ(reply.result_idol_list[2].mst_idol_id, 9);
    EXPECT_EQ(reply.awake_gauge_total, 8 + 4 + 4);
    result.combo = 108;
    EXPECT_TRUE(TutorialLiveResultView::MakeReply(result, setting).is_full_combo);
}

}  // namespace

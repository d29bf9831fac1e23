/*
 * Checks points, combo, life and skills by calling the rig's managers directly, without fingers or
 * frames. Judgements are handed to ScoreMgr and LifeMgr as if a note had just been judged. Both
 * were given the same SkillMgr in Start, so an active skill changes what they do. Skills become
 * active through OnUpdate, which depends on the time passed in, or through ReplaySkill, which
 * names them. The expected numbers rest on the rig's appeal of 10000, life of 300 and song level
 * of 10.
 */
#include "live/core/RhythmGameResult.h"
#include "standin/LiveRules.h"
#include "tests/live/core/LiveRig.h"

namespace Ovra::Live {

namespace {

// With these defaults a skill fires for certain in each second and lasts for 5, so one OnUpdate is
// enough to activate it.
struct SkillData {
    SkillType type;
    SkillMgr::EvaluationCondition condition = SkillMgr::EvaluationCondition::All;
    int value = 0, interval = 1, duration = 5, probability = 100;
};
SkillMgr::Card MakeCard(const std::vector<SkillData>& skills) {
    SkillMgr::Card card;
    for (const SkillData& skill : skills) {
        auto& added = card.status.card_skill_list.emplace_back();
        added.effect_id = int(skill.type);
        added.evaluation = int(skill.condition);
        added.value = skill.value;
        added.interval = skill.interval;
        added.duration = skill.duration;
        added.probability = skill.probability;
    }
    return card;
}
// One note a second in lane 0, beginning at time 0.
std::vector<EventNoteData> Taps(int count) {
    std::vector<EventNoteData> notes;
    for (int i = 0; i < count; ++i) notes.push_back(MakeNote(1, i, 0));
    return notes;
}

}  // namespace

TEST(Score, APerfectPlayIsWorthTheLevelTimesTheAppeal) {
    LiveRig rig(2);
    // As the server sends them.
    std::ranges::copy(StandIn::ScoreThresholds({.level = 10, .appeal = 10000}), rig.param->rhythmGameData.rankThreshold.begin());
    rig.Start(MakeChart(Taps(100)));
    int given = 0;
    for (int i = 0; i < 100; ++i) given += rig.score.Calculate(0, Evaluation::PERFECT, EventNoteData::SMALL);
    // Level 10 has the factor 2.15, and 2.15 * 10000 = 21500.
    EXPECT_NEAR(rig.score.score(), 21500, 1);
    // Each of the 100 returned values may lack up to one point, hence the wider tolerance.
    EXPECT_NEAR(given, 21500, 100);  // Calculate returns a note's points rounded down, but adds them to the score exactly
    EXPECT_TRUE(rig.score.IsFullCombo(true));
    EXPECT_EQ(rig.score.GetRank(), ScoreRank::S);
}

TEST(Score, HoldsCountTwiceAndPayByTheSecond) {
    LiveRig rig(2);
    rig.Start(MakeChart({MakeNote(1, 1, 0, EventNoteData::HOLD, 2), MakeNote(1, 4, 0, EventNoteData::LARGE)}));
    // A hold counts at its start and at its end, the large note once.
    EXPECT_EQ(rig.score.totalCountFromFumen(), 3);
    // Too few notes for a combo bonus. Weights of the base score: 1 for each end of the hold, 2 for each of its 2 seconds, 2 for the large note.
    const float cost = 2.15f * 0.7f / 8 * 10000;
    EXPECT_NEAR(rig.score.Calculate(0, Evaluation::PERFECT, EventNoteData::HOLD), cost, 1);
    // From second 1 to 2.5 are 1.5 seconds, at a weight of 2 a second: 3 times the cost. The later
    // time comes first, and a reversed pair gives 0, as checked below.
    EXPECT_NEAR(rig.score.CalculateHold(2.5, 1), cost * 3, 1);
    // The large note weighs 2, but GOOD pays half, which leaves the cost once.
    EXPECT_NEAR(rig.score.Calculate(0, Evaluation::GOOD, EventNoteData::LARGE), cost, 1);
    EXPECT_EQ(rig.score.combo(), 2);
    EXPECT_EQ(rig.score.CalculateHold(1, 2), 0);
    // Two of three judgements are in. The combo is unbroken so far, which is enough for false, but
    // true also asks for the whole chart.
    EXPECT_FALSE(rig.score.IsFullCombo(true));
    EXPECT_TRUE(rig.score.IsFullCombo(false));
}

TEST(Score, BadJudgementsBreakTheComboAndCostLife) {
    LiveRig rig(6, 2);
    rig.Start(MakeChart({MakeNote(37, 1, 0)}));
    for (int i = 0; i < 30; ++i) rig.score.Calculate(0, Evaluation::GREAT, 0);
    rig.score.Calculate(0, Evaluation::FAST, 0);
    EXPECT_EQ(rig.score.combo(), 0);
    EXPECT_EQ(rig.score.peakCombo(), 30);
    auto result = MakeAsset<RhythmGameResultData>();
    result->TakeScore(rig.score);
    EXPECT_EQ(result->combo, 30);
    // The array is indexed by Evaluation: one FAST at index 2 and thirty GREAT at index 4.
    EXPECT_EQ(result->evaluation, (std::array<int, 7>{0, 0, 1, 0, 30, 0, 0}));

    rig.life.EffectEvaluation(Evaluation::FAST);
    EXPECT_EQ(rig.life.life(), 285);
    // At this difficulty 15 misses use up the remaining 285, so they cost at least 19 each on
    // average. Life stops at 0 and doesn't become negative.
    for (int i = 0; i < 15; ++i) rig.life.EffectEvaluation(Evaluation::MISS);
    EXPECT_EQ(rig.life.life(), 0);
    EXPECT_FALSE(rig.life.IsAlive());
    rig.life.Recover(rig.life.lifeMax());
    EXPECT_EQ(rig.life.life(), 300);
}

TEST(Skills, FireInTheirSecondsAndRunOut) {
    LiveRig rig(2);
    // The second idol has no card. The third card's interval is 0, so it must not fire: its 30
    // percent would turn the expected 120 into 130.
    rig.Start(MakeChart(Taps(2)), {MakeCard({{SkillType::ScoreUp, {}, 20, 7, 5}}), std::nullopt, MakeCard({{SkillType::ScoreUp, {}, 30, 0}})});
    // Skills may fire from second 2 to 20 and from 30 to 60. Of the multiples of 7, this leaves
    // out 21 and 28.
    rig.skills.SetEnableSchedule(2, 20, 30, 60);
    std::vector<int> fired;
    bool wasActive = false;
    for (double time = 0; time < 60; time += 0.05) {
        rig.skills.OnUpdate(time);
        const bool isActive = rig.skills.AdjustScore(100, Evaluation::PERFECT) == 120;
        if (isActive && !wasActive) fired.push_back(int(time));
        if (int(time) == 11 || int(time) == 12) EXPECT_EQ(isActive, time <= 12);  // the skill is active from second 7 for 5 seconds
        wasActive = isActive;
    }
    EXPECT_EQ(fired, (std::vector<int>{7, 14, 35, 42, 49, 56}));
}

TEST(Skills, TheStrongestOfAKindCounts) {
    using enum SkillMgr::EvaluationCondition;
    LiveRig rig(2);
    rig.Start(MakeChart(Taps(2)), {MakeCard({{SkillType::ScoreUp, OverGreat, 20}}), MakeCard({{SkillType::ScoreUp, Perfect, 30}}),
                                   MakeCard({{SkillType::JudgeRaising, NotBad}}), MakeCard({{SkillType::ComboContinue, NotBadAndMiss}}),
                                   MakeCard({{SkillType::LifeRecover, All, 9}})});
    rig.skills.OnUpdate(1);
    // Two skills apply to PERFECT, and the stronger one gives 130; their sum would give 150. For
    // GREAT only the one with 20 applies, and for GOOD neither.
    EXPECT_EQ(rig.skills.AdjustScore(100, Evaluation::PERFECT), 130);
    EXPECT_EQ(rig.skills.AdjustScore(100, Evaluation::GREAT), 120);
    EXPECT_EQ(rig.skills.AdjustScore(100, Evaluation::GOOD), 100);
    EXPECT_EQ(rig.skills.OverwriteEvaluation(Evaluation::SLOW), Evaluation::PERFECT);
    EXPECT_EQ(rig.skills.OverwriteEvaluation(Evaluation::GOOD), Evaluation::GOOD);
    rig.score.Calculate(1, Evaluation::MISS, 0);
    // The miss doesn't just keep the combo, it adds to it.
    EXPECT_EQ(rig.score.combo(), 1);
    rig.life.EffectEvaluation(Evaluation::MISS);  // the miss costs 10, the skill heals 9
    EXPECT_EQ(rig.life.life(), 299);

    // Skills that don't exist, which a damaged record may name, are ignored.
    rig.skills.SetMode(SkillMgr::Mode::Replay);
    // Idols and skills are counted from 0: this names a tenth idol, and the next line a 201st
    // skill of the second one.
    rig.skills.ReplaySkill(1, 9, 0, true);
    rig.skills.ReplaySkill(1, 1, 200, true);
    EXPECT_EQ(rig.skills.AdjustScore(100, Evaluation::PERFECT), 130);
}

TEST(Skills, AreSeenAgainWhenALiveGoesOn) {
    struct : GameDisplays {
        std::vector<std::pair<int, SkillType>> shown;
        void ShowSkill(int idol, SkillType skill) override { shown.emplace_back(idol, skill); }
    } displays;
    LiveRig rig(2);
    rig.Start(MakeChart(Taps(2)), {std::nullopt, MakeCard({{SkillType::ScoreUp}}), MakeCard({{SkillType::DamageGuard}})});
    // Start has connected the rig's own displays, so these must replace them afterwards. They are
    // declared before the rig and so outlive it.
    rig.skills.Init(displays, rig.sounds);
    rig.skills.SetMode(SkillMgr::Mode::Resume);
    rig.skills.ReplaySkill(1, 1, 0, true);
    rig.skills.ReplaySkill(1, 2, 0, true);
    // Ends the first skill again, so that only the other is still active when the mode changes and
    // the active skills are shown.
    rig.skills.ReplaySkill(2, 1, 0, false);
    EXPECT_TRUE(displays.shown.empty());
    rig.skills.SetMode(SkillMgr::Mode::Normal);
    EXPECT_EQ(displays.shown, (std::vector<std::pair<int, SkillType>>{{2, SkillType::DamageGuard}}));
}

TEST(Skills, HaveNoSecondChanceWhenALiveGoesOn) {
    LiveRig rig(2);
    rig.Start(MakeChart(Taps(2)), {MakeCard({{SkillType::DamageGuard}})});
    rig.skills.SetMode(SkillMgr::Mode::Resume);
    rig.skills.OnUpdate(7.2);
    // Second 7 has already passed in Resume mode. At 7.9 it is still the same second, so the skill
    // isn't tried, and its first chance is at 8.
    rig.skills.SetMode(SkillMgr::Mode::Normal);
    rig.skills.OnUpdate(7.9);
    EXPECT_FALSE(rig.skills.IsNoDamage());
    rig.skills.OnUpdate(8);
    EXPECT_TRUE(rig.skills.IsNoDamage());
}

}  // namespace Ovra::Live

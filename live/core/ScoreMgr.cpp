/*
 * Turns judgements and held time into points, combo and rank, and passes them on to the displays.
 * Init must come first because it wipes everything; SetParameter and SetScoreFactor then supply
 * the skills, the rank thresholds and the factors that fit the points to the chart. During play,
 * Calculate handles a judged note and CalculateHold a stretch of holding, and both end in Add.
 */
#include "live/core/ScoreMgr.h"

#include <algorithm>
#include <cmath>

#include "live/core/NoteMgr.h"
#include "live/core/SkillMgr.h"
#include "session/LiveSceneParameter.h"
#include "wire/LiveScore.h"

namespace Ovra::Live {

namespace {

constexpr float NoteCost[] = {1, 2, 1, 1, 1, 1, 1, 2, 10};  // by EventNoteData::Type
constexpr float HoldCostPerSecond = 2;
constexpr float BaseScoreRatio = 0.7f, ComboScoreRatio = 0.3f;
constexpr float EvalFactor[] = {0, 0.2f, 0.2f, 0.5f, 0.8f, 1, 1};  // miss, slow, fast, good, great, perfect, bombed
constexpr int MaxSongLevel = 30;
constexpr float MostPoints = 1e10f;  // larger values are computing errors
constexpr int HighestShownScore = 9999999;

struct ComboLevel {
    int combo;  // the level applies from this combo on
    float cost;
};
constexpr ComboLevel ComboLevels[] = {{0, 0}, {10, 1.0f}, {30, 1.3f}, {50, 1.6f}, {70, 1.8f}, {100, 2.0f}};
constexpr float ComboCost(int combo) {
    float cost = 0;
    for (const ComboLevel& level : ComboLevels)
        if (combo >= level.combo) cost = level.cost;
    return cost;
}

// A level outside 1 to 30 makes both song factors 0, so nothing scores.
float SongLevelFactor(int level) { return level >= 1 && level <= MaxSongLevel ? float(Connection::ScorePerAppeal(level)) : 0; }

// NaN fails both comparisons and so becomes 0 as well.
float Sound(float points) { return points >= 0 && points <= MostPoints ? points : 0; }

}  // namespace

void ScoreMgr::Init(GameDisplays& displays) {
    *this = {};
    displays_ = &displays;
}

void ScoreMgr::SetParameter(const LiveSceneParameterData& param, SkillMgr& skillMgr) {
    skillMgr_ = &skillMgr;
    rankThreshold_ = param.rhythmGameData.rankThreshold;
}

void ScoreMgr::SetScoreFactor(int songLv, const NoteMgr& noteMgr) {
    totalCountFromFumen_ = 0;
    float total = 0, bonusSum = 0;
    int number = 0;
    for (const EventNoteData* note : noteMgr.GetNoteAll()) {
        total += NoteCost[note->type];
        ++totalCountFromFumen_;
        if (note->IsHold()) {
            // A hold costs its start, its seconds and its end: with a type cost of 1 and 1.5 s,
            // that is 1 + 3 + 1 = 5. It also counts as two notes.
            total += HoldCostPerSecond * float(noteMgr.DurationToSec(note->absTime, note->duration));
            total += NoteCost[note->type];
            ++totalCountFromFumen_;
        }
        bonusSum += ComboCost(++number);
    }
    const float factor = SongLevelFactor(songLv);
    // Dividing by the chart's total cost keeps long charts from paying more than short ones of the
    // same level.
    baseSongFactor_ = total > 0 ? factor * BaseScoreRatio / total : 0;
    comboSongFactor_ = bonusSum > 0 ? factor * ComboScoreRatio / bonusSum : 0;  // 0: the chart has fewer than ten notes
}

int ScoreMgr::Calculate(double time, Evaluation eva, int noteType) {
    skillMgr_->OnUpdate(time);
    // Comes before Points, which reads combo_: the tenth good note in a row already earns the
    // bonus for 10.
    CountCombo(eva);
    const float points = Sound(Points(skillMgr_->GetAppeal(), eva, noteType));
    displays_->SetEvaluation(eva, int(points));
    Add(points, false);
    return int(points);
}

int ScoreMgr::CalculateHold(double time, double prevTime) {
    skillMgr_->OnUpdate(time);
    // Pays for the time since the last payment, so the caller must pass on where it stopped. Half
    // a second is worth one unit of cost.
    float points = Sound(float(skillMgr_->GetAppeal()) * baseSongFactor_ * float(time - prevTime) * HoldCostPerSecond);
    points = skillMgr_->AdjustScore(points, Evaluation::PERFECT);
    Add(points, true);
    return int(points);
}

float ScoreMgr::Points(int appeal, Evaluation eva, int noteType) const {
    const float base = float(appeal) * baseSongFactor_ * NoteCost[noteType] * EvalFactor[int(eva)];
    const float bonus = float(appeal) * comboSongFactor_ * ComboCost(combo_);
    return skillMgr_->AdjustScore(base, eva) + skillMgr_->AdjustComboBonus(bonus);
}

void ScoreMgr::Add(float val, bool isHold) {
    score_ += val;
    const int shown = int(std::clamp(score_, 0.0f, float(HighestShownScore)));
    const bool isRanked = std::ranges::any_of(rankThreshold_, [](auto threshold) { return threshold > 0; });  // rehearsals have no ranks
    // Goes from the highest rank down and stops at the first threshold reached. If none is
    // reached, rank_ stays as it was.
    for (int rank = int(rankThreshold_.size()) - 1; isRanked && rank >= 0; --rank)
        if (rankThreshold_[rank] <= shown) {
            rank_ = ScoreRank(rank);
            break;
        }
    displays_->SetScore(shown, rank_, isHold);
}

void ScoreMgr::CountCombo(Evaluation eva) {
    ++counts_[int(eva)];
    ++totalCount_;
    const bool isGood = eva >= Evaluation::GOOD && eva <= Evaluation::BOMBED;
    // A skill can save the combo after a poor judgement, and that note then raises it too.
    combo_ = isGood || skillMgr_->IsComboContinue(eva) ? combo_ + 1 : 0;
    peakCombo_ = std::max(peakCombo_, combo_);
    displays_->SetCombo(combo_);
}

// Without `all`, the notes judged so far are enough: after 50 good ones of 200 it's true, with
// `all` it's false. A bombed note rules it out either way.
bool ScoreMgr::IsFullCombo(bool all) const { return count(Evaluation::BOMBED) == 0 && peakCombo_ >= (all ? totalCountFromFumen_ : totalCount_); }

}  // namespace Ovra::Live

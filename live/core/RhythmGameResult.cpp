/*
 * Clears the result of a live and copies the final counts from its ScoreMgr.
 */
#include "live/core/RhythmGameResult.h"

#include "live/core/ScoreMgr.h"

DESCRIBE(Ovra::Live::RhythmGameResultData,
         FIELDS(songLv, score, rank, evaluation, combo, isFullCombo, isRetired, specialAppealResult, totalNotes, playTime, song))
DESCRIBE(Ovra::Live::RhythmGameResult, FIELDS(data))

namespace Ovra::Live {

void RhythmGameResultData::Reset() {
    songLv = score = combo = totalNotes = playTime = 0;
    rank = ScoreRank::E;
    evaluation = {};
    isFullCombo = isRetired = false;
    specialAppealResult = SpecialAppealResult::None;
    song = {};
}

void RhythmGameResultData::TakeScore(const ScoreMgr& scoreMgr) {
    score = int(scoreMgr.score());
    rank = scoreMgr.GetRank();
    combo = scoreMgr.peakCombo();
    for (int eva = 0; eva <= int(Evaluation::PERFECT); ++eva) evaluation[eva] = scoreMgr.count(Evaluation(eva));
    // The loop stops at PERFECT, so bombed notes are added after it: 40 perfect and 3 bombed are
    // stored as 43.
    evaluation[int(Evaluation::PERFECT)] += scoreMgr.count(Evaluation::BOMBED);
    // Measured against the whole chart, so a live that ended early doesn't count as a full combo.
    isFullCombo = scoreMgr.IsFullCombo(true);
    totalNotes = scoreMgr.totalCountFromFumen();
}

}  // namespace Ovra::Live

#include "live/core/RhythmGameResult.h"

DESCRIBE(Ovra::Live::RhythmGameResultData,
         FIELDS(songLv, score, rank, evaluation, combo, isFullCombo, isRetired, specialAppealResult, totalNotes, playTime))
DESCRIBE(Ovra::Live::RhythmGameResult, FIELDS(data))

namespace Ovra::Live {

void RhythmGameResultData::Reset() {
    songLv = score = combo = totalNotes = playTime = 0;
    rank = ScoreRank::E;
    evaluation = {};
    isFullCombo = isRetired = false;
    specialAppealResult = SpecialAppealResult::None;
}

}  // namespace Ovra::Live

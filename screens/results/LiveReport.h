// The arguments with which a live is reported to the server, and what a finished live has unlocked.
#pragma once
#include <vector>

#include "live/core/RhythmGameResult.h"
#include "wire/Lives.h"

namespace Ovra::Lumeth::LiveResult {

// The report of a finished live or rehearsal. `vitality` is the producer's stamina.
template <class Args>
Args FinishArgs(const Live::RhythmGameResultData& result, int vitality) {
    const auto count = [&](Live::Evaluation evaluation) { return result.evaluation[size_t(evaluation)]; };
    using enum Live::Evaluation;
    return {.score = result.score,
            .score_rank = int(result.rank),
            .combo = result.combo,
            .max_combo = result.totalNotes,
            .count_list = {count(PERFECT), count(GREAT), count(GOOD), count(SLOW), count(FAST), count(MISS)},
            .is_full_combo = result.isFullCombo,
            .life = vitality,
            .seconds = result.playTime,
            .sp_appeal_success = result.specialAppealResult != Live::SpecialAppealResult::Failed};
}

// The report of a live or rehearsal that was given up.
template <class Args>
Args BreakArgs(const Live::RhythmGameResultData& result, int vitality) {
    return {.life = vitality, .seconds = result.playTime};
}

struct Releases {
    bool horizontalMV = false, verticalMV = false;  // at most one is true
    std::vector<int> courses;                       // in the server's order
};
Releases FindReleases(const Connection::SongStatus& before, const Connection::SongStatus& after);

}  // namespace Ovra::Lumeth::LiveResult

/*
 * Builds the play order for an act's loops and steps through it. The constructor turns the loops
 * into units of a loop index and a repeat count; ActPlayer counts finished passes and moves on to
 * the next unit, starting over after the last. Progress needs a sequence set by Start.
 */
#include "chara/acts/ActSequence.h"

#include <algorithm>

#include "chara/acts/Script.h"
#include "engine/core/Random.h"

namespace Ovra::CharaLumethActScript {

ActSequence::ActSequence(const Act& act) {
    std::vector<int> bases, actions;
    for (size_t i = 0; i < act.loops.size(); ++i) (act.loops[i].usage == TrackUsage::BaseLoop ? bases : actions).push_back(int(i));
    if (bases.empty()) std::swap(bases, actions);  // an act without base loops plays its action loops as base loops
    if (bases.empty()) return;

    // Removes the default endless unit, which stays if the act has no loops.
    units.clear();
    const int count = int(std::max(bases.size(), actions.size()));
    const std::vector<int> places = make_unique_randoms(count, int(actions.size()));
    for (int i = 0, action = 0; i < count; ++i) {
        units.push_back({bases[i % bases.size()], 2});
        if (action < int(places.size()) && places[action] == i) units.push_back({actions[action++], 1});
    }
}

// With 1 and 3 chosen, a draw of 2 passes both and becomes 4, the third free number.
std::vector<int> ActSequence::make_unique_randoms(int max, int count) {
    std::vector<int> chosen;
    for (int i = 0; i < count; ++i) {
        int value = Random::Int(0, max - i);  // an index among the numbers that aren't chosen yet
        auto place = chosen.begin();
        while (place != chosen.end() && *place <= value) ++place, ++value;
        chosen.insert(place, value);
    }
    return chosen;
}

void ActPlayer::Progress() {
    const int count = sequence_->units[unitIndex_].count;
    if (count < 1 || ++loopCount_ < count) return;
    loopCount_ = 0;
    unitIndex_ = (unitIndex_ + 1) % sequence_->units.size();
    loopIndex_ = sequence_->units[unitIndex_].loop_index;
}

}  // namespace Ovra::CharaLumethActScript

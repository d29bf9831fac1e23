// With this function the client computes the scores of lives, and the server computes which score each rank needs.
#pragma once

namespace Ovra::Connection {

// The approximate score for each point of the unit's appeal, in a live with only PERFECT judgements and without skills.
constexpr double ScorePerAppeal(int courseLevel) { return 1.65 + 0.05 * courseLevel; }

}  // namespace Ovra::Connection

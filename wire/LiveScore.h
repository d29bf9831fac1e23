// The base of live scores: the client computes scores from it, and the server the scores that ranks need.
#pragma once

namespace Ovra::Connection {

// The score of a faultless live for each point of the unit's appeal.
constexpr double ScorePerAppeal(int courseLevel) { return 1.65 + 0.05 * courseLevel; }

}  // namespace Ovra::Connection

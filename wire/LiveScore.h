// What a live can bring. The client counts by it, and the server takes its ranks from it.
#pragma once

namespace Ovra::Connection {

// A faultless live, for each point of the unit's appeal.
constexpr double ScorePerAppeal(int courseLevel) { return 1.65 + 0.05 * courseLevel; }

}  // namespace Ovra::Connection

// The game and the server use the same level, so that tours offer a job only to players who can do jobs.
#pragma once

namespace Ovra::Connection {

constexpr int FirstLevelWithJobs = 5;

}  // namespace Ovra::Connection

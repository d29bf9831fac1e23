// When the program crashes, the log gets the calls that led there, with file and line.
#pragma once

namespace Crash {

void Watch();

}  // namespace Crash

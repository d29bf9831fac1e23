// Counts this thread's heap allocations, for tests of frames that mustn't allocate.
#pragma once
#include <cstddef>

size_t AllocationCount();  // since the program's start

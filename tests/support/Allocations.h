// Counts this thread's heap allocations, for tests of frames that mustn't allocate.
#pragma once
#include <cstddef>

size_t AllocationCount();  // since the thread's start

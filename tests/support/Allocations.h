// Counts what this thread takes from the heap, for tests of steady frames.
#pragma once
#include <cstddef>

size_t AllocationCount();  // since the program's start

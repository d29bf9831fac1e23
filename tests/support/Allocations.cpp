/*
 * Replaces the global new and delete, so that each request for memory adds one to its thread's own
 * counter, which AllocationCount() reads.
 */
#include "tests/support/Allocations.h"

#include <cstdlib>
#include <new>

static thread_local size_t count = 0;

size_t AllocationCount() { return count; }

// The sanitizers have their own operators, so their builds count nothing.
#if !__has_feature(address_sanitizer) && !__has_feature(thread_sanitizer)
void* operator new(size_t size) {
    ++count;
    // malloc(0) may return null, which would pass for a failure, so an empty request takes one
    // byte.
    if (void* memory = std::malloc(size ? size : 1)) return memory;
    throw std::bad_alloc();
}
void* operator new(size_t size, const std::nothrow_t&) noexcept {
    ++count;
    return std::malloc(size ? size : 1);
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }
#endif

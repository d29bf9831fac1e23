// Programs that synthesise sounds call this first, since it makes them faster.
#pragma once
#include <malloc.h>
#ifdef __SSE__
#include <xmmintrin.h>
#endif

namespace tools::synth {

inline void Prepare() {
    // Keeps freed memory for reuse, as large sound buffers are allocated all the time.
    mallopt(M_ARENA_MAX, 1);
    mallopt(M_MMAP_THRESHOLD, 1 << 30);
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
#ifdef __SSE__
    _mm_setcsr(_mm_getcsr() | 0x8040);  // flush denormals to zero: they would make fading sounds slow to compute
#endif
}

}  // namespace tools::synth

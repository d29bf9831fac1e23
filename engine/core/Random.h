// A shared random generator, and unpredictable bytes for keys.
#pragma once
#include <cstdint>
#include <span>

#include "engine/core/Vector.h"

namespace Random {

// Main thread only. The same seed gives the same sequence.
void Seed(uint64_t seed);
int Int(int from, int below);       // less than `below`; `from` when the range is empty
float Float(float from, float to);  // both ends included
float Value();                      // 0..1, both ends included
Vector2 InCircle();                 // anywhere in the circle of radius 1

// Cryptographically secure. Any thread may call this.
void StrongBytes(std::span<uint8_t> bytes);

}  // namespace Random

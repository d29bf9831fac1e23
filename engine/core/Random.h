// The shared random generator, and apart from it unpredictable bytes for keys.
#pragma once
#include <cstdint>
#include <span>

#include "engine/core/Vector.h"

namespace Random {

// Main thread only. The same seed gives the same run.
void Seed(uint64_t seed);
int Int(int from, int below);       // `from` when nothing lies between
float Float(float from, float to);  // both ends can come
float Value();                      // 0..1, both ends can come
Vector2 InCircle();                 // anywhere in the circle of radius 1

// For keys and whatever must be fair. Any thread.
void StrongBytes(std::span<uint8_t> bytes);

}  // namespace Random

/*
 * Draws numbers from one Mersenne Twister, which is made on first use with a seed from the system.
 * Each draw moves that shared state on, so one extra draw after Seed changes all later results.
 * StrongBytes leaves it alone and asks OpenSSL.
 */
#include "engine/core/Random.h"

#include <openssl/rand.h>

#include <cmath>
#include <random>
#include <stdexcept>

#include "engine/core/Maths.h"

namespace {
std::mt19937_64& Generator() {
    static std::mt19937_64 generator{std::random_device()()};
    return generator;
}
}  // namespace

namespace Random {

void Seed(uint64_t seed) { Generator().seed(seed); }

int Int(int from, int below) {
    if (below <= from) return from;
    return std::uniform_int_distribution<int>(from, below - 1)(Generator());
}

float Value() {
    constexpr uint64_t steps = (1 << 24) - 1;  // a float can represent each whole number from 0 to this one
    // The top 24 of the 64 bits give 0 to 16777215, so the largest draw divides to exactly 1.
    return static_cast<float>(Generator()() >> 40) / steps;
}

float Float(float from, float to) { return from + (to - from) * Value(); }

Vector2 InCircle() {
    // Area grows with the square of the radius, so without the root points would crowd at the
    // centre: a draw of 0.25 gives radius 0.5.
    const float angle = Value() * 2 * Maths::Pi, radius = std::sqrt(Value());
    return {std::cos(angle) * radius, std::sin(angle) * radius};
}

void StrongBytes(std::span<uint8_t> bytes) {
    if (RAND_bytes(bytes.data(), static_cast<int>(bytes.size())) != 1) throw std::runtime_error("the system gives no random bytes");
}

}  // namespace Random

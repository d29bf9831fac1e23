// Scrambles the play record with a stream of random numbers. Coding it again, with the same key and start, restores the bytes.
#pragma once
#include <cstdint>
#include <span>

namespace Ovra::Live {

class XorShift {
public:
    explicit XorShift(int32_t key, uint64_t start = 0) : x_(uint32_t(key)) { Skip(start); }

    uint32_t GetNext() {
        const uint32_t t = x_ ^ ((x_ << 11) - 1);
        x_ = y_;
        y_ = z_;
        z_ = w_;
        return w_ = w_ ^ (w_ >> 19) ^ t ^ (t >> 8);
    }
    void Skip(uint64_t count) {
        while (count-- > 0) GetNext();
    }
    void Code(std::span<uint8_t> bytes) {
        for (uint8_t& byte : bytes) byte ^= uint8_t(GetNext());
    }

private:
    // The generator starts with the key and these values. Stored records depend on them.
    uint32_t x_, y_ = 0x3C6EF372, z_ = 0xA54FF53A, w_ = 0x510E527F;
};

}  // namespace Ovra::Live

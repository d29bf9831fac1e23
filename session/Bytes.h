// Writes and reads numbers as bytes, the lowest byte first, for the records that a live keeps on the disk.
#pragma once
#include <bit>
#include <cstdint>
#include <cstring>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>

namespace Ovra::Live {

static_assert(std::endian::native == std::endian::little);

// Reads untrusted bytes. Past the end, it returns 0 or an empty text, and stays in the failed state.
class ByteReader {
public:
    explicit ByteReader(std::span<const uint8_t> bytes) : bytes_(bytes) {}

    template <class Number> Number Read() {
        static_assert(std::is_arithmetic_v<Number> && !std::is_same_v<Number, bool>);
        Number value{};
        if (const uint8_t* from = Take(sizeof value)) std::memcpy(&value, from, sizeof value);
        return value;
    }
    int Byte() { return Read<uint8_t>(); }
    bool Flag() { return Byte() != 0; }
    template <class Enum> Enum Choice() { return Enum(Byte()); }
    std::string Text(int length) {
        const uint8_t* from = length >= 0 ? Take(size_t(length)) : Fail();
        return from ? std::string(reinterpret_cast<const char*>(from), size_t(length)) : std::string();
    }

    const uint8_t* Fail() {
        hasFailed_ = true;
        return nullptr;
    }
    bool HasFailed() const { return hasFailed_; }
    bool IsAtEnd() const { return place_ == bytes_.size(); }
    size_t Place() const { return place_; }

private:
    const uint8_t* Take(size_t count) {
        if (hasFailed_ || count > bytes_.size() - place_) return Fail();
        place_ += count;
        return bytes_.data() + (place_ - count);
    }

    std::span<const uint8_t> bytes_;
    size_t place_ = 0;
    bool hasFailed_ = false;
};

// Appends numbers to a string of bytes.
class ByteWriter {
public:
    template <class Number> void Write(Number value) {
        static_assert(std::is_arithmetic_v<Number> && !std::is_same_v<Number, bool>);
        char bytes[sizeof value];
        std::memcpy(bytes, &value, sizeof value);
        bytes_.append(bytes, sizeof value);
    }
    void Byte(int value) { Write(uint8_t(value)); }
    void Flag(bool value) { Byte(value); }
    template <class Enum> void Choice(Enum value) { Byte(int(value)); }
    void Text(std::string_view text) { bytes_ += text; }

    const std::string& Bytes() const { return bytes_; }
    std::span<uint8_t> Writable() { return {reinterpret_cast<uint8_t*>(bytes_.data()), bytes_.size()}; }
    void Clear() { bytes_.clear(); }  // keeps the allocated memory

private:
    std::string bytes_;
};

}  // namespace Ovra::Live

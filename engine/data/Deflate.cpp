/*
 * Packs bytes with zlib behind their plain size, four bytes in the machine's own byte order, which
 * unpacking needs to size its buffer and check the result.
 */
#include "engine/data/Deflate.h"

#include <zlib.h>

#include <cstring>

std::string Deflate::Pack(std::string_view plain) {
    const uint32_t plainSize = uint32_t(plain.size());
    constexpr int level = 5;  // the best level takes two to four times as long and saves less than 0.5 %
    uLongf size = compressBound(plain.size());
    std::string packed(sizeof plainSize + size, 0);
    std::memcpy(packed.data(), &plainSize, sizeof plainSize);
    compress2(reinterpret_cast<Bytef*>(packed.data() + sizeof plainSize), &size, reinterpret_cast<const Bytef*>(plain.data()), plain.size(), level);
    // compress2 has put the real length into `size`, so this cuts off the unused rest of the
    // worst-case buffer.
    packed.resize(sizeof plainSize + size);
    return packed;
}

std::string Deflate::Unpack(std::string_view packed) {
    uint32_t plainSize = 0;
    if (packed.size() < sizeof plainSize) return "";
    std::memcpy(&plainSize, packed.data(), sizeof plainSize);
    packed.remove_prefix(sizeof plainSize);
    // Checked before the allocation, so that a damaged size can't claim much memory: 100 packed
    // bytes allow at most 111,099.
    if (plainSize / 1100 > packed.size()) return "";  // deflated data can't expand more than that
    std::string plain(plainSize, 0);
    uLongf size = plainSize;
    const bool isFine =
        uncompress(reinterpret_cast<Bytef*>(plain.data()), &size, reinterpret_cast<const Bytef*>(packed.data()), packed.size()) == Z_OK;
    return isFine && size == plainSize ? plain : "";
}

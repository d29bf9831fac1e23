/*
 * Turns the JSON text of a call into an encrypted base64 text and a reply back into JSON. Both
 * directions share one key, which is computed from two settings at the first use and then kept. An
 * encrypted body starts with its 16-byte initialization vector, followed by the AES blocks, so the
 * reader needs nothing but the key to decrypt it. Errors in the settings or in the random source
 * throw, while a reply that can't be decoded gives no value.
 */
#include "wire/BodyCipher.h"

#include <openssl/rand.h>

#include <algorithm>
#include <stdexcept>

#include "engine/data/Settings.h"
#include "engine/link/Codecs.h"

namespace Ovra::Connection::BodyCipher {
namespace {

constexpr size_t KeyLength = 32, IvLength = 16, BlockLength = 16;

// Reads 32 bytes from 64 hex digits, two at a time: "0a1f..." gives 10, then 31. A wrong length
// throws here, and std::stoi throws if a pair doesn't start with a hex digit.
std::string Table(std::string_view setting) {
    const std::string digits = Settings::Text(setting);
    if (digits.size() != 2 * KeyLength) throw std::runtime_error("the setting " + std::string(setting) + " must have 64 digits");
    std::string bytes(KeyLength, '\0');
    for (size_t i = 0; i < KeyLength; ++i) bytes[i] = char(std::stoi(digits.substr(2 * i, 2), nullptr, 16));
    return bytes;
}

// Byte i of the key is byte 31 - i of the first table, XORed with byte i of the mask. Only the
// first table is reversed, so the reversal must come before the XOR. The static variable is
// initialized once, even with several threads. If a setting throws, the next call tries again.
const std::string& Key() {
    static const std::string key = [] {
        std::string table = Table("WireKey");
        const std::string mask = Table("WireMask");
        std::ranges::reverse(table);
        for (size_t i = 0; i < KeyLength; ++i) table[i] ^= mask[i];
        return table;
    }();
    return key;
}

// CBC needs a new, unpredictable vector for each message. Otherwise equal beginnings of texts
// would give equal blocks.
std::string NewVector() {
    std::string vector(IvLength, '\0');
    if (RAND_bytes(reinterpret_cast<unsigned char*>(vector.data()), IvLength) != 1) throw std::runtime_error("no random bytes");
    return vector;
}

}  // namespace

std::string EncryptStringToBytes(std::string_view jsonRaw) {
    std::string bytes = NewVector();
    // The call gets the vector while bytes holds nothing else. Only after it returns are the
    // encrypted blocks appended, which gives the layout that DecryptStringFromBytes splits again.
    bytes += Codecs::EncryptAes(jsonRaw, Key(), bytes, Codecs::Padding::Zero);
    std::string text = Codecs::ToBase64(bytes);
    std::ranges::replace(text, '/', '_');
    std::ranges::replace(text, '+', '-');
    return text;
}

std::optional<std::string> DecryptStringFromBytes(std::string_view response, std::string_view lastPattern) {
    auto bytes = Codecs::FromBase64(response);
    if (!bytes || bytes->size() < IvLength) return std::nullopt;
    // AES decrypts whole blocks only. With 51 bytes, 35 follow the vector, so rest is 3 and 13
    // zeros fill the last block. That block decrypts to garbage, but in CBC the blocks before it
    // stay intact, which is why the text is then cut after lastPattern.
    const size_t rest = (bytes->size() - IvLength) % BlockLength;
    if (rest) bytes->append(BlockLength - rest, '\0');
    // This view must be taken after the append, which may move the string's storage.
    const std::string_view all = *bytes;
    auto plain = Codecs::DecryptAes(all.substr(IvLength), Key(), all.substr(0, IvLength), Codecs::Padding::Zero);
    if (plain && rest) {
        const size_t end = plain->rfind(lastPattern);
        plain->resize(end == plain->npos ? 0 : end + lastPattern.size());  // "" if the pattern isn't there
    }
    return plain;
}

}  // namespace Ovra::Connection::BodyCipher

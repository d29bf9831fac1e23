/*
 * Checks encryption, digests, Base64 and compression against fixed results and by round trips.
 * Damaged or malformed input has to come back as std::nullopt, whereas a key of the wrong length
 * throws. The cipher tests share one start vector and one two-block text, both built from hex
 * digits.
 */
#include "engine/link/Codecs.h"

#include <gtest/gtest.h>

using namespace Codecs;

namespace {
// Reads two digits as one byte, so "6b" becomes 107. A pair that doesn't begin with a hex digit
// makes std::stoi throw.
std::string Hex(std::string_view digits) {
    std::string out;
    for (size_t i = 0; i < digits.size(); i += 2) out += static_cast<char>(std::stoi(std::string(digits.substr(i, 2)), nullptr, 16));
    return out;
}
const std::string vector = Hex("000102030405060708090a0b0c0d0e0f");
const std::string plain = Hex("6bc1bee22e409f96e93d7e117393172aae2d8a571e03ac9c9eb76fac45af8e51");
}  // namespace

// The first two blocks of the published CBC examples (NIST SP 800-38A, F.2).
TEST(Codecs, AesKnownVectors) {
    std::string key256 = Hex("603deb1015ca71be2b73aef0857d77811f352c073b6108d72d9810a30914dff4");
    std::string key192 = Hex("8e73b0f7da0e6452c810f32b809079e562f8ead2522c6b7b");
    std::string coded = Hex("f58c4c04d6e5f1ba779eabfb5f7bfbd69cfc4e967edb808d679f777bc6702c7d");
    EXPECT_EQ(EncryptAes(plain, key256, vector, Padding::Zero), coded);
    EXPECT_EQ(DecryptAes(coded, key256, vector, Padding::Zero), plain);
    // The text fills its two blocks exactly, so this padding adds a whole block: 32 + 16 = 48
    // bytes.
    std::string padded = EncryptAes(plain, key192, vector, Padding::Pkcs7);
    EXPECT_EQ(padded.substr(0, 32), Hex("4f021db243bc633d7178183a9fa071e8b4d9ada9ad7dedf4e5e738763f69145a"));
    EXPECT_EQ(padded.size(), 48u);
    EXPECT_EQ(DecryptAes(padded, key192, vector, Padding::Pkcs7), plain);
}

TEST(Codecs, AesPaddings) {
    std::string key(32, 'k');
    // Zero padding fills up the last block and adds nothing to a full one, so 17 bytes become 32
    // and 16 stay 16. The true length isn't kept, which is why the zeros are still there after
    // decryption.
    for (auto [length, size] : {std::pair{0, 0}, {1, 16}, {16, 16}, {17, 32}}) {
        std::string text(static_cast<size_t>(length), 'x');
        std::string coded = EncryptAes(text, key, vector, Padding::Zero);
        EXPECT_EQ(coded.size(), static_cast<size_t>(size));
        std::string zeros(static_cast<size_t>(size - length), '\0');
        EXPECT_EQ(DecryptAes(coded, key, vector, Padding::Zero), text + zeros);
    }
    std::string coded = EncryptAes("text", key, vector, Padding::Pkcs7);
    // All inputs are fixed, so whether a wrong key happens to yield valid padding can't change
    // between runs.
    EXPECT_EQ(DecryptAes(coded, std::string(32, 'o'), vector, Padding::Pkcs7), std::nullopt);
    // Nine bytes aren't a whole number of 16-byte blocks.
    EXPECT_EQ(DecryptAes(coded.substr(0, 9), key, vector, Padding::Pkcs7), std::nullopt);
    EXPECT_THROW(EncryptAes("text", "short", vector, Padding::Zero), std::invalid_argument);
}

TEST(Codecs, DerivedBytesDigestsAndBase64) {
    EXPECT_EQ(ToHex(DeriveBytes("password", "salt", 4096, 20)), "4b26e5f19ecd8cad1b1bff6b7839d8b12183b633");  // RFC 6070
    EXPECT_EQ(ToHex(Md5("abc")), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(ToBase64(""), "");
    for (std::string text : {"", "f", "fo", "foo", "\xff\xfe\xfd\xfc"}) EXPECT_EQ(FromBase64(ToBase64(text)), text);
    EXPECT_EQ(ToBase64("\xff\xfe\xfd\xfc"), "//79/A==");
    EXPECT_EQ(FromBase64("Zm9v\r\nZg=="), "foof");
    // Decoding takes '-' for '+' and '_' for '/', the alphabet used in URLs.
    EXPECT_EQ(FromBase64("-_-_Zg=="), FromBase64("+/+/Zg=="));
    for (auto wrong : {"Zg", "Zg=", "Z===", "Zg==Zg==", "Zm!v", "=Zm9"}) EXPECT_EQ(FromBase64(wrong), std::nullopt) << wrong;
}

TEST(Codecs, DeflateRoundTripAndDamage) {
    std::string text(100000, 'a');
    std::string packed = Deflate(text);
    EXPECT_LT(packed.size(), 1000u);
    EXPECT_EQ(Inflate(packed), text);
    // The second argument caps the unpacked size: 100000 bytes exceed 5000, so there is no result,
    // not even a shortened one.
    EXPECT_EQ(Inflate(packed, 5000), std::nullopt);
    EXPECT_EQ(Inflate(packed.substr(0, packed.size() / 2)), std::nullopt);
    EXPECT_EQ(Inflate("not a stream"), std::nullopt);
}

// Encryption, digests, encodings and compression. Bytes are passed as strings. Any thread may call these.
#pragma once
#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace Codecs {

// AES in CBC mode; the key's length (16, 24 or 32 bytes) picks the cipher, the vector has 16 bytes.
// Zero padding fills the last block only if it is incomplete, and DecryptAes doesn't remove it.
enum class Padding { Zero, Pkcs7 };
std::string EncryptAes(std::string_view plain, std::string_view key, std::string_view vector, Padding padding);
std::optional<std::string> DecryptAes(std::string_view coded, std::string_view key, std::string_view vector, Padding padding);

// PBKDF2 with HMAC-SHA1. To derive a key and a vector, ask once for the sum of their lengths and split the result.
std::string DeriveBytes(std::string_view password, std::string_view salt, int rounds, size_t length);

std::string Md5(std::string_view data);  // 16 bytes
std::string ToHex(std::string_view data);
std::string ToBase64(std::string_view data);
std::optional<std::string> FromBase64(std::string_view text);  // skips white space; accepts - and _ for + and /

std::string Deflate(std::string_view data);  // without a header
std::optional<std::string> Inflate(std::string_view data, size_t limit = size_t{256} << 20);

}  // namespace Codecs

// Encrypts all request and reply bodies between the client and the game server: AES-256, CBC, as URL-safe base64. Both sides
// compute the key from two tables, the settings WireKey and WireMask (32 bytes each, in hex).
#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace Ovra::Connection::BodyCipher {

std::string EncryptStringToBytes(std::string_view jsonRaw);

// None if the text isn't such a body. If the last block was cut off, the text is read up to the last `lastPattern`, the end of a
// complete reply. Zeros may remain at the end.
std::optional<std::string> DecryptStringFromBytes(std::string_view response, std::string_view lastPattern);

constexpr std::string_view ReplyEnd = R"(,"id":null})", BatchEnd = R"("}])";

}  // namespace Ovra::Connection::BodyCipher

// Encrypts the bodies of calls to the game server and of their replies: AES-256, CBC, as URL-safe base64. Both sides
// compute the key from two tables, the settings WireKey and WireMask (32 bytes each, in hex).
#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace Ovra::Connection::BodyCipher {

std::string EncryptStringToBytes(std::string_view jsonRaw);

// Returns no value if the text isn't base64 of at least 16 bytes. lastPattern: the text with which each complete reply ends. If the last
// encrypted block is incomplete, the result is cut after this text. Otherwise padding zeros may remain at the end.
std::optional<std::string> DecryptStringFromBytes(std::string_view response, std::string_view lastPattern);

constexpr std::string_view ReplyEnd = R"(,"id":null})", BatchEnd = R"("}])";

}  // namespace Ovra::Connection::BodyCipher

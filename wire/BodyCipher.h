// The cipher of every body that travels between the client and the game server: AES-256, CBC, as URL-safe base64.
// Both sides make the key of two tables, the settings WireKey and WireMask (32 bytes each, in hex).
#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace Ovra::Connection::BodyCipher {

std::string EncryptStringToBytes(std::string_view jsonRaw);

// None when it is no such body. One whose last block was cut short on the way is read up to the last place where
// lastPattern stands, the end of a whole reply. Zeros at the end may stay.
std::optional<std::string> DecryptStringFromBytes(std::string_view response, std::string_view lastPattern);

constexpr std::string_view ReplyEnd = R"(,"id":null})", BatchEnd = R"("}])";

}  // namespace Ovra::Connection::BodyCipher

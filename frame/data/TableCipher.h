// The cipher of stored tables: text tables (.gtx) and local data (.mld). The build encrypts, the program decrypts.
// Its password and salt are the settings TablePassword and TableSalt.
#pragma once
#include <optional>
#include <string>
#include <string_view>

class Bundle;

namespace Ovra::TableCipher {

std::string Encrypt(std::string_view plain);
std::optional<std::string> Decrypt(std::string_view coded);  // none when damaged, or of another password

// A downloaded table is the only asset of its bundle. Its bytes; empty when there is no such thing.
std::string OnlyFileOf(Bundle& bundle);

}  // namespace Ovra::TableCipher

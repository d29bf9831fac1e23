// The cipher of stored tables: text tables (.gtx) and local data (.mld). The build encrypts, the program decrypts.
// Its password and salt are the settings TablePassword and TableSalt.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/core/Object.h"

class Bundle;
class TextAsset;

namespace Ovra::TableCipher {

std::string Encrypt(std::string_view plain);
// None when damaged, made with another password, or missing.
std::optional<std::string> Decrypt(std::string_view coded);
std::optional<std::string> Decrypt(const Asset<TextAsset>& file);

// A downloaded table is the only asset of its bundle; none when there are others, or nothing is in it.
Asset<TextAsset> OnlyFileOf(Bundle& bundle);

}  // namespace Ovra::TableCipher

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
// Return nothing if the data is missing or can't be decrypted. Not every damage is noticed.
std::optional<std::string> Decrypt(std::string_view coded);
std::optional<std::string> Decrypt(const Asset<TextAsset>& file);

// Returns the table of a downloaded bundle; null if it is empty or not the bundle's only asset.
Asset<TextAsset> OnlyFileOf(Bundle& bundle);

}  // namespace Ovra::TableCipher

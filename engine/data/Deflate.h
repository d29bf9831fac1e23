// Compresses and decompresses bytes. The compressed data begins with the original size. Any thread may use this.
#pragma once
#include <string>
#include <string_view>

namespace Deflate {

std::string Pack(std::string_view plain);
std::string Unpack(std::string_view packed);  // empty when `packed` is damaged

}  // namespace Deflate

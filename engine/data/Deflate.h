// Bytes in fewer bytes, with their plain size in front. Any thread may use this.
#pragma once
#include <string>
#include <string_view>

namespace Deflate {

std::string Pack(std::string_view plain);
std::string Unpack(std::string_view packed);  // empty when it is damaged

}  // namespace Deflate
